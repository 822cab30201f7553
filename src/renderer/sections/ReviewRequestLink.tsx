import { Env } from '../../config/env';
import { useDictionary, useInvoice, useViewType } from '../drawing';
import { BoxComponent } from '../primitives/boxes';
import { isBlank } from '../primitives/isBlank';
import { LinkComponent, TextComponent } from '../primitives/text';
import { ViewType } from '../viewTypes';

/** Reads a stored link for people; nothing when its escapes are broken. */
function decoded(link: string): string | undefined {
  try {
    return decodeURI(link);
  } catch {
    return undefined;
  }
}

// Links are stored encoded as whole addresses, which leaves the signs that would end a query parameter.
const asParameter = (link: string) =>
  link.replaceAll('&', '%26').replaceAll('#', '%23').replaceAll('+', '%2B');

export function ReviewRequestLink({ color }: { color?: string }) {
  const { requestReview, objectId } = useInvoice();
  const { requestReviewPrompt } = useDictionary();
  const viewType = useViewType();
  const link = requestReview?.reviewLink1;
  if (!requestReview?.reviewEnabled || isBlank(link) || typeof link !== 'string') return null;
  const shown = decoded(link);
  if (shown === undefined) return null;
  // A page on the phone has no site of its own that the link could be relative to.
  const site = viewType === ViewType.MOBILE ? Env.FM_PROD_URL.replace(/\/$/, '') : '';
  const address = `${site}/request-review/redirect?reviewLink=${asParameter(link)}&invoiceId=${objectId ?? ''}`;
  return (
    <BoxComponent mt="1.875rem">
      <TextComponent pre>{requestReviewPrompt}</TextComponent>
      <br />
      <LinkComponent href={address} color={color}>
        {shown}
      </LinkComponent>
    </BoxComponent>
  );
}
