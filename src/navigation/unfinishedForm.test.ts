import { beforeEach, expect, it, vi } from 'vitest';
import { createForm } from '../components/form/createForm';
import { deleteRealm } from '../models/database';
import { openTestDatabase } from '../models/database/testing';
import { saveClient } from '../models/clients';
import { saveDocument } from '../models/documents/testing';
import { navigateAlong, navigateToInvoice } from './navigationService';
import { keyValueStore } from '../platform/keyValue';
import { keepUnfinishedForm, returnToUnfinishedForm, takeUnfinishedForm } from './unfinishedForm';

vi.mock('./navigationService', () => ({
  navigateToInvoice: vi.fn<() => void>(),
  navigateAlong: vi.fn<() => void>(),
}));
const opened = vi.mocked(navigateToInvoice);

beforeEach(async () => {
  openTestDatabase();
  await keyValueStore.multiRemove(await keyValueStore.getAllKeys());
  opened.mockReset();
});

const originOf = (documentId: string) =>
  ({ documentId, docType: 0, screen: 'InvoiceItemScreen' }) as const;

/** The form of a line, which needs a tax rate before it may be stored. */
function type(documentId: string, code: string) {
  const form = createForm(() => ({
    initialValues: { code: '', taxRateString: '' },
    validate: ({ taxRateString }) => (taxRateString ? {} : { taxRateString: 'required' }),
    onSubmit: () => undefined,
  }));
  const kept = keepUnfinishedForm(originOf(documentId), form);
  form.setFieldValue('code', code);
  return { form, ...kept };
}

async function startAgain() {
  await returnToUnfinishedForm();
  return takeUnfinishedForm();
}

it('opens a half-typed line again, in its document or in a new one that was never stored', async () => {
  const { remoteId } = await saveDocument();
  for (const [documentId, id] of [
    [remoteId, remoteId],
    ['new', undefined],
  ] as const) {
    type(documentId, 'Lock').stop();
    expect(await startAgain()).toMatchObject({ documentId, typed: { code: 'Lock' } });
    expect(opened).toHaveBeenLastCalledWith(0, id);
  }
});

it('forgets a form that was stored, though its screen is there for a moment longer', async () => {
  const { form, forget, stop } = type('new', 'Door');
  forget();
  form.setFieldTouched('code');
  stop();
  expect(await startAgain()).toBeUndefined();
});

it('forgets a form that was opened again and stored at once', async () => {
  type('new', 'Door').stop();
  const found = await startAgain();
  if (!found) throw new Error('There is no form to open again.');
  const form = createForm(() => ({ initialValues: found.typed, onSubmit: () => undefined }));
  keepUnfinishedForm(found, form).forget();
  expect(await startAgain()).toBeUndefined();
});

it('keeps what is typed without a pause, and the last key when the app is left', async () => {
  vi.useFakeTimers();
  const { form, keepNow } = type('new', '');
  for (let text = 'a'; text.length < 6; text += 'a') {
    form.setFieldValue('code', text);
    vi.advanceTimersByTime(100);
  }
  vi.useRealTimers();
  expect(await startAgain()).toMatchObject({ typed: { code: expect.stringMatching(/^a{3,5}$/) } });
  form.setFieldValue('code', 'all of it');
  keepNow();
  expect(await startAgain()).toMatchObject({ typed: { code: 'all of it' } });
});

it('keeps the form that shows, also when the one before it goes late', async () => {
  const earlier = type('new', 'Door');
  earlier.stop();
  type('new', 'Lock').stop();
  earlier.forget();
  expect(await startAgain()).toMatchObject({ typed: { code: 'Lock' } });
});

it('has nothing to open once the form was submitted, emptied again, or its document deleted', async () => {
  const submitted = type('new', 'Submitted');
  submitted.forget();
  submitted.stop();
  const emptied = type('new', 'Emptied');
  emptied.form.setFieldValue('code', '');
  emptied.stop();
  expect(await startAgain()).toBeUndefined();

  type((await saveDocument({ deleted: true })).remoteId, 'Too late').stop();
  expect(await startAgain()).toBeUndefined();
});

it('leaves a form to the browser tab that is at it, until that is closed', async () => {
  const form = JSON.stringify({ ...originOf('new'), typed: { code: 'Lock' } });
  await keyValueStore.setItem('@fm:unfinishedForm/other', form);
  let close = () => undefined as void;
  const closed = navigator.locks.request(
    'fennimar-tab-other',
    () => new Promise<void>(resolve => (close = resolve)),
  );
  expect(await startAgain()).toBeUndefined();
  close();
  await closed;
  expect(await startAgain()).toMatchObject({ typed: { code: 'Lock' } });
});

it('leads back to a record of a list with only what was changed, unless it is deleted or of another account', async () => {
  const client = { remoteId: 'ann', billingName: 'Ann', phone: '1', updated: new Date() };
  const change = () => {
    const form = createForm(() => ({ initialValues: client, onSubmit: () => undefined }));
    const kept = keepUnfinishedForm({ list: 'ClientListScreen', remoteId: 'ann' }, form);
    // A sync confirms it while the form is open.
    form.resetForm({ ...client, updated: new Date(5) });
    form.setFieldValue('phone', '2');
    return kept;
  };
  change().stop();
  await returnToUnfinishedForm();
  expect(navigateAlong).toHaveBeenCalledExactlyOnceWith(
    ['App', 'App', 'Clients', 'ClientListScreen'],
    {
      unfinished: {
        list: 'ClientListScreen',
        remoteId: 'ann',
        typed: { remoteId: 'ann', phone: '2' },
      },
    },
  );

  vi.mocked(navigateAlong).mockReset();
  await saveClient({ ...client, deleted: true });
  change().stop();
  await returnToUnfinishedForm();
  const kept = change();
  await deleteRealm();
  kept.stop();
  await returnToUnfinishedForm();
  expect(navigateAlong).not.toHaveBeenCalled();
});
