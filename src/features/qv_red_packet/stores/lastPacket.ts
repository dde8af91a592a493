import { observed } from 'platform/PageState'
import { ofSession } from 'qv_common/model/ofSession'

/** A packet for whoever scans its code. */
export interface ScannedPacket {
  /** What the code says: the packet's id, perhaps with the invitation of who sends it. */
  rpId: string
  /** In milliseconds. */
  endTime: number
}

/** The packet that the user has paid last: without its poster nobody could take a share. */
export const lastPacket = ofSession(() => observed({ packet: undefined as ScannedPacket | undefined }))
