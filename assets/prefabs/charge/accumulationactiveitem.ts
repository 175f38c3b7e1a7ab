/*
 * Lays out one row of 764 by 88 and gives its component every part that depends on the state of
 * the target. The parts for different states lie on top of each other: the three buttons share one
 * place, and `progress` and `deslab2` share the space under the heading. The component therefore
 * has to choose what is visible.
 */
import { rowPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { Label, RichText } from '../../../src/engine';
import { button, group, image, label, valueBar } from '../../../src/kit';
import { accumulationactiveitem } from '../../../src/offers/activities/hub/accumulationactiveitem';

export const ROW = { width: 764, height: 88 };

/** A target: what is to be reached, what it pays, and the button that takes it or leads there. */
export default () => {
  const deslab = label({ name: 'deslab', type: 'heading', size: 19, x: -262, y: 16, width: 214 });
  const progress = valueBar('gold', { name: 'progressnode', x: -262, y: -17, width: 200, height: 19, text: true });
  // `addComponent` returns the RichText, so `deslab2` is the component and not its node.
  const deslab2 = group({ name: 'deslab2', x: -262, y: -13, width: 214, height: 44 }).addComponent(RichText);
  Object.assign(deslab2, { size: 16, align: 'center' });
  // Centres run from -108 to 192 in steps of 75, so cells of 70 stand 5 apart. The last ends at
  // 227, before the buttons, which begin at 248.
  const cells = [0, 1, 2, 3, 4].map((i) => itemCell({ size: 70, x: -108 + 75 * i }));
  const place = { x: 309, width: 122, height: 48, size: 19 };
  const btnNotAble = button('btnNotAble', { ...place, kind: 'wood', tip: 'alreadyreceive' });
  btnNotAble.interactable = false;
  const btnGet = button('btnGet', { ...place, kind: 'jade', tip: 'othergetlab' });
  const btnGoto = button('btnGoto', { ...place, kind: 'wood', tip: 'goto' });
  // The button's own caption, handed over so that its words can be changed.
  const lblNotAble = btnNotAble.node.getComponentInChildren(Label)!;
  return group(
    { name: 'accumulationactiveitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    deslab,
    progress,
    deslab2,
    group({ name: 'content' }, ...cells),
    ...[btnGet, btnGoto, btnNotAble],
  ).with(accumulationactiveitem, { deslab, deslab2, cells, progressbar: progress, btnGet, btnGoto, btnNotAble, lblNotAble });
};
