import type { ReactElement } from 'react';
import { SvgPicture } from '../../components/icons/SvgPicture';
import { fmPaymentsStore } from '../accounts/paymentsStore';

const freshMs = 30 * 60 * 1000;

interface LogosRequest {
  /** Addresses of SVG pictures */
  logos?: readonly string[];
  size: { width: number; height: number };
}

function isStale(address: string): boolean {
  const cached = fmPaymentsStore.paymentMethodsCachedLogos[address];
  return !cached || Date.now() - (cached.updatedAt || 0) > freshMs;
}

/** Servers also answer with pages that say what went wrong. */
const isSvg = (text: string) =>
  /^(?:\s|<[?!][^>]*>)*<svg[\s>]/i.test(text.replace(/<!--[^]*?-->/g, ''));

const downloads = new Map<string, Promise<void>>();

async function fetchLogo(address: string): Promise<void> {
  const reply = await fetch(address);
  const text = reply.ok ? await reply.text() : '';
  if (!isSvg(text)) throw new Error(`No picture came, but an answer of status ${reply.status}`);
  fmPaymentsStore.setCachedLogo(address, text);
}

/** Every row shows the same few pictures, so they share one download. */
function download(address: string): Promise<void> {
  const running = downloads.get(address);
  if (running) return running;
  const started = fetchLogo(address).finally(() => downloads.delete(address));
  downloads.set(address, started);
  return started;
}

/** The pictures of payment methods, ready to be drawn. When one can't be had, all are drawn from their addresses. */
export async function loadPaymentMethodsLogos({
  logos = [],
  size,
}: LogosRequest): Promise<ReactElement[]> {
  const draw = (isCached: boolean) =>
    logos.map((address, index) => (
      <SvgPicture
        key={`${address} ${index}`}
        {...size}
        {...(isCached
          ? { xml: fmPaymentsStore.paymentMethodsCachedLogos[address]?.xml }
          : { uri: address })}
      />
    ));
  try {
    await Promise.all(logos.filter(isStale).map(download));
    return draw(true);
  } catch {
    return draw(false);
  }
}
