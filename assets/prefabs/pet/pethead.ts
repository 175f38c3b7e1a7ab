/*
 * Builds the cell for one head, which other builders take as their list cell or hand on to their
 * components. A frame and a portrait form the base, and above them lie the level, a number, corner
 * flags, a progress bar, the shades for death and dispatch, the lock and the check mark. Pictures
 * that differ from head to head start as null, and pethead receives them together with the parts
 * that are switched on and off.
 */
import { cellShade, chosenFrame, cornerFlag, gradeCrest } from '../../../src/art/cells';
import { framePicture, lockPicture, signMedal } from '../../../src/art/kit';
import { pethead } from '../../../src/generals/pethead';
import { add, group, image, label, touchable, valueBar } from '../../../src/kit';

const NUMBER = { type: 'number', color: '#FFF6DC', outline: true } as const;

/** A cell of 104 units: the frame takes 100, the rest is air between neighbours. */
export default () => {
  const blackframe = image(cellShade(0.5), { name: 'blackframe', active: false }).node;
  const frame = image(framePicture('petframe_1'), { name: 'frame', width: 100, height: 100 });
  const head = image(null, { name: 'head', width: 90, height: 90 });
  // At 116 units this frame reaches 6 beyond the cell on each side.
  const sprTopFrame = image(null, { name: 'sprTopFrame', width: 116, height: 116, active: false });
  const attributebg = image(null, { name: 'attributebg', x: -37, y: 37, width: 38, height: 38 });
  const lvlab = label({ ...NUMBER, name: 'lvlab', size: 21, width: 50, height: 27, x: 22, y: -36, align: 'right' });
  // Anchored at its lower right corner, so a longer number grows to the left and its end stays at
  // x 45, inside the frame's edge at 50.
  const numlab = label({ ...NUMBER, name: 'numlab', size: 18, x: 45, y: -46, anchor: [1, 0], active: false });
  // A flag is 40 wide and centred at x 32, so it ends at 52, exactly on the cell's right edge.
  const sign = (name: string, text: string, colour: string, y: number) =>
    add(
      image(cornerFlag(40, 24, colour), { name, x: 32, y, active: false }),
      label({ type: 'button', text, size: 17, x: -3, y: 1 }),
    ).node;
  const flag = sign('flag', '愿', '#D8402A', -38);
  const change = sign('change', '换', '#2F7A5E', 40);
  const okgeneralchipProgress = valueBar('red', { width: 90, height: 10 });
  const progressnode = group({ name: 'progressnode', y: -20, active: false }, okgeneralchipProgress);
  // Gives back the shade's node, to be shown or hidden, and the label on it, to be written.
  const mark = (name: string) => {
    const text = label({ ...NUMBER, size: 18, width: 92, height: 26 });
    return [add(image(cellShade(0.6), { name, active: false }), text).node, text] as const;
  };
  const [deathnode, deathlab] = mark('deathnode');
  const [dispatchednode, dispatchedlab] = mark('dispatchednode');
  const nodeLocked = add(
    image(cellShade(0.5), { name: 'nodeLocked', active: false }),
    image(lockPicture(), { width: 44, height: 44 }),
  ).node;
  // Starts active, unlike the shades and flags around it.
  const iconCheckBox = image(signMedal('check', 34), { name: 'iconCheckBox', x: 32, y: -30 });
  const clickeff = image(chosenFrame(), { name: 'clickeff', active: false });
  const parts = [blackframe, frame, head, clickeff, attributebg, lvlab, numlab, sprTopFrame, flag, change, progressnode];
  // The shades follow the parts so that they cover them, and the check mark comes last and stays
  // visible above the shades. In gradeFrames an index from 0 to 6 picks a crest: 0 and 1 give the
  // first, 2 and 3 the second, 4 and 5 the third, and 6 the fourth.
  const cell = group(
    { name: 'pethead', width: 104, height: 104 },
    ...parts,
    deathnode,
    dispatchednode,
    nodeLocked,
    iconCheckBox,
  ).with(pethead, {
    head,
    frame,
    clickeff,
    numlab,
    flag,
    attributebg,
    lvlab,
    iconCheckBox,
    nodeLocked,
    progressnode,
    okgeneralchipProgress,
    blackframe,
    deathnode,
    deathlab,
    dispatchednode,
    dispatchedlab,
    sprTopFrame,
    gradeFrames: [1, 1, 2, 2, 3, 3, 4].map(gradeCrest),
    change,
  });
  touchable(cell, () => cell.getComponent(pethead)?.onClickEvent());
  return cell;
};
