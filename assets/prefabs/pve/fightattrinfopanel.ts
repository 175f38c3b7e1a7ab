/*
 * Builds a dialog with a title over a column of keys and a column of values.
 */
import { fightattrinfopanel } from '../../../src/battle/widgets/fightattrinfopanel';
import { dialogPanel, label } from '../../../src/kit';

const [WIDTH, HEIGHT] = [390, 494];

/** Elements, and what each attribute does in a battle, in two columns. */
export default () => {
  const lbltitle = label({ name: 'lbltitle', type: 'heading', size: 26, y: HEIGHT / 2 - 46 });
  // Both columns share this so that a key stays level with its value. Fourteen lines of 27 make
  // exactly the height of 378.
  const text = { size: 18, lines: 14, height: 378, y: -24, valign: 'top', align: 'left', style: { lineHeight: 27 } } as const;
  // Ends at x -70; the values begin at -55.
  const lblkey = label({ ...text, name: 'lblkey', color: '#B8200F', weight: 600, width: 60, x: -100 });
  const lblvalue = label({ ...text, name: 'lblvalue', width: 230, x: 60 });
  const node = dialogPanel('fightattrinfopanel', { size: [WIDTH, HEIGHT], close: false }, lbltitle, lblkey, lblvalue);
  return node.with(fightattrinfopanel, { lbltitle, lblkey, lblvalue, bHideClickOut: true });
};
