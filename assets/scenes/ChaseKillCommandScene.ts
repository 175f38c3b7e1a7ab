/*
 * Puts together the hunt: the wanted killer with his poster and life bar in the middle, the ways
 * to search and summon at the foot, the shared awards at the left and the overlord's tower above
 * them. Four helpers build these parts and hang a component on three of them, while the tower's
 * pieces go straight to the scene component. The scene function moves the figure into the scenery,
 * hangs the mark button on the life bar and hands the parts over to chasekillcommandscene.
 */
import { emblem } from '../../src/art/emblem';
import { cardPicture, currencyBar, medalPicture, sealPicture, signMedal, starPicture } from '../../src/art/kit';
import { sceneryFor } from '../../src/art/scenery';
import { redMoon } from '../../src/art/scenery/rooftops';
import { itemCell, playerHead } from '../../src/common/cells';
import { characterfullbody } from '../../src/common/characterfullbody';
import { getTips } from '../../src/data/configdata';
import { Align, type Node } from '../../src/engine';
import {
  atFoot,
  button,
  group,
  image,
  label,
  pictureButton,
  pin,
  progressBar,
  row,
  sceneRoot,
  scrollList,
  titleSign,
} from '../../src/kit';
import { chasekillcommandscene } from '../../src/league/hunt/chasekillcommandscene';
import { killercalls } from '../../src/league/hunt/killercalls';
import { overlordshare } from '../../src/league/hunt/overlordshare';
import { wantedkiller } from '../../src/league/hunt/wantedkiller';
import { scenerybehind } from '../../src/shell/backdrop';
import { medal } from '../prefabs/mainscene/medal';

const POSTER = { x: 456, y: 62, width: 228, height: 268 };
const SHARE = { x: -456, y: 46, width: 236, height: 300 };
/**
 * Height of the buttons along the foot, from which the signs above them are measured too.
 */
const FOOT = -296;
/**
 * How far the ways at both edges stand from the middle: summon at -496, search at 496.
 */
const SIDE = 496;

/** Whom the office looks for, as its posters have him. */
function wanted() {
  const title = { type: 'title', size: 50, y: 84 } as const;
  // The same title, 3 to the right and 3 lower. It precedes lblTitle in the poster and so lies
  // beneath it; whoever changes the title's text has to change both.
  const lblTitleShadow = label({ ...title, name: 'lblTitleShadow', x: 3, y: 81 });
  const lblTitle = label({ ...title, name: 'lblTitle' });
  // All three are made as lit stars, and wantedkiller gets their nodes as a list.
  const stars = [1, 2, 3].map(() => image(starPicture(true, 28), { name: 'equipstar' }).node);
  const line = (name: string, y: number, size: number) => label({ name, type: 'heading', size, y, width: 204 });
  const lblName = line('lblName', 2, 25);
  const lblLevel = label({ name: 'lblLevel', type: 'number', size: 21, y: -32, width: 204 });
  const lblFinder = label({ name: 'lblFinder', type: 'note', size: 19, y: -66, width: 204, style: { shortens: true } });
  const lblLife = label({ name: 'lblLife', type: 'number', size: 22, color: '#B8391C', y: -100, width: 204 });
  const bar = progressBar('red', { width: 372, height: 26, text: true });
  const fallen = image(sealPicture('胜', 120), { name: 'fallen', x: 130, y: 60, angle: -12 }).node;
  const poster = group(
    { name: 'poster', ...POSTER },
    image(cardPicture('normal', POSTER.width, POSTER.height)),
    ...[lblTitleShadow, lblTitle, row({ name: 'stars', gap: 4, y: 40 }, ...stars), lblName, lblLevel, lblFinder, lblLife],
    image(sealPicture('缉', 46), { x: 92, y: -112, angle: -8 }),
  );
  // Life is a group of its own because it is pinned apart from the poster, and because the scene
  // later adds a button to it.
  const life = group({ name: 'life', width: 440, height: 56 }, bar);
  pin(life, { middle: 238 });
  const info = group({ name: 'info' }, fallen, life, poster);
  // Left out of the node below on purpose of layering: it is returned by itself and becomes a
  // child of the scenery, while wantedkiller still holds its component.
  const figure = group({ name: 'figure', y: -202, scale: 1.15 }).with(characterfullbody);
  // The bar has a label to pass on as lblHp only because it was made with text: true.
  const node = group({ name: 'wanted' }, info).with(wantedkiller, {
    ...{ figure: figure.getComponent(characterfullbody)!, info, poster, bar, lblHp: bar.label!, lblTitle, lblTitleShadow },
    ...{ stars, lblName, lblLevel, lblFinder, lblLife, fallen },
  });
  return { node, figure, life };
}

function calls() {
  // Both ways share size and height, FOOT + 8 = -288, and differ only in name, sign, tip and side.
  const way = (name: string, sign: string, tip: string, x: number) =>
    medal(name, { pictures: [emblem(sign)], tip, side: 88, size: 22, x, y: FOOT + 8 });
  const [search, summon] = [way('btnSearchFor', 'eye', 'search', SIDE), way('btnSummon', '52', 'summon', -SIDE)];
  // Relies on medal() giving its node a child named "face"; without one this throws while the
  // scene is being built.
  const looks = (node: Node) => node.getChild('face')!.children;
  const lblSearch = label({ name: 'lblSearch', type: 'scenery', size: 21, x: SIDE, y: FOOT + 74 });
  const lblStrings = label({ name: 'lblStrings', type: 'number', size: 22, color: '#FFF0CC', x: 16 });
  const strings = group(
    { name: 'strings', x: -SIDE, y: FOOT + 92 },
    image(currencyBar(96, 32)),
    image(emblem('52'), { x: -28, width: 30, height: 30 }),
    lblStrings,
  );
  const head = playerHead({ size: 88 });
  // Taps mean the way on which he waits.
  head.touch.active = false;
  const bar = progressBar('red', { width: 92, height: 18, y: 55, text: true });
  // Hidden at first. It has no place of its own here, so it lies in the middle until it is moved
  // to one of the two ways.
  const own = group({ name: 'own', active: false }, head, bar);
  return group({ name: 'calls' }, search, summon, lblSearch, strings, own).with(killercalls, {
    ...{ search: search.getComponent('Button')!, summon: summon.getComponent('Button')! },
    ...{ searchlooks: looks(search), summonlooks: looks(summon), lblSearch, lblStrings, own, head, bar, lblOwn: bar.label! },
  });
}

function share() {
  // Two cells of 88 and a gap of 6 take 182 of the 196, so a larger cell or gap has little room
  // before the second column no longer fits.
  const awards = scrollList({
    name: 'awards',
    width: 196,
    height: 184,
    y: 14,
    kind: 'grid',
    perLine: 2,
    gap: 6,
    bar: false,
    cell: () => itemCell({ size: 88 }).node,
  });
  const btnGet = button('btnGet', { kind: 'jade', tip: 'getlab', width: 170, height: 56, size: 22, y: -112 });
  // Stands at the same height as btnGet and would overlap it, so only one of the two can be shown
  // at a time. Both go to overlordshare.
  const rule = label({ name: 'rule', type: 'note', size: 20, text: '出过手的，人人有份', y: -112, width: 204 }).node;
  return group(
    { name: 'share', ...SHARE },
    image(cardPicture('normal', SHARE.width, SHARE.height)),
    label({ type: 'heading', size: 23, tip: 'killsuccess', y: 124 }),
    awards,
    btnGet,
    rule,
  ).with(overlordshare, { awards, btnGet, rule });
}

/** The tower at the left is his; his sign lights up when enough killers have fallen. */
function overlord() {
  const sign = (name: string, picture: string) => image(emblem(picture), { name, width: 60, height: 60, y: 2 });
  // Both signs lie on the same spot. The pair keeps its order, asleep first and awake second, when
  // it is handed on as overlordlooks.
  const looks = [sign('asleep', 'mask_3'), sign('awake', 'mask_1')] as const;
  const killvalue = progressBar('gold', { name: 'killvalue', width: 136, height: 20, y: -88 });
  const lblKillValue = label({ name: 'lblKillValue', type: 'scenery', size: 21, y: -112 });
  const words = label({ type: 'scenery', size: 23, text: '霸主', y: -60 });
  const way = pictureButton('btnOverload', medalPicture('red', 100), {}, ...looks, words);
  // The bar and its number are siblings of the button, not part of its face, so they stay outside
  // what the button draws.
  const node = group({ name: 'overlord', x: -SIDE + 6, y: 76 }, way, killvalue, lblKillValue);
  return { overlord: node, overlordlooks: [looks[0].node, looks[1].node] as const, killvalue, lblKillValue };
}

const arrow = (name: string, sign: 'left' | 'right', x: number) => {
  const { node } = pictureButton(name, signMedal(sign, 60, 'wood'), { x, y: 30 });
  return node;
};

export default () => {
  const roofs = scenerybehind(sceneryFor('ChaseKillCommandScene'));
  // The four are built before the scenery is completed, since the figure from wanted() has to go
  // into it.
  const [prey, ways, gains, master] = [wanted(), calls(), share(), overlord()];
  // The moon hangs behind the hills, and whoever is hunted stands on the ridge, however large the screen shows them.
  const redmoon = image(redMoon(), { name: 'redmoon', y: 74, active: false }).node;
  // Index 1 puts the moon right after the scenery's first child and before the rest, which then
  // covers its lower part. Adding or removing a first layer of the scenery would shift what the
  // moon is behind.
  roofs.insertChild(redmoon, 1);
  // Added last, so the figure stands before the other layers of the scenery and yet behind
  // everything else in the scene.
  roofs.addChild(prey.figure);
  const leftArrow = arrow('leftArrow', 'left', -278);
  const rightArrow = arrow('rightArrow', 'right', 278);
  const btnExclamationMark = medal('btnExclamationMark', { pictures: [emblem('record')], side: 54, x: 224 });
  // As a child of the life bar it moves and hides with it. The bar ends at 372 / 2 = 186, and the
  // mark of side 54 begins at 224 - 27 = 197.
  prey.life.addChild(btnExclamationMark);
  const btnChallenge = button('btnChallenge', { tip: 'challenge_', width: 236, height: 68, size: 27, y: FOOT });
  const lblStrength = label({ name: 'lblStrength', type: 'number', size: 23, color: '#FFF0CC', x: 14, width: 106 });
  const strength = group(
    { name: 'strength', x: -208, y: FOOT },
    image(currencyBar(156, 38)),
    image(emblem('sword_0'), { x: -57, width: 32, height: 32 }),
    lblStrength,
  );
  const btnClose = pictureButton('btnClose', signMedal('left', 58, 'wood')).node;
  btnClose.addComponent(Align).set({ left: 13, top: 13 });
  const title = group({ name: 'title', width: 176, height: 58 }, titleSign(getTips('darkshadowpavilion'), { scale: 0.76 }));
  // The back button takes 13 to 71 from the left edge, so the sign begins 7 beyond it.
  title.addComponent(Align).set({ left: 78, top: 13 });
  const btnHelp = pictureButton('btnHelp', signMedal('help', 54)).node;
  btnHelp.addComponent(Align).set({ right: 15, top: 15 });
  const btnRankList = medal('btnRankList', { pictures: [emblem('rank')], tip: 'ranklist', side: 64, size: 21 });
  // The help button takes 15 to 69 from the right edge, which leaves 17 between the two.
  btnRankList.addComponent(Align).set({ right: 86, top: 10 });
  // Later children lie over earlier ones, so the buttons at the edges come last.
  return sceneRoot(
    roofs,
    prey.node,
    leftArrow,
    rightArrow,
    master.overlord,
    gains,
    atFoot(ways, btnChallenge, strength),
    btnClose,
    title,
    btnHelp,
    btnRankList,
  ).with(chasekillcommandscene, {
    wanted: prey.node.getComponent(wantedkiller)!,
    calls: ways.getComponent(killercalls)!,
    share: gains.getComponent(overlordshare)!,
    ...{ redmoon, leftArrow, rightArrow, btnExclamationMark, btnRankList, btnChallenge, strength, lblStrength },
    ...master,
  });
};
