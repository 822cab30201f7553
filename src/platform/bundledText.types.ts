/** A text file that travels with the app without being part of its code; what importing one gives. */
export type BundledText = number | string | { uri: string };
