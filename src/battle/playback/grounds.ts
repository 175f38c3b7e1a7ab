import { battlefield } from '../../art/scenery';
import { FightType } from '../../data/constants';
import { ClipPlayer, type Node } from '../../engine';
import { backdrop } from '../../shell/backdrop';
import { resmanager } from '../../shell/resmanager';

/** Pictures of the battlefields; the campaign's levels name their own. */
export const fields: Readonly<Record<number, number>> = {
  [FightType.Pvp]: 4,
  [FightType.PveFB]: 5,
  [FightType.PveYL]: 2,
  [FightType.PvpMarray]: 4,
  [FightType.PvpDark]: 2,
  [FightType.PveChaseKill]: 5,
  [FightType.PveGV]: 15,
  [FightType.PveLeagueInstance]: 17,
  [FightType.PvpNight]: 2,
  [FightType.PvpIntruder]: 16,
  [FightType.PvpIntruderBoss]: 17,
  [FightType.PvpPrison]: 7,
  [FightType.PveWorldBoss]: 3,
  [FightType.PvpChampionships]: 2,
  [FightType.PveWarTemple]: 5,
  [FightType.PvpHighLadder]: 5,
  [FightType.PvpAttGV]: 15,
};
/** The one that the scene brings along. */
const OWN_GROUND = 1;
/** Below this number clouds and leaves drift over the fields. */
const BUILT_UP = 6;
const OPEN_AIR = ['effect/scene/fightscenecommon01', 'effect/scene/fightscenecommon02'];

/** Lays a battlefield behind the stage, and what drifts over it. */
export function layGround(background: Node, number: number): void {
  if (number <= 0) return;
  if (number !== OWN_GROUND) background.getComponent(backdrop)?.setScenery(battlefield(number));
  if (number >= BUILT_UP) return;
  for (const path of OPEN_AIR)
    resmanager.loadPrefabAsyn(path, (build) => {
      if (!background.isValid) return;
      const air = build();
      air.getComponent(ClipPlayer)?.play('idle');
      background.addChild(air);
    });
}
