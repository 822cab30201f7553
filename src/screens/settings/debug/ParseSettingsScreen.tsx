import { ScreenBackground, ScreenScrollView } from '../../../components/containers';
import { Row, Section } from '../../../components/rows';
import { SecondaryText, Text } from '../../../components/text';
import { SettingKeys } from '../../../domain/settingKeys';
import { getAllSettings } from '../../../models/settings';
import { debugHeader } from './debugHeader';

export const parseSettingsNavigationOptions = debugHeader({
  title: 'Parse Settings',
  backLabel: 'Parse Settings back',
});

export function ParseSettingsScreen() {
  const shown = Object.entries(getAllSettings()).filter(
    ([key, value]) => value !== undefined && value !== '' && key !== SettingKeys.StripeAccessToken,
  );
  return (
    <ScreenBackground>
      <ScreenScrollView>
        <Section>
          {shown.map(([key, value]) => (
            <Row
              key={key}
              separator
              accessibilityLabel={`${key}:${value}`}
              left={
                <>
                  <Text>{key}</Text>
                  <SecondaryText selectable>{String(value)}</SecondaryText>
                </>
              }
            />
          ))}
        </Section>
      </ScreenScrollView>
    </ScreenBackground>
  );
}
