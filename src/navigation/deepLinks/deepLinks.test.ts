import { beforeEach, expect, it, vi } from 'vitest';
import { openTestDatabase } from '../../models/database/testing';
import { saveDocument } from '../../models/documents/testing';
import { app } from '../../stores/appStore';
import { followHeldDeepLink, handleDeepLink } from './handleDeepLink';
import { parseDeepLink } from './parseDeepLink';

const { authStore, showAlert, navigation, sync } = vi.hoisted(() => ({
  sync: vi.fn(async (): Promise<void> => undefined),
  authStore: { isAuthenticated: true },
  showAlert: vi.fn(),
  navigation: {
    getActiveRouteName: vi.fn(() => 'AllInvoices'),
    navigateToExpenses: vi.fn(),
    navigateToInvoice: vi.fn(),
    navigateToInvoices: vi.fn(),
    navigateToPaymentSettings: vi.fn(),
    navigateToPaymentsDashboard: vi.fn(),
    navigateToReferAndEarn: vi.fn(),
    navigateToReports: vi.fn(),
    navigateToRewards: vi.fn(),
    navigateToSettings: vi.fn(),
  },
}));
vi.mock('../../stores/authStore', () => ({ authStore }));
vi.mock('../../backend/sync/syncStore', () => ({ syncStore: { sync } }));
vi.mock('../../components/alerts', () => ({ showAlert }));
vi.mock('../navigationService', () => navigation);
vi.mock('../../payments/accounts/providerPages', () => ({}));

beforeEach(() => {
  vi.clearAllMocks();
  authStore.isAuthenticated = true;
});

it('reads links as phones hand them over', () => {
  expect(parseDeepLink('FENNIMAR://Invoice/?remoteId=a%2Fb&origin=x=y#z')).toEqual({
    route: 'invoice',
    remoteId: 'a/b',
    origin: 'x=y',
  });
  expect(parseDeepLink('fennimar://invoice?remoteId=%E0%A4%A')?.remoteId).toBe('');
  expect(parseDeepLink('https://example.com/fennimar://invoice')).toBeUndefined();
});

it.each<[string, keyof typeof navigation, unknown[]]>([
  ['Invoices', 'navigateToInvoices', [0]],
  ['estimates', 'navigateToInvoices', [1]],
  ['invoice', 'navigateToInvoice', [0]],
  ['reports-items', 'navigateToReports', [{ tab: 'items' }]],
  ['settings', 'navigateToSettings', []],
  ['rewards', 'navigateToRewards', []],
])('opens %s', (link, name, values) => {
  void handleDeepLink({ url: `fennimar://${link}` });
  expect(navigation[name]).toHaveBeenCalledExactlyOnceWith(...values);
});

it('opens the invoice that a link names, after a sync if need be, but none that nobody knows', async () => {
  openTestDatabase();
  let remoteId = 'unknown';
  sync.mockImplementation(async () => {
    ({ remoteId } = await saveDocument());
  });
  await handleDeepLink({ url: 'fennimar://invoice?remoteId=unknown' });
  expect(navigation.navigateToInvoice).not.toHaveBeenCalled();
  await handleDeepLink({ url: `fennimar://invoice?remoteId=${remoteId}` });
  expect(navigation.navigateToInvoice).toHaveBeenCalledExactlyOnceWith(0, remoteId);
});

it.each(['constructor', '__proto__', 'toString', '', 'nowhere'])('does nothing for "%s"', route => {
  expect(handleDeepLink({ url: `fennimar://${route}` })).toBeUndefined();
  expect(showAlert).not.toHaveBeenCalled();
});

it('holds the later of two links until somebody has logged in', async () => {
  authStore.isAuthenticated = false;
  void handleDeepLink({ url: 'fennimar://settings' });
  void handleDeepLink({ url: 'fennimar://expenses' });
  expect(showAlert).toHaveBeenCalledTimes(2);
  authStore.isAuthenticated = true;
  await followHeldDeepLink();
  await followHeldDeepLink();
  expect(navigation.navigateToExpenses).toHaveBeenCalledOnce();
  expect(navigation.navigateToSettings).not.toHaveBeenCalled();
  expect(app.deepLinkRedirect).toBeUndefined();
});
