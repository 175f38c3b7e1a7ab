/*
 * Builds a task row: title, progress and time at the left, awards in the middle, a button at the
 * right. A super task has its own background and a beating seal, which lie over the plain row as
 * separate nodes, so one row can serve both kinds. Both buttons take the same place, and the
 * component has to choose between them.
 */
import { nameBoard, rowPicture, sealPicture } from '../../../src/art/kit';
import { halo } from '../../../src/art/shell';
import { awardrow } from '../../../src/career/awardrow';
import { ClipPlayer } from '../../../src/engine';
import { button, group, image, label, left, put, redDot } from '../../../src/kit';
import { carnivaltasktaskitem } from '../../../src/offers/welfare/carnivaltasktaskitem';
import sparks from '../effect/scene/signin';
import { beating } from '../redpointlight';

/**
 * Also read by the task panel, which gives its list this width.
 */
export const ROW = { width: 886, height: 102 };
const LEFT = -418;

export default () => {
  const supertaskbg = image(rowPicture(true, ROW.width, ROW.height), { name: 'supertaskbg', ...ROW }).node;
  const supertaskani = group(
    { name: 'supertaskani', x: LEFT + 26 },
    image(halo('red'), { name: 'glow', width: 110, height: 110 }),
    image(sealPicture('压', 58), { angle: -4 }),
    put(sparks(), { x: -5, scale: 0.7 }),
  );
  // `first` picks a clip by name; taking it from the clip itself keeps the two in step.
  Object.assign(supertaskani.addComponent(ClipPlayer), { clips: [beating], first: beating.name });
  const lbltitle = label({ name: 'lbltitle', type: 'heading', size: 23, ...left, x: LEFT, y: 22, width: 330 });
  const progressvalue = label({ name: 'progressvalue', type: 'number', size: 20, x: 26, width: 88, outline: true });
  const plate = group(
    { x: LEFT + 80, y: -20 },
    image(nameBoard(160, 36), { width: 160, height: 36 }),
    label({ name: 'progresstext', type: 'board', size: 18, tip: 'progress', x: -46, width: 56 }),
    progressvalue,
  );
  const timetext = label({
    name: 'timetext',
    type: 'number',
    size: 18,
    color: '#B8200F',
    ...left,
    x: LEFT + 176,
    y: -20,
    width: 150,
  });
  // The seal reaches from about -421 to -363, right over the start of title and plate. With the
  // words in a group of their own they can be shifted clear of it in one step.
  const words = group({ name: 'words' }, lbltitle, plate, timetext);
  const awardLayout = group({ name: 'awardLayout', x: 178, width: 280 }).addComponent(awardrow);
  awardLayout.size = 82;
  const place = { x: 358, width: 134, height: 56, size: 23 };
  const btngo = button('btngo', { ...place, kind: 'wood', tip: 'goto' });
  const btnget = button('btnget', { ...place, kind: 'jade', tip: 'othergetlab' });
  // As a child of `btnget` the dot shows and hides with that button, near its upper right corner.
  btnget.node.addChild(redDot({ x: 58, y: 20 }));
  return group(
    { name: 'carnivaltasktaskitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    supertaskbg,
    supertaskani,
    words,
    awardLayout,
    btngo,
    btnget,
  ).with(carnivaltasktaskitem, {
    ...{ words, lbltitle, progressvalue, awardLayout, btngo, btnget, supertaskbg, supertaskani, timetext },
  });
};
