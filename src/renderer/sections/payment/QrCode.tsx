import qrcode from 'qrcode-generator';

/** The dark modules as one path, one unit each. */
function modulesOf(text: string) {
  const code = qrcode(0, 'L');
  code.addData(text, 'Byte');
  code.make();
  const count = code.getModuleCount();
  let path = '';
  for (let row = 0; row < count; row += 1) {
    for (let column = 0; column < count; column += 1) {
      if (code.isDark(row, column)) path += `M${column} ${row}h1v1h-1z`;
    }
  }
  return { count, path };
}

export function QrCode({ text, size, color }: { text: string; size: number; color: string }) {
  const { count, path } = modulesOf(text);
  return (
    <svg
      aria-hidden="true"
      width={size}
      height={size}
      viewBox={`0 0 ${count} ${count}`}
      shapeRendering="crispEdges"
    >
      <path fill={color} d={path} />
    </svg>
  );
}
