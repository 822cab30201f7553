export interface SvgPictureProps {
  width: number;
  height: number;
  /** The picture itself */
  xml?: string;
  /** Or where it is found */
  uri?: string;
}
