/*
 * Lays out the player's own page on an 880 by 530 paper panel: the portrait board at the left, and
 * the name, facts, experience and attribute tiles stacked to its right, with a row of buttons and
 * two small lines at the foot. Each section is built as its own group or row and placed only when
 * the panel is assembled at the end. The labels, bars and nodes that change are then handed to the
 * personalinfopanel component by field name, so a renamed local here must keep its key there.
 */
import { emblem } from '../../../src/art/emblem';
import { dividerPicture, medalPicture } from '../../../src/art/kit';
import { lacquerBoard } from '../../../src/art/limelight';
import { personalinfoattr } from '../../../src/city/identity/personalinfoattr';
import { personalinfopanel } from '../../../src/city/identity/personalinfopanel';
import { playerHead } from '../../../src/common/cells';
import { add, answersAt, button, group, image, label, paperPanel, pictureButton, progressBar, row } from '../../../src/kit';
import { vipitem } from '../../../src/offers/payments/vipitem';
import { lampBehind } from '../charge/bundle';
import buildVipBadge from '../vip/vipitem';
import buildAttr from './personalinfoattr';

/** Left edge of what stands beside the portrait, and how wide it is. */
const LEFT = -150;
/**
 * From LEFT this reaches -150 + 556 = 406, which stays inside the panel's half width of 440.
 */
const WIDTH = 556;

/**
 * Node name, caption key and kind of each button, in the order they stand. The first must stay
 * btnVip, because the badge is tied to index 0 of the built buttons.
 */
const buttons = [
  ['btnVip', 'VIP', 'gold'],
  ['btnFeedback', 'problemfeedback', 'wood'],
  ['btnExchange', 'redeemcode', 'jade'],
  ['btnBindMobile', 'bindmobile', 'wood'],
  ['btnSettings', 'settings', 'wood'],
  ['btnBack', 'returntologin', 'red'],
] as const;

export default () => {
  const fromLeft = { anchor: [0, 0.5], align: 'left' } as const;

  // The portrait
  const headImageItem = playerHead({ size: 150, y: 66 });
  const nodeHeadPos = group({ name: 'nodeHeadPos' }, headImageItem);
  const hint = label({ tip: 'clickforchangeheadimage', type: 'note', color: '#E8C890', y: -38, width: 200 });
  // The hint is tied to the portrait's own touch, so the words and the picture act as one control.
  answersAt(headImageItem.touch, hint);
  const lblCareerClass = label({
    name: 'lblCareerClass',
    weight: 700,
    size: 20,
    color: '#FFE6A8',
    y: -70,
    width: 220,
    height: 28,
  });
  // The children are drawn in this order: the lamp comes before the head so that it glows behind
  // it.
  const portrait = add(
    image(lacquerBoard(240, 342), { name: 'portrait', x: -286, y: 38, width: 240, height: 342 }),
    lampBehind({ y: 66, radius: 92 }),
    nodeHeadPos,
    hint,
    lblCareerClass,
    button('btnTitle', { kind: 'wood', tip: 'title', y: -120, width: 150 }),
  );

  // Name and place
  const lblNickname = label({ name: 'lblNickname', type: 'heading', size: 30 });
  const pen = image(emblem('brushpen_1'), { width: 26, height: 26 });
  const badge = buildVipBadge();
  // Shrunk to fit the 50 high row beside the nickname.
  badge.scale = 0.8;
  const names = row(
    { name: 'names', gap: 10, x: LEFT, y: 178, anchor: [0, 0.5], height: 50 },
    lblNickname,
    pictureButton('btnChangeName', medalPicture('teal', 40), {}, pen),
    badge,
  );
  // Makes a caption and its value as one row. The row goes into the layout while the value label
  // goes to the component, which writes into it later.
  const fact = (caption: string, width: number) => {
    const value = label({ name: 'value', type: 'number', size: 18 });
    const node = row(
      { name: caption, gap: 8, width, height: 28, justify: 'start' },
      label({ tip: caption, type: 'note', size: 17 }),
      value,
    );
    // Without `as const` the pair would be typed as an array of either kind, and the callers'
    // destructuring would lose which one is the label.
    return [node, value] as const;
  };
  const [id, lblAccount] = fact('ID', 200);
  const [zone, lblZoneValue] = fact('zoneserver', 200);
  const facts = row({ name: 'facts', gap: 16, x: LEFT, y: 132, anchor: [0, 0.5] }, id, zone);

  // Experience
  const lblLevel = label({ name: 'lblLevel', type: 'heading', size: 28 });
  // Centred at 290 and 400 wide, the bar runs from 90 to 490 within the experience group. The 44
  // wide button centred at 526 begins at 504, just past its end.
  const progressExp = progressBar('gold', { name: 'progressExp', width: 400, height: 22, x: 290 });
  const lblExp = label({ name: 'lblExp', type: 'number', size: 15, color: '#FFF0CC', outline: true, width: 380, height: 22 });
  add(progressExp, lblExp);
  const level = row({ gap: 4, anchor: [0, 0.5], height: 36 }, lblLevel, label({ tip: 'lvl', size: 18 }));
  const swift = image(emblem('horse_1'), { width: 28, height: 28 });
  const btnExp = pictureButton('btnExp', medalPicture('red', 44), { x: 526 }, swift);
  const nodeExpPercent = group({ name: 'nodeExpPercent', y: 14 }, level, progressExp, btnExp);
  const lblNextLv = label({ name: 'lblNextLv', type: 'note', size: 16 });
  const lblTimeToNextLv = label({ name: 'lblTimeToNextLv', type: 'number', size: 16, color: '#B8200F' });
  // Starts at 90, right under the left end of the bar.
  const nodeNextLv = row({ name: 'nodeNextLv', gap: 8, x: 90, y: -20, anchor: [0, 0.5], height: 24 }, lblNextLv, lblTimeToNextLv);
  const experience = group({ name: 'experience', x: LEFT, y: 52 }, nodeExpPercent, nodeNextLv);

  // Each pass builds a new tile and keeps its component rather than its node, so the panel's
  // component can address the three tiles directly. In the row they fill WIDTH exactly: 3 * 180 +
  // 2 * 8 = 556.
  const nodeAttrs = [0, 1, 2].map(() => buildAttr().getComponent(personalinfoattr)!);
  const attrs = row({ name: 'attrs', gap: 8, x: LEFT, y: -68, anchor: [0, 0.5], width: WIDTH }, ...nodeAttrs);

  // Six buttons of 130 with gaps of 8 make 6 * 130 + 5 * 8 = 820, so a seventh at this size would
  // not fit in the 880 wide panel.
  const btnDiamond = buttons.map(([name, tip, kind]) => button(name, { kind, tip, width: 130, height: 50, size: 20 }));
  // Index 0 is btnVip, so the badge beside the name leads to the same place as that button.
  answersAt(btnDiamond[0], badge);
  const lblContactus = label({ ...fromLeft, name: 'lblContactus', type: 'note', tip: 'contactus', x: -400, y: -232, width: 420 });
  const lblVersion = label({
    name: 'lblVersion',
    type: 'note',
    size: 14,
    x: 400,
    y: -232,
    anchor: [1, 0.5],
    align: 'right',
    width: 300,
  });

  return paperPanel(
    'personalinfopanel',
    { size: [880, 530], title: 'personalinfo' },
    portrait,
    names,
    facts,
    image(dividerPicture(WIDTH), { x: LEFT + WIDTH / 2, y: 108, width: WIDTH }),
    experience,
    attrs,
    row({ name: 'buttons', gap: 8, y: -182 }, ...btnDiamond),
    lblContactus,
    lblVersion,
  ).with(personalinfopanel, {
    nodeHeadPos,
    headImageItem,
    vipitem: badge.getComponent(vipitem)!,
    lblCareerClass,
    lblNickname,
    // The name stands there once; another layout may lay a shadow under it.
    lblNicknameS: lblNickname,
    lblAccount,
    lblLevel,
    lblZoneValue,
    lblContactus,
    lblVersion,
    progressExp,
    lblExp,
    nodeNextLv,
    lblNextLv,
    lblTimeToNextLv,
    nodeExpPercent,
    nodeAttrs,
    btnDiamond,
  });
};
