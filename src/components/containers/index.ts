export * from '../rows';
export * from './containers';
export * from './dialogParts';
export { ScreenBackground } from './ScreenBackground';
export * from './scrollViews';
export { readableColumn } from './readableColumn';
export { KeyboardRoom } from './KeyboardRoom';
