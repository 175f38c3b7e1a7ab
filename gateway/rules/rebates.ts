/*
 * Pays back part of what a player charges as shell money. Charging adds to the sum of the period
 * and makes a draw ready for each amount reached; CMD_REBATE_LOTTERY uses these up one by one, and
 * those left over are drawn when the period ends. The commands and the other hooks go through
 * rebatesOf, which starts a new record when needed, so leftovers must be settled before it first
 * runs in a new period.
 */
import {
  create,
  ITEMID_SHELL_MONEY,
  type TRebateCF,
  type TRebateDb,
  TRebateDbSchema,
  type TRebateRecord,
  TRebateRecordSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { BOUGHT_GIFTS } from '../conf/charges';
import { everyMorning } from '../player/daily';
import { whenOver } from '../player/endings';
import type { Player } from '../player/player';
import { whenCharged } from '../player/purchases';

/** Part of what a player charges comes back: each amount that he reaches brings a draw, and the draw says how much of it. */

/** Shell money for a yuan. */
const PER_YUAN = 10;

/** The amounts from the least on. */
const tiersOf = ({ conf }: Player): TRebateCF[] =>
  Object.values(conf.mrebatecf).sort((a, b) => a.irechargemoney - b.irechargemoney);

/**
 * An amount without an entry in mhaveget has not been reached yet.
 */
const DRAW = { ready: 1, drawn: 2 };

function draw(player: Player, { imin, imax, irechargemoney: imoney }: TRebateCF): TRebateRecord {
  // Both ends can come up: from 10 to 20, a random 0.99 gives 10 + floor(10.89) = 20. For an
  // amount of 100 at 15 percent, 10 * 100 * 15 / 100 then makes 150 shell money.
  const irebateratio = imin + Math.floor(player.random() * (imax - imin + 1));
  return create(TRebateRecordSchema, {
    imoney,
    irebateratio,
    ishellmoneynum: Math.floor((PER_YUAN * imoney * irebateratio) / 100),
  });
}

/**
 * The opening of the least amount stands for the whole period, and itime is when the record was
 * last used. Without any amounts nothing is over.
 */
const isOver = ({ itime }: TRebateDb, tiers: readonly TRebateCF[]): boolean => itime < (tiers[0]?.iopentime ?? 0);

/** What is left of a period is drawn for the player. */
whenOver(
  '充值返利',
  (player) => {
    // Read directly, since rebatesOf would put a new record in place of the old one.
    const mine = player.profile.stchargedb?.strebatedb;
    const tiers = tiersOf(player);
    if (!mine || !isOver(mine, tiers)) return [];
    return tiers.flatMap((tier) => {
      if (mine.mhaveget[tier.irechargeid] !== DRAW.ready) return [];
      mine.mhaveget[tier.irechargeid] = DRAW.drawn;
      return [[ITEMID_SHELL_MONEY, draw(player, tier).ishellmoneynum] as const];
    });
  },
  BOUGHT_GIFTS,
);

/** A new period begins at nothing. */
function rebatesOf(player: Player) {
  const { now } = player;
  const tiers = tiersOf(player);
  const charges = player.profile.stchargedb ?? fail('RET_INVALIDPARAM');
  if (!charges.strebatedb || isOver(charges.strebatedb, tiers))
    charges.strebatedb = create(TRebateDbSchema, { ilefttimes: 0, iamountsum: 0, inextid: tiers[0]?.irechargeid });
  // Stamped after isOver has seen the old time. Merely looking at the rebates counts as use too.
  charges.strebatedb.itime = now;
  return { mine: charges.strebatedb, tiers };
}

everyMorning((player) => {
  if (player.profile.stchargedb) rebatesOf(player);
});

whenCharged((player, yuan) => {
  const { mine, tiers } = rebatesOf(player);
  mine.iamountsum += yuan;
  for (const { irechargeid, irechargemoney } of tiers) {
    // Drawn amounts have an entry as well, so none is offered twice. With amounts of 50, 100 and
    // 200, a sum going from 30 to 110 readies two draws at once.
    if (mine.iamountsum < irechargemoney || irechargeid in mine.mhaveget) continue;
    mine.mhaveget[irechargeid] = DRAW.ready;
    mine.ilefttimes++;
  }
  mine.inextid = tiers.find(({ irechargeid }) => !(irechargeid in mine.mhaveget))?.irechargeid ?? 0;
});

commands({
  CMD_REBATE_GET_MSG: (player) => ({ strebatedb: rebatesOf(player).mine }),

  CMD_REBATE_LOTTERY(player) {
    const { mine, tiers } = rebatesOf(player);
    // The amounts are sorted, so the least one that is ready is drawn first.
    const tier = tiers.find(({ irechargeid }) => mine.mhaveget[irechargeid] === DRAW.ready) ?? fail('LIMIT_REACHED');
    const strebaterecord = draw(player, tier);
    mine.mhaveget[tier.irechargeid] = DRAW.drawn;
    mine.ilefttimes--;
    mine.vrebaterecord.push(strebaterecord);
    player.award(ITEMID_SHELL_MONEY, strebaterecord.ishellmoneynum);
    player.touch('stchargedb');
    return { strebaterecord, ilefttimes: mine.ilefttimes, irebateratio: strebaterecord.irebateratio, inextid: mine.inextid };
  },

  CMD_REBATE_GET_RECORD: (player) => ({ vrebaterecord: rebatesOf(player).mine.vrebaterecord }),
});
