import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { ScreenBackground, ScreenScrollView } from '../../components/containers';
import { SwitchField } from '../../components/form';
import { getNavigationIcon, Row, Section, StrongRowText } from '../../components/rows';
import { BoldText, Text } from '../../components/text';
import { Env } from '../../config/env';
import { trackEvent } from '../../diagnostics/trackEvent';
import { SettingKeys } from '../../domain/settingKeys';
import { type MessageDefinition, settingsMessages } from '../../i18n/messages';
import { getSetting, SettingType, setSetting } from '../../models/settings';
import type { ScreenProps } from '../../navigation/routes';
import { subScreenHeader } from '../../navigation/subScreenHeader';
import { useScreenForm } from '../../navigation/useScreenForm';
import { useUnfinishedForm } from '../../navigation/useUnfinishedForm';
import { PaymentsEvent } from '../../payments/accounts/paymentsEvents';
import { paymentsStore } from '../../payments/accounts/paymentsStore';
import { getEligibleProviders } from '../../payments/accounts/providerPages';
import { openUrlWithBrowser } from '../../platform/openUrl';

type Props = ScreenProps<'ConsumerFinancingScreen'>;

export const consumerFinancingScreenNavigationOptions = ({ route }: Pick<Props, 'route'>) =>
  subScreenHeader({
    title: settingsMessages.consumerFinancingTitle,
    backLabel: 'Consumer Financing back',
    route,
  });

const openPage = (address: string) => void openUrlWithBrowser(address).catch(() => undefined);

interface LinkRowProps {
  title: MessageDefinition;
  testID: string;
  separator?: 'top';
  onPress: () => void;
}

const LinkRow = ({ title, ...row }: LinkRowProps) => (
  <Row
    clickable
    {...row}
    left={<Text>{useIntl().formatMessage(title)}</Text>}
    right={getNavigationIcon('external')}
  />
);

/** Whether new estimates offer their client to pay by instalments. */
export const ConsumerFinancingScreen = observer(({ navigation }: Props) => {
  const { formatMessage } = useIntl();
  const { isStripeEligible } = paymentsStore.stripeStore;
  const { isPaypalEligible } = paymentsStore.paypalStore;
  const tell = (details: Record<string, unknown>) =>
    void trackEvent({
      name: PaymentsEvent.PAYMENTS_CTA,
      meta: {
        eligiblePaymentProviders: getEligibleProviders({ isPaypalEligible, isStripeEligible }),
        ...details,
      },
    });

  const form = useScreenForm({
    navigation,
    getInitialValues: () => ({
      acornFinancing: getSetting<boolean>(SettingKeys.AcornFinancing) ?? true,
    }),
    async save({ acornFinancing }) {
      await setSetting(SettingKeys.AcornFinancing, acornFinancing, SettingType.Bool);
      tell({ action: 'toggle-financing-settings', ctaValue: acornFinancing });
    },
  });
  useUnfinishedForm(form);

  return (
    <ScreenBackground>
      <ScreenScrollView>
        <Section>
          <LinkRow
            title={settingsMessages.seeHowConsumerFinancingWorks}
            testID="how-consumer-financing-works"
            onPress={() => openPage(Env.FINANCING_HELP_URL)}
          />
          <SwitchField
            form={form}
            name="acornFinancing"
            clickable
            label={formatMessage(settingsMessages.showFinancing)}
            testID="showFinancingSwitch"
          />
          <LinkRow
            title={settingsMessages.financingBrochure}
            testID="financing-brochure"
            separator="top"
            onPress={() => {
              openPage(`${Env.APP_URL}/pdfs/Acorn_Finance_Financing_Flyer.pdf`);
              tell({ action: 'view-brochure-estimate-settings' });
            }}
          />
        </Section>
        <Section>
          <Row
            strong
            left={
              <StrongRowText>{formatMessage(settingsMessages.availablePartners)}</StrongRowText>
            }
          />
          <Row testID="available-partners" left={<BoldText>Acorn Finance</BoldText>} />
        </Section>
      </ScreenScrollView>
    </ScreenBackground>
  );
});
