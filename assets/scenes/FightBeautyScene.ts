/*
 * Sets a garden backdrop and, pinned near the top edge, one panel with a progress bar, a score and
 * a hidden ribbon; fightbeautyscene receives the panel and these three parts to work with.
 */
import { nameBoard, ribbonPicture } from '../../src/art/kit';
import { sceneryFor } from '../../src/art/scenery';
import { fightbeautyscene } from '../../src/campaign/level/fightbeautyscene';
import { stage } from '../../src/engine';
import { group, image, label, pin, progressBar, sceneRoot } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';

/** A garden with a stage, on which beauties answer a wish. */
export default () => {
  const scoreprogress = progressBar('gold', { name: 'scoreprogress', width: 460, height: 24 });
  const scorelab = label({ type: 'number', size: 26, color: '#FFF0CC', x: 292, width: 110, outline: true });
  const perlab = group(
    { name: 'perlab', x: 378, active: false },
    image(ribbonPicture(66, 30), { width: 66, height: 30 }),
    label({ type: 'board', text: '合意', size: 17 }),
  );
  // The panel reaches 450 to each side of its middle: the caption plate ends at -249, the bar
  // spans -230 to 230 and the ribbon, at 378 and 66 wide, ends at 411.
  const progressnode = group(
    { name: 'progressnode', width: 900, height: 56, zIndex: 1 },
    image(nameBoard(130, 44), { x: -314, width: 130, height: 44 }),
    label({ type: 'board', text: '动心', size: 22, x: -314 }),
    scoreprogress,
    scorelab,
    perlab,
  );
  // Above the heads, which on phones are near the edge.
  pin(progressnode, { top: stage.isSmall ? 2 : 26 });
  return sceneRoot(scenerybehind(sceneryFor('FightBeautyScene')), progressnode).with(fightbeautyscene, {
    progressnode,
    scoreprogress,
    scorelab,
    perlab,
  });
};
