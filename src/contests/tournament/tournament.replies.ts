/*
 * Writes the server's replies about the tournament into the client's data. What concerns the
 * player goes into the tournament record of the profile, what concerns the final and the wedding
 * into the user data 'winnerDB'. Changes to the player's record are skipped while there is none,
 * but the notifications in those replies are still handled.
 */
import { getProfileDb, setItemCount } from '../../data/datamanager';
import { getUserDb, setUserDb } from '../../data/userdata';
import { handler, keepReport, keeps, notifyAndAward, parseDataNotifyOnly, take } from '../../net/reply';
import {
  ParamWrapper_SORP as cmd,
  SCORE_RANK_BRIDE_PRICE,
  SCORE_RANK_PK_TOURNAMENT,
  type TDataNotify,
  type TItemChangeLog,
} from '../../proto';

const tournament = () => getProfileDb()?.stpktournamentdb;

export const parseResponsePkTournamentRefreshPlayer = handler(cmd.CMD_PK_TOURNAMENT_REFRESH_PLAYER, (reply) => {
  const mine = tournament();
  if (mine) {
    mine.vplayer = reply.vplayers;
    // This handler reads no remaining count from the reply, so the client takes one off its own.
    mine.irefreshtimes--;
  }
  parseDataNotifyOnly(reply);
});

export const matchPlayers = handler(cmd.CMD_PK_TOURNAMENT_GET_MATCH_PLAYERS, (reply) => {
  const mine = tournament();
  if (mine) mine.vplayer = reply.vplayers;
  parseDataNotifyOnly(reply);
});

export const myStakes = handler(cmd.CMD_PK_TOURNAMENT_MY_STAKE, (reply) => take(tournament(), reply, 'vstake'));

export const chooseWedding = handler(cmd.CMD_PK_TOURNAMENT_SELECT_WEDDING, (reply) => {
  take(getUserDb('winnerDB'), reply, 'iweddinglevel');
  parseDataNotifyOnly(reply);
});

export const declare = handler(cmd.CMD_PK_TOURNAMENT_ANNOUNCEMENT, (reply) => {
  const winner = getUserDb('winnerDB');
  if (winner) winner.sdeclaration = reply.soutcontent;
  parseDataNotifyOnly(reply);
});

export const parseResponsePkTournamentPkPlayer = handler(cmd.CMD_PK_TOURNAMENT_PK_PLAYER, (reply) => {
  const mine = tournament();
  if (mine) {
    // Compared place by place, and before the list is replaced below: opponents 7, 8, 9 followed
    // by 7, 9, 8 count as changed.
    const sameOpponents = reply.vplayers.every((player, i) => player.ivisualid === mine.vplayer[i]?.ivisualid);
    // A first list, with nothing before it, is no change.
    if (mine.vplayer.length > 0 && !sameOpponents) setUserDb('marrypkplaylistchange', true);
    mine.vplayer = reply.vplayers;
    mine.ipktimes--;
    // Merged, not replaced, so scores that the reply leaves out keep their entries.
    Object.assign(mine.mscoreaward, reply.mscoreaward);
  }
  keepReport(reply.stpkreport);
  notifyAndAward(reply);
});

export const parseResponseGetScoreAward = handler(cmd.CMD_GET_SCORE_AWARD, (reply) => {
  const mine = tournament();
  // Both rankings send their awards in the same reply field; itype tells which record they belong
  // to.
  if (mine && reply.itype === SCORE_RANK_PK_TOURNAMENT) Object.assign(mine.mscoreaward, reply.mscoreaward);
  if (mine && reply.itype === SCORE_RANK_BRIDE_PRICE) Object.assign(mine.mbridescoreaward, reply.mscoreaward);
  notifyAndAward(reply);
});

interface PurchaseReply {
  readonly $typeName: string;
  vitemchangelog: TItemChangeLog[];
  stdatanotify?: TDataNotify;
}

function payItems(reply: PurchaseReply): void {
  // The log carries the total after the change, so it is set and not added.
  for (const { iitemid, iitemtotalnum } of reply.vitemchangelog) setItemCount(iitemid, iitemtotalnum);
  parseDataNotifyOnly(reply);
}

export const parseResponsePkTournamentBuyRefreshTimes = handler(cmd.CMD_PK_TOURNAMENT_BUY_REFRESH_TIMES, payItems);
export const parseResponsePkTournamentBuyPkTimes = handler(cmd.CMD_PK_TOURNAMENT_BUY_PK_TIMES, payItems);

/** Results belong to the tournament during which they are told. */
export const results = handler(cmd.CMD_PK_TOURNAMENT_STAKE_INFO, (reply) => {
  parseDataNotifyOnly(reply);
  // Stamped before storing, because knownResults accepts only results whose id equals that of the
  // player's record. Without a record the id is 0.
  if (reply.stwinnerdb) reply.stwinnerdb.iid = tournament()?.iid ?? 0;
  setUserDb('winnerDB', reply.stwinnerdb);
});

export const takeRedPacket = keeps(cmd.CMD_PK_TOURNAMENT_WEDDING_RED_PAG, { awardList: 'vawardlist' });
