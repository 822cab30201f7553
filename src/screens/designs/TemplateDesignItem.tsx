import { memo } from 'react';
import {
  type StyleProp,
  StyleSheet,
  type TextStyle,
  useWindowDimensions,
  View,
} from 'react-native';
import { LoaderOverlay } from '../../components/banners';
import { Touchable } from '../../components/buttons';
import { Text } from '../../components/text';
import { Colors } from '../../components/theme';
import { isTablet } from '../../platform/deviceInfo';
import { isAndroid } from '../../platform/platformHelpers';
import { getPreviewDimensions, getScale, getTemplatePreviewWidth } from './thumbnailSize';
import { TemplateWebview } from './TemplateWebview';
import { Orientation, useOrientation } from './useOrientation';

/** By `TemplateCodes`; the same in every language. */
const names = ['Classic', 'Compact', 'Clean', 'Sharp', 'Redmond', 'Bold', 'Wave'];
const CHOSEN = '#455EDD';

interface Props {
  template: number;
  selected?: boolean;
  color?: string;
  /** Not drawn yet: its page takes a moment. */
  isWaiting?: boolean;
  baseWidth?: number;
  selectedBorderColor?: string;
  selectedTextStyle?: StyleProp<TextStyle>;
  logoUrl?: string;
  onPress?: (template: number) => void;
  /** Its page can be seen. */
  onShown?: () => void;
}

/** A design's sample page in small, with the design's name. */
export const TemplateDesignItem = memo(function TemplateDesignItem({
  template,
  selected = false,
  color = Colors.grey._0,
  isWaiting = false,
  baseWidth,
  selectedBorderColor = CHOSEN,
  selectedTextStyle,
  logoUrl,
  onPress,
  onShown,
}: Props) {
  const window = useWindowDimensions();
  const device = {
    isTablet: isTablet(),
    isAndroid: isAndroid(),
    isLandscape: useOrientation() === Orientation.LANDSCAPE,
  };
  const width = getTemplatePreviewWidth(baseWidth ?? window.width, device);
  const id = `template-${template}`;
  return (
    <Touchable
      testID={id}
      accessibilityLabel={selected ? 'Selected template' : id}
      disabled={!onPress}
      onPress={() => onPress?.(template)}
    >
      <View
        style={[
          styles.frame,
          getPreviewDimensions(width),
          { borderColor: selected ? selectedBorderColor : Colors.grey._300 },
        ]}
      >
        {isWaiting ? (
          <LoaderOverlay />
        ) : (
          <TemplateWebview
            themeTemplate={template}
            themeColor={color}
            scale={getScale(width, device)}
            logoUrl={logoUrl}
            onShown={onShown}
          />
        )}
      </View>
      <Text
        style={[
          styles.name,
          { color: selected ? CHOSEN : '#262626' },
          selected && selectedTextStyle,
        ]}
      >
        {names[template - 1]}
      </Text>
    </Touchable>
  );
});

const styles = StyleSheet.create({
  frame: { margin: 4, padding: 1, borderWidth: 2, pointerEvents: 'none' },
  name: { textAlign: 'center', marginTop: 4, marginBottom: 10 },
});
