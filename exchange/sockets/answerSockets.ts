import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { WebSocketServer } from 'ws'
import type { Exchange } from '../exchange'

/**
 * Answers the sockets that come through the gateway, and those of the host's chat engine; others (the development
 * server's own) pass by.
 */
export function answerSockets(exchange: Exchange) {
  const sockets = new WebSocketServer({ noServer: true })
  return (request: IncomingMessage, socket: Duplex, head: Buffer): void => {
    const [, path] = /^(?:\/gateway\/[^/]+(?=\/)|(?=\/host\/events\/))(\/[^?]*)/.exec(request.url ?? '') ?? []
    if (!path) return
    sockets.handleUpgrade(request, socket, head, (client) => {
      const line = exchange.connect(
        path,
        (data) => client.send(data),
        () => client.terminate(),
      )
      client.on('message', (text) => {
        try {
          line.receive(String(text))
        } catch (error) {
          console.log(`Dropped a frame on ${path}: ${error}`)
        }
      })
      client.on('error', () => {})
      client.on('close', line.close)
    })
  }
}
