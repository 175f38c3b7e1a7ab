/*
 * Builds one row of a ranking: place, head, name with a second line, value with its sign, and
 * likes. The place has three parts on one spot, a picture, a lantern and a number, so that the
 * component can show a different look for the first ones. Pictures that change with the data are
 * passed as arrays, and valueSigns is exported so that others can use the same signs in the same
 * order.
 */
import { emblem } from '../../../src/art/emblem';
import { rowPicture } from '../../../src/art/kit';
import { likeSign, placeLantern, silkBanner } from '../../../src/art/ranking';
import { playerHead } from '../../../src/common/cells';
import { rankinglistitem } from '../../../src/contests/rankings/rankinglistitem';
import { group, image, label, left, pictureButton, toOwner, touchable } from '../../../src/kit';

/** Signs of what people are ranked by: career, power, beauties, how many, and their four natures. */
export const valueSigns = () =>
  ['officialcap_1', 'sword_1', 'flower_1', 'roundfan_7', 'book_2', 'silk_8', 'whip_1', 'mirror_5'].map(emblem);

export const ROW = { width: 560, height: 76 };

export default () => {
  // Index 0 is the plain row and index 1 the chosen one; the row starts with the plain picture.
  const selectStatusFrames = [rowPicture(false, ROW.width, ROW.height), rowPicture(true, ROW.width, ROW.height)] as const;
  const bg = image(selectStatusFrames[0], { name: 'bg', ...ROW });
  const sprRank = image(null, { name: 'sprRank', x: -244, width: 54, height: 64 });
  const lantern = image(placeLantern(), { name: 'lantern', x: -244 }).node;
  // Comes after the lantern in the list of children, so that the number lies on it and not behind
  // it.
  const lblRank = label({ name: 'lblRank', type: 'number', size: 19, x: -244, y: 1, width: 60 });
  const head = playerHead({ size: 60, x: -168 });
  // The spread of left comes last, so its settings win over the ones written before it; the same
  // holds for the other texts that use it.
  const lblName = label({ name: 'lblName', type: 'heading', size: 21, x: -126, y: 14, width: 160, ...left });
  const lblLeague = label({
    name: 'lblLeague',
    type: 'note',
    size: 18,
    x: -126,
    y: -16,
    width: 160,
    style: { shortens: true },
    ...left,
  });
  const icon = image(null, { name: 'icon', x: 46, width: 30, height: 30 });
  const lblValue = label({ name: 'lblValue', type: 'number', size: 22, color: '#B8391C', x: 66, width: 88, ...left });
  const lblLike = label({ name: 'lblLike', type: 'number', size: 19, color: '#7A5A38', x: 186, width: 60 });
  // The sign begins at 216, just where the box for the number of likes ends, so a wider number
  // would run into it.
  const btnGiveLike = pictureButton('btnGiveLike', likeSign(false, 48), { x: 240 });
  const node = group(
    { name: 'rankinglistitem', ...ROW },
    ...[bg, sprRank, lantern, lblRank, head, lblName, lblLeague, icon, lblValue, lblLike, btnGiveLike],
  );
  touchable(node, toOwner);
  // Both arrays are read by position. The banners for places 1 to 3 are at index 0 to 2, and the
  // value signs keep the order of valueSigns, so a new sign belongs at the end to leave the others
  // where they are.
  return node.with(rankinglistitem, {
    ...{ bg, selectStatusFrames, sprRank, silkBannerFrames: [1, 2, 3].map(silkBanner), lantern, lblRank, head, lblName },
    powerIconFrames: valueSigns(),
    ...{ lblLeague, icon, lblValue, lblLike, btnGiveLike },
  });
};
