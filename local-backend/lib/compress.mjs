import { gzipSync } from 'node:zlib';

/** Shorter texts don't get any smaller. */
const WORTHWHILE = 1400;

/** Sends long texts compressed to whoever can read that, as backends on the web do. */
export function compress(req, res, next) {
  if (/\bgzip\b/.test(req.headers['accept-encoding'] ?? '')) {
    const send = res.send;
    res.send = body => {
      const isWorthwhile = typeof body === 'string' && body.length > WORTHWHILE;
      if (!isWorthwhile || res.get('Content-Encoding')) return send.call(res, body);
      // Bytes would go out as a file to save, not as the page that a text is.
      if (!res.get('Content-Type')) res.type('html');
      res.vary('Accept-Encoding').set('Content-Encoding', 'gzip');
      return send.call(res, gzipSync(body));
    };
  }
  next();
}
