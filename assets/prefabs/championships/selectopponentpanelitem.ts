/*
 * Builds one row of the opponent list: rank, head, name, power, score, cost and the battle button.
 * Each part the row's component has to change is made first and kept in a constant, because it is
 * needed twice: as a child of the group and as a field in `with`. The sword, the score caption and
 * the button are made in place, since they aren't handed over as fields.
 */
import { emblem } from '../../../src/art/emblem';
import { dividerPicture } from '../../../src/art/kit';
import { placeLantern, silkBanner } from '../../../src/art/ranking';
import { playerHead } from '../../../src/common/cells';
import { selectopponentpanelitem } from '../../../src/contests/championships/selectopponentpanelitem';
import { button, group, image, label, left } from '../../../src/kit';

export const ROW = { width: 680, height: 112 };

export default () => {
  // `map` also passes the index, so `silkBanner` must not take a second parameter that 0, 1 or 2
  // would upset. Picture 1 lies at index 0.
  const silkBannerFrames = [1, 2, 3].map(silkBanner);
  const sprRank = image(silkBannerFrames[0], { name: 'sprRank', x: -278 });
  // Shares x -278 with `sprRank` and `lblRank`; a shift of one needs the same shift of the others.
  const lantern = image(placeLantern(), { name: 'lantern', x: -278 }).node;
  const lblRank = label({ name: 'lblRank', type: 'number', size: 21, x: -278, y: 1, width: 50 });
  const head = playerHead({ size: 78, x: -184 });
  const lblNickname = label({ ...left, name: 'lblNickname', type: 'heading', size: 24, x: -128, y: 19, width: 190 });
  const lblPower = label({ ...left, name: 'lblPower', type: 'number', size: 21, x: -94, y: -19, width: 130 });
  const lblScore = label({ name: 'lblScore', type: 'number', size: 26, color: '#B8391C', x: 112, y: -16, width: 96 });
  const costicon = image(null, { name: 'costicon', x: 184, width: 38, height: 38 });
  const lblItemCost = label({ name: 'lblItemCost', type: 'number', size: 22, x: 211, width: 30 });
  // Half of 112 puts the line at y -56, the row's lower edge; at 640 wide it leaves 20 free on
  // either side.
  const splitLineDown = image(dividerPicture(ROW.width - 40), { name: 'splitLineDown', y: -ROW.height / 2 }).node;
  return group(
    { name: 'selectopponentpanelitem', ...ROW },
    ...[sprRank, lantern, lblRank, head, lblNickname, lblPower, lblScore, costicon, lblItemCost, splitLineDown],
    image(emblem('sword'), { x: -112, y: -19, width: 30, height: 30 }),
    label({ name: 'lblStrScore', type: 'note', size: 20, tip: 'score', x: 112, y: 19 }),
    button('btnBattle', { tip: 'fighting', width: 96, height: 56, size: 23, x: 276 }),
  ).with(selectopponentpanelitem, {
    ...{ sprRank, silkBannerFrames, lantern, lblRank, head, lblNickname, lblPower, lblScore, costicon, lblItemCost },
    splitLineDown,
  });
};
