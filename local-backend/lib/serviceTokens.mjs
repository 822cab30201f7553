import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';

const lifetime = 60 * 60 * 1000;
let secret = randomBytes(32);

/** Devices keep their tokens, so these must hold after the backend was started anew. */
export function keepSecretIn(folder) {
  const file = path.join(folder, 'service-secret');
  if (existsSync(file)) secret = readFileSync(file);
  else writeFileSync(file, secret, { mode: 0o600 });
}

const encode = value => Buffer.from(JSON.stringify(value)).toString('base64url');
const sign = text => createHmac('sha256', secret).update(text).digest('base64url');

/** A token of a payment service: a JSON web token, so that the app can read when it ends. */
export function issueToken(service, accountId) {
  const exp = Math.floor((Date.now() + lifetime) / 1000);
  const text = `${encode({ alg: 'HS256', typ: 'JWT' })}.${encode({ aud: service, sub: accountId, exp })}`;
  return `${text}.${sign(text)}`;
}

/** The account of a valid token of this service, else nothing. */
export function accountOfToken(service, token) {
  const [header, payload, signature, ...rest] = String(token ?? '').split('.');
  if (rest.length > 0) return undefined;
  const expected = Buffer.from(sign(`${header}.${payload}`));
  const given = Buffer.from(signature ?? '');
  if (given.length !== expected.length || !timingSafeEqual(given, expected)) return undefined;
  const { aud, sub, exp } = JSON.parse(Buffer.from(payload, 'base64url').toString());
  return aud === service && exp * 1000 > Date.now() ? sub : undefined;
}
