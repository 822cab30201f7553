import { renderHook } from '@testing-library/react';
import { RawIntlProvider } from 'react-intl';
import { expect, it, vi } from 'vitest';
import { alertQueue } from '../../components/dialogs/alertQueue';
import { staticIntl } from '../../i18n/staticIntl';
import { authStore } from '../../stores/authStore';
import { useOnLogout } from './useOnLogout';

vi.mock('../../navigation/navigationService', () => ({}));

it.each([
  {
    who: 'a guest',
    email: '',
    warning: /can't get back/,
    buttons: ['Sign Up', 'Log out', 'Cancel'],
  },
  { who: 'an owner', email: 'a@b.com', warning: /^$/, buttons: ['Log out', 'Cancel'] },
])('tells $who what logging out costs', ({ email, warning, buttons }) => {
  authStore.loginEmail = email;
  const { result } = renderHook(useOnLogout, {
    wrapper: ({ children }) => <RawIntlProvider value={staticIntl}>{children}</RawIntlProvider>,
  });
  result.current();
  const { request, answer } = alertQueue.current()!;
  expect(request.message).toMatch(warning);
  expect(request.buttons?.map(({ text }) => text)).toEqual(buttons);
  answer(request.buttons!.at(-1)!);
});
