import { expect, it, vi } from 'vitest';
import { z } from 'zod';
import { createForm } from './createForm';

const aForm = (onSubmit: (values: { name: string; rate: string }) => unknown) =>
  createForm(() => ({
    initialValues: { name: '', rate: '5' },
    schema: z.object({ name: z.string().min(2, 'too short').regex(/^A/, 'no A') }),
    onSubmit,
  }));

it('knows at once whether what is typed is valid and new', () => {
  const form = aForm(vi.fn());
  expect([form.dirty, form.errors.name]).toEqual([false, 'too short']);
  form.setFieldValue('name', 'Ada');
  expect([form.dirty, form.isValid]).toEqual([true, true]);
  form.setFieldValue('name', '');
  expect([form.dirty, form.isValid]).toEqual([false, false]);
  form.resetForm({ name: 'Bob', rate: '1' });
  expect([form.dirty, form.values, form.errors.name]).toEqual([
    false,
    { name: 'Bob', rate: '1' },
    'no A',
  ]);
});

it('lays what was typed over what is stored by now, and an amount with its unit', () => {
  const form = createForm(() => ({
    initialValues: { name: 'Ada', phone: '1', amount: '5', unit: '%' },
    together: ['amount', 'unit'] as const,
    onSubmit: vi.fn(),
  }));
  const stored = { name: 'Bob', phone: '2', amount: '70', unit: '$' };
  form.setFieldValue('phone', '');
  expect(form.typedOver(stored)).toEqual({ ...stored, phone: '' });
  form.setFieldValue('amount', '6');
  expect(form.typedOver(stored)).toEqual({ name: 'Bob', phone: '', amount: '6', unit: '%' });
  // What the form was reset to is not typed.
  form.resetForm({ ...stored, name: 'Eve' });
  expect(form.typedOver(stored)).toEqual(stored);
});

it('shows every error instead of saving, and saves once for two presses', async () => {
  const onSubmit = vi.fn(async () => undefined);
  const form = aForm(onSubmit);
  expect(await form.submitForm()).toBe(false);
  expect(form.touched).toEqual({ name: true, rate: true });

  form.setFieldValue('name', 'Ada');
  const first = form.submitForm();
  expect(form.isSubmitting).toBe(true);
  expect(await Promise.all([first, form.submitForm()])).toEqual([true, true]);
  expect(onSubmit).toHaveBeenCalledExactlyOnceWith({ name: 'Ada', rate: '5' });
  expect(form.isSubmitting).toBe(false);
});
