import { Component, registerComponent } from '../Component.ts';
import { machine } from '../machine.ts';
import type { Node } from '../Node.ts';

interface Particle {
  node: Node;
  vx: number;
  vy: number;
  spin: number;
}

/** Throws copies of its node's children in all directions, once each time it is shown. The children themselves stay hidden. */
export class Particles extends Component {
  static override readonly properties: readonly string[] = ['count', 'seconds', 'speed', 'gravity'];

  count = 30;
  /** How long they fly; they fade on the way. */
  seconds = 1.5;
  /** Of the fastest, in units a second. */
  speed = 700;
  /** Units a second, each second. */
  gravity = 900;
  private flying: Particle[] = [];
  private time = 0;
  private patterns: Node[] = [];

  override onLoad(): void {
    this.patterns = [...this.node.children];
    for (const pattern of this.patterns) pattern.active = false;
  }

  override onEnable(): void {
    this.play();
  }

  override onDisable(): void {
    this.clear();
  }

  /** Begins anew. */
  play(): void {
    this.clear();
    this.time = 0;
    if (!this.patterns.length) return;
    for (let i = 0; i < this.count; i++) {
      const node = this.patterns[i % this.patterns.length].clone();
      const way = machine.random() * 2 * Math.PI;
      const speed = this.speed * (0.3 + 0.7 * machine.random());
      this.flying.push({ node, vx: speed * Math.cos(way), vy: speed * Math.sin(way), spin: 720 * (machine.random() - 0.5) });
      this.node.addChild(node);
      node.active = true;
    }
  }

  override update(dt: number): void {
    this.time += dt;
    if (this.time >= this.seconds) this.clear();
    for (const particle of this.flying) {
      const { node, vx, spin } = particle;
      particle.vy -= this.gravity * dt;
      node.x += vx * dt;
      node.y += particle.vy * dt;
      node.angle += spin * dt;
      node.opacity = 255 * Math.min(1, 2 * (1 - this.time / this.seconds));
    }
  }

  private clear(): void {
    for (const { node } of this.flying) node.destroy();
    this.flying = [];
  }
}
registerComponent('Particles', Particles);
