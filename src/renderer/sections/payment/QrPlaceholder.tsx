import { qrCaption } from '../../fonts/qrCaption';

const MODULES = 33;
const UNIT = 168 / MODULES;
const MARK = 7;

/** One of the three square marks by which a QR code is known, and whether a module of it is dark. */
function finderModule(row: number, column: number): boolean | undefined {
  const [top, left] = [
    row > MODULES / 2 ? row - MODULES + MARK : row,
    column > MODULES / 2 ? column - MODULES + MARK : column,
  ];
  const isBottomRight = row > MODULES / 2 && column > MODULES / 2;
  if (isBottomRight || top < -1 || left < -1 || top > MARK || left > MARK) return undefined;
  const ring = Math.max(Math.abs(top - 3), Math.abs(left - 3));
  return ring === 3 || ring < 2;
}

function drawPattern(): string {
  let path = '';
  // Any even mixture of light and dark will do: it says nothing, but the same thing each time.
  let noise = 1;
  for (let row = 0; row < MODULES; row += 1) {
    for (let column = 0; column < MODULES; column += 1) {
      noise = (noise * 16807) % 2147483647;
      if (finderModule(row, column) ?? noise % 2 === 0) path += `M${column} ${row}h1v1h-1z`;
    }
  }
  return path;
}

const pattern: { path?: string } = {};

function patternPath(): string {
  pattern.path ??= drawPattern();
  return pattern.path;
}

/** Stands where the payment QR code will be. */
export function QrPlaceholder() {
  return (
    <svg aria-hidden="true" width="192" height="192">
      <path fill="#ffffff" d="M0 0h192v192H0z" />
      <path fill="#CBD5E1" transform={`translate(12 12) scale(${UNIT})`} d={patternPath()} />
      <path fill="#ffffff" d="M20 78h152v44H20z" />
      <path fill="#444" d={qrCaption} />
    </svg>
  );
}
