import type { Maybe, UniversalInvoice } from '../../domain/universalInvoice';
import { getLogoFlags } from '../fields/logoFlags';
import { CdnImage, DefaultLogo, getImageUrl, getLogoTransform } from '../primitives/images';

type LogoProps = { originUrl?: Maybe<string>; alt?: Maybe<string>; maxWidth?: number };

export function LogoImage({ originUrl, alt, ...props }: LogoProps) {
  if (!originUrl) return null;
  const [once, twice, thrice] = [1, 2, 3].map(scale =>
    getImageUrl(originUrl, getLogoTransform(scale)),
  );
  // Without an image service all sizes are the one picture.
  const srcSet = once === twice ? undefined : `${once} 1x, ${twice} 2x, ${thrice} 3x `;
  return (
    <CdnImage
      maxWidth={200}
      maxHeight={150}
      src={twice}
      srcSet={srcSet}
      alt={alt ?? ''}
      {...props}
    />
  );
}

type PictureProps = { document: UniversalInvoice; maxWidth?: number };

/** The document's logo, or the one that stands for it until there is one. */
export const LogoPicture = ({ document, ...props }: PictureProps) =>
  getLogoFlags(document).hasLogo ? (
    <LogoImage originUrl={document.logo?.url} alt={document.logo?.alt} {...props} />
  ) : (
    <DefaultLogo alt="Invoice Logo" {...props} />
  );
