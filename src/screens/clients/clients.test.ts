import { Keyboard } from 'react-native';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { createForm } from '../../components/form/createForm';
import { DocTypes } from '../../domain/docTypes';
import { staticIntl } from '../../i18n/staticIntl';
import {
  defaultClient,
  getAllClients,
  getClientByRemoteId,
  getFilteredClients,
  invoiceClientFrom,
} from '../../models/clients';
import { realm } from '../../models/database';
import { openTestDatabase } from '../../models/database/testing';
import { defaultInvoice } from '../../models/documents/newDocument';
import { getAllDocs, getInvoicesWithClient } from '../../models/documents/queries';
import { saveInvoice } from '../../models/documents/record';
import { incrementLastInvoiceNo } from '../../models/settings';
import { answerAlert } from '../editor/testing';
import { onChangeClient, onDeleteClient, onMakeInvoice } from './clientActions';
import { type ClientValues, clientErrors, clientFrom, clientValues } from './clientForm';
import { sumInvoicesByClient } from './clientsData';
import { onGenerateStatement } from './statement/openStatement';

// There is no page whose field could be focused.
vi.mock('../../components/form/focusInvalidField', () => ({ focusInvalidField: () => undefined }));

const { navigate, navigateToInvoice } = vi.hoisted(() => ({
  navigate: vi.fn<(name: string, params: object) => void>(),
  navigateToInvoice: vi.fn<(docType: number, id: string) => void>(),
}));
vi.mock('../../navigation/navigationService', () => ({ navigate, navigateToInvoice }));

beforeEach(() => {
  openTestDatabase();
  navigate.mockReset();
  navigateToInvoice.mockReset();
});

const { DOCTYPE_INVOICE, DOCTYPE_ESTIMATE } = DocTypes;
const typed = (values: Partial<ClientValues> = {}): ClientValues => ({
  ...clientValues(defaultClient()),
  billingName: 'Ada',
  ...values,
});
const aClient = (values?: Partial<ClientValues>) => onChangeClient(clientFrom(typed(values)));

describe('the form', () => {
  it.each<[string, Partial<ClientValues>, Partial<Record<keyof ClientValues, string>>]>([
    ['a name alone', {}, {}],
    ['a name of blanks', { billingName: ' ' }, {}],
    ['no name', { billingName: '' }, { billingName: 'Client Name is required' }],
    ['half an address', { email: 'ada@' }, { email: 'Email must be a valid email' }],
    [
      'the same address twice',
      { email: 'a@b.co', secondaryEmail: 'a@b.co' },
      { secondaryEmail: 'Email already in use' },
    ],
    ['it again in capitals', { email: 'a@b.co', secondaryEmail: 'A@b.co' }, {}],
  ])('judges %s', (_case, values, errors) => {
    const found = Object.entries(clientErrors(typed(values), staticIntl));
    expect(Object.fromEntries(found.filter(([, error]) => error))).toEqual(errors);
  });

  it('empties what the user erased', async () => {
    const stored = await aClient({ phone: '123', fax: '9' });
    await onChangeClient(clientFrom({ ...clientValues(stored), phone: '' }));
    expect(getClientByRemoteId(stored.remoteId)).toMatchObject({ phone: null, fax: '9' });
  });
});

it('finds a client by a search, which never holds a backslash', async () => {
  await aClient({ billingName: 'A\\B Bricks' });
  expect(getFilteredClients('ab br', 50).map(({ billingName }) => billingName)).toEqual([
    'A\\B Bricks',
  ]);
});

it('adds up what was billed to each client: invoices only, to the cent', async () => {
  const ada = await aClient();
  const client = invoiceClientFrom(ada);
  const bill = (total: number | null, more = {}) =>
    saveInvoice({ ...defaultInvoice(), client, total, ...more });
  await bill(10.004);
  await bill(0.001);
  await bill(null);
  await bill(50, { docType: DOCTYPE_ESTIMATE });
  await bill(60, { deleted: true });
  await bill(70, { client: { remoteId: 'b', name: 'Ada' } });
  expect([...sumInvoicesByClient(getInvoicesWithClient())]).toEqual([
    [ada.remoteId, { count: 3, total: 10.01 }],
  ]);
});

describe('a new document from the client book', () => {
  it('has the client and the next number, and opens', async () => {
    const ada = await aClient({ email: 'a@b.co', billingAddress2: 'Floor 2' });
    await onMakeInvoice(ada.remoteId, DOCTYPE_ESTIMATE, staticIntl);
    const document = getAllDocs().at(0);
    expect(document).toMatchObject({
      docType: DOCTYPE_ESTIMATE,
      invoiceNo: 'EST0001',
      client: { clientRemoteId: ada.remoteId, name: 'Ada', email: 'a@b.co', address2: 'Floor 2' },
    });
    expect(incrementLastInvoiceNo(DOCTYPE_ESTIMATE)).toBe('EST0002');
    expect(navigateToInvoice).toHaveBeenCalledWith(DOCTYPE_ESTIMATE, document?.remoteId);
  });

  it('uses up no number when the client is gone', async () => {
    await onMakeInvoice('gone', DOCTYPE_INVOICE, staticIntl);
    expect(incrementLastInvoiceNo(DOCTYPE_INVOICE)).toBe('INV0001');
    expect(navigateToInvoice).not.toHaveBeenCalled();
  });
});

it('deletes a client once the user agrees, and says so when it could not be stored', async () => {
  vi.spyOn(Keyboard, 'dismiss').mockReturnValue(undefined);
  const { remoteId } = await aClient();
  const press = async (button: string) => {
    const deletion = onDeleteClient(remoteId, staticIntl);
    await answerAlert(button);
    return deletion;
  };
  expect(await press('Cancel')).toBe(false);

  const write = vi.spyOn(realm(), 'write').mockImplementation(() => {
    throw new Error('The disk is full');
  });
  expect(await press('Delete')).toBe(false);
  expect(await answerAlert('OK')).toBe('The disk is full');
  write.mockRestore();
  expect(getAllClients().length).toBe(1);

  expect(await press('Delete')).toBe(true);
  expect(getAllClients().length).toBe(0);
});

describe('a statement from the editor', () => {
  const editing = (save: (values: ClientValues) => unknown) => {
    vi.spyOn(Keyboard, 'dismiss').mockReturnValue(undefined);
    const form = createForm<ClientValues>(() => ({
      initialValues: typed(),
      validate: values => clientErrors(values, staticIntl),
      onSubmit: () => undefined,
    }));
    const goBack = vi.fn<() => void>();
    const open = () =>
      onGenerateStatement({
        form,
        remoteId: 'ada',
        navigation: { goBack },
        save,
        intl: staticIntl,
      });
    return { form, goBack, open };
  };

  it('opens once, after what was typed is stored, and leaves the editor with nothing to save', async () => {
    const steps: string[] = [];
    navigate.mockImplementation(() => void steps.push('opened'));
    const { form, goBack, open } = editing(async values => {
      steps.push(`stored ${values.phone}`);
    });
    form.setFieldValue('phone', '123');
    await open();
    expect(steps).toEqual(['stored 123', 'opened']);
    expect(form.dirty).toBe(false);
    expect(goBack).not.toHaveBeenCalled();
  });

  it('opens for a form that is wrong only when its changes are discarded', async () => {
    const save = vi.fn<(values: ClientValues) => void>();
    const { form, goBack, open } = editing(save);
    form.setFieldValue('email', 'ada@');
    const kept = open();
    await answerAlert('Edit');
    await kept;
    expect(navigate).not.toHaveBeenCalled();
    const discarded = open();
    await answerAlert('Discard');
    await discarded;
    expect(goBack).toHaveBeenCalledOnce();
    expect(navigate).toHaveBeenCalledWith('ClientStatementScreen', { remoteId: 'ada' });
    expect(save).not.toHaveBeenCalled();
  });
});
