/*
 * Builds a shadow play in which a figure stands behind two curtains and three wooden signs offer
 * the answers. One clip player on the curtain holds two clips: `open` parts the halves slowly,
 * `light` has them apart at once and adds a flash. The figure and its names come from one stand
 * but are placed as separate nodes, so that the curtain can lie between them. Buttons and marks
 * share one order, and the same index picks an answer and its mark.
 */
import { spark } from '../../../src/art/effect/pieces';
import { rope } from '../../../src/art/games/knife';
import { audience, SHEET, SHUT, shadowBooth, sheetCurtain, signTassel } from '../../../src/art/games/shadow';
import { VIEW } from '../../../src/art/games/stage';
import { bubblePicture, closeMedal, signMedal } from '../../../src/art/kit';
import { halo } from '../../../src/art/map/travel';
import { guestStand } from '../../../src/campaign/games/gueststand';
import { playhouse } from '../../../src/campaign/games/playhouse';
import { pveeventpanel2 } from '../../../src/campaign/games/pveeventpanel2';
import { shower } from '../../../src/campaign/games/shower';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { add, button, image, label, window } from '../../../src/kit';

const SIGN = { x: 244, width: 372, height: 70 };
/** Middle of the sheet in the panel. */
const [X, Y] = [SHEET.x, VIEW.height / 2 - SHEET.top - SHEET.height / 2];
/** How far the curtains give way. */
const OPEN = SHUT - 48;

/**
 * The curtains stay shut for the first 0.35 seconds and have parted by 1.25. The single key on
 * `flash` puts out a light that the other clip may have left burning.
 */
const open: Clip = {
  name: 'open',
  seconds: 1.3,
  tracks: [
    {
      path: 'left',
      property: 'x',
      keys: [
        [0, 0],
        [0.35, 0, 'inout'],
        [1.25, -OPEN],
      ],
    },
    {
      path: 'right',
      property: 'x',
      keys: [
        [0, 0],
        [0.35, 0, 'inout'],
        [1.25, OPEN],
      ],
    },
    { path: 'flash', property: 'opacity', keys: [[0, 0]] },
  ],
};
/** Whoever answers before they have parted sees them fly aside. */
const light: Clip = {
  name: 'light',
  seconds: 0.9,
  tracks: [
    { path: 'left', property: 'x', keys: [[0, -OPEN]] },
    { path: 'right', property: 'x', keys: [[0, OPEN]] },
    {
      path: 'flash',
      property: 'opacity',
      keys: [
        [0, 255, 'out'],
        [0.9, 0],
      ],
    },
  ],
};

export default () => {
  const stand = guestStand({ x: X, y: Y - 172, scale: 1.52 }, { x: X, y: Y - SHEET.height / 2 - 18 });
  // The names `flash`, `left` and `right` are the paths used by the clips. The flash comes first
  // and is thus drawn behind the curtains.
  const curtain = window(
    { name: 'curtain', x: X, y: Y, width: SHEET.width, height: SHEET.height },
    image(halo(420, '#FFFBE0'), { name: 'flash', width: 700, height: 560, opacity: 0, additive: true }),
    image(sheetCurtain(), { name: 'left', anchor: [1, 0.5] }),
    image(sheetCurtain(), { name: 'right', anchor: [1, 0.5] }),
  );
  // Both curtains use the same picture with its anchor on the right edge. Mirroring turns that
  // into the left edge of this one, so the two meet at x 0, while its position still counts to the
  // right.
  curtain.getChild('right')!.scaleX = -1;
  const player = curtain.addComponent(ClipPlayer);
  player.clips = [open, light];
  const sparks = shower(
    spark('gold', 44),
    {
      rate: 90,
      seconds: 0.5,
      life: [0.7, 1.5],
      speed: [120, 380],
      direction: [20, 160],
      scale: [0.5, 1.1],
      gravity: [0, -300],
      area: [200, 60],
      additive: true,
    },
    { x: X, y: Y - 40 },
  );

  // The signs stand at y 46, -42 and -130. A step of 88 against a height of 70 leaves 18 between
  // them.
  const answers = [0, 1, 2].map((i) =>
    button(`btn${i + 1}`, { kind: 'wood', size: 27, width: SIGN.width, height: SIGN.height, x: SIGN.x, y: 46 - i * 88 }),
  );
  // Each mark starts inactive and without a picture; the check and the cross are handed to the
  // component in `marks`.
  const tipsyicon = answers.map((answer) => {
    const mark = image(null, { name: 'tipsyicon', x: SIGN.width / 2 - 36, width: 50, height: 50, active: false });
    add(answer, mark);
    return mark;
  });
  // A rope of 290 around y -16 runs from 129 to -161, which takes it past all three signs.
  const cords = [-1, 1].flatMap((side) => [
    image(rope(290), { name: 'cord', x: SIGN.x + side * 140, y: -16 }),
    image(signTassel(), { name: 'tassel', x: SIGN.x + side * 140, y: -190 }),
  ]);
  const explain = add(
    image(bubblePicture('none', 400, 92), { name: 'explain', x: 244, y: 142, width: 400, height: 92 }),
    label({ name: 'explainlbl', type: 'heading', size: 25, tip: 'pveevent2tip', width: 360 }),
  );
  // The stage order matters: the figure and the sparks come before the curtain and are hidden by
  // it, while the audience and the names come after it. A figure placed later would give the
  // answer away.
  return playhouse(
    'pveeventpanel2',
    {
      title: 'eventname6',
      stage: [
        image(shadowBooth(), { name: 'backdrop' }),
        stand.figure,
        sparks,
        curtain,
        image(audience(), { name: 'audience', x: X, y: -212 }),
        stand.names,
        ...cords,
      ],
    },
    explain,
    ...answers,
  ).with(pveeventpanel2, {
    guest: stand.guest,
    answers,
    tipsyicon,
    marks: { iconright: signMedal('check', 50, 'jade'), iconwrong: closeMedal(50) },
    curtain: player,
    sparks,
  });
};
