/*
 * Builds the dialog in which a number of extra tries is chosen and paid for. Three lines stand one
 * below the other: what is bought, what it costs, and a counter with its step buttons. The labels
 * for cost and count get no text here; they go to the panel's component along with the lines
 * around them.
 */
import { currencyBar } from '../../../src/art/kit';
import { nightpeakbuypanel } from '../../../src/contests/nightpeak/nightpeakbuypanel';
import { getTips } from '../../../src/data/configdata';
import { getItemSpriteFrame } from '../../../src/data/datamanager';
import { add, button, dialogPanel, image, label, row, stepButton } from '../../../src/kit';
import { ITEMID_SHELL_MONEY } from '../../../src/proto';

export default () => {
  // The tip is read while the panel is built, so the " +1" is a starting text; the label goes to
  // the component too.
  const subtitle = label({ type: 'heading', size: 26, text: `${getTips('challengetimes')}  +1`, y: 66 }).node;
  const lblCost = label({ name: 'lblCost', type: 'number', size: 22 });
  const cost = row(
    { name: 'cost', gap: 10 },
    label({ text: getTips('spend'), size: 21 }),
    image(getItemSpriteFrame(ITEMID_SHELL_MONEY), { width: 40, height: 40 }),
    lblCost,
  );
  const lblCount = label({ name: 'lblCount', type: 'number', size: 23, color: '#FFF0CC', width: 100, height: 30 });
  // The count lies on the currency bar as its child, so the row places the two as one piece
  // between minus and plus.
  const counter = row(
    { name: 'counter', y: -20, gap: 14 },
    stepButton('leftbtn', 'minus', 48),
    add(image(currencyBar(120, 38)), lblCount),
    stepButton('rightbtn', 'plus', 48),
    button('btnmaxmun', { kind: 'wood', width: 84, height: 48, size: 19, tip: 'most' }),
  );
  // Shared by both answers, which keeps them level and equal in size; they differ in kind, tip and
  // side.
  const answer = { width: 160, height: 54, size: 22, y: -92 };
  const okbtn = button('okbtn', { ...answer, kind: 'gold', tip: 'anotherconfirm', x: -100 });
  return dialogPanel(
    'nightpeakbuypanel',
    { size: [520, 310], title: 'buytipstitle' },
    ...[subtitle, cost, counter],
    button('cancelbtn', { ...answer, kind: 'wood', tip: 'cancel_', x: 100 }),
    okbtn,
  ).with(nightpeakbuypanel, { okbtn, subtitle, cost, lblCost, counter, lblCount });
};
