/*
 * Builds the dialog that offers plum juice for shell money to restore energy. The upper line shows
 * the present energy and a time, the well below shows the goods beside their price, and a confirm
 * button closes the column. Numbers start blank here, and `beautyenergyexchangepanel` receives the
 * five labels to fill them. The currency picture comes from the item data, so it follows the
 * item's own icon.
 */
import { tilePicture, wellPicture } from '../../../src/art/kit';
import { halo } from '../../../src/art/shell';
import { juiceJug } from '../../../src/art/visits';
import { beautyenergyexchangepanel } from '../../../src/beauties/house/beautyenergyexchangepanel';
import { getItemSpriteFrame } from '../../../src/data/datamanager';
import { button, dialogPanel, group, image, label, left } from '../../../src/kit';
import { ITEMID_SHELL_MONEY } from '../../../src/proto';

/** A few cups of plum juice put the player on his feet again. */
export default () => {
  const lblCurNum = label({ ...left, name: 'lblCurNum', type: 'number', size: 26, x: -66, y: 98, width: 120 });
  const lblTime = label({ ...left, name: 'lblTime', type: 'number', size: 22, color: '#2F7A5E', x: 60, y: 98, width: 130 });
  // It is placed inside `goods`, so its position counts from there: with the group at (-92, 8) it
  // comes to (-58, -28) in the dialog.
  const lblEnergyNum = label({ name: 'lblEnergyNum', type: 'number', size: 28, color: '#FFF0CC', x: 34, y: -36, outline: true });
  const lblPrice = label({ ...left, name: 'lblPrice', type: 'number', size: 30, color: '#A8501A', x: 96, y: 12 });
  const lblTips = label({ name: 'lblTips', type: 'note', size: 21, y: -86, width: 460 });
  // The parts are listed from back to front: glow, tile, jug, then the amount over the jug's lower
  // right.
  const goods = group(
    { x: -92, y: 8 },
    image(halo(), { width: 170, height: 170, opacity: 150 }),
    image(tilePicture(4, 104)),
    image(juiceJug(), { name: 'sprItem', width: 82, height: 82 }),
    lblEnergyNum,
  );
  return dialogPanel(
    'beautyenergyexchangepanel',
    { size: [560, 420], title: '精力兑换' },
    label({ anchor: [1, 0.5], size: 24, x: -76, y: 98, text: '精力' }),
    lblCurNum,
    lblTime,
    image(wellPicture(470, 136), { y: 8, width: 470, height: 136 }),
    goods,
    image(getItemSpriteFrame(ITEMID_SHELL_MONEY), { x: 66, y: 12, width: 44, height: 44 }),
    lblPrice,
    lblTips,
    label({ type: 'note', size: 21, y: 134, width: 480, text: '是否使用少量玉贝换取精力值？' }),
    button('btnConfirm', { text: '确 定', width: 200, height: 56, size: 25, y: -146 }),
  ).with(beautyenergyexchangepanel, { lblCurNum, lblTime, lblPrice, lblEnergyNum, lblTips });
};
