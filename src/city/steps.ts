import { isBeautyGalaxyAbleToEquip } from '../beauties/stars/freestars';
import { hasFreeTry, SECRETS } from '../campaign/instances/ladder';
import { canGoIntoTheDark } from '../contests/battlefield/phases';
import { getCommConfInt, getNumberValue } from '../data/configdata';
import {
  canDrawForNothing,
  getCurBeautyEmbattle,
  getCurrentLv,
  getItemCount,
  getProfileDb,
  getPveChapterInfo,
  getPveCurrentLevelData,
  getPveData,
  isInLeague,
  ownBeauties,
  ownGenerals,
} from '../data/datamanager';
import { canCallAnybody, canMakePupil, findSpare, pupils } from '../generals/dues';
import { canMakeAnything } from '../items/recipes';
import { ifOpenPrison } from '../outings/prison/seasons';
import { COMMCONF_WANTED_POSTER_OPEN_LV, ITEMID_PRESTIGE, LOTTERY_ADVANCED_WANTED, PVE_NORMAL } from '../proto';
import { isCutOff, isLearned } from '../shell/lessons';

/** The steps of the city's guide, and which of them have something to show now. */

/** The first two lead into the campaign; the third belongs to the first beauty. */
const FIRST_STEPS = [1, 2];
export const BEAUTY_STEP = 3;
/** The lesson in which the first beauty is given to a general. */
const COMPANION_STEP = 5;
export const MARKET_STEP = 12;
/** Posters are torn in the hall once somebody has been found behind one on the market. */
export const POSTER_STEP = 13;
export const [SHOP_STEP, LEAGUE_STEP] = [15, 16];
/** The beauties' first programme. A new land opens with it, so it waits until the player comes by himself. */
export const PROGRAMME_STEP = 20;
const [SCHOOLS_STEP, BAG_STEP, BATTLEFIELD_STEP, KEEPSAKE_STEP, FAREWELL_STEP] = [17, 18, 19, 25, 26];
const [TRAINING_STEP, CLINIC_STEP, NEW_POSTERS_STEP, PRISON_STEP, STARS_STEP, SECRETS_STEP] = [21, 27, 28, 31, 33, 38];

/** The campaign still stands at its first level. */
function isAtTheStart(): boolean {
  const chapter = Object.keys(getPveData(PVE_NORMAL)?.mpvemapdb ?? {}).length || 1;
  return chapter === 1 && getPveChapterInfo(PVE_NORMAL, chapter)?.imaxlvl === 1;
}
/** The lesson that begins where a step leads. */
export const lessonOf = (step: number): number => getNumberValue('newguide', step, 'inside_guideid') || 0;
/** What the column scene_id says of steps that lead into the campaign; those that stay in the city have less. */
const ROAD = 1;
/** Where its lesson is given. The road looks after its own ones. */
export const leadsToHouse = (step: number): boolean => getNumberValue('newguide', step, 'scene_id') > ROAD;
/** The page was lost in the middle of its lesson. */
export const isLost = (step: number): boolean => leadsToHouse(step) && isCutOff(lessonOf(step));
/**
 * Whoever has torn a poster himself knows where they hang, but not who has lost the page in the lesson; whoever has none
 * would have to pay for it.
 */
const needsNoPoster = (): boolean =>
  (Object.values(getProfileDb()?.mlotterydb ?? {}).some(({ ilifetimes }) => ilifetimes > 0) &&
    !isCutOff(lessonOf(POSTER_STEP))) ||
  !canDrawForNothing(LOTTERY_ADVANCED_WANTED);

/**
 * Steps that have nothing to show now, since the player has done it by himself or since there is nothing that he could do
 * there without paying jade. They wait for another day.
 */
const vain: Readonly<Record<number, () => boolean>> = {
  [COMPANION_STEP]: () => ownBeauties().some(({ igeneralinsid }) => igeneralinsid),
  [LEAGUE_STEP]: isInLeague,
  // Its lesson begins with a gift.
  [SCHOOLS_STEP]: () => !getItemCount(ITEMID_PRESTIGE),
  [BAG_STEP]: () => !canMakeAnything(),
  [PROGRAMME_STEP]: () =>
    getPveCurrentLevelData().chapter !== 3 ||
    getCurBeautyEmbattle() > 0 ||
    !ownBeauties().some(({ shfavorlvl }) => shfavorlvl > 0),
  [BATTLEFIELD_STEP]: () => !canGoIntoTheDark(),
  [KEEPSAKE_STEP]: () => !canCallAnybody(),
  [FAREWELL_STEP]: () => !ownGenerals().some(findSpare()),
  [TRAINING_STEP]: () => !pupils().length,
  [CLINIC_STEP]: () => !canMakePupil(),
  // It also leads to the market, when nobody has been found there yet.
  [POSTER_STEP]: () => needsNoPoster() && !isDue(MARKET_STEP),
  [NEW_POSTERS_STEP]: needsNoPoster,
  [PRISON_STEP]: () => !ifOpenPrison(),
  [STARS_STEP]: () => !isBeautyGalaxyAbleToEquip(),
  [SECRETS_STEP]: () => !hasFreeTry(SECRETS),
};
export function isDue(step: number): boolean {
  if (vain[step]?.()) return false;
  if (step === BEAUTY_STEP || (FIRST_STEPS.includes(step) && isAtTheStart())) return true;
  return !isLearned(step) || isLost(step);
}

/**
 * The wall takes posters down for nobody who is too young: the step waits until he has grown, and so does the market, since
 * whoever is found there comes with it.
 */
export const waitsForLevel = (step: number): boolean =>
  [MARKET_STEP, POSTER_STEP].includes(step) && getCurrentLv() < getCommConfInt(COMMCONF_WANTED_POSTER_OPEN_LV);
