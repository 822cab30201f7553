export { PhotoImage, type PhotoImageProps } from './PhotoImage';
export { SearchButton } from './SearchButton';
export * from './spinner';
export { SyncIndicator } from './SyncIndicator';
