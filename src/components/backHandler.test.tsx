import { beforeEach, expect, it, vi } from 'vitest';
import { staticIntl } from '../i18n/staticIntl';
import { onBackHandlerFunction } from './backHandler';
import { alertQueue } from './dialogs/alertQueue';
import { createForm } from './form/createForm';
import { depositAmountError } from './validators';

const navigation = { goBack: vi.fn() };
beforeEach(() => navigation.goBack.mockClear());

const aForm = (onSubmit: () => unknown, error?: string) =>
  createForm(() => ({
    initialValues: { name: '', deposit: '' },
    validate: () => ({ deposit: error }),
    onSubmit,
  }));
const leave = (form: ReturnType<typeof aForm>) =>
  onBackHandlerFunction(form, navigation, staticIntl);

it('leaves an unchanged form at once, even an invalid one', async () => {
  expect(await leave(aForm(vi.fn(), 'wrong'))).toBe(true);
  expect(navigation.goBack).toHaveBeenCalledOnce();
  expect(alertQueue.current()).toBeUndefined();
});

it.each([
  ['saved', async () => undefined, true],
  ['not saved', async () => false, false],
  ['rejected', () => Promise.reject(new Error('disk full')), false],
])('submits a valid form: %s', async (_case, onSubmit, hasLeft) => {
  const form = aForm(onSubmit);
  form.setFieldValue('name', 'Ada');
  expect(await leave(form)).toBe(hasLeft);
  expect(navigation.goBack).not.toHaveBeenCalled();
});

it.each([
  ['Discard', 'Some fields contain invalid data', 'wrong', true],
  ['Edit', 'Deposit cannot exceed invoice balance', depositAmountError(staticIntl), false],
  [undefined, 'Some fields contain invalid data', 'wrong', false],
])('asks about a changed invalid form; the answer is %s', async (text, wording, error, hasLeft) => {
  const onSubmit = vi.fn();
  const form = aForm(onSubmit, error);
  form.setFieldValue('name', 'Ada');
  const left = leave(form);

  const alert = alertQueue.current();
  expect(alert?.request.message).toContain(wording);
  expect(form.touched).toEqual({ name: true, deposit: true });
  alert?.answer(alert.request.buttons?.find(button => button.text === text));

  expect(await left).toBe(hasLeft);
  expect(navigation.goBack).toHaveBeenCalledTimes(hasLeft ? 1 : 0);
  expect(onSubmit).not.toHaveBeenCalled();
});
