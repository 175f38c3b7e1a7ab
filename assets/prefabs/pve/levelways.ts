/*
 * Builds the controls shown before a level and returns them in two groupings: parts, the nodes to
 * place on a panel in drawing order, and fields, the same widgets under the names a component
 * uses. No component is attached to the whole here. lblOpenLv appears only in fields, because it
 * already sits inside nodeNotOpen and would otherwise be placed twice.
 */
import { emblem } from '../../../src/art/emblem';
import { bubblePicture, buttonPicture } from '../../../src/art/kit';
import { button, checkBox, group, image, label, toOwner } from '../../../src/kit';
import { medal } from '../mainscene/medal';

const STEP = 72;

/** Speaks up for a button below it. */
const hint = (name: string, tip: string, x: number, y: number) =>
  group(
    { name, x, y, active: false },
    image(bubblePicture('none', 210, 44), { width: 210, height: 44 }),
    label({ tip, size: 16, width: 196 }),
  );

/** What can be done before a level: the line-up, two ways to grow, and the fight or when it opens. */
export function levelways(x: number, y: number, confirm: { x: number; width: number }) {
  // The three medals share this side and height. With a step of 72 they stand at x, x + 72 and x +
  // 144, which leaves 18 between medals 54 wide.
  const small = { side: 54, y } as const;
  const btnEmbattle = medal('linebtn', { pictures: [emblem('formation')], tip: 'zhen', ...small, x });
  const btnBeStronger = medal('btnBeStronger', { pictures: [emblem('rise')], text: '变强', ...small, x: x + STEP });
  const btnFastLvUp = medal('btnFastLvUp', {
    pictures: [emblem('horse')],
    text: '快升',
    ring: 'green',
    ...small,
    x: x + 2 * STEP,
  });
  const btnCenter = button('confirmbtn', { tip: 'assassination_', ...confirm, y, height: 66, size: 30 });
  const lblOpenLv = label({ name: 'lblOpenLv', size: 22, type: 'board' });
  const { width } = confirm;
  // Takes the same x, y and width as btnCenter and starts hidden. The two overlap if both are
  // active, so whoever shows one has to hide the other.
  const nodeNotOpen = group(
    { name: 'nodeNotOpen', x: confirm.x, y, active: false },
    image(buttonPicture('wood', 'disabled', width, 56), { width, height: 56 }),
    lblOpenLv,
  );
  const toggleFast = checkBox('toggleFast', { text: '见强敌直接出手', x: confirm.x - 8, y: y - 62 }).onClick(toOwner);
  const lblTimeToTargetLv = label({
    name: 'lblTimeToTargetLv',
    type: 'note',
    size: 15,
    x: confirm.x,
    y: y + 41,
    width: width + 40,
  });
  // Both hints start hidden, 80 above the row of medals. This one stands over btnEmbattle at x,
  // the next over btnFastLvUp at x + 144, so they must move along if the medals change places.
  const ssrtipsnode = hint('ssrtipsnode', 'ssrnotinteam', x, y + 80);
  const quicktipsnode = hint('quicktipsnode', 'quicklvup', x + 2 * STEP, y + 80);
  return {
    parts: [
      btnEmbattle,
      btnBeStronger,
      btnFastLvUp,
      btnCenter,
      nodeNotOpen,
      toggleFast,
      lblTimeToTargetLv,
      ssrtipsnode,
      quicktipsnode,
    ],
    fields: {
      btnEmbattle,
      btnBeStronger,
      btnFastLvUp,
      btnCenter,
      nodeNotOpen,
      toggleFast,
      lblOpenLv,
      lblTimeToTargetLv,
      ssrtipsnode,
      quicktipsnode,
    },
  };
}
