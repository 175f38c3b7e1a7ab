/*
 * Enters the city with a prepared player at a fixed time, leaves and returns so that the main
 * scene opens again, and then looks for the child 'click' that marks a finger on a button. The
 * flags set beforehand silence other candidates, because a finger due earlier would take the place
 * of the one being tested.
 */
import { expect, test } from 'vitest';
import { enterCity } from '../../tests/city';
import { getProfileDb, setGuideValue } from '../data/datamanager';
import { WAKE_GUIDE_KEY } from '../data/guidekeys';
import { stage } from '../engine';
import { create, ITEMID_CAVE_SPRING_PK, TCaveSpringDbSchema } from '../proto';

/**
 * The valley belongs to the group that comes before all others; the remaining three stand ahead of
 * the world boss in their list.
 */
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
  // The whole list is compared, so a finger on both buttons at once fails too.
  expect(pointed).toEqual([button]);
});

test.each([
  ['for whoever can still fight tonight', 1, 0, false, true],
  ['with a ticket in place of a free fight', 0, 1, false, true],
  ['not for whoever would have to buy a fight', 0, 0, false, false],
  ['nor for somebody who has been there on another device', 1, 0, true, false],
])('a finger points at the dark battlefield %s', async (_, ifreepknums, tickets, isKnown, points) => {
  const game = await enterCity({
    level: 22,
    chapter: 4,
    stage: 9,
    date: '2026-03-04T20:00:00+08:00',
    items: { [ITEMID_CAVE_SPRING_PK]: tickets },
  });
  for (const place of ['GUIDE_GHOST_VALLEY_FIRST', 'GUIDE_FAIRYLAND_FIRST'] as const) setGuideValue(WAKE_GUIDE_KEY[place], 1);
  setGuideValue(WAKE_GUIDE_KEY.GUIDE_PVP_FIRST, '');
  // The record goes from the client's profile and from the gateway's, so neither copy says that
  // the player has been there. The last row keeps it and expects no finger despite a free fight.
  if (!isKnown)
    for (const { stsysguiderecorddb } of [getProfileDb()!, game.gateway.everyone(1)[0].profile])
      delete stsysguiderecorddb!.msysguiderecord[19];
  getProfileDb()!.stcavespringdb = create(TCaveSpringDbSchema, { igroupid: 1, ifreepknums });
  for (const scene of ['BagScene', 'MainScene']) await game.go(scene);
  await game.run(1);
  expect(Boolean(stage.scene!.find('btnDarkNightBattleField')?.getChild('click'))).toBe(points);
});
