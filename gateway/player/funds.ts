import { ITEMID_SHELL_MONEY, type TFundAwardDetail } from '../../src/proto';

type Award = readonly [id: number, count: number];

/** Days that a fund pays after the purchase. */
export const FUND_DAYS = 30;
/** Days of a fund that its page shows. */
const SHOWN = [1, 2, 4, 7, 11, 14, 18, 21, 25, 30];
/** Every seventh day and the last one bring more than jade. */
const isFeast = (day: number): boolean => day % 7 === 0 || day === FUND_DAYS;

export interface Fund {
  readonly product: number;
  readonly jade: number;
  readonly feast: Award;
  readonly last: Award;
}
export const funds = {
  stminfundactivedb: { product: 57, jade: 40, feast: [36, 3], last: [36, 10] },
  stmaxfundactivedb: { product: 58, jade: 140, feast: [36, 10], last: [80_031, 40] },
} as const satisfies Record<string, Fund>;

const awardOf = ({ jade, feast, last }: Fund, day: number): Award => {
  if (!isFeast(day)) return [ITEMID_SHELL_MONEY, jade];
  return day === FUND_DAYS ? last : feast;
};

type Detail = Pick<TFundAwardDetail, 'iawardid' | 'iawardnums' | 'iday' | 'ieffecttype'>;

/** What a fund pays, day by day. */
export function payments(fund: Fund) {
  const vaward = Array.from({ length: FUND_DAYS }, (_, i): Detail => {
    const [iawardid, iawardnums] = awardOf(fund, i + 1);
    return { iawardid, iawardnums, iday: i + 1, ieffecttype: Number(isFeast(i + 1)) };
  });
  return { vaward, vshowaward: vaward.filter(({ iday }) => SHOWN.includes(iday)) };
}

/** The level fund: jade for each of these levels. */
export const levelFund = {
  product: 59,
  jade: new Map([
    [20, 300],
    [25, 400],
    [30, 500],
    [35, 600],
    [40, 700],
    [50, 1100],
    [60, 1300],
  ]),
};
