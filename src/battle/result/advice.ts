import { getTips } from '../../data/configdata';
import { getGeneralDb, getOnLineList, getPetName, ownBeauties, ownGenerals } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { canClassUp, canEquip, canTakeBeauty, openStep, pupils } from '../../generals/dues';
import { LINEUP_GENERAL_TEAM_PVE, type TGeneralDb } from '../../proto';
import { beats } from '../elements';
import { hasFreePlace } from '../lineup/places';
import { elementOf } from '../widgets/hero';

/** What would help, and whom the player should see to; nobody when it is about who goes on stage. */
export interface Advice {
  readonly text: string;
  /** An instance id. */
  readonly petid?: number;
  readonly gotoequip?: boolean;
}

/** Whose element beats the foe's strikes a quarter harder: as good as so much more strength. */
const ADVANTAGE = 0.12;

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

/** The strongest fights alone, while a beauty stands beside somebody else. */
function forsaken(team: readonly TGeneralDb[]): TGeneralDb[] {
  const [strongest] = team.toSorted((a, b) => b.iscore - a.iscore);
  return strongest && !strongest.ibeautyid && ownBeauties().some(({ igeneralid }) => igeneralid) ? [strongest] : [];
}

/** For whoever has lost in the campaign: what would help him, the simplest first; null when he has done all that can be done. */
export function advice(): Advice | null {
  if (hasFreePlace(LINEUP_GENERAL_TEAM_PVE)) return { text: getTips('lostwithplace') };
  const team = Object.values(getOnLineList(LINEUP_GENERAL_TEAM_PVE) ?? {})
    .map(({ iid }) => getGeneralDb(iid))
    .filter((general) => general !== null);
  const those = (needs: (insId: number) => boolean) => team.filter(({ igeneralinsid }) => needs(igeneralinsid));
  const namesOf = (generals: readonly TGeneralDb[]) => generals.map(({ iid }) => getPetName(iid)).join('、');
  const trainable = pupils();
  const cases = [
    // One walk to the camp for all of them.
    ['lostuntrained', those((insId) => trainable.includes(insId))],
    ['lostgrown', those(canClassUp).slice(0, 1)],
    ['lostalone', those(canTakeBeauty).slice(0, 1)],
    ['lostapart', forsaken(team)],
    ['lostunarmed', those(canEquip).slice(0, 1)],
  ] as const;
  const [key, needy] = cases.find(([, found]) => found.length) ?? [];
  if (key && needy)
    return { text: getTips(key, namesOf(needy)), petid: needy[0].igeneralinsid, gotoequip: key === 'lostunarmed' };
  const other = substitute(team);
  if (other) return { text: getTips('lostagainst', getPetName(other.iid)) };
  // What he lacks for it can be earned.
  const [poor] = those((insId) => openStep(insId) !== null);
  if (!poor) return null;
  const { iid, igeneralinsid: petid } = poor;
  return { text: getTips(openStep(petid) === 'class' ? 'lostgrown' : 'lostpoor', getPetName(iid)), petid };
}
