import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { pathToFileURL } from 'node:url';

let pages;

/**
 * The app's own document code: `getUniversalInvoice`, `drawDocumentPage` … Bundled at first use, so
 * that starting stays quick and the pages are always those of the present source.
 */
export function documentPages() {
  pages ??= bundle().catch(error => {
    // The source may have been half edited: the next page tries again.
    pages = undefined;
    throw error;
  });
  return pages;
}

async function bundle() {
  const { buildRenderer } = await import('../../scripts/buildRenderer.mjs');
  const folder = await mkdtemp(path.join(tmpdir(), 'fennimar-pages-'));
  try {
    await buildRenderer(folder);
    return await import(pathToFileURL(path.join(folder, 'documentPages.mjs')).href);
  } finally {
    await rm(folder, { recursive: true, force: true });
  }
}

const ofAccount = (Parse, className, account) =>
  new Parse.Query(className).equalTo('account', account).limit(10_000);

/** An account's settings by their keys, with the language as its device writes numbers in it: "es-EC". */
export async function accountSettings({ Parse, asServer }, account) {
  const { numberLocale, settingValueFields } = await documentPages();
  const [found, { attributes }] = await Promise.all([
    ofAccount(Parse, 'Setting', account).notEqualTo('deleted', true).find(asServer),
    account.fetch(asServer),
  ]);
  const settings = Object.fromEntries(
    found.map(setting => [
      setting.get('remoteId'),
      setting.get(settingValueFields[setting.get('type')]),
    ]),
  );
  // Never leaves the server: old accounts still hold this secret.
  delete settings['stripe.keys.secret'];
  settings['locale.language'] = numberLocale(
    settings['locale.language'],
    settings['locale.currency-code'],
    attributes.locale,
  );
  return settings;
}

/** A document of the caller with everything that its page shows. */
export async function universalInvoiceOf(context, document, account) {
  const { Parse, asServer } = context;
  const { publicToUniversalInvoice } = await documentPages();
  const settings = await accountSettings(context, account);
  const logoId = settings['company.logo'];
  const wanted = (document.photos ?? []).map(({ photoRemoteId }) => photoRemoteId);
  const photos = await ofAccount(Parse, 'Photo', account)
    .containedIn('remoteId', [...wanted, document.signature, logoId].filter(Boolean))
    .find(asServer);
  const photoOf = id => photos.find(photo => photo.get('remoteId') === id);
  // A picture is deleted when it is taken off a document, and older versions of that still show it.
  const urlOf = id => photoOf(id)?.get('url');
  const logo = photoOf(logoId);
  return publicToUniversalInvoice({
    invoice: document,
    accountSettings: settings,
    photos: (document.photos ?? []).map(photo => ({ ...photo, url: urlOf(photo.photoRemoteId) })),
    photoUrl: logo?.get('deleted') ? undefined : logo?.get('url'),
    signatureUrl: urlOf(document.signature),
  });
}
