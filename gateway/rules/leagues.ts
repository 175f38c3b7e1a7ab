import {
  COMMCONF_LEAGUE_CREATE_MONEY,
  COMMCONF_LEAGUE_JOIN_LV,
  COMMCONF_LEAGUE_KICK_KING,
  COMMCONF_LEAGUE_KICK_KING_FOR_MEMBER,
  COMMCONF_LEAGUE_KICK_KING_MONEY,
  COMMCONF_LEAGUE_QUIP_LIMIT_REMOVE_MONEY,
  COMMCONF_LEAGUE_QUIP_LIMIT_TIME,
  create,
  HOT_DATA_LAST_LOGIN_TIME,
  HOT_DATA_ONLINE_TIME,
  ITEMID_SHELL_MONEY,
  LEAGUE_KING_PLAYER,
  LEAGUE_KINGASSIST_PLAYER,
  LEAGUE_NORMAL_PLAYER,
  LEAGUE_NOTICE_INNER,
  LEAGUE_NOTICE_OUT,
  SORT_LIST_LEAGUE_LVL_ASC,
  SORT_LIST_LEAGUE_LVL_DESC,
  SORT_LIST_LEAGUE_PLAYER_NUMS_ASC,
  SORT_LIST_LEAGUE_PLAYER_NUMS_DESC,
  TLeagueQuickApplySettingSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import type { Player } from '../player/player';
import { powerOf } from '../player/roster';
import { DAY, HOUR, midnightAfter } from '../store/clock';
import { pageOf, sortedList } from '../store/sortedlists';
import { num } from '../store/tables';
import {
  answer,
  apply,
  appoint,
  cardOfLeague,
  dissolution,
  found,
  hasLeague,
  isLeagueName,
  join,
  type League,
  leagueById,
  leaguesOf,
  meets,
  memberOf,
  ownLeague,
  part,
  ruledLeague,
  selfOf,
} from '../world/leagues';
import { cardByKey, keyOf } from '../world/people';
import { cleanName, cleanWords, isOfficial } from '../world/words';

const LONGEST_NAME = 7;
const LONGEST_NOTICE = 100;

/** Every league by what the list counts. */
const listings: readonly (readonly [type: number, value: (league: League) => number])[] = [
  [SORT_LIST_LEAGUE_LVL_DESC, ({ data }) => -data.ileaguelevel],
  [SORT_LIST_LEAGUE_LVL_ASC, ({ data }) => data.ileaguelevel],
  [SORT_LIST_LEAGUE_PLAYER_NUMS_DESC, ({ data }) => -data.vplayers.length],
  [SORT_LIST_LEAGUE_PLAYER_NUMS_ASC, ({ data }) => data.vplayers.length],
];
for (const [type, value] of listings) {
  sortedList(type, (player, from, size) => {
    const all = leaguesOf(player.gateway, player.zone).toSorted(
      (a, b) => value(a) - value(b) || a.data.ileagueid - b.data.ileagueid,
    );
    // After the last page comes the first again.
    const first = all.length ? from % (size * Math.ceil(all.length / size)) : 0;
    return all.slice(first, first + size).map((league) => cardOfLeague(league, player));
  });
}

/** Only who is old enough, in no league and not just out of one may knock. */
function mayJoin(player: Player): void {
  const self = selfOf(player);
  if (player.level < commonNumber(COMMCONF_LEAGUE_JOIN_LV)) fail('LEVEL_TOO_LOW');
  if (hasLeague(player)) fail('IN_LEAGUE');
  if (player.now < self.ilastquittime) fail('TOO_OFTEN');
}

const wanted = ({ gateway }: Player, key: { izoneid: number; ileagueid: number } | undefined): League =>
  (key && leagueById(gateway, key.izoneid, key.ileagueid)) ?? fail('RET_LEAGUE_NOT_EXIST');

const records = (player: Player, league: League) => ({
  stleaguedatadb: league.data,
  stleagueselfdatadb: selfOf(player),
});

const memberGone = ({ data }: League): never => fail('MEMBER_GONE', { vleagueplayers: data.vplayers });

/** Hours since the midnight after somebody's last visit. */
function absence(player: Player, key: string): number {
  const texts = cardByKey(player.gateway, key)?.mhotdata ?? {};
  const seen = num(texts[HOT_DATA_ONLINE_TIME] ?? texts[HOT_DATA_LAST_LOGIN_TIME]);
  return (player.now - midnightAfter(seen)) / HOUR;
}

commands({
  CMD_GET_SORT_LIST: (player, { isorttype, ipagenum, ipagesize }) => ({
    vhotdata: pageOf(player, isorttype, ipagenum, ipagesize),
  }),

  CMD_SEARCH_LEAGUE(player, { sleagueid }) {
    const wanted = sleagueid.trim();
    const all = leaguesOf(player.gateway, player.zone);
    return {
      vstleaguehotdata: all
        .filter(({ data }) => String(data.ileagueid) === wanted || data.sleaguename === wanted)
        .map((league) => cardOfLeague(league, player)),
    };
  },

  CMD_CREATE_LEAGUE(player, { sleaguename }) {
    mayJoin(player);
    const name = cleanName(sleaguename);
    if (!name || [...name].length > LONGEST_NAME) fail('NAMELESS');
    if (isOfficial(name)) fail('NAME_RESERVED');
    if (isLeagueName(player.gateway, player.zone, name)) fail('NAME_TAKEN');
    player.charge(ITEMID_SHELL_MONEY, commonNumber(COMMCONF_LEAGUE_CREATE_MONEY));
    const { stleaguedatadb, stleagueselfdatadb } = records(player, found(player, name));
    return { sleaguedatadb: stleaguedatadb, stleagueselfdatadb };
  },

  CMD_APPLY_LEAGUE(player, { stleaguedata }) {
    mayJoin(player);
    apply(wanted(player, stleaguedata), player);
    return { vapplyrealleagues: selfOf(player).vapplyrealleagues };
  },

  CMD_QUICK_ENTER_LEAGUE(player, { stleaguedata }) {
    mayJoin(player);
    const league = wanted(player, stleaguedata);
    if (!meets(league, player.level, powerOf(player), player.profile.stvipdb?.iviplvl)) fail('TERMS_UNMET');
    join(league, player);
    return records(player, league);
  },

  CMD_QUERY_MY_LEAGUE: (player) => records(player, ownLeague(player)),
  CMD_QUERY_LEAGUE_INFO: (player, { ileaguezoneid, sleagueid }) => ({
    // Rankings write a letter before the number.
    stleaguedatadb: wanted(player, { izoneid: ileaguezoneid, ileagueid: num(sleagueid.replace(/^\D/, '')) }).data,
  }),

  CMD_CANCEL_LEAGUE(player) {
    const league = ownLeague(player);
    if (memberOf(league, player.key)!.itype === LEAGUE_KING_PLAYER && league.data.vplayers.length > 1) fail('RET_INVALIDPARAM');
    part(player.gateway, league, player.key);
    const self = selfOf(player);
    self.ilastquittime = player.now + commonNumber(COMMCONF_LEAGUE_QUIP_LIMIT_TIME);
    return { stleagueselfdatadb: self };
  },

  CMD_REMOVE_APPLY_LEAGUE_LIMIT(player) {
    const self = selfOf(player);
    if (self.ilastquittime <= player.now) fail('ALREADY_TAKEN');
    player.charge(ITEMID_SHELL_MONEY, commonNumber(COMMCONF_LEAGUE_QUIP_LIMIT_REMOVE_MONEY));
    self.ilastquittime = player.now;
    return { ilastquittime: self.ilastquittime };
  },

  // What officers do

  CMD_ADDPLAYER_LEAGUE(player, { iapplyzoneid, sapplyuin, bagree }) {
    const league = ruledLeague(player);
    answer(player.gateway, league, keyOf({ izoneid: iapplyzoneid, suin: sapplyuin }), bagree);
    return { vapplyplayers: league.data.vapplyplayers, vleagueplayers: league.data.vplayers };
  },

  CMD_KICKPLAYER_LEAGUE(player, { ikickzoneid, skickuin }) {
    const league = ruledLeague(player);
    const member = memberOf(league, keyOf({ izoneid: ikickzoneid, suin: skickuin })) ?? memberGone(league);
    const isChief = memberOf(league, player.key)!.itype === LEAGUE_KING_PLAYER;
    const allowed = isChief ? member.itype !== LEAGUE_KING_PLAYER : member.itype === LEAGUE_NORMAL_PLAYER;
    if (!allowed) fail('NO_OFFICE');
    part(player.gateway, league, keyOf(member));
    return { vleagueplayers: league.data.vplayers };
  },

  CMD_NOMINATEPLAYER_LEAGUE(player, { inominatezoneid, snominateuin, iofficaltype }) {
    const league = ruledLeague(player, [LEAGUE_KING_PLAYER]);
    const key = keyOf({ izoneid: inominatezoneid, suin: snominateuin });
    const member = memberOf(league, key) ?? memberGone(league);
    const posts: readonly number[] = [LEAGUE_KING_PLAYER, LEAGUE_KINGASSIST_PLAYER, LEAGUE_NORMAL_PLAYER];
    if (key === player.key || !posts.includes(iofficaltype)) fail('RET_INVALIDPARAM');
    appoint(league, member, iofficaltype);
    return { vleagueplayers: league.data.vplayers };
  },

  CMD_IMPEACH_KING(player, { ikingzoneid, skinguin }) {
    const league = ownLeague(player);
    const mine = memberOf(league, player.key)!;
    const chief = memberOf(league, keyOf({ izoneid: ikingzoneid, suin: skinguin }));
    if (chief === mine) fail('RET_INVALIDPARAM');
    const hours = mine.itype === LEAGUE_NORMAL_PLAYER ? COMMCONF_LEAGUE_KICK_KING_FOR_MEMBER : COMMCONF_LEAGUE_KICK_KING;
    if (chief?.itype !== LEAGUE_KING_PLAYER || absence(player, keyOf(chief)) <= commonNumber(hours))
      fail('CHIEF_THERE', { vleagueplayers: league.data.vplayers });
    player.charge(ITEMID_SHELL_MONEY, commonNumber(COMMCONF_LEAGUE_KICK_KING_MONEY));
    appoint(league, mine, LEAGUE_KING_PLAYER);
    chief.itype = LEAGUE_NORMAL_PLAYER;
    return { vleagueplayers: league.data.vplayers };
  },

  CMD_ANNOUNCEMENT_LEAGUE(player, { itype, scontent }) {
    const { data } = ruledLeague(player);
    const soutcontent = scontent.split(/\n+/).map(cleanWords).join('\n').trim();
    if ([...soutcontent].length > LONGEST_NOTICE) fail('RET_INVALIDPARAM');
    if (itype === LEAGUE_NOTICE_OUT) data.sdeclaration = soutcontent;
    else if (itype === LEAGUE_NOTICE_INNER) data.sannouncement = soutcontent;
    else fail('RET_INVALIDPARAM');
    return { itype, soutcontent };
  },

  CMD_DISSOLUTION_LEAGUE(player, { bagree }) {
    const league = ruledLeague(player, [LEAGUE_KING_PLAYER]);
    const id = `${league.zone}/${league.data.ileagueid}`;
    league.data.idismisstime = bagree ? player.now + DAY : 0;
    if (bagree) dissolution.set(player.gateway, league.data.idismisstime, id);
    else dissolution.cancel(player.gateway, id);
    return {};
  },

  CMD_QUICK_APPLY_SETTING_LEAGUE(player, { stquickapplysetting }) {
    const { busequickapply = false, iminlv = 0, iminscore = 0, iminviplv = 0 } = stquickapplysetting ?? {};
    const setting = { busequickapply, iminlv, iminscore, iminviplv };
    if (Math.min(iminlv, iminscore, iminviplv) < 0) fail('RET_INVALIDPARAM');
    ruledLeague(player).data.stqasetting = create(TLeagueQuickApplySettingSchema, setting);
    return {};
  },
});
