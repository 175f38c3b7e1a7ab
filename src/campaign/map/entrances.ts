import { openPlaces } from '../../battle/lineup/places';
import { type Entrance, enter } from '../../city/entrances';
import { getCommConfInt, getNumberValue, getTips } from '../../data/configdata';
import {
  getCurrentLv,
  getGuideValue,
  getPveCurrentLevelData,
  getServerErrorCodeMsg,
  getTravelGridEventList,
  getTravelGridLastEvent,
  isPveLvLimitActiveOpen,
  isRoadOver,
  setGuideValue,
} from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { getUserDb } from '../../data/userdata';
import type { Node } from '../../engine';
import * as proto from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { sceneOfEdition } from '../../shell/edition';
import { CommSkipSceneByName } from '../../shell/gates';
import { backScene, showScene } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import type { PanelOwner } from '../../shell/panelbase';
import { showToast } from '../../shell/toasts';
import { LevelKind } from '../level/fightlaunch';
import { hasLetters } from './errands';
import { CityClick } from './places';
import type { pvemainscene } from './pvemainscene';

const MAP = 'PveMainScene';

type MapWay = (map: pvemainscene, button: Node) => void;

/** Ways from the map; only the map itself takes them. */
const way = (go: MapWay, shown?: () => boolean): Entrance => ({ go: (map, button) => go(map as pvemainscene, button), shown });
/** Comes once the campaign is past a level of the common configuration. */
const from = (key: string, go: MapWay): Entrance => way(go, () => isPveLvLimitActiveOpen(key));
const panel =
  (path: string): MapWay =>
  (map) =>
    void openPanel(map, path);
const toCity: MapWay = (map) => map.controls.goTo(CityClick.Level);

/** The way to the generals opens with the second land; where the campaign is a list of chapters, with its third level. */
function hasCamp(): boolean {
  const { chapter, level } = getPveCurrentLevelData();
  return chapter > 2 || (chapter === 2 && (level > 2 || sceneOfEdition(MAP) === MAP));
}

/** Whoever goes alone has nothing to arrange, a beauty is won with words, and after the last level nobody waits any more. */
function hasOrder(): boolean {
  const { chapter, level } = getPveCurrentLevelData();
  if (isRoadOver()) return false;
  return openPlaces().open > 1 && getNumberValue('pvelevel', 1000 * chapter + level, 'lvl_type') !== LevelKind.Beauty;
}

/** They can't be settled without the player. */
const PLAYED: readonly number[] = [
  proto.TRAVEL_GRID_MYSTERY_BOX,
  proto.TRAVEL_GRID_BET_YOUR_LIFE,
  proto.TRAVEL_GRID_NEW_PIERCING_EYE,
  proto.TRAVEL_GRID_BOUNTY_HUNTER,
];

/** What the player has met on his way: the latest first, or all at once. */
const meet: MapWay = (map, button) => {
  const { boxes, encounters } = map;
  if (boxes.waiting) return showToast(getTips('plsmanagecurevent'));
  const events = getTravelGridEventList();
  const latest = getTravelGridLastEvent();
  const tellOfNobody = () => showToast(getServerErrorCodeMsg(proto.RET_TRAVEL_GRID_NO_EVENT));
  if (!events.length) return tellOfNobody();
  commonprefabmanager.removeClickGuide(button);
  setGuideValue(WAKE_GUIDE_KEY.GUIDE_EVENT_FIRST, true);
  const play = () => {
    if (!latest) return tellOfNobody();
    encounters.refreshBtnRemainEvent(events.length - 1);
    encounters.doEvent(latest);
  };
  const settles = events.length > 1 && events.some(({ iactualtype }) => !PLAYED.includes(iactualtype));
  if (!settles || !isPveLvLimitActiveOpen(proto.COMMCONF_TRAVEL_GRID_ONE_KEY_OPEN_MAP)) return play();
  const settleAll = () => encounters.reqTravelGridEvent(0, proto.TRAVEL_GRID_EVENT_ONE_KEY_DISPOSE);
  void commpanelmanager.showOkCancelPanel(map, getTips('travelonekeytip'), settleAll, {
    cancelText: getTips('onebyone'),
    onClose: (declined) => void (declined && play()),
  });
};

/** Ways from the campaign map, by the name of the button. */
export const entrances: Readonly<Record<string, Entrance>> = {
  closebtn: way(() => backScene()),
  maintaskbg: way((map) => map.showMainTaskPanel()),

  // Contests and travels
  rankbtn: from(proto.COMMCONF_PVE_RANK_OPEN_MAP, (map) => commpanelmanager.showRankPanel(map, proto.SCORE_RANK_PVE_PK)),
  challengebtn: way((map) => map.showPvechallengePanel(false)),
  secretbtn: way(
    (map) => map.showPvechallengePanel(true),
    () => getCommConfInt(proto.COMMCONF_LUBANMIJING_OPEN_LV) <= getCurrentLv(),
  ),
  btnGhostvalley: from(proto.COMMCONF_GHOST_VALLEY_OPEN_MAP, (map) => CommSkipSceneByName(map, 'GhostValleyScene', true)),
  btnRevenge: way(
    (map) => map.rivals.showPveRevengePanel(),
    () => Boolean(getUserDb('revengeList')?.length),
  ),

  // Beside them, one's friends and the light over the lands
  pai_2: way(
    (map) => commpanelmanager.showFriendPanel(map),
    // The city asks for them, and for others who might become some.
    () => getUserDb('friendHotDataList') !== null,
  ),
  // New players have enough to find out.
  btnMapColor: way(
    (map) => map.land.changeMapColor(),
    () => getPveCurrentLevelData().chapter > 2 && sceneOfEdition(MAP) === MAP,
  ),

  // The journey
  btnPet: way((map) => showScene('PetMainScene', { data: { wakeguide: map.guide.offlineguide } }), hasCamp),
  infobtn: way((map) => map.showIntelligencePanel(), hasLetters),
  rewardsysbtn: from(proto.COMMCONF_REWARD_SYSTEM_OPEN_MAP, (map) => commpanelmanager.showRewardSysPanel(map)),
  quickkillbtn: from(proto.COMMCONF_QUICK_KILL_OPEN_MAP, (map) => commpanelmanager.showQuickKillPanel(map)),
  levelpassawardbtn: from(proto.COMMCONF_PVE_AWARD_OPEN_MAP, (map) =>
    commpanelmanager.showLevelPassAwardPanel(map, proto.TASK_TYPE_PVE_PK),
  ),
  btnRemainEvent: from(proto.COMMCONF_TRAVEL_GRID_OPEN_MAP, meet),
  levelbg: way(panel('pve/pveawardpreviewpanel')),
  lookbtn: way((map) => map.controls.lookAtLevel(), hasOrder),
  btnchapters: way((map) => map.showPveChapterPanel()),
  btnAwardPreview: way(panel('pve/pveconfidantepanel')),

  // On the map itself
  commTip: way(toCity),
  beautyTip: way(toCity),
  bossTip: way(toCity),
  nextlamp: way(toCity),
  sitecitybuildbtn: way((map) => map.controls.goTo(CityClick.Site)),
};

export const press = (map: PanelOwner, button: Node): void => enter(map, button, entrances);

/** Points at the waiting events until the player has tapped them once. */
export const wantsEventHint = (): boolean =>
  getCurrentLv() <= WAKE_GUIDE_KEY.GUIDE_MAX_LV && !getGuideValue(WAKE_GUIDE_KEY.GUIDE_EVENT_FIRST);
