/*
 * Lays out what the house panels share and returns it in two bundles: parts, which the panel takes
 * as children, and widgets, which its component takes as fields. The right side is a column, so
 * its children are placed by their order and size. Its lower block holds two states, ready to
 * upgrade and upgrading, of which only the first is active at the start.
 */
import { TEXT } from '../../../src/art/brush';
import { dividerPicture } from '../../../src/art/kit';
import { RichText } from '../../../src/engine';
import { button, column, group, image, label, type Part } from '../../../src/kit';
import { ITEMID_FAIRYLAND_BUILDING_UP, ITEMID_MONEY, ITEMID_SHELL_MONEY } from '../../../src/proto';
import { houseOnIsle, pricePill } from './pieces';

export const SIZE = [1000, 560] as const;
/**
 * Centred at 192, the right column spans -73 to 457 and stays clear of the isle, which ends at
 * -121.
 */
const WIDE = 530;

/** What the panels of all houses have: the house at the left, and at the right what it is good for and how it grows. */
export function housePieces(isMain: boolean, ...store: Part[]) {
  // The main house is drawn at a smaller scale, and isMain is passed on as well because the
  // picture's size depends on it.
  const { node: isle, house: buildsprite } = houseOnIsle(350, 456, isMain ? 1.12 : 1.5, isMain);
  isle.setPosition(-296, -8);
  const infolayout = column({ name: 'infolayout', width: WIDE, gap: 4 });
  // The order decides both the place, -192 then -24, and the index in costlabels.
  const [money, wood] = [ITEMID_MONEY, ITEMID_FAIRYLAND_BUILDING_UP].map((item, i) =>
    pricePill(item, { x: -192 + i * 168, y: 52 }),
  );
  const timeLabel = label({ name: 'timeLabel', type: 'number', size: 21, x: 190, y: 52, width: 150 });
  const buildlvtip = group({ name: 'buildlvtip', anchor: [0, 0.5], x: -264, y: -22 }).addComponent(RichText);
  buildlvtip.node.color = TEXT;
  Object.assign(buildlvtip, { size: 22, width: 330 });
  const large = { width: 190, height: 62, size: 24 } as const;
  const nobuildingnode = group(
    { name: 'nobuildingnode', width: WIDE, height: 150 },
    ...[money.node, wood.node, timeLabel, buildlvtip],
    button('buildbtn', { tip: 'levelup_', ...large, x: 172, y: -28 }),
  );
  const price = pricePill(ITEMID_SHELL_MONEY, { width: 130, x: 112, y: 46 });
  const marker = button('buildingbtn', { tip: 'upgrading', ...large, x: -112, y: -18 });
  // It looks like a button but only tells that work is going on, so it takes no taps.
  marker.interactable = false;
  const buildingnode = group(
    { name: 'buildingnode', width: WIDE, height: 150, active: false },
    price.node,
    marker,
    button('quickenbtn', { kind: 'gold', tip: 'quicken', ...large, x: 112, y: -18 }),
  );
  // Both states are 530 by 150 and lie on the same spot. Swapping them leaves the column as it is,
  // but with both active they would cover each other.
  const bottomnode = group({ name: 'bottomnode', width: WIDE, height: 150 }, nobuildingnode, buildingnode);
  // It is a child of the column and not of bottomnode, so it can still be shown when bottomnode is
  // hidden.
  const maxtipnode = group(
    { name: 'maxtipnode', width: WIDE, height: 110, active: false },
    label({ name: 'maxtip', type: 'heading', size: 27, color: '#B06A08', tip: 'reachedmaximumlevel' }),
  );
  const right = column(
    { name: 'right', width: WIDE, gap: 10, x: 192, y: -12 },
    ...[infolayout, ...store, image(dividerPicture(WIDE - 60)), bottomnode, maxtipnode],
  );
  // ybLabel is the price beside the quicken button and belongs to the upgrading state; costlabels
  // belong to the other one.
  return {
    parts: [isle, right],
    widgets: {
      ...{ infolayout, right, buildsprite, bottomnode, maxtipnode, nobuildingnode, buildingnode, timeLabel, buildlvtip },
      ybLabel: price.value,
      costlabels: [money.value, wood.value] as const,
    },
  };
}
