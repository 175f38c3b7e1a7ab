/*
 * Builds one line of the title list: medal, name, two attributes and how the title is gained, with
 * a frame for the chosen one and a veil over the whole. Touches go to the component on the same
 * node.
 */
import { titleMedal } from '../../../src/art/honours';
import { cardPicture } from '../../../src/art/kit';
import { headimageselecttitleitem } from '../../../src/city/identity/headimageselecttitleitem';
import { group, image, label, touchable } from '../../../src/kit';

const [WIDTH, HEIGHT] = [552, 92];

export default () => {
  const size = { width: WIDTH, height: HEIGHT };
  const left = { anchor: [0, 0.5], align: 'left', x: -106 } as const;
  const selectBg = image(cardPicture('chosen', WIDTH, HEIGHT), { ...size, name: 'selectBg', active: false }).node;
  const icon = image(titleMedal(1), { name: 'icon', x: -190 });
  const lblName = label({ ...left, name: 'lblName', type: 'heading', size: 21, y: 24, width: 114, height: 28 });
  // The x here replaces the one from left: the attributes begin at 10 and 141, and the second ends
  // at 265, inside the edge at 276.
  const lblAttrs = [0, 1].map((i) =>
    label({ ...left, name: `lblAttr${i}`, size: 15, color: '#2F7A34', x: 10 + i * 131, y: 24, width: 124 }),
  );
  const lblGain = label({ ...left, name: 'lblGain', type: 'note', y: -16, width: 370, height: 40, lines: 2 });
  // Unlike selectBg it starts visible, so a line looks veiled until the mask is switched off.
  const mask = image(cardPicture('soldout', WIDTH, HEIGHT), { ...size, name: 'mask', opacity: 110 }).node;
  const cell = group({ ...size, name: 'headimageselecttitleitem' }, image(cardPicture('normal', WIDTH, HEIGHT), size), selectBg);
  for (const part of [icon, lblName, ...lblAttrs, lblGain]) cell.addChild(part.node);
  // Added last, so that it dims the medal and texts as well as the card.
  cell.addChild(mask).with(headimageselecttitleitem, { selectBg, icon, lblName, lblAttrs, lblGain, mask });
  touchable(cell, () => cell.getComponent(headimageselecttitleitem)?.onClick());
  return cell;
};
