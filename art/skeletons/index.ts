/**
 * Makes a skeleton from words: what it looks like, `~`, and its clips.
 *
 *   bowl: oil ~ pour 0.9s                              one clip, called "animation"
 *   wok: rice ~ stir with chopsticks 1s                a vessel is stirred with a spatula if nothing else is said
 *   otter ~ idle 2s loop, animation2 = eat 1.2s        the second one would be called "animation2" anyway
 *   corn cob > bare corn cob ~ bo = shed 0.6s          the picture changes on the way
 *   cart ~ idle 2s loop | cola 40,60 50x80 hidden cola  what lies in it is a slot, which levels show and hide
 */
import { inkOf } from '../ink.ts';
import { Mistake } from '../mistake.ts';
import { figureOf, insideOf, read, topOf } from '../pictures/grammar.ts';
import type { Mood } from '../pictures/people.ts';
import { uncapped } from '../pictures/vessels.ts';
import { fitAll, moved, placed } from '../render.ts';
import { cutOut, pack } from './atlas.ts';
import { motions } from './motions.ts';
import { Clip, type Image, Stage } from './stage.ts';

export interface ClipPlan {
  name: string;
  motion: string;
  /** The look of what it is done with. */
  tool?: string;
  seconds: number;
  loop: boolean;
}
export interface Skeleton {
  json: string;
  /** Atlas text without its first line, the page's file name. */
  atlas: string;
  page: () => Promise<Buffer>;
  clips: ClipPlan[];
}

/** Something that the body wears or carries. */
interface Extra {
  name: string;
  x: number;
  y: number;
  w: number;
  h: number;
  isShown: boolean;
  look: string;
}

/** The looks, the clips and the further slots of a skeleton. */
export function readSkeletonLook(text: string): { looks: string[]; clips: ClipPlan[]; extras: Extra[] } {
  const [picture, motionText = ''] = text.split('~');
  const [clipText, ...extraTexts] = motionText.split(' | ');
  const clips = clipText.split(',').map((part, i) => {
    const found = /^(?:([\w-]+)\s*=\s*)?(.*?)\s+([\d.]+)s(\s+loop)?$/.exec(part.trim());
    if (!found) throw new Mistake(`"${part.trim()}" is no clip: write "pour 0.9s" or "kaixin = happy 1s loop"`);
    const [motion, tool] = found[2].split(' with ');
    return { name: found[1] ?? 'animation' + (i ? i + 1 : ''), motion, ...(tool && { tool }), seconds: +found[3], loop: !!found[4] };
  });
  const extras = extraTexts.map(part => {
    const [, name, x, y, w, h, shown, look] = /^(\S+) (\S+),(\S+) (\S+)x(\S+) (\S+) (.*)$/.exec(part.trim()) ?? [];
    if (!look || !+w || !+h) throw new Mistake(`"${part.trim()}" is no slot: write "cola 40,60 50x80 cola  [slot]" below the skeleton`);
    return { name, x: +x, y: +y, w: +w, h: +h, isShown: shown === 'shown', look };
  });
  return { looks: picture.split('>').map(look => look.trim()), clips, extras };
}

/** Puts the picture on its bones. */
async function build(looks: string[], clips: ClipPlan[], w: number, h: number): Promise<Stage> {
  const stage = new Stage(w, h);
  const { vessel, isSpoon, colour, flows, pieces, size, lip, top: rim } = await insideOf(looks[0]);
  const tool = clips.find(c => c.tool)?.tool;
  if (tool) stage.tool = (await read(tool)).art;
  Object.assign(stage, {
    vessel: !!vessel && !isSpoon,
    flows,
    pieces,
    size,
    lastPiece: (await insideOf(looks.at(-1)!)).pieces[0],
    ...(colour && { colour }),
  });
  stage.bone('foot', 0, -h / 2);
  const whole = (name: string, svg: string, bone: string): Image => {
    const at = stage.place(bone);
    return { name, svg, w, h, x: -at.x, y: -at.y };
  };

  const figure = figureOf(looks[0]);
  if (figure) {
    const limbs = figure();
    const place = placed(await inkOf(limbs.map(l => l.art).join('')), w, h);
    const draw = (art: string) => moved(art, place);
    const body = limbs.find(l => l.name === 'body')!;
    for (const limb of [body, ...limbs.filter(l => l !== body)]) {
      stage.bone(
        limb.name,
        place.x + limb.joint[0] * place.scale - w / 2,
        h / 2 - (place.y + limb.joint[1] * place.scale),
        limb === body ? 'foot' : 'body',
      );
    }
    for (const limb of limbs) stage.slot(limb.name, limb.name, [whole(limb.name, draw(limb.art), limb.name)]);
    stage.headIn = mood => whole('', draw(figure(mood as Mood).find(l => l.name === 'head')!.art), 'head');
    return stage;
  }
  stage.bone('body', 0, 0, 'foot');
  const { svgs, place } = await fitAll(looks, w, h);
  const { top } = topOf(svgs[0]);
  if (vessel && clips.some(c => c.motion === 'pour')) {
    svgs.forEach((svg, i) => {
      svgs[i] = uncapped(svg);
    });
    const ink = await inkOf(uncapped((await read(looks[0])).art));
    const [x, y] = lip ?? (vessel === 'closed' ? [ink.x + ink.w / 2, ink.y + 8] : [ink.x + 4, rim ?? ink.y + 4]);
    // its mouth looks down, or nothing would run out
    const tilt = vessel === 'closed' ? (lip ? 58 : 130) : isSpoon ? 64 : 100;
    stage.lip = {
      x: place.x + x * place.scale - w / 2,
      y: h / 2 - (place.y + y * place.scale),
      tilt: x > 90 ? -tilt : tilt,
      isRim: !isSpoon && vessel === 'open' && h <= w * 1.15,
    };
  }
  stage.slot(
    'body',
    'body',
    svgs.map((svg, i) => whole('body' + (i ? ' ' + (i + 1) : ''), topOf(svg).below, 'body')),
  );
  if (top) {
    const ink = await inkOf(top);
    stage.bone('top', place.x + (ink.x + ink.w / 2) * place.scale - w / 2, h / 2 - (place.y + (ink.y + ink.h) * place.scale), 'body');
    stage.slot('top', 'top', [whole('top', moved(top, place), 'top')]);
  }
  return stage;
}

export async function makeSkeleton(text: string, w: number, h: number): Promise<Skeleton> {
  const { looks, clips, extras } = readSkeletonLook(text);
  // a vessel that is poured out is empty afterwards
  if (looks.length === 1 && clips.some(c => c.motion === 'pour')) {
    const { vessel, emptied } = await insideOf(looks[0]);
    if (vessel === 'open') looks.push(emptied);
  }

  const stage = await build(looks, clips, w, h);
  for (const plan of clips) {
    const motion = motions[plan.motion];
    if (!motion) continue;
    const clip = new Clip(stage, plan.seconds);
    stage.clips[plan.name] = clip;
    motion(clip);
    clip.finish();
  }

  // after the clips, which move only what belongs to the body
  const body = stage.place('body');
  for (const { name, x, y, w, h, look } of extras)
    stage.slot(name, 'body', [{ name, svg: (await fitAll([look], w, h)).svgs[0], w, h, x: x - body.x, y: y - body.y }]);
  const hidden = new Set(extras.flatMap(({ name, isShown }) => (isShown ? [] : name)));

  // images that look the same share a region of the page
  const drawn = new Map<string, { name: string; image: Image }>();
  const key = (i: Image) => `${i.w.toFixed(1)} ${i.h.toFixed(1)} ${i.svg}`;
  for (const image of stage.slots.flatMap(s => s.images)) if (!drawn.has(key(image))) drawn.set(key(image), { name: image.name, image });
  const regions = await Promise.all([...drawn.values()].map(({ name, image }) => cutOut(name, image)));
  const { text: atlas, page } = pack(regions);

  const attachment = (image: Image) => {
    const { name } = drawn.get(key(image))!;
    const region = regions.find(r => r.name === name)!;
    const round = (v: number) => +v.toFixed(2);
    return {
      ...(name !== image.name && { path: name }),
      x: round(image.x + region.x),
      y: round(image.y + region.y),
      width: region.w,
      height: region.h,
    };
  };
  const json = {
    skeleton: { spine: '4.2.0', x: -w / 2, y: -h / 2, width: w, height: h },
    bones: stage.bones.map(({ x, y, ...bone }) => ({ ...bone, ...(x && { x: +x.toFixed(2) }), ...(y && { y: +y.toFixed(2) }) })),
    slots: stage.slots.map(s => ({
      name: s.name,
      bone: s.bone,
      ...(s.shown && { attachment: s.images[0].name }),
      ...(hidden.has(s.name) && { color: 'ffffff00' }),
    })),
    skins: [
      {
        name: 'default',
        attachments: Object.fromEntries(stage.slots.map(s => [s.name, Object.fromEntries(s.images.map(i => [i.name, attachment(i)]))])),
      },
    ],
    animations: stage.clips,
  };
  return { json: JSON.stringify(json), atlas, page, clips };
}
