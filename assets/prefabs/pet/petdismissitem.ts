/*
 * Builds a cell whose states lie on top of each other: an empty tile, a chosen frame, a place for
 * a head, a cooldown with its countdown, and a lock. Everything above the tile starts inactive,
 * and petdismissitem receives the nodes along with the builder of the head. Touches on the
 * cooldown and on the lock both lead to its onClickEvent.
 */
import { cellShade, chosenFrame } from '../../../src/art/cells';
import { emptyTile, lockPicture } from '../../../src/art/kit';
import { petdismissitem } from '../../../src/generals/samsara/petdismissitem';
import { group, image, label, pictureButton, touchable } from '../../../src/kit';
import buildPetHead from './pethead';

/** A cell of 104 units, like the head that it takes. */
export default () => {
  const awardbg = image(chosenFrame(), { name: 'awardbg', active: false }).node;
  const nodePetHeadPos = group({ name: 'nodePetHeadPos', active: false });
  const cdtimelab = label({ name: 'cdtimelab', type: 'number', size: 21, width: 96, y: -14, color: '#FFF6DC', text: '00:00:00' });
  const cdtimebtn = group(
    { name: 'cdtimebtn', width: 100, height: 100, active: false },
    image(cellShade(0.68)),
    label({ name: 'cdlab', type: 'board', tip: 'cooldown', size: 21, width: 96, y: 16 }),
    cdtimelab,
  );
  const cell = group({ name: 'petdismissitem', width: 104, height: 104 });
  // The component is attached in the last step, so the handlers look it up at the moment of the
  // touch; fetched here, it would not be there yet.
  touchable(cdtimebtn, () => cell.getComponent(petdismissitem)?.onClickEvent());
  const lockicon = image(lockPicture(), { name: 'lockicon', width: 48, height: 48 }).node;
  const lockiconbtn = pictureButton(
    'lockiconbtn',
    cellShade(0.4),
    { active: false, run: () => cell.getComponent(petdismissitem)?.onClickEvent() },
    lockicon,
  );
  // The order decides what covers what, with the lock on top.
  for (const part of [image(emptyTile(100)).node, awardbg, nodePetHeadPos, cdtimebtn, lockiconbtn.node]) cell.addChild(part);
  return cell.with(petdismissitem, {
    nodePetHeadPos,
    awardbg,
    lockiconbtn,
    lockicon,
    cdtimebtn,
    cdtimelab,
    prfbPetHead: buildPetHead,
  });
};
