/*
 * Plays the bag through its screen: items are granted, nodes are tapped by name, and then counts,
 * buttons and panels are compared. Each test starts a game of its own through play, mostly by way
 * of openBag. The small readers look up the current scene at every call, so they follow its
 * changes but need the bag to be open. Some tests also reach into the gateway, to tell what the
 * server holds from what the client believes.
 */
import { expect, test } from 'vitest';
import { PlainServer } from '../../../gateway/doors/plain';
import { Gateway } from '../../../gateway/gateway';
import { rows } from '../../../gateway/store/tables';
import { play } from '../../../tests/game';
import { quickest } from '../../../tests/quickest';
import { getAllEquipments, getAuraDbMap, ownGenerals, setItemCount } from '../../data/datamanager';
import { GuideSceneType } from '../../data/guidekeys';
import { stage } from '../../engine';
import { ITEMID_ENERGY, ITEMID_MONEY, ITEMTYPE_PACKET } from '../../proto';
import { shell } from '../../shell/shell';
import type { bagscene } from './bagscene';
import { pieceOf } from './contents';

/** Coins, books, iron and five needles. */
const CHEST = 1003;

type Game = Awaited<ReturnType<typeof play>>;

const bag = () => stage.scene!.getComponent<bagscene>('bagscene')!;
const chosen = () => bag().list.chosen?.itemCF.iitemid;
/**
 * Hidden buttons are left out and the rest keep their order in the scene, which the exact
 * comparisons below depend on.
 */
const buttons = () =>
  bag()
    .card.buttons.children.filter(({ active }) => active)
    .map(({ name }) => name);

async function openBag(items: Record<number, number>, tab?: string, Server?: typeof Gateway): Promise<Game> {
  const game = await play({ level: 30, items }, Server);
  await game.go('BagScene');
  if (tab) await game.tap(tab);
  return game;
}
/** Taps the first cell of that thing. */
async function pick(game: Game, id: number): Promise<void> {
  const { list } = bag().list;
  for (let i = 0; i < list.getListDataNum(); i++) {
    if (list.getListData<{ itemCF: { iitemid: number } }>(i)!.itemCF.iitemid !== id) continue;
    // The list scrolls by rows of five cells: thing 12 is in row 2.
    list.setListStartIndex(Math.floor(i / 5));
    // The list gets time to lay out the row before its cell is asked for.
    await game.run(0.3);
    const cell = list.getListItem(i)!.node;
    // The tap goes by name and the cells share one, so the wanted cell is renamed for a moment.
    // Its name is put back, or a later pick could hit this cell instead.
    cell.name = 'wanted';
    await game.tap('wanted');
    cell.name = 'item';
    return;
  }
  throw new Error(`${id} isn't there`);
}

test('enough keepsakes bring their general; those of the others then come first', async () => {
  const game = await openBag({ 80012: 60, 80001: 42 });
  expect([chosen(), buttons()]).toEqual([80012, ['btnSell', 'btnUse']]);
  const generals = ownGenerals().length;
  await game.tap('btnUse');
  expect(game.node('lblMade')!.text).toBe('x1');
  await game.tap('btnCompose');
  // One general takes 50 of the 60 keepsakes. The 10 left are too few for another, so the choice
  // moves on to the 42 of the other kind.
  expect([ownGenerals().length, game.item(80012), chosen()]).toEqual([generals + 1, 10, 80001]);
  expect([game.node('itemcomposepanel'), game.node('dialawardpanel')]).toEqual([null, expect.anything()]);
});

// Runs once against each server class. No tab is tapped, so the scene has to find something to
// choose by itself.
test.each([Gateway, PlainServer])('whoever has no keepsakes yet opens his bag on what he has (%o)', async (Server) => {
  await openBag({ [ITEMID_ENERGY]: 3 }, undefined, Server);
  expect(chosen()).toBeDefined();
});

test('the price on the panel is what comes into the purse', async () => {
  const game = await openBag({ 80001: 42 });
  const money = game.item(ITEMID_MONEY);
  await game.tap('btnSell');
  await game.tap('Max');
  // Read before the sale is confirmed, so that the promise on the panel is held against the purse
  // afterwards. The first tap on btnSell opened the panel, and the next one sells.
  const gain = Number(game.node('lblGain')!.text);
  await game.tap('btnSell');
  expect([game.item(80001), game.item(ITEMID_MONEY) - money]).toEqual([0, gain]);
  expect(gain).toBeGreaterThan(0);
  expect([game.node('emptytip'), game.node('about')]).toEqual([expect.anything(), null]);
});

test('putting things together costs what the panel says', async () => {
  const game = await openBag({ 3101: 100, [ITEMID_MONEY]: 200_000 }, 'toggle_Debris');
  const money = game.item(ITEMID_MONEY);
  await game.tap('btnUse');
  // Each piece takes 20 parts and 10,000 coins. The 200,000 coins would pay for 20, so the 100
  // parts set the limit at 5.
  expect([game.node('lblMade')!.text, game.node('lblPrice')!.text]).toEqual(['x5', '50000']);
  await game.tap('btnCompose');
  expect([game.item(3001), game.item(3101), money - game.item(ITEMID_MONEY)]).toEqual([5, 0, 50_000]);
});

test('what was put together stays chosen while there is enough of it, even if the coins have run out', async () => {
  const game = await openBag({ 3101: 40, 3102: 40, [ITEMID_MONEY]: 15_000 }, 'toggle_Debris');
  // Takes whichever of the two isn't chosen at the start; otherwise a choice that merely falls
  // back to the first thing would pass as well.
  const second = chosen() === 3101 ? 3102 : 3101;
  await pick(game, second);
  await game.tap('btnUse');
  await game.tap('Min');
  await game.tap('btnCompose');
  expect([game.item(second), chosen()]).toEqual([20, second]);
});

test('once a costume is sewn, nothing more can be done with what is left of it', async () => {
  const game = await openBag({ 9000501: 70, 30005: 1 }, 'toggle_All');
  await pick(game, 9000501);
  expect(buttons()).toEqual(['btnUse']);
  await game.tap('btnUse');
  await game.run(1);
  await pick(game, 9000501);
  // Sewing takes 50 of the 70. The other 20 stay in the bag, but no button is offered for them.
  expect([game.item(9000501), buttons()]).toEqual([20, []]);
});

test('a piece of equipment is sold after a question, unless it is worn or locked', async () => {
  const game = await openBag({ 40212: 1, 40211: 1 }, 'toggle_All');
  const pieces = () => Object.values(getAllEquipments()!).flatMap((store) => Object.values(store.mequipstoredb));
  await pick(game, 40212);
  // The unique id tells this very piece from others of its kind, which share the equipment id.
  const piece = pieceOf(bag().list.chosen!)!;
  expect(buttons().slice(0, 2)).toEqual(['btnSell', 'btnStrengthen']);
  // The lock is set directly on the gateway's record, without any request from the client.
  game.gateway
    .everyone(1)[0]
    .equipment()
    .find(({ iuniqid }) => iuniqid === piece.iuniqid)!.blockup = true;
  // Both pieces go through the same taps, so the lock is what decides between them.
  const sell = async () => {
    await game.tap('btnSell');
    await game.tap('okbtn');
  };
  await sell();
  expect(pieces().some(({ iuniqid }) => iuniqid === piece.iuniqid)).toBe(true);
  await pick(game, 40211);
  await sell();
  expect(pieces().some(({ iequipmentid }) => iequipmentid === 40211)).toBe(false);
  await pick(game, 40212);
  await game.tap('btnStrengthen');
  await game.run(2);
  expect(game.scene()).toBe('EquipScene');
});

test('books are learned once, energy is drunk, packets are opened', async () => {
  const game = await openBag({ [ITEMID_ENERGY]: 2, 3002: 2, 1001: 1 }, 'toggle_Others');
  await pick(game, 3002);
  await game.tap('btnUse');
  // One of the two books is used up and the aura stands at level 1. The second copy can only be
  // sold.
  expect([getAuraDbMap()![2]?.shlvl, game.item(3002), buttons()]).toEqual([1, 1, ['btnSell']]);
  await pick(game, 1001);
  await game.tap('btnUse');
  await game.tap('openbtn');
  expect(game.item(1001)).toBe(0);
});

test('every kind of packet can be opened', async () => {
  const packets = rows('t_item').filter(({ shitemtype }) => Number(shitemtype) === ITEMTYPE_PACKET);
  // A later row replaces an earlier one of the same subtype, so one packet of each kind remains.
  const kinds = new Map(packets.map(({ shsubitemtype, iitemid }) => [shsubitemtype, Number(iitemid)]));
  const game = await openBag(Object.fromEntries([...kinds.values()].map((id) => [id, 1])), 'toggle_Others');
  for (const [kind, id] of kinds) {
    await pick(game, id);
    await game.tap('btnUse');
    expect(game.node('openbtn'), `a packet of kind ${kind}`).not.toBeNull();
    // The packet is closed unopened; the test asks only whether each kind offers the button, and
    // the next pick needs the bag in front.
    await game.tap('btnclose');
  }
});

test('whoever claims to have more than there is gets a message, and loses nothing', async () => {
  const game = await openBag({ 80001: 5 });
  // Raises the client's count alone; the gateway still holds 5. The list is reloaded so that the
  // panel works with the false number and the server has to refuse.
  setItemCount(80001, 500);
  bag().list.reload();
  await game.tap('btnUse');
  await game.tap('btnCompose');
  expect(game.toast()).not.toBe('');
  // After the refusal the panel stays open and the gateway's count is unchanged.
  expect([game.node('itemcomposepanel'), game.gateway.everyone(1)[0].count(80001)]).toEqual([expect.anything(), 5]);
});

test('2500 pieces are there at once, and sort', async () => {
  const game = await play({ level: 30, items: { 40211: 900, 40212: 900, 40011: 700 } });
  await game.go('BagScene');
  expect(await quickest(100, () => bag().list.openTab(0))).toBeLessThan(100);
  // The granted pieces make exactly 2500, and the player's other belongings bring the list above
  // that.
  expect(bag().list.list.getListDataNum()).toBeGreaterThan(2500);
  await game.tap('btnSort');
  await game.tap('price');
  const { list } = bag().list;
  const priceAt = (i: number) => list.getListData<{ isellprice: number }>(i)!.isellprice;
  const last = list.getListDataNum() - 1;
  // The largest kind has 900 pieces, so places 2400 apart hold different kinds. The first tap on
  // the price puts the dear ones first, the second turns the order round.
  expect(priceAt(last - 2400)).toBeGreaterThan(priceAt(last));
  await game.tap('price');
  expect(priceAt(last - 2400)).toBeLessThan(priceAt(last));
});

test('the lesson leads from the keepsakes to a general and back', async () => {
  const game = await play({ level: 12, chapter: 2, items: { 80012: 110, [CHEST]: 1 } });
  // The history of scenes is emptied before the main scene is entered, so that leaving the bag at
  // the end has a known way back.
  shell.OldSceneData = [];
  await game.go('MainScene');
  await game.go('BagScene', { type: GuideSceneType.BagFirstGuide, data: { indeguideid: 19 } });
  const generals = () => ownGenerals().length;
  const before = generals();
  const steps: boolean[] = [];
  for (let step = 1; step <= 5; step++) {
    await game.run(1);
    // Noted before the tap, because the tap moves the lesson on. The five rounds match the five
    // steps of the lesson in bagguide.
    steps.push(game.node('newguide') !== null);
    await game.tap('tochArea');
  }
  await game.run(3);
  expect(steps.every(Boolean)).toBe(true);
  // 110 keepsakes make two generals at 50 each, and the chest is left untouched.
  expect([generals(), game.scene(), game.item(CHEST)]).toEqual([before + 2, 'MainScene', 1]);
});
