import { emblem } from '../../../src/art/emblem';
import { currencyBar, dividerPicture, noticeBand, panelPicture, sealPicture, signMedal } from '../../../src/art/kit';
import { characterfullbody } from '../../../src/common/characterfullbody';
import { generalnamelabel } from '../../../src/common/generalnamelabel';
import { ghostvalleyrankitem } from '../../../src/contests/rankings/ghostvalleyrankitem';
import { worldbossawarditem } from '../../../src/contests/worldboss/worldbossawarditem';
import { worldbosspanel } from '../../../src/contests/worldboss/worldbosspanel';
import { getItemSpriteFrame } from '../../../src/data/datamanager';
import { Align, RichText, stage } from '../../../src/engine';
import { petskill } from '../../../src/generals/growth/petskill';
import {
  atFoot,
  button,
  column,
  emptyNote,
  group,
  image,
  label,
  listView,
  pictureButton,
  progressBar,
  put,
  row,
} from '../../../src/kit';
import { ITEMID_SHELL_MONEY } from '../../../src/proto';
import buildName from '../common/generalnamelabel';
import buildRow, { ROW } from '../ghostvalley/ghostvalleyrankitem';
import { medal } from '../mainscene/medal';
import buildSkill from '../pet/petskill';
import buildSummary, { CARD } from './worldbossawarditem';

/** The middle of the giant, and the sheet with those who have hurt it. */
const BOSS_X = -286;
const SHEET = { width: ROW.width + 44, height: 562, x: 296, y: -6 };
const PLATE = { width: 470, height: 54 };

/** Name, level, life, time, and what the streets say. */
function heading() {
  const plate = put(buildName(), { x: -12 });
  const lblLevel = label({ name: 'lblLevel', type: 'number', size: 22, color: '#FFD98A', x: 186, width: 80 });
  const bar = progressBar('red', { name: 'bosshealthprogress', width: 430, height: 26, text: true });
  const lblRemainTime = label({ name: 'lblRemainTime', type: 'number', size: 20, color: '#FFF0CC', width: 208 });
  const people = group({ name: 'tipsRichtext', width: 248, height: 26 }).addComponent(RichText);
  people.node.color = '#FFE9C4';
  Object.assign(people, { size: 20, align: 'center' });
  const node = column(
    { name: 'heading', x: BOSS_X + 20, gap: 7 },
    group({ name: 'plate', ...PLATE }, image(noticeBand(PLATE.width, PLATE.height)), plate, lblLevel),
    bar,
    // In one line, so that his face is free on small screens, too.
    row({ gap: 8 }, group({ name: 'time', width: 222, height: 36 }, image(currencyBar(222, 36)), lblRemainTime), people),
  );
  node.addComponent(Align).set({ top: 8, toScreen: true });
  return { node, plate: plate.getComponent(generalnamelabel)!, lblLevel, bar, lblRemainTime, people };
}

export default () => {
  const head = heading();
  const figure = group({ name: 'petnode', x: BOSS_X - 10, y: -154, scale: stage.isSmall ? 0.76 : 0.86 }).with(characterfullbody);
  const defeatedtip = image(sealPicture('胜', 120), { name: 'defeatedtip', x: BOSS_X + 130, y: 20, angle: -12, active: false });
  const skills = [0, 1, 2, 3].map(() => buildSkill());
  const skillnode = column({ name: 'skillnode', x: -566, y: 42, gap: 10, scale: 0.74 }, ...skills);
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
  const price = group(
    { name: 'price', x: BOSS_X + 202, y: -310, active: false },
    image(getItemSpriteFrame(ITEMID_SHELL_MONEY), { x: -18, width: 42, height: 42 }),
    lblChallengePrice,
  );
  const boxbtn = medal('boxbtn', { pictures: [emblem('chest')], tip: 'damagereach', side: 62, size: 18, x: BOSS_X + 252, y: 60 });

  const ranks = listView({
    name: 'rightscrollView',
    width: ROW.width + 4,
    height: 372,
    y: 22,
    cell: () => buildRow(),
    spaceY: 4,
    paddingY: 2,
  });
  const mine = put(buildRow(true), { y: -226 });
  const lblNoRankData = emptyNote({ name: 'lblNoRankData', size: 22, tip: 'notdatainsideboard', y: 22, active: false });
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

  const back = pictureButton('backbtn', signMedal('left', 58, 'wood')).node;
  const help = pictureButton('questionbtn', signMedal('help', 58)).node;
  back.addComponent(Align).set({ left: 13, top: 13, toScreen: true });
  help.addComponent(Align).set({ left: 80, top: 13, toScreen: true });
  return group(
    { name: 'worldbosspanel' },
    atFoot(figure),
    defeatedtip,
    head.node,
    skillnode,
    sheet,
    atFoot(...summaries, lblFightScore, btnChallenge, pay, price),
    boxbtn,
    back,
    help,
  ).with(worldbosspanel, {
    ...{ figure: figure.getComponent(characterfullbody)!, plate: head.plate, lblLevel: head.lblLevel },
    ...{ skills: skills.map((node) => node.getComponent(petskill)!), bosshealthprogress: head.bar },
    ...{ defeatedtip: defeatedtip.node, lblFightScore, lblRemainTime: head.lblRemainTime, tipsRichtext: head.people },
    ...{ btnChallenge, btnChallenge_pay: pay, price, lblChallengePrice, ranks, lblNoRankData: lblNoRankData.node },
    mine: mine.getComponent(ghostvalleyrankitem)!,
    summaries: summaries.map((node) => node.getComponent(worldbossawarditem)!),
  });
};
