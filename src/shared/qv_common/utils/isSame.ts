/** Whether two names mean the same coin. Servers write them in capitals or not. */
export const isSame = (one: string, other: string): boolean => one.toUpperCase() === other.toUpperCase()
