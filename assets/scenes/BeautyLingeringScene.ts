/*
 * Builds a small stage with boards, two posts, a lintel and a curtain, on which a beauty is shown
 * with her name below. The curtain is a player with two clips, which the scene component receives
 * ready to run. That component also gets a function for making talk bubbles, so none is built in
 * advance.
 */
import { nameBoard, shade } from '../../src/art/kit';
import { BOARDS, LINTEL, lakeBoards, lakeLintel, lakePost, POST } from '../../src/art/lakestage';
import { sceneryFor } from '../../src/art/scenery';
import { lampGlow, stageCurtain } from '../../src/art/visits';
import { beautylingeringscene } from '../../src/beauties/talks/beautylingeringscene';
import { type Clip, ClipPlayer, type Key } from '../../src/engine';
import { EVERYWHERE, group, image, label, sceneRoot, wayBack } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';
import { talkitem } from '../../src/shell/widgets/talkitem';
import buildTalk from '../prefabs/beauty/touchtalkbox';

const HALF = { width: 312, height: 520 };
/** Drawn aside, as much of the curtain stays in sight. */
const ASIDE = 0.24;
const FEET = -272;

/** It closes on her bow, and opens again in the dark. */
const drawn: readonly Key[] = [
  [0, ASIDE, 'inout'],
  [0.9, 1],
  [3.2, 1],
  [3.3, ASIDE],
];
/** Closed just long enough for another dress. */
const brief: readonly Key[] = [
  [0, ASIDE, 'out'],
  [0.45, 1],
  [0.95, 1, 'in'],
  [1.4, ASIDE],
];
/**
 * Both halves follow the same keys; they mirror each other because they are anchored at opposite
 * outer edges.
 */
const drawing = (name: string, seconds: number, keys: readonly Key[]): Clip => ({
  name,
  seconds,
  tracks: [
    { path: 'left', property: 'scaleX', keys },
    { path: 'right', property: 'scaleX', keys },
  ],
});

function curtain(): ClipPlayer {
  // The left half hangs from x -312 and is 312 wide, so at full scale it ends at 0, where the
  // right half meets it. At 0.24 about 75 of each remains at the side.
  const half = (name: 'left' | 'right', x: number, anchor: number) => {
    const cloth = image(stageCurtain(name), { name, x, anchor: [anchor, 0.5], ...HALF });
    cloth.node.scaleX = ASIDE;
    return cloth;
  };
  const node = group({ name: 'spineNode', y: -8 }, half('left', -HALF.width, 0), half('right', HALF.width, 1));
  const player = node.addComponent(ClipPlayer);
  // A clip's length must cover its last key: the first ends at 3.3 within 3.4 seconds, the second
  // exactly at 1.4.
  player.clips = [drawing('chuanglian', 3.4, drawn), drawing('change', 1.4, brief)];
  return player;
}

export default () => {
  const beautypos = group({ name: 'beautypos', y: FEET, width: 460, height: 520, anchor: [0.5, 0] });
  const spineNode = curtain();
  const post = (x: number) => image(lakePost(), { ...POST, x, y: -10 });
  const namelab = label({ name: 'namelab', type: 'board', size: 27, x: 18 });
  const natureicon = image(null, { name: 'natureicon', x: -52, width: 46, height: 46 });
  const plate = group({ name: 'plate', y: -314 }, image(nameBoard(190, 48), { width: 190, height: 48 }), namelab, natureicon);
  const btnClose = wayBack('closebtn', { zIndex: 70 });
  // Covers everything but starts fully transparent. Its zIndex of 30 keeps it below the close
  // button at 70.
  const layer = image(shade(1), { name: 'layer', ...EVERYWHERE, opacity: 0, zIndex: 30 }).node;
  return sceneRoot(
    scenerybehind(sceneryFor('BeautyLingeringScene')),
    image(shade(0.16), EVERYWHERE),
    image(lampGlow(), { y: -20, scale: 1.5, additive: true }),
    image(lakeBoards(), { ...BOARDS, y: FEET - 8 }),
    beautypos,
    spineNode,
    post(-326),
    post(326),
    image(lakeLintel(), { ...LINTEL, y: 270 }),
    plate,
    layer,
    btnClose,
  ).with(beautylingeringscene, {
    beautypos,
    namelab,
    natureicon,
    btnClose,
    spineNode,
    layer,
    make: { talk: () => buildTalk().getComponent(talkitem)! },
  });
};
