import { expect, test } from 'vitest';
import { enterCity } from '../../tests/city';
import { getProfileDb, setGuideValue } from '../data/datamanager';
import { WAKE_GUIDE_KEY } from '../data/guidekeys';
import { stage } from '../engine';

const seen = ['GUIDE_GHOST_VALLEY_FIRST', 'GUIDE_FAIRYLAND_FIRST', 'GUIDE_PVP_FIRST', 'GUIDE_FIRST_KING_PEAK'] as const;

test.each([
  ['the world boss, while it is there', '2026-03-04T13:00:00+08:00', 'btnWorldBoss'],
  ['what comes next, while it is away', '2026-03-04T11:30:00+08:00', 'mysteryshopbtn'],
])('a finger points at %s', async (_, date, button) => {
  const game = await enterCity({ level: 45, chapter: 8, date });
  getProfileDb()!.stkingspeakdb!.ikingsjuelv = 1;
  for (const place of seen) setGuideValue(WAKE_GUIDE_KEY[place], 1);
  // Only now the city hears whether there is a world boss; from the next visit on it knows.
  for (const scene of ['BagScene', 'MainScene', 'BagScene', 'MainScene']) await game.go(scene);
  const pointed = ['btnWorldBoss', 'mysteryshopbtn'].filter((name) => stage.scene!.find(name)?.getChild('click'));
  expect(pointed).toEqual([button]);
});
