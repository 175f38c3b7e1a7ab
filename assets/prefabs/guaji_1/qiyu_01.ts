/*
 * Builds announcement boards that show one of several signs, depending on the clip that plays. A
 * sign gives its clip name to the clip itself, to its picture under medal and to its label under
 * words, so one name selects all three. Each clip fades the whole board in and out, swings the
 * medal into place and makes just its own sign visible. The default export adds four labels for
 * the letters of an event's name, which pveqiyuctrl receives.
 */
import { emblem } from '../../../src/art/emblem';
import { medalPicture, noticeBand } from '../../../src/art/kit';
import { pveqiyuctrl } from '../../../src/campaign/travel/pveqiyuctrl';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { group, image, label, type Part } from '../../../src/kit';
import { simpleani } from '../../../src/shell/widgets/simpleani';

/** One of the signs on a board, by the clip that shows it. */
interface Sign {
  /**
   * Has to be unique within a board, because it is also the child name that the opacity tracks
   * use.
   */
  readonly clip: string;
  readonly emblem: string;
  /** What it says by itself, by the key of the texts table. */
  readonly tip?: string;
  /** Insists: goes out and comes back three times. */
  readonly blinks?: boolean;
}

const SECONDS = 1.5;
/**
 * The seconds cover all the blinks together, so one blink takes 3 / 3 = 1 second.
 */
const BLINKS = { times: 3, seconds: 3 };
const LETTER = { size: 60, step: 74 };

function clipOf({ clip, blinks }: Sign, signs: readonly Sign[]): Clip {
  const seconds = blinks ? BLINKS.seconds : SECONDS;
  const beat = BLINKS.seconds / BLINKS.times;
  // For the second blink, i = 1, the keys are 0 at 1 second, 255 at 1.25 and 255 at 1.75; the
  // first key of the next blink brings it down to 0 at 2.
  const blinking = Array.from({ length: BLINKS.times }, (_, i) => [
    [i * beat, 0, 'out'] as const,
    [i * beat + 0.25, 255] as const,
    [(i + 1) * beat - 0.25, 255, 'in'] as const,
  ]).flat();
  // Without blinking the board is visible by 0.2 seconds and begins to fade at 1.25 of 1.5.
  const once = [
    [0, 0],
    [0.2, 255],
    [seconds - 0.25, 255, 'in'],
  ] as const;
  // Both variants leave out the last key, which is added here: opacity 0 at the very end, at 1.5
  // or 3 seconds. The empty path means the board itself. The tracks for the signs set all of them,
  // not only the one shown, so that nothing remains from a clip played before.
  return {
    name: clip,
    seconds,
    tracks: [
      { path: '', property: 'opacity', keys: [...(blinks ? blinking : once), [seconds, 0]] },
      {
        path: 'band',
        property: 'scaleX',
        keys: [
          [0, 0.3, 'out'],
          [0.25, 1],
        ],
      },
      {
        path: 'medal',
        property: 'scale',
        keys: [
          [0, 2, 'backout'],
          [0.35, 1],
        ],
      },
      {
        path: 'medal',
        property: 'angle',
        keys: [
          [0, 40, 'out'],
          [0.35, 0],
        ],
      },
      ...signs.flatMap((sign) =>
        ['medal', 'words'].map((part) => ({
          path: `${part}/${sign.clip}`,
          property: 'opacity' as const,
          keys: [[0, sign.clip === clip ? 255 : 0]] as const,
        })),
      ),
    ],
  };
}

/** A board across the map: a medal with a sign, and beside it words. */
export function announcement(name: string, signs: readonly Sign[], ...names: Part[]) {
  const medals = signs.map(({ clip, emblem: picture }) => image(emblem(picture), { name: clip, width: 74, height: 74, y: 2 }));
  const style = { type: 'title', size: LETTER.size, outline: true, anchor: [0, 0.5] } as const;
  // A sign without a tip still gets a label, so that the path words/clip exists for the tracks.
  const words = signs.map(({ clip, tip }) => label({ ...style, name: clip, tip }));
  const node = group(
    { name, width: 760, height: 130, y: 96 },
    image(noticeBand(760, 116), { name: 'band', width: 760, height: 116 }),
    group({ name: 'medal', x: -128 }, image(medalPicture('red', 116)), ...medals),
    group({ name: 'words', x: -52, y: 2 }, ...words),
    ...names,
  );
  const player = node.addComponent(ClipPlayer);
  // One clip for each sign, and each gets the full list because it must also hide the others.
  player.clips = signs.map((sign) => clipOf(sign, signs));
  node.addComponent(simpleani).bEndHide = true;
  return node;
}

/** Names the events that wait to be played. */
export default () => {
  // Letters stand 74 units apart, at -12, 62, 136 and 210, so a name has room for four of them.
  const namelab = [0, 1, 2, 3].map((i) =>
    label({ name: `name${i}`, type: 'title', size: LETTER.size, outline: true, x: LETTER.step * i - 12, y: 2 }),
  );
  // Position decides the clip name: swords is qiyu_01 and eye is qiyu_06. Inserting a sign in the
  // middle would shift the names after it.
  const signs = ['swords', 'heart', 'treasure', 'dice', 'jar', 'eye'].map((emblem, i) => ({ clip: `qiyu_0${i + 1}`, emblem }));
  return announcement('qiyu_01', signs, ...namelab).with(pveqiyuctrl, { namelab });
};
