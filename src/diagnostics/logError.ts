import { lateBound } from '../seams/lateBound';
import { getSessionState } from '../seams/session';
import { crashReports } from '../platform/crashReports';
import { withoutTokens } from './redact';
import { trackEvent } from './trackEvent';

/** Uploads the diagnostic dumps; bound at start-up, since they report their own failures here. */
export const saveDumpSeam = lateBound<(sessionToken: string) => Promise<void>>(
  async () => undefined,
);

interface DumpTrigger {
  type: string;
  errorMessageContains: string[];
}

/** Errors that are worth a dump of the whole state. None is, just now. */
const dumpTriggers: readonly DumpTrigger[] = [];

async function maybeUploadDump(error: unknown, type: string): Promise<void> {
  const message = error instanceof Error ? error.message : '';
  const { sessionToken } = getSessionState();
  if (!type || !message || !sessionToken) return;
  const isWanted = dumpTriggers.some(
    trigger =>
      trigger.type === type && trigger.errorMessageContains.every(text => message.includes(text)),
  );
  if (isWanted) await saveDumpSeam.call(sessionToken).catch(() => undefined);
}

interface Problem {
  error: unknown;
  type: string;
  meta?: Record<string, unknown>;
  name?: 'error' | 'warning';
}

interface Reported {
  message: string;
  code?: unknown;
  forCrashReport: Error;
}

const MISSING_MESSAGE = 'Error message is missing!';

/** Localised errors are reported in English, and no address keeps its token. */
function prepare(error: unknown): Reported {
  const given = (typeof error === 'object' && error !== null ? error : {}) as Partial<
    Record<'message' | 'originalErrorMessage' | 'code', unknown>
  >;
  const original = given.originalErrorMessage;
  const raw = original ?? given.message ?? (typeof error === 'string' ? error : '');
  const message = withoutTokens(typeof raw === 'string' ? raw : String(raw));
  const isUnchanged = error instanceof Error && !original && message === error.message;
  let forCrashReport: Error;
  if (isUnchanged) {
    forCrashReport = error;
  } else {
    forCrashReport = new Error(message);
    if (!original && error instanceof Error && error.stack) {
      forCrashReport.stack = withoutTokens(error.stack);
    }
  }
  return { message, code: original ? undefined : given.code, forCrashReport };
}

export async function logProblem({
  error,
  type,
  meta = {},
  name = 'error',
}: Problem): Promise<void> {
  try {
    const { message, code, forCrashReport } = prepare(error);
    if (name === 'error') crashReports.current.recordError(forCrashReport);
    await trackEvent({
      name,
      meta: { type, message: message || MISSING_MESSAGE, ...meta, code },
    });
    void maybeUploadDump(error, type);
  } catch (failure) {
    console.warn(failure instanceof Error ? withoutTokens(failure.message) : 'Reporting failed');
  }
}

/** Reports a failure. Resolves once that is done or given up; never rejects. */
export const logError = (error: unknown, type: string, meta: Record<string, unknown> = {}) =>
  logProblem({ error, type, meta });

/** The same for a lesser problem, without a crash record. */
export const logWarning = (error: unknown, type: string, meta: Record<string, unknown> = {}) =>
  logProblem({ error, type, meta, name: 'warning' });
