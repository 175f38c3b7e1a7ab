/*
 * Simulates a shower of small particles and calls `touch` after each step that had any. Every
 * update first turns elapsed time into births, then ages, moves and fades the living ones. Playing
 * and stopping govern births alone; particles already in the air live out their time.
 */
import { Visual } from '../component';
import type { Picture } from '../picture';

export interface ParticleRules {
  /** Born per second, for `seconds` (0: as long as it plays). */
  rate: number;
  seconds: number;
  /** Each value is taken from its range, in design units, seconds and degrees. */
  life: readonly [number, number];
  speed: readonly [number, number];
  direction: readonly [number, number];
  scale: readonly [number, number];
  /**
   * Part of the birth scale reached at the end of life: born at 0.8 with 0.5 here, a particle ends
   * at 0.4.
   */
  endScale: number;
  spin: readonly [number, number];
  /** At birth. */
  angle: readonly [number, number];
  area: readonly [number, number];
  gravity: readonly [number, number];
  colors: readonly string[];
  additive: boolean;
}

interface Particle {
  x: number;
  y: number;
  angle: number;
  scale: number;
  opacity: number;
  color: string;
}

interface Moving extends Particle {
  vx: number;
  vy: number;
  spin: number;
  size: number;
  age: number;
  life: number;
}

/** Many small pictures that are born, fly and fade: petals, sparks, snow. */
export class Particles extends Visual {
  picture: Picture | null = null;
  rules: ParticleRules = {
    rate: 10,
    seconds: 0,
    life: [1, 2],
    speed: [40, 80],
    direction: [0, 360],
    scale: [0.6, 1],
    endScale: 1,
    spin: [-60, 60],
    angle: [0, 360],
    area: [0, 0],
    gravity: [0, 0],
    colors: ['#ffffff'],
    additive: false,
  };
  playing = true;
  readonly particles: Moving[] = [];
  private time = 0;
  /**
   * Births due but not yet made. At 10 a second, a frame of 0.016 adds 0.16, so the fraction must
   * carry over or nothing would ever be born.
   */
  private owed = 0;
  private seed = 12345;

  play(): void {
    this.playing = true;
    this.time = 0;
  }
  stop(): void {
    this.playing = false;
  }
  /** The same shower every time. */
  private between([low, high]: readonly [number, number]): number {
    // `Math.imul` keeps the low bits that an ordinary product would lose, and the mask keeps the
    // seed from going negative. Each draw moves the seed on, so adding or reordering draws changes
    // all values after it.
    this.seed = (Math.imul(this.seed, 1103515245) + 12345) & 0x7fffffff;
    return low + ((high - low) * this.seed) / 0x7fffffff;
  }

  override update(dt: number): void {
    const { rules, particles } = this;
    this.time += dt;
    if (rules.seconds > 0 && this.time > rules.seconds) this.playing = false;
    if (this.playing) this.owed += rules.rate * dt;
    for (; this.owed >= 1; this.owed--) {
      const direction = (this.between(rules.direction) * Math.PI) / 180;
      const speed = this.between(rules.speed);
      const size = this.between(rules.scale);
      const [w, h] = rules.area;
      // `between` can return its upper end, so the colour index stops 0.001 short of the length:
      // with three colours at most 2.999, which gives 2.
      particles.push({
        x: this.between([-w / 2, w / 2]),
        y: this.between([-h / 2, h / 2]),
        angle: this.between(rules.angle),
        scale: size,
        opacity: 0,
        color: rules.colors[Math.floor(this.between([0, rules.colors.length - 0.001]))],
        vx: Math.cos(direction) * speed,
        vy: Math.sin(direction) * speed,
        spin: this.between(rules.spin),
        size,
        age: 0,
        life: this.between(rules.life),
      });
    }
    // Leaves only if nothing lived at the start of the step; when the last particle dies below,
    // `touch` is still reached.
    if (!particles.length) return;
    // Runs backward because a dead particle's place is filled with the last one, which has then
    // already had its step. The order of the list isn't kept.
    for (let i = particles.length - 1; i >= 0; i--) {
      const p = particles[i];
      p.age += dt;
      if (p.age >= p.life) {
        particles[i] = particles[particles.length - 1];
        particles.pop();
        continue;
      }
      p.vx += rules.gravity[0] * dt;
      p.vy += rules.gravity[1] * dt;
      p.x += p.vx * dt;
      p.y += p.vy * dt;
      p.angle += p.spin * dt;
      const share = p.age / p.life;
      p.scale = p.size * (1 + (rules.endScale - 1) * share);
      // Fades in over the first sixth of life and out over the last third: a share of 0.1 gives
      // 0.6, 0.5 gives 1, 0.9 gives 0.3.
      p.opacity = Math.min(1, share * 6, (1 - share) * 3);
    }
    this.touch();
  }
}
