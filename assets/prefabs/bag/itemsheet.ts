import { sideTab } from '../../../src/art/growth';
import { closeMedal, panelPicture, panelShadow } from '../../../src/art/kit';
import { getTips } from '../../../src/data/configdata';
import type { Toggle } from '../../../src/engine';
import { itemsheet } from '../../../src/items/itemsheet';
import { add, group, image, label, oneOf, type Part, pictureButton, titleSign, toggle } from '../../../src/kit';

/** The sheet on which all item screens lie. */
export const SHEET = { x: 50, width: 1030, height: 604 };
const TAB = { width: 112, height: 66, step: 76 };
const SHADOW = 88;

/** Tabs that hang on the sheet's left edge; the chosen one is paper and lies over the frame. */
export function modeTabs(names: readonly { name: string; tip?: string; text?: string }[], { width, height } = SHEET): Toggle[] {
  const toggles = names.map(({ name, tip = '', text = getTips(tip) }, i) => {
    const face = (chosen: boolean) => {
      const board = image(sideTab(chosen, TAB.width, TAB.height), { width: TAB.width, height: TAB.height });
      board.node.scaleX = -1;
      const isLong = text.length > 3;
      const look = { size: isLong ? 20 : 22, color: chosen ? '#B8200F' : '#F4D8A0', x: isLong ? 2 : -2, y: 2, width: 96 };
      const word = label({ type: 'board', text, ...look, ...(isLong && { style: { spacing: 0 } }) });
      return add(group({}), board, word);
    };
    const place = { x: -width / 2 - TAB.width / 2 + 10, y: height / 2 - 72 - i * TAB.step };
    return toggle({ name, ...place, width: TAB.width, height: TAB.height }, face);
  });
  return toggles;
}

/** Of them one is chosen. */
export function tabRow(tabs: readonly Toggle[]) {
  const row = oneOf({ name: 'tabs' }, ...tabs);
  return row;
}

/** The sheet itself, with its cross, and a title where the screen has one. */
export function itemSheet({ title }: { title?: string }, tabs: Toggle[], ...children: Part[]) {
  const { width, height } = SHEET;
  return group(
    { name: 'sheet', ...SHEET },
    image(panelShadow(), { name: 'shadow', width: width + SHADOW, height: height + SHADOW, y: -4 }),
    image(panelPicture(width, height), { name: 'bg', width, height }),
    tabRow(tabs),
    ...children,
    title && titleSign(title, { y: height / 2 - 2 }),
    pictureButton('closebtn', closeMedal(52), { x: width / 2 - 2, y: height / 2 - 20 }),
  ).with(itemsheet, {});
}
