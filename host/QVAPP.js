// The native host puts this into every web page before the page's own scripts; for where there is no host, the exchange's
// pages include it themselves. It is all that a page sees of the client.
window.QVAPP = {
  postMessage(text) {
    const { port1, port2 } = new MessageChannel()
    port1.onmessage = ({ data }) => window[JSON.parse(text).callback]?.(data)
    window.parent.postMessage({ QVAPP: text }, '*', [port2])
  },
}
// The pages of a trading competition show short messages with it.
window.messageHandler = { postMessage: (text) => window.parent.postMessage({ messageHandler: text }, '*') }
// From a page that forbids frames this never comes, and the client offers to open it elsewhere.
window.parent.postMessage('QVAPP', '*')
