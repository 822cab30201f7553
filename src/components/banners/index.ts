export * from './Banner';
export { Badge, BadgeWithChildren, ReminderBadge } from './badges';
export { LoaderOverlay, LoadingIndicatorPrompt } from './LoaderOverlay';
export {
  isEligibleForPaymentNotificationBadge,
  PaymentsBadge,
  PaymentsBadgeComponent,
  SettingsBadge,
  SettingsBadgeComponent,
} from './accountBadges';
export * from './spinner';
export { SyncIndicator } from './SyncIndicator';
