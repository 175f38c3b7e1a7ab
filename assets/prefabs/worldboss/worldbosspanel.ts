/*
 * Assembles the world boss screen: the giant with his plate, skills and award cards on the left,
 * the damage ranking on the right, and the clock, back and help buttons at the top. The helpers
 * clock, plate and skill each build one piece, and the default export places them and hands their
 * components to worldbosspanel. Everything on the left is placed from BOSS_X, so moving the giant
 * means changing that one number, except for the column of skills, which has an x of its own.
 * Parts that depend on the boss's state start inactive.
 */
import { INK } from '../../../src/art/brush';
import { emblem } from '../../../src/art/emblem';
import { currencyBar, dividerPicture, nameBoard, panelPicture, sealPicture, signMedal } from '../../../src/art/kit';
import { characterfullbody } from '../../../src/common/characterfullbody';
import { generalnamelabel } from '../../../src/common/generalnamelabel';
import { ghostvalleyrankitem } from '../../../src/contests/rankings/ghostvalleyrankitem';
import { worldbossawarditem } from '../../../src/contests/worldboss/worldbossawarditem';
import { worldbosspanel } from '../../../src/contests/worldboss/worldbosspanel';
import { getItemSpriteFrame } from '../../../src/data/datamanager';
import { RichText, stage } from '../../../src/engine';
import { petskill } from '../../../src/generals/growth/petskill';
import {
  answersAt,
  atFoot,
  button,
  column,
  emptyNote,
  group,
  image,
  label,
  listView,
  pictureButton,
  pin,
  progressBar,
  put,
  row,
  wayBack,
  window,
} from '../../../src/kit';
import { ITEMID_SHELL_MONEY } from '../../../src/proto';
import buildName from '../common/generalnamelabel';
import buildRow, { ROW } from '../ghostvalley/ghostvalleyrankitem';
import { medal } from '../mainscene/medal';
import buildSkill from '../pet/petskill';
import buildSummary, { CARD } from './worldbossawarditem';

/** The middle of the giant, and the sheet with those who have hurt it. */
const BOSS_X = -286;
/**
 * The sheet is measured from the ranking row, with 22 to spare on either side, so a wider row
 * widens the sheet too.
 */
const SHEET = { width: ROW.width + 44, height: 562, x: 296, y: -6 };
const PLATE = { width: 596, height: 76, y: -132 };
/** Above the plate; his shadow's feet would stand between the cards below it. */
const VIEW = { width: 2600, height: 1200, y: PLATE.y + 600 };
/** His shadow is higher than the mountains, and nothing but dark. */
const shadowPlace = () => ({ x: BOSS_X + 40, y: -262 - VIEW.y, scale: stage.isSmall ? 1.6 : 1.9, opacity: 225 });

/** How long he stays, and what the streets say. */
function clock() {
  const lblRemainTime = label({ name: 'lblRemainTime', type: 'number', size: 20, color: '#FFF0CC', width: 190 });
  const people = group({ name: 'tipsRichtext', width: 214, height: 26 }).addComponent(RichText);
  people.node.color = '#FFE9C4';
  Object.assign(people, { size: 18, align: 'center' });
  // The two parts and the gap come to 204 + 8 + 214 = 426, centred on -215. Changing either width
  // shifts both parts, because the row shares out the space.
  const node = row(
    { name: 'clock', gap: 8, x: BOSS_X + 71 },
    group({ name: 'time', width: 204, height: 36 }, image(currencyBar(204, 36)), lblRemainTime),
    people,
  );
  pin(node, { top: 22 });
  return { node, lblRemainTime, people };
}

/** Name, level and life stand below him: nothing covers the shadow's face. */
function plate() {
  // The name comes from a prefab of its own and stays hidden at first, so the plate does not show
  // a blank name.
  const name = put(buildName(), { x: -40, y: 17 });
  name.active = false;
  const lblLevel = label({ name: 'lblLevel', type: 'number', size: 22, color: '#FFD98A', x: 210, y: 17, width: 80 });
  const bar = progressBar('red', { name: 'bosshealthprogress', width: 536, height: 22, y: -17, text: true });
  const board = image(nameBoard(PLATE.width, PLATE.height));
  const node = group({ name: 'plate', x: BOSS_X, ...PLATE }, board, name, lblLevel, bar);
  // The key plate is the name's component, not the board or the node around it.
  return { node, plate: name.getComponent(generalnamelabel)!, lblLevel, bar };
}

/** One of his skills; its name stands beside it, over the sky. */
function skill() {
  // Takes the common skill prefab and rearranges it for this screen: the name label is moved to
  // the icon's right, anchored at its left end so that long names grow away from the icon. Small
  // stages get larger type and a wider label. The node starts hidden, and a boss with fewer than
  // four skills can leave the rest so.
  const node = buildSkill();
  const cell = node.getComponent(petskill)!;
  put(cell.namelab, { x: 50, y: 0, anchor: [0, 0.5], width: stage.isSmall ? 150 : 120 });
  cell.namelab.setStyle({ size: stage.isSmall ? 32 : 25, align: 'left', spacing: 1, outline: { color: INK, width: 5 } });
  cell.showSkillName(true);
  node.active = false;
  return answersAt(node, cell.namelab);
}

export default () => {
  // Both helpers return their node beside the inner parts, so that the node can be placed in the
  // tree while the parts go to the component.
  const [time, head] = [clock(), plate()];
  // The shadow's y has VIEW.y taken off because it is a child of the window: -262 - 468 = -730
  // inside it, which is -262 on the panel. The window is 1200 high around 468, so its lower edge
  // falls at -132, the middle of the plate, and the feet are cut off there. shadowPlace is a
  // function so that stage.isSmall is read when the panel is built and not when the module loads.
  const shadow = group({ name: 'shadownode', ...shadowPlace() }).with(characterfullbody);
  const figure = group({ name: 'petnode', x: BOSS_X - 20, y: -88, scale: stage.isSmall ? 0.8 : 0.94 }).with(characterfullbody);
  const defeatedtip = image(sealPicture('胜', 120), { name: 'defeatedtip', x: BOSS_X + 130, y: 20, angle: -12, active: false });
  const skills = [0, 1, 2, 3].map(skill);
  const skillnode = column({ name: 'skillnode', x: -580, y: 96, gap: stage.isSmall ? 2 : 10, scale: 0.74 }, ...skills);
  // Cards are 144 wide with 6 between them, so they step by 150 around the giant: -511, -361, -211
  // and -61. The 1.5 is the middle of the indices 0 to 3 and must change if the number of cards
  // does.
  const summaries = [0, 1, 2, 3].map((i) => put(buildSummary(), { x: BOSS_X + (i - 1.5) * (CARD.width + 6), y: -214 }));
  const lblFightScore = label({
    name: 'lblFightScore',
    type: 'scenery',
    size: 21,
    color: '#FFD98A',
    x: BOSS_X - 176,
    y: -310,
    width: 220,
  });
  // The free and the paid button share this place and size, so just one of them should be active
  // at a time. The free one starts visible.
  const action = { width: 230, height: 72, size: 28, x: BOSS_X + 54, y: -310 };
  const btnChallenge = button('btnChallenge', { ...action, tip: 'challenge_' });
  const pay = button('btnChallenge_pay', { ...action, kind: 'gold', tip: 'challenge_', active: false });
  const lblChallengePrice = label({
    name: 'lblChallengePrice',
    type: 'number',
    size: 24,
    color: '#FFF0CC',
    outline: true,
    x: 24,
    width: 54,
  });
  // Hidden at first like the paid button it belongs to, and placed past that button's right edge.
  // The two are separate nodes, so showing one does not show the other.
  const price = group(
    { name: 'price', x: BOSS_X + 202, y: -310, active: false },
    image(getItemSpriteFrame(ITEMID_SHELL_MONEY), { x: -18, width: 42, height: 42 }),
    lblChallengePrice,
  );
  const boxbtn = medal('boxbtn', {
    pictures: [emblem('chest')],
    tip: 'damagereach',
    side: 62,
    size: 18,
    x: BOSS_X + 256,
    y: -20,
  });

  const ranks = listView({
    name: 'rightscrollView',
    width: ROW.width + 4,
    height: 372,
    y: 22,
    // Wrapped in a function so that whatever the list passes to its cell builder cannot land in
    // buildRow's first parameter, which is set to true for the player's own row below.
    cell: () => buildRow(),
    spaceY: 4,
    paddingY: 2,
  });
  // The player's own row stands under the divider, outside the list, so it stays in view while the
  // list scrolls. It starts hidden until there is something to show in it.
  const mine = put(buildRow(true), { y: -226 });
  mine.active = false;
  const lblNoRankData = emptyNote({ name: 'lblNoRankData', size: 22, tip: 'notdatainsideboard', y: 22 });
  // The sheet's children use positions relative to its own middle. The empty note comes last and
  // shares the list's y of 22, so it lies over the middle of the list.
  const sheet = group(
    { name: 'ranking', ...SHEET },
    image(panelPicture(SHEET.width, SHEET.height), { width: SHEET.width, height: SHEET.height }),
    label({ name: 'lblAwardTitle', type: 'heading', size: 25, color: '#8A2E26', tip: 'damagerank', x: -40, y: 240 }),
    button('lblLookAward', { kind: 'jade', tip: 'awardtitle', width: 116, height: 46, size: 20, x: 196, y: 240 }),
    ranks,
    image(dividerPicture(ROW.width), { y: -174, width: ROW.width }),
    mine,
    lblNoRankData,
  );

  const back = wayBack('backbtn');
  const help = pictureButton('questionbtn', signMedal('help', 58)).node;
  pin(help, { left: 80, top: 13 });
  // Order here is drawing order: the shadow lies behind the figure, and the plate comes after both
  // and covers the window's cut edge. Shadow, figure, plate and cards all go through atFoot, so
  // they shift together and the cut stays hidden behind the plate.
  return group(
    { name: 'worldbosspanel' },
    atFoot(window(VIEW, shadow), figure),
    defeatedtip,
    time.node,
    skillnode,
    sheet,
    atFoot(head.node, boxbtn, ...summaries, lblFightScore, btnChallenge, pay, price),
    back,
    help,
  ).with(worldbosspanel, {
    ...{
      figure: figure.getComponent(characterfullbody)!,
      shadow: shadow.getComponent(characterfullbody)!,
      plate: head.plate,
      lblLevel: head.lblLevel,
    },
    ...{ skills: skills.map((node) => node.getComponent(petskill)!), bosshealthprogress: head.bar },
    ...{ defeatedtip: defeatedtip.node, lblFightScore, lblRemainTime: time.lblRemainTime, tipsRichtext: time.people },
    ...{ btnChallenge, btnChallenge_pay: pay, price, lblChallengePrice, ranks, lblNoRankData: lblNoRankData.node },
    mine: mine.getComponent(ghostvalleyrankitem)!,
    summaries: summaries.map((node) => node.getComponent(worldbossawarditem)!),
  });
};
