/** What is on when a backend starts: the features that make up the whole app. */
const initialFlags = () => ({
  client_signatures: true,
  doc_multiple_recipients: true,
  expenses: true,
  expenses_image_export: true,
  mobile_visual_refresh: true,
  invoice_custom_template: true,
  new_payments_dashboard: true,
  payments_enabled: true,
  paypal_v_stripe_variant: true,
  referral_program: true,
  referral_terms: true,
  stripe_payments_tab: true,
  text_autocorrect: true,
  version_history: true,
});

/** The feature-flag service: the same flags for everybody, but what a test sets for one identity. */
export default function flagRoutes({ app, test, context, json }) {
  let flags = initialFlags();
  let ofIdentity = new Map();
  context.onReset(() => {
    flags = initialFlags();
    ofIdentity = new Map();
  });

  context.hasFeature = (name, userId) =>
    ({ ...flags, ...ofIdentity.get(`user_${userId}`) })[name] === true;

  const asList = record =>
    Object.entries(record).map(([name, enabled], index) => ({
      id: index + 1,
      feature: { id: index + 1, name, type: 'STANDARD' },
      enabled,
      feature_state_value: null,
    }));
  const forIdentity = identifier => ({
    identifier,
    flags: asList({ ...flags, ...ofIdentity.get(identifier) }),
    traits: [],
  });

  app.get('/api/v1/flags', (_req, res) => res.json(asList(flags)));
  app.get('/api/v1/identities', (req, res) => res.json(forIdentity(String(req.query.identifier))));
  app.post('/api/v1/identities', json, (req, res) => {
    const { identifier, traits = [] } = req.body ?? {};
    res.json({ ...forIdentity(String(identifier)), traits });
  });

  // {"flags": {"expenses": false}, "identity": "user_…"}; without an identity, for everybody.
  test.post('/flags', (req, res) => {
    const { flags: changes, identity } = req.body;
    if (identity) ofIdentity.set(identity, { ...ofIdentity.get(identity), ...changes });
    else Object.assign(flags, changes);
    res.json({ ...flags, ...ofIdentity.get(identity) });
  });
}
