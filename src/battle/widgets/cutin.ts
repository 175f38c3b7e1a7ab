/*
 * Builds the node tree of a cut-in and the clips that move it. `cutin` lays out veil, bands,
 * flames, figure anchors, petals and letters, and `motion` turns each entry of the look's `clips`
 * into keyframes for them. The two are tied together only by node names, which the track paths
 * repeat, so a renamed node needs its track renamed too. The anchors and letters go to
 * `bigskillctrl`, which puts figures and text into them.
 */
import { FONT_BRUSH } from '../../art/brush';
import { flame, petal } from '../../art/effect/pieces';
import { BAND, type BandTone, cutinBand } from '../../art/fight';
import { shade } from '../../art/kit';
import { type Clip, ClipPlayer, type Node } from '../../engine';
import { EVERYWHERE, group, image, label, window } from '../../kit';
import { simpleani } from '../../shell/widgets/simpleani';
import { bigskillctrl } from './bigskillctrl';

/** The scene behind is dimmed by so much; wider than any screen. */
const VEIL = { ...EVERYWHERE, opacity: 120 };
const BAND_Y = -18;
/**
 * The band's slope as an angle in degrees, shared by flames, stage and name so that they run
 * parallel to it.
 */
const RISE = (Math.atan(BAND.slope / BAND.width) * 180) / Math.PI;
/** Figures stand far below the band's foot and are cut there. */
const STAGE = { height: 640, feet: -430, size: 3.78 };
const LETTERS = 6;
const PETALS = 12;
/** Burning along the band's foot, behind the name. */
const FLAMES = 18;

interface Cutin {
  readonly tone: BandTone;
  /** What flies along the band. */
  readonly petals: Parameters<typeof petal>[0];
  readonly burns?: boolean;
  /** Size and distance of the letters. */
  readonly size: number;
  readonly gap: number;
  /** Clips by their names: where each figure stands and where the name does. */
  readonly clips: Readonly<Record<string, { figures: readonly number[]; name: number }>>;
}

type Track = Clip['tracks'][number];
type Keys = Track['keys'];
const SECONDS = 1.6;
/**
 * From this second on everything moves out or fades; the span up to `SECONDS` is the exit.
 */
const LEAVE = 1.38;
const OUT = 900;

const track = (path: string, property: Track['property'], ...keys: Keys): Track => ({ path, property, keys });

/** Light comes from where the striker stands, or from between two. */
const focusOf = (figures: readonly number[]): number => (figures.length > 1 ? 0.5 : figures[0] < 0 ? 0.27 : 0.73);
/**
 * One band for each different light: clips with figures at the left, at the right and on both
 * sides need three, while two clips lit from the same side share one.
 */
const focuses = ({ clips }: Cutin): number[] => [...new Set(Object.values(clips).map(({ figures }) => focusOf(figures)))];

/**
 * Every clip addresses all bands, because the clips share one tree: the band whose light fits gets
 * opacity 255, the others 0. The first figure's side sets the direction in which band, name and
 * petals travel.
 */
function motion(name: string, { figures, name: middle }: Cutin['clips'][string], bands: readonly number[]): Clip {
  const way = figures[0] < 0 ? -1 : 1;
  return {
    name,
    seconds: SECONDS,
    tracks: [
      track('veil', 'opacity', [0, 0], [0.15, VEIL.opacity], [LEAVE, VEIL.opacity], [SECONDS, 0]),
      ...bands.flatMap((band) => [
        track(`band${band}`, 'x', [0, way * 1500, 'out'], [0.2, 0], [LEAVE, 0, 'in'], [SECONDS, -way * 1500]),
        track(`band${band}`, 'opacity', [0, band === focusOf(figures) ? 255 : 0]),
      ]),
      ...figures.flatMap((x, i) => {
        // Each figure enters from its own side and leaves across the other. One at -300 starts at
        // -1200, stands at -300 by 0.34 seconds, drifts to -274 and ends at 1140.
        const side = x < 0 ? -1 : 1;
        const path = `stage/upright/pos${i + 1}`;
        return [
          track(
            path,
            'x',
            [0.08, x + side * OUT, 'out'],
            [0.34, x],
            [LEAVE, x - side * 26, 'in'],
            [SECONDS, x - side * OUT * 1.6],
          ),
          // The anchor turns round with its figure; the second one looks to the left by itself.
          track(path, 'scaleX', [0, i ? STAGE.size : -side * STAGE.size]),
        ];
      }),
      track('flames', 'opacity', [0.2, 0], [0.4, 255], [LEAVE, 255], [SECONDS - 0.1, 0]),
      ...Array.from({ length: FLAMES }, (_, i) => {
        // Sizes are scattered by arithmetic instead of chance, so they are the same each time:
        // flame 0 gets 0.4, flame 1 gets 0.77, flame 2 gets 0.74.
        const size = 0.4 + ((i * 37) % 40) / 100;
        // Nine keys from 0.2 to 1.48 seconds swing between 1.12 and 0.9 of that size; `i + k` puts
        // neighbouring flames in opposite phase.
        const flicker = Array.from(
          { length: 9 },
          (_, k) => [0.2 + k * 0.16, size * ((i + k) % 2 ? 1.12 : 0.9), 'inout'] as const,
        );
        return track(`flames/flame${i}`, 'scaleY', [0.12, 0.1, 'out'], ...flicker);
      }),
      track('name', 'x', [0, middle], [0.4, middle], [LEAVE, middle + way * -20, 'in'], [SECONDS, middle - way * 1500]),
      ...Array.from({ length: LETTERS }, (_, i) => {
        // Letters land one after another: the first starts at 0.26 seconds, the sixth at 0.51 and
        // rests at 0.69, well before the exit.
        const start = 0.26 + i * 0.05;
        return [
          track(`name/letter${i}`, 'scale', [start, 2.2, 'in'], [start + 0.12, 0.94, 'out'], [start + 0.18, 1]),
          track(`name/letter${i}`, 'opacity', [start, 0], [start + 0.08, 255]),
        ];
      }).flat(),
      ...Array.from({ length: PETALS }, (_, i) => {
        // Spreads the petals without chance, x within -650 to 649 and y within -190 to 139; petal
        // 1 gets -343 and -59.
        const [x, y] = [((i * 307) % 1300) - 650, ((i * 131) % 330) - 190];
        return [
          track(`petals/petal${i}`, 'x', [0.1, x - way * 200], [SECONDS, x + way * 260]),
          track(`petals/petal${i}`, 'y', [0.1, y + 60], [SECONDS, y - 60]),
          track(`petals/petal${i}`, 'angle', [0, i * 40], [SECONDS, i * 40 + 300]),
          track(`petals/petal${i}`, 'opacity', [0.1, 0], [0.3, 230], [LEAVE, 230], [SECONDS, 0]),
        ];
      }).flat(),
    ],
  };
}

/** A cut-in of the kind that its look says; it plays one of its clips and returns to its pool. */
export function cutin(name: string, look: Cutin): Node {
  // Letters are centred as a row of six, at -2.5 to 2.5 gaps. Shorter names are placed within it
  // by `bigskillctrl`, which hides the labels left over.
  const skillnamelab = Array.from({ length: LETTERS }, (_, i) =>
    label({
      name: `letter${i}`,
      x: (i - (LETTERS - 1) / 2) * look.gap,
      size: look.size,
      color: '#E0F0F4',
      style: { font: FONT_BRUSH, outline: { color: '#0F2727', width: 3 }, shadow: { color: '#0F2727', x: 0, y: 3, blur: 12 } },
    }),
  );
  // There are two anchors even if a clip uses one. `bigskillctrl` scales a figure by 0.52 inside
  // its anchor, so it appears at about 1.97 of its own size.
  const posnode = [1, 2].map((i) => group({ name: `pos${i}`, y: STAGE.feet, scale: STAGE.size }));
  const foot = BAND_Y - (BAND.height - BAND.slope) / 2 + 10;
  // Turns back the tilt of the stage around it: the window's lower edge follows the band while the
  // figures stand straight.
  const upright = group({ name: 'upright', angle: -RISE, y: -foot }, ...posnode);
  const node = group(
    { name },
    image(shade(1), { name: 'veil', ...VEIL }),
    ...focuses(look).map((focus) => image(cutinBand(look.tone, focus), { name: `band${focus}`, y: BAND_Y })),
    group(
      { name: 'flames', y: foot, angle: RISE },
      ...Array.from({ length: look.burns ? FLAMES : 0 }, (_, i) =>
        image(flame('fire', i % 2 ? 1 : 0), { name: `flame${i}`, x: (i - FLAMES / 2) * 88, anchor: [0.5, 0], scale: 0.7 }),
      ),
    ),
    window({ name: 'stage', width: 1900, height: STAGE.height, anchor: [0.5, 0], y: foot, angle: RISE }, upright),
    group(
      { name: 'petals' },
      ...Array.from({ length: PETALS }, (_, i) => image(petal(look.petals), { name: `petal${i}`, scale: 0.8 + (i % 4) * 0.25 })),
    ),
    group({ name: 'name', y: -20, angle: RISE }, ...skillnamelab),
  );
  node.addComponent(ClipPlayer).clips = Object.entries(look.clips).map(([clip, places]) => motion(clip, places, focuses(look)));
  node.addComponent(simpleani);
  return node.with(bigskillctrl, { posnode, skillnamelab });
}
