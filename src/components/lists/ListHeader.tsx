import { LeftItem, ListHeaderRow, RightItem } from '../rows';
import { SecondaryText } from '../text/texts';

export const ListHeader = ({ left, right }: { left?: string; right?: string }) => (
  <ListHeaderRow>
    <LeftItem>
      <SecondaryText>{left}</SecondaryText>
    </LeftItem>
    <RightItem centerRight>
      <SecondaryText>{right}</SecondaryText>
    </RightItem>
  </ListHeaderRow>
);
