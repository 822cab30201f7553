import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { type AppBackend, startAppBackend } from '../../../backend/testing';

let backend: AppBackend;
let session: string;
let payments: typeof import('../../../payments/accounts/paymentsStore');
let editing: typeof import('../testing');
let syncStore: typeof import('../../../backend/sync/syncStore').syncStore;
let kit: typeof import('../../../payments/kit/documentMethods');

beforeAll(async () => {
  // Its own: the payment services know no session that rules could name.
  backend = await startAppBackend({ own: true });
  payments = await import('../../../payments/accounts/paymentsStore');
  editing = await import('../testing');
  kit = await import('../../../payments/kit/documentMethods');
  ({ syncStore } = await import('../../../backend/sync/syncStore'));
  const { showAlertSeam } = await import('../../../seams/alerts');
  showAlertSeam.bind((await import('../../../components/alerts')).showAlert);
  const { flagsmith } = await import('../../../diagnostics/flags');
  vi.spyOn(flagsmith, 'hasFeature').mockImplementation(name =>
    ['payments_enabled', 'paypal_v_stripe_variant'].includes(name),
  );
});
afterAll(() => backend.stop());

beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const { clearAsyncStorage } = await import('../../../platform/keyValue');
  await clearAsyncStorage();
  payments.paymentsStore.forgetAccount();
  session = await backend.newDevice();
  await backend.setProvider('paypal', 'accepting', session);
  await backend.setProvider('stripe', 'accepting', session);
  await payments.paypalStore.updatePaypalStatus();
  await payments.stripeStore.updateStripeStatus();
});

type Provider = 'stripe' | 'paypal';
const providers = ['stripe', 'paypal'] as const;

/** An invoice that the backend knows, with what a user can press for it. */
async function anInvoice() {
  const { changes, editor } = editing.openEditor();
  await changes.onChangeItem(editing.line('Door', 200));
  await editor.settled();
  await syncStore.sync();
  const { remoteId } = editor.invoice;
  const { documentId = '' } = await kit.loadDocumentPaymentMethods(remoteId);

  const inDocument = (provider: Provider, enabled: boolean) =>
    provider === 'stripe'
      ? changes.onUpdateStripePaymentSuppressedAndPaymentMethods(enabled)
      : changes.onUpdatePaypalPaymentSuppressedAndPaymentMethods(enabled);
  const inSettings = (provider: Provider, enabled: boolean) =>
    payments.paymentsStore
      .updatePaymentProviderEnabledWithPaymentMethods(enabled, provider)
      .catch(() => undefined);

  /** Once all is answered: through whom the invoice can be paid, by the service, the editor and the client's page. */
  async function outcome() {
    // The queues answer in turn.
    await payments.fmPaymentsStore.loadAccountPaymentMethods();
    const { documentPaymentMethods } = await kit.loadDocumentPaymentMethods(remoteId);
    await editor.settled();
    await syncStore.sync();
    const page = await (await fetch(`${backend.url}/payments/web/pay/${documentId}`)).text();
    const { setting } = editor.invoice;
    const states = kit.getProviderStoreMap({
      stripe: setting?.stripePaymentSuppressed,
      paypal: setting?.paymentSuppressed,
    });
    return {
      service: providers.filter(name =>
        documentPaymentMethods.some(
          ({ provider, status }) => provider === name && status === 'allowed',
        ),
      ),
      editor: providers.filter(
        name => states[name].isAcceptingAndEnabled && !states[name].isSuppressed,
      ),
      client: providers.filter(name => page.includes(`value="${name}$`)),
    };
  }
  return { inDocument, inSettings, outcome };
}

type Invoice = Awaited<ReturnType<typeof anInvoice>>;

const methods = '/payment-methods';
const slow = (path: string, method?: string) => backend.addRule({ path, method, delay: 400 });
const pause = (milliseconds: number) => new Promise(done => setTimeout(done, milliseconds));

/** The next answer from there is late. Settles once it is given. */
const holdAnswer = (path: string) =>
  new Promise<void>(given => {
    const { fetch } = globalThis;
    vi.stubGlobal('fetch', async (...asked: Parameters<typeof fetch>) => {
      const answer = await fetch(...asked);
      if (!String(asked[0]).includes(path)) return answer;
      vi.unstubAllGlobals();
      given();
      await pause(400);
      return answer;
    });
  });

interface Case {
  name: string;
  press: (invoice: Invoice) => unknown;
  offered: Provider[];
}

it.each<Case>([
  {
    name: 'Stripe on, PayPal off while that is under way',
    async press({ inDocument, outcome }) {
      inDocument('stripe', false);
      await outcome();
      await slow(methods, 'PUT');
      inDocument('stripe', true);
      await pause(100);
      inDocument('paypal', false);
    },
    offered: ['stripe'],
  },
  {
    name: 'Stripe off and on again, the first call being the slowest',
    async press({ inDocument }) {
      await slow(methods, 'PUT');
      inDocument('stripe', false);
      inDocument('stripe', true);
    },
    offered: ['stripe', 'paypal'],
  },
  {
    name: 'Stripe on without an answer: it stays off, and the user is told',
    async press({ inDocument, outcome }) {
      inDocument('stripe', false);
      await outcome();
      await backend.addRule({ path: '/documents/', status: 503 });
      inDocument('stripe', true);
      await editing.answerAlert('OK');
    },
    offered: ['paypal'],
  },
  {
    name: 'Stripe off by mistake and on again, neither of which could be sent',
    async press({ inDocument }) {
      await backend.addRule({ path: '/documents/', status: 503, times: 2 });
      inDocument('stripe', false);
      inDocument('stripe', true);
    },
    offered: ['stripe', 'paypal'],
  },
  {
    name: 'PayPal off in the settings, Stripe in the invoice, PayPal on again',
    async press({ inDocument, inSettings }) {
      await inSettings('paypal', false);
      const isAnswered = holdAnswer('/documents/');
      inDocument('stripe', false);
      await isAnswered;
      await inSettings('paypal', true);
    },
    offered: ['paypal'],
  },
  {
    name: 'Stripe off in the settings before the status of the start has come',
    async press({ inSettings }) {
      await backend.addRule({
        path: '/stripe/api/v2/accounts/me',
        method: 'GET',
        status: 200,
        delay: 600,
        body: payments.stripeStore.stripeStatus,
      });
      const late = payments.stripeStore.updateStripeStatus();
      await pause(100);
      await inSettings('stripe', false);
      await late;
    },
    offered: ['paypal'],
  },
  {
    name: 'PayPal on again while the methods asked for at opening are under way',
    async press({ inSettings }) {
      await inSettings('paypal', false);
      await slow(methods, 'GET');
      const opening = payments.fmPaymentsStore.loadAccountPaymentMethods();
      await inSettings('paypal', true);
      await opening;
    },
    offered: ['stripe', 'paypal'],
  },
])('agrees with the service and the client: $name', async ({ press, offered }) => {
  const invoice = await anInvoice();
  await press(invoice);
  expect(await invoice.outcome()).toEqual({ service: offered, editor: offered, client: offered });
});

it('switches no provider for all invoices while the blocked methods are unknown', async () => {
  const { fmPaymentsStore } = payments;
  await fmPaymentsStore.changeBlockedMethods(() => ['stripe$klarna']);
  fmPaymentsStore.forgetAccount();
  await backend.addRule({ path: methods, method: 'GET', status: 503 });
  const switchOff = () =>
    payments.paymentsStore.updatePaymentProviderEnabledWithPaymentMethods(false, 'paypal');
  await expect(switchOff()).rejects.toThrow('503');
  expect(payments.paypalStore.isPaypalEnabled).toBe(true);
  await switchOff();
  expect(fmPaymentsStore.blockedAccountPaymentMethodIds).toContain('stripe$klarna');
});
