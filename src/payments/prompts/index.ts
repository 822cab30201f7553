export { InvoiceEventOrigin } from './OnlinePaymentPreviewModal';
export { PaymentsPrompts } from './PaymentsPrompts';
export { BulletListItem, PaymentModalWrapper } from './PromptCard';
export { PaymentsReminderModal } from './promotions';
export { useTrackPaymentMethodsViewedEvent, useTrackPaymentsViewedEvent } from './viewedEvents';
