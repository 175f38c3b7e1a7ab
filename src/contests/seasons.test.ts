/*
 * Starts a city shortly before the turn of a season on three dates and expects three contests to
 * be open before it and after it.
 */
import { expect, it } from 'vitest';
import { enterCity } from '../../tests/city';
import { isCaveSpringActivePuttingOn, isShowDrawhighActivityPanel } from '../data/datamanager';

it.each(['2026-12-17', '2026-12-24', '2026-12-31'])(
  'contests go on for those who stay when their season turns on %s',
  async (day) => {
    const game = await enterCity({ level: 60, chapter: 10, league: '慢慢来', date: `${day}T03:50:00+08:00` });
    const runs = () => [
      game.node('btn_championships') !== null,
      isShowDrawhighActivityPanel(),
      isCaveSpringActivePuttingOn() !== null,
    ];
    expect(runs()).toEqual([true, true, true]);
    // The clock moves on while the player stays in; the trip to BagScene brings MainScene up
    // again, so its button is judged anew.
    game.later(20 * 60);
    await game.go('BagScene');
    await game.go('MainScene');
    await game.run(2);
    expect(runs()).toEqual([true, true, true]);
    await game.go('ChampionshipsScene');
    await game.run(2);
    expect(game.node('challengebtn')).toBeTruthy();
  },
);
