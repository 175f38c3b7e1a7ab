/*
 * Decides when the buttons for the seven-day recharge and for the charge panel wear a red dot. The
 * checks read the player's charge record afresh at each call and look for an award that is
 * completed but not yet collected. `dots` ties them to the panels behind the buttons.
 */
import { getConfigStruct } from '../../data/configdata';
import { getProfileDb, getServerTime } from '../../data/datamanager';
import { AWARD_GET_STATUS_COMPLETED } from '../../proto';
import { behind, type DotRules } from '../../shell/dots';
import { checkMonthCardAward, levelFundHarvestable } from './awards';

const charges = () => getProfileDb()?.stchargedb;
const isWaiting = (awards: Readonly<Record<number, number>>): boolean =>
  Object.values(awards).includes(AWARD_GET_STATUS_COMPLETED);

/** A day of the seven days of recharges has earned its award, and they still run. */
export function checkSevenDayActive(): boolean {
  const mine = charges()?.stsevenchargeactivedb;
  const event = getConfigStruct('mSevenChargeActiveCF', mine?.isevenactiveid);
  const now = getServerTime();
  // Both ends are exclusive: at exactly `ibegintime` or `iendtime` the answer is false.
  return Boolean(mine && event) && event!.ibegintime < now && now < event!.iendtime && isWaiting(mine!.msevenstatus);
}

const BIG_FUND = 1;

/** A fund that the player has bought pays today. */
export function chargeFundHarvestable(kind?: number): boolean {
  // Any kind other than 1, a missing one included, means the small fund. The rule for
  // `btn_goodCharge` therefore asks twice, once without a kind and once with `BIG_FUND`.
  const fund = kind === BIG_FUND ? charges()?.stmaxfundactivedb : charges()?.stminfundactivedb;
  return Boolean(fund?.iactivetime) && isWaiting(fund!.mrecord);
}

export const dots: DotRules = {
  btn_sevencharge: behind('charge/sevendaychargepanel', checkSevenDayActive),
  btn_goodCharge: behind(
    'goodcharge/goodchargepanel',
    () => checkMonthCardAward() || levelFundHarvestable() || chargeFundHarvestable() || chargeFundHarvestable(BIG_FUND),
  ),
};
