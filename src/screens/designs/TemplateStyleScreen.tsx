import { type ComponentRef, useEffect, useRef } from 'react';
import { Keyboard, type ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { ScreenSafeBackground, ScreenScrollView } from '../../components/containers';
import { trackEvent } from '../../diagnostics/trackEvent';
import { isTablet } from '../../platform/deviceInfo';
import { getOS, isIpad } from '../../platform/platformHelpers';
import type { ChooserProps } from './chooser';
import { ColorSelect } from './ColorSelect';
import { hexColorRegex, isPaletteColor } from './colors';
import { TemplateWebview } from './TemplateWebview';
import { Orientation, useOrientation } from './useOrientation';

const PANEL_COLOR = '#F3F3F3';

/** The preview's width, and the scale of a page that shrinks itself; others fit themselves to the width. */
function usePreviewSize() {
  const { width } = useWindowDimensions();
  const isWide = useOrientation() === Orientation.LANDSCAPE;
  if (!isTablet()) return { width: 0.9 * width };
  if (isWide) return { width: 0.3 * width };
  return { width: width / 1.5, scale: isIpad() ? 100 : undefined };
}

/** The chosen design at a size to read, above the colours. */
export function TemplateStyleScreen({
  selectedTemplate,
  selectedColor,
  setSelectedColor,
}: ChooserProps) {
  const scroll = useRef<ComponentRef<typeof ScrollView>>(null);
  const { width, scale } = usePreviewSize();
  useEffect(() => {
    // The field for a colour's digits is the last thing on the screen.
    const shown = Keyboard.addListener('keyboardDidShow', () =>
      scroll.current?.scrollToEnd({ animated: true }),
    );
    return () => shown.remove();
  }, []);

  const handleColorChange = (color: string) => {
    const isAccepted = isPaletteColor(color) || hexColorRegex.test(color);
    setSelectedColor(isAccepted ? color : '');
    if (!isAccepted) return;
    const meta = { color, 'custom-color': !isPaletteColor(color), platform: getOS() };
    void trackEvent({ name: 'color-selected', meta });
  };

  return (
    <ScreenSafeBackground testID="templateStyle" style={styles.panel}>
      <ScreenScrollView ref={scroll} contentContainerStyle={styles.content}>
        <View style={styles.previewArea}>
          <View style={[styles.preview, { width, minHeight: width }]}>
            {/* The page fills what room there is and never asks for more. */}
            <View style={StyleSheet.absoluteFill}>
              <TemplateWebview
                themeTemplate={selectedTemplate}
                themeColor={selectedColor}
                scale={scale}
                isNested
              />
            </View>
          </View>
        </View>
        <View style={[styles.panel, styles.inset]}>
          <ColorSelect selectedColor={selectedColor} onChange={handleColorChange} />
        </View>
      </ScreenScrollView>
    </ScreenSafeBackground>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1 },
  previewArea: { flexGrow: 1, alignItems: 'center', padding: 20 },
  preview: { flexGrow: 1 },
  panel: { backgroundColor: PANEL_COLOR },
  inset: { padding: 10 },
});
