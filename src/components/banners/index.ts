export * from './Banner';
export { Badge, BadgeWithChildren, ReminderBadge } from './badges';
export { LoaderOverlay, LoadingIndicatorPrompt } from './LoaderOverlay';
export * from './spinner';
export { SyncIndicator } from './SyncIndicator';
