import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { type AppBackend, startAppBackend } from '../../../backend/testing';
import { PassingFeesType, PaymentModes } from '../../../domain/docTypes';
import { SettingKeys } from '../../../domain/settingKeys';
import { saveDocument } from '../../../models/documents/testing';

let backend: AppBackend;
beforeAll(async () => {
  backend = await startAppBackend();
});
afterAll(() => backend.stop());

/** What the client is asked for, without the styles and tags around it. */
function summaryOf(html: string) {
  const markup = html.slice(html.lastIndexOf('</style>'));
  // The head of the page names the amount too; the totals come last.
  const textOf = (name: string) =>
    /^[^>]*>(.*?)<\/td>/
      .exec(markup.slice(markup.lastIndexOf(`data-selector="${name}"`)))?.[1]
      ?.replace(/<[^>]*>/g, '')
      .replaceAll('\u00a0', ' ');
  return {
    label: textOf('invoice-balance-label'),
    amount: textOf('invoice-balance-value'),
    isScheduleShown: markup.includes('class="upcoming-payments'),
    remaining: textOf('balance-remaining-value'),
    hasCode: /<svg[^>]* width="(168|192)"/.test(markup),
  };
}

it('asks for the same amount in the preview, the PDF and the public page', async () => {
  const session = await backend.newDevice();
  const { flagsmith } = await import('../../../diagnostics/flags');
  const { syncStore } = await import('../../../backend/sync/syncStore');
  const { addUpcomingPayment } = await import('../../../backend/paymentFunctions');
  const { loadPayments } = await import('../../../backend/loadPayments');
  const { getPaymentRecords } = await import('../../../models/documents/payments');
  const { setSetting } = await import('../../../models/settings');
  const { getPreviewHTML } = await import('./getPreviewHTML');

  vi.spyOn(flagsmith, 'hasFeature').mockImplementation(name => name === 'partial_payments_mobile');
  const post = async (name: string, body = {}) =>
    (await backend.call('POST', `/api/v3/app/${name}`, body, session)) as Record<string, string>;
  const { userId } = await post('get-user-id');
  await backend.setFlags({ partial_payments_mobile: true }, `user_${userId}`);
  await backend.setProvider('paypal', 'accepting', session);
  await setSetting(SettingKeys.PaymentQRCodeEnabled, true);
  const { remoteId } = await saveDocument({
    items: [{ remoteId: 'line', code: 'Wall', quantity: 1, rate: 200 }],
    subtotal: 200,
    total: 200,
    balanceDue: 200,
  });
  await syncStore.sync();
  await addUpcomingPayment({
    remoteInvoiceId: remoteId,
    paymentMode: PaymentModes.FLAT,
    paymentValue: 60,
    dueDate: new Date('2026-05-01'),
  });
  await loadPayments(remoteId);

  const preview = await getPreviewHTML(remoteId, {
    locale: 'en-US',
    placeholderUrlForPaymentsQRCode: 'https://pay.example',
    payments: getPaymentRecords(remoteId),
  });
  const headers = { 'x-fm-session': session };
  const printed = await fetch(`${backend.url}/api/v3/app/invoice/${remoteId}.html`, { headers });
  const { url = '' } = await post('share', { invoiceRemoteId: remoteId });
  const expected = {
    label: 'Payment Due',
    amount: 'USD $60.00',
    isScheduleShown: true,
    remaining: '$200.00',
    hasCode: true,
  };
  expect(summaryOf(preview ?? '')).toEqual(expected);
  expect(summaryOf(await printed.text())).toEqual(expected);
  expect(summaryOf(await (await fetch(url)).text())).toEqual(expected);
});

it.each(['paypal', 'stripe'] as const)(
  'tells of the fees in the preview, the PDF and the public page, with %s alone',
  async provider => {
    const { clearAsyncStorage } = await import('../../../platform/keyValue');
    const { paymentsStore, paypalStore, stripeStore } = await import(
      '../../../payments/accounts/paymentsStore'
    );
    // The account before has tokens and states of its own.
    await clearAsyncStorage();
    paymentsStore.forgetAccount();
    const session = await backend.newDevice();
    const { flagsmith } = await import('../../../diagnostics/flags');
    const { syncStore } = await import('../../../backend/sync/syncStore');
    const { getPaymentOptions, getPreviewHTML } = await import('./getPreviewHTML');
    vi.spyOn(flagsmith, 'hasFeature').mockImplementation(name =>
      ['payments_enabled', 'paypal_v_stripe_variant'].includes(name),
    );
    await backend.setProvider(provider, 'accepting', session);
    await paypalStore.updatePaypalStatus();
    await stripeStore.updateStripeStatus();
    const invoice = await saveDocument({
      items: [{ remoteId: 'line', code: 'Wall', quantity: 1, rate: 200 }],
      subtotal: 200,
      total: 200,
      balanceDue: 200,
      setting: { remoteId: 'setting', feesType: PassingFeesType.SURCHARGE },
    });
    await syncStore.sync();

    const { remoteId } = invoice;
    const preview = await getPreviewHTML(remoteId, {
      locale: 'en-US',
      ...getPaymentOptions(invoice),
    });
    const headers = { 'x-fm-session': session };
    const printed = await fetch(`${backend.url}/api/v3/app/invoice/${remoteId}.html`, { headers });
    const body = { invoiceRemoteId: remoteId };
    const { url } = (await backend.call('POST', '/api/v3/app/share', body, session)) as {
      url: string;
    };
    const note = 'invoice-payment-instructions-surcharge';
    const pages = [preview ?? '', await printed.text(), await (await fetch(url)).text()];
    expect(pages.map(page => page.includes(note))).toEqual([true, true, true]);
  },
);
