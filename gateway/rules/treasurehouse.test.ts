/*
 * Follows the treasure house through its cycle: wish, open, click boxes, next layer. Further tests
 * empty the store over many layers, move the clock across the change of house, and compare the ids
 * of wishes and store. Places are drawn at random, so the checks rest on counts and states rather
 * than on where a thing lies.
 */
import { expect, it } from 'vitest';
import { ITEMID_TREASURE_MAP as MAP, TREASURE_STATUS_CLOSE, TREASURE_STATUS_FIND, TREASURE_STATUS_OPEN } from '../../src/proto';
import { play } from '../doors/client';
import { DAY, HOUR } from '../store/clock';
import { byKey } from '../store/tables';

/**
 * The house is read through a function because a new period puts another object into the profile;
 * a kept reference would show the old one.
 */
const begin = (maps: number) => {
  const game = play({ level: 20, items: { [MAP]: maps } });
  const house = () => game.player.profile.sttreasuredb!;
  return { game, house };
};

it('shows what lies there, hides it, and every map turns one box until the wish is found', () => {
  const { game, house } = begin(30);
  const shown = house().vgridinfo;
  // 23 boxes show things from the store; the one kept for the wish has id 0 until a wish is
  // chosen.
  expect([shown.length, shown.filter(({ iawardid }) => !iawardid).length]).toEqual([24, 1]);
  expect(game.do('CMD_TREASURE_OPEN').sttreasuredb!.icurstatus).toBe(TREASURE_STATUS_CLOSE);
  // The fifth wish needs layer 5, and the player stands on layer 1.
  expect(game.send('CMD_TREASURE_SELECT_FINAL', { ifinalidx: 5 }).code).not.toBe(0);
  game.do('CMD_TREASURE_SELECT_FINAL', { ifinalidx: 1 });
  const hidden = game.do('CMD_TREASURE_OPEN').sttreasuredb!;
  expect([hidden.icurstatus, hidden.vgridinfo.every(({ iawardid }) => !iawardid)]).toEqual([TREASURE_STATUS_OPEN, true]);

  const first = game.do('CMD_TREASURE_CLICK_GRID', { igrididx: 7 });
  const { iawardid, iawardnum } = first.vgridinfo[0];
  expect(first.vawardlist).toMatchObject([{ iawardid, iawardnums: iawardnum }]);
  // One of the 30 maps is paid for the first box; the second click must leave both counts alone.
  const had = [29, game.player.count(iawardid)];
  // The reply was lost: the same box opens again, and nobody pays or gains.
  expect(game.do('CMD_TREASURE_CLICK_GRID', { igrididx: 7 }).vgridinfo).toMatchObject([{ iawardid, iawardnum }]);
  expect([game.player.count(MAP), game.player.count(iawardid)]).toEqual(had);

  // If box 7 held the wish, the layer is already finished and index 0 would open nothing more.
  if (house().icurstatus !== TREASURE_STATUS_FIND) {
    const all = game.do('CMD_TREASURE_CLICK_GRID', { igrididx: 0 });
    expect([all.vgridinfo.length, all.vawardlist.at(-1)]).toMatchObject([23, { iawardid: 36, iawardnums: 2 }]);
  }
  // The first wish starts with 99 pieces, and finding it takes one.
  expect([house().icurstatus, house().vfinalaward[0].ileftgetnum]).toEqual([TREASURE_STATUS_FIND, 98]);
  game.do('CMD_TREASURE_NEXT_LAYER');
  expect([house().icurlayer, house().icurstatus, house().icurawardid]).toEqual([2, TREASURE_STATUS_CLOSE, 0]);
});

it('never runs out of things, and begins anew with the next one', () => {
  const { game, house } = begin(9999);
  // The store holds 254 things and a layer uses 23. Eleven layers take 253, so the twelfth finds 1
  // left and refills the store; 14 layers go past that point.
  for (let layer = 1; layer <= 14; layer++) {
    game.do('CMD_TREASURE_SELECT_FINAL', { ifinalidx: 1 });
    game.do('CMD_TREASURE_OPEN');
    expect(game.do('CMD_TREASURE_CLICK_GRID', { igrididx: 0 }).vgridinfo).toHaveLength(24);
    game.do('CMD_TREASURE_NEXT_LAYER');
  }
  expect(house().vleftaward.every(({ ileftgetnum, imaxnum }) => ileftgetnum >= 0 && ileftgetnum <= imaxnum)).toBe(true);
  const maps = game.player.count(MAP);
  game.wait(7 * DAY);
  // Standing in the old house still.
  const fresh = game.do('CMD_TREASURE_CLICK_GRID', { igrididx: 3 });
  // The click meets a newly laid out house, still closed: no box opens, no map is paid, and the
  // layer is 1 again.
  expect([fresh.vgridinfo, fresh.sttreasuredb!.icurlayer, game.player.count(MAP)]).toEqual([[], 1, maps]);
  // The clock is set back over the turn of the house, and forward again.
  house().icurlayer = 2;
  // A replaced house would start at layer 1, so the 2 set by hand proves that the same one is
  // kept.
  for (const time of [-36 * HOUR, 36 * HOUR]) {
    game.wait(time);
    game.do('CMD_HEARTBEAT');
    expect(house().icurlayer).toBe(2);
  }
});

it('tells great treasures from the things of the house, and all of them are known', () => {
  const { vfinalaward, vleftaward } = begin(0).house();
  const ids = (list: readonly { iawardid: number }[]) => list.map(({ iawardid }) => iawardid);
  expect(ids(vfinalaward).filter((id) => ids(vleftaward).includes(id))).toEqual([]);
  expect([...ids(vfinalaward), ...ids(vleftaward)].filter((id) => !byKey('t_item').has(id))).toEqual([]);
});
