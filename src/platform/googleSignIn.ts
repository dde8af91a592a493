import { channel } from './channels'

const google = channel('qv_google')

export interface GoogleAccount {
  id: string
  email: string
  idToken: string
}

/** The phone's Google sign-in. */
export const googleSignIn = {
  /** Lets the user choose an account; nothing when the user turns away. */
  signIn: () => google.invoke<GoogleAccount>('signIn', { scopes: ['email', 'contacts.readonly'] }),
  disconnect: () => google.invoke('disconnect'),
}
