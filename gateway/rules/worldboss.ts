/*
 * Lets players fight a shadow that the whole server shares, and rewards them for the damage they
 * add up. The shared side, meaning which shadow is here, its life and the rankings, comes from the
 * contest module; the player's record holds only the fights left, the current shadow's number and
 * the player's own deeds. A fight spends an attempt, passes the team to the contest, books the
 * damage and opens reward steps, which are collected by command or sent once the shadow has gone.
 * The boards and the replies draw on the same rankings, so their places agree.
 */
import {
  COMMCONF_BOSS_INTRUSION_BUY_PK_TIMES,
  COMMCONF_BOSS_INTRUSION_BUY_PK_TIMES_MONEY,
  COMMCONF_BOSS_INTRUSION_OPEN_LVL,
  create,
  ITEMID_SHELL_MONEY,
  LINEUP_GENERAL_TEAM_BOSS_INTRUSION,
  SCORE_RANK_BOSS_INTRUSION_GROUP,
  SCORE_RANK_BOSS_INTRUSION_HURT,
  SCORE_RANK_BOSS_INTRUSION_LEAGUE,
  type TBossIntrusionBossDb,
  TBossIntrusionBossDbSchema,
  type TBossIntrusionDb,
  TBossIntrusionDbSchema,
} from '../../src/proto';
import { teamOf } from '../battle/fighter';
import { commands, fail } from '../commands';
import { commonNumber, commonText } from '../conf/common';
import { FORGOTTEN_STEPS, GROUP } from '../conf/worldboss';
import { byLeague, byPlayer, byZone, type Condition, chase, conditionOf, sightAt } from '../contests/worldboss';
import { asTimePasses, everyMorning } from '../player/daily';
import { Deed, did, hasWon } from '../player/deeds';
import { whenOver } from '../player/endings';
import { contentsOf, unpack } from '../player/packets';
import type { Player } from '../player/player';
import { list } from '../store/tables';
import { board, keyOfOwnLeague, placeOfLeague } from '../world/boards';
import { seedFor } from '../world/duels';
import { hasLeague, ownLeague } from '../world/leagues';
import { ordered } from '../world/standings';

const FREE_FIGHTS = 3;
const OPEN = 0;
const COLLECTED = 1;

const recordOf = ({ profile }: Player): TBossIntrusionDb =>
  (profile.stbossintrusiondb ??= create(TBossIntrusionDbSchema, { igroupid: GROUP }));

everyMorning((player) => {
  const ibuypktimes = commonNumber(COMMCONF_BOSS_INTRUSION_BUY_PK_TIMES);
  // The numbers are set anew and not added to, so unused fights don't carry over to the next day.
  Object.assign(recordOf(player), { ifreepktimes: FREE_FIGHTS, ibuypktimes, ilastrefreshtime: player.now });
});

const stepsOf = (player: Player, boss: number) => player.conf.mbossintrusionbosscf[boss]?.vreachaward ?? [];

whenOver(
  '巨影',
  (player) => {
    const record = recordOf(player);
    // While the record still has the number of the present shadow, nothing is over. This has to
    // look before the record moves on to the next shadow, because that step replaces `mbossdb` and
    // open rewards would be lost with it.
    if (record.iseasonidx === sightAt(player.now).number) return [];
    return Object.entries(record.mbossdb).flatMap(([boss, { maward }]) =>
      stepsOf(player, Number(boss)).flatMap(({ iawardid }, i) => {
        // Skips both steps that were never reached, which have no entry, and those already
        // collected. Marking the rest before their contents are returned keeps them from being
        // paid twice.
        if (maward[i + 1] !== OPEN) return [];
        maward[i + 1] = COLLECTED;
        return contentsOf(iawardid);
      }),
    );
  },
  FORGOTTEN_STEPS,
);

/** Another shadow has come. */
asTimePasses((player) => {
  const record = recordOf(player);
  const { number, boss } = sightAt(player.now);
  if (record.iseasonidx === number) return;
  record.iseasonidx = number;
  // Replaces the whole map, so it holds deeds for the current shadow only; `bnew` stays true until
  // the first fight.
  record.mbossdb = { [boss]: create(TBossIntrusionBossDbSchema, { bnew: true }) };
});

/** What the player has done to the shadow that is here. */
const ownDeeds = (player: Player, boss: number): TBossIntrusionBossDb => recordOf(player).mbossdb[boss];

function enter(player: Player): void {
  if ((player.profile.stkingspeakdb?.ikingsjuelv ?? 0) < commonNumber(COMMCONF_BOSS_INTRUSION_OPEN_LVL)) fail('TERMS_UNMET');
}

/** Everything that a screen of the shadow shows. */
function tell(player: Player, condition: Condition = conditionOf(player.gateway)) {
  const { boss, goes, full, left } = condition;
  const league = keyOfOwnLeague(player);
  // findIndex gives -1 for whoever isn't listed, so adding 1 turns that into 0, no place, and the
  // first entry into 1. The league key built here must have the same form as the one from
  // `keyOfOwnLeague`.
  return {
    stintrusiondb: recordOf(player),
    stbossinfo: { ibossid: boss, ibosslifetime: goes, ifullhp: full, icurhp: left },
    stawarduiinfo: {
      ihurtrankno: byPlayer(condition).findIndex(({ who }) => who === player.key) + 1,
      ileaguerankno:
        byLeague(player.gateway, condition).findIndex(({ who }) => `${who.zone}_L${who.data.ileagueid}` === league) + 1,
      izonerankno: byZone(condition).findIndex(({ who }) => who === player.zone) + 1,
    },
  };
}

ordered(SCORE_RANK_BOSS_INTRUSION_HURT, (gateway) => byPlayer(conditionOf(gateway)));
board(SCORE_RANK_BOSS_INTRUSION_LEAGUE, {
  places: ({ gateway }) => byLeague(gateway, conditionOf(gateway)).map(({ who, score }) => placeOfLeague(gateway, who, score)),
  mine: keyOfOwnLeague,
  about: (player) => ({ sval: hasLeague(player) ? ownLeague(player).data.sleaguename : '' }),
});
board(SCORE_RANK_BOSS_INTRUSION_GROUP, {
  places({ gateway }) {
    const { mserverinfo } = gateway.conf;
    return byZone(conditionOf(gateway)).map(({ who, score }) => ({
      key: String(who),
      score,
      write: () => ({ izoneid: who, snick: mserverinfo[who]?.sname, sleaguename: '' }),
    }));
  },
  // Has to be the same text as `key` above, or the player's own zone wouldn't be found among the
  // places.
  mine: ({ zone }) => String(zone),
});

commands({
  CMD_BOSS_INTRUSION_INFO: (player) => tell(player),

  CMD_BOSS_INTRUSION_PK(player) {
    enter(player);
    const { gateway, key } = player;
    const record = recordOf(player);
    const team = teamOf(player, LINEUP_GENERAL_TEAM_BOSS_INTRUSION);
    // An empty team and a fallen shadow are refused before any attempt is spent or jade charged.
    if (!team.fighters.length) fail('RET_INIPKTEAMEMPTY');
    const { boss, left } = conditionOf(gateway);
    if (!left) fail('RET_PK_OVER');
    if (record.ifreepktimes > 0) record.ifreepktimes--;
    else {
      if (record.ibuypktimes < 1) fail('LIMIT_REACHED');
      // The old value is used before it is lowered, so purchases count from 0: with a limit of 5,
      // the first gives 5 - 5 = 0 and the second 5 - 4 = 1, each picking its own price.
      const bought = commonNumber(COMMCONF_BOSS_INTRUSION_BUY_PK_TIMES) - record.ibuypktimes--;
      // A price list shorter than the limit ends the buying too: the missing entry fails before
      // the charge is made.
      player.charge(
        ITEMID_SHELL_MONEY,
        list(commonText(COMMCONF_BOSS_INTRUSION_BUY_PK_TIMES_MONEY))[bought] ?? fail('LIMIT_REACHED'),
      );
    }
    const { report, hurt } = chase(gateway, key, team, seedFor(player));
    hasWon(player, report);
    const deeds = ownDeeds(player, boss);
    deeds.ihurttotal += hurt;
    deeds.bnew = false;
    // One hit may open several steps. With steps at 100, 500 and 900 and a total of 600, entries 1
    // and 2 become OPEN and 3 stays absent. `??=` leaves a collected step as it is, so later
    // fights don't open it again.
    for (const [i, { ihurtreach }] of stepsOf(player, boss).entries())
      if (deeds.ihurttotal >= ihurtreach) deeds.maward[i + 1] ??= OPEN;
    // Called after the fight so that the condition is read afresh and the place already includes
    // this damage.
    const told = tell(player);
    if (told.stawarduiinfo.ihurtrankno === 1) did(player, Deed.bossFirst);
    return { ...told, stpkreport: report };
  },

  CMD_BOSS_INTRUSION_REACH_AWARD_GET(player, { ireachidx }) {
    // Asks only which shadow is here, not whether it has life left, so steps can still be
    // collected after it has fallen.
    const { boss } = sightAt(player.now);
    const { maward } = ownDeeds(player, boss);
    // Steps count from 1 for the client and in `maward`, but from 0 in the list; an index of 0
    // finds nothing and is refused below.
    const step = stepsOf(player, boss)[ireachidx - 1];
    if (!step || maward[ireachidx] === undefined) fail('RET_INVALIDPARAM');
    if (maward[ireachidx] !== OPEN) fail('ALREADY_TAKEN');
    maward[ireachidx] = COLLECTED;
    unpack(player, step!.iawardid);
    return tell(player);
  },
});
