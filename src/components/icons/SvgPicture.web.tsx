import { Image } from 'react-native';
import type { SvgPictureProps } from './SvgPicture.types';

/** As an image, so that scripts in the picture never run. */
export const SvgPicture = ({ xml, uri, ...size }: SvgPictureProps) => (
  <Image
    source={{ uri: xml ? `data:image/svg+xml;charset=utf-8,${encodeURIComponent(xml)}` : uri }}
    resizeMode="contain"
    style={size}
  />
);
