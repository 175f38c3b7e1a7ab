import { getConfDb } from '../../data/configdata';
import { getProfileDb, getZoneID } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { behind, type DotRules } from '../../shell/dots';
import { getSceneSkipIsOpen } from '../../shell/gates';

const HIGH_LADDER = 40;
/** Heroes whom the player may applaud, as far as he knows; in the first weeks there may be fewer. */
const heroes = (): number => getUserDb('highLadderHallOfFame')?.length ?? 3;

/** The player has applause left for the heroes of the ladder. */
export function checkHeroTempleClickLikeRedPoint(): boolean {
  if (!(getZoneID() in (getConfDb('mCrossLadderListCF') ?? {})) || !getSceneSkipIsOpen(HIGH_LADDER)) return false;
  const role = getUserDb('stCrossLadderRoleDb') ?? getProfileDb()?.stcrossladderroledb;
  return Object.keys(role?.mlikeinfo ?? {}).length < heroes();
}

const wayThere = behind('HighLadderScene', checkHeroTempleClickLikeRedPoint);

export const dots: DotRules = {
  btn_highladder: wayThere,
  btnhighladder: wayThere,
  btnHerotemple: checkHeroTempleClickLikeRedPoint,
};
