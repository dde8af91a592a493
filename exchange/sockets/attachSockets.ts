import type { Server } from 'node:http'
import { WebSocketServer } from 'ws'
import type { Exchange } from '../exchange'

/**
 * Answers the sockets that come through the gateway, and those of the host's chat engine; others (the development
 * server's own) pass by.
 */
export function attachSockets(server: Server, exchange: Exchange): void {
  const sockets = new WebSocketServer({ noServer: true })
  server.on('upgrade', (request, socket, head) => {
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
  })
}
