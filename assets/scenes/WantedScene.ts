/*
 * Builds the scene where posters are torn off three walls to draw generals. The table of walls
 * drives it: each entry becomes a hanging poster with its buttons and ticket count, and also a
 * paper for the tearing animation, drawn from the same words. Chest, hints and news ticker are
 * built by helpers that return their components. The default export stacks everything, with the
 * hidden animation layer on top, and gives the components to wantedscene.
 */
import { drawPoster, type PosterWords, tornPoster } from '../../src/art/draws/posters';
import { giftTag } from '../../src/art/draws/results';
import { recruitWall } from '../../src/art/draws/wall';
import { emblem } from '../../src/art/emblem';
import { closeMedal, currencyBar, ribbonPicture, sealPicture, shade, signMedal } from '../../src/art/kit';
import { getTips } from '../../src/data/configdata';
import { type Clip, ClipPlayer, Figure, type Node } from '../../src/engine';
import type { drawbutton } from '../../src/generals/draws/drawbutton';
import { drawnews } from '../../src/generals/draws/drawnews';
import { drawtips } from '../../src/generals/draws/drawtips';
import { privilegebox } from '../../src/generals/draws/privilegebox';
import { tearing } from '../../src/generals/draws/tearing';
import { wallposter } from '../../src/generals/draws/wallposter';
import { wantedscene } from '../../src/generals/draws/wantedscene';
import { EVERYWHERE, group, image, label, newsTicker, pictureButton, progressBar, sceneRoot, touchable } from '../../src/kit';
import {
  ITEMID_ADVANCED_WANTED,
  ITEMID_FRIENDSHIP_LOTTERY,
  ITEMID_PRIMARY_WANTED,
  LOTTERY_ADVANCED_WANTED,
  LOTTERY_FRIENDSHIP_POINT_WANTED,
  LOTTERY_PRIMARY_WANTED,
} from '../../src/proto';
import { scenerybehind } from '../../src/shell/backdrop';
import { drawButton } from '../prefabs/wantedscene/drawbutton';

const TEN = '撕十张';

/** What the poster of a wall says; letters from friends bear no office's seal. */
const wordsOf = (wall: number): PosterWords => {
  const isLetter = wall === LOTTERY_FRIENDSHIP_POINT_WANTED;
  return {
    title: getTips(`randomtitle${wall}`),
    about: getTips(`randomdesc${wall}`),
    left: isLetter ? '' : getTips('randomtips1'),
    right: isLetter ? '' : getTips('randomtips2'),
    office: isLetter ? '' : getTips('randomsign'),
  };
};

/**
 * What differs between the walls; wall() turns it into nodes, and paper() needs just the type.
 */
interface Wall {
  /**
   * Also the ending of the text keys in wordsOf and, less one, the index of the paper's name.
   */
  type: number;
  /**
   * Item that the wall's amount and icon stand for; it is set on the wallposter beside the type.
   */
  ticket: number;
  /** What the names of its parts begin with. */
  name: string;
  /** The sheet's place, and the buttons' height. */
  x: number;
  y: number;
  buttons: number;
  one: Parameters<typeof drawButton>[1];
  ten: Parameters<typeof drawButton>[1];
  /**
   * Whether a label for the free draw's time hangs under the single button.
   */
  timed: boolean;
}
/**
 * The order counts: the hanging walls and the torn papers are both mapped from this list, so the
 * same index means the same wall in each.
 */
const walls: readonly Wall[] = [
  {
    type: LOTTERY_PRIMARY_WANTED,
    ticket: ITEMID_PRIMARY_WANTED,
    name: 'Primary',
    x: -436,
    y: 30,
    buttons: -244,
    one: { x: -512, width: 158 },
    ten: { x: -342, width: 158 },
    timed: true,
  },
  {
    type: LOTTERY_ADVANCED_WANTED,
    ticket: ITEMID_ADVANCED_WANTED,
    name: 'Advance',
    x: 0,
    y: 38,
    buttons: -270,
    one: { x: -96, width: 180, kind: 'gold' },
    ten: { x: 98, width: 190, kind: 'red' },
    timed: true,
  },
  {
    type: LOTTERY_FRIENDSHIP_POINT_WANTED,
    ticket: ITEMID_FRIENDSHIP_LOTTERY,
    name: 'Coin',
    x: 436,
    y: 30,
    buttons: -244,
    one: { x: 344, width: 158 },
    ten: { x: 514, width: 158 },
    timed: false,
  },
];

/**
 * Assembles one wall around the poster's x, while the buttons bring their own. The group itself
 * stays at the origin, so all these numbers are places in the scene.
 */
function wall({ type, ticket, name, x, y, buttons, one: oneLook, ten: tenLook, timed }: Wall): wallposter {
  const sheet = image(drawPoster(type, wordsOf(type)), { name: `sheet${name}`, x, y }).node;
  const icon = image(null, { name: `icon${name}Amount`, x: -46, width: 36, height: 36 });
  const amount = label({ name: `lbl${name}Amount`, type: 'number', size: 23, x: 14, color: '#FFF0CC' });
  // The low anchor stretches the touch area upwards: of its 74, about 18 lie below the origin,
  // just enough for the bar's lower half of 17, and about 56 above it.
  const pill = group(
    { name: `pill${name}`, x, y: buttons + 57, width: 134, height: 74, anchor: [0.5, 0.24] },
    image(currencyBar(130, 34), { width: 130, height: 34 }),
    icon,
    amount,
  );
  const one: drawbutton = drawButton(`btn${name}Tear1`, { ...oneLook, y: buttons, tip: 'tear1piece' });
  const ten: drawbutton = drawButton(`btn${name}Tear10`, { ...tenLook, y: buttons, text: TEN });
  // Undefined for an untimed wall; the property is then left out below instead of being passed as
  // undefined. For the first wall the label stands at -244 - 50 = -294.
  const lblLastFreeTime = timed
    ? label({ name: `lblLastFreeTime${name}`, type: 'scenery', size: 21, x: one.node.x, y: buttons - 50 })
    : undefined;
  const node = group({ name: `wall${name}` }, sheet, pill, one, ten, lblLastFreeTime).with(wallposter, {
    sheet,
    amount,
    icon,
    one,
    ten,
    ...(lblLastFreeTime && { lblLastFreeTime }),
  });
  // Type and ticket are put on the finished component, so they are not there yet while with()
  // attaches it.
  const result = Object.assign(node.getComponent(wallposter)!, { type, ticket });
  touchable(pill, () => result.showItem());
  return result;
}

/**
 * The swings shrink from 9 degrees to 4 and end at 0.7 seconds. The clip lasts 1.6, so the chest
 * rests for 0.9 before the loop starts over.
 */
const shake: Clip = {
  name: 'shake',
  seconds: 1.6,
  loop: true,
  tracks: [
    {
      path: '',
      property: 'angle',
      keys: [
        [0, 0],
        [0.1, 9],
        [0.25, -9],
        [0.4, 6],
        [0.55, -4],
        [0.7, 0],
      ],
    },
  ],
};

function chest(): privilegebox {
  const boxpicnode = image(emblem('chest'), { name: 'boxpicnode', width: 92, height: 92, y: 24 }).node;
  // The clip is only handed over here; starting it is left to whoever holds boxpicnode.
  boxpicnode.addComponent(ClipPlayer).clips = [shake];
  const privilegeboxpbar = progressBar('gold', { width: 112, height: 16, y: -34 });
  const lab = label({ name: 'privilegeboxlab', type: 'number', size: 22, y: -58, color: '#FFF0CC', outline: true });
  // The bar gets a reference to the label, which nevertheless hangs in the group beside it and
  // keeps its own place there.
  privilegeboxpbar.label = lab;
  const node = group({ name: 'boxbtn', x: -216, y: -82, width: 116, height: 140 }, boxpicnode, privilegeboxpbar, lab);
  touchable(node);
  return node.with(privilegebox, { privilegeboxpbar, boxpicnode }).getComponent(privilegebox)!;
}

/**
 * Three hints that all start hidden: a seal, a ribbon with a time, and a gift tag. The component
 * gets the nodes to show and the labels to write.
 */
function tips(): drawtips {
  const doubletip = pictureButton('doubletip', sealPicture('礼', 76), { x: -140, y: 230, angle: -10, active: false }).node;
  const timelbl = label({ name: 'timelbl', type: 'board', size: 21, x: 56 });
  const tenssrtip = group(
    { name: 'tenssrtip', y: -160, active: false },
    image(ribbonPicture(300, 36), { width: 300, height: 36 }),
    label({ type: 'board', size: 21, x: -70, text: '十张必有SSR' }),
    timelbl,
  );
  // The const assertion keeps the type's name a literal, which would otherwise widen to a plain
  // string when spread into the label's options.
  const promise = { type: 'board', size: 21, y: 10, width: 174, lines: 2, style: { spacing: 0 } } as const;
  const lblBottonGiftTips_1 = label({ ...promise, name: 'lblBottonGiftTips_1' });
  const nodeBottonGiftTips = group(
    { name: 'nodeBottonGiftTips', x: 222, y: -112, active: false },
    image(giftTag(178)),
    lblBottonGiftTips_1,
  );
  return group({ name: 'tips' }, doubletip, tenssrtip, nodeBottonGiftTips)
    .with(drawtips, { doubletip, tenssrtip, timelbl, nodeBottonGiftTips, lblBottonGiftTips_1 })
    .getComponent(drawtips)!;
}

function news(): drawnews {
  const runhorselab = newsTicker({ width: 450, size: 21, color: '#FFF0CC' });
  // The bar is 490 wide and the ticker 450, so the text keeps 20 clear at either end.
  const runhorsebg = group(
    { name: 'runhorsebg', x: -320, y: 322, width: 490, height: 38 },
    image(currencyBar(490, 38), { width: 490, height: 38, opacity: 200 }),
    runhorselab,
  );
  return group({ name: 'news' }, runhorsebg).with(drawnews, { runhorsebg, runhorselab }).getComponent(drawnews)!;
}

/**
 * The torn counterpart of a sheet, hidden until the animation. The name is picked by type - 1, so
 * the types have to be 1, 2 and 3 in the order of these names; another value would leave the node
 * without one.
 */
function paper(type: number): Node {
  const node = group({ name: ['lowWantedPaper', 'highWantedPaper', 'coinWantedPaper'][type - 1], active: false });
  node.addComponent(Figure).data = tornPoster(type, wordsOf(type));
  return node.setAnchor(0.5, 0.5);
}

export default () => {
  const hung = walls.map(wall);
  const veil = image(shade(1), { name: 'veil', ...EVERYWHERE }).node;
  const papers = walls.map(({ type }) => paper(type));
  const nodeTouchArea = group({ name: 'nodeTouchArea', width: 420, height: 560 });
  // The layer is hidden at first, and its zIndex lifts it above its siblings. Inside, the veil
  // comes first so that the papers lie over it, and the touch area comes last, over both.
  const animationLayer = group({ name: 'animationLayer', active: false, zIndex: 1 }, veil, ...papers, nodeTouchArea);
  const medal = (name: string, picture: ReturnType<typeof closeMedal>, x: number) =>
    pictureButton(name, picture, { x, y: 322, width: 56, height: 56 });
  const costnode = group({ name: 'costnode', x: 300, y: 322 });
  const [box, tipsOfWall, ticker] = [chest(), tips(), news()];
  // The tip's markup is stripped because this label shows plain text. The match is lazy, so
  // '<b>Go</b>' becomes 'Go'; a greedy one would swallow the word as well.
  const gotoaltarbtn = group(
    { name: 'gotoaltarbtn', x: 546, y: -324, width: 170, height: 74 },
    label({ type: 'scenery', size: 22, text: getTips('gotoaltar').replace(/<.*?>/g, ''), color: '#FFE08A' }),
  );
  touchable(gotoaltarbtn);
  const node = sceneRoot(
    scenerybehind(recruitWall()),
    ...hung,
    box,
    tipsOfWall,
    ticker,
    costnode,
    label({ type: 'scenery', size: 21, tip: 'upgradeleveltip3', x: -480, y: -326 }),
    gotoaltarbtn,
    medal('btnHelp', signMedal('help', 52), 520),
    medal('btnClose', closeMedal(), 600),
    animationLayer.with(tearing, { veil, papers }),
  );
  // Attached in a second step because tearing is added to the layer only while the arguments of
  // sceneRoot are evaluated; before that, getComponent would find nothing.
  return node.with(wantedscene, {
    walls: hung,
    tearing: animationLayer.getComponent(tearing)!,
    box,
    tips: tipsOfWall,
    news: ticker,
    costnode,
    nodeTouchArea,
  });
};
