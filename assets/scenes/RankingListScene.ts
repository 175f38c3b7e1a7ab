/*
 * Lays out the rankings: a menu of kinds, the figure being looked at with name and power, and a
 * panel with the list above the player's own numbers. The menu entries come from one helper that
 * pairs a button with a function to show it chosen or not. The visible parts are gathered in one
 * sheet over the hall, and rankinglistscene is given references to those that change. Only fixed
 * captions get their text here.
 */
import { drawerFront } from '../../src/art/career';
import { bubblePicture, closeMedal, nameBoard, panelPicture, signMedal } from '../../src/art/kit';
import { hall } from '../../src/art/scenery';
import { careerclassboard } from '../../src/career/careerclassboard';
import { characterfullbody } from '../../src/common/characterfullbody';
import { beautyKinds, mainKinds } from '../../src/contests/rankings/legacykinds';
import { type MenuEntry, rankinglistscene } from '../../src/contests/rankings/rankinglistscene';
import { getTips } from '../../src/data/configdata';
import { itemsheet } from '../../src/items/itemsheet';
import { group, image, label, listView, pictureButton, put, sceneRoot } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';
import buildClassBoard from '../prefabs/careerclassboard';
import buildRow, { ROW, valueSigns } from '../prefabs/ranking/rankinglistitem';

const SHEET = { width: 1256, height: 640 };
const MENU_X = -522;
const LIST = { x: 318, width: 610, height: 620 };
const FEET = -214;

/**
 * The returned show() changes picture and text colour together, so an entry never looks half
 * chosen. Both pictures are asked for at 210 by 76, which keeps the button's size through a
 * switch. The entry is built with the unchosen picture, but its text takes one of the two colours
 * only with the first show().
 */
function entry(name: string, first: string, y: number): MenuEntry {
  const text = label({ name: 'lblName', type: 'button', size: 22, text: getTips(first) + getTips('ranklist'), y: 2, width: 180 });
  const button = pictureButton(name, drawerFront(false, 210, 76), { y }, text);
  const show = (chosen: boolean) => {
    button.sprite!.picture = drawerFront(chosen, 210, 76);
    text.node.color = chosen ? '#FFF6D0' : '#F0C878';
  };
  return { button, show };
}

/** The menu at the left, whoever is looked at in the light of the hall, the list at the right. */
export default () => {
  const main = mainKinds.map(({ button, name }, i) => [button, entry(button, name, 160 - 116 * i)] as const);
  // These stand closer than the main entries, 84 apart in place of 116: 66, -18, -102 and so on.
  // They hang in a group of their own, so a single switch can show or hide them together.
  const beauties = beautyKinds.map(({ button, name }, i) => [button, entry(button, name, 66 - 84 * i)] as const);
  const beautyMenu = group({ name: 'nodeBeautyMenu' }, ...beauties.map(([, { button }]) => button));
  // The figure's name and power are measured from FEET, too: the name at -214 - 34 = -248 and the
  // power at -288, so they follow when FEET is moved.
  const body = group({ name: 'petnode', x: -196, y: FEET, scale: 1.42 }).with(characterfullbody);
  const classboard = put(buildClassBoard(), { x: -350, y: 190 });
  const lblName = label({ name: 'lblName', type: 'board', size: 22, x: -196, y: FEET - 34, width: 220 });
  const lblPower = label({ name: 'lblPower', type: 'scenery', size: 24, color: '#FFE08A', x: -184, y: FEET - 74, width: 120 });
  const powerIcon = image(null, { name: 'powerIcon', x: -262, y: FEET - 74, width: 36, height: 36 });
  const lblDialogContent = label({ name: 'lblDialogContent', size: 20, x: 6, y: 2, width: 210, lines: 3 });
  const nodeDialog = group(
    { name: 'nodeDialog', x: -122, y: 238, zIndex: 1 },
    image(bubblePicture('left', 250, 108), { width: 250, height: 108 }),
    lblDialogContent,
  );
  const ranks = listView({ name: 'ranks', x: LIST.x, y: 38, width: ROW.width + 4, height: 488, cell: buildRow, spaceY: 4 });
  // Makes one number with its caption and returns the value first. Both are anchored at their left
  // edge: the caption's box is 162 wide and the value starts at x + 168, which leaves 6 between
  // them.
  const own = (name: string, caption: string, x: number, y: number) => {
    const left = { y, anchor: [0, 0.5], align: 'left' } as const;
    const value = label({ name, type: 'number', size: 21, color: '#B8391C', x: x + 168, width: 108, ...left });
    return [value, label({ name: `${name}Caption`, size: 19, color: '#7A5A38', text: caption, x, width: 162, ...left })] as const;
  };
  const colon = getTips('colon');
  // The first column starts at 318 - 272 = 46 and its value runs from 214 to 322, just short of
  // the second column at 330. The rows at -234 and -268 lie below the list, whose lower edge is 38
  // - 244 = -206.
  const [at, low] = [LIST.x - 272, -268];
  const [lblMyRank, rankCaption] = own('lblMyRank', getTips('myrank') + colon, at, low + 34);
  const [lblMyPower, powerCaption] = own('lblMyPower', getTips('personalinfo') + colon, at, low);
  const [lblRemainGiveLikeNum, freeCaption] = own(
    'lblRemainGiveLikeNum',
    getTips('currentdayremainthumbsuptimes') + colon,
    at + 284,
    low + 34,
  );
  const [lblAcquireLikeNum, likedCaption] = own('lblAcquireLikeNum', getTips('alreadyget') + colon, at + 284, low);
  const myPowerIcon = image(null, { name: 'myPowerIcon', x: at + 148, y: low, width: 28, height: 28 });
  const sheet = group(
    { name: 'rankingsheet', ...SHEET },
    group({ name: 'menu', x: MENU_X, y: 60 }, ...main.map(([, { button }]) => button), beautyMenu),
    image(nameBoard(240, 46), { x: -196, y: FEET - 34, width: 240, height: 46 }),
    ...[body, classboard, lblName, powerIcon, lblPower],
    image(panelPicture(LIST.width, LIST.height), LIST),
    ranks,
    ...[
      lblMyRank,
      rankCaption,
      lblMyPower,
      powerCaption,
      lblRemainGiveLikeNum,
      freeCaption,
      lblAcquireLikeNum,
      likedCaption,
      myPowerIcon,
    ],
    nodeDialog,
    pictureButton('btnHelp', signMedal('help', 52, 'gold'), { x: 536, y: 314 }),
    pictureButton('btnClose', closeMedal(56), { x: 608, y: 314 }),
  ).with(itemsheet, {});
  // Both sets of entries end up in one record keyed by button name. The names must differ across
  // the two lists, since for equal keys Object.fromEntries keeps the later pair, here the
  // beauty's.
  return sceneRoot(scenerybehind(hall('throne')), sheet).with(rankinglistscene, {
    menu: Object.fromEntries([...main, ...beauties]),
    ...{ beautyMenu, ranks, nodeDialog, lblDialogContent, lblName, lblPower, powerIcon, myPowerIcon },
    powerIconFrames: valueSigns(),
    body: body.getComponent(characterfullbody)!,
    classboard: classboard.getComponent(careerclassboard)!,
    ...{ lblMyRank, lblMyPower, lblRemainGiveLikeNum, lblAcquireLikeNum },
  });
};
