import { isNetworkError } from '../backend/errors';
import { logError } from '../diagnostics/logError';
import { withoutTokens } from '../diagnostics/redact';

const messageOf = (reason: unknown) => (reason as { message?: unknown } | null)?.message;

/** The last stop of failures that nobody waited for. Being offline is no fault to report. */
export function reportUnhandledRejection(reason: unknown): void {
  const shown = messageOf(reason) ?? JSON.stringify(reason, null, 2);
  console.warn(withoutTokens(`Handle Rejection: ${shown}`));
  if (isNetworkError(reason)) return;
  const error = reason instanceof Error ? reason : new Error(JSON.stringify(reason));
  void logError(error, 'unhandled-rejection');
}
