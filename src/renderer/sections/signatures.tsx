import type { ReactNode } from 'react';
import { parseDate } from '../../domain/dateTexts';
import { DocTypes } from '../../domain/docTypes';
import type { Maybe } from '../../domain/universalInvoice';
import { useInvoice, useTheme } from '../drawing';
import { DateText } from '../fields/DateText';
import { LabelledField } from '../fields/LabelledField';
import { useLabels } from '../labels';
import { BoxComponent, BreakBox } from '../primitives/boxes';
import { CdnImage, getImageUrl, ImageTransforms } from '../primitives/images';
import { TextComponent } from '../primitives/text';
import type { Spacing } from '../theme/defaultTheme';

type SignatureImageProps = { originUrl: Maybe<string>; alt?: string; 'data-selector'?: string };

export const SignatureImage = ({ originUrl, alt = '', ...props }: SignatureImageProps) =>
  originUrl ? (
    <CdnImage
      maxWidth={200}
      maxHeight={100}
      more="background:#ffffff;border-radius:8px;padding:10px;"
      src={getImageUrl(originUrl, ImageTransforms.SIGNATURE)}
      alt={alt}
      {...props}
    />
  ) : null;

type SignatureBoxProps = { signature: ReactNode; date?: ReactNode; dateMargin: Spacing };

function SignatureBox({ signature, date, dateMargin }: SignatureBoxProps) {
  const { spacing } = useTheme();
  const { getLabel, labels } = useLabels();
  return (
    <BreakBox>
      <BoxComponent width="100%" mt={spacing.xxLarge} mb={spacing.small} textAlign="left">
        {signature}
        <BoxComponent mt={spacing[dateMargin]} mb={spacing.small} textAlign="left">
          {date ? (
            <LabelledField
              name="invoice-signature-date"
              label={getLabel(labels.invoice.signature.date)}
            >
              {date}
            </LabelledField>
          ) : null}
        </BoxComponent>
      </BoxComponent>
    </BreakBox>
  );
}

/** The signature that the client drew. */
export function SignatureBlock() {
  const { signature } = useInvoice();
  if (!signature?.url) return null;
  return (
    <SignatureBox
      signature={
        <SignatureImage
          originUrl={signature.url}
          alt="signature"
          data-selector="invoice-signature"
        />
      }
      date={signature.signDate ? <DateText dateString={signature.signDate} /> : null}
      dateMargin="small"
    />
  );
}

/** The name that the client typed to accept an estimate online. */
export function EstimateSignature() {
  const { docType, setting } = useInvoice();
  const { colors } = useTheme();
  const { estimateSignedText, estimateSignatureRequired, estimateSignedAt } = setting;
  const isSigned =
    typeof estimateSignedText === 'string' && estimateSignedText && estimateSignatureRequired;
  if (docType !== DocTypes.DOCTYPE_ESTIMATE || !isSigned) return null;
  return (
    <SignatureBox
      signature={
        <BoxComponent
          background={colors.white}
          padding="5px 10px"
          borderRadius="8px"
          width="fit-content"
        >
          <TextComponent
            className="estimateSignature"
            color={colors.black}
            fontFamily="'Marck Script', cursive"
            fontSize="3.125rem"
            lineHeight="3.125rem"
          >
            {estimateSignedText}
          </TextComponent>
        </BoxComponent>
      }
      date={estimateSignedAt ? <DateText date={parseDate(estimateSignedAt)} /> : null}
      dateMargin="large"
    />
  );
}
