import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { createIntl, type IntlShape } from 'react-intl';
import { beforeAll, expect, it } from 'vitest';
import { loadLocaleData, localeTags } from '../localeData';
import * as messages from '../messages';
import type { MessageDefinition } from '../messages';
import { translations } from '.';

type Element = ReturnType<
  ReturnType<IntlShape['formatters']['getMessageFormat']>['getAst']
>[number];

/** What a text asks its caller for: arguments by name, tags as "<name>". */
function namesIn(elements: readonly Element[]): string[] {
  return elements.flatMap(element => {
    if ('children' in element) return [`<${element.value}>`, ...namesIn(element.children)];
    if ('options' in element) {
      return [
        element.value,
        ...Object.values(element.options).flatMap(({ value }) => namesIn(value)),
      ];
    }
    return element.type === 1 ? [element.value] : [];
  });
}

const counts = [0, 1, 3, 5, 21];

/** Formats a text for several counts; answers with the names that it uses and with what looks wrong. */
function tryOut(text: string, locale: string) {
  const errors: string[] = [];
  const intl = createIntl({
    locale,
    messages: { text },
    onError: ({ message }) => errors.push(message),
  });
  const names = [
    ...new Set(namesIn(intl.formatters.getMessageFormat(text, locale).getAst())),
  ].sort();
  for (const count of counts) {
    const values = Object.fromEntries(
      names.map(name =>
        name.startsWith('<')
          ? [name.slice(1, -1), (words: unknown) => `[${words}]`]
          : [name, count],
      ),
    );
    const shown = String(intl.formatMessage({ id: 'text' }, values));
    if (!shown.trim() || /[{}<>]/.test(shown)) errors.push(shown);
  }
  return { names, errors };
}

const definitions = Object.values(messages).flatMap(group => Object.values(group));
const defaults = new Map(definitions.map(({ id, defaultMessage }) => [id, defaultMessage]));

beforeAll(() => Promise.all(localeTags.map(loadLocaleData)));

it.each(localeTags)(
  'formats every text of %s, with the arguments and tags of the English one',
  locale => {
    const wrong = Object.entries(translations[locale] ?? {}).flatMap(([id, text]) => {
      const english = translations['en-US']?.[id] ?? defaults.get(id) ?? '';
      const { names, errors } = tryOut(text, locale);
      const same = `${names}` === `${tryOut(english, 'en-US').names}`;
      return same && errors.length === 0 ? [] : [{ id, text, errors }];
    });
    expect(wrong).toEqual([]);
  },
);

it('can format every English default', () => {
  expect(
    definitions.filter(({ defaultMessage }) => tryOut(defaultMessage, 'en-US').errors.length > 0),
  ).toEqual([]);
});

const intlOf = (locale: string) =>
  createIntl({ locale, messages: translations[locale], onError: () => {} });

it('words English as its region does', () => {
  const { invoiceMessages, settingsMessages, appMessages } = messages;
  const texts = (locale: string) => [
    intlOf(locale).formatMessage(invoiceMessages.paymentMethodCheque),
    intlOf(locale).formatMessage(settingsMessages.customize),
    intlOf(locale).formatMessage(appMessages.timeIntervalMonth, { count: 3 }),
    intlOf(locale).formatMessage(invoiceMessages.dueIn, { days: 1 }),
  ];
  expect(texts('en-US')).toEqual(['Check', 'Customize', '3 months', 'Due in 1 day']);
  expect(texts('en-CA')).toEqual(['Check', 'Customize', '3 months', 'Due in 1 day']);
  expect(texts('en-ZA')).toEqual(['Cheque', 'Customise', '3 months', 'Due in 1 day']);
});

it.each([
  ['it-IT', '2 fatture', 'Dovuto tra 1 giorno'],
  ['nl-NL', '2 facturen', 'Verschuldigd over 1 dag'],
  ['nn-NO', '2 fakturaer', 'Forfaller om 1 dag'],
  ['pl-PL', '2 faktury', 'Płatność należna w ciągu 1 dnia'],
  ['pt-BR', '2 faturas', 'Vence em 1 Dia'],
  ['ru-RU', '2 счета', 'Оплатить через 1 день'],
  ['sk-SK', '2 faktúry', 'Splatná do 1 dňa'],
  ['sv-SE', '2 fakturor', 'Betalas inom 1 dag'],
  // After a number, these leave the word as it is.
  ['hu-HU', '2 számla', 'Esedékes 1 nap múlva'],
  ['tr-TR', '2 fatura', '1 Gün içinde ödenmesi gerekiyor'],
])('counts as people do in %s: %s, %s', (locale, invoices, due) => {
  const { formatMessage } = intlOf(locale);
  const { clientMessages, invoiceMessages } = messages;
  expect([
    formatMessage(clientMessages.invoiceCount, { invoiceCount: 2 }),
    formatMessage(invoiceMessages.dueIn, { days: 1 }),
  ]).toEqual([invoices, due]);
});

it.each(['en-US', 'de-DE', 'fr-FR', 'zh-TW'])(
  'keeps the tags of the referral terms for the stored consent in %s',
  locale => {
    const terms = intlOf(locale).formatMessage(messages.modalMessages.referralConsentTerms);
    expect(terms).toMatch(/<link>.+<\/link>/);
  },
);

/** Offered in English-speaking countries only, so these stay English: all of them, or a screen would mix languages. */
const financing = /^(invoice|modal)\.acorn|^settings\.(.*[Ff]inancing|availablePartners)/;

it('translates none of the texts about financing', () => {
  const translated = Object.entries(translations)
    .filter(([locale]) => locale !== 'en-US')
    .flatMap(([locale, texts]) => Object.keys(texts ?? {}).map(id => `${locale} ${id}`))
    .filter(name => financing.test(name.replace(/^\S+ /, '')));
  expect(translated).toEqual([]);
});

const source = path.resolve(import.meta.dirname, '../..');

const appCode = readdirSync(source, { recursive: true, encoding: 'utf8' })
  .filter(name => /\.tsx?$/.test(name) && !/\.test\.|^i18n.messages/.test(name))
  .map(name => readFileSync(path.join(source, name), 'utf8'));

/** The texts of a group that the app's code names, as `group.key`, or as `'key'` where it looks keys up. */
function shownTexts(group: string, texts: Readonly<Record<string, MessageDefinition>>) {
  const files = appCode.filter(code => code.includes(group));
  return Object.entries(texts)
    .filter(([key]) => {
      const named = new RegExp(`\\b${group}\\s*\\.\\s*${key}\\b`);
      return files.some(
        code => named.test(code) || (code.includes(`${group}[`) && code.includes(`'${key}'`)),
      );
    })
    .map(([, text]) => text);
}

/** Short texts may read the same in two languages; a whole sentence was copied. */
const isCopied = (text: string, english: string) => text === english && text.split(' ').length > 3;

it('has every text that screens show in every language', () => {
  const translated = localeTags.filter(locale => !locale.startsWith('en-'));
  const toAdd = Object.entries(messages)
    .flatMap(([group, texts]) => shownTexts(group, texts))
    .filter(({ id }) => !financing.test(id))
    .flatMap(({ id, defaultMessage }) => {
      const lacking = translated.filter(locale => {
        const text = translations[locale]?.[id];
        return !text || isCopied(text, translations['en-US']?.[id] ?? defaultMessage);
      });
      return lacking.length > 0
        ? [`"${id}" (${defaultMessage}): node scripts/addTexts.mjs adds ${lacking} to the catalogs`]
        : [];
    });
  expect(toAdd).toEqual([]);
});
