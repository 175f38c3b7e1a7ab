import * as datamanager from '../data/datamanager';
import { evnconf } from '../data/evnconf';
import { CK_SDK_USER_EVENT, SDK_PLATFORM } from '../data/platforms';
import { ITEMID_SHELL_MONEY } from '../proto';
import { sdkhelper } from './sdkhelper';

/** What the channel is told about the player. */

const P = SDK_PLATFORM;
/** `ext` by the kind of the report. */
const EXT: Record<number, number> = { 0: 1, 1: 3, 3: 2 };

/** What single channels want to know beside the role itself. */
function channelFields(kind: number, isNew: boolean): Record<string, string | number> {
  const platform = evnconf.platformid;
  const [vip, fresh] = [datamanager.getVip(), isNew ? 1 : 0];
  if ((platform === P.XIAOMI_ANDROID && kind === 0) || platform === P.QIHOO_ANDROID || platform === P.QUICK_ANDROID) {
    return {
      userVipLevel: vip,
      leagueName: datamanager.getLeagueSelfDataDB()?.stleaguedata?.ileagueid ?? 0,
      userMoney: datamanager.getItemCount(ITEMID_SHELL_MONEY),
    };
  }
  if (platform === P.M4399_WEB && kind === 0) return { isVip: vip > 0 ? 1 : 0, isNew: fresh };
  if ((platform === P.QIANGUO_ANDROID || platform === P.YAYAWAN_ANDROID) && kind in EXT) return { ext: EXT[kind] };
  const power = () => datamanager.getTotalBattlePower();
  if (platform === P.SDW_WEB) return { new: fresh, gameType: '角色扮演', vip, power: power() };
  if (platform === P.M3TANG_WEB) return { fightvalue: power(), isNew: fresh };
  return {};
}

/** Kinds: 0 entered the game, 1 level up, 2 guide finished, 3 role created, 10 level 10, 20 or 30 reached. */
export function uploadPlayInfo(kind: number, isNew = false): void {
  const zone = datamanager.getZoneID();
  sdkhelper.jniSdkDoCustomAction(kind, {
    roleId: datamanager.getUin(),
    roleName: datamanager.getNick() || ' ',
    roleLevel: datamanager.getCurrentLv(),
    zoneId: zone,
    zoneName: datamanager.getZoneName(zone),
    regTime: datamanager.getProfileDb()?.icreateroletime ?? 0,
    ...channelFields(kind, isNew),
  });
}

/** Milestones of the campaign that the channel counts. */
export function pvePassLevelEvent(mapId: number, level: number): void {
  const event = level === 1 && (CK_SDK_USER_EVENT as Record<string, string>)[`P${mapId}_1`];
  if (event) sdkhelper.jniSdkPostUserDefinedEvent(event);
}
export const openStoreEvent = (): void => sdkhelper.jniSdkOpenStore();
