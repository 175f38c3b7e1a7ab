import { getCommConfInt, getTips } from '../../data/configdata';
import { PetSearchType } from '../../data/constants';
import { getCurrentLv, getSceneByID, isInLeague, setCurSearchUin } from '../../data/datamanager';
import { getUserDb, setUserDb } from '../../data/userdata';
import { Component, RichText } from '../../engine';
import { reqLeagueMine, reqLookShareInfo } from '../../net/requestprotocol';
import {
  COMMCONF_FLYING_KITE_OPEN_LV,
  RET_USER_NOT_IN_LEAGUE,
  SHARE_TYPE_BEAUTY,
  SHARE_TYPE_EQUIP,
  SHARE_TYPE_FLY,
  SHARE_TYPE_GENEAL,
  SHARE_TYPE_HONOR,
  type TShareInfo,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { viewLineUpTeam, zoneIDuin } from '../../shell/gamerules';
import { CommSkipScene } from '../../shell/gates';
import { getCanvas, getCurrentSceneScript, showScene } from '../../shell/navigation';
import { showToast } from '../../shell/toasts';

/** The hunt of the league, which only members may enter. */
const LEAGUE_HUNT = 24;

/** Opens the hunt. Players without a league are told so here; those who have just lost theirs are told elsewhere. */
function askForHunt(scene: string): void {
  const isMember = isInLeague();
  reqLeagueMine(() => showScene(scene), {
    onFail: ({ shresultid }) => shresultid === RET_USER_NOT_IN_LEAGUE && !isMember && showToast(getTips('notaddleaguetip')),
  });
}

/** The value of an attribute in the first tag of a text: `<on click="…" param="value">`; empty when there is none. */
export function parseRichText(text: string, tag: string, attribute: string): string {
  const [found] = new RegExp(`<${tag}[^>]*>`).exec(text) ?? [''];
  return new RegExp(`${attribute}="([^"]*)"`).exec(found)?.[1] ?? '';
}

type Owner = readonly [zone: number, uin: string];

/** What opens for a thing that somebody has shared. */
const openers: Readonly<Record<number, (thing: TShareInfo, owner: Owner) => void>> = {
  [SHARE_TYPE_GENEAL]: (_, [zone, uin]) => viewLineUpTeam(undefined, zone, uin),
  [SHARE_TYPE_BEAUTY]: ({ stbeautydb }) =>
    void (stbeautydb && commpanelmanager.showCommonBeautyInfoPanel(getCanvas(), stbeautydb)),
  [SHARE_TYPE_EQUIP]: ({ stequipmentdb }) => {
    const piece = { equipuid: stequipmentdb?.iuniqid ?? 0, petid: 1, searchtype: PetSearchType.Search_Other };
    void commpanelmanager.showCommonEquipInfoPanel(getCanvas(), piece);
  },
  [SHARE_TYPE_HONOR]: ({ sttaskdetail }) => void commpanelmanager.showCareerSharePanel(getCanvas(), sttaskdetail),
  [SHARE_TYPE_FLY]: ({ stflyingkiteinfo }) => {
    const level = getCommConfInt(COMMCONF_FLYING_KITE_OPEN_LV);
    if (getCurrentLv() < level) return showToast(getTips('limitlvopen', level));
    setUserDb('flyingKiteInfo', stflyingkiteinfo);
    showScene('DeckScene');
  },
};

/** Follows the links that the server writes into chat lines; it belongs on the same node as the rich text. */
export class richtextparser extends Component {
  override onLoad(): void {
    this.getComponent(RichText)!.onLink = (handler) => {
      if (handler === 'hyperlinkjump') this.hyperlinkjump();
    };
  }

  /** A line has one link; of several the first counts. */
  hyperlinkjump(): void {
    const value = parseRichText(this.getComponent(RichText)!.text, 'on', 'param');
    if (value) this.executeParam(value);
  }

  /** `value` is "zone_account_…" for something that a player has shared, or else the number of a scene. */
  executeParam(value: string): void {
    if (value.includes('_')) return this.look(value);
    const scene = Number.parseInt(value, 10);
    const name = getSceneByID(scene);
    if (scene === LEAGUE_HUNT) askForHunt(name);
    else if (name) CommSkipScene(getCurrentSceneScript(), scene, true);
  }
  private look(value: string): void {
    const [zone, uin] = value.split('_');
    const owner: Owner = [Number.parseInt(zone, 10), uin];
    const key = zoneIDuin(...owner);
    if (!key || Number.isNaN(owner[0])) return;
    setCurSearchUin(key);
    reqLookShareInfo(value, () => {
      const reply = getUserDb('TLookShareInfoParamOut');
      if (reply?.stshareinfo) openers[reply.isharetype]?.(reply.stshareinfo, owner);
    });
  }
}
