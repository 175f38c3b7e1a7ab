/*
 * Builds the night peak contest screen, which holds two bodies in one place: the challenge with
 * both line-ups, the searching place and the own record, and the promotion bout with its five
 * rows. challenge() and promotion() each build a body and attach its own component, nightpeakduel
 * or nightpeakbout. The promotion body starts hidden, so the screen opens on the challenge. The
 * default export adds the season's time and the buttons, and hands both components to
 * nightpeakscene on the root.
 */
import { emblem } from '../../src/art/emblem';
import { currencyBar, noticeBand, ribbonPicture, signMedal, togglePicture } from '../../src/art/kit';
import { lacquerBoard } from '../../src/art/limelight';
import { GREAT_LANTERN, greatLantern } from '../../src/art/nightpeak';
import { sceneryFor } from '../../src/art/scenery';
import { nightpeakbout } from '../../src/contests/nightpeak/nightpeakbout';
import { nightpeakduel } from '../../src/contests/nightpeak/nightpeakduel';
import { nightpeaklineup } from '../../src/contests/nightpeak/nightpeaklineup';
import { nightpeakpromotionitem } from '../../src/contests/nightpeak/nightpeakpromotionitem';
import { nightpeakrankitem } from '../../src/contests/nightpeak/nightpeakrankitem';
import { nightpeakscene } from '../../src/contests/nightpeak/nightpeakscene';
import { nightpeakstaritem } from '../../src/contests/nightpeak/nightpeakstaritem';
import { getTips } from '../../src/data/configdata';
import { stage } from '../../src/engine';
import {
  atFoot,
  button,
  checkBox,
  group,
  image,
  label,
  pictureButton,
  pin,
  put,
  sceneRoot,
  touchable,
  wayBack,
} from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';
import { medal } from '../prefabs/mainscene/medal';
import buildLineup from '../prefabs/nightpeak/nightpeaklineup';
import buildRow from '../prefabs/nightpeak/nightpeakpromotionitem';
import buildBadge from '../prefabs/nightpeak/nightpeakrankitem';
import buildStars from '../prefabs/nightpeak/nightpeakstaritem';

/** Its word stands on the scenery. */
const SKIP = { type: 'scenery', size: 21, tip: 'skipbattle' } as const;

/** Wins in a row, on the lantern over the street. */
function streak() {
  // The only part of the lantern that changes, which is why it is returned beside the node.
  const winnum3 = label({ name: 'winnum3', type: 'title', size: 60, color: '#FFF6D0', y: 10, outline: true });
  const node = group(
    { name: 'streak', width: GREAT_LANTERN.width, height: GREAT_LANTERN.height },
    image(greatLantern()),
    winnum3,
  );
  pin(node, { top: 0 });
  return { node, winnum3 };
}

/** Grade and stars, the best of the season and of the day; a tap shows whose streaks are the longest. */
function ownGrade() {
  // The components are kept and not their nodes, because nightpeakduel gets them as parts; group()
  // accepts components as children too.
  const badge = buildBadge().getComponent(nightpeakrankitem)!;
  const stars = buildStars().getComponent(nightpeakstaritem)!;
  const scorenum = label({ name: 'scorenum', type: 'board', size: 22, x: 52, y: 36, width: 170 });
  // Returns the value first and the caption second. The callers rely on that order: index 0 is the
  // label that later receives the number.
  const line = (name: string, tip: string, y: number) => {
    // Shared by value and caption, so the two keep the same height, size and left alignment.
    const side = { type: 'board', size: 20, y, anchor: [0, 0.5], align: 'left' } as const;
    const value = label({ ...side, name, color: '#FFE08A', x: 70, width: 84 });
    return [value, label({ ...side, name: `${name}Caption`, text: `${getTips(tip)}：`, x: -66, width: 138 })] as const;
  };
  const [best, today] = [line('winnum1', 'bestrecordseason', 2), line('winnum2', 'todayrecord', -30)];
  const node = group(
    { name: 'rankBg', width: 314, height: 124 },
    image(lacquerBoard(314, 124), { width: 314, height: 124 }),
    group({ name: 'ranknode', x: -112, y: -6 }, badge),
    group({ name: 'starnode', x: 36, y: 36 }, stars),
    scorenum,
    ...best,
    ...today,
  );
  // A plain group with no button in it, so it has to be made touchable for the tap to arrive.
  touchable(node);
  return { node, badge, stars, scorenum, winnum1: best[0], winnum2: today[0] };
}

function challenge() {
  // Two separate builds, since one node can't stand on both sides.
  const [left, right] = [buildLineup().getComponent(nightpeaklineup)!, buildLineup().getComponent(nightpeaklineup)!];
  // Hidden at the start. searchnode stands almost at the same spot, 29 further in, and starts
  // empty; nightpeakduel gets both, so it can change between them.
  const petrightpos = group({ name: 'petrightpos', x: 359, y: -63, active: false }, right);
  const searchnode = group({ name: 'searchnode', x: 330, y: -20 });
  // Splits off the node, which has to be laid out here. The rest, badge, stars, scorenum, winnum1
  // and winnum2, is spread into the parts of nightpeakduel under those names, so renaming one in
  // ownGrade() changes what the component receives.
  const { node: own, ...grade } = ownGrade();
  const { node: lantern, winnum3 } = streak();
  const timestext = label({ name: 'timestext', type: 'board', size: 21, x: -14, width: 180 });
  const times = group(
    { name: 'times', y: 98, width: 250, height: 44 },
    image(currencyBar(250, 42), { width: 250, height: 42 }),
    timestext,
    pictureButton('addbtn', signMedal('plus', 50, 'gold'), { x: 116 }),
  );
  // Lies exactly over the unchecked picture at x -56, so showing or hiding this node is all it
  // takes to switch the look of the toggle.
  const checkmark = image(togglePicture(true), { name: 'checkmark', x: -56, active: false }).node;
  const togglefightauto = group(
    { name: 'togglefightauto', width: 156, height: 60 },
    image(togglePicture(false), { x: -56 }),
    checkmark,
    label({ type: 'scenery', size: 21, text: '自动挑战', x: 14 }),
  );
  const toggleSkipFight = checkBox('toggleSkipFight', { ...SKIP, x: -10, y: 34 });
  // This toggle is put together by hand and not by checkBox(), so it needs the touch area added;
  // its state is left to whoever holds checkmark.
  touchable(togglefightauto);
  pin(own, { left: 16, top: 78 });
  // The two choices stand at y 34 and -34 in one group, so a single pin keeps them together in the
  // corner.
  const choices = group({ name: 'choices', width: 156, height: 132 }, toggleSkipFight, put(togglefightauto, { y: -34 }));
  pin(choices, { left: 8, bottom: 100 });
  // On a small stage the left line-up stands 47 further in, at -312. This is read once while
  // building, so a later change of the stage size doesn't move it. The right line-up stays at 359
  // either way.
  const node = group(
    { name: 'challengebody', width: 1280, height: 720 },
    group({ name: 'petleftpos', x: stage.isSmall ? -312 : -359, y: -63 }, left),
    petrightpos,
    searchnode,
    ...[lantern, own, choices],
    atFoot(
      group({ name: 'gate', y: -290 }, times, button('btnpk', { tip: 'challenge_', width: 240, height: 74, size: 32, y: 12 })),
    ),
  );
  const parts = { left, right, petrightpos, searchnode, timestext, checkmark, winnum3, ...grade };
  // toggleSkipFight goes out beside the node, because nightpeakscene holds it and not
  // nightpeakduel.
  return { node: node.with(nightpeakduel, parts), toggleSkipFight };
}

function promotion() {
  // Five rows, 90 apart from top to bottom: the first stands at y 158, the last at -202. They
  // start hidden, so a row without data shows nothing until nightpeakbout activates it.
  const rows = [0, 1, 2, 3, 4].map((i) => {
    const item = buildRow();
    item.y = (2 - i) * 90 - 22;
    item.active = false;
    return item.getComponent(nightpeakpromotionitem)!;
  });
  const badge = buildBadge().getComponent(nightpeakrankitem)!;
  // A second box with the same wording as the one in challenge(), but this one belongs to
  // nightpeakbout.
  const toggleSkip = checkBox('toggleSkip', { ...SKIP, y: -104 });
  // Inactive from the start, because it lies over the challenge body and the two would otherwise
  // be seen together.
  return group(
    { name: 'promotionbody', active: false },
    group(
      { name: 'next', x: -430, y: -10 },
      image(ribbonPicture(170, 44), { width: 170, height: 44, y: 96 }),
      label({ type: 'board', size: 24, text: '晋升', y: 98 }),
      group({ name: 'ranknextnode', x: -32, scale: 1.7 }, badge),
      toggleSkip,
    ),
    group({ name: 'itemContent', x: 110 }, ...rows),
    group(
      { x: 110, y: 236 },
      image(noticeBand(620, 48), { width: 620, height: 48 }),
      label({ name: 'text5', type: 'board', size: 22, tip: 'nightpeaktip5', width: 580 }),
    ),
  ).with(nightpeakbout, { badge, rows, toggleSkip });
}

export default () => {
  const duel = challenge();
  const bout = promotion();
  const seasontext2 = label({ name: 'seasontext2', type: 'board', size: 21, x: 46 });
  const time = group(
    { name: 'time', width: 250, height: 44 },
    image(ribbonPicture(250, 42), { width: 250, height: 42 }),
    label({ name: 'seasontext1', type: 'board', size: 21, color: '#FFE08A', tip: 'remaintime', x: -60 }),
    seasontext2,
  );
  const nodeLevelPassFloatBox = group({ name: 'nodeLevelPassFloatBox', width: 70, height: 78, scale: 1.25 });
  const back = wayBack('btnClose');
  // Makes one of the medals in the upper right corner. `right` is the distance from the edge: with
  // a side of 62, the shop at 28 reaches 90 and the altar begins at 130.
  const way = (name: string, picture: string, tip: string, right: number) => {
    const node = medal(name, { pictures: [emblem(picture)], tip, side: 62, size: 19 });
    pin(node, { right, top: 12 });
    return node;
  };
  pin(time, { left: 92, top: 22 });
  // With its word beside it, when there is something to take.
  pin(nodeLevelPassFloatBox, { right: 142, top: 262 });
  // The scenery comes first and the bodies after it, so the time, the way back and the medals
  // added later stay on top of whichever body is shown.
  return sceneRoot(
    scenerybehind(sceneryFor('NightPeakScene')),
    duel.node,
    bout,
    ...[time, back, nodeLevelPassFloatBox],
    way('btnaltar', 'altar', 'altar', 130),
    way('btnShop', 'shop', 'exchangemarket', 28),
  ).with(nightpeakscene, {
    ...{ duel: duel.node.getComponent(nightpeakduel)!, toggleSkipFight: duel.toggleSkipFight },
    ...{ bout: bout.getComponent(nightpeakbout)!, seasontext2, nodeLevelPassFloatBox },
  });
};
