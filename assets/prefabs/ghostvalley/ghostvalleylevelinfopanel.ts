/*
 * Builds the panel for one level in two halves: foes and awards on the left, the first three
 * victors and the way into the fight on the right. FOES and FIRSTS give each half its left edge
 * and width, and most places are reckoned from them. The panel component receives the empty rows
 * and lists to fill, and the head builder to fill them with.
 */
import { emblem } from '../../../src/art/emblem';
import { buttonPicture, dividerPicture, nameBoard } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { ghostvalleyfirstdownitem } from '../../../src/contests/ghostvalley/ghostvalleyfirstdownitem';
import { ghostvalleylevelinfopanel } from '../../../src/contests/ghostvalley/ghostvalleylevelinfopanel';
import { Button } from '../../../src/engine';
import { button, checkBox, group, image, label, paperPanel, put, row, scrollList, toOwner } from '../../../src/kit';
import { medal } from '../mainscene/medal';
import buildHead from '../pve/pvelinehead';
import { drawButton } from '../wantedscene/drawbutton';
import buildSeat, { SEAT } from './ghostvalleyfirstdownitem';

/**
 * Scale of the seats here. It also enters their spacing, so the two change together.
 */
const SMALL = 0.7;
const TOP = 160;
/** Left edge and width of the two halves. */
const FOES = { x: -484, width: 520 };
/**
 * Three seats at a pitch of 139 take 417 of this width.
 */
const FIRSTS = { x: 66, width: 420 };

/**
 * A heading with a rule after it. For FOES the word fills -484 to -364 and the rule, 390 wide and
 * centred at -168, runs from -363 to 27. The result is an array, so callers spread it.
 */
const caption = (tip: string, { x, width }: typeof FOES, y: number) => [
  label({ type: 'heading', tip, size: 22, align: 'left', anchor: [0, 0.5], x, y, width: 120 }),
  image(dividerPicture(width - 130), { x: x + width / 2 + 56, y }),
];

export default () => {
  // Anchored at its left edge, the row keeps its start at -484 however many heads are put in.
  const listEnemy = row({ name: 'listEnemy', anchor: [0, 0.5], x: FOES.x, y: 76, height: 126, spaceX: 8 });
  const embattleIcon = image(null, { name: 'embattleIcon', x: -56, width: 34, height: 34 });
  const lblEmbattleName = label({ name: 'lblEmbattleName', type: 'board', size: 19, x: 16, width: 110 });
  // The centre is at x -48, the same as that of the name board drawn beneath it in the panel.
  const formation = group({ name: 'formation', x: FOES.x + FOES.width - 84, y: TOP }, embattleIcon, lblEmbattleName);
  const listAward = scrollList({
    name: 'listAward',
    width: FOES.width,
    height: 96,
    x: FOES.x + FOES.width / 2,
    y: -104,
    kind: 'row',
    gap: 10,
    // The list gets a function and not a cell, because it needs a new one for each entry.
    cell: () => itemCell({ size: 84 }).node,
  });
  // Each seat takes 190 * 0.7 + 6 = 139. Adding a half to the index gives centres, so the seats
  // stand at x 135.5, 274.5 and 413.5.
  const seats = [0, 1, 2].map((i) =>
    put(buildSeat(), { scale: SMALL, x: FIRSTS.x + (i + 0.5) * (SEAT.width * SMALL + 6), y: 42 }),
  );
  const toggleSkipFight = checkBox('toggleSkipFight', { tip: 'skipbattle', x: FIRSTS.x + 62, y: -144 });
  toggleSkipFight.onClick(toOwner);
  // Challenge button and closed board share this place and size, so one can stand in for the other
  // without a shift.
  const place = { x: FIRSTS.x + 322, y: -146, width: 200, height: 68 };
  const challenge = drawButton('confirmbtn', { kind: 'red', tip: 'challenge_', ...place });
  challenge.iconCost.picture = emblem('7');
  challenge.lblCost.text = '1';
  const lblOpenLv = label({ name: 'lblOpenLv', size: 24, type: 'board' });
  // Starts inactive, so the challenge button shows first. It comes later in the panel's children
  // and lies over the button when it is switched on.
  const nodeNotOpen = group(
    { name: 'nodeNotOpen', ...place, active: false },
    image(buttonPicture('wood', 'disabled', place.width, place.height)),
    lblOpenLv,
  );
  // The component gets the Button of the challenge and not the drawn wrapper, and the seat
  // components and not their nodes. buildHead is passed uncalled, so heads can be made as foes are
  // listed.
  return paperPanel(
    'ghostvalleylevelinfopanel',
    { size: [1040, 456], title: '第1层', valance: 'night' },
    ...caption('enemyinfo', FOES, TOP),
    image(nameBoard(170, 42), { x: FOES.x + FOES.width - 84, y: TOP, width: 170, height: 42 }),
    formation,
    listEnemy,
    ...caption('awardtitle', FOES, -24),
    listAward,
    ...caption('earliestclearance', FIRSTS, TOP),
    ...seats,
    button('btnPlay', { kind: 'wood', text: '看看他们', width: 116, height: 44, size: 19, x: FIRSTS.x + 362, y: TOP }),
    medal('linebtn', { pictures: [emblem('formation')], tip: 'zhen', side: 60, x: FIRSTS.x + 168, y: -140 }),
    toggleSkipFight,
    challenge,
    nodeNotOpen,
  ).with(ghostvalleylevelinfopanel, {
    listEnemy,
    listAward,
    embattleIcon,
    lblEmbattleName,
    seats: seats.map((node) => node.getComponent(ghostvalleyfirstdownitem)!),
    btnChallenge: challenge.node.getComponent(Button)!,
    nodeNotOpen,
    lblOpenLv,
    toggleSkipFight,
    petHeadPrefab: buildHead,
  });
};
