import { getTips } from '../../data/configdata';
import { getGeneralDb, getOnLineList, getPetName, ownGenerals } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { canEquip, canTakeBeauty, pupils } from '../../generals/dues';
import { LINEUP_GENERAL_TEAM_PVE, type TGeneralDb } from '../../proto';
import { hasFreePlace } from '../lineup/places';
import { elementOf } from '../widgets/hero';

/** Whose element beats the foe's strikes a quarter harder: as good as so much more strength. */
const ADVANTAGE = 0.12;

/** Water beats fire, fire wood, wood water; others beat and fear nobody. */
const beats = (a: number, b: number): boolean => a >= 1 && a <= 3 && b === (a % 3) + 1;

/** Who has stayed at home and would do better against these foes than somebody on stage. */
function substitute(team: readonly TGeneralDb[]): TGeneralDb | undefined {
  const foes = (getUserDb('pkReport')?.vpasgenerals ?? []).map((foe) => elementOf(foe.igeneralid, false, foe.imonsterid));
  const worth = ({ iid, iscore }: TGeneralDb) => {
    const own = elementOf(iid, true);
    const edge = foes.reduce((sum, foe) => sum + Number(beats(own, foe)) - Number(beats(foe, own)), 0);
    return iscore * (1 + (ADVANTAGE * edge) / Math.max(1, foes.length));
  };
  const weakest = Math.min(...team.map(worth));
  const others = ownGenerals().filter((general) => !team.includes(general) && worth(general) > weakest);
  return others.sort((a, b) => worth(b) - worth(a))[0];
}

/** For whoever has lost in the campaign: what would help him, the simplest first; null when he has done all that can be done. */
export function advice(): string | null {
  if (hasFreePlace(LINEUP_GENERAL_TEAM_PVE)) return getTips('lostwithplace');
  const team = Object.values(getOnLineList(LINEUP_GENERAL_TEAM_PVE) ?? {})
    .map(({ iid }) => getGeneralDb(iid))
    .filter((general) => general !== null);
  const first = (needs: (insId: number) => boolean) => team.find(({ igeneralinsid }) => needs(igeneralinsid));
  const trainable = pupils();
  const cases = [
    ['lostuntrained', first((insId) => trainable.includes(insId))],
    ['lostalone', first(canTakeBeauty)],
    ['lostunarmed', first(canEquip)],
    ['lostagainst', substitute(team)],
  ] as const;
  const [key, general] = cases.find(([, found]) => found) ?? [];
  return key && general ? getTips(key, getPetName(general.iid)) : null;
}
