export interface User {
  userId: string
}
