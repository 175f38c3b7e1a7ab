import { burst, glow, petal, ring, spark, sunburst } from '../art/effect/pieces';
import { airborne } from '../art/limelight';
import {
  type Action,
  call,
  delay,
  type FigureData,
  fadeIn,
  fadeTo,
  holdWhile,
  type Node,
  on,
  over,
  Particles,
  repeat,
  rotateBy,
  scaleTo,
  sequence,
  together,
} from '../engine';
import { group, image, type Place } from '../kit';

/** More seconds than any moment lasts. */
const END = 60;

/** Something great that happens to a player, second by second. Whoever is in a hurry sees how it ends. */
export class Moment {
  private readonly parts: Action[] = [];
  private playing: Action | null = null;
  private isHurried = false;

  /** `stage` carries the moment and nothing else: no action of its own is stopped with it. */
  constructor(private readonly stage: Node) {}

  /** After so many seconds, one after the other. */
  at(seconds: number, target: Node, ...actions: Action[]): this {
    this.parts.push(sequence(delay(seconds), ...actions.map((action) => on(target, action))));
    return this;
  }
  /** It begins once somebody can see it. */
  play(): void {
    const whole = together(...this.parts);
    const done = call(() => {
      this.playing = null;
    });
    this.isHurried = false;
    const isHidden = () => !this.isHurried && this.stage.parent?.inSight === false;
    this.playing = this.stage.runAction(sequence(holdWhile(isHidden), whole, done));
  }
  /** To its end at once; false when it was there already. */
  finish(): boolean {
    const { playing, stage } = this;
    if (!playing) return false;
    this.isHurried = true;
    stage.stopAction(playing);
    playing.step(stage, END);
    return true;
  }
}

// ---- the words that all moments use

/** Grows out of nothing, a little too far, and back. */
export const open = (seconds: number, size = 1): Action =>
  together(
    sequence(
      call((node) => {
        node.scale = 0.2 * size;
      }),
      scaleTo(seconds, size, size, 'backOut'),
    ),
    fadeIn(0.6 * seconds),
  );

/** Comes down like a seal; it lands after `LANDS` seconds. */
export const LANDS = 0.14;
export const stamp = (from: number, size = 1): Action =>
  together(
    fadeIn(0.06),
    sequence(
      call((node) => {
        node.scale = from * size;
      }),
      scaleTo(LANDS, 0.92 * size, 0.92 * size, 'quadIn'),
      scaleTo(0.11, size, size, 'quadOut'),
    ),
  );

/** Trembles, ever less, and ends where it stood. */
export const shake = (reach: number, seconds: number): Action =>
  over(seconds, (node) => {
    const { x, y } = node;
    return (share) => {
      const far = reach * (1 - share);
      node.setPosition(x + far * Math.sin(34 * share), y + far * Math.cos(27 * share));
    };
  });

const swell = (from: number, to: number, seconds: number): Action =>
  sequence(
    call((node) => {
      node.scale = from;
      node.opacity = 255;
    }),
    together(scaleTo(seconds, to, to, 'cubicOut'), sequence(delay(0.3 * seconds), fadeTo(0.7 * seconds, 0))),
  );

/** A flash, a star and a ring of light behind something new. */
export function blink(place: Place = {}): { node: Node; flash(size: number): Action } {
  const light = (picture: ReturnType<typeof glow>) => image(picture, { additive: true, opacity: 0 }).node;
  const [shine, star, circle] = [light(glow('gold')), light(burst('gold')), light(ring('gold'))];
  const node = group({ name: 'blink', ...place }, shine, star, circle);
  const flash = (size: number) =>
    together(
      on(shine, swell(0.4, 2 * size, 0.42)),
      on(star, swell(0.3, 1.25 * size, 0.34)),
      on(circle, swell(0.3, 1.9 * size, 0.5)),
    );
  return { node, flash };
}

/** Sparks, embers or petals that are thrown up once. */
export function scatter(count: number, kind: 'sparks' | 'embers' | 'petals', place: Place = {}): Node {
  const node = group({ name: 'scatter', ...place });
  const shower = node.addComponent(Particles);
  shower.picture = kind === 'petals' ? petal('rose') : spark(kind === 'embers' ? 'fire' : 'gold');
  shower.playing = false;
  Object.assign(shower.rules, {
    rate: count / 0.12,
    seconds: 0.12,
    life: [0.8, 1.5],
    speed: kind === 'embers' ? [80, 260] : [220, 520],
    direction: [20, 160],
    scale: kind === 'petals' ? [0.5, 1] : [0.3, 0.8],
    gravity: [0, kind === 'embers' ? 60 : -620],
    area: [60, 20],
    additive: kind !== 'petals',
  });
  return node;
}
export const shower = (): Action => call((node) => node.getComponent(Particles)?.play());

/** Rays that open and then turn for ever, slowly. */
export const rays = (place: Place = {}): Node =>
  image(sunburst('gold'), { name: 'rays', additive: true, opacity: 0, ...place }).node;
export const shine = (size: number, opacity = 150): Action =>
  together(
    sequence(
      call((node) => {
        node.scale = 0.2 * size;
        // On its own, for it never ends.
        node.stopAllActions();
        node.runAction(repeat(rotateBy(40, 360)));
      }),
      scaleTo(0.3, size, size, 'backOut'),
    ),
    fadeTo(0.3, opacity),
  );

/** Paper lanterns that rise over the whole screen, without end. */
export function skyLanterns(): Node {
  const node = group({ name: 'lanterns', y: -390 });
  const lights = node.addComponent(Particles);
  lights.picture = airborne('lanterns');
  lights.playing = false;
  Object.assign(lights.rules, {
    rate: 3.2,
    life: [4.5, 6],
    speed: [140, 170],
    direction: [87, 93],
    angle: [0, 0],
    spin: [0, 0],
    scale: [1, 2.2],
    area: [1240, 20],
  });
  return node;
}

// ---- shadows

/** The colour of a figure before the light, and seconds until it has its own. */
export const SHADOW = '#1C0A06';
export const COLOURS = 0.22;

/** A figure that lacks some of its parts: no halo behind a shadow, no blade at a wedding. */
export function without(data: FigureData, ...slots: string[]): FigureData {
  const lacks = new Set(slots);
  return { ...data, slots: data.slots.filter(({ name }) => !lacks.has(name)) };
}
