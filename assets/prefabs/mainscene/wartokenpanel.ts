/*
 * Builds the main token panel: tabs, a header with level and points, a middle part and a footer.
 * The middle holds either the street of levels with its awards or the list of tasks; both are
 * built at once and only the first is active. The helpers return their nodes for the layout and
 * their changing parts for the wartokenpanel component, to which those parts are spread by name.
 * Renaming a key in a helper's result therefore renames a field of the component.
 */
import { emblem } from '../../../src/art/emblem';
import { barPicture, lockPicture, ribbonPicture, signMedal, wellPicture } from '../../../src/art/kit';
import { nightStreet, watchTally } from '../../../src/art/nightwatch';
import { itemCell } from '../../../src/common/cells';
import { add, button, group, image, label, listView, paperPanel, pictureButton, valueBar } from '../../../src/kit';
import { milestonebox } from '../../../src/offers/wartoken/milestonebox';
import { wartokenpanel } from '../../../src/offers/wartoken/wartokenpanel';
import { modeTabs, tabRow } from '../bag/itemsheet';
import buildLevel, { AWARD, LEVEL, PLACES } from './wartokenitem1';
import buildTask, { TASK } from './wartokenitem2';

const [WIDTH, HEIGHT] = [1010, 590];
/**
 * The task list borrows this height and y, so both views fill the same space.
 */
const STREET = { width: 968, height: 388, y: -14 };
/** Levels that hang in the window at once. */
const SEEN = 8;
/**
 * Eight levels with their gaps: 8 * (88 + 5) = 744. Centred at -16 the strip runs from -388 to
 * 356, between the tallies at the left and the milestone, which begins at 426 - 53 = 373.
 */
const WINDOW = SEEN * (LEVEL.width + LEVEL.gap);
const BAR = { width: 420, height: 26 };

/** The level, its points, and what makes both grow faster. */
function header() {
  const lblLevel = label({ name: 'lblLevel', type: 'title', size: 42, color: '#8A1E14', x: -362, y: 226, width: 130 });
  const bar = valueBar('jade', { ...BAR, x: -74, y: 238, text: true });
  const buybtn = button('buybtn', { kind: 'wood', tip: 'buylv', x: 222, y: 226, width: 140, height: 52, size: 21 });
  const jinjiebtn = button('jinjiebtn', {
    kind: 'gold',
    tip: 'advancedwartoken',
    x: 394,
    y: 226,
    width: 176,
    height: 56,
    size: 24,
  });
  // The two notes share the width under the bar. Their centres lie half of 210 to either side of
  // -74, at -179 and 31, and each is 202 wide, which leaves 8 between them.
  const node = group(
    { name: 'header' },
    image(watchTally(false), { x: -454, y: 222, width: 59, height: 78 }),
    lblLevel,
    bar,
    ...['wartokenexptip', 'raiselevelreceiverewards'].map((tip, i) =>
      label({ type: 'note', size: 17, tip, x: -74 + (i - 0.5) * (BAR.width / 2), y: 209, width: BAR.width / 2 - 8 }),
    ),
    buybtn,
    jinjiebtn,
  );
  // The same size as the bar, so that its fill can be swapped between the two kinds without
  // changing its measure. The bar itself starts as jade.
  const barPictures = (['jade', 'gold'] as const).map((kind) => barPicture(kind, 'fill', BAR.width, BAR.height));
  return { header: node, lblLevel, bar, barPictures, jinjiebtn };
}

/** What hangs further down the street. */
function milestone() {
  const lblLevel = label({ name: 'lblLevel', type: 'board', size: 17, x: -4, width: 92 });
  // Uses the places and the size of the level awards, so these cells stand in line with those of
  // the strip.
  const cells = PLACES.map((y) => itemCell({ size: AWARD, y }));
  const node = group(
    { name: 'milestone', x: 426 },
    image(wellPicture(106, 372), { opacity: 235 }),
    add(image(ribbonPicture(108, 36), { y: 150 }), lblLevel),
    ...cells,
  );
  // Returns the component and not the node, so the panel's component can reach the milestone's own
  // label and cells through it.
  return node.with(milestonebox, { lblLevel, cells }).getComponent(milestonebox)!;
}

function street() {
  const strip = listView({
    name: 'strip',
    width: WINDOW,
    height: LEVEL.height,
    x: -16,
    horizontal: true,
    spaceX: LEVEL.gap,
    cell: buildLevel,
  });
  // The free tally hangs level with the free award. The premium one is at -44, about halfway
  // between the two premium awards at -5 and -81.
  const track = (tip: string, golden: boolean, y: number) =>
    group(
      { x: -436, y },
      image(watchTally(golden), { width: 55, height: 72, y: 12 }),
      label({ type: 'scenery', tip, size: 19, y: -40, width: 76 }),
    );
  // Added after the strip and the tallies so that it is drawn over them.
  const nodeLock = image(lockPicture(), { name: 'nodeLock', x: -412, y: -62, width: 34, height: 34 }).node;
  const box = milestone();
  const node = group(
    { ...STREET, name: 'street' },
    image(nightStreet(STREET.width, STREET.height)),
    track('eliteedition', false, PLACES[0]),
    track('advancededition', true, -44),
    strip,
    nodeLock,
    box,
  );
  return { node, strip, nodeLock, milestone: box };
}

function footer() {
  // Shared by the two lines beside the chest. They are children of the button, so x counts from
  // its centre and the words belong to it.
  const words = { anchor: [0, 0.5], align: 'left', x: 40, width: 190 } as const;
  const lblSeason = label({ name: 'lblSeason', size: 19, x: -70, width: 190 });
  const node = group(
    { name: 'footer', y: -244 },
    pictureButton(
      'box2btn',
      emblem('chest_1'),
      { x: -432, y: 2, width: 66, height: 66 },
      label({ ...words, type: 'heading', size: 20, tip: 'additionalexperienceupgrade', y: 11 }),
      label({ ...words, type: 'note', size: 17, tip: 'onceaday', y: -16 }),
    ),
    lblSeason,
    button('refreshbtn', { kind: 'wood', text: '重新巡夜', x: 106, width: 132, height: 50, size: 20 }),
    button('boxbtn', { kind: 'wood', tip: 'awardpreview', x: 250, width: 132, height: 50, size: 20 }),
    button('onekeygetbtn', { kind: 'red', tip: 'onekeyreceive', x: 404, width: 156, height: 58, size: 24 }),
  );
  return { node, lblSeason };
}

export default () => {
  const toggles = modeTabs(
    [
      { name: 'toggle1', text: '奖励' },
      { name: 'toggle2', tip: 'dailytask2' },
      { name: 'toggle3', tip: 'weeklytask2' },
      { name: 'toggle4', tip: 'ultimatetask' },
    ],
    { x: 0, width: WIDTH, height: HEIGHT },
  );
  // Takes the node out under another name and leaves lblLevel, bar, barPictures and jinjiebtn in
  // `head`. The milestone's lblLevel does not clash with this one, as it stays inside its own
  // component.
  const { header: top, ...head } = header();
  // What remains in `hung` is the strip, the lock and the milestone.
  const { node: road, ...hung } = street();
  const { node: foot, lblSeason } = footer();
  const nodeAwards = group({ name: 'nodeAwards' }, road);
  // TASK brings the height of a single strip, so the list's own height has to come after the
  // spread to replace it.
  const tasks = listView({ name: 'tasks', ...TASK, height: STREET.height, y: STREET.y, spaceY: 6, cell: buildTask });
  // Starts inactive; otherwise it would lie over the awards when the panel opens.
  const nodeTasks = group({ name: 'nodeTasks', active: false }, tasks);
  return paperPanel(
    'wartokenpanel',
    { size: [WIDTH, HEIGHT], title: '巡夜令', x: 50 },
    tabRow(toggles),
    top,
    nodeAwards,
    nodeTasks,
    foot,
    pictureButton('btnHelp', signMedal('help', 42), { x: 168, y: 290 }),
  ).with(wartokenpanel, { ...head, ...hung, toggles, nodeAwards, lblSeason, nodeTasks, tasks });
};
