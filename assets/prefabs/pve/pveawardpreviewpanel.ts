/*
 * Builds the panel that previews level awards: one large award on the left and a list of levels on
 * the right. The list makes its rows through level, and each row carries its own component. The
 * left view holds two stages in one window, one for a beauty's figure and one for an item. Both
 * start hidden, and the panel's component receives them as nodeMode.
 */
import { cardPicture, lockPicture, nameBoard, rowPicture, wellPicture } from '../../../src/art/kit';
import { landPicture } from '../../../src/art/lands';
import { halo } from '../../../src/art/map/travel';
import { pveawardpreviewlevelitem } from '../../../src/campaign/level/pveawardpreviewlevelitem';
import { pveawardpreviewpanel } from '../../../src/campaign/level/pveawardpreviewpanel';
import { itemCell } from '../../../src/common/cells';
import { characterfullbody } from '../../../src/common/characterfullbody';
import { group, image, label, listView, paperPanel, window } from '../../../src/kit';

const VIEW = { width: 300, height: 330 };
const PLATE = { width: 226, height: 54 };
const STAGE = 3;

function level() {
  const field = wellPicture(PLATE.width, PLATE.height);
  // The order counts, as the component receives the pictures as a plain array. Entries 0 and 2
  // share one picture object, so only entry 1 looks different; sprbtn starts with entry 0.
  const sprfBg = [field, rowPicture(true, PLATE.width, PLATE.height), field];
  const lblText = label({ name: 'lblText', type: 'heading', size: 22, width: 180, y: 2 });
  const nodeLock = image(lockPicture(), { name: 'nodeLock', x: -92, y: 2, width: 28, height: 28 }).node;
  const sprbtn = image(sprfBg[0], { name: 'sprbtn', ...PLATE });
  // As children of sprbtn the label and the lock lie over its picture and keep their places on it
  // when the picture is exchanged.
  sprbtn.node.addChild(lblText.node);
  sprbtn.node.addChild(nodeLock);
  return group({ name: 'pveawardpreviewlevelitem', width: 300, height: 62 }, sprbtn).with(pveawardpreviewlevelitem, {
    sprbtn,
    lblText,
    nodeLock,
    sprfBg,
  });
}

export default () => {
  // The view is 330 high, so its lower edge is at -165 and the figure's node stands 13 above it.
  const nodeBeauty = group({ name: 'nodeBeauty', y: -152, scale: 0.68 }).with(characterfullbody);
  const ofBeauty = group({ name: 'beauty', active: false }, image(landPicture(STAGE, VIEW.width, VIEW.height), VIEW), nodeBeauty);
  const nodeItem = itemCell({ name: 'nodeItem', size: 128 });
  // Comes second in nodeMode, so index 0 there is the beauty and index 1 the item.
  const ofItem = group({ name: 'item', active: false }, image(halo(300), { width: 300, height: 300 }), nodeItem);
  const lblName = label({ name: 'lblName', type: 'heading', size: 25, width: 240, y: -174 });
  const lblNextLv = label({ name: 'lblNextLv', type: 'board', size: 21, width: 170, y: 2 });
  // The card reaches from -212 to 200 and the window from -141 to 189. That leaves a strip below
  // the window where lblName stands at -174, on the card but outside the view.
  const award = group(
    { name: 'award', x: -180, y: 4 },
    image(cardPicture('normal', VIEW.width + 18, 412), { width: VIEW.width + 18, height: 412, y: -6 }),
    window({ name: 'view', ...VIEW, y: 24 }, ofBeauty, ofItem),
    group({ y: 168 }, image(nameBoard(200, 42), { width: 200, height: 42 }), lblNextLv),
    lblName,
  );
  // A row takes 62 plus 2 of space, so six rows need 382 of the 392.
  const nodeLevelList = listView({ name: 'nodeLevelList', width: 300, height: 392, x: 174, y: -8, spaceY: 2, cell: level });
  return paperPanel(
    'pveawardpreviewpanel',
    { size: [760, 476], title: '关卡奖励', valance: 'bamboo' },
    award,
    nodeLevelList,
  ).with(pveawardpreviewpanel, {
    nodeMode: [ofBeauty, ofItem],
    nodeBeauty,
    nodeItem,
    lblName,
    lblNextLv,
    nodeLevelList,
  });
};
