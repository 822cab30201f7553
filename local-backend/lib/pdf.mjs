import { findChromium } from '../../scripts/lib/chromium.mjs';

let browser;

/** One browser for all documents: starting it takes longer than a page. */
function openBrowser(executablePath) {
  browser ??= (async () => {
    const { chromium } = await import('@playwright/test');
    const opened = await chromium.launch({
      executablePath,
      handleSIGINT: false,
      handleSIGTERM: false,
      handleSIGHUP: false,
    });
    opened.once('disconnected', () => {
      browser = undefined;
    });
    return opened;
  })();
  browser.catch(() => {
    browser = undefined;
  });
  return browser;
}

/** North America prints on its own paper. */
const letterLocales = /^(en-US|en-CA|fr-CA|es-MX)$/;

/**
 * Prints a page. `readFile` gives the pictures that the backend itself keeps; nothing else is loaded,
 * since the addresses in a document come from whoever wrote it. Nothing where no Chromium is installed.
 */
export async function htmlToPdf(html, { locale, readFile }) {
  const executablePath = findChromium();
  if (!executablePath) return undefined;
  const context = await (await openBrowser(executablePath)).newContext({
    javaScriptEnabled: false,
  });
  try {
    await context.route('**/*', async route => {
      const name = /^https?:\/\/[^/]+\/files\/(photo-[0-9a-f-]{36})$/.exec(route.request().url());
      const body = name && (await readFile(name[1]));
      return body ? route.fulfill({ body }) : route.abort();
    });
    const page = await context.newPage();
    // A busy computer takes its time, and whoever asked has a limit of their own.
    page.setDefaultTimeout(0);
    await page.setContent(html, { waitUntil: 'load' });
    return await page.pdf({
      format: letterLocales.test(locale) ? 'Letter' : 'A4',
      printBackground: true,
    });
  } finally {
    await context.close();
  }
}
