import { isEarned } from '../../campaign/bounties/bounties.dots';
import { freeRuns } from '../../campaign/idle/outputs';
import { freeLeft, isReady, rungsOf, SECRETS } from '../../campaign/instances/ladder';
import { getAllTaskCF, getCommConfInt, getTips } from '../../data/configdata';
import { PET_TRAIN_TabType } from '../../data/constants';
import {
  canDrawForNothing,
  getCurrentLv,
  getGeneralDb,
  getItemCount,
  getItemName,
  getOnLineList,
  getPetName,
  getPveIdleAwardData,
  getTaskInfoByType,
  ownBeauties,
  ownGenerals,
} from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { canDrawFree } from '../../generals/draws/freedraws';
import { canEquip, missingFor } from '../../generals/dues';
import { type Gain, gainsOf, powerInStore } from '../../generals/gains';
import { canLearnTalent } from '../../generals/talents/talents.dots';
import { chestWith } from '../../items/chests';
import {
  COMMCONF_WANTED_POSTER_OPEN_LV,
  ITEMID_REWARD_POINTS,
  LINEUP_GENERAL_TEAM_PVE,
  LOTTERY_ADVANCED_WANTED,
  LOTTERY_PRIMARY_WANTED,
  TASK_STATUS_EMPTY,
  TASK_TYPE_REWARD_SYSTEM,
  type TGeneralDb,
} from '../../proto';
import { getSceneSkipIsOpen } from '../../shell/gates';
import { hasFreePlace, PLACES } from '../lineup/places';
import { betterOrder, type Contender, type Order, outlook } from '../order';
import { elementOf } from '../widgets/hero';

/** What would help, and where to see to it. */
export interface Advice {
  readonly text: string;
  /** A scene and what it is entered with; null for the line-up. */
  readonly way: readonly [scene: string, data?: object] | null;
  /** How they should stand, by places from 0: where whoever belongs there stands now. */
  readonly from?: readonly number[];
}

/** Ways that open with the player's level or progress. */
const [TRIALS, BOUNTIES, TALENTS] = [504, 516, 521];
const { Tab_Lv, Tab_Class, Tab_Star } = PET_TRAIN_TabType;

/** A lost battle, and who stands in the line-up now. */
interface Defeat {
  /** By places from 0, null for an empty one; and what each of them is worth in a fight. */
  readonly line: readonly (TGeneralDb | null)[];
  readonly ours: Order;
  readonly team: readonly TGeneralDb[];
  readonly foes: Order;
}
const contender = (general: TGeneralDb | null): Contender =>
  general ? { element: elementOf(general.iid, true), strength: general.iscore } : { element: 0, strength: 0 };

function defeat(): Defeat {
  const placed = getOnLineList(LINEUP_GENERAL_TEAM_PVE);
  const line = Array.from({ length: PLACES }, (_, i) => getGeneralDb(placed?.[i + 1]?.iid ?? 0));
  const foes = getUserDb('pkReport')?.vpasgenerals ?? [];
  return {
    line,
    ours: line.map(contender),
    team: line.filter((general) => general !== null),
    foes: foes.map(({ igeneralid, imonsterid, iscore }) => ({
      element: elementOf(igeneralid, false, imonsterid),
      strength: iscore,
    })),
  };
}

const strongest = (generals: readonly TGeneralDb[]): TGeneralDb | undefined =>
  generals.toSorted((a, b) => b.iscore - a.iscore)[0];
const toGeneral = (text: string, general: TGeneralDb | undefined, data?: object): Advice | null =>
  general ? { text, way: ['PetMainScene', { petid: general.igeneralinsid, ...data }] } : null;
/** Leads to him of whom it speaks. */
const about = (key: string, general: TGeneralDb | undefined, data?: object): Advice | null =>
  toGeneral(getTips(key, getPetName(general?.iid ?? 0)), general, data);
/** Leads to the map and through one of its buttons. */
const onMap = (text: string, button: string): Advice => ({ text, way: ['PveMainScene', { enters: button }] });
const those = ({ team }: Defeat, needs: (insId: number) => boolean) => team.filter(({ igeneralinsid }) => needs(igeneralinsid));

// ---- what costs nothing at all: who goes, in which order, with whom

/** Water, fire and wood. */
const elementName = (element: number): string => getTips(['', 'water', 'fire', 'wood'][element] ?? '');

function order({ line, ours, foes }: Defeat): Advice | null {
  const better = betterOrder(ours, foes);
  if (!better) return null;
  const { from, places, counter } = better;
  if (places.length > 2) return { text: getTips('lostdisordered'), way: null, from };
  const names = places.map((place) => getPetName(line[place]?.iid ?? 0));
  if (!counter) return { text: getTips('lostreordered', ...names), way: null, from };
  const [place, foe] = counter;
  const elements = [ours[place].element, foes[foe].element].map(elementName);
  return { text: getTips('lostmisplaced', ...elements, ...names), way: null, from };
}

/** Of the fight's outlook: less isn't worth the way. */
const NOTICEABLE = 0.02;

/** Who has stayed at home and would do better than somebody on stage. */
function substitute({ line, ours, team, foes }: Defeat): Advice | null {
  const now = outlook(ours, foes);
  const [best] = ownGenerals()
    .filter((general) => !team.includes(general))
    .flatMap((general) =>
      line.flatMap((former, place) =>
        former ? [{ general, former, gain: outlook(ours.with(place, contender(general)), foes) - now }] : [],
      ),
    )
    .toSorted((a, b) => b.gain - a.gain);
  if (!best || best.gain < NOTICEABLE) return null;
  return { text: getTips('lostagainst', getPetName(best.general.iid), getPetName(best.former.iid)), way: null };
}

/** How much better the fight would go if one of the line had more power. */
function gainOf({ ours, foes }: Defeat, place: number, power: number): number {
  const grown = ours.with(place, { ...ours[place], strength: ours[place].strength + power });
  return outlook(grown, foes) - outlook(ours, foes);
}

/** Any beauty goes with somebody, also one who hardly knows the player yet. */
function company({ team }: Defeat): Advice | null {
  const isFree = ownBeauties().some(({ igeneralid }) => !igeneralid);
  return isFree ? about('lostalone', strongest(team.filter(({ ibeautyid }) => !ibeautyid)), { company: true }) : null;
}

/** Better pieces lie in the store, and whom they help most. */
function unarmed(lost: Defeat): Advice | null {
  const [best] = lost.line
    .flatMap((general, place) =>
      general && canEquip(general.igeneralinsid)
        ? [{ general, gain: gainOf(lost, place, powerInStore(general.igeneralinsid)) }]
        : [],
    )
    .toSorted((a, b) => b.gain - a.gain);
  return best?.gain >= NOTICEABLE ? about('lostunarmed', best.general, { gotoequip: true }) : null;
}

// ---- what lies there and only wants to be fetched

/** Free tries of the secret land, at levels for which the player is strong enough. */
function secrets(): number {
  if (!getSceneSkipIsOpen(TRIALS)) return 0;
  const open = SECRETS.filter((instance) => rungsOf(instance).some((rung) => isReady(rung)));
  return open.reduce((sum, instance) => sum + freeLeft(instance), 0);
}

/** Posters that cost nothing, or that he has already. */
function posters(): Advice | null {
  if (getCurrentLv() < getCommConfInt(COMMCONF_WANTED_POSTER_OPEN_LV)) return null;
  const hasSome = () => [LOTTERY_ADVANCED_WANTED, LOTTERY_PRIMARY_WANTED].some(canDrawForNothing);
  const key = canDrawFree() ? 'lostuntorn' : hasSome() ? 'lostposters' : null;
  return key && { text: getTips(key), way: ['WantedScene'] };
}

/** What somebody needs for his next step lies in the bag, in a chest. */
function chest({ team }: Defeat): Advice | null {
  for (const { iid, igeneralinsid } of team.toSorted((a, b) => b.iscore - a.iscore)) {
    const missing = missingFor(igeneralinsid);
    const itemid = chestWith(missing);
    if (!itemid) continue;
    const text = getTips('lostchest', getItemName(itemid), getPetName(iid), getItemName(missing[0][0]));
    return { text, way: ['BagScene', { itemid }] };
  }
  return null;
}

/** A bounty that the player can take on pays in what somebody needs. */
function bounty({ team }: Defeat): Advice | null {
  if (!getSceneSkipIsOpen(BOUNTIES)) return null;
  if (isEarned()) return onMap(getTips('lostunpaid'), 'rewardsysbtn');
  const missing = new Set(team.flatMap(({ igeneralinsid }) => missingFor(igeneralinsid).map(([item]) => item)));
  const definitions = getAllTaskCF(TASK_TYPE_REWARD_SYSTEM) ?? {};
  const wanted = Object.values(getTaskInfoByType(TASK_TYPE_REWARD_SYSTEM)?.mtasklist ?? {})
    .filter(({ istatus }) => istatus === TASK_STATUS_EMPTY)
    .map(({ itaskactualid }) => definitions[itaskactualid])
    .find((task) => task && missing.has(task.iawardid) && task.iscore <= getItemCount(ITEMID_REWARD_POINTS));
  return wanted ? onMap(getTips('lostbounty', getItemName(wanted.iawardid)), 'rewardsysbtn') : null;
}

/** What somebody needs for his next step has come in at the camp. */
function income(lost: Defeat): Advice | null {
  const { itempicid, itemNum } = getPveIdleAwardData();
  const isPaid = (insId: number) => {
    const missing = missingFor(insId);
    return missing.length > 0 && missing.every(([item, count]) => (itemNum[itempicid.indexOf(item)] ?? 0) >= count);
  };
  const text = about('lostpoor', strongest(those(lost, isPaid)))?.text;
  return text ? { text, way: ['PveMainScene'] } : null;
}

// ---- what is paid for

const steps: Readonly<Record<Gain['step'], readonly [key: string, tab: number]>> = {
  level: ['lostuntrained', Tab_Lv],
  class: ['lostgrown', Tab_Lv],
  awakening: ['lostasleep', Tab_Star],
  star: ['loststarless', Tab_Class],
};
/** Steps that cost less than this part of the player's stock count as equally cheap. */
const CHEAP = 0.05;

/** The step that does most against these foes for what it takes of the player's stock. */
function growth(lost: Defeat): Advice | null {
  const [best] = lost.line
    .flatMap((general, place) => {
      if (!general) return [];
      return gainsOf(general).map(({ step, power, share }) => ({
        general,
        step,
        value: gainOf(lost, place, power) / Math.max(CHEAP, share),
      }));
    })
    .toSorted((a, b) => b.value - a.value);
  if (!best) return null;
  const [key, tab] = steps[best.step];
  return about(key, best.general, { tab });
}

/** The kinds of help that are free; in each the greatest comes first. */
const kinds: readonly (readonly ((lost: Defeat) => Advice | null)[])[] = [
  [
    () => (hasFreePlace(LINEUP_GENERAL_TEAM_PVE) ? { text: getTips('lostwithplace'), way: null } : null),
    order,
    substitute,
    company,
    unarmed,
  ],
  [
    () => (secrets() ? onMap(getTips('lostuntried', secrets()), 'secretbtn') : null),
    () => (freeRuns() ? onMap(getTips('lostunfetched', freeRuns()), 'quickkillbtn') : null),
    chest,
    income,
    bounty,
    posters,
    // A point or two is less than anything else.
    ({ team }) =>
      getSceneSkipIsOpen(TALENTS) && canLearnTalent()
        ? toGeneral(getTips('lostuntalented'), strongest(team), { tab: Tab_Lv, talents: true })
        : null,
  ],
];

/** For whoever has lost in the campaign: what is free and helps most, and what he can pay for; or that there is nothing to do now. */
export function advice(): Advice[] {
  const lost = defeat();
  const [first = null, second = null] = kinds.flatMap((kind) => {
    for (const find of kind) {
      const help = find(lost);
      if (help) return [help];
    }
    return [];
  });
  const found = [first, growth(lost) ?? second].filter((help) => help !== null);
  return found.length ? found : [{ text: getTips('lostspent'), way: ['PveMainScene'] }];
}
