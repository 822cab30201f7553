import { act, render } from '@testing-library/react';
import { useState } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { alertError } from '../../components/alerts';
import { IntlRoot } from '../../i18n/IntlRoot';
import { RInvoice, realm } from '../../models/database';
import { openTestDatabase } from '../../models/database/testing';
import { saveDocument } from '../../models/documents/testing';
import type { ScreenProps } from '../../navigation/routes';
import { supportsWebviewHttpErrors } from '../../platform/platformHelpers';
import type { ReportPageProps } from './ReportPage.types';
import { ReportsScreen } from './ReportsScreen';

const page = vi.hoisted(() => ({ props: undefined as unknown, loads: 0 }));
const screen = vi.hoisted(() => ({ isFocused: true }));
const sync = vi.hoisted(() => vi.fn(async () => undefined));
vi.mock('../../stores/authStore', () => ({ authStore: { sessionToken: 'r:1' } }));
vi.mock('../../backend/sync/syncStore', () => ({ syncStore: { sync } }));
vi.mock('@react-navigation/native', () => ({ useIsFocused: () => screen.isFocused }));
vi.mock('./ReportPage', async () => {
  const { useEffect } = await import('react');
  return {
    ReportPage: (props: ReportPageProps) => {
      page.props = props;
      useEffect(() => void (page.loads += 1), [props.uri]);
      return null;
    },
  };
});
vi.mock('./reportAddress', () => ({ reportAddress: (_session: string, tab = 'paid') => tab }));
vi.mock('../../components/alerts', () => ({ alertError: vi.fn() }));
vi.mock('../../platform/platformHelpers', async original => ({
  ...(await original<object>()),
  supportsWebviewHttpErrors: vi.fn(() => true),
}));

type Params = { tab?: string; refresh?: () => void };
const shown = () => page.props as ReportPageProps;
let params: Params;
let replaceParams: (next: Params) => void;

function Route() {
  const [current, setCurrent] = useState<Params>({});
  params = current;
  replaceParams = setCurrent;
  const navigation = { setParams: (more: Params) => setCurrent(old => ({ ...old, ...more })) };
  const props = { navigation, route: { params: current } } as unknown;
  return <ReportsScreen {...(props as ScreenProps<'ReportsScreen'>)} />;
}

const show = (isFocused: boolean) =>
  act(() => {
    screen.isFocused = isFocused;
    replaceParams({ ...params });
  });

beforeEach(() => {
  vi.clearAllMocks();
  openTestDatabase();
  page.loads = 0;
  render(
    <IntlRoot>
      <Route />
    </IntlRoot>,
  );
});

it('loads the figures anew when it is opened again and when the server has newer documents', async () => {
  expect(page.loads).toBe(1);
  show(false);
  expect(page.loads).toBe(1);
  show(true);
  expect(page.loads).toBe(2);

  const document = await saveDocument();
  // The live results begin to watch a moment after the first drawing.
  await act(() => new Promise(resolve => setTimeout(resolve, 50)));
  expect(page.loads).toBe(2);
  const record = { ...document, updatedAt: new Date() };
  await act(async () =>
    realm().write(writer => {
      writer.confirm(RInvoice, document);
      writer.receive(RInvoice, { record });
    }),
  );
  await vi.waitFor(() => expect(page.loads).toBe(3));
});

it('still refreshes after another report was asked for', () => {
  expect(shown().uri).toBe('paid');
  act(() => replaceParams({ tab: 'clients' }));
  expect(shown().uri).toBe('clients');
  expect(page.loads).toBe(2);
  act(() => params.refresh?.());
  expect(page.loads).toBe(3);
});

it('takes a refusal for an ended session, and tells of everything else', () => {
  shown().onHttpError(500);
  expect(sync).not.toHaveBeenCalled();
  shown().onHttpError(403);
  vi.mocked(supportsWebviewHttpErrors).mockReturnValueOnce(false);
  shown().onError(-11);
  expect(sync).toHaveBeenCalledTimes(2);
  expect(alertError).not.toHaveBeenCalled();
  shown().onError(-11);
  expect(sync).toHaveBeenCalledTimes(2);
  expect(alertError).toHaveBeenCalledOnce();

  // Too late: the user writes an invoice by now.
  show(false);
  shown().onError();
  expect(alertError).toHaveBeenCalledOnce();
});
