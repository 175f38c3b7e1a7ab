/*
 * Builds the window about one item: a title banner, the item with its amount and introduction, a
 * description on a tray, two buttons and a list of sources. All but the banner stand in one
 * column, so their places follow from the order and the gaps. The commoniteminfopanel component
 * receives the column, the banner and the parts within them, which it fills in.
 */
import { qualityBoard, signMedal } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { commoniteminfopanel } from '../../../src/common/commoniteminfopanel';
import { tray } from '../../../src/common/tray';
import { RichText } from '../../../src/engine';
import { add, button, column, group, image, label, paperPanel, row, scrollList } from '../../../src/kit';
import buildWay from './iteminfoway';

const WIDTH = 530;
/**
 * Leaves 31 on either side: 530 - 62 = 468.
 */
const INNER = WIDTH - 62;

export default () => {
  const label_ItemName = label({
    name: 'label_ItemName',
    type: 'title',
    size: 30,
    color: '#FFF6DC',
    y: 3,
    width: 300,
    height: 44,
    outline: true,
  });
  // The banner is centred at y = 168 while the panel's top edge is at 340 / 2 = 170, so it
  // straddles the edge. That is why it stays outside the column.
  const titleMask = add(image(qualityBoard(1, 360, 62), { name: 'titlebg', y: 168, width: 360, height: 62 }), label_ItemName);

  const nodeItem = itemCell({ name: 'nodeItem', size: 108, tells: false });
  // A holder slightly larger than the cell, 112 against 108, is what the row lays out.
  const sprItemBg = group({ name: 'sprItemBg', width: 112, height: 112 }, nodeItem);
  const label_Amount = label({ name: 'label_Amount', size: 17, color: '#6E4A28', width: 330, align: 'left' });
  const label_Introduction = label({ name: 'label_Introduction', width: 330, lines: 4, align: 'left', height: 88 });
  const words = column({ width: 330, gap: 4 }, label_Amount, label_Introduction);

  const desctitlelab = label({ name: 'desctitlelab', type: 'board', size: 17, width: INNER - 30, align: 'left' });
  const desclab = group({ name: 'desclab', width: INNER - 30, height: 24 }).addComponent(RichText);
  // The text wraps at 438, the width of the heading above it, so both keep the same right edge
  // within the tray.
  Object.assign(desclab, { size: 17, maxWidth: INNER - 30 });
  const descnode = tray({ name: 'descnode', width: INNER, gap: 4, padding: 12, left: 16, align: 'start' }, desctitlelab, desclab);

  const detailbtnnode = button('detailbtn', { kind: 'red', width: 150, height: 50, tip: 'detailtip' });
  const nodeSourceEntry = button('btnSource', { kind: 'jade', width: 150, height: 50, tip: 'source' });
  // The sign is drawn pointing right and given a quarter turn; the component gets its node.
  const foldSign = image(signMedal('right', 24, 'wood'), { x: 50, y: 3, angle: -90 }).node;
  add(nodeSourceEntry, foldSign);
  // Built at the height of 54 and placed last in the column, below the button with the source tip.
  const nodeSource = scrollList({ name: 'nodeSource', width: 460, height: 54, kind: 'grid', perLine: 2, gap: 0, cell: buildWay });
  const buttons = row({ name: 'buttons', gap: 24 }, detailbtnnode, nodeSourceEntry);
  const content = column(
    { name: 'content', width: INNER, gap: 12 },
    row({ gap: 18, height: 116 }, sprItemBg, words),
    descnode,
    buttons,
    nodeSource,
  );
  // Content is passed before titleMask so that the banner is drawn over the column.
  return paperPanel('commoniteminfopanel', { size: [WIDTH, 340] }, content, titleMask).with(commoniteminfopanel, {
    content,
    titleMask,
    sprItemBg,
    nodeItem,
    label_ItemName,
    label_Amount,
    label_Introduction,
    descnode,
    desctitlelab,
    desclab,
    buttons,
    detailbtnnode,
    nodeSourceEntry,
    foldSign,
    nodeSource,
  });
};
