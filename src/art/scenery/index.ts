import { landScenery } from '../lands';
import { secondMapScenery } from '../secondmap';
import { cityScenery } from './city';
import { loadingScenery, loginScenery } from './front';
import { hall, hallNames } from './halls';
import { harbourScenery } from './harbour';
import { battlefield, fieldNames, fieldOfChapter, type Outdoors, outdoors } from './outdoors';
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
  DarkNightBattleFieldScene: {
    air: 'night',
    hills: 1.1,
    back: [
      ['tent', -300, 346, 80, '#4A4A6A'],
      ['tent', 300, 346, 80, '#6A3A3A'],
      ['stele', 0, 352, 80],
    ],
    things: [...pair('flag', 420, 400, 120, '#33305A'), ...pair('rock', 580, 420, 120), ['ring', 0, 500, 420]],
  },
  BattleMarryScene: {
    air: 'dawn',
    back: [['tower', 0, 366, 96, 'red'], ...pair('inn', 330, 356, 100, 'plum')],
    things: [...pair('plum', 520, 420, 210), ...pair('drum', 300, 420, 90), ['stage', 0, 470, 420]],
    lanterns: true,
  },
  BattleMarryMainScene: {
    air: 'dusk',
    back: [['tower', 0, 366, 90, 'plum'], ...pair('house', 250, 352, 90, 'red')],
    things: [...pair('lamppost', 360, 424, 90), ...pair('plum', 540, 430, 210)],
    lanterns: true,
  },
  ChaseKillCommandScene: {
    air: 'night',
    hills: 0.9,
    water: 'river',
    back: [
      ['tower', 210, 342, 70, 'grey'],
      ['house', -260, 342, 80],
      ['house', -410, 346, 90],
    ],
    things: [...pair('willow', 590, 420, 210), ['lamppost', -330, 460, 90]],
  },
  FlyGledePlatformScene: {
    air: 'day',
    hills: 1,
    back: [
      ['kite', -380, 150, 50],
      ['kite', -120, 100, 34, '#E0AA3E'],
      ['kite', 200, 140, 56, '#3E8FA0'],
      ['kite', 430, 90, 36, '#8A4A86'],
      ['house', 350, 348, 90, 'green'],
    ],
    things: [...pair('willow', 590, 410, 180), ['stage', 0, 480, 480, '#2F7F6C']],
  },
  FairylandScene: {
    air: 'dawn',
    water: 'clouds',
    horizon: 420,
    hills: 0,
    back: [
      ['isle', 0, 330, 380, 'gold'],
      ['isle', -400, 250, 260],
      ['isle', 410, 270, 270, 'plum'],
      ['isle', -190, 130, 90, 'bare'],
      ['isle', 220, 120, 100, 'bare'],
      ['isle', 640, 150, 120, 'bare'],
      ['isle', -650, 140, 130, 'bare'],
    ],
  },
  FairylandIntruderScene: {
    air: 'dusk',
    water: 'clouds',
    horizon: 430,
    hills: 0,
    back: [
      ['isle', 0, 350, 520, 'red'],
      ['isle', -460, 210, 170, 'bare'],
      ['isle', 470, 200, 180, 'bare'],
    ],
  },
  KingPeakScene: {
    air: 'amber',
    water: 'clouds',
    horizon: 470,
    hills: 1.5,
    back: [['isle', 0, 400, 460, 'gold'], ...pair('standlamp', 180, 406, 70)],
  },
  HighLadderScene: {
    air: 'day',
    water: 'clouds',
    horizon: 450,
    hills: 1.2,
    back: [
      ['archway', 0, 250, 110, 'gold'],
      ['archway', -120, 330, 130, 'blue'],
      ['archway', 90, 430, 160, 'red'],
      ['cloud', 0, 262, 200],
      ['cloud', -120, 346, 230],
      ['cloud', 90, 450, 280],
    ],
  },
  WorldBossScene: {
    air: 'ember',
    hills: 1.2,
    back: [...pair('wall', 320, 350, 300, '#6A5A54'), ...pair('fire', 180, 356, 50), ['tower', -440, 348, 50, 'grey']],
    things: [...pair('rock', 560, 420, 150, '#5A4A4A'), ...pair('drum', 420, 420, 90), ['ring', 0, 506, 520, '#E8A860']],
  },
  ChampionshipsScene: {
    air: 'amber',
    back: [['palace', 0, 364, 130], ...pair('flag', 180, 366, 110), ...pair('inn', 360, 358, 100, 'blue')],
    things: [...pair('drum', 480, 430, 120), ...pair('flag', 610, 440, 160, '#3E7FA8'), ['stage', 0, 476, 480]],
  },
  ChampionshipsMasterScene: {
    air: 'dusk',
    back: [['palace', 0, 364, 140, 'blue'], ...pair('flag', 190, 366, 120, '#2F6FA0'), ...pair('standlamp', 300, 366, 90)],
    things: [...pair('drum', 480, 430, 120), ['stage', 0, 476, 500, '#2F5F8A'], ...pair('pine', 620, 420, 200)],
    lanterns: true,
  },
  ChampionshipsLegendScene: {
    air: 'night',
    back: [['palace', 0, 364, 160], ...pair('flag', 210, 366, 130, '#8A4A86'), ...pair('inn', 400, 362, 110, 'plum')],
    things: [...pair('lamppost', 440, 430, 110), ['stage', 0, 476, 520, '#6E3A78'], ...pair('pine', 620, 420, 200)],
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
    air: 'dusk',
    back: [
      ['wall', -330, 352, 300],
      ['wall', 330, 352, 300],
      ['tower', -430, 348, 54, 'blue'],
      ['tower', 430, 348, 54, 'red'],
      ...pair('tent', 160, 356, 60, '#B8402C'),
    ],
    things: [...pair('flag', 560, 430, 170, '#2F6FA0'), ...pair('standlamp', 420, 420, 90)],
    lanterns: true,
  },
  SchoolBattleScene: {
    air: 'fog',
    hills: 1.4,
    back: [['archway', 0, 350, 140, 'teal'], ...pair('house', 240, 352, 90, 'teal'), ...pair('standlamp', 120, 360, 70)],
    things: [...pair('bamboo', 540, 420, 240), ...pair('drum', 420, 424, 90), ['ring', 0, 506, 460]],
  },
  PrisonEnterScene: {
    air: 'night',
    hills: 1.2,
    water: 'river',
    back: [['tower', 0, 346, 110, 'grey'], ...pair('wall', 270, 346, 320)],
    things: [...pair('cage', 420, 440, 90), ...pair('standlamp', 300, 430, 90), ...pair('willow', 610, 430, 200)],
  },
  NightPeakEnterScene: {
    air: 'night',
    hills: 1.4,
    back: [['archway', 0, 354, 150, 'plum'], ...pair('standlamp', 150, 360, 84), ...pair('house', 330, 352, 100, 'red')],
    things: [...pair('lamppost', 440, 430, 110), ...pair('pine', 610, 420, 200)],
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
  SchoolScene: room('library'),
  SchoolDispatchScene: field('cliff'),
  BeautyOwnScene: room('beauties'),
  BagScene: room('treasury'),
  BattleMarryGiftScene: room('wedding'),
  EquipScene: room('smithy'),
  FightScene: field('plain'),
  MutiFightScene: field('arena'),
  FightPlotScene: field('riverbank'),
  FightBeautyScene: field('garden'),
  MysteryShopScene: room('tavern'),
  DeckScene: room('recruit'),
  WantedScene: room('recruit'),
  ShopScene: room('shop'),
  GhostValleyScene: field('valley'),
  CareerScene: room('throne'),
  PetSamsaraScene: room('clinic'),
  PrisonScene: room('prison'),
  DivinationScene: room('oracle'),
  SkinShopScene: room('wardrobe'),
  WarTempleScene: room('shrine'),
  NightPeakScene: field('lanternstreet'),
  SacrificialArrayScene: room('array'),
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
