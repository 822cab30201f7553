import { act, render } from '@testing-library/react';
import { useState } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { alertError } from '../../components/alerts';
import { IntlRoot } from '../../i18n/IntlRoot';
import type { ScreenProps } from '../../navigation/routes';
import { supportsWebviewHttpErrors } from '../../platform/platformHelpers';
import type { ReportPageProps } from './ReportPage.types';
import { ReportsScreen } from './ReportsScreen';

const page = vi.hoisted(() => ({ props: undefined as unknown, reload: vi.fn() }));
const sync = vi.hoisted(() => vi.fn(async () => undefined));
vi.mock('../../stores/authStore', () => ({ authStore: { sessionToken: 'r:1' } }));
vi.mock('../../backend/sync/syncStore', () => ({ syncStore: { sync } }));
vi.mock('./ReportPage', async () => {
  const { useImperativeHandle } = await import('react');
  return {
    ReportPage: (props: ReportPageProps) => {
      page.props = props;
      useImperativeHandle(props.ref, () => ({ reload: page.reload }));
      return null;
    },
  };
});
vi.mock('./reportAddress', () => ({ reportAddress: (_session: string, tab = 'paid') => tab }));
vi.mock('../../components/alerts', () => ({ alertError: vi.fn() }));
vi.mock('../../diagnostics/logError', () => ({ logError: vi.fn() }));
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

beforeEach(() => {
  vi.clearAllMocks();
  render(
    <IntlRoot>
      <Route />
    </IntlRoot>,
  );
});

it('still refreshes after another report was asked for', () => {
  expect(shown().uri).toBe('paid');
  act(() => replaceParams({ tab: 'clients' }));
  expect(shown().uri).toBe('clients');
  params.refresh?.();
  expect(page.reload).toHaveBeenCalledOnce();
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
});
