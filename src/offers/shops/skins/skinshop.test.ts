/*
 * Plays the costume shop through a simulated game: buying from the shelf, the order and filtering
 * of the shelves, and arriving with one costume in mind. The first test goes through the whole
 * path of taps and checks the player's items, while the second calls shelvesOfSkins() directly and
 * needs no scene.
 */
import { expect, test } from 'vitest';
import { play } from '../../../../tests/game';
import { getAllSaleItemCF, getSaleItemCF } from '../../../data/configdata';
import { getServerTime, isSkinOwn } from '../../../data/datamanager';
import { Figure } from '../../../engine';
import { topmost } from '../../../engine/driver';
import { ITEMID_SILK as SILK, ITEMID_SKY_SILK as SKY_SILK } from '../../../proto';
import { getCurrentSceneScript, showScene } from '../../../shell/navigation';
import { shelvesOfSkins, type skinshopscene } from './skinshopscene';
import type { skinshopshelf } from './skinshopshelf';

/**
 * Ids are the beauty times 100 plus the dress: 30001 * 100 + 1 and 30002 * 100 + 1.
 */
const [FIRST, SECOND] = [3_000_101, 3_000_201];
/**
 * Flattens the shelves into one list of costume ids, so that order can be compared without regard
 * to rows.
 */
const hung = () => shelvesOfSkins().flatMap((shelf) => shelf.map(({ sale }) => sale.iitemid));
const cell = (shelf: number, place: number) =>
  ((getCurrentSceneScript() as skinshopscene).list.getListItem(shelf) as skinshopshelf).getItem(place)!;

test('a costume is tried on, paid with either silk, and hangs there as hers', async () => {
  const game = await play({ level: 40, items: { [SILK]: 100, [SKY_SILK]: 500 } });
  await game.go('SkinShopScene');
  await game.run(1);
  cell(0, 0).onBtnClick();
  await game.run(2);
  // The costume can be seen on her, though the player hasn't met her yet.
  expect(topmost('beautynode')!.getComponentInChildren(Figure)!.skin).toBe('02');
  // The first price is too dear for the player.
  await game.tap('btnPiece');
  expect(game.toast()).toContain('道具还差一些');
  await game.tap('btnCoin');
  await game.run(1);
  expect(game.node('skinbuyconfirm')!.text).toContain('120');
  await game.tap('btnCoin');
  await game.run(1);
  // Only the second currency pays: 500 - 120 = 380, while the other silk stays at 100.
  expect([game.item(SILK), game.item(SKY_SILK), isSkinOwn(FIRST)]).toEqual([100, 380, true]);
  expect([cell(0, 0).btnCoin.interactable, cell(0, 0).data!.isBought]).toEqual([false, true]);
});

// Both costumes are owned from the start, so they form the tail, in reverse of their sorted order.
test('what she has hangs at the end, the last one first; what isn’t sold now doesn’t hang at all', async () => {
  await play({ level: 40, items: { [FIRST]: 1, [SECOND]: 1 } });
  const all = hung();
  expect(all.slice(-2)).toEqual([SECOND, FIRST]);
  const next = Object.values(getAllSaleItemCF()!).find(({ iitemid }) => iitemid === all[0])!;
  // Changes the sale's configuration in place; the next line proves that a lookup by id sees the
  // same change. An end time equal to the present already takes the sale off the shelves.
  next.isaleendtime = getServerTime();
  expect(getSaleItemCF(next.isaleid)!.isaleendtime).toBe(next.isaleendtime);
  expect(hung()).toEqual(all.slice(1));
});

test('who comes for one costume sees her in it at once, or hears where it is to be had', async () => {
  const game = await play({ level: 40 });
  const goFor = async (beautyid: number, skinid: number) => {
    await game.go('SkinShopScene', { data: { beautyid, skinid } });
    await game.run(1);
  };
  await goFor(30_006, 1);
  expect(game.node('beautyskinshow')!.text).toContain('240');
  showScene('SkinShopScene', { data: { beautyid: 30_006, skinid: 2 } });
  await game.run(1);
  expect(game.toast()).toContain('相约');
});
