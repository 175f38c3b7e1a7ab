/*
 * Builds the daily gift panel: a chest before its lamp on the left; awards, the sum still missing
 * and a button on the right. There are two buttons in one place, one to take the gift and one that
 * leads on, and the component gets both nodes to show the one that fits. The row of awards is
 * empty at first and is filled from outside.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture } from '../../../src/art/kit';
import { button, image, label, row } from '../../../src/kit';
import { dailyfirstchargepanel } from '../../../src/offers/firstcharge/dailyfirstchargepanel';
import { bundlePanel, lampBehind, ON_CLOTH } from './bundle';

/**
 * `radius` sizes the lamp's disc; the caption under the chest takes its x from here, too.
 */
const GIFT = { x: -254, y: -6, radius: 138 };
const RIGHT = 134;

export default () => {
  const nodeAwards = row({ name: 'nodeAwards', x: RIGHT, y: 42, gap: 18 });
  const lblNum = label({ name: 'lblNum', type: 'number', size: 30, color: ON_CLOTH.accent });
  // A row spaces the words around `lblNum`, so the sentence stays together whatever the length of
  // the number. Being one node, it can also be hidden in one step.
  const missing = row(
    { name: 'missing', x: RIGHT, y: -50, gap: 8 },
    label({ size: 21, color: ON_CLOTH.text, text: '今日再充' }),
    image(emblem('item_9'), { width: 34, height: 34 }),
    lblNum,
    label({ size: 21, color: ON_CLOTH.text, text: '便可领取' }),
  );
  // Shared by both buttons so that swapping them doesn't make the button jump.
  const place = { x: RIGHT, y: -108, width: 220, height: 66, size: 28 };
  const btnGet = button('btnGet', { kind: 'jade', tip: 'othergetlab', ...place });
  const btnDontWait = button('btnDontWait', { kind: 'gold', tip: 'firstchargebtnlabel', ...place });
  const lblTips = label({
    name: 'lblTips',
    type: 'note',
    color: ON_CLOTH.title,
    tip: 'tapspacehide',
    size: 20,
    x: RIGHT,
    y: -164,
  });
  return bundlePanel(
    'dailyfirstchargepanel',
    { size: [830, 430], title: '每日首充', x: RIGHT },
    lampBehind(GIFT, image(emblem('openchest_4'), { width: 206, height: 206 })),
    label({ type: 'heading', size: 24, color: ON_CLOTH.text, text: '天天有新礼', x: GIFT.x, y: -172, width: 200 }),
    image(cardPicture('normal', 440, 126), { x: RIGHT, y: 42, width: 440, height: 126 }),
    nodeAwards,
    missing,
    btnGet,
    btnDontWait,
    lblTips,
  ).with(dailyfirstchargepanel, {
    ...{ nodeBtn: btnGet.node, nodeDontWait: btnDontWait.node, nodeAwards, lblTips, lblNum },
    missing,
  });
};
