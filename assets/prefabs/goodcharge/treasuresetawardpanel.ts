/*
 * Builds the panel for choosing the ultimate treasure: the chosen one with its hints on the left,
 * a scrolling list of candidates on the right, and two buttons below. Candidates are made by
 * buildWish, which is passed on uncalled. The chosen cell is built here once and stays in its
 * well.
 */
import { dividerPicture, wellPicture } from '../../../src/art/kit';
import type { petdismissitem } from '../../../src/generals/samsara/petdismissitem';
import { button, group, image, label, paperPanel, scrollArea } from '../../../src/kit';
import { treasuresetawardpanel } from '../../../src/offers/activities/treasure/treasuresetawardpanel';
import buildCell from '../pet/petdismissitem';

const LIST = { width: 452, height: 296 };
const [LEFT, RIGHT] = [-258, 108];

/** A treasure, and how many of it are left or when it can be had. */
const buildWish = () => {
  // Raised by 12 and shrunk to 0.81 to leave room for the label at -44. The group around it keeps
  // the label at full size.
  const cell = buildCell();
  cell.setPosition(0, 12);
  cell.scale = 0.81;
  return group({ name: 'wish' }, cell, label({ name: 'lblLeft', type: 'number', size: 17, y: -44, width: 106 }));
};

export default () => {
  const lefttiplab = label({ name: 'lefttiplab', size: 18, x: LEFT, y: -32, width: 204, lines: 2 });
  const lefttiplab2 = label({ name: 'lefttiplab2', type: 'note', size: 17, x: LEFT, y: -88, width: 204, lines: 2 });
  const righttiplab = label({ name: 'righttiplab', type: 'heading', size: 20, x: RIGHT, y: 184, width: 400 });
  // Kept in a variable because it is used twice: the cell goes into the node named selectItemNode,
  // while the property of that name receives its petdismissitem component. The lookup goes by
  // string, since the class is imported as a type and does not exist here at run time.
  const chosen = buildCell();
  const list = scrollArea('list', { ...LIST, x: RIGHT, y: 12 });
  const foot = { y: -200, width: 168, height: 54, size: 22 };
  return paperPanel(
    'treasuresetawardpanel',
    { size: [780, 500], title: 'setupultimatetreasuretip1', valance: 'cloth' },
    image(wellPicture(150, 150), { x: LEFT, y: 84, width: 150, height: 150 }),
    group({ name: 'selectItemNode', x: LEFT, y: 84 }, chosen),
    lefttiplab,
    image(dividerPicture(180), { x: LEFT, y: -62, width: 180 }),
    lefttiplab2,
    righttiplab,
    image(wellPicture(LIST.width + 14, LIST.height + 10), { x: RIGHT, y: 12, width: LIST.width + 14, height: LIST.height + 10 }),
    list,
    button('btncancel', { kind: 'wood', tip: 'cancel_', x: 100, ...foot }),
    button('btnok', { kind: 'red', tip: 'anotherconfirm', x: -100, ...foot }),
  ).with(treasuresetawardpanel, {
    ...{ lefttiplab, lefttiplab2, righttiplab, list, itemprefab: buildWish },
    selectItemNode: chosen.getComponent<petdismissitem>('petdismissitem')!,
  });
};
