import {
  AWARD_GET_STATUS_COMPLETED,
  AWARD_GET_STATUS_OVER,
  create,
  type TSevenChargeActiveDb,
  TSevenChargeActiveDbSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { FORGOTTEN_GIFTS } from '../conf/charges';
import { everyMorning } from '../player/daily';
import { send } from '../player/letters';
import { unpack } from '../player/packets';
import type { Player } from '../player/player';
import { chargesOf, whenCharged } from '../player/purchases';
import { isToday } from '../store/clock';

/** Seven packets a month, one for each day on which the player has charged something. */

const packetsOf = (player: Player, { isevenactiveid }: TSevenChargeActiveDb): readonly number[] =>
  player.conf.msevenchargeactivecf[isevenactiveid]?.vgifts ?? [];

/** Takes the player into the month that runs; what he has left of the last one comes by letter. */
function recordOf(player: Player): TSevenChargeActiveDb {
  const charges = chargesOf(player);
  const running = Object.values(player.conf.msevenchargeactivecf)[0];
  const last = charges.stsevenchargeactivedb;
  if (last && last.isevenactiveid === (running?.iid ?? 0)) return last;
  const notes = player.notes('sevencharges', { packets: [] as number[] });
  const forgotten = notes.packets.filter((_, i) => last?.msevenstatus[i + 1] === AWARD_GET_STATUS_COMPLETED);
  if (forgotten.length)
    send(
      player,
      FORGOTTEN_GIFTS,
      { name: '七日充值' },
      forgotten.map((packet) => [packet, 1]),
    );
  charges.stsevenchargeactivedb = create(TSevenChargeActiveDbSchema, { isevenactiveid: running?.iid ?? 0 });
  notes.packets = [...(running?.vgifts ?? [])];
  return charges.stsevenchargeactivedb;
}
everyMorning(recordOf);

whenCharged((player) => {
  const record = recordOf(player);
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
    unpack(player, packetsOf(player, record)[iawardindex - 1]);
    return { stsevenchargeactivedb: record };
  },
});
