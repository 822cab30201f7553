export { OverflowButtons, OverflowItem, type OverflowItemProps } from './OverflowButtons';
