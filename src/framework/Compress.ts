/** Loaded by those hosts only that keep a copy in the cloud. */
const packer = async () => (await import('lz-string')).default;

/** Texts made small for the cloud. The result holds only letters, digits, "-" and "_", so it needs no escaping in a form. */
export const compress = async (text: string): Promise<string> => (await packer()).compressToEncodedURIComponent(text).replaceAll('+', '_');

export const decompress = async (small: string): Promise<string> =>
  (await packer()).decompressFromEncodedURIComponent(small.replaceAll('_', '+')) ?? '';
