import { useIsFocused } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { ScreenScrollView } from '../../components/containers';
import { TemplateCodes } from '../../domain/docTypes';
import type { ChooserProps } from './chooser';
import { TemplateDesignItem } from './TemplateDesignItem';
import { useOneByOne } from './useOneByOne';

const { STYLE_1, STYLE_2, STYLE_3, STYLE_4, STYLE_5, STYLE_6, STYLE_7 } = TemplateCodes;
const order = [STYLE_1, STYLE_4, STYLE_5, STYLE_3, STYLE_6, STYLE_7, STYLE_2];

const IN_A_ROW = 2;
const rows = order.flatMap((_, place) =>
  place % IN_A_ROW === 0 ? [order.slice(place, place + IN_A_ROW)] : [],
);

/** How many thumbnails have come into view so far; those stay drawn. */
function useSeen() {
  const window = useWindowDimensions();
  const [rowHeight, setRowHeight] = useState(0);
  const [end, setEnd] = useState(0);
  const reach = Math.max(end, window.height);
  const seenRows = rowHeight ? Math.ceil(reach / rowHeight) : 1;
  return { seen: Math.min(seenRows * IN_A_ROW, order.length), setRowHeight, setEnd };
}

/** What a tab shows while the other one is in front: nothing is drawn there that nobody sees. */
function useWhileFocused<Value>(value: Value): Value {
  const shown = useRef(value);
  if (useIsFocused()) shown.current = value;
  return shown.current;
}

/** All designs in the chosen colour, to choose one by eye. */
export function TemplateDesignScreen({
  selectedColor,
  selectedTemplate,
  setSelectedTemplateCallback,
}: ChooserProps) {
  const { seen, setRowHeight, setEnd } = useSeen();
  // Drawing the others would keep the first page waiting.
  const [isFirstShown, setFirstShown] = useState(false);
  const [showFirst] = useState(() => () => setFirstShown(true));
  const colors = useOneByOne(useWhileFocused(selectedColor), isFirstShown ? seen : 1);
  return (
    <ScreenScrollView
      testID="templateDesign"
      contentContainerStyle={styles.content}
      scrollEventThrottle={50}
      onScroll={({ nativeEvent: { contentOffset, layoutMeasurement } }) =>
        setEnd(before => Math.max(before, contentOffset.y + layoutMeasurement.height))
      }
    >
      <View>
        {rows.map(row => (
          <View
            key={row[0]}
            style={styles.row}
            onLayout={({ nativeEvent }) => setRowHeight(nativeEvent.layout.height)}
          >
            {row.map(template => {
              const color = colors[order.indexOf(template)];
              return (
                <TemplateDesignItem
                  key={`template-${template}`}
                  template={template}
                  selected={template === selectedTemplate}
                  color={color}
                  isWaiting={color === undefined}
                  onPress={setSelectedTemplateCallback}
                  onShown={template === order[0] ? showFirst : undefined}
                />
              );
            })}
          </View>
        ))}
      </View>
    </ScreenScrollView>
  );
}

const styles = StyleSheet.create({
  content: { padding: 4, alignItems: 'center' },
  row: { flexDirection: 'row' },
});
