/*
 * Chooses the background of a scene by the scene's name. `sceneryFor` asks two tables in turn:
 * `SCENES` holds functions that build a scenery when called, `VIEWS` holds plain descriptions that
 * `outdoors` turns into one. A name found in neither is reduced to a number that picks a
 * battlefield, so it gets the same field at each call. Sceneries are built when a scene asks for
 * them, not while the tables are filled. The module also passes on builders and types from its
 * neighbours.
 */
import { arrayScenery } from '../array';
import { plainScenery } from '../battlefield/plain';
import { fairScenery } from '../championships/fair';
import { theatreScenery } from '../championships/theatre';
import { debateScenery } from '../debate/scenery';
import { islesScenery, raidersScenery } from '../fairyland/scenery';
import { valleyScenery } from '../ghostvalley/valley';
import { ladderScenery } from '../highladder/ladder';
import { kingsPeakScenery } from '../kingspeak/mountain';
import { deckScenery, kiteFieldScenery } from '../kites/scenery';
import { landScenery } from '../lands';
import { leagueHallScenery } from '../leaguehall';
import { lampStageScenery, peakScenery } from '../nightpeak/scenery';
import { gateScenery } from '../prison/gate';
import { towerScenery } from '../prison/tower';
import { cliffScenery } from '../schools';
import { roomScenery } from '../schools/room';
import { secondMapScenery } from '../secondmap';
import { shrineScenery } from '../temple/shrine';
import { meadowScenery, squareScenery } from '../tournament/scenery';
import { lairScenery } from '../worldboss/lair';
import { cityScenery, cityWindows } from './city';
import { loadingScenery, loginScenery } from './front';
import { hall, hallNames } from './halls';
import { harbourScenery } from './harbour';
import { battlefield, fieldNames, fieldOfChapter, type Outdoors, outdoors } from './outdoors';
import { rooftops } from './rooftops';
import type { Scenery } from './stage';
import { pair } from './things';

export type { Drift, Scenery, SceneryLayer } from './stage';
export { flat, joined } from './stage';
/**
 * Several of these are used in the tables below as well, so they are imported first and then
 * exported by name.
 */
export {
  battlefield,
  cityScenery,
  cityWindows,
  fieldNames,
  fieldOfChapter,
  hall,
  hallNames,
  harbourScenery,
  loadingScenery,
  loginScenery,
};

/** Views of their own for scenes that are neither hall nor battlefield. */
const VIEWS: Record<string, Outdoors> = {
  BeautyHouseScene: {
    air: 'dawn',
    back: [['inn', 0, 366, 150, 'plum'], ...pair('bush', 150, 372, 50, '#F2A9B4')],
    things: [
      ...pair('plum', 330, 404, 190),
      ...pair('plum', 560, 440, 240),
      ['moonpool', 0, 470, 260],
      ...pair('lamppost', 220, 440, 74),
    ],
  },
  BeautyLingeringScene: {
    air: 'night',
    water: 'lake',
    horizon: 350,
    back: [
      ['bank', -390, 364, 330],
      ['bank', 440, 362, 240],
      ['inn', -330, 362, 90, 'red'],
      ['willow', -450, 366, 110],
      ['willow', 430, 362, 100],
    ],
    things: [
      ['boat', 150, 470, 170],
      ['lotus', -300, 560, 24],
      ['lotus', 360, 600, 28],
      ['lotus', -520, 640, 30],
    ],
    lanterns: true,
  },
  BeautyGalaxyScene: {
    air: 'night',
    water: 'lake',
    horizon: 430,
    hills: 0.7,
    bright: [
      ['star', -360, 130, 26],
      ['star', -210, 200, 22],
      ['star', -60, 110, 30],
      ['star', 90, 190, 24],
      ['star', 240, 120, 28],
      ['star', 380, 220, 22],
      ['star', 480, 90, 26],
    ],
    things: [
      ['lotus', -420, 600, 28],
      ['lotus', 440, 620, 30],
    ],
  },
  NewRankingListScene: {
    air: 'day',
    goal: [0, 362],
    people: 18,
    back: [['archway', 0, 356, 170, 'gold'], ...pair('stele', 170, 360, 100), ...pair('stele', 280, 364, 84)],
    things: [...pair('pine', 520, 420, 210), ...pair('drum', 400, 420, 80)],
  },
  LeagueWarScene: {
    air: 'night',
    horizon: 268,
    hills: 1.1,
    side: 1,
    back: [...pair('tower', 400, 272, 44, 'plum'), ...pair('wall', 250, 272, 260, '#8A7A8A')],
    lanterns: true,
  },
  CreateRoleScene: {
    air: 'dusk',
    water: 'lake',
    horizon: 400,
    hills: 0.9,
    back: [
      ['bank', -400, 410, 260],
      ['bank', 350, 410, 330],
      ['tower', -400, 406, 70, 'grey'],
      ['willow', 420, 410, 140],
      ['house', 300, 408, 90],
    ],
    things: [
      ['boat', -260, 500, 150],
      ['lotus', 430, 610, 28],
    ],
    lanterns: true,
  },
};

/**
 * Gives back a function, so the hall is built when the scene is looked up. That function takes no
 * argument, which drops the night flag: these rooms look the same by day and by night.
 */
const room = (kind: string) => () => hall(kind);
/**
 * Works like `room`, but for battlefields: `field('arena')` ends in `battlefield('arena')`.
 */
const field = (kind: string) => () => battlefield(kind);

/** Scenes that share a kind of place with others. */
const SCENES: Record<string, (night: boolean) => Scenery> = {
  ChaseKillCommandScene: rooftops,
  MainScene: cityScenery,
  MainTarqScene: harbourScenery,
  // This scene and the next share one land, whatever the night flag says.
  PveMainScene: () => landScenery(4),
  PveMainTarqScene: () => landScenery(4),
  SecondScene: secondMapScenery,
  LogoScene: loadingScenery,
  PreloadScene: loadingScenery,
  ChangeScene: loadingScenery,
  GoToScene: loadingScenery,
  LoginScene: loginScenery,
  SelectZoneScene: loginScenery,
  PetMainScene: room('generals'),
  SchoolScene: cliffScenery,
  // The arrow keeps `night` from arriving as the builder's first argument. Entries that name their
  // builder directly do receive it.
  SchoolDispatchScene: () => roomScenery(),
  BeautyOwnScene: room('beauties'),
  BagScene: room('treasury'),
  BattleMarryGiftScene: room('wedding'),
  // Called without the night flag, unlike the meadow of the next entry.
  BattleMarryMainScene: () => squareScenery(),
  BattleMarryScene: meadowScenery,
  EquipScene: room('smithy'),
  FightScene: field('plain'),
  MutiFightScene: field('arena'),
  FightPlotScene: field('riverbank'),
  FightBeautyScene: field('garden'),
  MysteryShopScene: room('tavern'),
  // The builder takes a word in first place, so it cannot stand in the table by itself, where it
  // would be given `night`.
  DeckScene: () => deckScenery('bamboo'),
  FlyGledePlatformScene: kiteFieldScenery,
  WantedScene: room('recruit'),
  ShopScene: room('shop'),
  GhostValleyScene: () => valleyScenery(),
  DarkNightBattleFieldScene: plainScenery,
  HighLadderScene: ladderScenery,
  LeagueMainScene: leagueHallScenery,
  WorldBossScene: () => lairScenery(),
  KingPeakScene: kingsPeakScenery,
  CareerScene: room('throne'),
  PetSamsaraScene: room('clinic'),
  PrisonEnterScene: gateScenery,
  PrisonScene: () => towerScenery(),
  DivinationScene: room('oracle'),
  FairylandScene: islesScenery,
  FairylandIntruderScene: raidersScenery,
  SkinShopScene: room('wardrobe'),
  WarTempleScene: shrineScenery,
  ChampionshipsScene: fairScenery,
  // `theatreScenery` has a flag of its own. Named directly it would get `night` in that place, and
  // after dark this scene would ask for the same theatre as the next entry.
  ChampionshipsMasterScene: () => theatreScenery(),
  ChampionshipsLegendScene: () => theatreScenery(true),
  NightPeakScene: lampStageScenery,
  NightPeakEnterScene: peakScenery,
  SacrificialArrayScene: arrayScenery,
  SchoolBattleScene: debateScenery,
};

/** The scenery behind a scene of the game; a scene without one of its own gets a quiet battlefield by its name. */
export function sceneryFor(scene: string, night = false): Scenery {
  // This table goes first: a name put in both would never reach its entry in `VIEWS`, and
  // `sceneryNames` would list it twice.
  const own = SCENES[scene];
  if (own) return own(night);
  const view = VIEWS[scene];
  // The night flag plays no part here, since a view fixes its time of day in `air`.
  if (view) return outdoors(`view${scene}`, view);
  let sum = 0;
  // The remainder keeps the sum below 65521 however long the name is. For "ABCD" it goes 65, 2081,
  // 64578, and then 2001986, which leaves 36356.
  for (const letter of scene) sum = (sum * 31 + letter.charCodeAt(0)) % 65521;
  // The second remainder makes a valid index: with ten names, 36356 picks index 6. Adding or
  // moving names in `fieldNames` can therefore give these scenes another field.
  return battlefield(fieldNames[sum % fieldNames.length]);
}

/** Names of all scenes with a scenery chosen for them. */
export const sceneryNames = [...Object.keys(SCENES), ...Object.keys(VIEWS)];
