import { networkInterfaces } from 'node:os';

const loopbackNames = ['localhost', '127.0.0.1', '[::1]'];

const addressesOfThisComputer = () =>
  Object.values(networkInterfaces())
    .flat()
    .map(({ address, family }) => (family === 'IPv6' ? `[${address}]` : address));

/**
 * Refuses requests for any other name than this computer's. A web page can let its own name lead here, and the
 * browser would then take the backend for a part of that page.
 */
export function ownHostsOnly(listensAt) {
  const isForPhones = !['127.0.0.1', '::1', 'localhost'].includes(listensAt);
  return (req, res, next) => {
    const name = req.hostname?.toLowerCase();
    const isOwn =
      loopbackNames.includes(name) || (isForPhones && addressesOfThisComputer().includes(name));
    if (isOwn) return next();
    return res.status(421).json({ error: 'This backend has no such name' });
  };
}

/** Which web pages may call: those of this computer, and of the further addresses. */
export const ownPages = furtherAddresses => [
  /^https?:\/\/(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/,
  ...furtherAddresses,
];

/**
 * For the test switches and the mail box. They answer on this computer only, whoever else may reach the
 * backend, and to no web page but the app's own: browsers let every page send requests to this computer, and
 * only hide the answer from it.
 */
export const developerOnly = pages => (req, res, next) => {
  const isLocal = /^(::1|127\.|::ffff:127\.)/.test(req.socket.remoteAddress ?? '');
  const origin = req.get('origin');
  const isKnown =
    origin === undefined ||
    pages.some(page => (page instanceof RegExp ? page.test(origin) : page === origin));
  if (isLocal && isKnown) return next();
  return res.status(403).json({ error: 'For the developer at this computer only' });
};
