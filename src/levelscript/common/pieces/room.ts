import type { Node } from '../../../engine/index.ts';

/**
 * The usual board of a room to furnish: loose things in `pieces` belong on the places in `bg`, where they must meet their areas in
 * `areaRoot`. What finds no place there is left lying about.
 */
export const room = ({ pieces, bg, areaRoot }: Readonly<Record<string, Node>>) =>
  ({
    pieces: pieces.children,
    places: bg,
    areas: areaRoot,
    within: 60,
    bounds: { left: -340, right: 340, bottom: -450, top: 500 },
    land: 0.25,
    miss: 'tilt',
  }) as const;
