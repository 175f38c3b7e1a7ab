import { recordEnterDuelMarry } from '../../contests/tournament/tournament.dots';
import { getCommConfInt, getConfDb, getTips } from '../../data/configdata';
import { getCurrentLv, getZoneID, isPveLvLimitActiveOpen, setGuideValue } from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import type { SceneSkip } from '../../data/sceneskip';
import type { Node } from '../../engine';
import { ask } from '../../net/ask';
import * as proto from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { CommSkipSceneByName, getSceneSkipIsOpen } from '../../shell/gates';
import { backScene } from '../../shell/navigation';
import type { PanelOwner } from '../../shell/panelbase';
import type { SceneRequest } from '../../shell/shell';
import { showToast } from '../../shell/toasts';

type Way = (map: PanelOwner, button: Node) => void;

/** A place on the second map. */
interface Place {
  readonly go: Way;
  /** What its name tag says. */
  readonly tip?: string;
  /** The level written on the tag stands under this key of the common configuration. */
  readonly level?: string;
  /** Until then it has no tag at all. */
  readonly known?: () => boolean;
}

/** The way itself tells why it is closed. */
const to =
  (scene: (typeof SceneSkip)[number], request?: SceneRequest): Way =>
  (map) =>
    CommSkipSceneByName(map, scene, true, request);

/** Players of these levels are shown the way to the valley once it lets them in, until they have found it. */
export const seeksValley = (): boolean => {
  const level = getCurrentLv();
  const isOld = level >= getCommConfInt(proto.COMMCONF_GHOST_VALLEY_OPEN_LVL) && level <= WAKE_GUIDE_KEY.GUIDE_MAX_LV;
  return isOld && isPveLvLimitActiveOpen(proto.COMMCONF_GHOST_VALLEY_OPEN_MAP);
};
const valley: Way = (map, button) => {
  if (seeksValley()) setGuideValue(WAKE_GUIDE_KEY.GUIDE_GHOST_VALLEY_FIRST, true);
  commonprefabmanager.removeClickGuide(button);
  to('GhostValleyScene')(map, button);
};

const HIGH_LADDER = 40;
/** The ladder opens once the server has told the player's place on it. */
const highLadder: Way = (map, button) => {
  const zones = getConfDb('mCrossLadderListCF');
  if (!zones) return showToast(`${getTips('configerrorcode')}mCrossLadderListCF`);
  if (!(getZoneID() in zones)) return showToast(getTips('temporarynotopen'));
  if (!getSceneSkipIsOpen(HIGH_LADDER, true)) return;
  ask(proto.ParamWrapper_SORP.CMD_CROSS_LADDER_INFO, {}, () => to('HighLadderScene')(map, button));
};

const tournament: Way = (map, button) => {
  recordEnterDuelMarry();
  to('BattleMarryMainScene')(map, button);
};

/** By the name of the button. */
export const places: Readonly<Record<string, Place>> = {
  kulutou: { tip: 'ghostvalley', known: () => isPveLvLimitActiveOpen(proto.COMMCONF_GHOST_VALLEY_OPEN_MAP), go: valley },
  yunwushan: { tip: 'penglaisecret', level: proto.COMMCONF_FAIRYLAND_OPEN_LVL, go: to('FairylandScene') },
  xiuluochang: { tip: 'championships', level: proto.COMMCONF_CHAMPIONSHIPS_OPEN_LVL, go: to('ChampionshipsScene') },
  btnhighladder: { tip: 'highladdertitle', level: proto.COMMCONF_CROSS_LADDER_OPEN_LVL, go: highLadder },
  btnFeiYuan: { tip: 'flygledeplatform', level: proto.COMMCONF_FLYING_KITE_OPEN_LV, go: to('FlyGledePlatformScene') },
  zhujianchi: { tip: 'darknightbattlefield', level: proto.COMMCONF_CAVE_SPRING_OPEN_LV, go: to('DarkNightBattleFieldScene') },
  jianyubtn: { tip: 'prison', level: proto.COMMCONF_PRISON_OPEN_LVL, go: to('PrisonEnterScene') },
  btnMarryPVP: { tip: 'pktournament', level: proto.COMMCONF_PK_TOURNAMENT_OPEN_LV, go: tournament },
  btnwartemple: { tip: 'wartemple', level: proto.COMMCONF_TEMPLE_OPEN_LVL, go: to('WarTempleScene') },
  // Carries its name on a board of its own.
  lundaobtn: { go: to('SchoolBattleScene', { fromscene: 'SchoolScene' }) },
  closebtn: { go: () => backScene(true) },
};

export const isSomePlaceOpen = (): boolean =>
  Object.values(places).some(({ level, known }) => known?.() || (level && getCurrentLv() >= getCommConfInt(level)));
