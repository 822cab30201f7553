import type { ReactNode } from 'react';
import { useInvoice } from '../drawing';
import { SectionSpacer } from '../primitives/boxes';
import { isBlank } from '../primitives/isBlank';
import { NonTaxableRemark } from './items/values';
import { NotesBlock } from './NotesBlock';
import { PaymentInfoSection } from './payment/PaymentInfoSection';
import { PhotoGallery } from './photos';
import { ReviewRequestLink } from './ReviewRequestLink';
import { EstimateSignature, SignatureBlock } from './signatures';
import type { SummaryLook } from './totals/summaryLook';
import { TotalsSummary } from './totals/TotalsSummary';

// What follows the items, in the groups that every design places.

/** Designs on a ground of their own colour say which one can be read there. */
type Ink = { color?: string };

export const PaymentGroup = ({ color }: Ink) => (
  <>
    <NonTaxableRemark color={color} />
    <PaymentInfoSection foregroundColor={color} />
  </>
);

export const TotalsGroup = ({ look }: { look: SummaryLook }) => (
  <>
    <TotalsSummary look={look} />
    <SignatureBlock />
    <EstimateSignature />
  </>
);

type ClosingProps = Ink & {
  /** Stands above the notes, where there are any. */
  rule?: ReactNode;
};

export const ClosingGroup = ({ color, rule }: ClosingProps) => (
  <>
    <ReviewRequestLink color={color} />
    {isBlank(useInvoice().notes) ? null : (
      <>
        {rule}
        <SectionSpacer />
        <NotesBlock />
      </>
    )}
    <PhotoGallery />
  </>
);
