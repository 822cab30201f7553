import { errorMessages } from '../i18n/messages/errorMessages';
import { staticIntl } from '../i18n/staticIntl';
import { withoutTokens } from './redact';

/** What browsers, phones, the backend's clients and our own time limits say when nothing answers. */
const noAnswer =
  /failed to fetch|fetch failed(?!\\?")|load failed|networkerror when|network request failed|unable to connect to|xmlhttprequest failed|rejected after timeout/i;

/** A phone says the same of files, but names the trouble: what isn't the network's is the phone's own. */
const brokenTransfer = /^Unable to (?:down|up)load a file: (?!.*(?:ENOSPC|move|exist))/;

/** That the network failed, and what to do. What engines and libraries say of it helps nobody. */
export const networkFailureText = (): string =>
  staticIntl.formatMessage(errorMessages.network, {
    message: staticIntl.formatMessage(errorMessages.deviceOffline),
  });

/** A call to a service that failed: its address, and at the end the reply, if there was one, as a quoted text. */
const failedCall = /^Unexpected [^:]+ [A-Z]+ https?:\S+(?: (".*")|.*)$/s;

/** What each engine, and the backend's client, says of a web page in place of a reply: the server is down. */
const noReply = /valid json|json input|json parse error|json\.parse:/i;

/** What the service says in the reply, if that is fit for the user. */
function wordsOfReply(quoted: string): string | undefined {
  let words: unknown = JSON.parse(quoted);
  try {
    words = JSON.parse(String(words)).error;
  } catch {
    // Plain text.
  }
  return typeof words === 'string' && /^[^<{]{1,200}$/.test(words) ? words : undefined;
}

/** What to tell the user of an error. */
export function failureText(error: unknown): string {
  const message = error instanceof Error ? error.message : String(error ?? '');
  // Phones name the calls that failed, one after another; the reason comes last.
  const text = message.split('→ Caused by: ').at(-1)!;
  if (noAnswer.test(message) || brokenTransfer.test(text))
    return staticIntl.formatMessage(errorMessages.deviceOffline);
  const call = failedCall.exec(text);
  const words = call ? wordsOfReply(call[1] ?? '""') : noReply.test(text) ? '' : text;
  return withoutTokens(words || staticIntl.formatMessage(errorMessages.errorHasOccurred));
}
