/*
 * Builds the panel of one trial, with its levels at the left and the chosen stage at the right.
 * Below the stage are the possible winnings, the way to the lineup, the tries left and the button
 * to fight. The component gets the list, the three item cells and the controls, and draws the
 * stage through a paint function. The buttons for help, lineup and more tries are known by their
 * node names instead.
 */
import { trayPicture } from '../../../src/art/awards';
import { emblem } from '../../../src/art/emblem';
import { signMedal } from '../../../src/art/kit';
import { trialPicture } from '../../../src/art/trials';
import { sitecitypanel } from '../../../src/campaign/instances/sitecitypanel';
import { itemCell } from '../../../src/common/cells';
import { getTips } from '../../../src/data/configdata';
import { button, checkBox, group, image, label, listView, paperPanel, pictureButton, row } from '../../../src/kit';
import { medal } from '../mainscene/medal';
import buildLevel from './sitecityitem';

/**
 * The stage spans -258 to 494 around its middle, and the list of levels ends at -288, which leaves
 * 30 between them. The tray for the winnings starts at -258 too, so a change of width here breaks
 * that shared edge.
 */
const STAGE = { width: 752, height: 268 };
/** Middle of the stage and of what stands below it. */
const X = 118;
const TRAY = { width: 352, height: 116 };

/** A trial as the map shows it: levels at the left, the stage, and below it what there is to win and the way in. */
export default () => {
  // Starts without a picture, because what to draw depends on the trial's type; the paint function
  // below makes it in this same size.
  const bgSprite = image(null, { name: 'bgSprite', ...STAGE, x: X, y: 82 });
  const levellist = listView({ name: 'levellist', width: 208, height: 436, x: -392, y: -12, spaceY: 6, cell: buildLevel });
  // The number of cells is fixed at three. With gaps of 16 they take 284 of the tray's 352.
  const droplist = [0, 1, 2].map(() => itemCell({ size: 84 }));
  const costlab = label({ name: 'costlab', type: 'number', size: 21 });
  const challengebtn = button('challengebtn', { tip: 'challenge_', width: 178, height: 66, size: 29, x: 398, y: -178 });
  // Skipping the battle is ticked when the panel is built, until the component or the player
  // changes it.
  const toggleSkip = checkBox('toggleSkip', { tip: 'skipbattle', x: 228, y: -178, checked: true });
  return paperPanel(
    'sitecitypanel',
    { size: [1040, 524], title: 'sitecitytitle', valance: 'bamboo' },
    levellist,
    bgSprite,
    pictureButton('btnHelp', signMedal('help', 42, 'wood'), { x: 464, y: 188 }),
    label({ text: getTips('dropoutitems') + getTips('colon'), size: 18, align: 'left', width: 200, x: -156, y: -76 }),
    group(
      { name: 'drops', x: -82, y: -156 },
      image(trayPicture(TRAY.width, TRAY.height), TRAY),
      row({ width: TRAY.width, height: 84, gap: 16 }, ...droplist),
    ),
    medal('linebtn', { pictures: [emblem('formation')], tip: 'lineup_', side: 58, x: 142, y: -160 }),
    row(
      { name: 'tries', x: 350, y: -102, gap: 8, height: 44 },
      label({ text: getTips('remaintimes') + getTips('colon'), size: 18 }),
      costlab,
      pictureButton('plusbtn', signMedal('plus', 40)),
    ),
    toggleSkip,
    challengebtn,
  ).with(sitecitypanel, {
    bgSprite,
    levellist,
    droplist,
    costlab,
    challengebtn,
    toggleSkip,
    paint: { stage: (type) => trialPicture(type, STAGE.width, STAGE.height) },
  });
};
