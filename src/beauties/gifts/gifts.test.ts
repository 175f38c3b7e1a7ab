/*
 * Plays the screens for gifts and packs in a simulated game: each of the first three tests starts
 * one with chosen items, opens panels by path and taps nodes by name. Results are read from item
 * counts, toasts, labels and the beauty's own record, so both the data and what the player sees
 * are checked. Steps build on each other within a test, as a tap finds only what the taps before
 * it have brought up. The last test needs no game and calls two plain functions with numbers.
 */
import { expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { getTips } from '../../data/configdata';
import { getBeautyDb, getItemCount } from '../../data/datamanager';
import { registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { driver } from '../../engine/driver';
import { ITEMID_BOLD, ITEMID_SHELL_MONEY, ITEMID_WITTY } from '../../proto';
import { getCurrentSceneScript } from '../../shell/navigation';
import { panelOf } from '../../shell/openpanel';
import { CHARM_PACK } from './beautycharmpackageuse';
import { inOrder, rateText } from './beautycharmpreviewpanel';
import type { beautygiftgivepanel } from './beautygiftgivepanel';

const BEAUTY = 30005;
const SOLD = 1023;
async function closeAwards(): Promise<void> {
  // The award must be up already, or the assertion on a missing panel fails; the half second
  // afterwards lets it leave before the next tap.
  panelOf(getCurrentSceneScript(), 'luckdial/dialawardpanel')!.hide();
  await driver.run(0.5);
}

test('a gift completes a level, its gain is told, and the next nature stays chosen', async () => {
  const game = await play({ items: { [BEAUTY]: 1, [ITEMID_WITTY]: 50, 30001: 1 } });
  const panel = (await game.open('beauty/beautygiftgivepanel', BEAUTY)) as beautygiftgivepanel;
  // Both notifications land in one list, so their order counts: first the refresh with the
  // beauty's id, then the gains.
  const heard: unknown[] = [];
  registeNotificationCenter(userEvent.refresh, ({ data }) => heard.push(data));
  registeNotificationCenter(userEvent.upgradeBeautyGlamour, ({ data }) => heard.push(data));
  // 32 points are needed, and a thing is worth 10.
  expect([game.node('lblGiveItemNum')?.text, panel.lblLevel.text]).toEqual(['4', 'Lv.1/50']);
  await game.tap('giveitem');
  await game.tap('commoniteminfopanel/btnclose');
  await game.tap('btnGiftGive');
  const [charm] = getBeautyDb(BEAUTY)!.vglamourdb;
  // Four gifts give 4 × 10 = 40 points; 32 complete level 1 and the remaining 8 stay as experience
  // on level 2. That also leaves 50 − 4 = 46 gifts.
  expect(charm).toMatchObject({ shlvl: 2, iexp: 8 });
  expect(panel.gains[0].lblNextValue.text).toBe('Lv.3');
  expect(heard[0]).toBe(BEAUTY);
  expect(Object.values(heard[1] as object).filter((gain) => gain > 0)).toHaveLength(1);
  expect(getItemCount(ITEMID_WITTY)).toBe(46);
  // What can't grow any more is offered nothing.
  const { shlvl } = charm!;
  // The record is changed in place, as the panel reads the same one; the real level is put back
  // below so that the later steps aren't affected.
  charm!.shlvl = 50;
  await game.tap('nature_0');
  await game.tap('btnGiftGive');
  expect([game.node('lblGiveItemNum')?.text, game.toast()]).toEqual(['0', getTips('getskinuplv')]);
  charm!.shlvl = shlvl;
  // For the third nature there is nothing: the way leads to the packs, where it is chosen already.
  await game.tap('nature_2');
  await game.tap('btnGiftGive');
  expect(game.toast()).not.toBe('');
  await game.run(1.5);
  expect(game.node('beautycharmpackagepanel')).toBeTruthy();
  // Another beauty in the same panel must not reset the choice: the third nature is still the
  // selected one.
  panel.setBeautyID(30001);
  expect(panel.lblSelected.text).toBe('飒');
});

test('packs are opened for what the player wants and bought up to their limit', async () => {
  const game = await play({ items: { [BEAUTY]: 1, [CHARM_PACK]: 3, [ITEMID_SHELL_MONEY]: 5000 }, vip: 3 });
  const gifts = (await game.open('beauty/beautygiftgivepanel', BEAUTY)) as beautygiftgivepanel;
  const packs = await game.open('beauty/beautycharmpackagepanel');
  // Nothing has been chosen yet, so this tap must leave all three packs unopened.
  await game.tap('btnOpen');
  expect(game.item(CHARM_PACK)).toBe(3);
  (packs as never as { selectBuyItemBuyID(id: number): void }).selectBuyItemBuyID(ITEMID_BOLD);
  await game.tap('btnOpen');
  // One tap opens all three packs, five gifts from each, and the gift panel opened earlier shows
  // the new count as well.
  expect([game.item(CHARM_PACK), game.item(ITEMID_BOLD), gifts.owned[2].text]).toEqual([0, 15, '15']);
  await game.run(1);
  await closeAwards();
  // The price is taken from the button, so the test holds for whatever the configuration asks.
  const price = Number(game.node('btnBuy')!.text);
  const jade = game.item(ITEMID_SHELL_MONEY);
  for (let bought = 1; bought <= 3; bought++) {
    await game.tap('btnBuy');
    await game.tap('okbtn');
    await game.run(1);
    // Totals are compared with the start, not with the round before: after the second purchase two
    // packs are owned and twice the price is gone.
    expect([game.item(SOLD), jade - game.item(ITEMID_SHELL_MONEY)]).toEqual([bought, bought * price]);
    await closeAwards();
  }
  expect(game.node('btnBuy')?.enabled).toBe(false);
});

test('a pack for VIPs says so, and refuses others before any question; the sale lasts for days', async () => {
  const game = await play({ items: { [BEAUTY]: 1, [ITEMID_SHELL_MONEY]: 5000 }, vip: 0 });
  await game.open('beauty/beautycharmpackagepanel');
  // The s flag lets the dot cross line breaks, since the days left and the VIP level may stand on
  // different lines.
  expect(game.node('beautycharmpackagebuy')!.text).toMatch(/活动剩余: \d天.*VIP1/s);
  await game.tap('btnBuy', 1);
  // The missing okbtn proves that the refusal comes before the purchase has to be confirmed.
  expect([game.toast(), game.node('okbtn')]).toEqual([getTips('viplevelnotenough'), null]);
});

test('the next milestone leads; when all are reached the greatest does', () => {
  const milestones = [10, 20, 30, 40].map((lvl) => ({ lvl }));
  // At 25 levels, 10 and 20 are reached and move behind 30 and 40; at 45 nothing is left to reach,
  // so 40 leads and the rest follow in ascending order.
  const order = (levels: number) => inOrder(milestones, levels).map(({ lvl }) => lvl);
  expect([order(5), order(25), order(45)]).toEqual([
    [10, 20, 30, 40],
    [30, 40, 10, 20],
    [40, 10, 20, 30],
  ]);
  // Rates come in hundredths of a percent: 1234 is 12.34%, shown with one decimal, and a whole
  // number loses its decimal.
  expect([rateText(1234), rateText(1000)]).toEqual(['12.3%', '10%']);
});
