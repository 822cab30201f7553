export { BadgeText } from './BadgeText';
export type { TextProps } from './baseText';
export * from './TextInput';
export * from './texts';
export { shrinkToFit } from './shrinkToFit';
