/*
 * Builds one book: a cover with a light behind it, a skill icon, a name, a framed hint, a ribbon
 * for what is learned, and a study button. A touch on the book and a click on the button share one
 * handler, run, which passes the event to the component. The pictures for four levels are prepared
 * here and handed over beside the widgets that show the first of them.
 */
import { framePicture, nameBoard, ribbonPicture, rowPicture } from '../../../src/art/kit';
import { bookLight, schoolBook } from '../../../src/art/schools';
import type { ClickEvent } from '../../../src/engine';
import { add, answersAt, button, group, image, label, touchable } from '../../../src/kit';
import { esotericastudyitem } from '../../../src/outings/schools/esotericastudyitem';

/** A book of 210 × 300 units, with its button below. */
export default () => {
  const node = group({ name: 'esotericastudy', width: 214, height: 380 });
  // Looks the component up at the click and not now, because with() attaches it only in the last
  // statement.
  const run = (event: ClickEvent) => node.getComponent(esotericastudyitem)!.onClickEvent(event);
  const covers = [1, 2, 3, 4].map((level) => schoolBook(level));
  const light = image(bookLight(), { name: 'light', x: -4, y: 34 }).node;
  const cover = image(covers[0], { name: 'cover', y: 34 });
  const skillicon = image(null, { name: 'skillpicture', width: 92, height: 92 });
  // Drawn after the skill picture and 12 units wider, so the ring frames its edge.
  const circle = image(framePicture('circle_1'), { name: 'circle', width: 104, height: 104 });
  const icon = group({ name: 'skillicon', width: 108, height: 108, x: 8, y: 88 }, skillicon, circle);
  touchable(answersAt(icon, cover), run);
  const namelab = label({ name: 'namelab', type: 'heading', size: 27, x: 8, y: 10, width: 160 });
  const tiplab = label({ name: 'tiplab', type: 'heading', size: 21, width: 150 });
  // The index is the level less one: levels 1 to 3 get the plain row picture, and level 4, at
  // index 3, the name board.
  const frames = [1, 2, 3, 4].map((level) => (level < 4 ? rowPicture(false, 160, 42) : nameBoard()));
  const tipframe = add(image(frames[0], { name: 'tipframe', x: 8, y: -54, width: 160, height: 42 }), tiplab);
  const learned = label({ type: 'board', size: 21, tip: 'alreadystudied', y: 2 });
  // Has the same x 8 and y -54 as tipframe, so it covers the frame when both are visible.
  const learnednode = add(image(ribbonPicture(120, 42), { name: 'learnednode', x: 8, y: -54 }), learned).node;
  const studybtn = button('esotericastudyitem', { tip: 'learn_', width: 150, height: 54, size: 23, x: 4, y: -160, run });
  // The order is the drawing order: the light must come before the cover to stay behind it, and
  // the ribbon after the frame.
  for (const part of [light, cover.node, icon, namelab.node, tipframe.node, learnednode, studybtn.node]) node.addChild(part);
  return node.with(esotericastudyitem, {
    ...{ cover, covers, light, skillicon, circle, namelab },
    ...{ tipframe, frames, tiplab, learnednode, studybtn },
  });
};
