/*
 * Files the server's replies about the league into the client's stores. Each handler is bound to
 * one command or several and updates the league record, the player's own league record or the war
 * slots, then passes on notices, awards and fight results. Fight handlers store the state they are
 * given before they look at the code, and go on to report and outcome only on RET_OK. Panels and
 * red points read the same stores, so a field not filed here stays stale for them.
 */
import { forgetLeague, getLeagueSelfDataDB, getProfileDb } from '../data/datamanager';
import { getUserDb, setUserDb } from '../data/userdata';
import {
  handler,
  keepAwards,
  keepOutcome,
  keepReport,
  keepReportOutcome,
  keeps,
  notifyAndAward,
  parseDataNotifyOnly,
  take,
} from '../net/reply';
import {
  ParamWrapper_SORP as cmd,
  create,
  LEAGUE_NOTICE_INNER,
  LEAGUE_NOTICE_OUT,
  RET_LEAGUE_APPLYER_IN_OTHER,
  RET_LEAGUE_NOT_EXIST,
  RET_OK,
  RET_USER_NOT_IN_LEAGUE,
  type TFatwaBossInfo,
  TFatwaInfoSchema,
  type TLeagueDataDb,
  TLeagueSelfDataDbSchema,
} from '../proto';
import { zoneIDuin } from '../shell/gamerules';

/**
 * Null until a league has been loaded, and not always the player's own: CMD_QUERY_LEAGUE_INFO
 * below files a league that was merely looked at in the same slot.
 */
const league = (): TLeagueDataDb | null => getUserDb('leagueDataDB');

/** A boss falls over several fights: one is won when it took the last of the boss's strength. */
const keepBossOutcome = (boss: { icurhp: number } | undefined): void => keepOutcome(!boss || boss.icurhp <= 0);

/** Files a hunted boss under the player who found it. */
function setFatwaBossInfo(boss: TFatwaBossInfo | undefined): void {
  // Without a league record there is nowhere to file the boss, and a reply without a boss changes
  // nothing.
  const held = league();
  if (!held || !boss) return;
  held.stfatwainfo ??= create(TFatwaInfoSchema);
  // One place per finder: a fight's reply overwrites the boss with his new strength, and a new
  // boss of the same finder replaces the old one.
  held.stfatwainfo.mbossinfo[zoneIDuin(boss.izoneid, boss.suin)!] = boss;
}

export const parseLeagueCreate = handler(cmd.CMD_CREATE_LEAGUE, (reply) => {
  setUserDb('leagueDataDB', reply.sleaguedatadb);
  take(getProfileDb(), reply, 'stleagueselfdatadb');
  parseDataNotifyOnly(reply);
});

export const parseLeagueAddPlayer = handler(
  cmd.CMD_ADDPLAYER_LEAGUE,
  (reply) => {
    const held = league();
    take(held, reply, 'vapplyplayers');
    // A league always has members; a refusal may tell of the applicants alone.
    if (held && reply.vleagueplayers.length) held.vplayers = reply.vleagueplayers;
  },
  // Its reply is empty when he was the last applicant.
  [RET_LEAGUE_APPLYER_IN_OTHER],
);

/**
 * Other values of itype leave both texts as they are.
 */
export const parseLeagueAnnoucement = handler(cmd.CMD_ANNOUNCEMENT_LEAGUE, ({ itype, soutcontent }) => {
  const held = league();
  if (held && itype === LEAGUE_NOTICE_OUT) held.sdeclaration = soutcontent;
  if (held && itype === LEAGUE_NOTICE_INNER) held.sannouncement = soutcontent;
});

export const parseLeagueMine = handler(
  cmd.CMD_QUERY_MY_LEAGUE,
  (reply, code) => {
    // Any other code that arrives here drops the league held so far, so that nothing goes on
    // showing a league the player is no longer in.
    if (code === RET_OK) {
      setUserDb('leagueDataDB', reply.stleaguedatadb);
      take(getProfileDb(), reply, 'stleagueselfdatadb');
    } else forgetLeague();
  },
  // Whoever was expelled is free to find another league.
  [RET_LEAGUE_NOT_EXIST, RET_USER_NOT_IN_LEAGUE],
);

/**
 * Renews the player's own record only; the league record in its slot isn't touched here.
 */
export const leaveLeague = handler(cmd.CMD_CANCEL_LEAGUE, (reply) => {
  take(getProfileDb(), reply, 'stleagueselfdatadb');
  parseDataNotifyOnly(reply);
});

export const applyLeague = handler(cmd.CMD_APPLY_LEAGUE, (reply) => {
  const profile = getProfileDb();
  // A player who has never applied to a league has no record yet.
  if (profile) take((profile.stleagueselfdatadb ??= create(TLeagueSelfDataDbSchema)), reply, 'vapplyrealleagues');
});

export const liftLimit = handler(cmd.CMD_REMOVE_APPLY_LEAGUE_LIMIT, (reply) => {
  take(getLeagueSelfDataDB(), reply, 'ilastquittime');
  parseDataNotifyOnly(reply);
});

export const changeMembers = handler(
  [cmd.CMD_KICKPLAYER_LEAGUE, cmd.CMD_NOMINATEPLAYER_LEAGUE, cmd.CMD_IMPEACH_KING],
  (reply) => {
    const held = league();
    // The whole list is replaced, since these commands can change offices as well as membership.
    if (held) held.vplayers = reply.vleagueplayers;
    parseDataNotifyOnly(reply);
  },
);

export const upgradeBuilding = handler(cmd.CMD_BUILDING_UP_LEAGUE, (reply) => {
  const held = league();
  const building = reply.stleaguebuildingdb;
  // Only the building named in the reply is replaced; the others keep their records.
  if (held && building) held.mbuildings[building.ibuildingtype] = building;
  parseDataNotifyOnly(reply);
});

export const parseLeagueSign = handler(cmd.CMD_SIGN_LEAGUE, (reply) => {
  // The new record brings isignnum with it, which decides whether the sign-in button still has its
  // red point.
  take(getProfileDb(), reply, 'stleagueselfdatadb');
  notifyAndAward(reply);
});

export const parseUpLeagueSkillLv = handler(cmd.CMD_UP_LEAGUE_SKILL_LV, (reply) => {
  const self = getLeagueSelfDataDB();
  const skill = reply.stleagueskillupdb;
  if (self && skill) self.mleagueskillup[skill.iskillid] = skill;
  parseDataNotifyOnly(reply);
});

export const parseResetLeagueSkillLv = handler(cmd.CMD_RESET_LEAGUE_SKILL_LV, (reply) => {
  const self = getLeagueSelfDataDB();
  // Merges instead of replacing: with skills 1, 2 and 3 held and 1 and 2 in the reply, skill 3
  // keeps its record. A reset skill therefore changes here only if the reply names it.
  if (self) Object.assign(self.mleagueskillup, reply.mleagueskillup);
  take(self, reply, 'iretskilllifenums');
  parseDataNotifyOnly(reply);
});

export const parseResponseLeagueFatwaPK = handler(cmd.CMD_LEAGUE_FATWA_PK, (reply, code) => {
  // Taken even from a refusal, so that the overlord's state is up to date although no fight took
  // place.
  take(league(), reply, 'stoverlordinfo');
  if (code !== RET_OK) return;
  parseDataNotifyOnly(reply);
  setFatwaBossInfo(reply.stfatwabossinfo);
  take(getLeagueSelfDataDB(), reply, 'stfatwamyinfo');
  keepReport(reply.stpkreport);
  keepAwards(reply);
  // Strength 0 means won and 120 means not yet; a reply without a boss also counts as won.
  keepBossOutcome(reply.stfatwabossinfo);
});

export const parseResponseLeagueFatwaSearch = handler(cmd.CMD_LEAGUE_FATWA_SEARCH, (reply) => {
  parseDataNotifyOnly(reply);
  // A search that found nobody brings no boss, and the hunt stays as it was.
  setFatwaBossInfo(reply.stfatwabossinfo);
  const self = getLeagueSelfDataDB();
  // Anything but 0 marks the search as used until the hunt's countdown has run out.
  if (self) self.isearchfatwadaynums = reply.ilastfatwasearchtime;
  keepAwards(reply);
});

export const callOwnBoss = handler(cmd.CMD_LEAGUE_FATWA_CALL_OWN, (reply) => {
  // The called boss goes into the same map as found ones, under the player's own key, where
  // ownKiller looks for him.
  setFatwaBossInfo(reply.stownfatwabossinfo);
  parseDataNotifyOnly(reply);
});

export const openInstance = handler(cmd.CMD_LEAGUE_INSTANCE_OPEN, (reply) => {
  const held = league();
  if (held && reply.stleagueinstanceinfo) held.minstanceinfo[reply.iinstancetype] = reply.stleagueinstanceinfo;
  parseDataNotifyOnly(reply);
});

export const parseResponseLeagueInstancePk = handler(cmd.CMD_LEAGUE_INSTANCE_PK, (reply, code) => {
  const held = league();
  const self = getLeagueSelfDataDB();
  const { iinstancetype, stleagueinstanceinfo, stleagueinstanceamyinfo } = reply;
  // Boss and own fights are filed before the code is checked, so a refusal that carries them still
  // corrects what the player sees.
  if (held && stleagueinstanceinfo) held.minstanceinfo[iinstancetype] = stleagueinstanceinfo;
  if (self && stleagueinstanceamyinfo) self.mleagueinstanceamyinfo[iinstancetype] = stleagueinstanceamyinfo;
  if (code !== RET_OK) return;
  keepReport(reply.stpkreport);
  keepBossOutcome(stleagueinstanceinfo);
  notifyAndAward(reply);
});

export const parseResponseLeagueBattlePk = handler(cmd.CMD_LEAGUE_BATTLE_PK, (reply, code) => {
  // Both war slots are overwritten whatever the code says; only report, outcome and awards depend
  // on success.
  setUserDb('leagueBattleInfo', reply.stleaguebattleinfo);
  setUserDb('pkLeagueBattleInfo', reply.stpkleaguebattleinfo);
  if (code !== RET_OK) return;
  keepReport(reply.stpkreport);
  // The report decides here. The rule about remaining strength is for bosses who are worn down
  // over several fights.
  keepReportOutcome(reply.stpkreport);
  notifyAndAward(reply);
});

export const openOverlord = handler(cmd.CMD_LEAGUE_OVERLORD_OPEN, (reply) => {
  take(league(), reply, 'stoverlordinfo');
  parseDataNotifyOnly(reply);
});

export const parseResponseLeagueoverlordpk = handler(cmd.CMD_LEAGUE_OVERLORD_PK, (reply, code) => {
  take(league(), reply, 'stoverlordinfo');
  if (code !== RET_OK) return;
  // The player's own record is renewed only after a fight that took place, unlike the overlord's
  // state above.
  take(getLeagueSelfDataDB(), reply, 'stoverlordmyinfo');
  keepBossOutcome(reply.stoverlordinfo?.stoverlordbossinfo);
  keepReport(reply.stpkreport);
  notifyAndAward(reply);
});

export const parseResponseLeagueoverlordgetaward = handler(cmd.CMD_LEAGUE_OVERLORD_GET_AWARD, (reply) => {
  // Brings mkillaward with the new igettime, from which overlordshare and the overlord's red point
  // see that the share has been taken.
  take(league(), reply, 'stoverlordinfo');
  notifyAndAward(reply);
});

/**
 * Maps each slot of the user data to the reply field that fills it.
 */
export const parseResponseLeagueBattleInfo = keeps(cmd.CMD_LEAGUE_BATTLE_INFO, {
  leagueBattleInfo: 'stleaguebattleinfo',
  pkLeagueBattleInfo: 'stpkleaguebattleinfo',
});

export const parseResponseLeagueBattleVictoryBox = keeps(cmd.CMD_LEAGUE_BATTLE_VICTORY_BOX, {
  leagueBattleInfo: 'stleaguebattleinfo',
  commawardList: 'vawardlist',
});

/**
 * Replies that need nothing beyond filing. CMD_QUERY_LEAGUE_INFO writes to leagueDataDB, the slot
 * of the player's own league, so whoever needs the own league afterwards has to query it again.
 */
export const slots = [
  keeps(cmd.CMD_SEARCH_LEAGUE, { leaguehotData: 'vstleaguehotdata' }),
  keeps(cmd.CMD_QUERY_LEAGUE_INFO, { leagueDataDB: 'stleaguedatadb' }),
  keeps(cmd.CMD_LEAGUE_BATTLE_REGISTER, { leagueBattleInfo: 'stleaguebattleinfo' }),
  keeps(cmd.CMD_LEAGUE_BATTLE_REGISTER_INFO, { positionInfoList: 'stregisterinfo' }),
];
