import type { UniversalInvoice } from '../../domain/universalInvoice';

/** A document without a logo shows the default one when it is to look pretty, else none. */
export function getLogoFlags({ meta, logo }: UniversalInvoice) {
  const isPrettyInvoice = Boolean(meta.pretty);
  const hasLogo = Boolean(logo?.url) && !logo?.deleted;
  return { isPrettyInvoice, hasLogo, hideLogo: !hasLogo && !isPrettyInvoice };
}
