/*
 * Lays out a wide panel in two halves: a sea view with a ship and a time plate at the left, and at
 * the right a head, a name, a health bar, a list of awards and a row of buttons. No boss is known
 * yet; the parts are handed by field name to the component, along with the ship pictures it may
 * swap in.
 */
import { emblem } from '../../../src/art/emblem';
import { raidersView } from '../../../src/art/fairyland/scenery';
import { raiderBoat, raiderFlagship } from '../../../src/art/fairyland/ships';
import { dividerPicture, nameBoard } from '../../../src/art/kit';
import { pvelinehead } from '../../../src/battle/lineup/pvelinehead';
import { itemCell } from '../../../src/common/cells';
import { add, button, group, image, label, paperPanel, progressBar, put, row, scrollList } from '../../../src/kit';
import { fairylandbossinfopanel } from '../../../src/outings/fairyland/fairylandbossinfopanel';
import { medal } from '../mainscene/medal';
import buildHead from '../pve/pvelinehead';

/**
 * Centred at x -294 the view spans -474 to -114, which leaves 18 before LEFT.
 */
const VIEW = { width: 360, height: 400 };
/** The right half begins here. */
const LEFT = -96;

export default () => {
  // The first index picks boat or flagship, the second one of its two looks. The image begins with
  // looks[1][0], the flagship in its first look.
  const looks = [
    [raiderBoat(), raiderBoat(true)],
    [raiderFlagship(), raiderFlagship(true)],
  ] as const;
  const ship = Object.assign(image(looks[1][0], { name: 'ship', y: -20, scale: 0.9 }), { fits: true });
  const cdtime = label({ name: 'cdtime', type: 'number', color: '#FFF0CC', size: 22, width: 140, height: 34 });
  const cdtimenode = add(image(nameBoard(160, 42), { name: 'cdtimenode', y: 168, width: 160, height: 42 }), cdtime).node;
  const view = group({ name: 'view', x: -294, y: -10, ...VIEW }, image(raidersView(VIEW.width, VIEW.height)), ship, cdtimenode);
  const head = put(buildHead(), { x: LEFT + 54, y: 128, scale: 0.84 });
  const lblName = label({
    name: 'lblName',
    type: 'heading',
    size: 25,
    align: 'left',
    anchor: [0, 0.5],
    x: LEFT + 118,
    y: 152,
    width: 400,
  });
  // The bar is asked for text, and the bar.label! further down relies on that.
  const bar = progressBar('red', { width: 400, height: 28, x: LEFT + 318, y: 106, text: true });
  // Five cells of 88 take 440 of the 500 in a line, so there is room for them without a gap.
  const listAward = scrollList({
    ...{ width: 500, height: 100, x: 170, y: -12 },
    ...{ kind: 'grid', perLine: 5, gap: 0, bar: false, cell: () => itemCell({ size: 88 }).node },
  });
  const large = { width: 150, height: 60, size: 24 } as const;
  const btnLeft = button('confirmbtn_left', { kind: 'jade', tip: 'mopup', ...large });
  // The size must come after the spread, or the 24 in large would win over 22.
  const btnCenter = button('confirmbtn_center', { kind: 'gold', ...large, size: 22 });
  const btnRight = button('confirmbtn_right', { tip: 'challenge', ...large });
  // Anchored at its right edge: three buttons of 150 and two gaps of 12 make 474, so the full row
  // reaches from 450 back to -24. The medal, centred at -62 and 58 wide, ends at -33 and stays
  // clear of it.
  const buttons = row({ name: 'buttons', gap: 12, anchor: [1, 0.5], x: 450, y: -148 }, btnLeft, btnCenter, btnRight);
  return paperPanel(
    'fairylandbossinfopanel',
    { size: [1000, 500], title: 'intruderinfo', valance: 'water' },
    ...[view, head, lblName, bar, image(dividerPicture(500), { x: 170, y: 56 }), listAward],
    medal('linebtn', { pictures: [emblem('formation')], tip: 'zhen', side: 58, size: 18, x: LEFT + 34, y: -140 }),
    buttons,
  ).with(fairylandbossinfopanel, {
    ...{ ship, looks, cdtimenode, cdtime, head: head.getComponent(pvelinehead)!, lblName, progressBossHealth: bar },
    ...{ lblBossHealth: bar.label!, listAward, btnLeft, btnCenter, btnRight, buttons },
  });
};
