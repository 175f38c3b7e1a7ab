/*
 * Builds a ranking row of 480 by 84 with its texts and pictures at fixed positions, still without
 * a player's data. Banner, lantern and number share one spot at the left, and of these the banner
 * starts hidden. The parts go to the component under the names it knows them by, while the row
 * picture and the sword stay out of its hands.
 */
import { emblem } from '../../../src/art/emblem';
import { rowPicture } from '../../../src/art/kit';
import { placeLantern, silkBanner } from '../../../src/art/ranking';
import { playerHead } from '../../../src/common/cells';
import { darknightbattlefieldrankitem } from '../../../src/contests/battlefield/darknightbattlefieldrankitem';
import { group, image, label } from '../../../src/kit';

export const ROW = { width: 480, height: 84 };
const RANK_X = -206;

/** Place, head, who he is over his power, and his score under what it is. */
export default () => {
  const left = { anchor: [0, 0.5], align: 'left', x: -76 } as const;
  // Index 0 holds the banner made from 1, so the frame for n is at n - 1.
  const silkBannerFrames = [1, 2, 3].map(silkBanner);
  const banner = image(silkBannerFrames[0], { name: 'silkBanner', x: RANK_X, active: false });
  const lantern = image(placeLantern(), { name: 'lantern', x: RANK_X }).node;
  const lblRank = label({ name: 'lblRank', type: 'number', size: 21, x: RANK_X + 1, y: 1, width: 50 });
  const itemHeadImage = playerHead({ x: -113, size: 62 });
  const lblNickname = label({ ...left, name: 'lblNickname', type: 'heading', size: 22, y: 16, width: 196 });
  // This x comes after the spread and so replaces the shared -76. The power starts 30 further
  // right to leave room for the sword, which reaches from -75 to -49.
  const lblPower = label({ ...left, name: 'lblPower', type: 'number', size: 21, color: '#7A5A38', x: -46, y: -17, width: 160 });
  const score = { x: 176, width: 116 };
  const lblStrScore = label({ ...score, name: 'lblStrScore', tip: 'score', size: 21, color: '#7A5A38', y: 17 });
  const lblScore = label({ ...score, name: 'lblScore', type: 'number', size: 23, color: '#B8391C', y: -15 });
  // Of the ladder's people it tells the league.
  lblScore.setStyle({ shortens: true });
  return group(
    { name: 'darknightbattlefieldrankitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    lantern,
    banner,
    lblRank,
    itemHeadImage,
    lblNickname,
    image(emblem('sword_0'), { x: -62, y: -17, width: 26, height: 26 }),
    lblPower,
    lblStrScore,
    lblScore,
  ).with(darknightbattlefieldrankitem, {
    ...{ silkBannerFrames, silkBanner: banner, lantern, lblRank, itemHeadImage, lblNickname, lblPower, lblStrScore, lblScore },
  });
};
