/*
 * Builds one level card with a number, a flag and three stars. Two backgrounds lie on each other,
 * a plain one and one with a scroll, and the component decides which is seen.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture, charDisc } from '../../../src/art/kit';
import { pvelevelitem } from '../../../src/campaign/level/pvelevelitem';
import type { commonstaritem } from '../../../src/common/commonstaritem';
import { group, image, label, put, row, touchable } from '../../../src/kit';
import buildStar from '../commonstaritem';

const CARD = { width: 104, height: 116 };

export default () => {
  const plainbg = image(cardPicture('normal', CARD.width, CARD.height), { name: 'plainbg' }).node;
  const scroll = image(emblem('scroll'), { width: 76, height: 76, y: 12, opacity: 90 });
  const plotbg = group({ name: 'plotbg' }, image(cardPicture('normal', CARD.width, CARD.height)), scroll);
  // Hidden at first; it lies over both backgrounds but under the number, flag and stars.
  const clickeffect = image(cardPicture('chosen', CARD.width, CARD.height), { name: 'clickeffect', active: false }).node;
  const lblLevel = label({ name: 'lblLevel', type: 'number', size: 38, y: 12 });
  const beautyflag = image(charDisc('美', '#DA7A90', '#8A3450', 30), { name: 'beautyflag', x: 36, y: 42 }).node;
  const stars = [0, 1, 2].map(() => put(buildStar(), { name: 'pvestaritem' }));
  const node = group(
    { name: 'pvelevelitem', ...CARD },
    plainbg,
    plotbg,
    clickeffect,
    lblLevel,
    beautyflag,
    row({ name: 'stars', y: -36, gap: 0 }, ...stars),
  );
  touchable(node);
  return node.with(pvelevelitem, {
    lblLevel,
    beautyflag,
    plainbg,
    plotbg,
    stars: stars.map((star) => star.getComponent<commonstaritem>('commonstaritem')!),
    clickeffect,
  });
};
