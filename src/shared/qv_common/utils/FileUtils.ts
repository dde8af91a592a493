import { type Unzipped, unzipSync } from 'fflate'
import { files } from 'platform/files'

/** The parts of an entry's name below the folder it belongs in, or nothing when it would leave that folder. */
function inside(name: string): string[] | undefined {
  const parts = name.split(/[\\/]/)
  if (parts[0] === '' || parts.includes('..') || /^[a-z]:/i.test(name)) return
  return parts.filter((part) => part && part !== '.')
}

export const FileUtils = {
  /** Unpacks an archive into a folder. Without the archive nothing happens. */
  async unzip(zipPath: string, targetDir: string): Promise<void> {
    const archive = await files.open(zipPath)
    if (archive) await FileUtils.saveAll(unzipSync(new Uint8Array(await archive.arrayBuffer())), targetDir)
  },

  /** Writes the files of an unpacked archive, in their order. */
  async saveAll(entries: Unzipped, targetDir: string): Promise<void> {
    for (const [name, bytes] of Object.entries(entries)) {
      const parts = inside(name)
      if (parts?.length && !name.endsWith('/')) await files.save([targetDir, ...parts].join('/'), bytes)
    }
  },
}
