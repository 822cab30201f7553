import type { IntlShape } from 'react-intl';
import {
  emailError,
  isEmailValid,
  minCharacterError,
  requiredError,
} from '../../components/validators';
import { appMessages } from '../../i18n/messages/appMessages';

const MIN_PASSWORD = 6;

export function validateEmail(email: string, intl: IntlShape): string | undefined {
  const label = intl.formatMessage(appMessages.emailAddress);
  if (!email) return requiredError(intl, label);
  return isEmailValid(email) ? undefined : emailError(intl, label);
}

export function validatePassword(password: string, intl: IntlShape): string | undefined {
  const label = intl.formatMessage(appMessages.password);
  if (!password) return requiredError(intl, label);
  return password.length < MIN_PASSWORD ? minCharacterError(intl, label, MIN_PASSWORD) : undefined;
}

type AccountForm = {
  values: { email: string; password: string };
  errors: Readonly<Record<string, string | undefined>>;
};

export const isContinueEnabled = ({ values, errors }: AccountForm): boolean =>
  Boolean(values.email && values.password) && !errors.email && !errors.password;

/** The English text of a failure, whatever the language it is shown in. */
export const englishReason = (error: unknown): string =>
  (error as { originalErrorMessage?: string } | undefined)?.originalErrorMessage ?? '';

export const isAboutCredentials = (error: unknown): boolean =>
  /email|password/.test(englishReason(error));
