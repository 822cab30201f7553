import { NON_BREAK_SPACE } from '../../domain/characters';
import { Big, type DecimalSource, ZERO } from '../../domain/decimal';
import { useStyleSheet } from '../drawing';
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

const wholeAmounts = '[data-selector="currency-amount"]{white-space:nowrap;}';

export function CurrencyAmount({
  amount = ZERO,
  negative,
  prefix,
  suffix,
  precision = 2,
}: CurrencyAmountProps) {
  // Taken off a credit, a discount adds to what is to be paid.
  const isCredit = negative && new Big(amount).lt(ZERO);
  const text = useIntlFormat().formatIntlCurrency(
    isCredit ? new Big(amount).neg() : amount,
    precision,
  );
  const lowerPrefix = prefix?.toLowerCase() ?? '';
  const isPrefixed =
    lowerPrefix && !neverPrefixed.has(lowerPrefix) && !text.toLowerCase().includes(lowerPrefix);
  useStyleSheet().addGlobal(wholeAmounts);
  return (
    <>
      {isPrefixed ? (
        <span>
          {prefix}
          {NON_BREAK_SPACE}
        </span>
      ) : null}
      {negative && !isCredit ? <span>-</span> : null}
      <span data-selector="currency-amount">{text}</span>
      {suffix ? <span style={{ position: 'absolute' }}>{suffix}</span> : null}
    </>
  );
}
