/*
 * Puts the panel together from the builders of its parts: a scrolling string of days at the left,
 * and right of it three tabs over a task list and a pair of bargain cards. List and cards lie in
 * the same space, so the panel component has to show one of them at a time. It gets the days,
 * toggles, dots and cards as arrays, whose order therefore matters.
 */
import { duskStrip, STRIP } from '../../../src/art/feast';
import { group, image, label, listView, paperPanel, redDot, scrollArea, tabs } from '../../../src/kit';
import { DAYS } from '../../../src/offers/welfare/carnival';
import type { carnivalbargain } from '../../../src/offers/welfare/carnivalbargain';
import type { carnivaltaskdaycontentitem } from '../../../src/offers/welfare/carnivaltaskdaycontentitem';
import { carnivaltaskpanel } from '../../../src/offers/welfare/carnivaltaskpanel';
import buildBargain from './carnivalbargain';
import buildDay from './carnivaltaskdaycontentitem';
import buildTask, { ROW } from './carnivaltasktaskitem';

const SIZE = [1140, 558] as const;
const WINDOW = SIZE[1] - 32;
/** Where the days' own things are, right of the string. */
const RIGHT = 107;
const TAB = 212;

export default () => {
  const days = Array.from({ length: DAYS }, (_, i) => {
    const day = buildDay();
    // The strip hangs from its top edge, so y runs down from 0. The added half centres each day in
    // its slot: the first lies at -0.5 and the second at -1.5 times `STRIP.every`.
    day.setPosition(0, -STRIP.every * (i + 0.5));
    return day.getComponent<carnivaltaskdaycontentitem>('carnivaltaskdaycontentitem')!;
  });
  const strip = group(
    { width: STRIP.width, height: STRIP.height, anchor: [0.5, 1] },
    image(duskStrip(), { anchor: [0.5, 1] }),
    ...days,
  );
  // Leaves 16 between the panel's left edge and the string: -570 + 16 = -554 is where the string
  // begins.
  const x = -SIZE[0] / 2 + 16 + STRIP.width / 2;
  const scrolldaylist = scrollArea('scrolldaylist', { width: STRIP.width, height: WINDOW, x }, strip);
  const choice = tabs(
    [
      { name: 'toggle_welfare1', tip: 'dailybenefits' },
      { name: 'toggle_task2', tip: 'dailytask' },
      { name: 'toggle_buy3', tip: 'superbuy' },
    ],
    { tabWidth: TAB, x: RIGHT - 100, y: 216 },
  );
  // Dots for the first two tabs, each 8 inside its tab's right edge: x is 7 - 216 + 98 = -111,
  // then 7 + 98 = 105. The 4 is the space between tabs and must follow it.
  const dots = [0, 1].map((i) => redDot({ x: RIGHT - 100 + (i - 1) * (TAB + 4) + TAB / 2 - 8, y: 234 }));
  const timetext = label({ name: 'timetext', type: 'note', size: 19, color: '#7A5A38', x: RIGHT + 342, y: 214, width: 196 });
  const list = listView({
    name: 'scrollviewlist',
    width: ROW.width,
    height: 440,
    x: RIGHT,
    y: -32,
    spaceY: 7,
    cell: buildTask,
  });
  const bargains = [buildBargain('commonbuy', 'btnBuy'), buildBargain('vipbuy', 'btnvipBuy')].map((card, i) => {
    // Cards 430 wide at -221 and 221 leave 12 between them.
    card.setPosition(i ? 221 : -221, 0);
    return card.getComponent<carnivalbargain>('carnivalbargain')!;
  });
  const buyNode = group({ name: 'buyNode', x: RIGHT, y: -34 }, ...bargains);
  return paperPanel(
    'carnivaltaskpanel',
    { size: SIZE, title: '庆典', y: -15, valance: 'cloth' },
    scrolldaylist,
    choice.node,
    ...dots,
    timetext,
    list,
    buyNode,
  ).with(carnivaltaskpanel, { scrolldaylist, days, toggles: choice.toggles, dots, list, timetext, buyNode, bargains });
};
