export { Button, type ButtonProps } from './Button';
export * from './buttons';
export { CloseButton, HeaderBackButton, HeaderButton } from './headerButtons';
export { Touchable, type TouchableProps } from './Touchable';
export { wideButton } from './wideButton';
