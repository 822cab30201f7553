// Draws the app's icons for phones, and the picture that shows while the app starts: `node scripts/buildIcons.mjs`.
import path from 'node:path';
import { chromium } from '@playwright/test';
import { needChromium, provideChromium } from './lib/chromium.mjs';
import { root } from './lib/processes.mjs';

const sheet =
  'M300 180h330l134 134v530a20 20 0 0 1-20 20H300a20 20 0 0 1-20-20V200a20 20 0 0 1 20-20z';
const lines = 'M380 420h284M380 520h284M380 620h140';
const tick = 'M560 730l60 60 130-140';
const stroke = (d, color, width) =>
  `<path d="${d}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

const document =
  `<path fill="#fff" d="${sheet}"/><path fill="#bbdefb" d="M630 180l134 134H650a20 20 0 0 1-20-20z"/>` +
  stroke(lines, '#1565c0', 40) +
  stroke(tick, '#f4511e', 52);
// Phones colour it themselves, so only its shape counts.
const shape = `<mask id="m"><path fill="#fff" d="${sheet}"/>${stroke(lines, '#000', 40)}${stroke(tick, '#000', 52)}</mask>
  <rect width="1024" height="1024" mask="url(#m)"/>`;
/** Phones cut these to circles and other shapes, and keep only the middle for certain. */
const inMiddle = drawing => `<g transform="translate(143 143) scale(.72)">${drawing}</g>`;

/** Phones show this one small, in the status bar, where only white counts. */
const large = drawing => `<g transform="translate(-193 -193) scale(1.35)">${drawing}</g>`;
const inWhite = drawing => drawing.replace('<rect ', '<rect fill="#fff" ');

const pictures = {
  'icon-foreground': inMiddle(document),
  'icon-monochrome': inMiddle(shape),
  notification: large(inWhite(shape)),
  start: `<rect width="1024" height="1024" rx="222" fill="#1565c0"/>${document}`,
};

await provideChromium();

const browser = await chromium.launch({ executablePath: needChromium() });
const page = await browser.newPage({ viewport: { width: 1024, height: 1024 } });
for (const [name, drawing] of Object.entries(pictures)) {
  await page.setContent(
    `<body style="margin:0"><svg width="1024" height="1024" style="display:block">${drawing}</svg>`,
  );
  await page.screenshot({
    path: path.join(root, 'src/assets/app', `${name}.png`),
    omitBackground: true,
  });
}
await browser.close();
