import { signMedal } from '../../src/art/kit';
import { sceneryFor } from '../../src/art/scenery';
import { battlemarryscene } from '../../src/contests/tournament/battlemarryscene';
import type { crossbattlepanel } from '../../src/contests/tournament/crossbattlepanel';
import type { luandoupanel } from '../../src/contests/tournament/luandoupanel';
import { Align } from '../../src/engine';
import { group, pictureButton } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';
import { buildKnockout } from '../prefabs/duelmarry/crossbattlepanel';
import buildMelee from '../prefabs/duelmarry/luandoupanel';

export default () => {
  const melee = buildMelee();
  const { node: knockout, crossbottlebtnicons } = buildKnockout();
  const closebtn = pictureButton('closebtn', signMedal('left', 58, 'wood')).node;
  closebtn.addComponent(Align).set({ left: 13, top: 13, toScreen: true });
  return group(
    { name: 'Canvas', width: 1280, height: 720 },
    scenerybehind(sceneryFor('BattleMarryScene')),
    melee,
    knockout,
    closebtn,
  ).with(battlemarryscene, {
    melee: melee.getComponent<luandoupanel>('luandoupanel')!,
    knockout: knockout.getComponent<crossbattlepanel>('crossbattlepanel')!,
    crossbottlebtnicons,
  });
};
