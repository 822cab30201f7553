/** Stands behind every letter of any script, so "c～" comes after all words in "c". */
const AFTER = '\uff5e';

/**
 * The letters that have a place of their own in a language's alphabet, behind the letter that they follow there. All
 * others stand beside those that they are made from: "Émile" beside "Emil".
 */
const alphabets: Readonly<Record<string, string>> = {
  cs: 'cč hch rř sš zž',
  da: 'zæäøöå',
  es: 'nñ',
  fi: 'zåäæöø',
  hu: 'oöő uüű',
  nb: 'zæäøöå',
  nn: 'zæäøöå',
  no: 'zæäøöå',
  pl: 'aą cć eę lł nń oó sś zźż',
  ru: 'ий',
  sk: 'cč hch rř sš zž',
  sv: 'zåäæöø',
  tr: 'cç gğ hı oö sş uü',
};

const languageOf = (locale: string) => locale.split(/[-_]/)[0]!.toLowerCase();

type Letters = ReadonlyMap<string, string>;

const lettersOf = (language: string): Letters =>
  new Map(
    (alphabets[language] ?? '')
      .split(' ')
      .flatMap(([before = '', ...others]) =>
        others.join('') === 'ch'
          ? [['ch', before + AFTER] as const]
          : others.map((letter, place) => [letter, before + AFTER.repeat(place + 1)] as const),
      ),
  );

/** Letters that Unicode doesn't take apart. */
const spelledOut: Letters = new Map(
  Object.entries({ æ: 'ae', œ: 'oe', ø: 'o', ł: 'l', đ: 'd', ð: 'd', þ: 'th', ß: 'ss', ı: 'i' }),
);

const katakana = /[\u30a1-\u30f6]/g;
const asHiragana = (sign: string) => String.fromCharCode(sign.charCodeAt(0) - 0x60);

/** Changes whenever the keys do; raise the number with the rules. */
export const alphabetTag = (locale: string): string => {
  const language = languageOf(locale);
  return `a1${language in alphabets ? language : ''}`;
};

/** Gives the key by which lists put texts in the order of a language's alphabet. */
export function alphabetOf(locale: string): (text: string) => string {
  const language = languageOf(locale);
  const letters = lettersOf(language);
  const own = letters.size > 0 ? new RegExp([...letters.keys()].join('|'), 'g') : undefined;
  return text => {
    // Full-width and half-width signs stand beside the usual ones.
    const lower = (language === 'tr' ? text.replaceAll('I', 'ı').replaceAll('İ', 'i') : text)
      .normalize('NFKC')
      .toLowerCase();
    return (own ? lower.replace(own, letter => letters.get(letter)!) : lower)
      .replace(/[æœøłđðþßı]/g, letter => spelledOut.get(letter)!)
      .normalize('NFD')
      .replace(/\p{M}/gu, '')
      .replace(katakana, asHiragana);
  };
}
