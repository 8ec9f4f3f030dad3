import LZString from 'lz-string';

/** Texts made small for the cloud. The result holds only letters, digits, "-" and "_", so it needs no escaping in a form. */
export const compress = (text: string): string => LZString.compressToEncodedURIComponent(text).replaceAll('+', '_');

export const decompress = (small: string): string => LZString.decompressFromEncodedURIComponent(small.replaceAll('_', '+')) ?? '';
