/*
 * Takes the server's answers to campaign commands and brings the player's data up to date.
 * Handlers copy named fields into the profile, the chapters or the user data, keep fight reports
 * and awards for the panels that show them, and pass on the general notification of changes that
 * comes with an answer. The order within a handler matters where values are compared before and
 * after, or where a chapter must exist before its level is stored.
 */
import { getCommConf } from '../data/configdata';
import {
  getBeautyDb,
  getBountyHunterUpgradeDb,
  getCurrentLv,
  getItemCount,
  getProfileDb,
  getPveChapterInfo,
  getPveData,
  getSchoolEvent,
  mirror,
} from '../data/datamanager';
import { postEvent } from '../data/notification';
import { getUserDb, setUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import { handler, keepAwards, keepReport, keeps, notifyAndAward, parseDataNotifyOnly, take } from '../net/reply';
import {
  COMMCONF_TRAVEL_GRID_BOUNTY_HUNTER_UPGRADE,
  ParamWrapper_SORP as cmd,
  create,
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_LVL_EXP_EQUIPMENT,
  ITEMID_MONEY,
  ITEMID_REWARD_POINTS,
  PK_RET_WIN,
  PVE_NORMAL,
  RET_INVALIDPARAM,
  RET_OK,
  RET_TRAVEL_GRID_BOX_OVER_TIME,
  RET_TRAVEL_GRID_NO_CF,
  RET_TRAVEL_GRID_NO_EVENT,
  RET_TRAVEL_GRID_NO_THIS_EVENT,
  type TPveIdleDb,
  type TPveLvlOut,
  type TPveMapDb,
  TPveMapDbSchema,
} from '../proto';
import { pvePassLevelEvent } from '../shell/reports';
import { keepSheet } from './map/sheets';
import { settle } from './tidings';

/**
 * A new chapter starts at level 1 and takes the place of whatever was held under that number.
 * Without campaign data for the present pvetype it is still returned, but is stored nowhere.
 */
function openChapter(map: number): TPveMapDb {
  const chapter = create(TPveMapDbSchema, { imaxlvl: 1 });
  const campaign = getPveData(mirror.pvetype);
  if (campaign) campaign.mpvemapdb[map] = chapter;
  mirror.bOpenNewmap = true;
  return chapter;
}

/**
 * Levels count from 1, the list from 0. With four levels held, ilvl 5 is appended at index 4,
 * while ilvl 3 updates index 2. An ilvl of 0 finds nothing at index -1 and changes nothing.
 */
function storeLevel(chapter: TPveMapDb, { ilvl, stpvelvldb: level }: TPveLvlOut): void {
  if (!level) return;
  const held = chapter.vpvelvldb[ilvl - 1];
  if (ilvl > chapter.vpvelvldb.length) chapter.vpvelvldb.push(level);
  else if (held) {
    // The stars are left out of this copy because they follow a rule of their own below.
    take(held, level, 'itimes', 'irefreshtimes', 'iregularcount', 'iregularget', 'vplotaward');
    // A worse repeat doesn't cost stars: 3 held and 2 in the answer leave 3.
    held.istarlvl = Math.max(held.istarlvl, level.istarlvl);
  }
}

/** A refused fight still tells how far the chapter has come; a client that lost count catches up. */
function correctChapter({ imapid, imaxlvl, imaxboss }: TPveLvlOut): void {
  // Numbers count from 1, so a zero means that the answer says nothing of a chapter.
  if (imapid < 1 || imaxlvl < 1) return;
  const chapter = getPveChapterInfo(mirror.pvetype, imapid);
  if (chapter) Object.assign(chapter, { imaxlvl, imaxboss });
  else openChapter(imapid);
}

export const parseResponsePveFight = handler(
  cmd.CMD_PK_PVE_LVL,
  (reply, code) => {
    const result = reply.stpvelvlout;
    // A refusal ends here: apart from the chapter's progress nothing is stored, no report is kept
    // and nothing is settled.
    if (code !== RET_OK) return result && correctChapter(result);
    if (result) {
      // The first fight in a chapter that isn't held yet opens it. With an imapid of 0 there is no
      // chapter, and the level is skipped.
      const chapter = getPveChapterInfo(mirror.pvetype, result.imapid) ?? (result.imapid > 0 && openChapter(result.imapid));
      if (chapter) {
        take(chapter, result, 'imaxlvl', 'istar', 'imaxboss');
        storeLevel(chapter, result);
      }
      // The date is kept with the normal campaign, whatever pvetype the fight belonged to.
      take(getPveData(PVE_NORMAL), result, 'ilastpvedate');
      if (result.iopenmapid > 0) openChapter(result.iopenmapid);
      getSchoolEvent()?.push(...result.vtriggersectevent);
      if (result.vtriggersectevent.length) keepSheet('schools/schooleventtipspanel');
    }
    setUserDb('pveLevelOut', result);
    keepReport(reply.stpkreport);
    parseDataNotifyOnly(reply);
    settle(reply.stpkreport?.shpkret);
    // Passing a level is reported for a victory only; a lost fight also arrives with RET_OK.
    if (result && reply.stpkreport?.shpkret === PK_RET_WIN) pvePassLevelEvent(result.imapid, result.ilvl);
  },
  [RET_INVALIDPARAM],
);

export const parseResponseTravelGridEvent = handler(
  cmd.CMD_TRAVEL_GRID_EVENT,
  (reply) => {
    const favor = reply.stbeautyfavor;
    keepAwards(reply);
    keepReport(reply.stpkreport);
    setUserDb('beautyFavorDB', favor);
    // The beauty's own entry is updated as well, so that her favor agrees with what the answer
    // tells.
    if (favor) take(getBeautyDb(favor.ibeautyid), favor, 'ifavor');
    take(getProfileDb(), reply, 'stgentypedb');
    parseDataNotifyOnly(reply);
  },
  [RET_TRAVEL_GRID_NO_EVENT, RET_TRAVEL_GRID_NO_THIS_EVENT, RET_TRAVEL_GRID_NO_CF, RET_TRAVEL_GRID_BOX_OVER_TIME],
);

export const parseResponseTravelGrid = handler(cmd.CMD_TRAVEL_GRID, (reply) => {
  keepAwards(reply);
  setUserDb('treasureMove', reply.sttreasuremove);
  take(getProfileDb(), reply, 'stgentypedb', 'sttravelbossdb');
  parseDataNotifyOnly(reply);
});

export const parsePesponsePKPlayer = handler(cmd.CMD_PVE_PK_PLAYER, (reply) => {
  setUserDb('pveRandPlayerDB', reply.stpveranddb);
  keepReport(reply.stpkreport);
  notifyAndAward(reply);
});

export const parsePesponsePkBoss = handler(cmd.CMD_PK_TRAVEL_BOSS, (reply) => {
  keepReport(reply.stpkreport);
  keepAwards(reply);
  take(getProfileDb(), reply, 'sttravelbossdb');
  parseDataNotifyOnly(reply);
});

/** Tells how many tries are left, also whoever has left meanwhile and come back before the answer. */
const countTries = (): void => postEvent(userEvent.refreshactivitycontent);

/**
 * Report and awards are kept only on success, but the notification and the count of tries follow a
 * refusal too.
 */
export const parseResponseChallengeFBResult = handler(
  cmd.CMD_INSTANCE_CHALLENGE,
  (reply, code) => {
    if (code === RET_OK) {
      keepReport(reply.stpkreport);
      keepAwards(reply);
    }
    parseDataNotifyOnly(reply);
    countTries();
  },
  [RET_INVALIDPARAM],
);
export const sweepInstance = handler(cmd.CMD_INSTANCE_SWEEP, (reply) => {
  notifyAndAward(reply);
  countTries();
});

/** What idle awards raise, in the order of their panel. */
const resources = (): number[] => [
  getItemCount(ITEMID_MONEY),
  getProfileDb()?.iexp ?? 0,
  getItemCount(ITEMID_GENERAL_EXP_STUFF),
  getItemCount(ITEMID_LVL_EXP_EQUIPMENT),
  getCurrentLv(),
  getItemCount(ITEMID_REWARD_POINTS),
];

/**
 * The answer calls the field stpveidledbout and the profile stpveidledb. It is renamed first,
 * since take copies between fields of the same name.
 */
const storeIdle = ({ stpveidledbout: stpveidledb }: { stpveidledbout?: TPveIdleDb }) =>
  take(getProfileDb(), { stpveidledb }, 'stpveidledb');

/** Not every server tells the hunter's new level in a form that is known here. */
export const raiseHunter = handler(cmd.CMD_BOUNTY_HUNTER_UPGRADE, (reply) => {
  const hunter = getBountyHunterUpgradeDb();
  // If the answer brings a notification, that alone is applied; counting here as well could raise
  // the hunter twice.
  if (reply.stdatanotify || !hunter) return parseDataNotifyOnly(reply);
  // The costs are a list parted by bars, indexed by the level before the rise: with "10|20|30" and
  // ilvl 1, 20 is taken off. Past the end of the list the cost is 0. The level must therefore go
  // up after this line.
  hunter.icurval -= Number(getCommConf(COMMCONF_TRAVEL_GRID_BOUNTY_HUNTER_UPGRADE).split('|')[hunter.ilvl]) || 0;
  hunter.ilvl++;
});

export const setIdleMap = handler(cmd.CMD_SET_PVE_IDLE_MAP, (reply) => {
  storeIdle(reply);
  parseDataNotifyOnly(reply);
});

/**
 * The notification must stay between the two snapshots, because the difference between them is
 * what the awards have brought.
 */
export const parseResponseGetPveIdleAward = handler([cmd.CMD_GET_PVE_IDLE_AWARD, cmd.CMD_GET_PVE_IDLE_DROP_AWARD], (reply) => {
  setUserDb('idleexpbeforeget', resources());
  storeIdle(reply);
  parseDataNotifyOnly(reply);
  setUserDb('idleexpafterget', resources());
});

export const parsePesponseQuickKill = handler(cmd.CMD_QUICK_KILL, (reply) => {
  // This may come before the first snapshot, since resources reads nothing of stquickkilldb.
  take(getProfileDb(), reply, 'stquickkilldb');
  setUserDb('idleexpbeforeget', resources());
  notifyAndAward(reply);
  setUserDb('idleexpafterget', resources());
});

export const lineUp = handler(cmd.CMD_LINEUP_GENERAL_TEAM, (reply) => {
  const login = getUserDb('loginDataOut');
  // The team is stored under its type only if login data and a team are there; the notification is
  // passed on in either case.
  if (login && reply.stlineupteamgeneraldb) login.mtypegeneralteam[reply.itype] = reply.stlineupteamgeneraldb;
  parseDataNotifyOnly(reply);
});

/**
 * Answers that are merely kept: the user data's name on the left, the answer's field on the right.
 * pveRandPlayerDB is also written after a fight with a player, so the later answer counts.
 */
export const slots = [
  keeps(cmd.CMD_PVE_RAND_PLAYER, { pveRandPlayerDB: 'stpveranddb' }),
  keeps(cmd.CMD_GET_PVE_PLOT_AWARD, { commawardList: 'vawardlist' }),
  keeps(cmd.CMD_PVE_GET_REVENGE_LIST, { revengeList: 'venemydata' }),
];
