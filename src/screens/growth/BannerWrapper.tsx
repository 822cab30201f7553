import { useIntl } from 'react-intl';
import { BannerContainer, DismissableBanner } from '../../components/banners';
import { invoiceMessages } from '../../i18n/messages';

interface Props {
  /** The open document was just made from another one. */
  isConvertedDocType?: boolean;
  /** The number of that other document. */
  oldDocId?: string;
  newDocId?: string | null;
}

/** The banner at the top of a document. Without anything to tell it takes no room. */
export const BannerWrapper = ({ isConvertedDocType, oldDocId, newDocId }: Props) =>
  isConvertedDocType && oldDocId && newDocId ? (
    <BannerContainer>
      <InvoiceConvertedBanner oldDocId={oldDocId} newDocId={newDocId} />
    </BannerContainer>
  ) : null;

function InvoiceConvertedBanner({ oldDocId, newDocId }: { oldDocId: string; newDocId: string }) {
  const { formatMessage } = useIntl();
  return (
    <DismissableBanner
      variant="success"
      gutter="tight"
      body={formatMessage(invoiceMessages.invoiceMakeEstimateConfirmation, { oldDocId, newDocId })}
    />
  );
}
