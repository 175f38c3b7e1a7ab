import { isEarned } from '../../campaign/bounties/bounties.dots';
import { freeRuns } from '../../campaign/idle/outputs';
import { freeLeft, isReady, rungsOf, SECRETS } from '../../campaign/instances/ladder';
import { getAllTaskCF, getCommConfInt, getStringValue, getTips } from '../../data/configdata';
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
import { betterPieces } from '../../generals/dressing';
import { canEquip, missingFor } from '../../generals/dues';
import { type Gain, gainsOf } from '../../generals/gains';
import { canLearnTalent } from '../../generals/talents/talents.dots';
import { chestWith } from '../../items/chests';
import { readyOnIsles } from '../../outings/fairyland/isles';
import { schoolFor } from '../../outings/schools/standing';
import {
  COMMCONF_WANTED_POSTER_OPEN_LV,
  GENERAL_GOLD_LVL,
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
import { betterOrder, type Contender, contender, type Order, outlook } from '../order';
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
const [SCHOOLS, ISLES, TRIALS, BOUNTIES, TALENTS] = [3, 28, 504, 516, 521];
const { Tab_Lv, Tab_Class, Tab_Star } = PET_TRAIN_TabType;

/** A lost battle, and who stands in the line-up now. */
interface Defeat {
  /** By places from 0, null for an empty one; and what each of them is worth in a fight. */
  readonly line: readonly (TGeneralDb | null)[];
  readonly ours: Order;
  readonly team: readonly TGeneralDb[];
  readonly foes: Order;
}
const own = (general: TGeneralDb | null): Contender =>
  general ? contender(elementOf(general.iid, true), general.iscore, general.stpkattr?.ihp ?? 0) : { element: 0, strength: 0 };

function defeat(): Defeat {
  const placed = getOnLineList(LINEUP_GENERAL_TEAM_PVE);
  const line = Array.from({ length: PLACES }, (_, i) => getGeneralDb(placed?.[i + 1]?.iid ?? 0));
  const foes = getUserDb('pkReport')?.vpasgenerals ?? [];
  return {
    line,
    ours: line.map(own),
    team: line.filter((general) => general !== null),
    foes: foes.map(({ igeneralid, imonsterid, iscore, ihp }) => contender(elementOf(igeneralid, false, imonsterid), iscore, ihp)),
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

/** Who takes less of the foes' life hardly ever wins the next time, in whatever order. */
const WITHIN_REACH = 0.6;
function wasClose(): boolean {
  const { vinigenerals = [], vpasgenerals = [] } = getUserDb('pkReport') ?? {};
  const taken = vinigenerals.reduce((sum, { icountdamage }) => sum + icountdamage, 0);
  return taken >= WITHIN_REACH * vpasgenerals.reduce((sum, { ihp }) => sum + ihp, 0);
}

/** Water, fire and wood. */
const elementName = (element: number): string => getTips(['', 'water', 'fire', 'wood'][element] ?? '');

/** Foes of the campaign hit harder than their power tells: with this outlook one fight in ten is won, with 1.4 every other. */
const PROMISING = 1.25;

function order({ line, ours, foes }: Defeat): Advice | null {
  const better = wasClose() ? betterOrder(ours, foes) : null;
  if (!better) return null;
  const { from, places, counter } = better;
  const rearranged = from.map((place) => ours[place]);
  if (outlook(rearranged, foes) < PROMISING) return null;
  if (places.length > 2) return { text: getTips('lostdisordered'), way: null, from };
  const names = places.map((place) => getPetName(line[place]?.iid ?? 0));
  if (!counter) return { text: getTips('lostreordered', ...names), way: null, from };
  const [place, foe] = counter;
  const elements = [ours[place].element, foes[foe].element].map(elementName);
  return { text: getTips('lostmisplaced', ...elements, ...names), way: null, from };
}

/** Of the fight's outlook: less isn't worth the way. */
const NOTICEABLE = 0.03;

/** Who has stayed at home and would do better than somebody on stage. */
function substitute({ line, ours, team, foes }: Defeat): Advice | null {
  const now = outlook(ours, foes);
  const [best] = ownGenerals()
    .filter((general) => !team.includes(general))
    .flatMap((general) =>
      line.flatMap((former, place) =>
        former ? [{ general, former, gain: outlook(ours.with(place, own(general)), foes) - now }] : [],
      ),
    )
    .toSorted((a, b) => b.gain - a.gain);
  if (!best || best.gain < NOTICEABLE) return null;
  return { text: getTips('lostagainst', getPetName(best.general.iid), getPetName(best.former.iid)), way: null };
}

/** How much better the fight would go if one of the line had more power. */
function gainOf({ line, ours, foes }: Defeat, place: number, power: number): number {
  const share = power / Math.max(1, line[place]?.iscore ?? 0);
  const grown = ours.with(place, { ...ours[place], strength: (1 + share) * ours[place].strength });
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
        ? [{ general, gain: gainOf(lost, place, betterPieces(general.igeneralinsid).power) }]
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

/** Posters that cost nothing, or that he has already. For a golden team nobody else than golden ones can do anything. */
function posters({ team }: Defeat): Advice | null {
  if (getCurrentLv() < getCommConfInt(COMMCONF_WANTED_POSTER_OPEN_LV)) return null;
  const isGolden = team.every(({ shqualitylvl }) => shqualitylvl >= GENERAL_GOLD_LVL);
  const walls = isGolden ? [LOTTERY_ADVANCED_WANTED] : [LOTTERY_ADVANCED_WANTED, LOTTERY_PRIMARY_WANTED];
  const key = walls.some(canDrawFree) ? 'lostuntorn' : walls.some(canDrawForNothing) ? 'lostposters' : null;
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

/** What somebody needs for his next step has come in somewhere, and only wants to be taken. */
function income(lost: Defeat, key: string, way: Advice['way'], stock: (item: number) => number): Advice | null {
  const isPaid = (insId: number) => {
    const missing = missingFor(insId);
    return missing.length > 0 && missing.every(([item, count]) => stock(item) >= count);
  };
  const text = about(key, strongest(those(lost, isPaid)))?.text;
  return text ? { text, way } : null;
}
function fromCamp(lost: Defeat): Advice | null {
  const { itempicid, itemNum } = getPveIdleAwardData();
  return income(lost, 'lostpoor', ['PveMainScene', { offlineguide: true }], (item) => itemNum[itempicid.indexOf(item)] ?? 0);
}
const fromIsles = (lost: Defeat): Advice | null =>
  getSceneSkipIsOpen(ISLES) ? income(lost, 'lostharvest', ['FairylandScene'], readyOnIsles) : null;

/** A school has a free desk and the points for a lesson that somebody hasn't learnt yet. */
function lesson({ team }: Defeat): Advice | null {
  if (!getSceneSkipIsOpen(SCHOOLS)) return null;
  for (const general of team.toSorted((a, b) => b.iscore - a.iscore)) {
    const school = schoolFor(general);
    if (!school) continue;
    const text = getTips('lostunlearned', getPetName(general.iid), getStringValue('schoolbase', school, 'sect_name'));
    return { text, way: ['SchoolScene'] };
  }
  return null;
}

// ---- what is paid for

const steps: Readonly<Record<Gain['step'], (general: TGeneralDb) => Advice | null>> = {
  level: (general) => about('lostuntrained', general, { tab: Tab_Lv }),
  class: (general) => about('lostgrown', general, { tab: Tab_Lv }),
  awakening: (general) => about('lostasleep', general, { tab: Tab_Star }),
  gold: ({ iid }) => ({ text: getTips('lostungilded', getPetName(iid)), way: ['PetSamsaraScene', { gilds: iid }] }),
  star: (general) => about('loststarless', general, { tab: Tab_Class }),
};
/** Steps that cost less than this part of the player's stock count as equally cheap. */
const CHEAP = 0.05;

/** What the player can pay for: what does most against these foes for what it takes of his stock comes first. */
function growth(lost: Defeat): Advice[] {
  return lost.line
    .flatMap((general, place) => {
      if (!general) return [];
      return gainsOf(general).map(({ step, power, share }) => ({
        general,
        step,
        value: gainOf(lost, place, power) / Math.max(CHEAP, share),
      }));
    })
    .toSorted((a, b) => b.value - a.value)
    .flatMap(({ general, step }) => steps[step](general) ?? []);
}

/** A fight turns when a team grows by so much. */
const TURNS = 0.2;

/** They are too strong, and all that the player has couldn't change it before tomorrow. */
function outmatched({ team }: Defeat): Advice | null {
  const power = team.reduce((sum, { iscore }) => sum + iscore, 0);
  const isReachable = team.flatMap(gainsOf).some((gain) => gain.power >= TURNS * power * gain.share);
  return wasClose() || isReachable ? null : { text: getTips('lostoutmatched'), way: ['PveMainScene'] };
}

/** The screen has room for so many. */
const ADVICES = 2;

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
    fromCamp,
    fromIsles,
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
  const [inHand, waiting] = kinds.map((kind) => {
    for (const find of kind) {
      const help = find(lost);
      if (help) return help;
    }
    return null;
  });
  const [best = null, next = null] = growth(lost);
  const found = inHand ? [inHand, best, waiting] : [outmatched(lost), waiting, best];
  // What is learned in the schools takes its time.
  const told = [...found, next, lesson(lost)].filter((help) => help !== null).slice(0, ADVICES);
  return told.length ? told : [{ text: getTips('lostspent'), way: ['PveMainScene'] }];
}
