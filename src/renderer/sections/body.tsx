import type { ReactNode } from 'react';
import { NonTaxableRemark } from './items/values';
import { NotesBlock } from './NotesBlock';
import { PaymentInfoSection } from './payment/PaymentInfoSection';
import { PhotoGallery } from './photos';
import { ReviewRequestLink } from './ReviewRequestLink';
import { EstimateSignature, SignatureBlock } from './signatures';
import { useStyleSheet } from '../drawing';
import type { Rules } from '../styles/styleSheet';
import type { SummaryLook } from './totals/summaryLook';
import { TotalsSummary } from './totals/TotalsSummary';

// What follows the items, in the groups that every design places.

/** Designs on a ground of their own colour say which one can be read there. */
type Ink = { color?: string };

// Columns break where something stands before the break. Else one whose first lines have no room takes its
// neighbour along to the next page.
const startRules: Rules = [['@media print', 'height:1px;']];
const ColumnStart = () => <div className={useStyleSheet().classFor(startRules)} />;

export const PaymentGroup = ({ color }: Ink) => (
  <>
    <ColumnStart />
    <NonTaxableRemark color={color} />
    <PaymentInfoSection foregroundColor={color} />
  </>
);

export const TotalsGroup = ({ look }: { look: SummaryLook }) => (
  <>
    <ColumnStart />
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
    <NotesBlock rule={rule} />
    <PhotoGallery />
  </>
);
