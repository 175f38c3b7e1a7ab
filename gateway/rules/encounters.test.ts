/*
 * Sends players travelling, with the kind of event fixed by the settings, and answers what they
 * meet. Most tests read the waiting event and its table row first, because an answer that settles
 * an event takes it off the list, and then compare awards, prices and the length of that list.
 * Some change the waiting event or the generals in place to force a case. Two tests call meet
 * directly, without walking, to see which events turn up and in what order.
 */
import { describe, expect, test } from 'vitest';
import * as proto from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';
import type { Settings } from '../settings';
import { byKey, list, num, pairs, rowsWith } from '../store/tables';
import { eventRow, meet } from '../world/travel';

type Game = ReturnType<typeof play>;
const [MONEY, JADE, BOOKS] = [proto.ITEMID_MONEY, proto.ITEMID_SHELL_MONEY, proto.ITEMID_GENERAL_EXP_STUFF];
const RICH = { [JADE]: 1000, [MONEY]: 50_000 };

/** Somebody who has walked all day and met this kind of event each time. */
function travel(kind: number, settings: Partial<Settings> = {}): Game {
  // The settings are spread last, so a test can replace the level, the purse or the chapter given
  // here.
  const game = play({ level: 60, chapter: 9, stage: 1, items: RICH, events: [kind], ...settings });
  game.do('CMD_TRAVEL_GRID', { ionekey: proto.TRAVEL_GRID_ONE_KEY });
  return game;
}
/**
 * This is the player's own list and not a copy: tests set fields of its events and push events
 * back into it, and the next answer works with the result.
 */
const waiting = (game: Game) => game.player.profile.sttravelgriddb!.vevent;
/**
 * The index is a position in the waiting list. It defaults to the first event, so repeated answers
 * work through the list from the front.
 */
const answer = (game: Game, idisposetype: number, idisposeidx = 0) =>
  game.send('CMD_TRAVEL_GRID_EVENT', { idisposeidx, idisposetype });
const given = (reply: { vawardlist: readonly proto.TCommAward[] }) =>
  reply.vawardlist.map(({ iawardid, iawardnums }) => [iawardid, iawardnums]);
const packet = (id: number) => rowsWith('t_item_packet', 'packet_id', id).map((row) => [num(row.item_id), num(row.item_num)]);

describe('what an answer costs and gives', () => {
  type Cells = NonNullable<ReturnType<typeof eventRow>>;
  const promised = (row: Cells) => [[num(row.award_id), num(row.award_num)]];
  /** His camp makes 108 coins where the first one makes 12, and five times as much for his equipment. */
  const more: Readonly<Record<string, number>> = { [MONEY]: 108 / 12, [proto.ITEMID_LVL_EXP_EQUIPMENT]: 5 };
  // A row that names 100 coins is expected to give 900, one with 100 for equipment 500; whatever
  // is not listed in more stays as the row has it.
  const grown = (row: Cells) => [[num(row.award_id), num(row.award_num) * (more[row.award_id!] ?? 1)]];
  // A case holds its name, the kind of event, the answer, the awards expected from the event's row
  // and, if the answer has a price, the item and the amount.
  test.each<[string, number, number, (row: Cells) => number[][], cost?: [number, number]]>([
    ['a gift is taken', proto.TRAVEL_GRID_RAND_AWARD, proto.TRAVEL_GRID_EVENT_DISPOSE, grown],
    ['a gift is left', proto.TRAVEL_GRID_RAND_AWARD, proto.TRAVEL_GRID_EVENT_NO_DISPOSE, () => []],
    ['a box is opened', proto.TRAVEL_GRID_RAND_BOX, proto.TRAVEL_GRID_EVENT_DISPOSE, promised],
    ['something lay in the letter', proto.TRAVEL_GRID_NORMAL_GEN, proto.TRAVEL_GRID_NORMAL_GEN, promised],
    ['a shadow is recognised', proto.TRAVEL_GRID_PIERCING_EYE, proto.TRAVEL_GRID_EVENT_DISPOSE, promised],
    ['a knife hits', proto.TRAVEL_GRID_KNIFE_LIGHT, proto.TRAVEL_GRID_EVENT_DISPOSE, promised],
    [
      'the first knife hits',
      proto.TRAVEL_GRID_KNIFE_LIGHT,
      proto.TRAVEL_GRID_EVENT_KNIFE_LIGHT_DISPOSE,
      (row) => [[num(row.award_id), 2 * num(row.award_num)]],
    ],
    [
      'the culprit talks',
      proto.TRAVEL_GRID_POISON,
      proto.TRAVEL_GRID_EVENT_POISON_SUC_DISPOSE,
      (row) => packet(num(row.right_award_id)),
    ],
    ['the brew fails', proto.TRAVEL_GRID_POISON, proto.TRAVEL_GRID_EVENT_POISON_FAIL_DISPOSE, () => []],
    [
      'the brew is bought',
      proto.TRAVEL_GRID_POISON,
      proto.TRAVEL_GRID_EVENT_POISON_ONE_KEY_DISPOSE,
      (row) => packet(num(row.right_award_id)),
      [JADE, 20],
    ],
    [
      'the expert sees more in it',
      proto.TRAVEL_GRID_MYSTERY_BOX,
      proto.TRAVEL_GRID_EVENT_MYSTERY_BOX_EXPERT_DISPOSE,
      () => [[1004, 1]],
      [JADE, 20],
    ],
    [
      'the second appraiser takes copper',
      proto.TRAVEL_GRID_MYSTERY_BOX,
      proto.TRAVEL_GRID_EVENT_MYSTERY_BOX_GEM_DISPOSE,
      promised,
      [MONEY, 10_000],
    ],
    [
      'the third breaks it and pays',
      proto.TRAVEL_GRID_MYSTERY_BOX,
      proto.TRAVEL_GRID_EVENT_MYSTERY_BOX_TYRO_DISPOSE,
      () => [[MONEY, 1000]],
    ],
    [
      'two answers earn two gifts',
      proto.TRAVEL_GRID_ACROSS_BEAUTY,
      proto.TRAVEL_GRID_EVENT_ACROSS_BEAUTY_FRIST_DISPOSE + 1,
      () => [[4, 3]],
    ],
    ['a bounty without extras', proto.TRAVEL_GRID_BOUNTY_HUNTER, proto.TRAVEL_GRID_EVENT_BOUNTY_HUNTER_BASE_DISPOSE, grown],
  ])('%s', (_, kind, type, awards, cost) => {
    const game = travel(kind);
    // The row has to be fetched before the answer, which removes the event.
    const row = eventRow(waiting(game)[0])!;
    const left = waiting(game).length;
    const before = cost && game.player.count(cost[0]);
    const { code, reply } = answer(game, type);
    expect([code, given(reply)]).toEqual([proto.RET_OK, awards(row)]);
    expect(waiting(game).length).toBe(left - 1);
    // The whole change of that item is compared, so a case can't name a price in something that
    // its awards also contain.
    if (cost) expect(game.player.count(cost[0])).toBe(before! - cost[1]);
  });
});

test('who loses a fight finds the others still there; who wins takes their purse', () => {
  const weak = travel(proto.TRAVEL_GRID_BRAVE, { level: 2, chapter: 1, stage: 4 });
  expect(list(eventRow(waiting(weak)[0])!.monster)[0], 'nobody much too strong').toBeLessThan(2000);
  for (const { stpkattr } of Object.values(weak.player.login.mallgeneral)) Object.assign(stpkattr!, { ihp: 1, iattack: 1 });
  const strong = travel(proto.TRAVEL_GRID_BRAVE, { level: 99 });
  for (const { stpkattr } of Object.values(strong.player.login.mallgeneral)) stpkattr!.iattack *= 100;
  const outcomes = [weak, strong].map((game) => {
    const left = waiting(game).length;
    const { reply } = answer(game, proto.TRAVEL_GRID_EVENT_DISPOSE);
    // The last number tells how many events have gone: a lost fight leaves its event waiting, a
    // won one takes it away.
    return [reply.stpkreport!.shpkret, given(reply).length, left - waiting(game).length];
  });
  expect(outcomes).toEqual([
    [proto.PK_RET_FAIL, 0, 0],
    [proto.PK_RET_WIN, 1, 1],
  ]);
});

test('a beauty who has joined the player grows fonder of him, up to what her next level asks', () => {
  const game = travel(proto.TRAVEL_GRID_ACROSS_BEAUTY);
  const next = eventRow(waiting(game)[0])!;
  // She has to belong to the player before the answer. In the table above, where nobody has
  // awarded her, the same kind of event gives items instead of favour.
  game.player.award(num(next.id));
  const known = game.player.beauty(num(next.id));
  Object.assign(known, { shfavorlvl: 1, ifavor: 0 });
  const { reply } = answer(game, proto.TRAVEL_GRID_EVENT_ACROSS_BEAUTY_FRIST_DISPOSE + 2);
  expect(reply.stbeautyfavor).toMatchObject({ ibeautyid: known.iid, iaddfavor: 30, ifavor: 30 });
  expect(game.player.beauty(known.iid).ifavor).toBe(30);
});

test('of six boxes the first is free; she stays until he takes his leave', () => {
  const game = travel(proto.TRAVEL_GRID_NEW_PIERCING_EYE);
  const box = (i: number) => answer(game, proto.TRAVEL_GRID_EVENT_EYE_FRIST_DISPOSE + i);
  const { vboxlist } = waiting(game)[0].steyedb!;
  // Boxes with jade in them are passed over, because their contents would blur the price: the
  // first opening is free, the second costs 20, and the purse has to show exactly that.
  const [free = 0, paid = 0] = vboxlist.flatMap(({ vawardlist }, i) => (vawardlist[0].iawardid === JADE ? [] : [i]));
  const before = game.player.count(JADE);
  expect(given(box(free).reply)).toEqual(given(vboxlist[free]));
  expect(given(box(paid).reply)).toEqual(given(vboxlist[paid]));
  expect(game.player.count(JADE)).toBe(before - 20);
  expect(box(paid).code, 'open already').toBe(codeOf('RET_INVALIDPARAM'));
  // The refused second try at the same box is not counted as an opening.
  expect(waiting(game)[0].steyedb).toMatchObject({ iopennums: 2 });
  // With an empty purse the next box is refused, and the event goes on waiting until the player
  // takes his leave.
  game.player.charge(JADE, game.player.count(JADE));
  const last = vboxlist.findIndex((_, i) => i !== free && i !== paid);
  expect(box(last).code).toBe(codeOf('RET_SHELL_MONEY_NO_ENOUGH'));
  const left = waiting(game).length;
  answer(game, proto.TRAVEL_GRID_EVENT_NO_DISPOSE);
  expect(waiting(game).length).toBe(left - 1);
});

test('she whom the player remembered first comes first, and would come along; afterwards anybody may', () => {
  const HER = 30_022;
  const game = play({ chapter: 5, level: 30 });
  game.player.profile.iselectbeautyid = HER;
  // Events of other kinds have no steyedb and leave undefined in the list, so the positions still
  // show how early she came.
  const guests = Array.from({ length: 400 }, (_, step) => meet(game.player, step)?.steyedb);
  // Only the first secret letter is more urgent.
  expect(guests.slice(0, 2)).toContainEqual(expect.objectContaining({ ibeautyid: HER, ilikerate: 1 }));
  // Whoever is undefined becomes an empty list and drops out of the flatMap, so only real guests
  // are counted.
  expect(new Set(guests.slice(2).flatMap((guest) => guest?.ibeautyid ?? [])).size).toBeGreaterThan(1);
});

test.each([
  ['碑上一划', 5],
  ['烟是直的', 8],
  ['熄灯令', 11],
])('the letter “%s” gives something away, and comes in chapter %i', (title, chapter) => {
  // Collects the titles of the letters that a chapter has to offer. The loop ends only because
  // meet doesn't bring the same letter again and returns nothing once they have run out.
  const read = (at: number): string[] => {
    const { player } = play({ level: 60, chapter: at, events: [proto.TRAVEL_GRID_INPORTANT_GEN] });
    const found: string[] = [];
    for (let event = meet(player, 0); event; event = meet(player, 0)) found.push(eventRow(event)!.title!);
    return found;
  };
  // The chapter before must not have the letter yet, and its own must, so both sides of the border
  // are checked.
  expect([chapter - 1, chapter].map((at) => read(at).includes(title))).toEqual([false, true]);
});

test('half of the bets are won, and bring keepsakes of whoever was staked', () => {
  // With six places to bet on, sixty bets cost ten times 310 jade, which is 3100 and more than
  // RICH holds.
  const game = travel(proto.TRAVEL_GRID_BET_YOUR_LIFE, { items: { [JADE]: 100_000 } });
  let won = 0;
  const bets = 60;
  for (let i = 0; i < bets; i++) {
    // The answer takes the event away, so a copy made beforehand goes back on the list for the
    // next round. The remainder moves the stake through the places in turn.
    const event = structuredClone(waiting(game)[0]);
    const place = i % event.vbetpos.length;
    const before = game.player.count(JADE);
    const [[id, count] = []] = given(answer(game, proto.TRAVEL_GRID_EVENT_BET_FRIST_DISPOSE + place).reply);
    expect(game.player.count(JADE)).toBe(before - [10, 20, 30, 50, 80, 120][place]);
    // Books are the consolation for a lost bet. Anything else must be the keepsake of the one
    // staked, whose id is hers plus 60,000, and the win is counted inside the expectation.
    if (id === BOOKS) expect(count).toBeGreaterThan(0);
    else expect([id, ++won > 0]).toEqual([event.vbetpos[place] + 60_000, true]);
    waiting(game).push(event);
  }
  // Even chances give 30 wins in 60 with a deviation of just under 4, so the limits, 18 and 42,
  // lie about three deviations away.
  expect(won / bets).toBeGreaterThan(0.3);
  expect(won / bets).toBeLessThan(0.7);
  expect(answer(game, proto.TRAVEL_GRID_EVENT_BET_FRIST_DISPOSE + 9).code).toBe(codeOf('RET_INVALIDPARAM'));
});

test('a hunter’s equipment gets better with his name, and with what he pays', () => {
  const game = travel(proto.TRAVEL_GRID_BOUNTY_HUNTER);
  // Returns the class of the piece that was won, without the rest of its id. If the row's prize
  // were 12,305 and the award 12,303, the base would be 12,300 and the class 3. The grade is set
  // to 3 so that the dearest extra is open too.
  const hunt = (extra: number) => {
    const event = waiting(game)[0];
    event.ihunterrandgrade = 3;
    const [, prize = 0] = pairs(eventRow(event)!.bounty_hunter_extra)[extra - 1] ?? [];
    const { reply } = answer(game, proto.TRAVEL_GRID_EVENT_BOUNTY_HUNTER_BASE_DISPOSE + extra);
    return given(reply).at(-1)![0] - (prize - (prize % 100));
  };
  const upgrade = () => game.send('CMD_BOUNTY_HUNTER_UPGRADE', {}).code;
  const jade = game.player.count(JADE);
  expect([hunt(1), hunt(3)]).toEqual([proto.GREEN_EQUIP_LVL, proto.GREEN_EQUIP_LVL + 2]);
  expect(game.player.count(JADE)).toBe(jade - 120);
  // The hunts so far have earned enough for two upgrades; the third is refused and must leave the
  // level at 2.
  expect([upgrade(), upgrade(), upgrade()]).toEqual([proto.RET_OK, proto.RET_OK, codeOf('UNPROVEN')]);
  expect(game.player.profile.sttravelgriddb!.stbountyhunterupgradedb).toMatchObject({ ilvl: 2, icurval: 20 });
  expect(hunt(1)).toBe(proto.PURPLE_EQUIP_LVL);
  // An event of grade 1 doesn't offer the second extra, whatever the hunter's level.
  waiting(game)[0].ihunterrandgrade = 1;
  expect(answer(game, proto.TRAVEL_GRID_EVENT_BOUNTY_HUNTER_BASE_DISPOSE + 2).code).toBe(codeOf('RET_INVALIDPARAM'));
});

test('there is a piece of every class that a hunter may reach', () => {
  // Goes through the ids that hunt can lead to: the prize's base, plus green, plus the hunter's
  // level from 0 to 5, plus the position of the extra. For a prize of 12,305, level 2 and the
  // second extra that is 12,300 plus green plus 3. An id without an item ends up in the list, so a
  // failure names it.
  const missing = rowsWith('t_travel_rand_grid', 'actual_type', proto.TRAVEL_GRID_BOUNTY_HUNTER).flatMap((row) =>
    pairs(row.bounty_hunter_extra).flatMap(([, prize], step) =>
      [0, 1, 2, 3, 4, 5]
        .map((level) => prize - (prize % 100) + proto.GREEN_EQUIP_LVL + level + step)
        .filter((id) => !byKey('t_item').has(id)),
    ),
  );
  expect(missing).toEqual([]);
});

test('a box that was started closes in time; other chests can be filled again', () => {
  const game = travel(proto.TRAVEL_GRID_RAND_BOX);
  const start = () => answer(game, proto.TRAVEL_GRID_EVENT_ACTIVE_RAND_BOX).code;
  expect([start(), start()]).toEqual([proto.RET_OK, codeOf('RET_INVALIDPARAM')]);
  const left = waiting(game).length;
  game.wait(61);
  // Coming too late is refused, but the reply carries the current state along, and the box stays
  // on the list.
  const late = answer(game, proto.TRAVEL_GRID_EVENT_DISPOSE);
  expect([late.code, late.reply.stdatanotify !== undefined]).toEqual([codeOf('RET_TRAVEL_GRID_BOX_OVER_TIME'), true]);
  expect(waiting(game).length).toBe(left);

  const chests = travel(proto.TRAVEL_GRID_MYSTERY_BOX);
  const count = waiting(chests).length;
  expect(answer(chests, proto.TRAVEL_GRID_EVENT_MYSTERY_BOX_RAND_AGAIN_DISPOSE).code).toBe(proto.RET_OK);
  // Filling the chests again changes the event where it stands: as many events wait as before, and
  // four chests are there to choose from.
  expect([waiting(chests).length, waiting(chests)[0].vmysterybox.length]).toEqual([count, 4]);
});

test('everything can be left to others at once, and whoever has lost count is told how things stand', () => {
  const all = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13];
  const game = play({ level: 99, chapter: 12, stage: 1, items: RICH, events: all });
  // Exactly as many steps are left as there are kinds, so that walking them in one go meets each
  // kind once and in order.
  game.player.profile.sttravelgriddb = proto.create(proto.TravelGridDbSchema, { istilltravelnums: all.length });
  game.do('CMD_TRAVEL_GRID', { ionekey: proto.TRAVEL_GRID_ONE_KEY });
  expect(waiting(game).map(({ iactualtype }) => iactualtype)).toEqual(all);
  // No event has the index 99; the refusal brings the state along, so that the client can catch
  // up.
  const lost = answer(game, proto.TRAVEL_GRID_EVENT_DISPOSE, 99);
  expect([lost.code, lost.reply.stdatanotify !== undefined]).toEqual([codeOf('RET_TRAVEL_GRID_NO_THIS_EVENT'), true]);
  const jade = game.player.count(JADE);
  expect(answer(game, proto.TRAVEL_GRID_EVENT_ONE_KEY_DISPOSE).reply.vawardlist.length).toBeGreaterThan(5);
  // Settling the whole list at once must not spend jade on the answers that have a price.
  expect([waiting(game), game.player.count(JADE) >= jade]).toEqual([[], true]);
  expect(answer(game, proto.TRAVEL_GRID_EVENT_DISPOSE).code).toBe(codeOf('RET_TRAVEL_GRID_NO_EVENT'));
});
