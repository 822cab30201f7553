import type { Maybe, UniversalPhoto } from '../../domain/universalInvoice';
import { useInvoice } from '../drawing';
import { BoxComponent } from '../primitives/boxes';
import { CdnImage, getImageUrl, ImageTransforms } from '../primitives/images';
import { isBlank } from '../primitives/isBlank';
import { TextComponent } from '../primitives/text';
import { Styled, themed } from '../styles/Styled';

type PictureProps = { originUrl: Maybe<string>; alt?: Maybe<string>; 'data-selector'?: string };

export const PhotoTileImage = ({ originUrl, alt, ...props }: PictureProps) =>
  originUrl ? (
    <CdnImage
      maxHeight={400}
      src={getImageUrl(originUrl, ImageTransforms.PHOTO)}
      alt={alt ?? ''}
      {...props}
    />
  ) : null;

const useFigureRules = themed(({ spacing }) => [
  ['', `break-inside:avoid;margin:0;margin-bottom:${spacing.medium};`],
  ['', 'margin:0;', '&:last-of-type'],
]);
const useFrameRules = themed(({ spacing }) => [
  ['', `margin-top:${spacing.large};margin-bottom:${spacing.xSmall};display:inline-block;`],
]);

export function PhotoFigure({ photo }: { photo: UniversalPhoto }) {
  const figure = useFigureRules();
  const frame = useFrameRules();
  const { url, name, description } = photo;
  if (!url) return null;
  return (
    <Styled as="figure" own={figure}>
      <Styled as="div" own={frame}>
        <PhotoTileImage
          originUrl={url}
          alt={name || description}
          data-selector="invoice-photo-image"
        />
      </Styled>
      {name || description ? (
        <figcaption data-selector="invoice-photo-caption">
          {name ? (
            <TextComponent pre bold={!isBlank(description)} data-selector="invoice-photo-name">
              {name}
            </TextComponent>
          ) : null}
          {description ? (
            <>
              <br />
              <TextComponent pre data-selector="invoice-photo-description">
                {description}
              </TextComponent>
            </>
          ) : null}
        </figcaption>
      ) : null}
    </Styled>
  );
}

export function PhotoGallery() {
  const { photos } = useInvoice();
  if (!photos.length) return null;
  return (
    <BoxComponent>
      <BoxComponent mt="1.875rem">
        <BoxComponent display="flex" flexWrap="wrap">
          {photos.map((photo, index) => (
            // One picture may be attached twice.
            // oxlint-disable-next-line react/no-array-index-key
            <BoxComponent width="18.75rem" mr="1.25rem" key={`${index} ${photo.url}`}>
              <PhotoFigure photo={photo} />
            </BoxComponent>
          ))}
        </BoxComponent>
      </BoxComponent>
    </BoxComponent>
  );
}
