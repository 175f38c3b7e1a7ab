/*
 * Builds one half-width row of the two-column list: a head, three lines of text, a fare in jade
 * and a button. The panel takes ROW from here to work out the width of its list.
 */
import { rowPicture } from '../../../src/art/kit';
import { RichText } from '../../../src/engine';
import { pethead } from '../../../src/generals/pethead';
import { button, group, image, label, put } from '../../../src/kit';
import { platformtravelmannerpanelitem } from '../../../src/outings/kites/platformtravelmannerpanelitem';
import buildHead from '../pet/pethead';
import { jade } from './jade';

export const ROW = { width: 436, height: 118 };

export default () => {
  // What is kept is the pethead component, not its node. It serves both as a child of the row and
  // as the field given to the row's component.
  const head = put(buildHead(), { x: -160, scale: 0.8 }).getComponent(pethead)!;
  const lblName = label({
    name: 'lblName',
    type: 'heading',
    size: 21,
    align: 'left',
    anchor: [0, 0.5],
    x: -102,
    y: 34,
    width: 170,
  });
  // Makes a left-aligned rich text line. The colour belongs to the node, while size and align
  // belong to the text component. Object.assign returns that same component, so the caller gets
  // the one that sits on the node.
  const line = (name: string, y: number) => {
    const text = group({ name, x: -102, y, anchor: [0, 0.5] }).addComponent(RichText);
    text.node.color = '#7A5A38';
    return Object.assign(text, { size: 18, align: 'left' as const });
  };
  const [lblScore, lblCoins] = [line('lblScore', 2), line('lblCoins', -28)];
  const lblFare = label({ name: 'lblFare', type: 'number', size: 19, x: 162, y: 28, width: 50 });
  return group(
    { name: 'platformtravelmannerpanelitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    ...[head, lblName, lblScore, lblCoins, jade({ x: 122, y: 28 }), lblFare],
    button('btnExecute', { kind: 'jade', tip: 'putonline', width: 112, height: 48, x: 146, y: -20 }),
  ).with(platformtravelmannerpanelitem, { head, lblName, lblScore, lblCoins, lblFare });
};
