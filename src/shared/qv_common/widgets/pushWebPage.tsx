import { pushPage } from '../navigator/QVNavigator'

export interface WebPage {
  url: string
  title?: string
  hideAppBar?: boolean
  /** Somebody else's page, also where it comes from a host of the exchange's: it asks nothing of the client. */
  isForeign?: boolean
}

/** Shows a web address inside the client. */
export const pushWebPage = (url: string, options: Omit<WebPage, 'url'> = {}): Promise<void> =>
  pushPage<void>('CommonWebView', async () => {
    const { CommonWebView } = await import('./CommonWebView')
    return <CommonWebView url={url} {...options} />
  })
