import type { TBuyTournamentTimes } from '../proto';

/** What one more try costs depends on how many were bought before; past the end of the list the last price stays. */
export type PriceSteps = readonly Pick<TBuyTournamentTimes, 'ishellmoney'>[] | null | undefined;

/** The price of `count` tries for somebody who has `bought` some already. */
export function caculateTotalPrice(steps: PriceSteps, bought: number, count: number): number {
  if (!steps?.length || !(count > 0)) return 0;
  const tiered = steps.slice(bought, bought + count);
  const sum = tiered.reduce((total, step) => total + step.ishellmoney, 0);
  return sum + (count - tiered.length) * steps[steps.length - 1].ishellmoney;
}

/** How many more tries the money pays for. Tries past the end of the list count only while they cost something. */
export function caculateBuyMaxAmount(steps: PriceSteps, bought: number, money: number): number {
  if (!steps?.length || !(money >= 0)) return 0;
  let [count, left] = [0, money];
  for (const { ishellmoney } of steps.slice(bought)) {
    if (ishellmoney > left) return count;
    left -= ishellmoney;
    count++;
  }
  const last = steps[steps.length - 1].ishellmoney;
  return last > 0 ? count + Math.floor(left / last) : count;
}
