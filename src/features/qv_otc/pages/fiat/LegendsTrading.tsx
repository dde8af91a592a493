import { observer } from 'mobx-react-lite'
import { requestPermissions } from 'platform/permissions'
import { settings } from 'platform/settings'
import { frameAddress } from 'platform/webFrame'
import { WorldIpTool } from 'qv_common/network/WorldIpTool'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { Localized } from 'qv_localizable/Localized'
import { useEffect, useState } from 'react'
import type { LegendParams } from '../../calls/fiat'

const quoted = (text: string) => text.replace(/[&"<>]/g, (letter) => `&#${letter.charCodeAt(0)};`)

/** A document that holds the partner's component. Every value is quoted: the document runs scripts. */
export function documentFor(params: LegendParams): string {
  const account = `https://m.${WorldIpTool.getDomain()}/${Localized.language}/assets/account/present`
  const attributes = {
    'url-assets': account,
    'url-deposit': `${account}/payin`,
    timestamp: params.timestamp,
    signature: params.signature,
    'app-id': params.APP_ID,
    'app-uid': params.APP_UID,
    'app-url': params.APP_URL,
    'app-key': params.APP_KEY,
    title: 'null',
    lang: Localized.language,
  }
  const written = Object.entries(attributes).map(([name, value]) => `${name}="${quoted(value)}"`)
  const scripts = settings.legendComponent.split(' ').filter(Boolean)
  return `<!doctype html>
<html lang="en">
<head>
<meta charset="UTF-8">
<meta name="referrer" content="strict-origin-when-cross-origin">
<meta name="viewport" content="width=device-width, initial-scale=1.0">
<meta http-equiv="X-UA-Compatible" content="ie=edge">
<title>Legend Jssdk Mobile</title>
<style>html, body { align-items: flex-start; background-color: #f6fafa; display: flex; justify-content: center; min-height: 100%; margin: 0; padding: 0; width: 100% }</style>
${scripts.map((url) => `<script src="${quoted(frameAddress(url) ?? url)}"></script>`).join('\n')}
</head>
<body><legend-trade no-sell ${written.join(' ')}></legend-trade></body>
</html>`
}

/** The partner's own page, where the purchase takes place. */
export const LegendsTrading = observer(function LegendsTrading({ params }: { params: LegendParams }) {
  // Another language must not begin the purchase anew.
  const [html] = useState(() => documentFor(params))
  useEffect(() => {
    // The partner may want a picture of a document. What the user answers is between them.
    requestPermissions('storage').catch(() => undefined)
  }, [])
  return (
    <main className="flex h-full flex-col bg-dark02">
      <CommonAppBar title="Legends Trading" useLargeTitle={false} centerTitle />
      <iframe
        title="Legends Trading"
        srcDoc={html}
        // Without an origin of its own it sees nothing of the client's.
        sandbox="allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox"
        className="min-h-0 w-full flex-1 border-0"
      />
    </main>
  )
})
