import { existsSync, readFileSync } from 'node:fs';
import { createServer } from 'node:http';
import path from 'node:path';

const types: Record<string, string> = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.wasm': 'application/wasm',
  '.ico': 'image/x-icon',
};

/** A plain web server for a built app, whose files may change meanwhile. Hands out their compressed form if there is one. */
export async function serveFolder(folder: string) {
  const server = createServer((request, response) => {
    const { pathname } = new URL(request.url ?? '/', 'http://localhost');
    // The app's pages are one file, which finds the place by its address.
    const name = path.extname(pathname) ? pathname : '/index.html';
    try {
      const file = path.join(folder, name);
      const isCompressed = existsSync(`${file}.br`);
      response.writeHead(200, {
        'Content-Type': types[path.extname(name)] ?? 'application/octet-stream',
        'Cache-Control': 'no-cache',
        ...(isCompressed && { 'Content-Encoding': 'br' }),
      });
      response.end(readFileSync(isCompressed ? `${file}.br` : file));
    } catch {
      response.writeHead(404).end();
    }
  });
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
  const { port } = server.address() as { port: number };
  return {
    address: `http://127.0.0.1:${port}/`,
    stop() {
      server.closeAllConnections();
      server.close();
    },
  };
}
