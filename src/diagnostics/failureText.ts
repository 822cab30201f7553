import { errorMessages } from '../i18n/messages/errorMessages';
import { staticIntl } from '../i18n/staticIntl';
import { withoutTokens } from './redact';

/** What browsers, phones, the backend's clients and our own time limits say when nothing answers. */
const noAnswer =
  /failed to fetch|load failed|networkerror when|network request failed|unable to connect to|xmlhttprequest failed|rejected after timeout/i;

/** That the network failed, and what to do. What engines and libraries say of it helps nobody. */
export const networkFailureText = (): string =>
  staticIntl.formatMessage(errorMessages.network, {
    message: staticIntl.formatMessage(errorMessages.deviceOffline),
  });

/** What to tell the user of an error. */
export function failureText(error: unknown): string {
  const text = error instanceof Error ? error.message : String(error ?? '');
  return noAnswer.test(text)
    ? staticIntl.formatMessage(errorMessages.deviceOffline)
    : withoutTokens(text);
}
