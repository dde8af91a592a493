import { pushPage } from '../navigator/QVNavigator'

export interface WebPage {
  url: string
  title?: string
  hideAppBar?: boolean
}

/** Shows a web address inside the client. */
export const pushWebPage = (url: string, options: Omit<WebPage, 'url'> = {}): Promise<void> =>
  pushPage<void>('CommonWebView', async () => {
    const { CommonWebView } = await import('./CommonWebView')
    return <CommonWebView url={url} {...options} />
  })
