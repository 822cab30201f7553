import {
  Children,
  type ComponentRef,
  type FunctionComponent,
  isValidElement,
  type ReactNode,
  useRef,
  useState,
} from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { appMessages } from '../../i18n/messages';
import { isPlatformOS, PlatformOS } from '../../platform/platformHelpers';
import { showActionSheet } from '../actionSheet';
import { Button } from '../buttons/Button';
import { NavigationIcon } from '../icons/Icon';
import { type Anchor, PopupMenu } from './PopupMenu';

export interface OverflowItemProps {
  title: string;
  onPress: () => unknown;
}

/** An entry of the menu. It draws nothing itself: the menu reads what it is given. */
export const OverflowItem: FunctionComponent<OverflowItemProps> = () => null;

interface OverflowButtonsProps {
  /** `OverflowItem`s; anything else is passed over. */
  children: ReactNode;
}

/** The menu at the end of a header: an action sheet on iOS, a menu hanging from its icon elsewhere. */
export function OverflowButtons({ children }: OverflowButtonsProps) {
  const { formatMessage } = useIntl();
  const icon = useRef<ComponentRef<typeof View>>(null);
  const [anchor, setAnchor] = useState<Anchor>();

  const items = Children.toArray(children).flatMap(child =>
    isValidElement<OverflowItemProps>(child) && child.type === OverflowItem ? child.props : [],
  );
  const open = async () => {
    if (!isPlatformOS(PlatformOS.IOS)) {
      icon.current?.measureInWindow((x, y, width, height) => setAnchor({ x, y, width, height }));
      return;
    }
    const index = await showActionSheet({
      options: [...items.map(({ title }) => title), formatMessage(appMessages.cancel)],
      cancelButtonIndex: items.length,
    });
    if (index !== undefined) items[index]?.onPress();
  };

  return (
    <>
      <Button
        compact
        accessibilityLabel="Overflow button"
        onPress={() => void open()}
        style={styles.button}
      >
        <View ref={icon} collapsable={false}>
          <NavigationIcon name="overflow" size={18} type="inverse" style={{ margin: 8 }} />
        </View>
      </Button>
      {anchor ? (
        <PopupMenu
          anchor={anchor}
          titles={items.map(({ title }) => title)}
          onAnswer={index => {
            setAnchor(undefined);
            if (index !== undefined) items[index]?.onPress();
          }}
        />
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  // Wider towards the middle: the icon stands close to the screen's edge.
  button: { minWidth: 44, minHeight: 44, justifyContent: 'flex-end' },
});
