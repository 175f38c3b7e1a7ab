/*
 * Builds the page of one trial, with a banner that carries the name, the cost and the help button,
 * and the levels beneath it. The page knows no particular trial: the texts and the banner start
 * empty, and the component gets a function that paints the banner for a given type.
 */
import { nameBoard, signMedal } from '../../../src/art/kit';
import { trialPicture } from '../../../src/art/trials';
import { pvechallengemodule } from '../../../src/campaign/instances/pvechallengemodule';
import { add, group, image, label, listView, pictureButton } from '../../../src/kit';
import buildLevel from './pvechallengeitem';

const BANNER = { width: 784, height: 132 };

/** The page of a trial in the panel of them all. */
export default () => {
  const sprBanner = image(null, { name: 'sprBanner', ...BANNER, y: 166 });
  const lblName = label({ name: 'lblName', type: 'title', size: 34, width: 220, height: 50, y: 3 });
  const lblCost = label({ name: 'lblCost', type: 'board', size: 20, width: 160, y: 1 });
  // The list reaches up to 90 and the banner down to 100, so the two keep 10 apart. The width
  // leaves 8 beside a row of 776.
  const list = listView({ name: 'nodeList', width: 784, height: 336, y: -78, spaceY: 4, cell: buildLevel });
  return group(
    { name: 'pvechallengemodule', width: BANNER.width, height: 480 },
    sprBanner,
    add(image(nameBoard(260, 56), { name: 'namebg', x: -246, y: 196, width: 260 }), lblName),
    add(image(nameBoard(190, 40), { name: 'costbg', x: 276, y: 126, width: 190 }), lblCost),
    pictureButton('btnHelp', signMedal('help', 42, 'wood'), { x: 358, y: 204 }),
    list,
  ).with(pvechallengemodule, {
    sprBanner,
    lblName,
    lblCost,
    list,
    paint: { banner: (type) => trialPicture(type, BANNER.width, BANNER.height) },
  });
};
