export const EnumTypeUtils = {
  /** One bit of a set of roles, which comes as the text of a whole number. Anything else has no roles. */
  checkShiftOperation: (value: string | undefined, bit: number): boolean =>
    /^-?\d+$/.test(value ?? '') &&
    Number.isInteger(bit) &&
    ((BigInt.asIntN(64, BigInt(value ?? 0)) >> BigInt(bit)) & 1n) === 1n,
}
