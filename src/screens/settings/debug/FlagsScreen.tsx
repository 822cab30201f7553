import { useState } from 'react';
import { ScreenBackground, ScreenScrollView } from '../../../components/containers';
import { Row, Section } from '../../../components/rows';
import { InverseText, Text } from '../../../components/text';
import { flagsmith } from '../../../diagnostics/flags';
import { DebugSearch } from './DebugSearch';
import { debugHeader } from './debugHeader';

export const FlagsNavigationOptions = debugHeader({ title: 'Flags', backLabel: 'Flags back' });

export function FlagsScreen() {
  const [filter, setFilter] = useState('');
  const shown = Object.entries(flagsmith.getAllFlags()).filter(([name]) =>
    name.toLowerCase().includes(filter.toLowerCase()),
  );
  return (
    <ScreenBackground testID="FlagsScreen">
      <ScreenScrollView>
        <DebugSearch placeholder="Search Flags..." value={filter} onChangeText={setFilter} />
        <Section>
          <Row
            inverse
            left={<InverseText>Flag Name</InverseText>}
            right={<InverseText>Enabled</InverseText>}
          />
          {shown.map(([name, { enabled }], index) => (
            <Row
              key={name}
              accessibilityLabel={`${name}:${enabled}`}
              separator={index < shown.length - 1}
              left={<Text>{name}</Text>}
              right={<Text style={{ fontWeight: '500' }}>{String(enabled)}</Text>}
            />
          ))}
        </Section>
      </ScreenScrollView>
    </ScreenBackground>
  );
}
