/*
 * Lays out one payments entry in a list of settings from up to three parts: a status row, details
 * and a way to the payment settings. Layout puts these parts in a fixed order around the icons
 * row, and PaymentSettingItemLayout fills them from plain texts, labels and one icon type. A React
 * context carries two display choices down to Layout and PaymentActionLayout, so the items between
 * needn't pass them on. Parts without content render nothing, which lets the same layout serve
 * both short and full entries.
 */
import { createContext, type ReactNode, useContext } from 'react';
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { HorizontalSeparator, Row, Section, StrongRowText } from '../../components/containers';
import { SuccessIcon, WarningIcon } from '../../components/icons';
import { LargeSecondaryText, Text } from '../../components/text';
import { settingsMessages } from '../../i18n/messages/settingsMessages';
import { navigateTo } from '../../seams/navigation';
import { PaymentsBadge } from './accountBadges';
import { PaymentsIcons } from './PaymentsIcons';

export const IconType = { SUCCESS: 'success', WARNING: 'warning' } as const;
export type IconType = (typeof IconType)[keyof typeof IconType];

interface PaymentSetting {
  /** Begins with the title "Payment Options". */
  showTitle: boolean;
  /** The short form, without the way to the payment settings. */
  stripSetting: boolean;
}

/**
 * These defaults hold wherever no provider stands above: no title row, and the row that leads to
 * the payment settings is shown.
 */
const PaymentSettingContext = createContext<PaymentSetting>({
  showTitle: false,
  stripSetting: false,
});
export const PaymentSettingProvider = PaymentSettingContext.Provider;
export const usePaymentSettingContext = () => useContext(PaymentSettingContext);

/**
 * Only SUCCESS gives the success icon. WARNING and a missing icon type both end in the warning
 * icon, so a caller that leaves the type out shows a warning.
 */
const StatusIcon = ({ iconType, large }: { iconType?: IconType; large?: boolean }) =>
  iconType === IconType.SUCCESS ? <SuccessIcon large={large} /> : <WarningIcon large={large} />;

interface LayoutProps {
  statusView?: ReactNode;
  detailsView?: ReactNode;
  actionView?: ReactNode;
}

/** One payments entry in a list of settings. */
export function Layout({ statusView, detailsView, actionView }: LayoutProps) {
  const { formatMessage } = useIntl();
  const { showTitle } = usePaymentSettingContext();
  return (
    <Section accessibilityLabel="Payment setting item layout">
      {showTitle ? (
        <Row
          strong
          separator
          left={
            <StrongRowText accessibilityLabel="Payment options title">
              {formatMessage(settingsMessages.paymentsOptions)}
            </StrongRowText>
          }
          right={<PaymentsBadge />}
        />
      ) : null}
      {statusView}
      <Row separator left={<PaymentsIcons />} />
      {detailsView}
      {actionView}
    </Section>
  );
}

interface StatusLine {
  message?: string;
  label?: string;
  iconType?: IconType;
}

/**
 * An undefined or empty message gives no row at all, so its label and icon vanish with it. The row
 * takes no touches itself, as it only informs.
 */
export const PaymentTitleLayout = ({ message, label, iconType }: StatusLine) =>
  message ? (
    <Row
      accessibilityLabel={label}
      pointerEvents="none"
      centerRight
      left={<Text>{message}</Text>}
      right={<StatusIcon iconType={iconType} />}
    />
  ) : null;

export function PaymentActionLayout() {
  const { formatMessage } = useIntl();
  // The context is read after useIntl and before the early return, so both hooks run in the same
  // order on every render, whichever way the choice falls.
  if (usePaymentSettingContext().stripSetting) return null;
  return (
    <Row
      clickable
      accessibilityLabel="Payment settings button"
      onPress={() => navigateTo('PaymentsScreen')}
      left={<Text>{formatMessage(settingsMessages.paymentsSettings)}</Text>}
    />
  );
}

interface DetailsProps extends StatusLine {
  /** Instead of the message */
  detailsView?: ReactNode;
  /**
   * Takes the place of the large status icon; while it is null or undefined, iconType decides the
   * icon.
   */
  iconView?: ReactNode;
  mainActionView?: ReactNode;
}

export function PaymentDetailsLayout({
  message,
  label,
  iconType,
  detailsView,
  iconView,
  mainActionView,
}: DetailsProps) {
  // Leaves before the separator is drawn, so an entry without details doesn't end in a stray line.
  // An empty message counts as none here, while a detailsView or a mainActionView alone is enough
  // to draw the block.
  if (!message && !detailsView && !mainActionView) return null;
  return (
    <>
      <View
        accessibilityLabel={label}
        style={{ flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-start' }}
      >
        <View style={{ padding: 12 }}>{iconView ?? <StatusIcon iconType={iconType} large />}</View>
        <View style={{ flexShrink: 1, paddingVertical: 12, paddingRight: 12 }}>
          {detailsView ?? <LargeSecondaryText>{message}</LargeSecondaryText>}
        </View>
      </View>
      {mainActionView}
      <HorizontalSeparator />
    </>
  );
}

interface ItemProps {
  titleMessage?: string;
  titleLabel?: string;
  detailsMessage?: string;
  detailsLabel?: string;
  iconType?: IconType;
  detailsView?: ReactNode;
  mainActionView?: ReactNode;
}

/**
 * One iconType goes to both the title and the details, so the small and the large icon can't
 * disagree. The action row is always handed over and decides for itself, from the context, whether
 * it shows.
 */
export const PaymentSettingItemLayout = ({
  titleMessage,
  titleLabel,
  detailsMessage,
  detailsLabel,
  iconType,
  detailsView,
  mainActionView,
}: ItemProps) => (
  <Layout
    statusView={
      <PaymentTitleLayout message={titleMessage} label={titleLabel} iconType={iconType} />
    }
    detailsView={
      <PaymentDetailsLayout
        message={detailsMessage}
        label={detailsLabel}
        iconType={iconType}
        detailsView={detailsView}
        mainActionView={mainActionView}
      />
    }
    actionView={<PaymentActionLayout />}
  />
);
