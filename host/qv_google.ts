import { choose } from './dialog'

/** The last one is unknown to the exchange. An ID token is the account's address here. */
const accounts = ['full@example.com', 'new@example.com', 'stranger@example.com']

export async function signIn() {
  const email = await choose('Google', accounts)
  return email && { id: `google-${email.split('@')[0]}`, email, idToken: email }
}
export const disconnect = () => {}
