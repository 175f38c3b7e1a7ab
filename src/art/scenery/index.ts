import { arrayScenery } from '../array';
import { plainScenery } from '../battlefield/plain';
import { debateScenery } from '../debate/scenery';
import { islesScenery, raidersScenery } from '../fairyland/scenery';
import { valleyScenery } from '../ghostvalley/valley';
import { ladderScenery } from '../highladder/ladder';
import { kingsPeakScenery } from '../kingspeak/mountain';
import { deckScenery, kiteFieldScenery } from '../kites/scenery';
import { landScenery } from '../lands';
import { lampStageScenery, peakScenery } from '../nightpeak/scenery';
import { gateScenery } from '../prison/gate';
import { towerScenery } from '../prison/tower';
import { cliffScenery, yardScenery } from '../schools';
import { secondMapScenery } from '../secondmap';
import { shrineScenery } from '../temple/shrine';
import { squareScenery } from '../tournament/scenery';
import { lairScenery } from '../worldboss/lair';
import { cityScenery } from './city';
import { loadingScenery, loginScenery } from './front';
import { hall, hallNames } from './halls';
import { harbourScenery } from './harbour';
import { battlefield, fieldNames, fieldOfChapter, type Outdoors, outdoors } from './outdoors';
import { rooftops } from './rooftops';
import type { Scenery } from './stage';
import { pair } from './things';

export type { Drift, Scenery, SceneryLayer } from './stage';
export { flat, joined } from './stage';
export { battlefield, cityScenery, fieldNames, fieldOfChapter, hall, hallNames, harbourScenery, loadingScenery, loginScenery };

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
  BattleMarryScene: {
    air: 'dawn',
    back: [['tower', 0, 366, 96, 'red'], ...pair('inn', 330, 356, 100, 'plum')],
    things: [...pair('plum', 520, 420, 210), ...pair('drum', 300, 420, 90), ['stage', 0, 470, 420]],
    lanterns: true,
  },
  ChampionshipsScene: {
    air: 'dawn',
    horizon: 214,
    hills: 0.7,
    back: [
      ['pine', -250, 228, 44],
      ['pine', 560, 228, 40],
    ],
  },
  ChampionshipsMasterScene: {
    air: 'dusk',
    back: [['palace', 0, 352, 128, 'blue'], ...pair('flag', 170, 366, 120, '#2F6FA0'), ...pair('drum', 250, 374, 70)],
    things: [
      ['stage', 0, 400, 330, '#2F5F8A'],
      ...pair('stage', 350, 440, 340, '#2F5F8A'),
      ...pair('pine', 600, 420, 200),
      ...pair('lamppost', 205, 470, 90),
    ],
    lanterns: true,
  },
  ChampionshipsLegendScene: {
    air: 'night',
    horizon: 300,
    back: [['palace', 0, 318, 210], ...pair('inn', 300, 314, 120, 'plum'), ...pair('tower', 480, 312, 44, 'red')],
    things: [...pair('flag', 405, 372, 130, '#8A4A86'), ...pair('lamppost', 560, 392, 110)],
    lanterns: true,
  },
  NewRankingListScene: {
    air: 'day',
    back: [['archway', 0, 356, 170, 'gold'], ...pair('stele', 170, 360, 100), ...pair('stele', 280, 364, 84)],
    things: [...pair('pine', 520, 420, 210), ...pair('drum', 400, 420, 80)],
  },
  LeagueMainScene: {
    air: 'dusk',
    horizon: 268,
    hills: 0.8,
    side: 1,
    back: [...pair('wall', 480, 276, 300, '#8A6A5A'), ...pair('plum', 330, 290, 130)],
    things: [
      ['palace', 0, 326, 200],
      ['inn', -330, 372, 128, 'blue'],
      ['house', 335, 376, 150, 'teal'],
      ['stele', 282, 384, 58],
      ['stele', 392, 384, 58],
      ['inn', -500, 520, 120, 'red'],
      ['tower', 505, 512, 74, 'plum'],
      ['standlamp', 0, 470, 130],
      ['tent', -230, 606, 96, '#B8402C'],
      ['flag', -330, 606, 130],
      ['flag', -130, 606, 130, '#2F6FA0'],
      ['archway', 240, 610, 120, 'grey'],
      ...pair('lamppost', 120, 420, 90),
    ],
    lanterns: true,
    places: {
      议灯厅: { x: 0, y: 20 },
      任务厅: { x: -330, y: -26 },
      演武墙: { x: 336, y: -30 },
      联盟商城: { x: -500, y: -174 },
      追影堂: { x: 505, y: -166 },
      联盟战: { x: -230, y: -256 },
      灯冢: { x: 240, y: -262 },
      灯: { x: 0, y: -30 },
    },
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

const room = (kind: string) => () => hall(kind);
const field = (kind: string) => () => battlefield(kind);

/** Scenes that share a kind of place with others. */
const SCENES: Record<string, (night: boolean) => Scenery> = {
  ChaseKillCommandScene: rooftops,
  MainScene: cityScenery,
  MainTarqScene: harbourScenery,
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
  SchoolDispatchScene: () => yardScenery(1, 1),
  BeautyOwnScene: room('beauties'),
  BagScene: room('treasury'),
  BattleMarryGiftScene: room('wedding'),
  BattleMarryMainScene: squareScenery,
  EquipScene: room('smithy'),
  FightScene: field('plain'),
  MutiFightScene: field('arena'),
  FightPlotScene: field('riverbank'),
  FightBeautyScene: field('garden'),
  MysteryShopScene: room('tavern'),
  DeckScene: () => deckScenery('bamboo'),
  FlyGledePlatformScene: kiteFieldScenery,
  WantedScene: room('recruit'),
  ShopScene: room('shop'),
  GhostValleyScene: () => valleyScenery(),
  DarkNightBattleFieldScene: plainScenery,
  HighLadderScene: ladderScenery,
  WorldBossScene: lairScenery,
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
  NightPeakScene: lampStageScenery,
  NightPeakEnterScene: peakScenery,
  SacrificialArrayScene: arrayScenery,
  SchoolBattleScene: debateScenery,
};

/** The scenery behind a scene of the game; a scene without one of its own gets a quiet battlefield by its name. */
export function sceneryFor(scene: string, night = false): Scenery {
  const own = SCENES[scene];
  if (own) return own(night);
  const view = VIEWS[scene];
  if (view) return outdoors(`view${scene}`, view);
  let sum = 0;
  for (const letter of scene) sum = (sum * 31 + letter.charCodeAt(0)) % 65521;
  return battlefield(fieldNames[sum % fieldNames.length]);
}

/** Names of all scenes with a scenery chosen for them. */
export const sceneryNames = [...Object.keys(SCENES), ...Object.keys(VIEWS)];
