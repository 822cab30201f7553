import { renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { useForm } from './useForm';
import { useTextBinding } from './useTextBinding';

it.each([
  ['email-address', 'ann@example.com'],
  ['default', 'ann@example.com '],
] as const)('keeps of an address that a %s keyboard suggests %j', (keyboardType, kept) => {
  const { result } = renderHook(() => {
    const form = useForm({ initialValues: { text: '' }, onSubmit: () => undefined });
    return { form, binding: useTextBinding({ form, name: 'text', keyboardType }) };
  });
  result.current.binding.handlers.onChangeText('ann@example.com ');
  expect(result.current.form.values.text).toBe(kept);
});

it('takes a pasted amount whole or not at all', () => {
  const { result } = renderHook(() => {
    const form = useForm({ initialValues: { text: '5' }, onSubmit: () => undefined });
    const accepts = (text: string) => text.length <= 4;
    return { form, binding: useTextBinding({ form, name: 'text', accepts }) };
  });
  result.current.binding.handlers.onChangeText('1,234.56');
  expect(result.current.form.values.text).toBe('5');
});
