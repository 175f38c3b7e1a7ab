/*
 * Builds the panel for choosing generals: a grid of upgradeitem cells in a sunken well, a note for
 * an empty list, a line of text at the lower left and the confirm button. The list makes its cells
 * through buildItem, and the component gets only the list and the two texts.
 */
import { wellPicture } from '../../../src/art/kit';
import { upgradechoosepetpanel } from '../../../src/generals/growth/upgradechoosepetpanel';
import { button, emptyNote, image, label, listView, paperPanel } from '../../../src/kit';
import buildItem from './upgradeitem';

/**
 * Six cells of 104, five gaps of 16 and two paddings of 12 make 728, so 734 holds a full row with
 * 6 to spare.
 */
const LIST = { width: 734, height: 424 };

/** Six heads in a row, on paper. */
export default () => {
  const list = listView({
    ...LIST,
    name: 'list',
    y: 40,
    gridnum: 6,
    spaceX: 16,
    spaceY: 22,
    paddingX: 12,
    paddingY: 12,
    cell: buildItem,
    bar: false,
  });
  const emptytip = emptyNote({ name: 'emptytip', size: 26, y: 40, width: 500 });
  const returntip = label({
    name: 'returntip',
    type: 'note',
    size: 22,
    color: '#7A4E28',
    x: -344,
    y: -240,
    width: 430,
    anchor: [0, 0.5],
    align: 'left',
  });
  return paperPanel(
    'upgradechoosepetpanel',
    { size: [800, 596], title: 'choosepettip', valance: 'fretwork' },
    image(wellPicture(LIST.width + 10, LIST.height + 8), { y: 40, width: LIST.width + 10, height: LIST.height + 8 }),
    list,
    emptytip,
    returntip,
    button('comfirmbtn', { tip: 'anotherconfirm', size: 28, x: 250, y: -238, width: 200, height: 70 }),
  ).with(upgradechoosepetpanel, { list, returntip, emptytip });
};
