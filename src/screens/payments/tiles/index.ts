export { FennimarPaymentsHeader } from './FennimarPaymentsHeader';
export { InvoicePaypalBox } from './InvoicePaypalBox';
export { InvoiceStripeBox } from './InvoiceStripeBox';
export { GreyWarningMessage, ManageAccountButton } from './pieces';
export { SettingsPaypalBox } from './SettingsPaypalBox';
export { SettingsStripeBox } from './SettingsStripeBox';
