/*
 * Builds the overview of what charms add: four attribute cards in two columns, and below them a
 * list of milestones on a lacquer board. Each card is made together with its two labels, and the
 * labels are then gathered into arrays for the beautycharmpreviewpanel component.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture, dividerPicture } from '../../../src/art/kit';
import { lacquerBoard } from '../../../src/art/limelight';
import { beautycharmpreviewpanel } from '../../../src/beauties/gifts/beautycharmpreviewpanel';
import { group, image, label, listView, paperPanel } from '../../../src/kit';
import buildMilestone, { ROW } from './beautycharmpreviewitem';

const CARD = { width: 366, height: 66 };
/** Hit points, attack, and what guards against blades and against tricks. */
const signs = ['hp', 'attack', 'defence', 'wind'];

export default () => {
  const cards = signs.map((sign, i) => {
    // Even indexes go left and odd ones right, and the first two go above: index 2 lands at (-190,
    // 122), index 3 at (190, 122).
    const [x, y] = [i % 2 ? 190 : -190, i < 2 ? 196 : 122];
    const abilitylab = label({ name: 'abilitylab', size: 23, weight: 700, align: 'left', anchor: [0, 0.5], x: -118 });
    // Set from its right edge, so the two texts of a card grow towards each other.
    const extralab = label({
      name: 'extralab',
      size: 21,
      align: 'right',
      anchor: [1, 0.5],
      x: 168,
      color: '#2F7A34',
      weight: 700,
    });
    const icon = image(emblem(sign), { x: -148, width: 46, height: 46 });
    const node = group({ x, y }, image(cardPicture('normal', CARD.width, CARD.height)), icon, abilitylab, extralab);
    return { node, abilitylab, extralab };
  });
  // At 56 a row, 258 shows four rows and part of a fifth; with no bar, that cut row is the sign
  // that more follows.
  const list = listView({
    name: 'listscrollview',
    width: ROW.width,
    height: 258,
    y: -122,
    spaceY: 0,
    cell: buildMilestone,
    bar: false,
  });
  // Both label arrays keep the order of signs, so index 0 is hp and index 3 is wind. Reordering
  // the signs changes which card an index writes to.
  return paperPanel(
    'beautycharmpreviewpanel',
    { size: [810, 570], title: 'attributeoverview', valance: 'silk' },
    ...cards.map(({ node }) => node),
    label({ name: 'title2', type: 'heading', tip: 'totallevelcharm', size: 25, y: 62 }),
    image(dividerPicture(420), { y: 40 }),
    image(lacquerBoard(750, 290), { y: -122 }),
    list,
  ).with(beautycharmpreviewpanel, {
    abilitylab: cards.map(({ abilitylab }) => abilitylab),
    extralab: cards.map(({ extralab }) => extralab),
    list,
  });
};
