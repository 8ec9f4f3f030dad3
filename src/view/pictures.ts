import { ImageSource, Texture as Picture, Rectangle, type TextureSource } from 'pixi.js';
import { pngSize, type SpriteFrame, Texture } from '../engine/index.ts';

/** Makes an image file ready to be drawn. */
export async function decodePicture(file: Blob): Promise<Texture> {
  const decode = 'createImageBitmap' in globalThis ? createImageBitmap : loadImage;
  const [image, head] = await Promise.all([decode(file), file.slice(0, 2048).arrayBuffer()]);
  return textureOf(image, new Uint8Array(head), () => 'close' in image && image.close());
}

/** For browsers without bitmaps, such as that of iOS 14. */
async function loadImage(file: Blob): Promise<HTMLImageElement> {
  const image = new Image();
  image.src = URL.createObjectURL(file);
  await image.decode();
  URL.revokeObjectURL(image.src);
  return image;
}

/** `file` begins with the image's own head, which may tell its size in scene units. */
export function textureOf(image: ImageBitmap | HTMLImageElement, file: Uint8Array, close = () => {}): Texture {
  const { width, height } = pngSize(file) ?? image;
  const source = new ImageSource({ resource: image, resolution: image.width / width });
  return new Texture(width, height, source, () => {
    source.destroy();
    close();
  });
}

/** By texture, or by frame where it shows a region. Each lives as long as its source does, so there must be few. */
const pictures = new WeakMap<Texture | SpriteFrame, Picture>();

/** What pixi.js draws for a frame. */
export function pictureOf(frame: SpriteFrame): Picture {
  const key = frame.region ? frame : frame.texture;
  let picture = pictures.get(key);
  if (!picture) {
    picture = makePicture(frame);
    pictures.set(key, picture);
  }
  return picture;
}

function makePicture({ texture, region, turned = 0, untrimmed, offset, mesh }: SpriteFrame): Picture {
  const source = texture.image as TextureSource;
  // a mesh picks its part by itself
  if (!region || mesh) return new Picture({ source });
  const { x, y, width, height } = region;
  const whole = untrimmed ?? region;
  const shift = offset ?? { x: 0, y: 0 };
  return new Picture({
    source,
    frame: turned % 180 ? new Rectangle(x, y, height, width) : new Rectangle(x, y, width, height),
    // in eighths of a turn, clockwise
    rotate: (8 - turned / 45) % 8,
    orig: new Rectangle(0, 0, whole.width, whole.height),
    trim: new Rectangle((whole.width - width) / 2 + shift.x, (whole.height - height) / 2 - shift.y, width, height),
  });
}
