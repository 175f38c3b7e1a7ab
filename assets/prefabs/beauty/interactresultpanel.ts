/*
 * Builds a paper panel that shows a programme picture with a text, and below it two abilities with
 * their values and a button to confirm. The picture starts empty; interactresultpanel gets a
 * function that turns a number such as 2 into the emblem 'beautyembattle2'.
 */
import { emblem } from '../../../src/art/emblem';
import { dividerPicture } from '../../../src/art/kit';
import { lacquerBoard } from '../../../src/art/limelight';
import { interactresultpanel } from '../../../src/beauties/gifts/interactresultpanel';
import { add, button, group, image, label, paperPanel } from '../../../src/kit';

/** Attack and hit points; what else she may give has no room here. */
const SHOWN = 2;

export default () => {
  const sprEmbattle = image(null, { name: 'sprEmbattle', x: -196, y: 100, width: 104, height: 104 });
  const lblTips = label({ name: 'lblTips', type: 'title', size: 32, x: 40, y: 100, width: 350 });
  // The first ability stands at -186, the second at 74. What goes into the list is the name label,
  // and its value is a child called lblValue.
  const lblAbility = Array.from({ length: SHOWN }, (_, i) => {
    const name = label({ name: `lblAbility${i}`, size: 26, x: i ? 74 : -186, y: -54, anchor: [0, 0.5], align: 'left' });
    // Counted from the name's own place, so the values land at -114 and 146 and move along with
    // their names.
    const value = { type: 'number', size: 30, color: '#2F7A34', anchor: [0, 0.5], align: 'left', x: 72 } as const;
    return add(name, label({ name: 'lblValue', ...value }));
  });
  return paperPanel(
    'interactresultpanel',
    { size: [600, 430], title: 'beautycanfight', valance: 'silk' },
    group({ name: 'programme' }, image(lacquerBoard(520, 136), { y: 100 }), sprEmbattle, lblTips),
    label({ name: 'lblTitle2', type: 'heading', tip: 'allpetaddattr', size: 26, y: 2 }),
    image(dividerPicture(400), { y: -22 }),
    ...lblAbility,
    button('okbtn', { tip: 'confirm__', size: 27, width: 220, height: 66, y: -140 }),
  ).with(interactresultpanel, { sprEmbattle, lblTips, lblAbility, make: { programme: (pic) => emblem(`beautyembattle${pic}`) } });
};
