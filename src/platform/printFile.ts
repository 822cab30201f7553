import { printAsync } from 'expo-print';

const isClosedWithoutPrinting = (error: unknown) =>
  (error as { code?: unknown } | null)?.code === 'ERR_PRINT_INCOMPLETE';

/** Opens the print dialog for a PDF. The job takes the file's name. */
export async function printFile(path: string): Promise<void> {
  try {
    await printAsync({ uri: path });
  } catch (error) {
    if (!isClosedWithoutPrinting(error)) throw error;
  }
}
