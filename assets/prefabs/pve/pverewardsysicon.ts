/*
 * Builds a square sign with a check mark that starts hidden. icon starts empty too;
 * pverewardsysicon gets the pictures to put there, with the element discs in the order water,
 * fire, wood, so an index into them depends on that order.
 */
import { beyondGoldSign, qualitySigns } from '../../../src/art/bounties';
import { elementDisc, signMedal } from '../../../src/art/kit';
import { pverewardsysicon } from '../../../src/campaign/bounties/pverewardsysicon';
import { group, image } from '../../../src/kit';

const SIDE = 56;

export default () => {
  const icon = image(null, { name: 'icon', width: SIDE, height: SIDE });
  const mark = image(signMedal('check', 24), { name: 'mark', x: 20, y: -18, active: false }).node;
  return group({ name: 'pverewardsysicon', width: SIDE, height: SIDE }, icon, mark).with(pverewardsysicon, {
    icon,
    mark,
    elementFrames: (['water', 'fire', 'wood'] as const).map((element) => elementDisc(element, SIDE)),
    qualityFrames: qualitySigns(),
    beyondFrame: beyondGoldSign(),
  });
};
