import { NON_BREAK_SPACE } from '../../domain/characters';
import { type DecimalSource, ZERO } from '../../domain/decimal';
import { useIntlFormat } from './useIntlFormat';

export type CurrencyAmountProps = {
  amount?: DecimalSource;
  negative?: boolean;
  prefix?: string;
  /** A mark beside the amount, which takes no room: the digits of a column stay below each other. */
  suffix?: string;
  precision?: number;
};

// In these countries nobody writes the code beside the symbol.
const neverPrefixed = new Set(['nok', 'myr', 'twd']);

const LONGEST_WHOLE_AMOUNT = 14;

export function CurrencyAmount({
  amount = ZERO,
  negative,
  prefix,
  suffix,
  precision = 2,
}: CurrencyAmountProps) {
  const text = useIntlFormat().formatIntlCurrency(amount, precision);
  const lowerPrefix = prefix?.toLowerCase() ?? '';
  const isPrefixed =
    lowerPrefix && !neverPrefixed.has(lowerPrefix) && !text.toLowerCase().includes(lowerPrefix);
  // Where a long amount is too wide for its place, its code goes on a line of its own.
  const code = text.length > LONGEST_WHOLE_AMOUNT ? (/^[A-Z]{3}/.exec(text)?.[0] ?? '') : '';
  return (
    <>
      {isPrefixed ? (
        <span>
          {prefix}
          {NON_BREAK_SPACE}
        </span>
      ) : null}
      {negative ? <span>-</span> : null}
      <span data-selector="currency-amount">
        {code}
        {code ? <wbr /> : null}
        {text.slice(code.length)}
      </span>
      {suffix ? <span style={{ position: 'absolute' }}>{suffix}</span> : null}
    </>
  );
}
