import type { Brush, Picture } from '../../engine/picture';
import { dice, INK, mix } from '../brush';
import { picture } from '../kit/base';
import { cloud, river, road, through } from '../scenery/nature';
import { outdoors } from '../scenery/outdoors';
import { flat, gradual, type Scenery, type SceneryLayer, wide } from '../scenery/stage';
import type { Thing } from '../scenery/things';
import { type LandLook, looks } from './looks';
import { LAND, roadOf } from './roads';

export { CITY, LAND, lampsOf } from './roads';

const SEA = 9;

/** The way through the land; at sea it is a trail of light. */
function way(scene: string, chapter: number): SceneryLayer {
  const points = roadOf(chapter).map(([x, y]) => [x - LAND.width / 2, y] as const);
  const paint = (brush: Brush) => {
    if (chapter !== SEA) return road(brush, points, 26);
    brush.lineCap = 'round';
    for (const [width, colour] of [
      [30, 'rgba(255,226,150,0.16)'],
      [14, 'rgba(255,240,190,0.3)'],
      [4, 'rgba(255,250,224,0.85)'],
    ] as const) {
      brush.beginPath();
      through(brush, points);
      brush.lineWidth = width;
      brush.strokeStyle = colour;
      if (width === 4) brush.setLineDash([0.1, 14]);
      brush.stroke();
    }
  };
  return wide(scene, 'way', paint, { night: isNight(chapter) }, 300, 320);
}
const isNight = (chapter: number): boolean => {
  const { air } = looks[Math.min(chapter, looks.length) - 1];
  return typeof air === 'object' && air.night === true;
};

/** The stream at the foot of the land. */
function stream(scene: string, night: boolean): SceneryLayer {
  const edge = 832;
  const bends = [
    [-edge - 20, 668],
    [-420, 642],
    [-60, 664],
    [320, 640],
    [edge + 20, 662],
  ] as const;
  return wide(scene, 'stream', (brush) => river(brush, `${scene}stream`, bends, 76), { night }, 580, 140);
}

const CLEAR = 46;
/** Small things all over the ground, but neither on the road nor among the houses. */
function scattered(seed: string, { scatter, things = [], stream }: LandLook, chapter: number): Thing[] {
  const roll = dice(`${seed}scatter`);
  const taken = [...roadOf(chapter), ...things.map(([, x, y]) => [x + LAND.width / 2, y] as const)];
  const result: Thing[] = [];
  for (let i = 0; i < 90 && result.length < 26 && scatter.length; i++) {
    const [x, y] = [20 + roll() * 1240, 350 + roll() * (stream ? 250 : 330)];
    if (taken.some(([tx, ty]) => Math.abs(tx - x) < CLEAR * 1.3 && Math.abs(ty - y) < CLEAR)) continue;
    const [kind, size, tone] = scatter[Math.floor(roll() * scatter.length)];
    taken.push([x, y]);
    result.push([kind, x - LAND.width / 2, y, size * (0.6 + ((y - 350) / 370) * 0.6), tone]);
  }
  return result;
}

/** No lamp may burn there but the regent's own. */
function curfew({ back = [], ...look }: LandLook): LandLook {
  const palace = back.filter(([kind]) => kind === 'palace');
  const houses = back.filter(([kind]) => kind !== 'palace');
  return { ...look, lanterns: false, back: palace, asleep: [...houses, ...(look.things ?? [])], things: [] };
}

/** A land of the campaign with its sky and light. The last city has a second picture, with light in all of its windows. */
export function landScenery(chapter: number): Scenery {
  const at = Math.max(1, Math.min(looks.length + 1, chapter));
  const scene = `land${at}`;
  const land = Math.min(at, looks.length);
  const look = looks[land - 1];
  const things = [...(look.things ?? []), ...scattered(`land${land}`, look, land)].sort(([, , a], [, , b]) => a - b);
  const full = { ...look, things };
  const scenery = outdoors(scene, at === looks.length ? curfew(full) : full);
  // The road lies on the ground, before the city and under whatever stands beside it; nothing covers the foot of the land.
  const layers = scenery.layers.filter(({ name }) => name !== 'front' && name !== 'light');
  const ground = layers.findIndex(({ name }) => name === 'ground');
  return {
    ...scenery,
    layers: layers.toSpliced(ground + 1, 0, ...(look.stream ? [stream(scene, isNight(at))] : []), way(scene, at)),
  };
}
/** The whole land as one picture, or as much of its middle as the size shows. */
export const landPicture = (chapter: number, width = LAND.width, height = LAND.height): Picture =>
  flat(landScenery(chapter), width, height);

const onMap = new Map<number, Picture>();
/** The land on the map, painted bit by bit. The map asks for it each frame. */
export function landOnMap(chapter: number): Picture {
  const known = onMap.get(chapter) ?? gradual(landScenery(chapter), LAND.width, LAND.height);
  onMap.set(chapter, known);
  return known;
}

// ---- lamps and clouds

type LampState = 'won' | 'next' | 'locked';
const lamps: Record<LampState, readonly [paper: string, light: string]> = {
  won: ['#FFD070', 'rgba(255,190,80,0.55)'],
  next: ['#F0603C', 'rgba(255,110,60,0.6)'],
  locked: ['#A8A090', 'rgba(0,0,0,0)'],
};

/** One of the ten lamps beside a road: it tells whether its level has been won. */
export const lampPicture = (state: LampState): Picture =>
  picture(`roadlamp/${state}`, 44, 70, (brush) => {
    const [paper, light] = lamps[state];
    const glow = brush.createRadialGradient(22, 20, 2, 22, 20, 22);
    glow.addColorStop(0, light);
    glow.addColorStop(1, 'rgba(255,190,80,0)');
    brush.fillStyle = glow;
    brush.fillRect(0, 0, 44, 44);
    brush.strokeStyle = INK;
    brush.lineWidth = 1.4;
    brush.fillStyle = '#6A2A1C';
    brush.fillRect(20, 30, 4, 36);
    brush.strokeRect(20, 30, 4, 36);
    brush.beginPath();
    brush.ellipse(22, 20, 9, 11, 0, 0, Math.PI * 2);
    brush.fillStyle = paper;
    brush.fill();
    brush.stroke();
    brush.fillStyle = mix(paper, INK, 0.5);
    brush.fillRect(16, 7, 12, 3);
    brush.fillRect(16, 30, 12, 3);
  });

const CLOUD = { fill: '#F6EAD0', line: '#C0A070', opacity: 1 };
function bank(brush: Brush, seed: string, width: number, height: number, step: number): void {
  for (let y = height + 30; y > 0; y -= step)
    for (let x = -60; x < width + 60; x += 170) cloud(brush, `${seed}${x}/${y}`, x + (y % (2 * step) ? 80 : 0), y, 230, CLOUD);
}

/** Scroll clouds over a land that nobody has reached yet. */
export const closedLand = (): Picture =>
  picture('closedland', LAND.width / 2, LAND.height / 2, (brush) => {
    brush.fillStyle = '#EBDCB8';
    brush.fillRect(0, 0, LAND.width / 2, LAND.height / 2);
    brush.scale(0.5, 0.5);
    bank(brush, 'closed', LAND.width, LAND.height, 74);
  });
/** Clouds that part two lands, so thick that their skies never meet. */
export const seam = (upright: boolean): Picture => {
  const [width, height] = upright ? [300, LAND.height + 120] : [LAND.width + 120, 190];
  return picture(`seam/${upright}`, width, height, (brush) => {
    // Clouds are thin at their feet: the haze behind them covers the edge itself.
    const across = upright ? width : height;
    const haze = brush.createLinearGradient(0, 0, upright ? across : 0, upright ? 0 : across);
    for (const [at, thick] of [
      [0.12, 0],
      [0.42, 1],
      [0.58, 1],
      [0.88, 0],
    ] as const)
      haze.addColorStop(at, `rgba(240,227,198,${thick})`);
    brush.fillStyle = haze;
    brush.fillRect(0, 0, width, height);
    const step = upright ? 46 : 92;
    const count = Math.ceil((upright ? height : width) / step) + 1;
    for (let i = 0; i < count; i++) {
      const along = 30 + i * step;
      const sway = Math.sin(i * 1.9);
      const [x, y] = upright ? [width / 2 + sway * 52, along] : [along, height * 0.66 + sway * 22];
      cloud(brush, `seam${upright}${i}`, x, y, upright ? 190 : 170, CLOUD);
    }
  });
};
