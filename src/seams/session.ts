import { lateBound } from './lateBound';

export interface SessionState {
  /** The token of the signed-in session; empty when signed out. */
  sessionToken: string;
  loginEmail?: string;
  /** The backend user's id; empty when nobody is signed in. */
  userId?: string;
  accountId?: string;
}

/** What the auth store holds just now. */
export const sessionStateSeam = lateBound<() => SessionState>(() => ({
  sessionToken: '',
}));
export const getSessionState = sessionStateSeam.call;

/** Makes the auth store adopt a token, or sign out with the empty one. */
export const adoptSessionTokenSeam = lateBound<(token: string) => Promise<void>>(
  async () => undefined,
);
export const adoptSessionToken = adoptSessionTokenSeam.call;
