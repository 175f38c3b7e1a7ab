/*
 * Leads the champion's wedding from its preparation to the last red packet, by timed steps and by
 * commands. The level and the declaration lie on the shared tournament, where the champion's
 * commands or the timed steps set them; the level later multiplies what the packets hold. Each
 * player's count of packets and the time of his last one are in his own tournament record. Beside
 * that, `guests` lists who took any, so that they can be thanked and the list emptied when it is
 * over.
 */
import {
  COMMCONF_PK_TOURNAMENT_CHG_ANNOUNCEMENT_MONEY,
  COMMCONF_PK_TOURNAMENT_LUXURY_AWARD_ITEM,
  COMMCONF_PK_TOURNAMENT_LUXURY_USE_ITEM,
  COMMCONF_PK_TOURNAMENT_NORMAL_AWARD_ITEM,
  COMMCONF_PK_TOURNAMENT_SENIOR_AWARD_ITEM,
  COMMCONF_PK_TOURNAMENT_SENIOR_USE_ITEM,
  COMMCONF_PK_TOURNAMENT_WEDDING_RED_PAG_INTERVAL,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  ITEMID_TOURNAMENT_BRIDE_SCORE,
  ITEMID_TOURNAMENT_LOW,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber, commonText } from '../conf/common';
import { OTHER_LETTERS, tournament } from '../conf/tournament';
import { zoneIds } from '../conf/zones';
import { joinedTournament } from '../contests/suitors';
import { atMoment, type Tournament, tournamentOf } from '../contests/tournament';
import { send } from '../player/letters';
import type { Player } from '../player/player';
import { pick, pickWeighted, randomFrom, seedOf } from '../store/random';
import { records } from '../store/records';
import { pairs } from '../store/tables';
import { tellOf } from '../world/news';
import { findNeighbour } from '../world/people';
import { lineOf } from '../world/words';

/** The wedding: the champion says how it is held and what he has to say, and then there are red packets for everybody. */

/** By level, from the plainest. */
const weddings = [
  { cost: undefined, awards: COMMCONF_PK_TOURNAMENT_NORMAL_AWARD_ITEM },
  { cost: COMMCONF_PK_TOURNAMENT_SENIOR_USE_ITEM, awards: COMMCONF_PK_TOURNAMENT_SENIOR_AWARD_ITEM },
  { cost: COMMCONF_PK_TOURNAMENT_LUXURY_USE_ITEM, awards: COMMCONF_PK_TOURNAMENT_LUXURY_AWARD_ITEM },
] as const;

/** The announcement of the red packets. */
const GUESTS_CALLED = 113;

const LONGEST_DECLARATION = 30;
/**
 * One of these is drawn when the champion is a neighbour; a player sends his own words with
 * CMD_PK_TOURNAMENT_ANNOUNCEMENT.
 */
const DECLARATIONS = [
  '各位小声点鼓掌，她刚睡着。',
  '枕头我带了两个，一个是备用的。',
  '打了整整七天，就为坐下歇会儿。',
  '请大家入席，吃完轻轻关门。',
  '第二名也请上座，你那招我想了一夜。',
  '往后我守楼下，谁敲门我跟谁急。',
];

/** What is in a red packet, and how often. */
const PACKETS = [
  { item: ITEMID_SHELL_MONEY, count: 6, weight: 40 },
  { item: ITEMID_SHELL_MONEY, count: 18, weight: 8 },
  { item: ITEMID_MONEY, count: 3000, weight: 30 },
  { item: ITEMID_TOURNAMENT_BRIDE_SCORE, count: 10, weight: 15 },
  { item: ITEMID_TOURNAMENT_LOW, count: 1, weight: 7 },
];
/**
 * Counted in `igetredpagnums` over the whole tournament, not by the day.
 */
const MOST_PACKETS = 20;

/** The champion of the week, while his wedding is being prepared; everybody else is refused. */
function celebrated(player: Player): Tournament {
  // The end is excluded, so the champion can no longer choose at the moment when the step below
  // settles it for him.
  const { iweddingbegintime, iweddingendtime } = tournament(player.now);
  if (player.now < iweddingbegintime || iweddingendtime <= player.now) fail('NOT_NOW');
  const contest = tournamentOf(player.gateway);
  if (championOf(contest) !== player.key) fail('RET_INVALIDPARAM');
  return contest;
}

/**
 * Gives undefined as long as there is no final, and then `celebrated` refuses everybody.
 */
const championOf = ({ shortlist, final }: Tournament): string | undefined => final && shortlist[final.champion]?.key;

/** Neighbours make up their minds at once. */
atMoment(
  ({ iweddingbegintime }) => iweddingbegintime,
  (gateway, contest, { iid }) => {
    const [zone = '', uin = ''] = championOf(contest)?.split('_') ?? [];
    // A champion who is no neighbour is left to choose for himself by the commands.
    if (!findNeighbour(gateway, Number(zone), uin)) return;
    // The seed is made of the tournament and the champion, so the choice doesn't hang on when this
    // step runs. The level is drawn first and the declaration second; swapping them would change
    // both.
    const random = randomFrom(seedOf('wedding', iid, uin));
    // Gives 1 to 3: a draw of 0.5 makes 1 + floor(1.5), which is 2.
    contest.wedding = 1 + Math.floor(weddings.length * random());
    contest.declaration = pick(DECLARATIONS, random);
  },
);

/** The guests are called, for the red packets begin; a champion who can't decide gets a cup of tea. */
atMoment(
  ({ iweddingendtime }) => iweddingendtime,
  (gateway, contest, { iredpagendtime }) => {
    const { final, shortlist } = contest;
    // The server may have been off until the red packets were over.
    if (final && gateway.now() <= iredpagendtime)
      for (const zone of zoneIds) tellOf(gateway, zone, shortlist[final.champion].portrait.snick, GUESTS_CALLED);
    // A level already chosen stays as it is; the plainest one and the letter are only for a player
    // who has none.
    const player = contest.wedding ? undefined : gateway.playerByKey(championOf(contest) ?? '');
    if (!player) return;
    contest.wedding = 1;
    send(player, OTHER_LETTERS.wedding);
  },
);

/** Who has taken a red packet. */
const guests = records<{ readonly packets: number }>('tournament/guests');

/** Everybody who came is thanked. */
atMoment(
  ({ iredpagendtime }) => iredpagendtime + 1,
  (gateway, { shortlist, final }) => {
    const nick = final && shortlist[final.champion].portrait.snick;
    for (const [key] of guests.all(gateway)) {
      const player = gateway.playerByKey(key);
      if (player && nick) send(player, OTHER_LETTERS.guests, { nick });
      // Removed even when no letter could be sent, or the entry would still be there at the next
      // wedding.
      guests.remove(gateway, key);
    }
  },
);

commands({
  CMD_PK_TOURNAMENT_SELECT_WEDDING(player, { iweddinglevel }) {
    const contest = celebrated(player);
    // Levels count from 1 and the list from 0, so level 0 or 4 finds nothing and is refused.
    const { cost, awards } = weddings[iweddinglevel - 1] ?? fail('RET_INVALIDPARAM');
    if (contest.wedding) fail('ALREADY_TAKEN');
    // Only the first pair of the price is taken, and the plainest wedding has none. The awards
    // below are paid in full.
    const [price] = cost ? pairs(commonText(cost)) : [];
    if (price) player.charge(...price);
    player.awardAll(pairs(commonText(awards)));
    contest.wedding = iweddinglevel;
    return { iweddinglevel };
  },

  CMD_PK_TOURNAMENT_ANNOUNCEMENT(player, { scontent }) {
    const contest = celebrated(player);
    // The text is prepared before the charge, so that words refused here would cost nothing.
    // Nothing stops the champion from paying again for new ones until the wedding time ends.
    const declaration = lineOf(scontent, LONGEST_DECLARATION);
    player.charge(ITEMID_SHELL_MONEY, commonNumber(COMMCONF_PK_TOURNAMENT_CHG_ANNOUNCEMENT_MONEY));
    contest.declaration = declaration;
    return { soutcontent: declaration };
  },

  CMD_PK_TOURNAMENT_WEDDING_RED_PAG(player) {
    const { gateway, key, now } = player;
    const mine = joinedTournament(player);
    const { iredpagbegintime, iredpagendtime } = tournament(now);
    // Here the last moment still counts, which is why the guests are thanked at `iredpagendtime +
    // 1`.
    if (now < iredpagbegintime || iredpagendtime < now) fail('NOT_NOW');
    if (now < mine.igetredpagtime + commonNumber(COMMCONF_PK_TOURNAMENT_WEDDING_RED_PAG_INTERVAL)) fail('TOO_OFTEN');
    if (mine.igetredpagnums >= MOST_PACKETS) fail('LIMIT_REACHED');
    const { wedding } = tournamentOf(gateway);
    mine.igetredpagtime = now;
    // One increment serves both the player's record and the guest list, so the two agree.
    guests.put(gateway, key, { packets: ++mine.igetredpagnums });
    // The weights add up to 100 and can be read as percentages: 48 of 100 packets hold
    // ITEMID_SHELL_MONEY.
    const { item, count } = pickWeighted(PACKETS, ({ weight }) => weight, player.random)!;
    // A packet of 18 holds 54 at a wedding of level 3. A level of 0 counts as 1, so that no packet
    // is empty.
    player.award(item, count * Math.max(1, wedding));
    return {};
  },
});
