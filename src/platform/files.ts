import { channel } from './channels'
import { text } from './read'

const host = channel('qv_files')

/** A file of the device with the path under which the host knows it too. */
export type StoredFile = File & { readonly path: string }

/** The folder for what the client keeps: downloaded packages and the like. */
export const supportDirectory = '/support'

/** The device's files. Paths are absolute and mean the same to the client and the native host. */
export const files = {
  async open(path: string): Promise<StoredFile | undefined> {
    const file = await host.invoke<{ bytes: Uint8Array<ArrayBuffer>; type?: string }>('read', { path })
    return file && Object.assign(new File([file.bytes], path.split('/').at(-1) ?? '', { type: file.type }), { path })
  },
  /** Writes a whole file, with the folders above it, over what was there. */
  save: async (path: string, bytes: Uint8Array, type?: string): Promise<void> => {
    await host.invoke('write', { path, bytes, type })
  },
  /** Where a frame finds the web pages of a folder: an origin of their own, apart from the client's. */
  serve: async (folder: string): Promise<string> => text(await host.invoke('serve', { path: folder })),
  /** Removes a file, or a folder with its contents. */
  remove: async (path: string): Promise<void> => {
    await host.invoke('remove', { path })
  },
}
