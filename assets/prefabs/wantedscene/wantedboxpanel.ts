/*
 * Builds a small dialog with a chest, a formatted hint and one red button, and gives the button
 * and its label to wantedboxpanel so that the component can change the caption.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture } from '../../../src/art/kit';
import { getTips } from '../../../src/data/configdata';
import { RichText } from '../../../src/engine';
import { wantedboxpanel } from '../../../src/generals/draws/wantedboxpanel';
import { add, button, dialogPanel, group, image, type label } from '../../../src/kit';

export default () => {
  // addComponent returns the RichText, not the node, so the colour is set through `lab.node`,
  // while the text settings go on the component.
  const lab = group({ name: 'lab', x: 74, y: 34, width: 300, height: 110 }).addComponent(RichText);
  lab.node.color = '#3E2415';
  Object.assign(lab, { size: 23, maxWidth: 300, align: 'left', text: getTips('wantedprivilegetips') });
  const btn = button('btn', { kind: 'red', width: 200, height: 60, size: 24, y: -88, tireless: true });
  // Relies on the label being the button's first child; anything inserted before it would break
  // this lookup.
  const lblButton = btn.node.children[0].getComponent('Label') as ReturnType<typeof label>;
  const chest = add(
    image(cardPicture('normal', 130, 130), { x: -158, y: 34, width: 130, height: 130 }),
    image(emblem('chest'), { width: 96, height: 96 }),
  );
  return dialogPanel('wantedboxpanel', { size: [520, 330], title: 'littletip' }, chest, lab, btn).with(wantedboxpanel, {
    btn,
    lblButton,
  });
};
