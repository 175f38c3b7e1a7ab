/*
 * Builds the panel with a list of generals at the left and one general in detail at the right. The
 * detail uses the same builder as the list cells, with three progress lines and a button below.
 * Each side is a group of its own and nonetips lies outside both, so the component can switch the
 * three separately; they all start active.
 */
import { wellPicture } from '../../../src/art/kit';
import { button, group, image, label, listView, paperPanel } from '../../../src/kit';
import { dispatchprogressitem } from '../../../src/outings/schools/dispatchprogressitem';
import { schooldispatchitem } from '../../../src/outings/schools/schooldispatchitem';
import { schooldispatchpanel } from '../../../src/outings/schools/schooldispatchpanel';
import buildProgress from './dispatchprogressitem';
import buildItem from './schooldispatchitem';

/**
 * Shared by the list and the well behind it. The well is 24 units wider and the list 12 lower,
 * which leaves a rim around the cells.
 */
const LEFT = { x: -216, width: 470, height: 460 };
const RIGHT = 264;

export default () => {
  // Four cells of 108 and three gaps of 6 take 450 of the 470 units, and the padding comes out of
  // the rest.
  const list = listView({
    name: 'listpet',
    width: LEFT.width,
    height: LEFT.height - 12,
    x: LEFT.x,
    y: -14,
    // Calls the builder without arguments, so nothing the list may pass along is taken for a
    // place.
    cell: () => buildItem(),
    gridnum: 4,
    spaceX: 6,
    paddingX: 8,
  });
  const leftnode = group({ name: 'leftnode' }, image(wellPicture(LEFT.width + 24, LEFT.height), { x: LEFT.x, y: -14 }), list);
  const detail = buildItem({ x: RIGHT, y: 138, scale: 1.06 }).getComponent(schooldispatchitem)!;
  // Steps of 82 put the lines at y 16, -66 and -148, which leaves 4 units between lines of 78.
  const attritem = [0, 1, 2].map((i) => buildProgress({ x: RIGHT, y: 16 - i * 82 }).getComponent(dispatchprogressitem)!);
  const actionbtn = button('actionbtn', { tip: 'travellearn_', width: 200, height: 58, size: 25, x: RIGHT, y: -232 });
  const rightnode = group({ name: 'rightnode' }, detail, ...attritem, actionbtn);
  const nonetips = label({ name: 'nonetips', type: 'heading', size: 28, tip: 'none' }).node;
  return paperPanel(
    'schooldispatchpanel',
    { size: [990, 570], title: 'dispatchtitle', valance: 'water' },
    leftnode,
    rightnode,
    nonetips,
  ).with(schooldispatchpanel, { list, leftnode, rightnode, nonetips, actionbtn, detail, attritem });
};
