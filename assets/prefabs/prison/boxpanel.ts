/*
 * Builds a paper with three cards side by side, one for each chest kind. Each card becomes a
 * record of its chest, count, button and node: the paper takes the nodes, and the boxpanel
 * component takes the records.
 */
import { cardPicture } from '../../../src/art/kit';
import { chestPicture } from '../../../src/art/prison/altar';
import { getTips } from '../../../src/data/configdata';
import { answersAt, button, group, image, label, paperPanel } from '../../../src/kit';
import { boxpanel } from '../../../src/outings/prison/boxpanel';

const CARD = { width: 270, height: 250 };

export default () => {
  // The component finds a class by index, so index 0 is kind 1, with box1 and choicebtn1.
  const classes = [1, 2, 3].map((kind) => {
    const chest = image(chestPicture(kind), { name: `box${kind}`, y: -8, width: 150, height: 150 });
    const count = label({ name: 'count', type: 'number', size: 28, color: '#8A4A1E', x: 92, y: -92 });
    const open = button(`choicebtn${kind}`, { tip: 'openlab_', size: 27, y: -162, width: 190, height: 64 });
    answersAt(open, chest);
    const title = label({ type: 'heading', size: 25, text: getTips('classxtreasurebox', kind), y: 94 });
    const card = image(cardPicture('normal', CARD.width, CARD.height), CARD);
    // Kinds 1, 2 and 3 land at x -294, 0 and 294; cards 270 wide leave gaps of 24.
    return { chest, count, open, node: group({ x: (kind - 2) * 294, y: 14 }, card, title, chest, count, open) };
  });
  return paperPanel(
    'boxpanel',
    { size: [940, 470], title: 'trialtreasurebox', valance: 'night' },
    label({ type: 'note', size: 22, tip: 'trialtreasureboxtip', y: 168 }),
    ...classes.map(({ node }) => node),
  ).with(boxpanel, { classes });
};
