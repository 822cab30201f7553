// Draws the pictures of the payments cards and of the programmes beside the daily work:
// src/assets/payments/* and src/assets/growth/*.
// The drawing library is needed only here, so it is no dependency of the app:
//   npm install --no-save sharp@0.35.6
//   npm exec -- node scripts/buildPictures.mjs
import { mkdirSync } from 'node:fs';
import { createRequire } from 'node:module';
import path from 'node:path';

const packages = process.argv[2] ?? path.join(import.meta.dirname, '..');
const sharp = createRequire(path.join(packages, 'package.json'))('sharp');
const assets = path.join(import.meta.dirname, '../src/assets');
const target = path.join(assets, 'payments');

const blue = '#1559c7';
const sky = '#2b7de9';
const pale = '#e6effc';
const mist = '#c9dcf8';
const ink = '#0d3b8a';
const amber = '#f59e0b';
const green = '#2e9e4f';
const line = '#d1d5db';

const at = (x, y, drawing, scale = 1) =>
  `<g transform="translate(${x} ${y}) scale(${scale})">${drawing}</g>`;
const box = (x, y, width, height, fill, radius = 0, more = '') =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${fill}" ${more}/>`;
const dot = (x, y, radius, fill) => `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}"/>`;
const stroke = (d, color, width) =>
  `<path d="${d}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

const ground = (width, height) =>
  box(0, 0, width, height, pale) +
  `<ellipse cx="${width / 2}" cy="${height}" rx="${width * 0.55}" ry="${height * 0.42}" fill="${mist}"/>`;
const tick = (radius, color = green) =>
  dot(0, 0, radius, color) +
  stroke(
    `M${-radius * 0.42} ${radius * 0.03}l${radius * 0.3} ${radius * 0.3}l${radius * 0.55} ${-radius * 0.6}`,
    '#fff',
    radius * 0.2,
  );
const coin = radius =>
  dot(0, 0, radius, amber) +
  dot(0, 0, radius * 0.78, '#fbbf24') +
  stroke(
    `M${radius * 0.27} ${-radius * 0.24}c0-${radius * 0.3} -${radius * 0.54}-${radius * 0.3} -${radius * 0.54} 0c0 ${radius * 0.3} ${radius * 0.54} ${radius * 0.18} ${radius * 0.54} ${radius * 0.48}c0 ${radius * 0.3} -${radius * 0.54} ${radius * 0.3} -${radius * 0.54} 0M0 ${-radius * 0.6}v${radius * 1.2}`,
    '#fff',
    radius * 0.13,
  );
/** 76 by 48. */
const card = (color = blue) =>
  box(0, 0, 76, 48, color, 6) +
  box(0, 9, 76, 9, ink) +
  box(8, 26, 14, 10, '#fbbf24', 2) +
  box(28, 30, 38, 3, '#ffffff99', 1.5);
/** 84 by 108. */
const invoice = inside =>
  box(2, 3, 84, 108, '#0d3b8a22', 6) +
  box(0, 0, 84, 108, '#fff', 6) +
  box(10, 11, 26, 7, sky, 2) +
  box(54, 11, 20, 4, line, 2) +
  [28, 38, 48].map(y => box(10, y, 40, 4, line, 2) + box(60, y, 14, 4, line, 2)).join('') +
  (inside ?? box(44, 62, 30, 7, blue, 2));
/** 74 by 136. */
const phone = inside =>
  box(0, 0, 74, 136, ink, 11) +
  box(4, 6, 66, 124, '#fff', 7) +
  box(27, 9, 20, 3, ink, 1.5) +
  inside;
const bank = color =>
  `<path d="M30 0L60 17H0z" fill="${color}"/>` +
  [6, 20, 34, 48].map(x => box(x, 21, 6, 20, color)).join('') +
  box(0, 44, 60, 6, color, 1);

/** A pattern that looks like a code to scan, and leads nowhere. */
const code = size => {
  const cells = 13;
  const cell = size / cells;
  const isCorner = (x, y) => (x < 5 && y < 5) || (x > 7 && y < 5) || (x < 5 && y > 7);
  let drawing = '';
  for (let y = 0; y < cells; y++)
    for (let x = 0; x < cells; x++)
      if (!isCorner(x, y) && (x * 7 + y * 5 + x * y * 3) % 5 < 2)
        drawing += box(x * cell, y * cell, cell + 0.1, cell + 0.1, ink);
  for (const [x, y] of [
    [0, 0],
    [9, 0],
    [0, 9],
  ])
    drawing +=
      box(x * cell, y * cell, 4 * cell, 4 * cell, ink) +
      box((x + 0.7) * cell, (y + 0.7) * cell, 2.6 * cell, 2.6 * cell, '#fff') +
      box((x + 1.3) * cell, (y + 1.3) * cell, 1.4 * cell, 1.4 * cell, ink);
  return drawing;
};

const ways =
  at(9, 24, card(), 0.7) +
  at(9, 66, box(0, 0, 56, 16, sky, 4)) +
  at(9, 88, box(0, 0, 56, 16, amber, 4));

/** Width, height, drawing. */
const pictures = {
  payments_qr: [
    315,
    140,
    at(86, 14, invoice(at(28, 62, code(40)))) +
      at(
        182,
        2,
        phone(
          at(13, 36, code(48)) + stroke('M12 44V34h10M62 44V34H52M12 76v10h10M62 76v10H52', sky, 3),
        ),
      ),
  ],
  payment_methods: [
    315,
    140,
    at(28, 46, card(sky), 1.15) +
      at(114, 2, phone(ways)) +
      at(210, 44, bank(blue), 1.1) +
      at(268, 112, coin(16)),
  ],
  payments_unbranded: [
    335,
    150,
    ground(335, 150) +
      at(78, 24, box(0, 0, 180, 110, '#fff', 8, `stroke="${line}"`)) +
      at(94, 38, card(), 0.9) +
      [40, 54, 68].map(y => at(174, y, box(0, 0, 68, 8, pale, 4))).join('') +
      at(94, 96, box(0, 0, 148, 22, blue, 5)) +
      at(256, 30, tick(16)),
  ],
  surcharge_promo: [
    335,
    150,
    ground(335, 150) +
      at(
        74,
        20,
        invoice(
          box(10, 60, 40, 4, amber, 2) + box(60, 60, 14, 4, amber, 2) + box(44, 74, 30, 7, blue, 2),
        ),
      ) +
      at(186, 60, card(), 1.1) +
      at(196, 52, coin(20)) +
      at(236, 40, coin(14)) +
      at(268, 112, tick(15)),
  ],
  paypal_ach_upgrade_modal: [
    335,
    170,
    ground(335, 170) +
      at(52, 56, bank(blue), 1.35) +
      stroke('M150 92h42M180 80l12 12-12 12', sky, 6) +
      at(210, 18, phone(at(37, 56, coin(20)) + at(9, 90, box(0, 0, 56, 18, blue, 4)))),
  ],
  paypal_onboard_modal: [
    335,
    170,
    ground(335, 170) +
      at(
        130,
        18,
        phone(
          at(37, 50, tick(19, sky)) +
            [82, 94].map(y => box(14, y, 46, 5, line, 2)).join('') +
            box(9, 108, 56, 15, blue, 4),
        ),
      ) +
      at(34, 62, card(sky), 1) +
      at(226, 52, invoice(), 0.85) +
      at(66, 132, coin(16)),
  ],
  stripe_onboard_modal: [
    335,
    170,
    ground(335, 170) +
      at(
        34,
        26,
        box(0, 0, 190, 126, '#fff', 8) +
          box(0, 0, 190, 18, '#5b5bd6', 8) +
          box(0, 10, 190, 8, '#5b5bd6') +
          [32, 50, 68].map(y => box(14, y, 96, 9, pale, 4)).join('') +
          box(14, 92, 96, 18, '#5b5bd6', 4),
      ) +
      at(160, 74, card('#5b5bd6'), 1.15) +
      at(272, 60, coin(18)) +
      at(246, 128, tick(16)),
  ],
  'payments-dashboard-graphic': [
    335,
    260,
    dot(168, 136, 116, '#ffffff55') +
      at(
        112,
        12,
        phone(
          at(37, 46, tick(17)) +
            box(14, 72, 46, 5, line, 2) +
            [90, 110].map(y => box(9, y, 56, 14, y === 90 ? sky : amber, 4)).join(''),
        ),
        1.7,
      ) +
      at(24, 92, invoice(), 0.95) +
      at(214, 128, card(sky), 1.3) +
      at(262, 78, coin(24)) +
      at(58, 66, coin(18)) +
      at(96, 218, coin(20)),
  ],
  learn_more_modal: [
    315,
    140,
    at(44, 16, invoice()) +
      stroke('M142 70h28M160 60l10 10-10 10', sky, 5) +
      at(
        186,
        2,
        phone(at(37, 52, tick(20)) + box(14, 84, 46, 5, line, 2) + box(22, 95, 30, 5, line, 2)),
      ) +
      at(282, 40, coin(15)) +
      at(276, 96, coin(20)),
  ],
};

const person = color =>
  dot(0, -18, 11, color) + `<path d="M-20 18c0-30 40-30 40 0z" fill="${color}"/>`;
const word = (x, text, color, size) =>
  `<text x="${x}" y="0" font-family="Liberation Sans, Arial, sans-serif" font-weight="bold" font-size="${size}" fill="${color}">${text}</text>`;
const leaf = `<path d="M0 10C0 0 8 -6 20 -6C20 6 12 12 0 10z" fill="${green}"/>`;

const growthPictures = {
  advocate_consent_modal: [
    335,
    150,
    ground(335, 150) +
      at(74, 96, person(blue), 1.5) +
      stroke('M122 78h34M146 68l10 10-10 10', sky, 5) +
      at(196, 96, person(sky), 1.2) +
      at(256, 96, person(sky), 1.2) +
      at(226, 34, coin(18)) +
      at(106, 34, coin(13)),
  ],
  'acorn-financing-partners': [
    335,
    150,
    ground(335, 150) +
      at(34, 50, bank(blue), 1.1) +
      at(134, 40, bank(ink), 1.3) +
      at(242, 50, bank(sky), 1.1) +
      at(118, 118, coin(15)) +
      at(228, 118, coin(15)),
  ],
  version_history: [
    348,
    200,
    ground(348, 200) +
      at(74, 34, invoice(), 1.1) +
      at(104, 46, invoice(), 1.1) +
      at(134, 58, invoice(), 1.1) +
      at(256, 76, dot(0, 0, 32, blue) + dot(0, 0, 25, '#fff') + stroke('M0 -15V0l11 7', blue, 5)),
  ],
  tarnik_logo: [289, 20, at(58, 9, leaf, 0.9) + at(84, 17, word(0, 'Velmora Tarnik', ink, 18))],
  fennimar_tarnik_logo: [
    314,
    34,
    at(12, 26, word(0, 'Fennimar', blue, 25)) +
      at(154, 26, word(0, '+', '#6b7280', 25)) +
      at(184, 18, leaf, 1.2) +
      at(214, 26, word(0, 'Tarnik', ink, 25)),
  ],
  tarnik_landing: [
    390,
    320,
    ground(390, 320) +
      at(
        128,
        28,
        phone(
          at(26, 46, leaf, 1.2) +
            box(14, 70, 46, 5, line, 2) +
            [88, 106].map(y => box(9, y, 56, 13, y === 88 ? green : sky, 4)).join(''),
        ),
        1.85,
      ) +
      at(40, 190, card(sky), 1.3) +
      at(320, 110, coin(28)) +
      at(72, 110, coin(20)) +
      at(318, 226, tick(24)),
  ],
};

const svg = (width, height, drawing, scale) =>
  Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width * scale}" height="${height * scale}" viewBox="0 0 ${width} ${height}">${drawing}</svg>`,
  );

async function draw(folder, drawings) {
  mkdirSync(folder, { recursive: true });
  for (const [name, [width, height, drawing]] of Object.entries(drawings))
    await sharp(svg(width, height, drawing, 3))
      .png({ palette: true, colours: 64 })
      .toFile(path.join(folder, `${name}.png`));
}
await draw(target, pictures);
await draw(path.join(assets, 'growth'), growthPictures);

// What a client does with an invoice: reads it, presses the button, picks the card, has paid.
const finger = (x, y, isDown) =>
  dot(x, y, isDown ? 9 : 12, '#0d3b8a55') + dot(x, y, isDown ? 5 : 7, '#ffffffcc');
const page = inside => ground(200, 200) + at(46, 8, phone(inside), 1.35);
const bill = isPressed =>
  at(
    10,
    20,
    invoice(box(10, 62, 64, 4, line, 2) + box(10, 84, 64, 16, isPressed ? ink : green, 4)),
    0.65,
  );
const choice = (isPressed, y = 24) =>
  at(9, y, card(), 0.7) +
  (isPressed ? box(7, 22, 57, 38, 'none', 5, `stroke="${green}" stroke-width="2.5"`) : '') +
  box(9, 68, 56, 16, sky, 4) +
  box(9, 90, 56, 16, amber, 4);
const scenes = [
  [page(bill(false)), 1000],
  [page(bill(false) + finger(52, 112, false)), 350],
  [page(bill(true) + finger(38, 80, true)), 350],
  [page(choice(false)), 700],
  [page(choice(false) + finger(56, 70, false)), 350],
  [page(choice(true) + finger(36, 42, true)), 450],
  [page(at(37, 62, tick(12))), 120],
  [page(at(37, 62, tick(22)) + box(16, 94, 42, 5, line, 2)), 1800],
];
await sharp(
  await Promise.all(
    scenes.map(([drawing]) =>
      sharp(svg(200, 200, drawing, 3.5))
        .png()
        .toBuffer(),
    ),
  ),
  { join: { animated: true } },
)
  .gif({ colours: 48, dither: 0, delay: scenes.map(([, shownFor]) => shownFor), loop: 0 })
  .toFile(path.join(target, 'online-payment-preview-video.gif'));
