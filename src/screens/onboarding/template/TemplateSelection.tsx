import { useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { AppTheme, Colors } from '../../../components/theme';
import { trackEvent } from '../../../diagnostics/trackEvent';
import { getOS, PlatformValue } from '../../../platform/platformHelpers';
import { basicDesigns } from './designs';
import { TemplateDesignItem } from './TemplateDesignItem';
import { getBaseWidth } from './thumbnailSize';

export const chosenLook = {
  color: Colors.grey._0,
  selectedBorderColor: Colors.fm_orange,
  selectedTextStyle: { color: Colors.grey._900, fontWeight: PlatformValue('600', '700') },
} as const;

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
    <ScrollView
      testID="templateDesign"
      directionalLockEnabled
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.centred}
    >
      <View style={styles.grid}>
        {basicDesigns.map(template => (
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
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  centred: { alignItems: 'center' },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
});
