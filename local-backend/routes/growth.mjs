const initialAnswers = () => ({
  showAppRate: true,
  referralEligible: true,
  rewards: { totalAmount: 0, referralsThisWeek: 0, maxWeeklyReferrals: 5, results: [] },
  // A text refuses: "Country code is not US", …
  tarnikRefusal: undefined,
});

/** Ratings, referrals and the rewards partner. */
export default function growthRoutes({ api, test, context }) {
  const { requireSession } = context;
  let answers = initialAnswers();
  context.onReset(() => {
    answers = initialAnswers();
  });
  test.post('/growth', (req, res) => res.json(Object.assign(answers, req.body)));

  api.post('/show-app-rate', (_req, res) => res.json({ isEnabled: answers.showAppRate }));

  api.get('/friendbuy/eligibility', requireSession, (_req, res) =>
    res.json({ eligible: answers.referralEligible }),
  );
  api.post('/friendbuy/personal-referral-link', requireSession, (req, res) =>
    res.json(`${context.origin(req)}/site/refer/${req.user.id}`),
  );
  api.get('/friendbuy/advocate-reward-history', requireSession, (_req, res) =>
    res.json(answers.rewards),
  );

  api.get('/tarnik', requireSession, (req, res) => {
    if (answers.tarnikRefusal) return res.status(403).json({ error: answers.tarnikRefusal });
    return res.json({ url: `${context.origin(req)}/site/rewards`, script: '' });
  });
}
