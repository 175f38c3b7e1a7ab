/*
 * Builds the event panel: a picture with title, count and story on it, and two answers side by
 * side below. answer() makes one card and returns its node, the widgets to fill in and the cost
 * label apart from each other. The default function places both nodes, hands the widgets over in
 * the same order, and takes the cost label from the second answer, the only one with a cost row.
 */
import { cardPicture, shade } from '../../../src/art/kit';
import { eventPicture } from '../../../src/art/schools';
import { getItemSpriteFrame } from '../../../src/data/datamanager';
import { add, button, group, image, label, paperPanel, row } from '../../../src/kit';
import { schooleventpanel } from '../../../src/outings/schools/schooleventpanel';
import { ITEMID_SHELL_MONEY } from '../../../src/proto';

const PICTURE = { width: 700, height: 300 };

/** One way to end the story: what is done, what it brings, and for the second what it costs. */
function answer(index: number) {
  const text = label({ name: 'answer', type: 'heading', size: 24, y: 56, width: 290 });
  const icon = image(null, { name: 'icon', width: 40, height: 40 });
  const title = label({ name: 'prestige', size: 21, tip: 'prestige' }).node;
  const award = label({ name: 'award', type: 'number', size: 22, color: '#2F7A34' });
  const costlab = label({ name: 'costlab', type: 'number', size: 22 });
  // Stands in the middle of the first card, but moves to x -72 on the second to make room for the
  // cost at 90.
  const gain = row(
    { name: 'gain', gap: 6, x: index ? -72 : 0, y: 14 },
    label({ size: 20, tip: 'awardtitle' }),
    icon,
    title,
    award,
  );
  // Gives false for the first answer, and that false is passed to group in the place of a child,
  // so group has to accept it.
  const cost =
    index === 1 &&
    row(
      { name: 'cost', gap: 4, x: 90, y: 14 },
      label({ size: 20, tip: 'consume' }),
      image(getItemSpriteFrame(ITEMID_SHELL_MONEY), { width: 32, height: 32 }),
      costlab,
    );
  // Names count from 1 while index counts from 0: index 0 becomes answer1 with selectbtn1 at x
  // -178, index 1 answer2 with selectbtn2 at 178.
  const node = group(
    { name: `answer${index + 1}`, x: index ? 178 : -178, y: -178 },
    image(cardPicture('normal', 340, 170)),
    text,
    gain,
    cost,
    button(`selectbtn${index + 1}`, { kind: index ? 'red' : 'jade', text: '就这么办', width: 160, height: 50, size: 22, y: -42 }),
  );
  return { node, widgets: { text, icon, title, award }, costlab };
}

export default () => {
  // The texts become children of this picture, so their places count from its middle and they move
  // along with it.
  const picture = image(eventPicture(1), { name: 'eventbg', ...PICTURE, y: 88 });
  const titlelab = label({ name: 'titlelab', type: 'title', size: 38, x: -190, y: 116, width: 300, height: 52, outline: true });
  const countlab = label({ name: 'countlab', type: 'scenery', size: 20, x: 250, y: 122 });
  const storylab = label({ name: 'storylab', size: 22, color: '#FFF0CC', lines: 2, y: -112, width: 640 });
  // The shade fills the lower edge of the picture, as 150 - 39 = 111. It goes in before the story,
  // so it darkens the picture and not the letters.
  add(picture, image(shade(0.6), { width: PICTURE.width, height: 78, y: -111 }), storylab);
  const answers = [answer(0), answer(1)];
  return paperPanel(
    'schooleventpanel',
    { size: [770, 600], title: 'eventtriggering', valance: 'water' },
    image(cardPicture('normal', PICTURE.width + 14, PICTURE.height + 14), { y: 88 }),
    add(picture, titlelab, countlab),
    ...answers.map(({ node }) => node),
  ).with(schooleventpanel, {
    ...{ countlab, picture, titlelab, storylab },
    costlab: answers[1].costlab,
    answers: answers.map(({ widgets }) => widgets),
  });
};
