import { staticIntl } from '../i18n/staticIntl';

/** Codes of the object store's client that the app tells apart. */
export enum ParseErrorCodes {
  CONNECTION_FAILED = 100,
  INVALID_SESSION_TOKEN = 209,
}

export enum ErrorCode {
  API_RESPONSE_ERROR = 'API_RESPONSE_ERROR',
}

export class AppError extends Error {
  code?: string | number;

  withCode(code: string | number): this {
    this.code = code;
    return this;
  }
}

type MessageDefinition = { id?: string; defaultMessage?: unknown };
type MessageValues = Record<string, string | number | boolean | Date | null | undefined>;

/** An error whose message is shown in the user's language and logged in English. */
export class IntlError extends AppError {
  readonly originalErrorMessage: string;

  constructor(definition: MessageDefinition, values?: MessageValues) {
    super(String(staticIntl.formatMessage(definition as never, values as never)));
    const english = String(definition.defaultMessage ?? '');
    this.originalErrorMessage = values ? `${english}: ${JSON.stringify(values)}` : english;
  }
}

/**
 * Failures are recognised by these texts, wherever they stand in a message:
 * the backend's replies arrive quoted inside longer errors.
 */
export const ApiErrorMessages = {
  SESSION_REQUIRED: 'Session required',
  USER_NOT_FOUND_FOR_SESSION:
    'Login required, your session has expired or is invalid, please login again',
  NETWORK_REQUEST_FAILED: 'Network request failed',
  NO_ACCOUNT_ID: 'No accountId available',
  FORBIDDEN: '403',
  REQUEST_TIMED_OUT: 'Promise rejected after timeout',
  VERSION_ALREADY_EXISTS: 'version already exists',
} as const;

const field = (error: unknown, name: 'message' | 'code'): unknown =>
  typeof error === 'object' && error !== null
    ? (error as Record<string, unknown>)[name]
    : undefined;

export function checkErrorMessageIncludes(error: unknown, text: string): boolean {
  const message = field(error, 'message');
  return typeof message === 'string' && message.includes(text);
}

/** How Chromium, Safari, Firefox and Node each say that nobody answered; phones add the system's own words. */
const unanswered =
  /^(Failed to fetch|Load failed|NetworkError when attempting .*|fetch failed(: .*)?)$/s;

export const isNetworkError = (error: unknown): boolean =>
  unanswered.test(String(field(error, 'message'))) ||
  checkErrorMessageIncludes(error, ApiErrorMessages.NETWORK_REQUEST_FAILED) ||
  field(error, 'code') === ParseErrorCodes.CONNECTION_FAILED;

export const isSessionExpiredError = (error: unknown): boolean =>
  checkErrorMessageIncludes(error, ApiErrorMessages.SESSION_REQUIRED) ||
  checkErrorMessageIncludes(error, ApiErrorMessages.USER_NOT_FOUND_FOR_SESSION) ||
  field(error, 'code') === ParseErrorCodes.INVALID_SESSION_TOKEN;

export const isRequestTimedOutError = (error: unknown): boolean =>
  checkErrorMessageIncludes(error, ApiErrorMessages.REQUEST_TIMED_OUT);

export const isVersionExistsError = (error: unknown): boolean =>
  checkErrorMessageIncludes(error, ApiErrorMessages.VERSION_ALREADY_EXISTS);

export const isAccountIdError = (error: unknown): boolean =>
  checkErrorMessageIncludes(error, ApiErrorMessages.FORBIDDEN) &&
  checkErrorMessageIncludes(error, ApiErrorMessages.NO_ACCOUNT_ID);

export const asError = (thrown: unknown): Error =>
  thrown instanceof Error ? thrown : new Error(String(field(thrown, 'message') ?? thrown));
