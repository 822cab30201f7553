/** Analytics events, kept in memory so that tests can read what the app reported. */
export default function eventRoutes({ app, api, test, context, json }) {
  const events = [];
  context.onReset(() => {
    events.length = 0;
  });
  const keep = event => {
    events.push(event);
    // A developer's backend may run for weeks.
    if (events.length > 5000) events.splice(0, 1000);
  };

  api.post('/event', (req, res) => {
    keep({ ...req.body, session: req.get('x-fm-session') });
    res.json({});
  });
  app.post('/eventBus', json, (req, res) => {
    keep({ bus: true, ...req.body });
    res.json({});
  });
  test.get('/events', (_req, res) => res.json(events));
}
