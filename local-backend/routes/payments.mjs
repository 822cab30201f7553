import express from 'express';
import { createPaymentAccounts } from '../lib/paymentAccounts.mjs';
import { checkoutPage, createCheckout } from '../lib/checkout.mjs';
import { page, sendPage } from '../lib/html.mjs';
import { methodLogo } from '../lib/methodLogo.mjs';
import { listPage, onboardingPage } from '../lib/providerPages.mjs';
import { isEligible, paymentMethods, providerStates } from '../lib/providerStates.mjs';
import { accountOfToken, issueToken, keepSecretIn } from '../lib/serviceTokens.mjs';

/** The services of the two payment providers, the app's own payment service and their pages. */
export default function paymentRoutes({ app, test, context, json, settings }) {
  if (settings.folder) keepSecretIn(settings.folder);
  const accounts = createPaymentAccounts(settings.folder);
  context.onReset(accounts.clear);
  const accountOf = req => accounts.of(req.user.get('account').id);

  // {"provider": "paypal", "state": "accepting"} or a whole status record as the state.
  test.post('/provider', context.requireSession, (req, res) => {
    const { provider, state } = req.body;
    const record = typeof state === 'string' ? providerStates[provider]?.[state]?.() : state;
    if (!record || !providerStates[provider]) {
      return res.status(400).json({ error: 'No such state', states: Object.keys(providerStates) });
    }
    accountOf(req)[provider] = record;
    accounts.keep();
    return res.json(record);
  });
  test.post('/orders', context.requireSession, (req, res) => {
    accountOf(req).orders = req.body;
    accounts.keep();
    res.json(req.body);
  });

  /** A service of its own address: it exchanges the session for its token and then wants that. */
  function service(base, exchangePath) {
    const router = express.Router();
    app.use(base, json, router);
    router.post(exchangePath, async (req, res) => {
      const user = await context.userOfSession(req.body?.sessionToken ?? req.get('x-fm-session'));
      if (!user) return res.status(401).json({ error: 'Session required' });
      return res.json({ token: issueToken(base, user.get('account').id) });
    });
    const withAccount = (req, res, next) => {
      const token = req.get('authorization')?.replace(/^Bearer /, '');
      const accountId = accountOfToken(base, token);
      if (!accountId) return res.status(401).json({ error: 'Token required' });
      req.accountId = accountId;
      req.account = accounts.of(accountId);
      if (req.method !== 'GET') res.once('finish', accounts.keep);
      return next();
    };
    return { router, withAccount };
  }

  const paypal = service('/paypal', '/auth/exchange-token');
  const paypalMe = express.Router();
  paypal.router.use('/api/v1/accounts/me', paypal.withAccount, paypalMe);
  const changePaypal = changes => (req, res) => {
    if (!req.account.paypal.paypal) return res.status(409).json({ error: 'No PayPal account' });
    Object.assign(req.account.paypal.paypal, changes(req.body));
    return res.json(req.account.paypal);
  };
  paypalMe.get('/', (req, res) => res.json(req.account.paypal));
  paypalMe.put(
    '/enable',
    changePaypal(() => ({ userEnabled: true, disableExpiresAfter: undefined })),
  );
  paypalMe.put(
    '/disable',
    changePaypal(() => ({ userEnabled: false, disableExpiresAfter: undefined })),
  );
  paypalMe.put(
    '/pause',
    changePaypal(body => ({ userEnabled: false, disableExpiresAfter: body?.pauseUntil })),
  );
  paypalMe.get('/orders', (req, res) =>
    res.json({ orders: req.account.orders.filter(({ provider }) => provider !== 'stripe') }),
  );
  paypalMe.post('/actions', (_req, res) => res.json({ stored: true }));

  const stripe = service('/stripe', '/auth/exchange-token');
  const stripeMe = express.Router();
  stripe.router.use('/api/v2/accounts/me', stripe.withAccount, stripeMe);
  const switchStripe = userEnabled => (req, res) => {
    req.account.stripe.stripe.userEnabled = userEnabled;
    res.json(req.account.stripe);
  };
  stripeMe.get('/', (req, res) => res.json(req.account.stripe));
  stripeMe.patch('/enable', switchStripe(true));
  stripeMe.patch('/disable', switchStripe(false));

  const own = service('/payments/service', '/auth/exchange-token');
  const methodsOf = (account, blocked, origin) =>
    Object.entries(paymentMethods)
      .filter(([provider]) => isEligible[provider](account[provider]))
      .flatMap(([provider, methods]) =>
        methods.map(([name, description, fees, logos = [name]]) => ({
          id: `${provider}$${name}`,
          provider,
          name,
          status: blocked.includes(`${provider}$${name}`) ? 'blocked' : 'allowed',
          description,
          logo: logos.map(logo => `${origin}/payments/logos/${logo}.svg`),
          fees,
        })),
      );
  const sendMethods = (req, res, blocked) =>
    res.json({ paymentMethods: methodsOf(req.account, blocked, context.origin(req)) });
  const blockedIn = body => (Array.isArray(body?.blocked) ? body.blocked.map(String) : []);

  own.router
    .route('/api/v1/accounts/me/payment-methods')
    .all(own.withAccount)
    .get((req, res) => sendMethods(req, res, req.account.blocked))
    .put((req, res) => {
      req.account.blocked = blockedIn(req.body);
      sendMethods(req, res, req.account.blocked);
    });

  const ownDocument = async (req, res, next) => {
    const { Parse, asServer } = context;
    const document = await new Parse.Query('Invoice')
      .equalTo('objectId', req.params.id)
      .equalTo('account', Parse.Object.fromJSON({ className: 'Account', objectId: req.accountId }))
      .first(asServer);
    return document ? next() : res.status(404).json({ error: 'No such document' });
  };
  own.router
    .route('/api/v1/accounts/me/documents/:id/payment-methods')
    .all(own.withAccount, ownDocument)
    .get((req, res) =>
      sendMethods(req, res, req.account.documents[req.params.id] ?? req.account.blocked),
    )
    .put((req, res) => {
      req.account.documents[req.params.id] = blockedIn(req.body);
      sendMethods(req, res, req.account.documents[req.params.id]);
    });

  const checkout = createCheckout(context, methodsOf);
  const accountOfDocument = document => accounts.of(document.get('account').id);

  // What a client who opens a document's page may pay with; no session there.
  own.router.get(
    '/api/v1/accounts/:accountId/documents/:remoteId/eligibility',
    async (req, res) => {
      const { Parse, asServer } = context;
      const account = Parse.Object.fromJSON({
        className: 'Account',
        objectId: req.params.accountId,
      });
      const document = await new Parse.Query('Invoice')
        .equalTo('remoteId', req.params.remoteId)
        .equalTo('account', account)
        .first(asServer);
      const checkoutUrl = document && (await context.checkoutAddress(req, document));
      res.json(checkoutUrl ? { isEligible: true, checkoutUrl } : { isEligible: false });
    },
  );

  /** Where the client can pay the document; nothing when that isn't possible. */
  context.checkoutAddress = async (req, document) => {
    const origin = context.origin(req);
    const { methods } = await checkout.of(document, accountOfDocument(document), origin);
    return methods.length > 0 ? `${origin}/payments/web/pay/${document.id}` : undefined;
  };

  app
    .route('/payments/web/pay/:id')
    .all(async (req, res, next) => {
      req.document = await context.documents.published(req.params.id);
      return req.document ? next() : sendPage(res, page('This document is not available', ''), 404);
    })
    .get(async (req, res) => {
      const account = accountOfDocument(req.document);
      const state = await checkout.of(req.document, account, context.origin(req));
      const { is_owner: isOwner, outcome } = req.query;
      sendPage(res, checkoutPage(state, { isOwner: isOwner === 'true', outcome }));
    })
    .post(express.urlencoded({ extended: false }), async (req, res) => {
      const account = accountOfDocument(req.document);
      const outcome = await checkout.pay(
        req.document,
        account,
        req.body ?? {},
        context.origin(req),
      );
      accounts.keep();
      res.redirect(303, `${req.path}?outcome=${outcome}`);
    });

  const web = service('/payments/web', '/api/auth/exchange-token');

  app.get('/payments/logos/:name.svg', (req, res) =>
    res.type('image/svg+xml').send(methodLogo(req.params.name)),
  );

  addProviderPages({ router: paypal.router, base: '/paypal', providers: ['paypal'] });
  addProviderPages({ router: stripe.router, base: '/stripe', providers: ['stripe'] });
  addProviderPages({ router: web.router, base: '/payments/web', providers: ['stripe', 'paypal'] });

  /** Where the real providers lead an owner through their forms. */
  function addProviderPages({ router, base, providers }) {
    const withToken = (req, res, next) => {
      req.token = req.body?.token ?? req.query.token;
      const accountId = accountOfToken(base, req.token);
      if (!accountId) return res.status(403).type('text').send('This page needs a valid token');
      req.account = accounts.of(accountId);
      return next();
    };
    const show = (req, res) => {
      const backTo = String(req.body?.backTo ?? req.query.onboardingRedirectUrl ?? '');
      res.send(
        onboardingPage({
          base,
          providers,
          account: req.account,
          token: req.token,
          backTo: backTo.startsWith('fennimar://') ? backTo : '',
        }),
      );
    };
    router.get(['/', '/connect', '/auth'], withToken, show);
    router.post(
      '/state',
      express.urlencoded({ extended: false }),
      withToken,
      (req, _res, next) => {
        const { provider, state } = req.body;
        if (providers.includes(provider) && Object.hasOwn(providerStates[provider], state)) {
          req.account[provider] = providerStates[provider][state]();
          accounts.keep();
        }
        next();
      },
      show,
    );
    const ordersOf = ({ orders }) =>
      orders.map(({ invoiceNo, clientName, amountCents, currencyCode }) => [
        invoiceNo,
        clientName,
        `${(amountCents / 100).toFixed(2)} ${currencyCode}`,
      ]);
    router.get('/payments', withToken, (req, res) =>
      res.send(listPage('Payments (local)', ordersOf(req.account))),
    );
    router.get('/payouts', withToken, (_req, res) => res.send(listPage('Payouts (local)', [])));
    // The owner signs in there apart from the app.
    router.get(['/dashboard', '/dashboard/account/status', '/mep/dashboard'], (_req, res) =>
      res.send(page('Dashboard (local)', '<p>The provider’s own site, with its own login.</p>')),
    );
  }
}
