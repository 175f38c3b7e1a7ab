/*
 * Builds the panel on which the player's generals are matched with a bounty. The list of generals
 * fills the left, and the bounty's name, duration, price, conditions and three places for
 * travellers stack up in the right half around one shared middle. Labels and bars are made empty
 * or with a fixed tip, then handed to the panel's component, which receives the generals' list as
 * a component rather than as a node. The condition signs are not built here: their builder goes
 * along as iconPrefab.
 */
import { trayPicture } from '../../../src/art/awards';
import { emblem } from '../../../src/art/emblem';
import { dividerPicture, emptyTile } from '../../../src/art/kit';
import { pvelinehead } from '../../../src/battle/lineup/pvelinehead';
import { pverewardsyslinepanel } from '../../../src/campaign/bounties/pverewardsyslinepanel';
import { petlist } from '../../../src/generals/petlist';
import { button, group, image, label, paperPanel, row, touchable, valueBar } from '../../../src/kit';
import buildGenerals from '../pet/petlist';
import buildHead from './pvelinehead';
import buildSign from './pverewardsysicon';

/** Middle of the right half, on which the bounty and its travellers are. */
const X = 252;
const TRAY = { width: 456, height: 148 };

/** The player's generals at the left; what the bounty asks and who goes at the right. */
export default () => {
  // The assertion holds only while the generals' prefab carries a petlist; if that component is
  // taken off it, the panel gets null and nothing warns at build time.
  const generals = buildGenerals({ x: -258, y: -24, height: 352 }).getComponent(petlist)!;
  const lblBounty = label({ name: 'lblBounty', type: 'heading', size: 25, width: 440, x: X, y: 170 });
  const lblDuration = label({ type: 'number', size: 19 });
  const lblPrice = label({ type: 'number', size: 19 });
  const scorebar = valueBar('gold', { name: 'scorebar', width: 150, height: 22, text: true });
  const lblTip = label({ name: 'lblTip', tip: 'meetrequirements', size: 18, width: 440, x: X, y: 84 });
  const conditions = row({ name: 'conditions', x: X, y: 40, gap: 12, height: 56 });
  // heads, places and slots run in step: index i in one belongs to index i in the others, and the
  // component gets heads and places as two separate arrays. Three slots of 108 with two gaps of 26
  // take 376, which fits the tray's 456.
  const heads = [0, 1, 2].map(() => buildHead());
  const places = heads.map(() => touchable(image(emptyTile(100), { name: 'place' }).node));
  const slots = heads.map((head, i) => group({ name: 'petheadnode', width: 108, height: 108 }, places[i], head));
  const dispatchbtn = button('dispatchbtn', { tip: 'dispatch', width: 190, height: 58, size: 25, x: X + 112, y: -192 });
  return paperPanel(
    'pverewardsyslinepanel',
    { size: [1040, 500], title: 'taskdetails', valance: 'bamboo' },
    generals.node,
    lblBounty,
    image(dividerPicture(420), { x: X, y: 146 }),
    row(
      { x: X, y: 118, gap: 8, height: 30 },
      image(emblem('hourglass'), { width: 28, height: 28 }),
      lblDuration,
      group({ width: 14, height: 4 }),
      label({ tip: 'consume', size: 18 }),
      image(emblem('50'), { width: 28, height: 28 }),
      lblPrice,
      group({ width: 6, height: 4 }),
      scorebar,
    ),
    lblTip,
    conditions,
    group({ name: 'travellers', x: X, y: -78 }, image(trayPicture(TRAY.width, TRAY.height), TRAY), row({ gap: 26 }, ...slots)),
    button('onkeybtn', { kind: 'wood', tip: 'onekeywar', width: 190, height: 58, size: 23, x: X - 112, y: -192 }),
    dispatchbtn,
  ).with(pverewardsyslinepanel, {
    generals,
    lblBounty,
    lblTip,
    lblDuration,
    lblPrice,
    scorebar,
    conditions,
    slots: heads.map((head) => head.getComponent(pvelinehead)!),
    places,
    dispatchbtn,
    iconPrefab: buildSign,
  });
};
