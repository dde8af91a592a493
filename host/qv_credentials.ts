/** A browser has no protected store. What the client puts here is safe to read. */
export const read = ({ key }: { key: string }) => localStorage.getItem(`host-credential-${key}`) ?? ''
export const write = ({ key, value }: { key: string; value: string }) =>
  localStorage.setItem(`host-credential-${key}`, value)
