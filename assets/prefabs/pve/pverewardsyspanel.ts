/*
 * Builds the bounty board: a tray with a sideways list of posters, the player's stock and
 * privilege button above it, and the refresh and collect buttons below. The builder sets places
 * and looks, then passes the parts whose state changes to the panel's component by name. Several
 * of them start inactive, so nothing about double rewards, refreshing or an empty board appears
 * before it is known. The help and privilege buttons are not passed on, so their node names are
 * the handle left for them.
 */
import { trayPicture } from '../../../src/art/awards';
import { cornerFlag } from '../../../src/art/cells';
import { emblem } from '../../../src/art/emblem';
import { medalPicture, signMedal } from '../../../src/art/kit';
import { halo } from '../../../src/art/map/travel';
import { pverewardsyspanel } from '../../../src/campaign/bounties/pverewardsyspanel';
import { add, button, group, image, label, listView, paperPanel, pictureButton, row, valueBar } from '../../../src/kit';
import buildPoster from './pverewardsysitem';

const BOARD = { width: 964, height: 332 };

/** The bounty board: posters side by side on dark wood. */
export default () => {
  const scorebar = valueBar('gold', { name: 'scorebar', width: 200, height: 22, text: true });
  const lblTickets = label({ type: 'number', size: 19 });
  const ui_light_2 = image(halo(104), { name: 'ui_light_2', additive: true, active: false }).node;
  const privilegebtn = pictureButton(
    'privilegebtn',
    medalPicture('plum', 46),
    { x: 398, y: 195 },
    image(emblem('crown'), { width: 27, height: 27, y: 2 }),
    label({ tip: 'rewardprivilege', size: 18, align: 'right', width: 80, x: -70 }),
  );
  // The anchor moves the box to the left around the medal: with 130 wide and 0.8, it reaches 104
  // to the left of the origin and 26 to the right. That takes in both the 46 wide medal and the
  // words at -70, which end at -110 only in their empty margin.
  privilegebtn.node.setSize(130, 46).setAnchor(0.8, 0.5);
  // Index 0 puts the halo before the crown and the words, so its glow lies behind them.
  privilegebtn.node.insertChild(ui_light_2, 0);
  const doublenode = add(
    image(cornerFlag(96, 30), { name: 'doublenode', x: -150, y: 195, active: false }),
    label({ type: 'button', size: 18, text: '赏金×2', x: -4, y: 1 }),
  ).node;
  const list = listView({
    name: 'list',
    width: BOARD.width - 24,
    height: 314,
    horizontal: true,
    arrows: true,
    spaceX: 4,
    cell: buildPoster,
  });
  // What the server must tell first is seen when it has.
  const notasktip = label({ name: 'notasktip', tip: 'noavaliablemission', type: 'board', size: 24, active: false });
  // Both refresh buttons share this place and size, so at most one of them may be active at a
  // time. They start hidden together.
  const refresh = { width: 176, x: 192, y: -200, size: 21, active: false };
  const freerefreshbtn = button('freerefreshbtn', { ...refresh, kind: 'gold', tip: 'freerefresh' });
  const refreshbtn = button('refreshbtn', { ...refresh, kind: 'wood', tip: 'refresh_' });
  // Moves the button's own words to the left to make room for the price. They then span -78 to 6,
  // the icon 8 to 36 and the number 34 to 78, inside a button that reaches 88 to either side. This
  // relies on the words being the first child.
  refreshbtn.node.children[0].setPosition(-36, 2).setSize(84, 38);
  const costicon = image(null, { name: 'costicon', x: 22, y: 2, width: 28, height: 28 });
  const costlab = label({ name: 'costlab', type: 'number', size: 19, x: 56, y: 2, width: 44 });
  add(refreshbtn, costicon, costlab);
  const onekeygetbtn = button('onekeygetbtn', { kind: 'jade', tip: 'onekeyreceive', width: 170, x: 384, y: -200, size: 21 });
  return paperPanel(
    'pverewardsyspanel',
    { size: [1000, 504], title: '悬赏板', valance: 'bamboo' },
    row({ x: -466, y: 195, anchor: [0, 0.5], gap: 6 }, image(emblem('50'), { width: 34, height: 34 }), scorebar),
    doublenode,
    row({ x: 216, y: 195, gap: 5 }, image(emblem('51'), { width: 32, height: 32 }), lblTickets),
    privilegebtn,
    pictureButton('btnHelp', signMedal('help', 42, 'wood'), { x: 452, y: 195 }),
    group({ name: 'board', y: 4 }, image(trayPicture(BOARD.width, BOARD.height), { ...BOARD }), list, notasktip),
    label({ type: 'note', size: 17, text: '接悬赏要花战功，战功来自行营进账', align: 'left', width: 440, x: -244, y: -200 }),
    freerefreshbtn,
    refreshbtn,
    onekeygetbtn,
  ).with(pverewardsyspanel, {
    scorebar,
    lblTickets,
    list,
    notasktip: notasktip.node,
    freerefreshbtn,
    refreshbtn,
    onekeygetbtn,
    costicon,
    costlab,
    ui_light_2,
    doublenode,
  });
};
