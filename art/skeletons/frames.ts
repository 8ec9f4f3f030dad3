/** Moments of a clip as SVG, for contact sheets. */
import { Texture } from '../../src/engine/assets/Texture.ts';
import { atlasFrames, readAtlas } from '../../src/engine/skeleton/atlas.ts';
import { Pose } from '../../src/engine/skeleton/Pose.ts';
import { SkeletonData } from '../../src/engine/skeleton/SkeletonData.ts';
import type { Skeleton } from './index.ts';

/** The skeleton's origin lies at 0, 0. `part` runs from 0 to 1 through the clip. */
export async function framesOf(skeleton: Skeleton, clip: string, parts: number[]): Promise<string[]> {
  const pages = readAtlas(`page.png\n${skeleton.atlas}`);
  const [{ width, height }] = pages;
  const data = new SkeletonData(skeleton.json, clip, atlasFrames(pages, [new Texture(width, height)]));
  const pose = new Pose(data);
  const page = `data:image/png;base64,${(await skeleton.page()).toString('base64')}`;
  return parts.map(part => {
    pose.apply(clip, part * data.duration(clip));
    pose.updateWorld();
    return pose.slots
      .map(({ attachment, alpha, a, b, c, d, x, y }) => {
        const region = attachment?.frame?.region;
        if (!attachment || !region) return '';
        const place = `matrix(${[a, -b, -c, d, x, -y].map(v => v.toFixed(4)).join(' ')})`;
        const { width: w, height: h } = attachment;
        return (
          `<g opacity="${alpha.toFixed(3)}" transform="${place}"><svg x="${-w / 2}" y="${-h / 2}" width="${w}" height="${h}" ` +
          `viewBox="${region.x} ${region.y} ${region.width} ${region.height}">` +
          `<image href="${page}" width="${width}" height="${height}"/></svg></g>`
        );
      })
      .join('');
  });
}
