export { PhotoImage, type PhotoImageProps } from './PhotoImage';
