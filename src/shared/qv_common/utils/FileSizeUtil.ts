export const FileSizeUtil = {
  /** A count of bytes with its unit: "500B", "1.50KB". */
  getRollupSize(size: number): string {
    const units = ['B', 'KB', 'MB', 'GB']
    let remainder = 0
    while (size >= 1024 && units.length > 1) {
      remainder = size % 1024
      size = Math.floor(size / 1024)
      units.shift()
    }
    const hundredths = Math.floor((remainder * 100) / 1024)
    return `${size}${hundredths ? `.${String(hundredths).padStart(2, '0')}` : ''}${units[0]}`
  },
}
