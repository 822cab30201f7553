import type { ImgHTMLAttributes } from 'react';
import { Env } from '../../config/env';
import { Styled } from '../styles/Styled';
import { defaultLogoPicture } from './defaultLogoPicture';

const framed = 'b_white,bo_1px_solid_white';

export const ImageTransforms = {
  PHOTO: 'c_fit,w_400,h_400',
  SIGNATURE: `${framed}/e_trim/c_limit,w_200,h_100`,
  LOGO: `${framed}/e_trim:1`,
} as const;

/** The picture as the image service hands it out; its own address in builds without such a service. */
export function getImageUrl(
  source: string,
  transform: string,
  kind: 'fetch' | 'upload' = 'fetch',
): string {
  const isAtHand = !Env.IMAGE_CDN_HOST || /^(data|blob):/.test(source);
  return isAtHand ? source : `https://${Env.IMAGE_CDN_HOST}/${kind}/${transform}/${source}`;
}

export const getLogoTransform = (scale = 1) =>
  `${ImageTransforms.LOGO}/e_sharpen:15,q_auto,c_limit,w_${200 * scale},h_${150 * scale}`;

type ImageProps = Omit<ImgHTMLAttributes<HTMLImageElement>, 'color' | 'width' | 'height'> & {
  maxWidth?: number;
  maxHeight?: number;
  /** Further declarations */
  more?: string;
  'data-selector'?: string;
};

export function CdnImage({ maxWidth, maxHeight, more = '', ...props }: ImageProps) {
  const width = `max-width:${maxWidth === undefined ? '100%' : `${maxWidth}px`};`;
  const height = maxHeight === undefined ? '' : `max-height:${maxHeight}px;`;
  return <Styled as="img" own={[['', width + height + more]]} {...props} />;
}

const DEFAULT_LOGO = 'default_logo.jpg';

export const DefaultLogo = ({ alt = '', ...props }: ImageProps) => (
  <CdnImage
    maxWidth={200}
    maxHeight={150}
    src={
      Env.IMAGE_CDN_HOST
        ? getImageUrl(DEFAULT_LOGO, getLogoTransform(1), 'upload')
        : defaultLogoPicture
    }
    alt={alt}
    {...props}
  />
);
