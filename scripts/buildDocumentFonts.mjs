// Writes the font faces that document pages embed: src/renderer/fonts/*.ts.
// The fonts are needed only here, so they are no dependencies of the app:
//   npm install --no-save inter-ui@4.1.1 @fontsource/roboto@4.5.8 @fontsource/marck-script@5.3.0 subset-font opentype.js@1
//   npm exec -- node scripts/buildDocumentFonts.mjs
import { readFileSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import path from 'node:path';

const packages = process.argv[2] ?? path.join(import.meta.dirname, '..');
const require = createRequire(path.join(packages, 'package.json'));
const subsetFont = require('subset-font');
const opentype = require('opentype.js');
const read = file => readFileSync(path.join(packages, 'node_modules', file));
const target = path.join(import.meta.dirname, '../src/renderer/fonts');

const characters = ranges =>
  ranges
    .split(',')
    .map(range => range.trim().replace('U+', '').split('-'))
    .map(([first, last = first]) => [Number.parseInt(first, 16), Number.parseInt(last, 16)])
    .flatMap(([first, last]) =>
      Array.from({ length: last - first + 1 }, (_, at) => String.fromCodePoint(first + at)),
    )
    .join('');

const shrink = async (file, text, targetFormat, keptFeatures = []) => {
  const font = await subsetFont(read(file), text, {
    targetFormat,
    // The other shapes of a character are needed only for the features asked for by name.
    noLayoutClosure: keptFeatures.length === 0,
    noHinting: true,
    keepFeatures: ['ccmp', 'locl', 'mark', 'mkmk', 'kern', ...keptFeatures],
  });
  return font.toString('base64');
};

const robotoSubsets = {
  'cyrillic-ext': 'U+0460-052F, U+1C80-1C88, U+20B4, U+2DE0-2DFF, U+A640-A69F, U+FE2E-FE2F',
  cyrillic: 'U+0400-045F, U+0490-0491, U+04B0-04B1, U+2116',
  'greek-ext': 'U+1F00-1FFF',
  greek: 'U+0370-03FF',
  vietnamese: 'U+0102-0103, U+0110-0111, U+1EA0-1EF9, U+20AB',
  'latin-ext':
    'U+0100-024F, U+0259, U+1E00-1EFF, U+2020, U+20A0-20AB, U+20AD-20CF, U+2113, U+2C60-2C7F, U+A720-A7FF',
  latin:
    'U+0000-00FF, U+0131, U+0152-0153, U+02BB-02BC, U+02C6, U+02DA, U+02DC, U+2000-206F, U+2074, U+20AC, U+2122, U+2191, U+2193, U+2212, U+2215, U+FEFF, U+FFFD',
};
const robotoWeights = { 400: ['Roboto', 'Roboto-Regular'], 700: ['Roboto Bold', 'Roboto-Bold'] };

const robotoFaces = [];
for (const [weight, [name, postScriptName]] of Object.entries(robotoWeights)) {
  for (const [subset, ranges] of Object.entries(robotoSubsets)) {
    const file = `@fontsource/roboto/files/roboto-${subset}-${weight}-normal.woff2`;
    robotoFaces.push(`/* ${subset} */
@font-face {
  font-family: 'Roboto';
  font-style: normal;
  font-weight: ${weight};
  font-display: swap;
  src: local('${name}'), local('${postScriptName}'), url(data:font/woff2;base64,${await shrink(file, characters(ranges), 'woff2')}) format('woff2');
  unicode-range: ${ranges};
}`);
  }
}

// Inter covers every Latin language of the app; Roboto stands in for other scripts.
const interCharacters = characters(
  'U+0020-007E, U+00A0-017F, U+0192, U+0218-021B, U+02C6, U+02DA, U+02DC, U+1E9E, U+2010-2014, U+2018-201E, U+2020-2022, U+2026, U+202F, U+2030, U+2039-203A, U+20A0-20BF, U+2116, U+2122, U+2212',
);
// Digits of one width, so that the figures of a column stand below each other.
const tabular = ['tnum'];
// Taken as published: its licence reserves the name for unchanged files.
const marckScript = subset =>
  read(`@fontsource/marck-script/files/marck-script-${subset}-400-normal.woff`).toString('base64');

const write = (file, text) =>
  writeFileSync(path.join(target, file), `// Made by scripts/buildDocumentFonts.mjs.\n${text}`);
write(
  'base64Fonts.ts',
  `/** The Roboto faces of the page head, as style rules. */\nexport const base64Fonts = \`\n${robotoFaces.join('\n')}\`;\n`,
);
write(
  'embeddedFaces.ts',
  `/** Base64 text of the WOFF files that the page's own styles embed. */
export const interRegular =
  '${await shrink('inter-ui/web/Inter-Regular.woff2', interCharacters, 'woff', tabular)}';
export const interBold =
  '${await shrink('inter-ui/web/Inter-Bold.woff2', interCharacters, 'woff', tabular)}';
export const marckScript =
  '${marckScript('latin')}';
`,
);
write(
  'signatureFaces.ts',
  `/** The letters of the signature's face beyond the Latin ones of Western Europe, as Base64 text of WOFF files. */
export const marckScriptLatinExt =
  '${marckScript('latin-ext')}';
export const marckScriptCyrillic =
  '${marckScript('cyrillic')}';
`,
);

// The placeholder's caption as outlines: a picture that needs no font.
const caption = ['A QR code for paying online', 'will appear here'];
const face = await subsetFont(read('inter-ui/web/Inter-Regular.woff2'), caption.join(''), {
  targetFormat: 'sfnt',
});
const font = opentype.parse(face.buffer.slice(face.byteOffset, face.byteOffset + face.byteLength));
const size = 11;
const outlines = caption.map((line, at) => {
  const left = 96 - font.getAdvanceWidth(line, size) / 2;
  return font.getPath(line, left, 97 + at * 15, size).toPathData(1);
});
write(
  'qrCaption.ts',
  `/** Outlines of "${caption.join(' ')}", centred in a picture 192 units wide. */\nexport const qrCaption =\n  '${outlines.join('')}';\n`,
);
