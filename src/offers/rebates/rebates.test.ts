import { expect, test } from 'vitest';
import { enterCity } from '../../../tests/city';
import { play } from '../../../tests/game';
import { HOUR } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import { ITEMID_SHELL_MONEY as JADE } from '../../proto';
import { doCharge } from '../../shell/charge';
import { openStandIn } from '../../workshop/standin';

test('a charge brings a draw; it says what has come back before anything else can be tapped', async () => {
  const leave = await openStandIn(null, async () => 'done');
  const game = await play({ level: 20, items: { [JADE]: 0 } });
  await game.open('charge/chargereturnpanel');
  // Nothing has been charged yet: no draw is left, and the first amount to reach is 6.
  expect([game.node('btn_gacha')!.enabled, game.node('lblShowcount')!.text]).toEqual([false, '6']);
  await game.tap('btn_record');
  expect(game.toast()).toContain('还没有返利记录');
  await game.tap('btnclose');

  doCharge(1); // ¥6
  await game.run(4);
  await game.open('charge/chargereturnpanel');
  // The next amount is ¥30, of which at most 1.2 times come back.
  expect([game.node('lblShowcount')!.text, game.node('lblReturnCount')!.text]).toEqual(['30', '360']);
  await game.tap('btn_gacha');
  const { ishellmoneynum, irebateratio } = getUserDb('chargeReturnGachaData')!.strebaterecord!;
  expect(game.node('lbltipsNum')!.text).toContain(String(ishellmoneynum));
  await game.tap('btnclose');
  // The tap on the closing button had no effect, because the notice was still open.
  expect(game.node('chargereturnpanel')).not.toBeNull();
  await game.tap('okbtn');
  // The charge brought a single draw, and it is used up now.
  expect(game.node('btn_gacha')!.enabled).toBe(false);
  await game.tap('btn_record');
  await game.run(0.5);
  expect(game.node('chargereturnlogitem')!.text).toContain(`${irebateratio}%`);
  // The end comes nearer also while the phone sleeps.
  const hoursLeft = () => Number(game.node('lblTime')!.text.match(/(\d+)时/)![1]);
  const before = hoursLeft();
  game.later(HOUR);
  await game.run(1);
  // The label shows hours without the days, so they may wrap: from 0 to 23 gives (0 - 23 + 24) %
  // 24 = 1.
  expect((before - hoursLeft() + 24) % 24).toBe(1);
  leave();
});

test('a medal in the city leads to the draws while there are any, and what comes back is there at once', async () => {
  const leave = await openStandIn(null, async () => 'done');
  const game = await enterCity({ items: { [JADE]: 0 } });
  const hasMedal = () => game.node('btn_chargereturn') !== null;
  expect(hasMedal()).toBe(false);
  doCharge(1);
  await game.run(4);
  // An award panel that has come up after the payment would lie over the city, so it is closed
  // first.
  if (game.node('awardpanel')) await game.press('Escape');
  // Counted after the charge, so that the difference is only what the draw gives back.
  const before = game.item(JADE);
  await game.tap('btn_chargereturn');
  await game.tap('btn_gacha');
  expect(game.item(JADE)).toBe(before + getUserDb('chargeReturnGachaData')!.strebaterecord!.ishellmoneynum);
  await game.tap('okbtn');
  await game.tap('btnclose');
  await game.run(1);
  // The only draw is spent, so the medal must be gone once the city has had time to notice.
  expect(hasMedal()).toBe(false);
  leave();
});
