/*
 * Builds a sheet with a list of milestone rows, a plate for the current level and a button to take
 * everything at once. milestone makes a single row and is given to the list as its cell builder,
 * so rows come into being through the list and not here. The panel component gets the list, the
 * plate and the button.
 */
import { nameBoard, rowPicture } from '../../../src/art/kit';
import { levelpassawarditem } from '../../../src/common/levelpassawarditem';
import { levelpassawardpanel } from '../../../src/common/levelpassawardpanel';
import { button, group, image, label, listView, paperPanel, row } from '../../../src/kit';

const ROW = { width: 780, height: 96 };

function milestone() {
  const lblTitle = label({ name: 'lblTitle', size: 21, align: 'left', x: -250, width: 230, lines: 2 });
  // Anchored at its left edge, so the items start at x -110 and grow to the right, clear of the
  // title, which ends at -20 when 230 wide from -250.
  const nodeItems = row({ name: 'nodeItems', anchor: [0, 0.5], x: -110, height: 74, spaceX: 8 });
  const node = group(
    { name: 'levelpassawarditem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height - 8), ROW),
    lblTitle,
    nodeItems,
  );
  const btnGet = button('btnGet', {
    tip: 'othergetlab',
    x: 310,
    width: 120,
    // Runs on a press, by which time the component is attached; reading it while the row is being
    // built would find nothing.
    run: () => node.getComponent(levelpassawarditem)!.onBtnClick(),
  });
  // The handler refers to node, so the row is made first and the button joins it afterwards.
  node.addChild(btnGet.node);
  return node.with(levelpassawarditem, { lblTitle, nodeItems, btnGet });
}

export default () => {
  const lblCurLv = label({ name: 'lblCurLv', type: 'board', size: 18, width: 210 });
  const nodeCurLv = group(
    { name: 'nodeCurLv', x: -285, y: 178 },
    image(nameBoard(230, 40), { width: 230, height: 40 }),
    lblCurLv,
  );
  const list = listView({ name: 'list', width: ROW.width, height: 350, y: -26, spaceY: 4, cell: milestone });
  // Built inactive, so it stays out of sight until something switches it on.
  const btnTakeAll = button('btnTakeAll', {
    kind: 'gold',
    tip: 'onekeyreceive',
    width: 150,
    height: 46,
    x: 295,
    y: 178,
    active: false,
  }).node;
  return paperPanel(
    'levelpassawardpanel',
    { size: [860, 470], title: '过关礼', valance: 'night' },
    nodeCurLv,
    btnTakeAll,
    list,
  ).with(levelpassawardpanel, {
    nodeCurLv,
    lblCurLv,
    list,
    btnTakeAll,
  });
};
