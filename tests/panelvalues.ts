/*
 * Supplies what panels must be given before they can open outside their usual place in the game. A
 * test looks up the panel's path, calls the function found there and spreads the result into the
 * arguments for opening. Because the entries are functions, the player's helmets and generals are
 * read only then, when a game is already running; `panelOwner` is meant to be copied onto the
 * scene's script beforehand.
 */
import { layersAround, towers } from '../src/contests/ghostvalley/towers';
import { getItemCF } from '../src/data/configdata';
import { ATT_TYPE, EQUIP_TRANS_TYPE } from '../src/data/constants';
import { getEquipByPos, ownGenerals } from '../src/data/datamanager';
import {
  create,
  EQUIPPOSTYPE_HELMET,
  ITEMID_MONEY,
  LEAGUE_NORMAL_PLAYER,
  PK_RET_WIN,
  TPkTournamentMatchPlayerDbSchema,
} from '../src/proto';

/**
 * Picked once on import, unlike the layer below, which is worked out anew at each call.
 */
const tower = towers[ATT_TYPE.ATT_ALL];
const layer = () => layersAround(tower)!.layers[0];
/** Two of the player's helmets. */
const helmets = () => Object.values(getEquipByPos(EQUIPPOSTYPE_HELMET)!).slice(0, 2);
/**
 * Two panels get this very array, so a panel that changed it would change it for the other, too.
 */
const awards = [{ iawardid: ITEMID_MONEY, iawardnums: 500 }];
/**
 * The nomination panel gets a copy of this with `operatetype` added.
 */
const member = { zoneid: 1, uin: '1', namestr: '阿盏' };
/**
 * The same person under the field names of the tournament's messages; he stands on both sides of
 * the match.
 */
const fighter = { stplayer: { izoneid: 1, suid: '1', snick: '阿盏' } };

/** Methods of the bag's and the valley's scenes, which their panels call. */
export const panelOwner = { sortPlace: () => ({ x: 0, y: -250 }), showPveLinePanel: () => {} };

/** Values that some panels need to open. The player must have two helmets in store for them, nothing else. */
export const panelValues: Readonly<Record<string, () => unknown[]>> = {
  'bag/itemcomposepanel': () => [getItemCF(80001)],
  'bag/itemsellpanel': () => [{ itemCF: getItemCF(80001) }],
  'bag/itemsortmenu': () => [0],
  'common/commawardrandompanel': () => [getItemCF(1111)],
  'common/commonequipcomparepanel': () => helmets().map(({ iuniqid }) => ({ equipuid: iuniqid, petid: 1 })),
  'beauty/beautyintroducepanel': () => [30001, true],
  'common/communlockpanel': () => [[1]],
  'duelmarry/myquizpanel': () => [create(TPkTournamentMatchPlayerDbSchema, { stiniplayer: fighter, stpasplayer: fighter }), 1],
  'duelmarry/redpacket': () => [awards],
  'equip/equipupgradetipspanel': () => [...helmets(), EQUIP_TRANS_TYPE.STAR],
  'ghostvalley/ghostvalleyfirstdownpanel': () => [1, tower],
  'ghostvalley/ghostvalleylevelinfopanel': () => [layer(), tower],
  'league/leaguebossskilllistpanel': () => [[{ id: 1, level: 1 }]],
  'league/leaguecommonpanel': () => [{ isLeagueCreate: true }],
  'league/leaguenominate': () => [{ ...member, operatetype: LEAGUE_NORMAL_PLAYER }],
  'league/leaguesetmessagepanel': () => [{ isDeclaration: true }],
  'league/leaguetaskawardpanel': () => [{ skillitemnum: 3, storeitemnum: 3, buildingnum: 5, awardid: 0, awardnum: 500 }],
  'nightpeak/nightpeakresult': () => [{ ipkret: PK_RET_WIN, igradelvlold: 1, igradelvlnew: 2, ioldlvlstar: 3, inewlvlstar: 1 }],
  'pet/upgradedespanel': () => [ownGenerals()[0].igeneralinsid],
  'pve/pvebeautypanel': () => [{ mapid: 1, levelid: 1, plotid: 1 }],
  'pve/pveidleawardpanel': () => [awards],
  'pve/pveintelligencegetpanel': () => [false, false, { title: '旧信', grid_desc: '灯还亮着。' }],
  'pve/pvemaintarqpanel': () => [1],
};
