const titles = {
  '': 'Fennimar',
  'payments-terms': 'Payment terms',
  terms: 'Terms of use',
  privacy: 'Privacy',
  'referral-terms': 'Referral terms',
  rewards: 'Rewards',
  affiliates: 'Affiliate programme',
};

const page = title =>
  `<!doctype html><html lang="en"><meta charset="utf-8"><title>${title}</title>
  <meta name="viewport" content="width=device-width">
  <body style="font:16px sans-serif;margin:24px"><h1>${title}</h1>
  <p>The public web site shows this page.</p></body></html>`;

const picture = (text, width, height) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">
  <rect width="100%" height="100%" rx="3" fill="#E5E9F0"/><text x="50%" y="54%" fill="#3B4252"
  font-family="sans-serif" font-size="${height / 2.5}" text-anchor="middle"
  dominant-baseline="middle">${text}</text></svg>`;

/** The public web site's pages and the picture service, as far as the app leads there. */
export default function siteRoutes({ app }) {
  app.get(['/site', '/site/:name'], (req, res, next) => {
    const title = titles[req.params.name ?? ''];
    return title ? res.type('html').send(page(title)) : next();
  });
  app.get('/site/refer/:user', (_req, res) => res.type('html').send(page('Fennimar')));

  app.get(['/request-review/redirect', '/site/request-review/redirect'], (req, res) => {
    const link = String(req.query.reviewLink ?? '');
    return /^https?:\/\//i.test(link) ? res.redirect(link) : res.status(400).end();
  });

  // Drawn, not photographed: browsers go by the type, not by the ending of the name.
  app.get('/images/flags/:country.png', (req, res) => {
    const country = req.params.country.replace(/[^A-Za-z]/g, '').slice(0, 3);
    res.type('image/svg+xml').send(picture(country, 48, 32));
  });
  app.get('/upload/*path', (_req, res) => res.type('image/svg+xml').send(picture('Logo', 200, 80)));
  app.get('/fetch/*path', (req, res) => {
    // What follows the transform is the picture's own address, as it stands.
    const address = req.originalUrl.match(/https?:\/\/.+$/)?.[0];
    return address ? res.redirect(address) : res.status(404).end();
  });
}
