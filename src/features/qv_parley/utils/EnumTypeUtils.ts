export const EnumTypeUtils = {
  /** One bit of a set of roles, which comes as the text of a whole number. */
  checkShiftOperation: (value: string | undefined, bit: number): boolean =>
    !!value && ((BigInt.asIntN(64, BigInt(value)) >> BigInt(bit)) & 1n) === 1n,
}
