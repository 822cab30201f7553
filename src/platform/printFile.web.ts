import { asNamedFile, saveFile } from './saveFile.web';
import { shareFile } from './shareFile.web';

/** A frame that hasn't got its PDF by then never will. */
const LONGEST_LOADING = 30_000;

let frame: HTMLIFrameElement | undefined;

/** Safari on an iPad calls itself a Mac, but no Mac has a touch screen. */
const isPhoneOrTabletOfApple = () =>
  /iPhone|iPad|iPod/.test(navigator.userAgent) ||
  (/Macintosh/.test(navigator.userAgent) && navigator.maxTouchPoints > 1);

/**
 * Safari and its relatives print an empty page from a frame, forbid to print it, or never finish loading it, each
 * version in its own way, and don't tell. The file opens in a program that prints it.
 */
const canPrintFrames = () => navigator.pdfViewerEnabled && !navigator.vendor.startsWith('Apple');

async function showInFrame(file: File): Promise<Window> {
  // The dialog reads from the frame for as long as it is open, so only the next print removes it.
  frame?.remove();
  const next = document.createElement('iframe');
  frame = next;
  next.style.cssText = 'position:fixed;width:0;height:0;border:0;visibility:hidden';
  next.setAttribute('aria-hidden', 'true');
  next.tabIndex = -1;
  await new Promise((resolve, reject) => {
    next.onload = resolve;
    next.onerror = reject;
    setTimeout(() => reject(new Error('The frame shows no PDF')), LONGEST_LOADING);
    next.src = URL.createObjectURL(file);
    document.body.append(next);
  });
  return next.contentWindow!;
}

/** Opens the print dialog for a PDF, or saves the file where the browser prints none by itself. */
export async function printFile(path: string): Promise<void> {
  // There a frame prints its first page alone. The share sheet offers to print them all.
  if (isPhoneOrTabletOfApple()) {
    await shareFile({ url: path, type: 'application/pdf', subject: '' });
    return;
  }
  const file = await asNamedFile(path, 'application/pdf');
  if (!canPrintFrames()) {
    saveFile(file);
    return;
  }
  try {
    const shown = await showInFrame(file);
    shown.focus();
    shown.print();
  } catch (error) {
    console.warn('The browser does not print the file:', error);
    saveFile(file);
  }
}
