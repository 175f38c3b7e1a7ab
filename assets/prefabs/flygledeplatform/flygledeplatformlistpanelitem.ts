/*
 * Builds one row of the ranking, with rank, head, name and score over a row picture. ROW is
 * exported so that the list takes its width from here.
 */
import { rowPicture } from '../../../src/art/kit';
import { silkBanner } from '../../../src/art/ranking';
import { playerHead } from '../../../src/common/cells';
import { group, image, label } from '../../../src/kit';
import { flygledeplatformlistpanelitem } from '../../../src/outings/kites/flygledeplatformlistpanelitem';

export const ROW = { width: 760, height: 74 };

export default () => {
  // Banner and number share one spot. The banner has no picture yet; the frames for 1, 2 and 3 lie
  // at indexes 0 to 2, so a rank is looked up at rank - 1.
  const spriteRank = image(null, { name: 'spriteRank', x: -310, width: 50, height: 59 });
  const lblRank = label({ name: 'lblRank', type: 'number', size: 24, x: -310, width: 80 });
  const head = playerHead({ size: 58, x: -186 });
  const lblNickname = label({ name: 'lblNickname', type: 'heading', size: 22, x: 8, width: 230 });
  const lblTravelScore = label({ name: 'lblTravelScore', type: 'number', size: 23, color: '#B8391C', x: 266, width: 170 });
  return group(
    { name: 'flygledeplatformlistpanelitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    ...[spriteRank, lblRank, head, lblNickname, lblTravelScore],
  ).with(flygledeplatformlistpanelitem, {
    ...{ spriteRank, silkBannerFrames: [1, 2, 3].map(silkBanner), lblRank, head, lblNickname, lblTravelScore },
  });
};
