export * from './NavigationRow';
export { Row, type RowProps } from './Row';
export * from './sections';
export { HorizontalSeparator, VerticalSeparator } from './separators';
export { LeftItem, RightInner, RightItem, RightOuter } from './slots';
