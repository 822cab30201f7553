import { useIntl } from 'react-intl';
import { ScreenBackground, ScreenScrollView } from '../../components/containers';
import { MultilineFieldLarge } from '../../components/form';
import { Row, Section, StrongRowText } from '../../components/rows';
import { SettingKeys } from '../../domain/settingKeys';
import { settingsMessages } from '../../i18n/messages';
import { getSetting, SettingType, setSettings } from '../../models/settings';
import type { ScreenProps } from '../../navigation/routes';
import { subScreenHeader } from '../../navigation/subScreenHeader';
import { useScreenForm } from '../../navigation/useScreenForm';
import { useUnfinishedForm } from '../../navigation/useUnfinishedForm';

type Props = ScreenProps<'DefaultEmailScreen'>;

export const defaultEmailNavigationOptions = ({ route }: Pick<Props, 'route'>) =>
  subScreenHeader({
    title: settingsMessages.defaultEmailMessage,
    backLabel: 'Default email back',
    route,
  });

const storedMessage = () => ({
  message: getSetting<string>(SettingKeys.EmailDefaultMessage) ?? '',
});

export function DefaultEmailScreen({ navigation }: Props) {
  const intl = useIntl();
  const form = useScreenForm({
    navigation,
    getInitialValues: storedMessage,
    save: ({ message }) =>
      setSettings([
        { name: SettingKeys.EmailDefaultMessage, value: message, type: SettingType.Str },
      ]),
  });
  useUnfinishedForm(form);
  return (
    <ScreenBackground>
      <ScreenScrollView>
        <Section>
          <Row
            strong
            left={
              <StrongRowText>
                {intl.formatMessage(settingsMessages.defaultEmailPrompt)}
              </StrongRowText>
            }
          />
          <MultilineFieldLarge
            form={form}
            name="message"
            placeholder={intl.formatMessage(settingsMessages.defaultEmailMessage)}
            accessibilityLabel="Default email message field"
          />
        </Section>
      </ScreenScrollView>
    </ScreenBackground>
  );
}
