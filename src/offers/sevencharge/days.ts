import { getSevenChargeActiveCF } from '../../data/configdata';
import { getProfileDb, getServerTime } from '../../data/datamanager';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, type TSevenChargeActiveCF } from '../../proto';
import { showCommAwardPanel } from '../../shell/factories';

/** One of the seven days of charges. */
export interface ChargeDay {
  readonly giftid: number;
  /** From 1. */
  readonly chargeday: number;
  /** AWARD_GET_STATUS_... */
  readonly status: number;
  /** Days on which the player has charged. */
  readonly curcharge: number;
}

const recordOf = () => getProfileDb()?.stchargedb?.stsevenchargeactivedb ?? null;
export const chargedDays = (): number => Object.keys(recordOf()?.msevenstatus ?? {}).length;

/** The event while it runs. */
export function runningDays(): TSevenChargeActiveCF | null {
  const event = getSevenChargeActiveCF(recordOf()?.isevenactiveid);
  const now = getServerTime();
  return event && event.ibegintime < now && now < event.iendtime ? event : null;
}

const COLLECTED = 2;
const LAST = 999_999;

/** What can be collected comes first, what has been collected last. */
function orderDays(packets: readonly number[], states: Readonly<Record<number, number>>): ChargeDay[] {
  const rank = (day: number) => (states[day] === COLLECTED ? LAST : (states[day] ?? day));
  const curcharge = Object.keys(states).length;
  return packets
    .map((giftid, i): ChargeDay => ({ giftid, chargeday: i + 1, status: states[i + 1] ?? 0, curcharge }))
    .sort((a, b) => rank(a.chargeday) - rank(b.chargeday));
}
export const daysOf = ({ vgifts }: TSevenChargeActiveCF): ChargeDay[] => orderDays(vgifts, recordOf()?.msevenstatus ?? {});

/** Collects the packet of a day, and shows it. */
export const collectDay = (day: number, onOk: () => void): void =>
  ask(cmd.CMD_GET_SEVEN_CHARGE_AWARD, { iawardindex: day }, ({ vawardlist }) => {
    showCommAwardPanel(vawardlist);
    onOk();
  });
