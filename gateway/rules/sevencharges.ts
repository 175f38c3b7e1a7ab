/*
 * Each day on which the player charges something unlocks the next packet of the running edition,
 * and a command fetches it. The morning, the charge and the command all go through recordOf, which
 * starts a new record once the running edition differs from the recorded one. At that moment the
 * packet list is copied into the notes, because the final settlement needs it for packets that
 * were unlocked but not fetched.
 */
import {
  AWARD_GET_STATUS_COMPLETED,
  AWARD_GET_STATUS_OVER,
  create,
  type TSevenChargeActiveDb,
  TSevenChargeActiveDbSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { BOUGHT_GIFTS } from '../conf/charges';
import { everyMorning } from '../player/daily';
import { whenOver } from '../player/endings';
import { unpack } from '../player/packets';
import type { Player } from '../player/player';
import { chargesOf, whenCharged } from '../player/purchases';
import { isToday } from '../store/clock';

/** Seven packets a month, one for each day on which the player has charged something. */

const packetsOf = (player: Player, { isevenactiveid }: TSevenChargeActiveDb): readonly number[] =>
  player.conf.msevenchargeactivecf[isevenactiveid]?.vgifts ?? [];

const runningFor = ({ conf }: Player) => Object.values(conf.msevenchargeactivecf)[0];
/** The packets of the month that the player is in, also when the configuration has gone on. */
const notesOf = (player: Player) => player.notes('sevencharges', { packets: [] as number[] });

whenOver(
  '七日充值',
  (player) => {
    const last = player.profile.stchargedb?.stsevenchargeactivedb;
    // This pays only while the record still names the old edition. Once recordOf has replaced it
    // the two ids agree, and nothing comes out here.
    if (!last || last.isevenactiveid === (runningFor(player)?.iid ?? 0)) return [];
    return notesOf(player).packets.flatMap((packet, i) => {
      if (last.msevenstatus[i + 1] !== AWARD_GET_STATUS_COMPLETED) return [];
      last.msevenstatus[i + 1] = AWARD_GET_STATUS_OVER;
      return [[packet, 1] as const];
    });
  },
  BOUGHT_GIFTS,
);

/** Takes the player into the month that runs. */
function recordOf(player: Player): TSevenChargeActiveDb {
  const charges = chargesOf(player);
  const running = runningFor(player);
  const last = charges.stsevenchargeactivedb;
  if (last && last.isevenactiveid === (running?.iid ?? 0)) return last;
  charges.stsevenchargeactivedb = create(TSevenChargeActiveDbSchema, { isevenactiveid: running?.iid ?? 0 });
  notesOf(player).packets = [...(running?.vgifts ?? [])];
  return charges.stsevenchargeactivedb;
}
everyMorning(recordOf);

whenCharged((player) => {
  const record = recordOf(player);
  // The next place in the row, not a calendar day: with two entries in the record it is 3. With no
  // edition running the packet list is empty, so the check below stops at 1 > 0.
  const day = Object.keys(record.msevenstatus).length + 1;
  if (day > packetsOf(player, record).length || isToday(record.ilastsevenchargetime, player.now)) return;
  record.ilastsevenchargetime = player.now;
  record.msevenstatus[day] = AWARD_GET_STATUS_COMPLETED;
});

commands({
  CMD_GET_SEVEN_CHARGE_AWARD(player, { iawardindex }) {
    const record = recordOf(player);
    const status = record.msevenstatus[iawardindex];
    if (status === AWARD_GET_STATUS_OVER) fail('ALREADY_TAKEN');
    // Perhaps the month has just turned.
    if (status !== AWARD_GET_STATUS_COMPLETED) fail('EVENT_OVER');
    record.msevenstatus[iawardindex] = AWARD_GET_STATUS_OVER;
    // Places count from 1 and packets from 0: index 3 opens the entry at 2.
    unpack(player, packetsOf(player, record)[iawardindex - 1]);
    return { stsevenchargeactivedb: record };
  },
});
