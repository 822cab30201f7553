import { createGuest, emailOf, findUserByEmail, logIn, signUp } from '../lib/accounts.mjs';
import { knownTimeZone } from '../lib/timeZone.mjs';

const initialAnswers = () => ({
  abTests: { 'aa-test': 1, 'base-abtest-1': 0 },
  minimumAppVersion: '1.0.0',
  updatePromptCooldown: 24 * 60 * 60 * 1000,
  syncErrors: [],
});

/** A real backend knows the country from the address; here the browser's language tells most about it. */
function countryOf(request) {
  const [language] = request.acceptsLanguages();
  try {
    return new Intl.Locale(language).maximize().region ?? 'US';
  } catch {
    return 'US';
  }
}

/** What the pages shown to clients take from the owner's device: its days, and its country's numbers. */
const deviceFields = installation => {
  const { locale } = installation ?? {};
  const timeZone = knownTimeZone(installation?.timeZone);
  return { ...(timeZone && { timeZone }), ...(locale && { locale: String(locale) }) };
};

/** Start-up, accounts and what belongs to one: sessions, consents, device tokens. */
export default function accountRoutes({ api, test, context }) {
  const { requireSession, optionalSession, asServer } = context;
  let answers = initialAnswers();
  context.onReset(() => {
    answers = initialAnswers();
  });

  // Changes what the start-up calls answer: {minimumAppVersion: "9.0.0"}, {countryCode: "DE"} …
  test.post('/answers', (req, res) => {
    Object.assign(answers, req.body);
    res.json(answers);
  });

  // An account that has answered the questions after the sign-up, so that it opens at work.
  test.post('/onboarded', requireSession, async (req, res) => {
    await req.user.save({ onboardingCompleted: true }, asServer);
    res.json({});
  });

  api.post('/startup', optionalSession, async (req, res) => {
    const countryCode = answers.countryCode ?? countryOf(req);
    if (!req.user) return res.json({ abTests: answers.abTests, countryCode, state: 'new' });
    const account = await req.user.get('account').fetch(asServer);
    const device = deviceFields(req.body?.installation);
    if (Object.entries(device).some(([name, value]) => value !== account.get(name)))
      await account.save(device, asServer);
    return res.json({
      abTests: account.get('abtests') ?? {},
      countryCode: req.user.get('countryCode') ?? countryCode,
      state: 'active',
    });
  });

  const segmentsOf = sent =>
    sent && typeof sent === 'object' && Object.keys(sent).length > 0 ? sent : answers.abTests;

  api.post('/createGuestAccount', async (req, res) => {
    const sessionToken = await createGuest(context, {
      countryCode: answers.countryCode ?? countryOf(req),
      abTests: segmentsOf(req.body?.abTests),
      device: deviceFields(req.body),
    });
    res.json({ sessionToken });
  });

  api.post('/login', async (req, res) => {
    const { username, password } = req.body ?? {};
    const { usernameExists, sessionToken, abTests } = await logIn(context, {
      email: username,
      password,
    });
    res.json(
      sessionToken
        ? { succeeded: true, usernameExists, session: { sessionToken, abTests } }
        : { succeeded: false, usernameExists },
    );
  });

  api.post('/signup', optionalSession, async (req, res) => {
    const { email, password, countryCode } = req.body ?? {};
    if (!String(email ?? '').includes('@') || !password) return res.json({ succeeded: false });
    const { usernameExists = false, sessionToken } = await signUp(context, {
      user: req.user,
      email,
      password: String(password),
      countryCode,
      abTests: answers.abTests,
    });
    return res.json(
      sessionToken
        ? { succeeded: true, usernameExists, session: { sessionToken } }
        : { succeeded: false, usernameExists },
    );
  });

  api.post('/request-password-reset', async (req, res) => {
    const email = String(req.body?.email ?? '').trim();
    if (!(await findUserByEmail(context, email))) return res.status(204).end();
    context.mailbox.push({ to: email, subject: 'Reset your password', text: 'Follow the link.' });
    return res.json({ sent: true });
  });

  api.post('/account-delete/request', requireSession, (req, res) => {
    context.mailbox.push({
      to: emailOf(req.user),
      subject: 'Delete your account',
      text: 'Confirm that you want your account deleted.',
    });
    res.json({ requested: true });
  });

  const consentQuery = (user, consentType, consentValue) =>
    new context.Parse.Query('Consent')
      .equalTo('account', user.get('account'))
      .equalTo('consentType', String(consentType))
      .equalTo('consentValue', String(consentValue));

  api.post('/account-consent/save', requireSession, async (req, res) => {
    for (const record of Array.isArray(req.body) ? req.body : []) {
      const { consentType, consentValue, consentStatus, consentMessage } = record;
      const stored = await consentQuery(req.user, consentType, consentValue).first(asServer);
      await (stored ?? new context.Parse.Object('Consent')).save(
        {
          account: req.user.get('account'),
          consentType,
          // The owner corrected the address that the consent is about.
          consentValue: record.updatedConsentValue ?? consentValue,
          consentStatus,
          consentMessage,
        },
        asServer,
      );
    }
    res.json({ saved: true });
  });

  api.get('/account-consent/:type/:value', requireSession, async (req, res) => {
    const stored = await consentQuery(req.user, req.params.type, req.params.value).first(asServer);
    res.json(stored ? { consent: stored.get('consentStatus') } : {});
  });

  api.get('/minimum-app-version', (_req, res) => res.json(answers.minimumAppVersion));
  api.get('/update-prompt-cooldown', (_req, res) => res.json(answers.updatePromptCooldown));
  api.post('/sync-status', requireSession, (_req, res) => res.json({ errors: answers.syncErrors }));
  api.post('/get-user-id', requireSession, (req, res) => res.json({ userId: req.user.id }));
  api.post('/device-token', requireSession, (_req, res) => res.json({ stored: true }));
  // The receipt scanner needs credentials of its vendor; without any the app leaves it off.
  api.post('/request-encrypted-credentials', requireSession, (_req, res) => res.json({}));
}
