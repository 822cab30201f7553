import { asNamedFile, saveFile } from './saveFile.web';
import type { ShareFile } from './shareFile.types';
import { TapNeededError } from './TapNeededError';

const nameOfError = (error: unknown) => (error as { name?: unknown } | null)?.name;

/** Most computers' browsers have no share sheet; there the file is saved. */
export const shareFile: ShareFile = async ({ url, type, subject, message }) => {
  const file = await asNamedFile(url, type);
  const shared = { files: [file], title: subject, text: message };
  if (navigator.canShare?.(shared)) {
    // Older browsers don't tell, and refuse below.
    if (navigator.userActivation?.isActive === false) throw new TapNeededError(file.name);
    try {
      await navigator.share(shared);
      return { dismissedAction: false };
    } catch (error) {
      if (nameOfError(error) === 'AbortError') return { dismissedAction: true };
      if (nameOfError(error) !== 'NotAllowedError') throw error;
    }
  }
  saveFile(file);
  return { message: 'download', dismissedAction: false };
};
