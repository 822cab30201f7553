import { uuid } from './uuid';

/** From the calendar's reform in 1582, where these ids count from, to 1970. */
const REFORM_TO_1970 = 122_192_928_000_000_000n;

/** A UUID that tells when it was made (version 1). A random node stands in for the device's address. */
export function timeUuid(now = Date.now()): string {
  const time = (BigInt(now) * 10_000n + REFORM_TO_1970).toString(16).padStart(15, '0');
  const [, , , clock, node = ''] = uuid().split('-');
  // An odd first byte says that the node is no real address.
  const first = (Number.parseInt(node.slice(0, 2), 16) | 1).toString(16).padStart(2, '0');
  return [
    time.slice(7),
    time.slice(3, 7),
    `1${time.slice(0, 3)}`,
    clock,
    first + node.slice(2),
  ].join('-');
}
