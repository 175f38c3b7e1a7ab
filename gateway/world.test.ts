/*
 * Checks what a gateway keeps for the whole world: ledger runs that are undone on failure,
 * requests that come twice, shared records and rankings, and scheduled events. Each test starts a
 * game of its own with play(), drives it by client commands or directly through ledger.run, and
 * compares what can be read afterwards. The record collection, the ranking and the scheduled jobs
 * are registered once while the file loads, and the calls on them name the gateway they are meant
 * for.
 */
import { describe, expect, it, vi } from 'vitest';
import { create, ITEMID_MONEY, MsgContSchema, NotifyType_Item } from '../src/proto';
import { fail } from './commands';
import { play } from './doors/client';
import type { Gateway } from './gateway';
import { DAY, HOUR } from './store/clock';
import { ranking } from './store/ranking';
import { records } from './store/records';
import { alarm, everyDay, everyWeek } from './store/schedule';

interface Club {
  name: string;
  members: string[];
  last?: object;
}
const clubs = records<Club>('test-clubs');
const ladder = ranking('test-ladder');

describe('a command that touches others', () => {
  it('keeps everything or nothing of it', () => {
    const game = play();
    const friend = game.another('阿月');
    const { gateway } = game;
    const state = () =>
      gateway.ledger.run(() => [game.player.write(), friend.player.write(), clubs.all(gateway), ladder.top(gateway, 1, 9)]);
    // Touches two players, a shared record and a ranking in one go, so a rollback that forgot one
    // of these would show in state().
    const act = () => {
      game.player.charge(ITEMID_MONEY, 10);
      friend.player.award(ITEMID_MONEY, 10);
      clubs.put(gateway, gateway.nextNumber('club'), { name: '渡江', members: [game.player.key] });
      ladder.set(gateway, 1, friend.player.key, 5);
    };
    game.player.award(ITEMID_MONEY, 100);
    const before = state();
    expect(() =>
      gateway.ledger.run(() => {
        // The failure comes after all the changes, so there is something to undo in each place.
        act();
        fail('RET_INVALIDPARAM');
      }),
    ).toThrow();
    expect(state()).toEqual(before);
    const money = [game, friend].map(({ player }) => player.count(ITEMID_MONEY));
    gateway.ledger.run(act);
    expect([game, friend].map(({ player }) => player.count(ITEMID_MONEY))).toEqual([money[0] - 10, money[1] + 10]);
    // The key is '1' although the failed run had drawn a club number before: the counter is rolled
    // back as well.
    expect(clubs.all(gateway)).toMatchObject([['1', { name: '渡江' }]]);
    // The friend sent no command that changed his money, yet his next answer has to report it.
    expect(friend.do('CMD_HEARTBEAT').stdatanotify!.mdata[NotifyType_Item].msubdata).toHaveProperty(String(ITEMID_MONEY));
  });

  it('is done once and answered twice when the request comes twice', () => {
    const game = play({ items: { 1011: 9 } });
    const open = () => game.write('CMD_OPEN_GIFT', { igiftid: 1011, igiftnum: 1 });
    // Both bodies are written before either is answered. They ask for the same thing but count as
    // two requests; only the same body sent again is a repetition.
    const [first, second] = [open(), open()];
    const answers = [first, second, first, second].map((body) => game.gateway.answer(body));
    expect(answers.slice(2)).toEqual(answers.slice(0, 2));
    // One that comes long after the others isn't known any more, and not done.
    for (let i = 0; i < 4; i++) game.gateway.answer(open());
    expect(game.read('CMD_OPEN_GIFT', game.gateway.answer(first)).code).toBeGreaterThan(0);
    // Of 9 gifts the first two requests take 2 and the four later ones 4, which leaves 3. Repeats
    // that were carried out would leave fewer.
    expect(game.player.count(1011)).toBe(3);
  });
});

describe('shared records', () => {
  it('hold plain data and messages, and are kept when they change', () => {
    const { gateway } = play();
    // The uin is a bigint, which plain JSON can't hold, so the message has to survive inside a
    // record of plain data.
    const line = create(MsgContSchema, { uin: 7n, cont: '灯亮着' });
    gateway.ledger.run(() => clubs.put(gateway, '1/2', { name: 'a', members: [], last: line }));
    // The record is changed in place without another put; the next run must still see the new
    // member.
    gateway.ledger.run(() => clubs.get(gateway, '1/2')!.members.push('1_7'));
    expect(gateway.ledger.run(() => clubs.get(gateway, '1/2'))).toEqual({ name: 'a', members: ['1_7'], last: line });
    gateway.ledger.run(() => {
      for (const id of ['1/10', '2/1']) clubs.put(gateway, id, { name: id, members: [] });
      clubs.remove(gateway, '1/2');
      expect(clubs.all(gateway, '1/').map(([id]) => id)).toEqual(['1/10']);
    });
  });

  it('rank by score, and among equals by who was first', () => {
    const { gateway } = play();
    for (const [who, score] of Object.entries({ a: 5, b: 9, c: 5, d: 1 })) ladder.set(gateway, 'x', who, score);
    // This ranking's name begins with the other's. Were they mixed up, e would lead 'x' with 99.
    ladder.set(gateway, 'xy', 'e', 99);
    const order = (from?: number) => ladder.top(gateway, 'x', 3, from).map(({ who, place }) => `${place}${who}`);
    expect([order(), order(3)]).toEqual([
      ['1b', '2a', '3c'],
      ['3c', '4d'],
    ]);
    // Back at 5, a has reached that score later than c and now stands behind it.
    ladder.set(gateway, 'x', 'a', 6);
    ladder.set(gateway, 'x', 'a', 5);
    ladder.remove(gateway, 'x', 'b');
    expect([order(), ladder.of(gateway, 'x', 'a'), ladder.of(gateway, 'x', 'b')]).toEqual([
      ['1c', '2a', '3d'],
      { who: 'a', score: 5, place: 2 },
      undefined,
    ]);
  });
});

describe('the schedule', () => {
  const happened: string[] = [];
  /** Other tests turn the clock, too. */
  let isBroken = false;
  // The clock must show the moment an event was due, not the time of catching up. A mismatch
  // throws before the push, so the entry would be missing from the list.
  const tell = (name: string) => (gateway: Gateway, moment: number) => {
    expect(gateway.now()).toBe(moment);
    // Eight hours are added because toISOString writes UTC: 09:00 UTC becomes 17:00, as at +08:00.
    happened.push(`${name} ${new Date((moment + 8 * HOUR) * 1000).toISOString().slice(5, 16)}`);
  };
  everyDay('04:00', 'test/day', tell('day'));
  everyWeek('monday', '03:00', 'test/week', tell('week'));
  everyDay('05:00', 'test/broken', () => {
    if (isBroken) fail('RET_INVALIDPARAM');
  });
  const bell = alarm<string>('test/bell', (gateway, value, moment) => tell(value)(gateway, moment));

  it('catches up what was missed, in order and once, whatever fails', () => {
    const error = vi.spyOn(console, 'error').mockImplementation(() => {});
    // A Saturday, at noon.
    const game = play({ date: '2026-02-14T12:00:00+08:00' });
    const { gateway } = game;
    const noon = gateway.now();
    for (const [value, hours] of Object.entries({ siege: 17, duel: 5, gone: 6 })) bell.set(gateway, noon + hours * HOUR, value);
    bell.cancel(gateway, 'gone');
    // Setting the same value again moves its alarm: siege rings at 06:00 only, no longer at 05:00.
    bell.set(gateway, noon + 18 * HOUR, 'siege');
    happened.length = 0;
    isBroken = true;
    game.wait(2 * DAY);
    expect(happened).toEqual(['duel 02-14T17:00', 'day 02-15T04:00', 'siege 02-15T06:00', 'week 02-16T03:00', 'day 02-16T04:00']);
    // The broken job falls due on both mornings, yet one error is logged and the other events
    // still happen.
    expect(error).toHaveBeenCalledOnce();
    game.wait(HOUR);
    game.do('CMD_HEARTBEAT');
    expect(happened.length).toBe(5);
    isBroken = false;
  });

  it('lets nobody in the world live twice when the clock was set back for a while', () => {
    const game = play({ level: 50, league: '慢慢来', date: '2026-12-18T21:30:00+08:00' });
    const { ledger } = game.gateway;
    const look = () => {
      game.do('CMD_CAVE_SPRING_INFO');
      game.do('CMD_CHAMPIONSHIPS_INFO');
      game.do('CMD_LEAGUE_BATTLE_INFO');
      game.do('CMD_CROSS_LADDER_INFO');
    };
    // Flushes first, so that the store is up to date, and leaves out the keys that belong to
    // players, answers, numbers and mail.
    const state = () => {
      ledger.flush();
      const shared = [...ledger.store.keys('')].filter((key) => !/^(players|answers|numbers|mail)\//.test(key));
      return Object.fromEntries(shared.map((key) => [key, ledger.store.get(key)]));
    };
    for (const time of [0, 4 * DAY]) {
      game.wait(time);
      look();
    }
    const before = state();
    for (const back of [DAY, 30 * DAY]) {
      // Each pair goes back and returns to the same moment, so every shared text from before has
      // to be there unchanged; only new keys may be added.
      for (const time of [-back, back]) {
        game.wait(time);
        look();
      }
      // Seasons of then may have come to it.
      expect(state()).toMatchObject(before);
    }
  });
});
