/*
 * Builds the skins page: a sideways strip of cards on top, the title of a skin under it, then a
 * well with its attribute bonuses, and a button or a line of text at the bottom. The strip is
 * empty at first; the component gets the card builder and the step between cards.
 */
import { chosenFrame } from '../../../../src/art/cells';
import { cardFoot } from '../../../../src/art/kit';
import { lacquerWell } from '../../../../src/art/limelight';
import type { Node } from '../../../../src/engine';
import { petskincard } from '../../../../src/generals/detail/petskincard';
import { petskinpanel } from '../../../../src/generals/detail/petskinpanel';
import { button, group, image, label, scrollArea, touchable } from '../../../../src/kit';

const [WIDTH, HEIGHT] = [160, 232];
/**
 * A card of 160 leaves a gap of 19. The chosen frame reaches 12 units past the card on each side,
 * so 7 remain before the next card.
 */
const STEP = 179;
/**
 * Six places in two columns, hence three lines.
 */
const ROWS = 6;

/**
 * One card of the strip. The foot lies over the picture so that the name can be read on it, and
 * the name comes last, above the frame.
 */
function card(): Node {
  const ground = image(null, { name: 'card', width: WIDTH, height: HEIGHT });
  const icon = image(null, { name: 'icon', width: 150, height: 218, y: 2 });
  const titlename = label({ type: 'board', size: 22, y: -96, width: WIDTH - 16, outline: true });
  const frame = image(chosenFrame('gold', WIDTH + 24, HEIGHT + 24), { name: 'chosen', active: false }).node;
  const node = group(
    { name: 'petskincard', width: WIDTH, height: HEIGHT },
    ground,
    icon,
    image(cardFoot(148, 74), { y: -74 }),
    frame,
    titlename,
  );
  touchable(node);
  return node.with(petskincard, { card: ground, icon, titlename, frame });
}

export default (): Node => {
  const list = scrollArea('list', { width: 580, height: 262, y: 144, horizontal: true });
  const lblTitle = label({ name: 'lblTitle', type: 'title', size: 34, color: '#FFE6A8', y: -12, width: 400 });
  const usebtn = button('usebtn', { tip: 'wear__', y: -232, width: 200, height: 66, size: 28 });
  // Stands in the same place as usebtn, so only one of the two should be visible at a time.
  const skinunlocklab = label({ name: 'skinunlocklab', type: 'heading', size: 26, y: -232, width: 300 });
  // Even places go left, odd ones right, 32 units lower for each pair: place 0 is at (-250, -108)
  // and place 5 at (20, -172). In each group the name is the first child and the value the second,
  // and the component gets only the groups.
  const attributenode = Array.from({ length: ROWS }, (_, i) => {
    const text = { size: 22, anchor: [0, 0.5], align: 'left' } as const;
    const place = { x: i % 2 ? 20 : -250, y: -108 - 32 * Math.floor(i / 2) };
    const name = label({ ...text, type: 'board', color: '#E8C890', width: 130 });
    return group(place, name, label({ ...text, type: 'number', color: '#8FE08A', x: 138, width: 100 }));
  });
  // Centred at -138, over the middle line of the bonuses at -140, so it belongs to the case in
  // which those places are hidden.
  const noattributebonustip = label({ tip: 'noattributebonus', size: 22, color: '#CDB48C', y: -138 }).node;
  const heading = label({ type: 'board', tip: 'skinattributebonus', size: 22, color: '#FFD98A', y: -76 });
  return group(
    { name: 'petskinpanel' },
    list,
    lblTitle,
    image(lacquerWell(560, 148), { y: -126 }),
    heading,
    ...attributenode,
    noattributebonustip,
    usebtn,
    skinunlocklab,
  ).with(petskinpanel, { list, usebtn, skinunlocklab, lblTitle, attributenode, noattributebonustip, make: { card }, step: STEP });
};
