/*
 * Builds a row of the market: the item with its name, description and score on the left, the daily
 * limit below, and the price over the buy button on the right. The labels start empty, and
 * dowrysalepanelitem gets them to fill. It also gets the caption of the button, though not the
 * button itself.
 */
import { rowPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { dowrysalepanelitem } from '../../../src/contests/tournament/dowrysalepanelitem';
import { button, group, image, label } from '../../../src/kit';

const ROW = { width: 740, height: 115 };

export default () => {
  const cell = itemCell({ size: 84, x: -308 });
  // Shared by the texts that start at a left edge. Each label spreads it first, so a later `x`
  // replaces -248.
  const text = { anchor: [0, 0.5], align: 'left', x: -248 } as const;
  const label_Name = label({ ...text, name: 'label_Name', type: 'heading', size: 24, y: 30, width: 250 });
  const label_Description = label({ ...text, name: 'label_Description', type: 'note', size: 19, y: -1, width: 300 });
  // Starts at -138, where the caption `scoretiplab` ends (-248 + 110).
  const label_Score = label({
    ...text,
    name: 'label_Score',
    type: 'number',
    color: '#2F7A34',
    size: 21,
    x: -138,
    y: -32,
    width: 90,
  });
  const limitbuynumlab = label({ ...text, name: 'limitbuynumlab', type: 'number', size: 20, x: 132, width: 50 });
  // Caption and number share a node, so the whole limit can be hidden at once. Their x counts from
  // this group: the caption runs from 0 to 130 and the number begins at 132.
  const limit = group(
    { name: 'limit', x: -60, y: -32 },
    label({ ...text, type: 'note', size: 19, tip: 'purchaserestrictiontoday', x: 0, width: 130 }),
    limitbuynumlab,
  );
  // Has no picture until one is set, but its size of 30 by 30 is fixed here.
  const sprite_YuanBao = image(null, { name: 'sprite_YuanBao', x: 228, y: 32, width: 30, height: 30 });
  const label_Price = label({ ...text, name: 'label_Price', type: 'number', size: 22, x: 250, y: 32, width: 90 });
  const button_Buy = button('button_Buy', { kind: 'gold', tip: 'buylab', width: 150, height: 56, size: 23, x: 268, y: -16 });
  // The caption the button made for itself, handed over so that its text can change. The lookup
  // fails at once if the button has no child named `Label`.
  const buttonText = button_Buy.node.getChild('Label')!.getComponent<dowrysalepanelitem['buttonText']>('Label')!;
  // The picture is 6 lower than the row, which leaves a seam between neighbours.
  return group(
    { name: 'dowrysalepanelitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height - 6), { name: 'bg' }),
    cell,
    label_Name,
    label_Description,
    label({ ...text, name: 'scoretiplab', type: 'note', size: 19, tip: 'bonuspointsafteruse', y: -32, width: 110 }),
    label_Score,
    limit,
    sprite_YuanBao,
    label_Price,
    button_Buy,
  ).with(dowrysalepanelitem, {
    ...{ cell, label_Name, label_Description, label_Score, limit, limitbuynumlab, sprite_YuanBao, label_Price, buttonText },
  });
};
