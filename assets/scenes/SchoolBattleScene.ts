/*
 * Sets out the debate scene: the school ranking at the left, the opponent's place in the middle,
 * and today's theme, the medals and the challenge button at the right. theme() and challenge()
 * build the two denser parts and return their labels beside the node. The default function places
 * everything and hands schoolbattlescene the parts whose content or visibility changes. Pieces
 * without a value yet, such as the opponent's name board, start hidden or blank.
 */
import { emblem } from '../../src/art/emblem';
import { dialogPicture, nameBoard, signMedal } from '../../src/art/kit';
import { sceneryFor } from '../../src/art/scenery';
import { getItemSpriteFrame } from '../../src/data/datamanager';
import {
  add,
  button,
  checkBox,
  group,
  image,
  label,
  pictureButton,
  pin,
  sceneRoot,
  scrollList,
  titleSign,
  toOwner,
} from '../../src/kit';
import { schoolbattlescene } from '../../src/outings/schoolbattle/schoolbattlescene';
import { ITEMID_HONOR, ITEMID_PRESTIGE_VALUE } from '../../src/proto';
import { scenerybehind } from '../../src/shell/backdrop';
import { medal } from '../prefabs/mainscene/medal';
import buildSlip, { SLIP } from '../prefabs/schoolbattle/schoolbattlerankitem';

/**
 * Each row holds the button's name, the key of its caption and the emblem. The order decides the
 * place in the grid further down.
 */
const ways = [
  ['recordbtn', 'battlerecordtitle', 'record'],
  ['rankbtn', 'ranktitle', 'rank'],
  ['awardbtn', 'awardtitle', 'chest'],
  ['exchangebtn', 'exchangemarket', 'shop'],
  ['linebtn', 'zhen', 'formation'],
] as const;
const SIDE = 74;
/** Middle of what stands at the right. */
const RIGHT = 482;

/** Today's question, and what each round here pays. */
function theme() {
  const lblTheme = label({ name: 'lblTheme', size: 23, width: 250, lines: 2, y: 12 });
  // Makes an icon with its amount to the right. The icon is 36 wide and the text starts 22 from
  // its middle, which leaves 4 between them. With x = -52 the text runs from -30 to 30, and the
  // second icon begins at 34, so a wider label would touch it.
  const pay = (item: number, x: number) => {
    const text = label({ type: 'number', size: 22, anchor: [0, 0.5], align: 'left', x: x + 22, y: -52, width: 60 });
    return [image(getItemSpriteFrame(item), { x, y: -52, width: 36, height: 36 }), text] as const;
  };
  const [honor, lblHonor] = pay(ITEMID_HONOR, -52);
  const [prestige, lblPrestige] = pay(ITEMID_PRESTIGE_VALUE, 52);
  const node = group(
    { name: 'tipsnode', width: 284, height: 176, x: RIGHT, y: 164 },
    image(dialogPicture(284, 176)),
    label({
      name: 'lblStrCurrentTheme',
      type: 'heading',
      size: 24,
      color: '#B8391C',
      tip: 'currentdiscussprincipletheme',
      y: 58,
    }),
    lblTheme,
    label({ size: 21, color: '#7A5A38', text: '每轮', x: -100, y: -52 }),
    honor,
    lblHonor,
    prestige,
    lblPrestige,
  );
  return { node, lblTheme, lblHonor, lblPrestige };
}

/** The price of the next debate stands in its button: nothing, or a ticket. */
function challenge() {
  // The ticket and the word for a free round stand on the same spot, x -92 and y 2, so only one of
  // them may be active at a time. The button starts with the free one. The count is a child of the
  // ticket and is hidden along with it.
  const itembg = image(null, { name: 'itembg', x: -92, y: 2, width: 44, height: 44, active: false });
  const neednumlab = label({ name: 'neednumlab', type: 'number', size: 22, color: '#FFF0CC', outline: true, x: 22, y: -12 });
  add(itembg, neednumlab);
  const btn = button('challengebtn', { tip: 'challenge', width: 270, height: 78, size: 32, x: RIGHT, y: -282 });
  // No wider than its letters: a lesson's hand keeps off words, and finds its place beside them.
  btn.text!.node.width = 110;
  const nodeBattleLab = label({ name: 'nodeBattleLab', type: 'board', size: 22, text: '免费', x: -92, y: 2 }).node;
  add(btn, itembg, nodeBattleLab);
  // The button's node is returned, not the component, whereas the labels stay components. The
  // caller passes them on as they are.
  return { btn: btn.node, itembg, neednumlab, nodeBattleLab };
}

export default () => {
  // The list reaches from -346 up to 284, so the ranking's title at y 308 stands just above it.
  const list = scrollList({
    ...{ name: 'list', width: SLIP.width, height: 630, x: -424, y: -31 },
    ...{ gap: 4, bar: false, cell: buildSlip },
  });
  const petposnode = group({ name: 'petposnode', x: 52, y: -246, scale: 1.17 });
  const namelab = label({ name: 'namelab', type: 'board', size: 25, y: 14, width: 270 });
  const powerlab = label({ name: 'powerlab', type: 'number', size: 21, color: '#FFF0CC', y: -12, width: 270 });
  const namebgnode = group(
    { name: 'namebgnode', x: 52, y: -306, active: false },
    image(nameBoard(292, 74), { width: 292, height: 74 }),
    namelab,
    powerlab,
  );
  // Three medals to a row, 106 apart across and 108 down, with the middle column at RIGHT. Index 0
  // lands at 376, 8 and index 4 at 482, -100. The sixth place, 588, -100, is taken by the award
  // medal below, so one more entry in ways would lie on top of it.
  const medals = ways.map(([name, tip, picture], i) =>
    medal(name, {
      ...{ pictures: [emblem(picture)], tip, side: SIDE, size: 21 },
      ...{ x: RIGHT + 106 * ((i % 3) - 1), y: 8 - 108 * Math.floor(i / 3) },
    }),
  );
  // Half the medal's side and 6 more: the time stands at -43, just below the award's picture. It
  // becomes a child of that medal and so moves and hides with it.
  const timelab = label({ name: 'timelab', type: 'scenery', size: 21, y: -SIDE / 2 - 6 });
  const getaward = medal('getawardbtn', { pictures: [getItemSpriteFrame(ITEMID_HONOR)!], side: SIDE, x: RIGHT + 106, y: -100 });
  add(getaward, timelab);
  const [paper, fight] = [theme(), challenge()];
  const skip = { type: 'scenery', size: 22, tip: 'skipbattle', x: RIGHT - 10, y: -206 } as const;
  // The settings are kept in a constant of their own with literal types; the click goes to toOwner
  // in place of a handler written here.
  const toggleSkipFight = checkBox('toggleSkipFight', skip).onClick(toOwner);
  const freetimetiplab = label({ name: 'freetimetiplab', type: 'scenery', size: 21, x: RIGHT, y: -339 });
  const sectranknode = group({ name: 'sectranknode', width: 184, height: 46 });
  return sceneRoot(
    scenerybehind(sceneryFor('SchoolBattleScene')),
    petposnode,
    namebgnode,
    list,
    label({ name: 'titlelab', type: 'scenery', size: 24, tip: 'schoolrank', x: -418, y: 308 }),
    paper.node,
    group({ name: 'debate' }, ...medals, getaward),
    toggleSkipFight,
    fight.btn,
    freetimetiplab,
    pin(titleSign('论灯台'), { top: 6 }),
    pin(sectranknode, { right: 96, top: 18 }),
    pin(pictureButton('btnHelp', signMedal('help', 58)).node, { left: 90, top: 10 }),
    pin(pictureButton('closebtn', signMedal('left', 58, 'wood')).node, { left: 13, top: 10 }),
  ).with(schoolbattlescene, {
    ...{ list, petposnode, namebgnode, namelab, powerlab, sectranknode, freetimetiplab, toggleSkipFight, timelab },
    ...{ lblTheme: paper.lblTheme, lblHonor: paper.lblHonor, lblPrestige: paper.lblPrestige },
    ...{ btnchallenge: fight.btn, itembg: fight.itembg, neednumlab: fight.neednumlab, nodeBattleLab: fight.nodeBattleLab },
  });
};
