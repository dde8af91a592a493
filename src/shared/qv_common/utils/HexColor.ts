/** Colours as the exchange and the native host write them: "#" with alpha first. CSS has it last. */
export const HexColor = {
  /** From six digits, or eight with alpha, with or without "#". */
  fromHex(text: string): string {
    const [, alpha = '', colour = ''] = /^#?([\da-f]{2})?([\da-f]{6})$/i.exec(text) ?? []
    return colour && `#${colour}${alpha}`.toLowerCase()
  },
  /** From the colour of a theme file: "#1A2B3C" becomes "#ff1a2b3c". */
  toHex(colour: string): string {
    const [, rgb = '000000', alpha = 'ff'] = /^#([\da-f]{6})([\da-f]{2})?$/i.exec(colour) ?? []
    return `#${alpha}${rgb}`.toLowerCase()
  },
}
