/*
 * Builds the quick kill panel: a runner before a landscape at the left, and at the right the
 * minutes on offer, three counts, the privilege's state and the button to go. count returns node
 * and value apart, since the panel places the node while pvequickkillpanel gets the label to write
 * in. The plain button and the one with a price lie on the same place, and the component receives
 * both.
 */
import { emblem } from '../../../src/art/emblem';
import { rowPicture, signMedal } from '../../../src/art/kit';
import { landPicture } from '../../../src/art/lands';
import { pvequickkillpanel } from '../../../src/campaign/idle/pvequickkillpanel';
import { add, button, figureOf, group, image, label, paperPanel, pictureButton, row, touchable, window } from '../../../src/kit';

/** He runs for everybody who is in a hurry. */
const RUNNER = 20004;
const VIEW = { width: 268, height: 384 };
const RIGHT = 138;
const HOME = 5;

/** A line: what is counted, and how many. */
function count(name: string, tip: string, y: number, color: string) {
  // The caption covers -192 to 104 in its row and the value starts at 105, so the numbers of the
  // three lines stand in one column.
  const value = label({ name, type: 'number', size: 21, color, x: 150, width: 90, align: 'left' });
  const dot = image(emblem('lantern'), { x: -208, width: 22, height: 22 });
  const node = group(
    { name: `${name}row`, x: RIGHT, y, width: 460, height: 34 },
    dot,
    label({ tip, size: 19, x: -44, width: 296, align: 'left' }),
    value,
  );
  return { node, value };
}

export default () => {
  const lblMinutes = label({
    name: 'lblMinutes',
    type: 'title',
    size: 44,
    color: '#C8741E',
    style: { outline: { color: '#FFF6DC', width: 4 } },
  });
  const free = count('lblFree', 'todayremainingfreenumber', 74, '#B0301E');
  const privileged = count('lblPrivilegeFree', 'quickkillprivilegefreeeveryday', 36, '#2F7A4A');
  const more = count('lblBuy', 'extrapurchase', -2, '#A8641A');
  const lblState = label({ name: 'lblState', size: 18 });
  const lblDays = label({ name: 'lblDays', type: 'note', size: 16 });
  const link = label({ type: 'body', size: 18, color: '#2F6C9A', text: '去激活 ›' });
  // The group gives the small link a touch area of 84 by 44, larger than its text of size 18.
  const gotoactive = group({ name: 'gotoactive', width: 84, height: 44 }, link);
  touchable(gotoactive);
  const big = { width: 230, height: 62, size: 26, x: RIGHT, y: -112 } as const;
  const btnQuickKill = button('btnQuickKill', { ...big, kind: 'red', tip: 'quickkill' });
  // size comes after the spread and so overrides the 26 in big, which leaves room for the price in
  // the same width of 230.
  const btnBuy = button('btnQuickKill2', { ...big, kind: 'gold', tip: 'quickkill', size: 22 });
  const lblPrice = label({ name: 'lblPrice', type: 'number', size: 20 });
  const price = row(
    { name: 'price', height: 26, gap: 6, x: 62, y: 2 },
    image(emblem('shell'), { width: 26, height: 26 }),
    lblPrice,
  );
  // The caption moves to the left to clear the price, which sits at 62. The text! relies on the
  // button having a caption, which tip gives it here.
  btnBuy.text!.node.x = -42;
  add(btnBuy, price);
  const lblTip = label({ name: 'lblTip', type: 'note', size: 17, x: RIGHT, y: -160 });
  // The row named offer repeats this x and y, so the two have to be moved together.
  const banner = { width: 480, height: 74, x: RIGHT, y: 136 };
  // The land is drawn 684 by 386 to fill a view of 268 by 384; the rest of its width falls outside
  // the window.
  const runner = window(
    { ...VIEW, name: 'runner' },
    image(landPicture(HOME, 480, 270), { width: 684, height: 386 }),
    figureOf(RUNNER, { tall: 300, x: -14, y: -170 }),
  );
  return paperPanel(
    'pvequickkillpanel',
    { size: [900, 460], title: 'quickkill', valance: 'bamboo' },
    group(
      { name: 'view', x: -284, y: -12 },
      image(rowPicture(false, VIEW.width + 14, VIEW.height + 14), { width: VIEW.width + 14, height: VIEW.height + 14 }),
      runner,
    ),
    image(rowPicture(true, banner.width, banner.height), banner),
    row(
      { name: 'offer', x: RIGHT, y: 136, height: 60, gap: 8 },
      label({ tip: 'quickkillingavailable', size: 21 }),
      lblMinutes,
      label({ tip: 'quickkillingavailable2', size: 21 }),
    ),
    free.node,
    privileged.node,
    more.node,
    row(
      { name: 'state', x: RIGHT - 20, y: -44, height: 44, gap: 8 },
      label({ tip: 'privilegedstate', type: 'note', size: 18 }),
      lblState,
      lblDays,
      gotoactive,
    ),
    btnQuickKill,
    btnBuy,
    lblTip,
    pictureButton('btnHelp', signMedal('help', 44), { x: -440, y: 218 }),
  ).with(pvequickkillpanel, {
    lblMinutes,
    lblFree: free.value,
    lblPrivilegeFree: privileged.value,
    lblBuy: more.value,
    lblState,
    lblDays,
    gotoactive,
    btnQuickKill,
    btnBuy,
    lblPrice,
    lblTip,
  });
};
