/**
 * The 2D engine. A `Scene` is a tree of nodes; what a node shows or does are its components. `scene.step(dt)` makes one frame:
 * timers and tweens move only then. Fingers come in through `scene.touches`, and all that depends on the machine, such as
 * files, sound and chance, through `machine`. A view draws what has changed; without one everything runs all the same.
 *
 *     const screen = instantiate(await bundle('game').prefab('prefab/Main'));
 *     scene.root.addChild(screen);
 *     await tween(screen).to(0.3, { opacity: 255 }).start();
 */

export { Change } from './Appearance.ts';
export * from './assets/bundles.ts';
export { type Files, Unreachable } from './assets/Files.ts';
export { pngSize } from './assets/png.ts';
export * from './assets/Texture.ts';
export * from './Clock.ts';
export * from './Component.ts';
export * from './components/Align.ts';
export * from './components/BlockInput.ts';
export * from './components/Button.ts';
export * from './components/Cover.ts';
export * from './components/Drawing.ts';
export * from './components/EditBox.ts';
export * from './components/Graphics.ts';
export * from './components/Label.ts';
export * from './components/Layout.ts';
export * from './components/Mask.ts';
export * from './components/PageView.ts';
export * from './components/Particles.ts';
export * from './components/Polygon.ts';
export * from './components/ScreenFit.ts';
export * from './components/ScrollView.ts';
export * from './components/Skeleton.ts';
export * from './components/Sprite.ts';
export * from './components/Streak.ts';
export * from './Emitter.ts';
export * from './easing.ts';
export * from './geometry.ts';
export { AppEvent, guarded, type HttpAnswer, type HttpRequest, type KeyValueStore, type Machine, machine, steadyNow } from './machine.ts';
export * from './Node.ts';
export type { ComponentData, NodeData } from './NodeData.ts';
export { NodePool } from './NodePool.ts';
export * from './prefab.ts';
export * from './Scene.ts';
export { SilentPlayer } from './SilentPlayer.ts';
export { atlasFrames, readAtlas } from './skeleton/atlas.ts';
export type { Pose } from './skeleton/Pose.ts';
export { SkeletonData } from './skeleton/SkeletonData.ts';
export type * from './sound.ts';
export { Touch, type TouchKind } from './Touches.ts';
export * from './Tween.ts';
export { unfailing } from './unfailing.ts';
