import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { AppTheme, Colors } from '../../components/theme';
import { trackEvent } from '../../diagnostics/trackEvent';
import { getOS, PlatformValue } from '../../platform/platformHelpers';
import { TemplateDesignItem } from './TemplateDesignItem';
import { getBaseWidth } from './thumbnailSize';

export const chosenLook = {
  color: Colors.grey._0,
  selectedBorderColor: Colors.fm_orange,
  selectedTextStyle: { color: Colors.grey._900, fontWeight: PlatformValue('600', '700') },
} as const;

/** Two in a row. */
const rows = AppTheme.templatePicker.flatMap((_, index) =>
  index % 2 === 0 ? [AppTheme.templatePicker.slice(index, index + 2)] : [],
);

interface Props {
  logoUrl?: string;
  onSelect: (template: number) => void;
}

export function TemplateSelection({ logoUrl, onSelect }: Props) {
  const window = useWindowDimensions();
  const [selected, setSelected] = useState<number>(AppTheme.defaultInvoiceTemplate);
  const [select] = useState(() => (template: number) => {
    setSelected(template);
    onSelect(template);
    void trackEvent({ name: 'template-selected', meta: { template, platform: getOS() } });
  });
  return (
    <View testID="templateDesign">
      {rows.map(row => (
        <View key={row[0]} style={styles.row}>
          {row.map(template => (
            <TemplateDesignItem
              key={`template-${template}`}
              {...chosenLook}
              template={template}
              selected={template === selected}
              baseWidth={getBaseWidth('list', window)}
              logoUrl={logoUrl}
              onPress={select}
            />
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  // On tablets a pair is wider than the page's column of text.
  row: { flexDirection: 'row', justifyContent: 'center' },
});
