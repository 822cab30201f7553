import type { ReactNode } from 'react';
import { concatURLWithQueryParams } from '../../../domain/concatURLWithQueryParams';
import { PassingFeesType } from '../../../domain/docTypes';
import type { Maybe, UniversalInvoice } from '../../../domain/universalInvoice';
import {
  type PaymentsQRCode,
  useDictionary,
  useInvoice,
  usePaymentsQRCode,
  useTheme,
} from '../../drawing';
import { LabelledField } from '../../fields/LabelledField';
import { useLabels } from '../../labels';
import { isInvoicePayable } from '../../../domain/payability/paypal';
import { isStripeInvoicePayable } from '../../../domain/payability/stripe';
import { BreakBox, isKeptWhole } from '../../primitives/boxes';
import { Header2 } from '../../primitives/headings';
import { isBlank } from '../../primitives/isBlank';
import { ListComponent, ListItemComponent } from '../../primitives/lists';
import { TextComponent } from '../../primitives/text';
import { Styled, themed } from '../../styles/Styled';
import { isEstimate } from '../headerFields';
import { QrCode } from './QrCode';
import { QrPlaceholder } from './QrPlaceholder';

type BoxProps = { contents?: string; isHeading?: boolean; children: ReactNode };

function PaymentInfoBox({ contents, isHeading, children }: BoxProps) {
  const { getLabel, labels } = useLabels();
  return (
    <BreakBox
      mt="1rem"
      contents={contents || getLabel(labels.invoice.paymentInstructions.title)}
      style={isHeading ? { breakAfter: 'avoid' } : undefined}
    >
      <ListComponent>{children}</ListComponent>
    </BreakBox>
  );
}

function PaymentInfoTitle() {
  const { getLabel, labels } = useLabels();
  const title = getLabel(labels.invoice.paymentInstructions.title);
  return (
    <PaymentInfoBox contents={title} isHeading>
      <ListItemComponent>
        <Header2 color="inherit">{title}</Header2>
      </ListItemComponent>
    </PaymentInfoBox>
  );
}

const useCaption = themed(({ spacing }) => [
  ['', `display:block;text-align:inherit;margin:0;margin-bottom:${spacing.xSmall};`],
]);
const useFrame = themed(({ spacing, media }) => [
  ['', `position:relative;margin-bottom:${spacing.xxLarge};`],
  [media.small, 'text-align:center;'],
]);
const useCodeBox = themed(({ media }) => [
  ['', 'box-sizing:border-box;width:192px;height:192px;padding:12px;'],
  [media.small, 'margin:auto;'],
]);

type QrProps = { address: string | undefined; foregroundColor?: string };

/** Without an address, a picture that stands for the code. */
function PaymentQrCode({ address, foregroundColor, label }: QrProps & { label?: string }) {
  const caption = useCaption();
  const frame = useFrame();
  const codeBox = useCodeBox();
  const { colors } = useTheme();
  return (
    <>
      <Styled as="div" own={caption}>
        {label}
      </Styled>
      <Styled as="div" own={frame}>
        {address === undefined ? (
          <QrPlaceholder />
        ) : (
          <Styled as="div" own={codeBox}>
            <QrCode text={address} size={168} color={foregroundColor || colors.black} />
          </Styled>
        )}
      </Styled>
    </>
  );
}

function PaymentQrBlock(props: QrProps) {
  const { scanQRCode } = useDictionary();
  return (
    <PaymentInfoBox contents={scanQRCode}>
      <ListItemComponent>
        <PaymentQrCode label={scanQRCode} {...props} />
      </ListItemComponent>
    </PaymentInfoBox>
  );
}

type FieldProps = { name: string; label: string; value: Maybe<string> };

const PaymentInstructionField = ({ name, label, value }: FieldProps) =>
  isBlank(value) ? null : (
    <LabelledField name={`invoice-payment-instructions-${name}`} label={label}>
      <TextComponent pre>{value}</TextComponent>
    </LabelledField>
  );

function SurchargeNote() {
  const { getLabel, labels } = useLabels();
  const note = getLabel(labels.invoice.surchargeNote);
  return (
    <PaymentInfoBox contents={note}>
      <ListItemComponent>
        <PaymentInstructionField name="surcharge" label="" value={note} />
      </ListItemComponent>
    </PaymentInfoBox>
  );
}

function PaymentInstructionsList() {
  const { paymentInstructions } = useInvoice();
  const { getLabel, labels } = useLabels();
  const { paypal, bank, cheque, other } = labels.invoice.paymentInstructions;
  const fields: FieldProps[] = [
    { name: 'paypal', label: getLabel(paypal), value: paymentInstructions?.paypalEmail },
    { name: 'bank', label: getLabel(bank), value: paymentInstructions?.bank },
    { name: 'cheque', label: getLabel(cheque), value: paymentInstructions?.cheque },
    { name: 'other', label: getLabel(other), value: paymentInstructions?.other },
  ];
  // A page that ended after empty entries would end with the title.
  const first = fields.findIndex(({ value }) => !isBlank(value));
  const contents = [
    ...fields.map(({ label, value }) => (value ? `${value}\n${label}` : '')),
    paymentInstructions?.paypalEmail ?? '',
  ].join('\n');
  return (
    <PaymentInfoBox contents={contents}>
      {fields.map((field, index) => (
        <ListItemComponent
          key={field.name}
          style={{
            breakInside: isKeptWhole(field.value ?? '') ? 'avoid' : undefined,
            breakAfter: index < first ? 'avoid' : undefined,
          }}
        >
          <PaymentInstructionField {...field} />
        </ListItemComponent>
      ))}
    </PaymentInfoBox>
  );
}

const isPayableOnline = (invoice: UniversalInvoice) =>
  isInvoicePayable(invoice) || isStripeInvoicePayable(invoice);

/** What the QR code says; nothing when the pay link is no address. */
function codeAddress({ payUrl, isPlaceholder }: PaymentsQRCode): string | undefined {
  if (isPlaceholder) return undefined;
  try {
    return concatURLWithQueryParams(payUrl ?? '', { origin: 'qrCode' });
  } catch {
    return undefined;
  }
}

/** Tells the client how to pay. Designs on a dark ground give the colour of the code. */
export function PaymentInfoSection({ foregroundColor }: { foregroundColor?: string }) {
  const invoice = useInvoice();
  const qr = usePaymentsQRCode();
  const { paymentInstructions, setting } = invoice;
  const address = qr && codeAddress(qr);
  const isDrawable = Boolean(qr?.isPlaceholder || address);
  const showsCode = Boolean(
    qr?.payUrl && isDrawable && paymentInstructions?.qrCodeEnabled && isPayableOnline(invoice),
  );
  const showsFeeNote =
    Boolean(qr?.payUrl) &&
    !(setting.paymentSuppressed && setting.stripePaymentSuppressed) &&
    setting.feesType === PassingFeesType.SURCHARGE;
  const { paypalEmail, bank, cheque, other } = paymentInstructions ?? {};
  const showsInstructions =
    !isEstimate(invoice) && [paypalEmail, bank, cheque, other].some(text => !isBlank(text));
  if (!showsCode && !showsFeeNote && !showsInstructions) return null;
  return (
    <>
      <PaymentInfoTitle />
      {showsCode ? <PaymentQrBlock address={address} foregroundColor={foregroundColor} /> : null}
      {showsFeeNote ? <SurchargeNote /> : null}
      {showsInstructions ? <PaymentInstructionsList /> : null}
    </>
  );
}
