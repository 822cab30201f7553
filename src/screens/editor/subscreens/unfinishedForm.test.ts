import { beforeEach, expect, it, vi } from 'vitest';
import { createForm } from '../../../components/form/createForm';
import { keyValueStore } from '../../../platform/keyValue';
import { AsyncStorageKeys } from '../../../config/keys';
import { RInvoice, realm } from '../../../models/database';
import { openTestDatabase } from '../../../models/database/testing';
import { line, openEditor } from '../testing';
import { keepUnfinishedForm, recoverUnfinishedForm } from './unfinishedForm';

const kept = vi.hoisted(() => new Map<string, string>());
vi.mock('../../../platform/keyValue', () => ({
  keyValueStore: {
    getItem: async (key: string) => kept.get(key) ?? null,
    setItem: async (key: string, value: string) => void kept.set(key, value),
    removeItem: async (key: string) => void kept.delete(key),
  },
}));

beforeEach(() => {
  openTestDatabase();
  kept.clear();
});

const documents = () => realm().all(RInvoice).toArray();
const keptText = () => keyValueStore.getItem(AsyncStorageKeys.UNFINISHED_FORM);

async function type(documentId: string, code: string) {
  const origin = { documentId, docType: 0, change: 'onChangeItem' } as const;
  const form = createForm(() => ({ initialValues: { code: '' }, onSubmit: () => undefined }));
  const leave = keepUnfinishedForm(origin, form, () => [line(form.values.code, 5), false]);
  form.setFieldValue('code', code);
  await vi.waitFor(async () => expect(await keptText()).toContain(code));
  return { form, leave };
}

it('puts what was typed into its document, and into a new one that was never stored', async () => {
  const { editor, changes, stored } = openEditor();
  await changes.onChangeItem(line('Door', 10));
  await editor.settled();
  await type(editor.invoice.remoteId, 'Lock');
  await recoverUnfinishedForm();
  expect(stored()).toMatchObject({ total: 15, items: [{ code: 'Door' }, { code: 'Lock' }] });

  await type('new', 'First line');
  await recoverUnfinishedForm();
  await recoverUnfinishedForm();
  expect(documents()).toHaveLength(2);
  expect(documents().find(({ remoteId }) => remoteId === 'new')).toMatchObject({
    invoiceNo: 'INV0002',
    items: [{ code: 'First line' }],
  });
});

it('knows the time of a payment again', async () => {
  const { editor, changes, stored } = openEditor();
  await changes.onChangeItem(line('Door', 10));
  await editor.settled();
  const origin = {
    documentId: editor.invoice.remoteId,
    docType: 0,
    change: 'onPutPayment',
  } as const;
  const date = new Date(5000);
  const form = createForm(() => ({ initialValues: { amount: 0 }, onSubmit: () => undefined }));
  keepUnfinishedForm(origin, form, () => [{ amount: form.values.amount, date }]);
  form.setFieldValue('amount', 4);
  await vi.waitFor(async () => expect(await keptText()).toContain('onPutPayment'));
  await recoverUnfinishedForm();
  expect(stored()).toMatchObject({ balanceDue: 6, payments: [{ amount: 4, date }] });
});

it('keeps the form that shows, also when the one before it goes late', async () => {
  const earlier = await type('new', 'Door');
  await type('new', 'Lock');
  earlier.leave();
  expect(await keptText()).toContain('Lock');
});

it('has nothing to put back once the form was left, or its document deleted', async () => {
  const left = await type('new', 'Left');
  left.leave();
  const takenBack = await type('new', 'Taken back');
  takenBack.form.setFieldValue('code', '');
  await recoverUnfinishedForm();
  expect(documents()).toEqual([]);

  const { editor } = openEditor();
  await editor.handleSave();
  await editor.delete();
  await type(editor.invoice.remoteId, 'Too late');
  await recoverUnfinishedForm();
  expect(documents()).toMatchObject([{ deleted: true, items: [] }]);
});

it('keeps nothing that the form would refuse', async () => {
  const form = createForm(() => ({
    initialValues: { code: '' },
    validate: ({ code }: { code: string }) => (code === 'Doo' ? { code: 'wrong' } : {}),
    onSubmit: () => undefined,
  }));
  const origin = { documentId: 'new', docType: 0, change: 'onChangeItem' } as const;
  vi.useFakeTimers();
  try {
    keepUnfinishedForm(origin, form, () => [line(form.values.code, 5), false]);
    form.setFieldValue('code', 'Door');
    form.setFieldValue('code', 'Doo');
    vi.runAllTimers();
  } finally {
    vi.useRealTimers();
  }
  expect(form.isValid).toBe(false);
  expect(await keptText()).toBeNull();
});
