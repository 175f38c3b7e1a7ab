/*
 * Builds a band with sparks and, above it, a group with a caption picture and a rolling number.
 * The clip lives on the band and moves only the band and its sparks, while powerctrl receives the
 * number, the caption nodes and one picture for each kind of gain.
 */
import { twinkle, wordArt } from '../../../../src/art/cells';
import { noticeBand } from '../../../../src/art/kit';
import { powerctrl } from '../../../../src/common/powerctrl';
import { ClipPlayer } from '../../../../src/engine';
import { group, image, rollingNumber } from '../../../../src/kit';

/**
 * Each caption ends in a plus sign, so the digits that follow read as a gain.
 */
const word = (text: string, colour?: string) => wordArt(`${text}+`, colour, 38);
const sparks = [-190, -110, 120, 200];

/** A band over the screen on which a gain rolls up. */
export default () => {
  // Shown at first and also handed to powerctrl, as one of its five frames.
  const frameBattlePower = word('战力');
  const artwordAllAssassins = image(wordArt('全体刺客', '#F6DFAE', 38), { name: 'artwordAllAssassins', x: -182, active: false });
  const artwordPower = image(frameBattlePower, { name: 'artwordPower', x: -44 });
  artwordPower.fits = true;
  // Anchored at its left edge, so a longer number grows to the right, away from the caption.
  const digits = rollingNumber({ x: 25, anchor: [0, 0.5] });
  const powerNode = group({ name: 'powerNode' }, artwordAllAssassins, artwordPower, digits);
  const band = group(
    { name: 'power_01' },
    image(noticeBand(560, 72), { name: 'band', width: 560, height: 72 }),
    ...sparks.map((x, i) => image(twinkle(), { name: `spark${i}`, x, y: i % 2 ? 24 : -22, opacity: 0, additive: true })),
  );
  const player = band.addComponent(ClipPlayer);
  // Sparks start 0.25 apart: the last, i = 3, lights from 0.95, peaks at 1.15 and is gone at 1.5,
  // within the 1.6 of the clip.
  player.clips = [
    {
      name: 'power',
      seconds: 1.6,
      tracks: [
        {
          path: 'band',
          property: 'scaleX',
          keys: [
            [0, 0.4, 'backout'],
            [0.35, 1],
          ],
        },
        ...sparks.map((_, i) => ({
          path: `spark${i}`,
          property: 'opacity' as const,
          keys: [
            [0.2 + i * 0.25, 0],
            [0.4 + i * 0.25, 255],
            [0.75 + i * 0.25, 0],
          ] as const,
        })),
      ],
    },
  ];
  return group({ name: 'power', width: 560, height: 72 }, band, powerNode).with(powerctrl, {
    digits,
    powerNode,
    artwordAllAssassins,
    artwordPower,
    frameBattlePower,
    frameAttack: word('攻击', '#F0743C'),
    frameInnerDef: word('内防', '#5AA8E4'),
    frameOuterDef: word('外防', '#6CC47C'),
    frameHP: word('气血', '#E8566A'),
  });
};
