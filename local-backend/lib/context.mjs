import { randomUUID } from 'node:crypto';
import { createTurns } from './turns.mjs';

/** The texts by which the app recognises a session that has ended. */
const sessionMissing = 'Session required';
const sessionInvalid = 'Login required, your session has expired or is invalid, please login again';

/** What every route and cloud function shares. `Parse` is there once the object store has started. */
export function createContext() {
  const resetSteps = [];

  const context = {
    Parse: undefined,
    /** Options that let the server itself read and write anything. */
    asServer: { useMasterKey: true },

    /** E-mails that the backend would have sent: {to, subject, text, html?}. */
    mailbox: [],

    /** Runs `step` whenever the backend is emptied; for what a route keeps in memory. */
    onReset(step) {
      resetSteps.push(step);
    },
    async reset() {
      context.mailbox.length = 0;
      for (const step of resetSteps) await step();
    },

    /** The address under which the caller reached the backend: a phone can't use 127.0.0.1. */
    origin: req => `${req.protocol}://${req.get('host')}`,

    /** The user of a session token, or nothing when the session has ended. */
    async userOfSession(sessionToken) {
      if (typeof sessionToken !== 'string' || !sessionToken) return undefined;
      const session = await new context.Parse.Query('_Session')
        .equalTo('sessionToken', sessionToken)
        .greaterThan('expiresAt', new Date())
        .include('user')
        .first(context.asServer);
      return session?.get('user');
    },

    /** Lets only signed-in callers through, with `req.user` and `req.asUser` for what is theirs. */
    async requireSession(req, res, next) {
      await context.optionalSession(req, res, () =>
        req.user ? next() : res.status(401).json({ code: 209, error: sessionMissing }),
      );
    },

    /** The same for calls that also work signed out; an ended session is still refused. */
    async optionalSession(req, res, next) {
      const sessionToken = req.get('x-fm-session');
      if (!sessionToken) return next();
      const user = await context.userOfSession(sessionToken);
      if (!user) return res.status(401).json({ code: 209, error: sessionInvalid });
      req.user = user;
      req.asUser = { sessionToken };
      return next();
    },

    /** An account's payments change one after the other, whoever marks, records and pays at the same moment. */
    inTurn: createTurns(),

    newId: () => randomUUID(),
  };
  return context;
}
