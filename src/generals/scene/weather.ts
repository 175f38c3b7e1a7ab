/*
 * Sets up a particle emitter for one kind of air, chosen directly or through a home's entry. Each
 * call replaces picture, rules and height together, so one component can change from any air to
 * another.
 */
import { type Air, airborne, type HomeName, homes } from '../../art/limelight';
import { Component, type ParticleRules, Particles } from '../../engine';

type Flight = Partial<ParticleRules>;

/** How each thing flies: few of them, and slowly, so that nobody looks away from the general. */
const flights: Readonly<Record<Air, Flight>> = {
  lanterns: { rate: 0.7, life: [12, 18], speed: [12, 22], direction: [70, 110], scale: [0.4, 1], spin: [0, 0] },
  rain: { rate: 60, life: [0.9, 1.3], speed: [420, 560], direction: [262, 266], scale: [0.6, 1], spin: [0, 0] },
  snow: { rate: 7, life: [7, 10], speed: [40, 70], direction: [250, 280], scale: [0.3, 0.9], spin: [-20, 20] },
  spray: { rate: 5, life: [2, 4], speed: [20, 50], direction: [20, 60], scale: [0.3, 0.7], endScale: 0.4 },
  petals: { rate: 4, life: [8, 12], speed: [36, 60], direction: [200, 240], scale: [0.5, 1], spin: [-70, 70] },
  embers: { rate: 7, life: [3, 6], speed: [30, 70], direction: [70, 110], scale: [0.3, 0.9], endScale: 0.2 },
  sand: { rate: 9, life: [4, 7], speed: [60, 130], direction: [-8, 8], scale: [0.3, 0.8], spin: [0, 0] },
  mist: { rate: 0.5, life: [12, 16], speed: [8, 18], direction: [-10, 10], scale: [0.8, 1.6], spin: [0, 0] },
  fireflies: { rate: 3, life: [4, 7], speed: [8, 26], direction: [0, 360], scale: [0.4, 0.9], spin: [0, 0] },
  leaves: { rate: 2.4, life: [8, 12], speed: [36, 60], direction: [200, 250], scale: [0.5, 1], spin: [-80, 80] },
};
/** They come from above; everything else is born wherever it flies. */
const falling: readonly Air[] = ['snow', 'rain', 'petals', 'leaves'];
const [WIDTH, HEIGHT] = [1500, 480];

/** What is in the air of a land, or outside a window. */
export class weather extends Component {
  private get shower(): Particles {
    return this.getComponent(Particles)!;
  }
  show(home: HomeName): void {
    this.blow(homes[home].air);
  }
  /**
   * The defaults suit a whole stage; a smaller view passes its own size. For falling air the
   * height sets only how high the strip stands.
   */
  blow(air: Air, width = WIDTH, height = HEIGHT): void {
    const { shower } = this;
    const lit = air === 'embers' || air === 'fireflies' || air === 'lanterns';
    // Particles still flying are dropped, or they would live on under the next picture and rules.
    shower.particles.length = 0;
    shower.picture = airborne(air);
    // Later spreads win, so a flight overrides the defaults. Starting from fresh defaults matters
    // because flights are partial: spray's endScale of 0.4 would otherwise linger when petals
    // follow.
    shower.rules = {
      ...new Particles().rules,
      area: falling.includes(air) ? [width, 40] : [width, height],
      additive: lit,
      ...flights[air],
    };
    // Falling air is born in a strip 40 high, lifted to the top edge: height 480 gives y 240.
    // Other air resets y to 0, so an offset set on this node is lost.
    this.node.y = falling.includes(air) ? height / 2 : 0;
  }
}
