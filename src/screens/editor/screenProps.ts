import type { DocTypes } from '../../domain/docTypes';
import type { RInvoice } from '../../models/database';
import type { DocumentEditor } from './document/DocumentEditor';
import type { EmailType } from '../../delivery/emailType';
import type { OnboardSteps } from './sections/tour';

/** What the document container hands to each of its tabs. */
export interface DocumentScreenProps {
  /** The working copy of this moment. It is replaced with every change. */
  invoice: RInvoice;
  editor: DocumentEditor;
  docType: DocTypes;
  handleSave: () => Promise<void>;
  handleCalculateTotals: () => void;
  markInvoicePaid: (paymentMethod: string) => Promise<void>;
  /** Asks for the method first. */
  showMarkPaidActionSheet: () => Promise<void>;
  markInvoiceUnpaid: () => Promise<void>;
  makeInvoice: () => Promise<void>;
  /** Absent while documents can't be sent. */
  handleEmail?: (emailType?: EmailType) => Promise<void>;
  isNew?: boolean;
  convertedDocType?: boolean;
  /** The number of the document that this one was made from. */
  convertedDocId?: string;
  onboardStep?: OnboardSteps;
  handleOnboardStepComplete?: () => void;
}
