/*
 * Builds the quiz panel, where the player picks one of three stakes and supports a fighter. The
 * two sides are built alike, each with its own quizside component, and myquizpanel gets both, left
 * first. The panel itself adds just the label for the remaining time.
 */
import { cardPicture, sealPicture, togglePicture } from '../../../src/art/kit';
import { myquizpanel, quizside } from '../../../src/contests/tournament/myquizpanel';
import { add, button, group, image, label, paperPanel, pictureButton } from '../../../src/kit';

const CARD = { width: 410, height: 456 };

/**
 * The side goes into the names of the node and its buttons, such as `leftcheckbtn1` or
 * `rightsupportbtn`, so they differ although the layout is the same.
 */
function buildSide(side: 'left' | 'right', x: number) {
  const person = group({ name: 'person', y: -20, scale: 0.53 });
  const namelab = label({ name: 'namelab', type: 'heading', size: 25, y: 206 });
  const wintip = label({ name: 'wintip', type: 'number', color: '#B8200F', size: 21, x: -100, y: -46, width: 180 });
  const totalsupportlab = label({ name: 'totalsupportlab', type: 'number', size: 21, x: 100, y: -46, width: 180 });
  // Icons, counts and checks are kept in three arrays with the same index: number 1 in each
  // belongs to the second option.
  const itemicons = [0, 1, 2].map(() => image(null, { name: 'icon', x: -32, y: 2, width: 32, height: 32 }));
  const itemlabs = [0, 1, 2].map(() => label({ name: 'count', type: 'number', size: 21, x: 8, y: 2, width: 54 }));
  const checkicons = [0, 1, 2].map(() => image(togglePicture(true), { name: 'check', x: 44, y: 2 }).node);
  // The options stand at -130, 0 and 130; at 122 wide they leave 8 between them. The icon, count
  // and check are children of the button, so their places count from its middle.
  const options = [0, 1, 2].map((i) =>
    add(
      pictureButton(`${side}checkbtn${i + 1}`, cardPicture('normal', 122, 66), {
        x: (i - 1) * 130,
        y: -112,
        width: 122,
        height: 66,
      }),
      itemicons[i],
      itemlabs[i],
      checkicons[i],
    ),
  );
  const supportbtn = button(`${side}supportbtn`, { tip: 'support', width: 180, height: 60, size: 25, y: -188 }).node;
  // Takes the place of the support button at the same height and starts hidden. The label is a
  // child of the seal, so switching the seal switches both.
  const alreadytip = add(
    image(sealPicture('猜', 54), { name: 'alreadytip', y: -188, active: false }),
    label({ type: 'heading', color: '#B8200F', size: 23, tip: 'guessalready', x: 76 }),
  ).node;
  return group(
    { name: `${side}side`, x, y: -24, ...CARD },
    image(cardPicture('normal', CARD.width, CARD.height), { name: 'bg', ...CARD }),
    person,
    namelab,
    wintip,
    totalsupportlab,
    ...options,
    supportbtn,
    alreadytip,
  )
    .with(quizside, { ...{ person, namelab, wintip, totalsupportlab, itemicons, itemlabs, checkicons }, supportbtn, alreadytip })
    .getComponent(quizside)!;
}

export default () => {
  // The cards are 410 wide, so with middles at ±216 they leave 22 between them. These are
  // components, which the panel accepts as children and myquizpanel then uses directly.
  const sides = [buildSide('left', -216), buildSide('right', 216)] as const;
  const remainquiztimelab = label({ name: 'remainquiztimelab', size: 21, y: 226 });
  return paperPanel(
    'myquizpanel',
    { size: [910, 580], title: 'myquiztitle', valance: 'lacquer' },
    remainquiztimelab,
    ...sides,
  ).with(myquizpanel, {
    sides,
    remainquiztimelab,
  });
};
