const initialAnswers = {
  // Off unless a test asks for it: the question would stand in the way of every other one.
  showAppRate: false,
  referralEligible: true,
  rewards: { totalAmount: 0, referralsThisWeek: 0, maxWeeklyReferrals: 5, results: [] },
  // A text refuses: "Country code is not US", …
  tarnikRefusal: undefined,
};

/** Ratings, referrals and the rewards partner. */
export default function growthRoutes({ api, test, context }) {
  const { optionalSession, requireSession } = context;
  let ofUser = new Map();
  context.onReset(() => {
    ofUser = new Map();
  });
  const answersFor = user => ({ ...initialAnswers, ...ofUser.get(user?.id) });

  // Any of the answers above, for the session's user.
  test.post('/growth', requireSession, (req, res) => {
    ofUser.set(req.user.id, { ...ofUser.get(req.user.id), ...req.body });
    res.json(answersFor(req.user));
  });

  api.post('/show-app-rate', optionalSession, (req, res) =>
    res.json({ isEnabled: answersFor(req.user).showAppRate }),
  );

  api.get('/friendbuy/eligibility', requireSession, (req, res) =>
    res.json({ eligible: answersFor(req.user).referralEligible }),
  );
  api.post('/friendbuy/personal-referral-link', requireSession, (req, res) =>
    res.json(`${context.origin(req)}/site/refer/${req.user.id}`),
  );
  api.get('/friendbuy/advocate-reward-history', requireSession, (req, res) =>
    res.json(answersFor(req.user).rewards),
  );

  api.get('/tarnik', requireSession, (req, res) => {
    const { tarnikRefusal } = answersFor(req.user);
    if (tarnikRefusal) return res.status(403).json({ error: tarnikRefusal });
    return res.json({ url: `${context.origin(req)}/site/rewards`, script: '' });
  });
}
