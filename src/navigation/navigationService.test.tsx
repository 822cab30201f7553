import type { NavigationAction } from '@react-navigation/native';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { DocTypes } from '../domain/docTypes';
import { sessionStateSeam } from '../seams/session';
import type { StateRecord } from './navigationState';

const logged = vi.hoisted(() => [] as string[]);
vi.mock('../diagnostics/logError', () => ({
  logError: async (error: Error) => void logged.push(error.message),
}));
vi.mock('../diagnostics/firebase', () => ({ logNavigatorChanged: () => undefined }));

const stack = (...names: string[]): StateRecord => ({
  key: names.join('>'),
  type: 'stack',
  index: names.length - 1,
  routeNames: [...names, 'InvoiceNavigator', 'ItemListScreen', 'AllInvoices'],
  routes: names.map(name => ({ name })),
});

/** The tabs with the given stack under the invoices, as the root container reports them. */
const inApp = (invoices: StateRecord): StateRecord => ({
  key: 'root',
  routeNames: ['Loading', 'WelcomeV2', 'App'],
  index: 0,
  routes: [
    {
      name: 'App',
      state: {
        key: 'appStack',
        type: 'stack',
        routeNames: ['App', 'Settings'],
        index: 0,
        routes: [
          {
            name: 'App',
            state: {
              key: 'tabs',
              type: 'tab',
              routeNames: ['Invoices', 'Estimates', 'Clients'],
              index: 0,
              routes: [{ name: 'Invoices', state: invoices }, { name: 'Estimates' }],
            },
          },
        ],
      },
    },
  ],
});

const onlyRoot = (name: string): StateRecord => ({
  key: 'root',
  routeNames: ['Loading', 'WelcomeV2', 'App'],
  index: 0,
  routes: [{ name }],
});

type Sent = { name: string; params?: object; target?: string };

function aNavigator(state: StateRecord) {
  const sent: Sent[] = [];
  let listener: () => void = () => undefined;
  return {
    sent,
    show(next: StateRecord) {
      state = next;
      listener();
    },
    handle: {
      dispatch: (action: NavigationAction) => {
        const { name, params } = (action.payload ?? {}) as { name?: string; params?: object };
        sent.push({ name: name ?? action.type, params, target: action.target });
      },
      getRootState: () => state,
      canGoBack: () => true,
      goBack: () => undefined,
      addListener: (_event: 'state', added: () => void) => {
        listener = added;
        return () => undefined;
      },
    },
  };
}

let service: typeof import('./navigationService');
let signOut: () => void;

beforeEach(async () => {
  vi.resetModules();
  logged.length = 0;
  const { sessionStateSeam: seam } = await import('../seams/session');
  signOut = seam.bind(() => ({ sessionToken: 'token' }));
  service = await import('./navigationService');
});
afterEach(() => sessionStateSeam.bind(() => ({ sessionToken: '' }))());

describe('before there is a navigator', () => {
  it('keeps requests, and follows them in order once the loading screen has decided', () => {
    service.navigate('Clients');
    service.navigate('InvoiceNavigator', { docType: DocTypes.DOCTYPE_INVOICE, id: 'a' });
    expect(logged).toHaveLength(2);
    expect(service.getActiveRouteName()).toBeNull();

    const navigator = aNavigator(onlyRoot('Loading'));
    service.setTopLevelNavigator(navigator.handle);
    service.navigate('Settings');
    expect(navigator.sent).toEqual([]);
    navigator.show(inApp(stack('InvoicesListNavigator')));
    expect(navigator.sent.map(({ name }) => name)).toEqual([
      'Clients',
      'InvoiceNavigator',
      'Settings',
    ]);
    navigator.show(inApp(stack('InvoicesListNavigator')));
    expect(navigator.sent).toHaveLength(3);
  });

  it('keeps the rest when a request fails', () => {
    service.navigate('Clients');
    service.navigate('Estimates');
    const broken = aNavigator(inApp(stack('InvoicesListNavigator')));
    service.setTopLevelNavigator({
      ...broken.handle,
      dispatch: () => {
        throw new Error('no');
      },
    });
    expect(logged.at(-1)).toBe('Failed to process navigation queue');
    const next = aNavigator(inApp(stack('InvoicesListNavigator')));
    service.setTopLevelNavigator(next.handle);
    expect(next.sent.map(({ name }) => name)).toEqual(['Estimates']);
  });
});

describe('going somewhere', () => {
  it('prefers the nearest page of a name', () => {
    const navigator = aNavigator(inApp(stack('InvoicesListNavigator', 'InvoiceNavigator')));
    service.setTopLevelNavigator(navigator.handle);
    service.navigate('ItemListScreen');
    expect(navigator.sent[0]?.target).toBe('InvoicesListNavigator>InvoiceNavigator');
  });

  it('opens a document straight above its list', () => {
    const navigator = aNavigator(inApp(stack('InvoicesListNavigator', 'InvoiceNavigator')));
    service.setTopLevelNavigator(navigator.handle);
    service.navigateToInvoice(DocTypes.DOCTYPE_STATEMENT, 'a');
    expect(navigator.sent).toMatchObject([
      { target: 'tabs', name: 'Estimates', params: { screen: 'EstimatesListNavigator' } },
      { target: 'tabs', name: 'Estimates', params: { params: { id: 'a', title: 'Estimate' } } },
    ]);
  });

  it('leaves nobody past the welcome screen without an account', () => {
    const navigator = aNavigator(onlyRoot('WelcomeV2'));
    service.setTopLevelNavigator(navigator.handle);
    signOut();
    service.navigateToInvoice(DocTypes.DOCTYPE_INVOICE, 'a');
    expect(navigator.sent).toEqual([]);
    service.navigate('WelcomeLoginV2', { initialEmail: 'a@b.co' });
    expect(navigator.sent).toMatchObject([
      {
        name: 'WelcomeV2',
        params: { screen: 'WelcomeLoginV2', params: { initialEmail: 'a@b.co' } },
      },
    ]);
  });
});
