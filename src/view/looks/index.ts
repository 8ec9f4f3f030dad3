/*
 * Finds out how a component is drawn. A table pairs component types with the looks for them, and
 * `lookFor` makes a new look from the pair that fits, handing it the component and its node's
 * container.
 */
import type { Container } from 'pixi.js';
import { type AbstractComponentClass, type Component, Graphics, Label, Mask, Skeleton, Sprite, Streak } from '../../engine/index.ts';
import { GraphicsLook } from './GraphicsLook.ts';
import { LabelLook } from './LabelLook.ts';
import type { Look } from './Look.ts';
import { MaskLook } from './MaskLook.ts';
import { SkeletonLook } from './SkeletonLook.ts';
import { SpriteLook } from './SpriteLook.ts';
import { StreakLook } from './StreakLook.ts';

/**
 * The first match wins and `instanceof` takes subclasses too, so a subclass with its own look must
 * stand before its parent.
 */
const looks: [AbstractComponentClass<Component>, new (component: never, container: Container) => Look][] = [
  [Sprite, SpriteLook],
  [Label, LabelLook],
  [Skeleton, SkeletonLook],
  [Graphics, GraphicsLook],
  [Mask, MaskLook],
  [Streak, StreakLook],
];

/** Nothing for components that aren't drawn. `container` is the one of their node. */
export function lookFor(component: Component, container: Container): Look | null {
  const found = looks.find(([type]) => component instanceof type);
  return found ? new found[1](component as never, container) : null;
}
