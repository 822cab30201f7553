/*
 * Gives `ItemBoxes` a look in which the header, tints and lines derive from a single colour, and
 * closes the table with a divider.
 */
import { BoxComponent, Divider } from '../../primitives/boxes';
import { withAlpha } from '../../theme/colors';
import { getInk } from './colors';
import { ItemBoxes } from './ItemBoxes';

/** Items under a band of the colour, every second one tinted between dashed lines. */
export function BandedItemTable({ backgroundColor }: { backgroundColor: string }) {
  // At 0.3 the lines are stronger than the row tint of 0.1; #333333 becomes rgba(51, 51, 51, 0.3).
  const borderColor = withAlpha(backgroundColor, 0.3);
  const dashed = `1px dashed ${borderColor}`;
  return (
    <BoxComponent>
      <ItemBoxes
        look={{
          header: {
            mt: '1rem',
            padding: '0.4375rem 1rem',
            background: backgroundColor,
            backgroundClip: 'padding-box',
            borderTop: `1px solid ${borderColor}`,
            borderBottom: `1px solid ${borderColor}`,
          },
          labelColor: getInk(backgroundColor),
          // Only tinted rows have borders, at both edges, so neighbouring rows never draw two
          // lines at the same place.
          row: ({ isSecond }) => ({
            padding: '0.9375rem 1rem',
            backgroundColor: isSecond ? withAlpha(backgroundColor, 0.1) : '#FFFFFF',
            backgroundClip: 'padding-box',
            borderTop: isSecond ? dashed : undefined,
            borderBottom: isSecond ? dashed : undefined,
          }),
        }}
      />
      <Divider color={backgroundColor} opacity={0.3} margin="0.625rem" />
    </BoxComponent>
  );
}
