import { SvgUri, SvgXml } from 'react-native-svg';
import type { SvgPictureProps } from './SvgPicture.types';

const leaveEmpty = () => undefined;

/** An SVG picture from outside the app. One that can't be read leaves its place empty. */
export const SvgPicture = ({ xml, uri, ...size }: SvgPictureProps) =>
  xml ? (
    <SvgXml xml={xml} onError={leaveEmpty} {...size} />
  ) : (
    <SvgUri uri={uri ?? null} onError={leaveEmpty} {...size} />
  );
