/*
 * Builds the panel for sending a general to a school: the general and the school's attribute on
 * top, a growth bar between two step buttons, then cost and time above the send button. The
 * widgets are made first and then listed from back to front, so the card and the well come before
 * the texts that lie on them. The changing widgets go to the component, while the buttons are
 * placed under their names only.
 */
import { cardPicture, wellPicture } from '../../../src/art/kit';
import { getItemSpriteFrame } from '../../../src/data/datamanager';
import { button, group, image, label, paperPanel, stepButton, touchable } from '../../../src/kit';
import { dispatchcommitpanel } from '../../../src/outings/schools/dispatchcommitpanel';
import { schooldispatchitem } from '../../../src/outings/schools/schooldispatchitem';
import { ITEMID_WENMO_VALUE } from '../../../src/proto';
import { CommOnItemClick } from '../../../src/shell/factories';
import { growthBar } from './growthbar';
import buildItem from './schooldispatchitem';

const SIZE = [720, 520] as const;
const start = { align: 'left', anchor: [0, 0.5] } as const;

export default () => {
  // The builder returns a node, but the component needs the item's own component, so that is taken
  // out here and also used as the child.
  const pet = buildItem({ x: -238, y: 126, scale: 1.1 }).getComponent(schooldispatchitem)!;
  const schoolicon = image(null, { name: 'schoolicon', x: -90, y: 146, width: 64, height: 64 });
  const schoolnamelab = label({ name: 'schoolnamelab', type: 'heading', size: 28, ...start, x: -46, y: 146 });
  // Name, value and gain share the line at y 92, and each grows to the right from its own left
  // edge, so a longer number does not push its neighbours.
  const attrnamelab = label({ name: 'attrnamelab', size: 22, ...start, x: -116, y: 92, width: 120 });
  const attrlab = label({ name: 'attrlab', type: 'number', size: 22, ...start, x: -8, y: 92, width: 80 });
  const attraddlab = label({ name: 'attraddlab', type: 'number', size: 22, color: '#2F7A34', ...start, x: 84, y: 92 });
  // Reaches from -180 to 180. The step buttons at -228 and 228 are 52 wide, which leaves 22 units
  // free on either side.
  const bar = growthBar({ width: 360, x: 0, y: 18 });
  const numlab = label({ name: 'numlab', type: 'number', size: 26, color: '#B06A08', y: -22 });
  // The picture and the touch below use the same item id, so another item needs both changed.
  const wenmo = image(getItemSpriteFrame(ITEMID_WENMO_VALUE), { name: 'wenmoicon', width: 46, height: 46 }).node;
  // The group around the picture takes the touch, 60 units against 46. It is not kept in a
  // variable, so the panel below gets it as wenmo.parent.
  touchable(group({ name: 'wenmo', width: 60, height: 60, x: -160, y: -92 }, wenmo), () => CommOnItemClick(ITEMID_WENMO_VALUE));
  const costlab = label({ name: 'costlab', type: 'number', size: 23, ...start, x: -120, y: -92, width: 150 });
  const timelab = label({ name: 'timelab', type: 'number', size: 23, ...start, x: 104, y: -92, width: 190 });
  return paperPanel(
    'dispatchcommitpanel',
    { size: SIZE, title: 'dispatchtitle', valance: 'water' },
    image(cardPicture('normal', 420, 146), { x: 70, y: 122 }),
    pet,
    schoolicon,
    schoolnamelab,
    attrnamelab,
    attrlab,
    attraddlab,
    stepButton('minusbtn', 'minus', 52, { x: -228, y: 18 }),
    bar,
    stepButton('plusbtn', 'plus', 52, { x: 228, y: 18 }),
    numlab,
    image(wellPicture(560, 66), { y: -92 }),
    wenmo.parent,
    costlab,
    label({ size: 21, text: '用时', x: 68, y: -92 }),
    timelab,
    button('dispatchbtn', { tip: 'travellearn_', width: 210, height: 60, size: 26, y: -180 }),
  ).with(dispatchcommitpanel, {
    ...{ pet, schoolicon, schoolnamelab, attrnamelab, attrlab, attraddlab },
    ...{ bar, numlab, timelab, costlab },
  });
};
