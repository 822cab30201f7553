import { asNamedFile, saveFile } from './saveFile.web';
import { shareFile } from './shareFile.web';

let frame: HTMLIFrameElement | undefined;

/** Safari on an iPad calls itself a Mac, but no Mac has a touch screen. */
const isPhoneOrTabletOfApple = () =>
  /iPhone|iPad|iPod/.test(navigator.userAgent) ||
  (/Macintosh/.test(navigator.userAgent) && navigator.maxTouchPoints > 1);

/** Opens the print dialog for a PDF; a browser that can't show PDFs saves it instead. */
export async function printFile(path: string): Promise<void> {
  // There a frame prints its first page alone. The share sheet offers to print them all.
  if (isPhoneOrTabletOfApple()) {
    await shareFile({ url: path, type: 'application/pdf', subject: '' });
    return;
  }
  const file = await asNamedFile(path, 'application/pdf');
  if (!navigator.pdfViewerEnabled) {
    saveFile(file);
    return;
  }
  // The dialog reads from the frame for as long as it is open, so only the next print removes it.
  frame?.remove();
  const next = document.createElement('iframe');
  frame = next;
  next.style.cssText = 'position:fixed;width:0;height:0;border:0;visibility:hidden';
  next.setAttribute('aria-hidden', 'true');
  next.tabIndex = -1;
  const address = URL.createObjectURL(file);
  await new Promise((resolve, reject) => {
    next.onload = resolve;
    next.onerror = reject;
    next.src = address;
    document.body.append(next);
  });
  next.contentWindow?.focus();
  next.contentWindow?.print();
}
