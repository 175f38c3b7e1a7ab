/*
 * Puts a single petdismissitem over the running clinic scene and drives it by real taps and game
 * time. placeFor feeds the cell through updateItem, as a list would, and collects in heard the
 * general ids that its callback sees.
 */
import { expect, test } from 'vitest';
import buildPlace from '../../../assets/prefabs/pet/petdismissitem';
import { play } from '../../../tests/game';
import { getServerTime, ownGenerals } from '../../data/datamanager';
import { getCanvas } from '../../shell/navigation';
import { petdismissitem } from './petdismissitem';

async function placeFor(entry: object) {
  const game = await play({ level: 20 });
  await game.go('PetSamsaraScene');
  const cell = buildPlace().getComponent(petdismissitem)!;
  getCanvas()!.node.addChild(cell.node, 50);
  cell.node.name = 'wanted';
  const heard: number[] = [];
  // The caller's entry is spread last, so it can replace any of these defaults.
  cell.updateItem(0, {
    index: 3,
    this: null,
    petItemCallBack: (place: petdismissitem) => heard.push(place.getPetId()),
    ...entry,
  });
  await game.run(0.1);
  return { ...game, cell, heard };
}

test('whoever is tapped is handed back, and his place is free', async () => {
  const game = await placeFor({ data: { igeneralinsid: 0 } });
  const [general] = ownGenerals();
  game.cell.setData(3, general.igeneralinsid);
  await game.run(0.1);
  await game.tap('wanted');
  // The id is heard although the cell ends at 0, because the callback runs before the place is
  // emptied.
  expect([game.heard, game.cell.getPetId(), game.cell.getIdx()]).toEqual([[general.igeneralinsid], 0, 3]);
});

test('a place rests until its time, and of the locked ones only the first can be opened', async () => {
  const game = await placeFor({ data: { igeneralinsid: 0, ilocktime: getServerTime() + 90 }, bShowCdTime: true });
  // 90 seconds read 01:30; the pattern leaves room for some seconds to pass.
  expect(game.node('cdtimebtn')?.text).toMatch(/冷却中 .*01:[23]\d/);
  game.later(100);
  await game.run(0.1);
  expect(game.node('cdtimebtn')).toBeNull();
  for (const bfirstLock of [true, false]) {
    const locked = await placeFor({ data: { igeneralinsid: 0, block: true }, bfirstLock });
    await locked.tap('lockiconbtn');
    // The place is empty, so an answering lock reports general 0.
    expect(locked.heard).toEqual(bfirstLock ? [0] : []);
  }
});
