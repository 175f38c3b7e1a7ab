/*
 * Checks that something the player waits for arrives by itself, and not before its time. Each case
 * prepares a scene and hands back the game, the moment awaited and a question that can be asked
 * repeatedly. The shared body asks it at the start, with the clock ahead, after a spell offline
 * and after eight more rounds; only the last answer may be yes. It also counts requests, so that
 * waiting doesn't turn into constant asking.
 */
import { expect, test } from 'vitest';
import type { Settings } from '../gateway/settings';
import { leaguesOf } from '../gateway/world/leagues';
import { getCommConfInt } from '../src/data/configdata';
import { getProfileDb } from '../src/data/datamanager';
import { HOUR, midnight } from '../src/data/times';
import { getUserDb } from '../src/data/userdata';
import { services } from '../src/engine';
import { nextFreeDraw } from '../src/generals/draws/freedraws';
import { houseAt } from '../src/outings/fairyland/isles';
import type { flygledeplatformscene } from '../src/outings/kites/flygledeplatformscene';
import { heldKite, travels } from '../src/outings/kites/kites';
import { prisonSeason } from '../src/outings/prison/seasons';
import {
  COMMCONF_MYSTERY_SHOP_FREE_REFRESH_DURATION,
  FLYING_KITE_NORMAL,
  FLYING_KITE_OPEN,
  LEAGUE_MAINCITY_BUILDING,
  LOTTERY_ADVANCED_WANTED,
  MYSTERY_SHOP_TYPE_MAIN,
} from '../src/proto';
import { getCurrentSceneScript } from '../src/shell/navigation';
import { enterCity } from './city';

type Wait = readonly [game: Awaited<ReturnType<typeof enterCity>>, moment: number, hasCome: () => boolean];

/**
 * The case's own settings come last and replace the defaults whole: a case that gave items would
 * lose both default ones.
 */
async function enter(scene: string, more: Partial<Settings> = {}) {
  const game = await enterCity({ level: 60, chapter: 20, items: { 1: 1e6, 9: 5000 }, date: '2026-03-04T12:00', ...more });
  await game.go(scene);
  await game.run(2);
  return game;
}
const war = () => getUserDb('leagueBattleInfo')!;

test.each<[what: string, go: () => Promise<Wait>]>([
  [
    'a free draw',
    async () => {
      const game = await enter('WantedScene');
      return [game, nextFreeDraw(LOTTERY_ADVANCED_WANTED)!, () => game.node('btnAdvanceTear1')!.text === '免费'];
    },
  ],
  [
    'the tower to open',
    async () => {
      const game = await enter('PrisonEnterScene', { date: '2026-03-08T12:00' });
      return [game, prisonSeason()!.next, () => game.node('enterbtn') !== null];
    },
  ],
  [
    'a hall to be built',
    async () => {
      const game = await enter('LeagueMainScene', { league: '慢慢来' });
      leaguesOf(game.gateway, 1).find(({ data }) => data.sleaguename === '慢慢来')!.data.ibuildingnums = 1e6;
      await game.open('league/leagueupbuildingpanel');
      await game.tap('levelupbtn');
      // A function, because the record has to be looked up anew after the wait. The level beside
      // it is copied once, as the mark to compare with.
      const hall = () => getUserDb('leagueDataDB')!.mbuildings[LEAGUE_MAINCITY_BUILDING];
      const { icurrlevel: level, ilastupgradetime } = hall();
      return [game, ilastupgradetime, () => hall().icurrlevel > level];
    },
  ],
  [
    'the end of a flight',
    async () => {
      const game = await enter('FlyGledePlatformScene');
      (getCurrentSceneScript() as flygledeplatformscene).reqFlyingKiteOpen(FLYING_KITE_NORMAL, 1);
      await game.run(4);
      await game.go('FlyGledePlatformScene');
      await game.run(1);
      return [game, heldKite()!.iovertime, () => travels()!.iifopen !== FLYING_KITE_OPEN];
    },
  ],
  [
    'other goods',
    async () => {
      const game = await enter('MysteryShopScene');
      await game.tap('btnRefresh');
      const shop = () => getProfileDb()!.mstmysteryshopdb[MYSTERY_SHOP_TYPE_MAIN];
      const since = shop().ilastrefreshtime;
      // The tap on btnRefresh comes before this, so the wait is counted from that refresh and not
      // from an older one.
      const next = since + getCommConfInt(COMMCONF_MYSTERY_SHOP_FREE_REFRESH_DURATION);
      return [game, next, () => shop().ilastrefreshtime > since];
    },
  ],
  [
    'a new house',
    async () => {
      const game = await enter('FairylandScene');
      await game.tap('build_10/touch');
      await game.tap('buildbtn');
      return [game, houseAt(10)!.ilastupgradetime, () => houseAt(10)!.icurrlevel === 1];
    },
  ],
  [
    'the boxes after a war',
    async () => {
      const game = await enter('LeagueWarScene', { league: '借伞铺' });
      // Ten hours after the start at noon: the moment is 22 hours past midnight.
      return [game, midnight(2026, 3, 4) + 22 * HOUR, () => war().vvictorybox.length > 0];
    },
  ],
  [
    'the night after a war',
    async () => {
      const game = await enter('LeagueWarScene', { league: '借伞铺', date: '2026-03-04T22:30' });
      // The start at 22:30 lies behind the 22 hours of the case above, and midnight is 90 minutes
      // away.
      return [game, midnight(2026, 3, 5), () => war().vpositioninfo.length === 0];
    },
  ],
])('whoever waits for %s sees it come, though his clock is ahead and an answer gets lost', async (_, go) => {
  const [game, moment, hasCome] = await go();
  const seen = [hasCome()];
  let asked = 0;
  const { http } = services;
  // Wrapped only after the case is prepared, so requests made on the way into the scene don't
  // count towards the limit of 20.
  services.http = (request) => {
    asked++;
    return http(request);
  };
  game.ahead(moment);
  // Some screens check the time only every ten seconds.
  await game.run(11);
  seen.push(hasCome());
  game.later(1);
  await game.offline(() => game.run(11));
  seen.push(hasCome());
  // The lost answer has to be made good within these eight rounds, without a tap or a change of
  // scene.
  for (let second = 0; second < 8; second++) {
    game.later(1);
    await game.run(1);
  }
  // The first three answers were noted at the start, with the clock ahead and after the spell
  // offline. The fourth is asked here, and the fifth value is the limit on requests.
  expect([...seen, hasCome(), asked < 20]).toEqual([false, false, false, true, true]);
});
