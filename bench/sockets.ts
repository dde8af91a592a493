import { openSocket } from 'platform/http'
import { SpotWebSocketService } from 'qv_common/websocket/SpotWebSocketService'

const books = ['length_20', 'depth_10', 'depth_1', 'depth_01', 'depth_001']
const channels = ['btcusdt', 'ethusdt', 'qvusdt', 'ltcusdt', 'xrpusdt', 'trxusdt', 'btcdq', 'ethdq', 'qvdq']
  .flatMap((market) => [`top_single_${market}`, ...books.map((book) => `dish_${book}_${market}default`)])
  .slice(0, 50)
  .map((channel) => ({ channel }))
const address = 'ws://spot.example.com/websocket'

/** Real frames of all channels, as they come. */
function record(): Promise<ArrayBuffer[]> {
  const socket = openSocket(address)
  const frames: ArrayBuffer[] = []
  socket.onopen = () => {
    for (const { channel } of channels)
      socket.send(JSON.stringify({ binary: true, isZip: true, event: 'addChannel', channel }))
  }
  return new Promise((resolve) => {
    socket.onmessage = ({ data }) => {
      if (frames.push(data) < 2000) return
      socket.close()
      resolve(frames)
    }
  })
}

/** A socket on which nothing comes but what is replayed. */
class Replay {
  static last: Replay
  onopen?: () => void
  onmessage?: (message: { data?: ArrayBuffer }) => void
  constructor() {
    Replay.last = this
  }
  send(): void {}
  close(): void {}
}

const frames = await record()
Object.assign(window, { WebSocket: Replay })
let received = 0
SpotWebSocketService.initWs(address)
Replay.last.onopen?.()
for (const channel of channels)
  SpotWebSocketService.addChannel(channel, () => {
    received++
  })

/** Hands in 1,000 frames a second for so many seconds, and answers how many frames reached the readers. */
async function replay(seconds: number, handsIn: boolean): Promise<number> {
  const start = performance.now()
  received = 0
  for (let sent = 0; sent < seconds * 1000; ) {
    await new Promise((next) => setTimeout(next, 10))
    for (const due = performance.now() - start; sent < due; sent++)
      if (handsIn) Replay.last.onmessage?.({ data: frames[sent % frames.length] })
  }
  return received
}
Object.assign(window, { replay })
