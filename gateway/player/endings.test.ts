/*
 * A single player buys, fights, draws and leaves his league without fetching anything; then a
 * month passes and one heartbeat brings the letters. The helpers above the test each leave one
 * kind of award lying. The names to expect are read from the sources under gateway, so an ending
 * registered later is demanded here too. All steps share one game, so everything must be earned
 * before the wait.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import * as proto from '../../src/proto';
import { type Client, play } from '../doors/client';
import { payOrder } from '../rules/payments';
import { DAY } from '../store/clock';
import { ownLeague, part } from '../world/leagues';
import { Deed, did } from './deeds';
import { A_DAY, A_WEEK } from './endings';
import { lettersOf } from './letters';

/** What only money reaches; its letters wait for ever. */
const PAID_FOR = ['七日充值', '充值基金', '充值有礼', '充值返利', '这一轮巡夜', '这一轮累计充值', '首充有礼'];

/** What every letter has brought, by what it says has ended. */
const letters = ({ player }: Client) =>
  new Map(lettersOf(player).map(({ stmsgtitle, vaward }) => [stmsgtitle!.mparam.name, vaward.map(({ iid }) => iid)]));

function buy(game: Client, iskuid: number): void {
  const { sorderid } = game.do('CMD_REQUEST_ORDER_ID', { iskuid });
  game.gateway.ledger.run(() => payOrder(game.gateway, sorderid, game.player.conf.mskucf[iskuid].ipaymoney));
}

/** Wins a fight of the night peak. */
function climb(game: Client): void {
  const general = Object.values(game.player.login.mallgeneral).sort((a, b) => b.iscore - a.iscore)[0];
  Object.assign(general.stpkattr!, { iattack: 5_000_000, ihp: 50_000_000 });
  // The reply names the opponents, and the fight needs the zone and number of one of them, so
  // choosing comes first.
  const { vmatchinfo } = game.do('CMD_NIGHT_PEAK_SEL_GENERAL', { igeneralinsid: general.igeneralinsid });
  const [{ izoneid, suin }] = vmatchinfo;
  game.do('CMD_NIGHT_PEAK_PK', { ipaszoneid: izoneid, spasuin: suin });
}

/** Strikes the great shadow. */
function chase(game: Client): void {
  game.player.touch('stkingspeakdb').ikingsjuelv = 1;
  const [first] = Object.keys(game.player.login.mallgeneral).map(Number);
  const itype = proto.LINEUP_GENERAL_TEAM_BOSS_INTRUSION;
  game.do('CMD_LINEUP_GENERAL_TEAM', { itype, mindexidlist: { 1: first }, iauraid: 0 });
  Object.assign(game.player.login.mallgeneral[first].stpkattr!, { ihp: 5_000_000, iattack: 200_000, ihit: 100_000 });
  game.do('CMD_BOSS_INTRUSION_PK');
}

/** Leaves a league whose master of killers has fallen. */
function leave({ gateway, player }: Client): void {
  const league = ownLeague(player);
  const vkillaward = [{ iawardid: proto.ITEMID_SHELL_MONEY, iawardnums: 60 }];
  const { mkillaward } = league.data.stoverlordinfo!;
  // The award must lie under the player's key before he parts from the league.
  mkillaward[player.key] = proto.create(proto.TOverlordAwardSchema, { igettime: 0, vkillaward });
  part(gateway, league, player.key);
}

it('whoever earns everything and fetches nothing has it all by letter when it is over', () => {
  const game = play({
    ...{ level: 60, chapter: 12, league: '慢慢来', date: '2026-03-02T13:00:00+08:00' },
    items: { [proto.ITEMID_TOURNAMENT_LOW]: 50, [proto.ITEMID_LUCKY_TURNTABLE_HIGH]: 100 },
  });
  // Product 57 is the smaller fund of funds.ts, which pays for 30 days.
  for (const product of [5, 31, 33, 57]) buy(game, product);
  climb(game);
  chase(game);
  game.do('CMD_USE_ITEM', { iitemid: proto.ITEMID_TOURNAMENT_LOW, inums: 50 });
  game.do('CMD_CHAMPIONSHIPS_INFO');
  // Ten rounds of ten turns match the 100 items handed out at the start.
  for (let i = 0; i < 10; i++) game.do('CMD_LUCKY_TURNTABLE_HIGH', { iturnnums: 10 });
  game.gateway.ledger.run(() => {
    for (const deed of Object.values(Deed)) did(game.player, deed, 100_000);
    leave(game);
  });
  // One day more than FUND_DAYS, so the fund has run out as well.
  game.wait(31 * DAY);
  game.do('CMD_HEARTBEAT');
  const count = lettersOf(game.player).length;

  // The lookbehind keeps endings.ts but drops endings.test.ts. The path is relative, so the test
  // has to run from the directory that holds gateway.
  const code = readdirSync('gateway', { recursive: true, encoding: 'utf8' })
    .filter((file) => /(?<!test)\.ts$/.test(file))
    .map((file) => readFileSync(`gateway/${file}`, 'utf8'))
    .join('\n');
  // Only names written as single-quoted literals right after the bracket are found; those passed
  // as constants, A_DAY and A_WEEK, are added by hand below.
  const names = [...code.matchAll(/whenOver\(\s*'(.+?)'/g)].map(([, name]) => name);
  const come = letters(game);
  expect([...names, A_DAY, A_WEEK].filter((name) => !come.has(name))).toEqual([]);
  // Boxes of the night peak, of the daily tasks and of the time in the game.
  const { ITEMID_NIGHT_PEAK, ITEMID_SHELL_MONEY, ITEMID_CAREER_VALUE } = proto;
  expect(come.get(A_DAY)).toEqual(expect.arrayContaining([ITEMID_NIGHT_PEAK, ITEMID_SHELL_MONEY, ITEMID_CAREER_VALUE]));
  // An iovertime of 0 marks a letter that doesn't expire.
  const lasting = lettersOf(game.player).filter(({ igiftid }) => game.player.conf.mgiftmsginfo[igiftid].iovertime === 0);
  expect(lasting.flatMap(({ stmsgtitle }) => stmsgtitle!.mparam.name ?? [])).toEqual(expect.arrayContaining(PAID_FOR));
  // No time has passed since the last heartbeat, so a second one must not send anything again.
  game.do('CMD_HEARTBEAT');
  expect(lettersOf(game.player)).toHaveLength(count);
});
