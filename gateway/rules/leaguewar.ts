/*
 * Answers the commands of the league war and fills its ranking. A command starts from the player's
 * league and looks up its camp, and for an attack also the camp of the foes. Refusals come before
 * a sign-up, an attack or an opening is carried out, and several carry the current war so that a
 * client can catch up. The number of attacks lives in the player's profile and belongs to one
 * night's war.
 */
import {
  COMMCONF_LEAGUE_BATTLE_JOIN_CREATE_DAY,
  COMMCONF_LEAGUE_BATTLE_JOIN_LV,
  create,
  LEAGUE_BATTLE_RUINS_STAR,
  LINEUP_GENERAL_TEAM_LEAGUE_BATTLE,
  SCORE_RANK_LEAGUE_BATTLE_RECORD_INNER,
  type TLeagueBattleSelfDb,
  TLeagueBattleSelfDbSchema,
} from '../../src/proto';
import { teamOf } from '../battle/fighter';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { type Camp, candidates, GROUPS, idOf, musters } from '../contests/war/camps';
import { campsOf, mayOpen, nightOf, openBox, rankedPosts, stageOf, warOf, writePost } from '../contests/war/nights';
import { attack, mayAim, rowAt, shareOf, triesOf } from '../contests/war/raids';
import { everyMorning } from '../player/daily';
import { Deed, did, hasWon } from '../player/deeds';
import type { Player } from '../player/player';
import { DAY } from '../store/clock';
import { board } from '../world/boards';
import { type League, ownLeague, ruledLeague } from '../world/leagues';
import { keyOf } from '../world/people';

/** The league war: two leagues steal each other's lanterns for a night. */

/** A league that may take part: by its level, and by the age of the zone. */
function mayGo({ opened, now }: Player, league: League): League {
  // The opening day is day 1. Both times are first taken back to their nights, and rounding
  // absorbs an odd hour: 2.96 days become 3, which makes day 4.
  const day = Math.round((nightOf(now) - nightOf(opened)) / DAY) + 1;
  if (day < commonNumber(COMMCONF_LEAGUE_BATTLE_JOIN_CREATE_DAY)) fail('RET_INVALIDPARAM');
  if (league.data.ileaguelevel < commonNumber(COMMCONF_LEAGUE_BATTLE_JOIN_LV)) fail('TERMS_UNMET');
  return league;
}

// Clients only hear of changes in what they have.
everyMorning(({ profile }) => {
  // Fills a gap only, so a count already running is left alone in the morning.
  profile.stleaguebattleselfdb ??= create(TLeagueBattleSelfDbSchema, { ialreadypktime: 0 });
});

/** How often the player has attacked in the war of a camp. */
function countOf(player: Player, { night }: Camp): TLeagueBattleSelfDb {
  const war = Math.round(night / DAY);
  const known = player.profile.stleaguebattleselfdb;
  // A count from another war falls through and starts again at 0 under the new number.
  if (known?.ileaguebattleid === war) return known;
  return Object.assign(player.touch('stleaguebattleselfdb'), {
    ialreadypktime: 0,
    irefreshtime: player.now,
    ileaguebattleid: war,
  });
}

board(SCORE_RANK_LEAGUE_BATTLE_RECORD_INNER, {
  places(player) {
    const { camp } = campsOf(player.gateway, ownLeague(player));
    return (camp ? rankedPosts(camp) : []).map((post) => ({
      key: post.key,
      score: post.score,
      write() {
        const [zone, uin] = post.key.split('_');
        const { nick, level, face, frame, won } = post;
        return {
          izoneid: Number(zone),
          suid: uin,
          snick: nick,
          shlvl: level,
          ivisualid: face,
          iheadframe: frame,
          igradelvl: won,
        };
      },
    }));
  },
});

commands({
  CMD_LEAGUE_BATTLE_INFO(player) {
    const league = mayGo(player, ownLeague(player));
    const { camp } = campsOf(player.gateway, league);
    // Called for its effect alone: looking at a new war puts the old count back to 0.
    if (camp) countOf(player, camp);
    return warOf(player, league);
  },

  CMD_LEAGUE_BATTLE_REGISTER_INFO: (player) => ({
    stregisterinfo: candidates(player.gateway, ownLeague(player)).map((post) => writePost(post)),
  }),

  CMD_LEAGUE_BATTLE_REGISTER(player, { igroupnums, sjoininfo }) {
    const { gateway, now } = player;
    const league = mayGo(player, ruledLeague(player));
    const members = new Set(league.data.vplayers.map(keyOf));
    // Doubled names are dropped before counting, so six entries with one repeated are five and do
    // not make a group of six.
    const joined = [...new Set(sjoininfo)];
    const isGroup = (GROUPS as readonly number[]).includes(igroupnums) && joined.length === igroupnums;
    if (stageOf(now) !== 'signUp') fail('NOT_NOW');
    if (!isGroup) fail('RET_INVALIDPARAM');
    // A function, so that the war is read at the moment of answering: before the sign-up in a
    // refusal, after it at the end.
    const stand = () => ({ stleaguebattleinfo: warOf(player, league).stleaguebattleinfo });
    if (joined.some((key) => !members.has(key))) fail('MEMBER_GONE', stand());
    const muster = { night: nightOf(now), group: igroupnums, joined };
    musters.put(gateway, idOf(league.zone, league.data.ileagueid), muster);
    return stand();
  },

  CMD_LEAGUE_BATTLE_PK(player, { ipositionidx: on, ipkstar: stars }) {
    const { gateway, zone, now } = player;
    const league = ownLeague(player);
    const { camp, foes } = campsOf(gateway, league);
    // A player without a post and a league without a camp both give -1, which the check below
    // refuses.
    const by = camp?.posts.findIndex(({ key }) => key === player.key) ?? -1;
    const target = foes?.posts[on];
    if (stageOf(now) !== 'fight') fail('NOT_NOW');
    // The camp found may still be that of an earlier night, so its night is compared with the
    // present one.
    if (!camp || !foes || !target || by < 0 || camp.night !== nightOf(now)) fail('RET_INVALIDPARAM');
    const count = countOf(player, camp);
    if (count.ialreadypktime >= triesOf()) fail('LIMIT_REACHED');
    if (!mayAim(target, stars)) fail('LANTERN_TAKEN', warOf(player, league));
    if (!teamOf(player, LINEUP_GENERAL_TEAM_LEAGUE_BATTLE).fighters.length) fail('RET_INIPKTEAMEMPTY');
    const { report } = attack(gateway, zone, [camp, foes], { by, on, stars });
    const won = hasWon(player, report);
    // Counted whether won or lost, but after all the refusals, so a refused attack uses up none.
    player.touch('stleaguebattleselfdb').ialreadypktime++;
    if (won && stars !== LEAGUE_BATTLE_RUINS_STAR) did(player, Deed.lanternStolen);
    const share = shareOf(stars === LEAGUE_BATTLE_RUINS_STAR ? 1 : stars);
    // A lost fight or a post without a row gives an empty list and pays nothing.
    const awards = (won && rowAt(gateway, on)?.vaward) || [];
    // Fractions are cut off: half of 15 pays 7, and a share below one of a single item pays 0.
    player.awardAll(awards.map(({ iawardid, iawardnums }) => [iawardid, Math.floor(iawardnums * share)] as const));
    return { ...warOf(player, league), stpkreport: report };
  },

  CMD_LEAGUE_BATTLE_VICTORY_BOX(player, { iboxidx }) {
    const { gateway, key, profile } = player;
    const league = ownLeague(player);
    const { camp } = campsOf(gateway, league);
    const stand = () => ({ stleaguebattleinfo: warOf(player, league).stleaguebattleinfo });
    // A closed box is null. An opened one, an index out of range and a missing camp all differ
    // from null and are refused alike.
    if (camp?.boxes[iboxidx] !== null) fail('BOX_OPENED', stand());
    if (!mayOpen(camp, key)) fail('BOX_EARNED', stand());
    const { item, count } = openBox(gateway, camp, iboxidx, { key, nick: profile.snick }, player.random);
    player.award(item, count);
    return stand();
  },
});
