/*
 * Puts two prefabs, melee and knockout, on one backdrop with a way back, and hands their panel
 * components to the battlemarryscene component on the root.
 */
import { sceneryFor } from '../../src/art/scenery';
import { battlemarryscene } from '../../src/contests/tournament/battlemarryscene';
import type { crossbattlepanel } from '../../src/contests/tournament/crossbattlepanel';
import type { luandoupanel } from '../../src/contests/tournament/luandoupanel';
import { sceneRoot, wayBack } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';
import { buildKnockout } from '../prefabs/duelmarry/crossbattlepanel';
import buildMelee from '../prefabs/duelmarry/luandoupanel';

export default () => {
  const melee = buildMelee();
  // The knockout builder returns its node together with crossbottlebtnicons, which the scene
  // component needs as well as the panel.
  const { node: knockout, crossbottlebtnicons } = buildKnockout();
  const closebtn = wayBack('closebtn');
  return sceneRoot(scenerybehind(sceneryFor('BattleMarryScene')), melee, knockout, closebtn).with(battlemarryscene, {
    melee: melee.getComponent<luandoupanel>('luandoupanel')!,
    knockout: knockout.getComponent<crossbattlepanel>('crossbattlepanel')!,
    crossbottlebtnicons,
  });
};
