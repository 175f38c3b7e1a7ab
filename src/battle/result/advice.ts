import { fetchedFree } from '../../campaign/idle/outputs';
import { getTips } from '../../data/configdata';
import { PET_TRAIN_TabType } from '../../data/constants';
import {
  getGeneralDb,
  getItemName,
  getOnLineList,
  getPetName,
  getPveIdleAwardData,
  ownBeauties,
  ownGenerals,
} from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { canAwaken, canClassUp, canEquip, canRaiseQuality, canTakeBeauty, missingFor, pupils } from '../../generals/dues';
import { canLearnTalent } from '../../generals/talents/talents.dots';
import { chestWith } from '../../items/chests';
import { LINEUP_GENERAL_TEAM_PVE, type TGeneralDb, type TPKReport } from '../../proto';
import { getSceneSkipIsOpen } from '../../shell/gates';
import { beats } from '../elements';
import { hasFreePlace, PLACES } from '../lineup/places';
import { betterOrder, type Contender } from '../order';
import { elementOf } from '../widgets/hero';

/** What would help, and where to see to it. */
export interface Advice {
  readonly text: string;
  /** The button of the result that leads there. */
  readonly way: 'petbtn' | 'linebtn' | 'bagbtn' | 'idlebtn' | 'runbtn';
  /** Whom it is about, an instance id. */
  readonly petid?: number;
  /** The page of the training board for it, as `PET_TRAIN_TabType`. */
  readonly tab?: number;
  /** What to open in the bag. */
  readonly itemid?: number;
}

/** The way to the talents, which stand on the training board. */
const TALENTS = 521;
const { Tab_Lv, Tab_Class, Tab_Star, Tab_Equip } = PET_TRAIN_TabType;

/** Whose element beats the foe's strikes a quarter harder: as good as so much more strength. */
const ADVANTAGE = 0.12;
/** Whoever is weaker beside the strongest isn't worth training first for his element. */
const PROMISING = 0.75;

/** Water, fire and wood. */
const elementName = (element: number): string => getTips(['', 'water', 'fire', 'wood'][element] ?? '');

/** A lost battle, and who stands in the line-up now. */
interface Defeat {
  readonly report: TPKReport | null;
  /** By places from 0, null for an empty one. */
  readonly line: readonly (TGeneralDb | null)[];
  readonly team: readonly TGeneralDb[];
  readonly foes: readonly Contender[];
}
function defeat(): Defeat {
  const placed = getOnLineList(LINEUP_GENERAL_TEAM_PVE);
  const line = Array.from({ length: PLACES }, (_, i) => getGeneralDb(placed?.[i + 1]?.iid ?? 0));
  const report = getUserDb('pkReport') ?? null;
  return {
    report,
    line,
    team: line.filter((general) => general !== null),
    foes: (report?.vpasgenerals ?? []).map(({ igeneralid, imonsterid, iscore }) => ({
      element: elementOf(igeneralid, false, imonsterid),
      strength: iscore,
    })),
  };
}
/** How many of the foes his element beats, less those who beat his. */
function edgeOf({ iid }: TGeneralDb, foes: readonly Contender[]): number {
  const own = elementOf(iid, true);
  return foes.reduce((sum, { element }) => sum + Number(beats(own, element)) - Number(beats(element, own)), 0);
}

const byStrength = (generals: readonly TGeneralDb[]): TGeneralDb[] => generals.toSorted((a, b) => b.iscore - a.iscore);
const strongest = (generals: readonly TGeneralDb[]): TGeneralDb | undefined => byStrength(generals)[0];
const about = (key: string, general: TGeneralDb | undefined, more: Partial<Advice> = {}): Advice | null =>
  general ? { text: getTips(key, getPetName(general.iid)), way: 'petbtn', petid: general.igeneralinsid, ...more } : null;
const those = ({ team }: Defeat, needs: (insId: number) => boolean) => team.filter(({ igeneralinsid }) => needs(igeneralinsid));

/** One walk to the camp for all who can rise; among several, whoever these foes fear goes first. */
function training(lost: Defeat): Advice | null {
  const trainable = pupils();
  const needy = those(lost, (insId) => trainable.includes(insId));
  if (!needy.length) return null;
  const names = needy.map(({ iid }) => getPetName(iid)).join('、');
  const [petid] = needy.map(({ igeneralinsid }) => igeneralinsid);
  const least = PROMISING * strongest(needy)!.iscore;
  const feared = needy.find((general) => general.iscore >= least && 2 * edgeOf(general, lost.foes) > lost.foes.length);
  if (needy.length === 1 || !feared) return { text: getTips('lostuntrained', names), way: 'petbtn', petid };
  const element = elementOf(feared.iid, true);
  const text = getTips('lostfavoured', names, getPetName(feared.iid), elementName(element), elementName((element % 3) + 1));
  return { text, way: 'petbtn', petid: feared.igeneralinsid };
}

/** The strongest of those for whose next step only so much is missing. */
function supplied(lost: Defeat, amountOf: (item: number) => number): TGeneralDb | undefined {
  const isPaid = (insId: number) => {
    const missing = missingFor(insId);
    return missing.length > 0 && missing.every(([item, count]) => amountOf(item) >= count);
  };
  return strongest(those(lost, isPaid));
}
/** What somebody needs for his next step has come in at the camp. */
function income(lost: Defeat): Advice | null {
  const { itempicid, itemNum } = getPveIdleAwardData();
  return about(
    'lostpoor',
    supplied(lost, (item) => itemNum[itempicid.indexOf(item)] ?? 0),
    { way: 'idlebtn' },
  );
}
/** The runner would fetch it, and takes nothing for that today. */
const errand = (lost: Defeat): Advice | null => about('lostunfetched', supplied(lost, fetchedFree), { way: 'runbtn' });

/** What somebody needs for his next step lies in the bag, in a chest. */
function chest({ team }: Defeat): Advice | null {
  for (const { iid, igeneralinsid } of byStrength(team)) {
    const missing = missingFor(igeneralinsid);
    const itemid = chestWith(missing);
    if (itemid)
      return {
        text: getTips('lostchest', getItemName(itemid), getPetName(iid), getItemName(missing[0][0])),
        way: 'bagbtn',
        itemid,
      };
  }
  return null;
}

/** The strongest fights alone, while a beauty stands beside somebody else. */
function apart({ team }: Defeat): Advice | null {
  const first = strongest(team);
  return first && !first.ibeautyid && ownBeauties().some(({ igeneralid }) => igeneralid) ? about('lostapart', first) : null;
}

/** Two who should change places. That decides a battle only when it was close: one of the foes was left. */
function order({ report, line, foes }: Defeat): Advice | null {
  if (!report || report.vonerounddata.at(-1)?.shpaspos !== foes.length) return null;
  const ours = line.map((one) => ({ element: one ? elementOf(one.iid, true) : 0, strength: one?.iscore ?? 0 }));
  const swap = betterOrder(report, ours, foes);
  if (!swap) return null;
  const [fallen, other] = swap.map((place) => getPetName(line[place]!.iid));
  const { element } = ours[swap[1]];
  const words = [elementName(element), elementName((element % 3) + 1), other, fallen];
  return { text: getTips('lostmisplaced', ...words), way: 'linebtn' };
}

/** Who has stayed at home and would do better against these foes than somebody on stage. */
function substitute({ team, foes }: Defeat): Advice | null {
  const worth = (general: TGeneralDb) => general.iscore * (1 + (ADVANTAGE * edgeOf(general, foes)) / Math.max(1, foes.length));
  const weakest = Math.min(...team.map(worth));
  const others = ownGenerals().filter((general) => !team.includes(general) && worth(general) > weakest);
  const [best] = others.toSorted((a, b) => worth(b) - worth(a));
  return best ? { text: getTips('lostagainst', getPetName(best.iid)), way: 'linebtn' } : null;
}

/** They help the whole team. */
function talents({ team }: Defeat): Advice | null {
  if (!getSceneSkipIsOpen(TALENTS) || !canLearnTalent()) return null;
  return { text: getTips('lostuntalented'), way: 'petbtn', petid: strongest(team)?.igeneralinsid, tab: Tab_Lv };
}

/** What can be done at once, the greatest help for the least trouble first. */
const cases: readonly ((lost: Defeat) => Advice | null)[] = [
  () => (hasFreePlace(LINEUP_GENERAL_TEAM_PVE) ? { text: getTips('lostwithplace'), way: 'linebtn' } : null),
  (lost) => about('lostalone', strongest(those(lost, canTakeBeauty))),
  apart,
  training,
  (lost) => about('lostgrown', strongest(those(lost, canClassUp)), { tab: Tab_Lv }),
  income,
  errand,
  chest,
  (lost) => about('lostasleep', strongest(those(lost, canAwaken)), { tab: Tab_Star }),
  (lost) => about('loststarless', strongest(those(lost, canRaiseQuality)), { tab: Tab_Class }),
  (lost) => about('lostunarmed', strongest(those(lost, canEquip)), { tab: Tab_Equip }),
  order,
  substitute,
  talents,
];

/** For whoever has lost in the campaign: what would help him most of all that he can do now. */
export function advice(): Advice {
  const lost = defeat();
  for (const find of cases) {
    const found = find(lost);
    if (found) return found;
  }
  return { text: getTips('lostspent'), way: 'idlebtn' };
}
