export { Dots } from './Dots';
export { ExpandableFab, type FabChildButton } from './ExpandableFab';
export { Fab, type FabProps } from './Fab';
