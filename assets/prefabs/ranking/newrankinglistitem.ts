/*
 * Builds one entry in the list of rankings: a banner with the leader's face, name and value, and a
 * small area for likes at the right. The row and the likes are made touchable separately, both
 * with toOwner. The component gets the parts to fill and three signs by the kind of ranking.
 */
import { emblem } from '../../../src/art/emblem';
import { kindBanner, kindChosen, likeSign } from '../../../src/art/ranking';
import { newrankinglistitem } from '../../../src/contests/rankings/newrankinglistitem';
import { group, image, label, toOwner, touchable } from '../../../src/kit';
import { roundFace } from './roundface';

const SIZE = { width: 308, height: 90 };

export default () => {
  const rankbg = image(kindBanner(1), { name: 'rankbg', ...SIZE });
  const selectedbox = image(kindChosen(), { name: 'selectedbox', active: false }).node;
  const { head, face } = roundFace(56, { x: -78 });
  // With the anchor at the left edge, x is where the text begins, so both lines start at -44
  // whatever their length. The const assertion keeps the anchor a pair and the alignment a
  // literal.
  const text = { anchor: [0, 0.5], align: 'left', outline: true } as const;
  const petname = label({ name: 'petname', type: 'scenery', size: 19, x: -44, y: 15, width: 150, ...text });
  const icon = image(null, { name: 'icon', x: -98, y: -22, width: 30, height: 30 });
  const rankdesclab = label({
    ...{ name: 'rankdesclab', type: 'number', size: 17, color: '#FFE08A', x: -44, y: -15, width: 142 },
    ...text,
  });
  const givelike = image(likeSign(false), { name: 'givelike', y: 12 });
  const givelikenum = label({
    name: 'givelikenum',
    type: 'number',
    size: 18,
    color: '#FFF0CC',
    outline: true,
    y: -22,
    width: 56,
  });
  // The likes have a box of their own, 104 to 150, inside a row that ends at 154. The name may run
  // to 106, so there is no room to widen either.
  const givelikenode = group({ name: 'givelikenode', x: 127, width: 46, height: 84 }, givelike, givelikenum);
  touchable(givelikenode, toOwner);
  const node = group(
    { name: 'newrankinglistitem', ...SIZE },
    ...[rankbg, selectedbox, face, petname, icon, rankdesclab, givelikenode],
  );
  touchable(node, toOwner);
  // The signs are keyed by name, not by position, so these keys are what the component has to look
  // them up with.
  return node.with(newrankinglistitem, {
    ...{ rankbg, selectedbox, face, head, petname, rankdesclab, icon, givelikenode, givelike, givelikenum },
    iconFrames: { career: emblem('officialcap_1'), glamour: emblem('flower_1'), power: emblem('sword_1') },
  });
};
