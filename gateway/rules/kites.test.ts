/*
 * Flies kites through the game client, with the clock moved by hand. The tests follow a flight
 * from launch through boarding to landing, with its letters and feathers, then look at older
 * saves, neighbours' kites, private kites with invited friends, and revenge on troublemakers. They
 * share one well-supplied starting player and a few helpers that launch, ask and take seats.
 * Neighbours and troublemakers join in by chance, so many checks ask for a minimum and not for an
 * exact number.
 */
import { expect, test } from 'vitest';
import {
  create,
  FLYING_KITE_ALREADY_REVENGE,
  FLYING_KITE_LUXURY,
  FLYING_KITE_NO_PUBLIC,
  FLYING_KITE_NORMAL,
  FLYING_KITE_POP_AWARD_UI,
  FLYING_KITE_PUBLIC,
  HOT_DATA_FLYING_KITE_MEMBER_CNT,
  HOT_DATA_FLYING_KITE_PLAYER_ID,
  HOT_DATA_FLYING_KITE_TYPE,
  ITEMID_FLY_SHOP,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  RED_DOT_TYPE_FLY,
  SHARE_CHANNEL_CROSS,
  SHARE_CHANNEL_FRIEND,
  SHARE_TYPE_FLY,
  SORT_LIST_FLYING_KITE_TYPE_ASC,
  TFlyingKiteDbSchema,
} from '../../src/proto';
import { play } from '../doors/client';
import { lettersOf } from '../player/letters';
import { HOUR } from '../store/clock';

/**
 * A fixed moment and ample supplies, so that a test can launch several times without earning
 * anything first.
 */
const TRAVELLER = {
  level: 40,
  chapter: 8,
  date: '2026-02-17T10:00:00+08:00',
  items: { [ITEMID_SHELL_MONEY]: 5000, [ITEMID_MONEY]: 1_000_000, 4: 100, 20035: 1, 20036: 1, 20037: 1, 20038: 1 },
};
type Game = ReturnType<typeof play>;

/**
 * Asking about one's own kite works after landing too, and only then does the reply carry the
 * player's travels.
 */
const own = (game: Game) => game.do('CMD_FLYING_KITE_GET_INFO', { igetzoneid: game.zone, sgetuin: game.uin });
const launch = (game: Game, itype: number = FLYING_KITE_NORMAL, ipublictype: number = FLYING_KITE_PUBLIC) =>
  game.send('CMD_FLYING_KITE_OPEN', { itype, ipublictype });
/**
 * The iseattype of the request holds the general's instance id, and iseatidx the place on the
 * kite.
 */
const seat = (game: Game, owner: { zone: number; uin: string }, iseattype: number, iseatidx: number) =>
  game.send('CMD_FLYING_KITE_JOURNEY', { ijourneyzoneid: owner.zone, sjourneyuin: owner.uin, iseattype, iseatidx });
/** Generals who may board a small kite. */
function crew(game: Game): number[] {
  const generals = Object.values(game.player.login.mallgeneral);
  // Lifts lower grades to 5 and leaves higher ones alone, so that the grade check at boarding does
  // not get in the way.
  for (const general of generals) general.shqualitylvl = Math.max(5, general.shqualitylvl);
  return generals.map(({ igeneralinsid }) => igeneralinsid);
}

test('a kite fills, lands, pays its owner and everybody aboard, and sends the generals home', () => {
  const game = play(TRAVELLER);
  const guest = game.another('阿月');
  const feathers = game.player.count(ITEMID_FLY_SHOP);
  expect(launch(game).reply.stflyingkiteinfo).toMatchObject({ suin: game.uin, itype: FLYING_KITE_NORMAL });
  // One kite at a time: the first has not landed yet.
  expect(launch(game).code).not.toBe(0);

  const [first, second, third, fourth] = crew(guest);
  const before = guest.player.count(ITEMID_SHELL_MONEY);
  const boarded = seat(guest, game, first!, 3);
  expect(boarded.code).toBe(0);
  const { stflyingkiteinfo: kite, vawardlist, stflyingkitedb } = boarded.reply;
  expect(kite!.mplayer[3]).toMatchObject({ snick: '阿月', igeneralinsid: first });
  // Others may have boarded as well, so the guest's own score is only a lower bound for the total.
  expect(kite!.itotalscore).toBeGreaterThanOrEqual(kite!.mplayer[3].iaddscore);
  // This is the guest's first seat, so his grade is just what that seat added.
  expect(stflyingkitedb).toMatchObject({ ijourneynums: 1, igamegrade: kite!.mplayer[3].iaddscore });
  expect(vawardlist.map(({ iawardid }) => iawardid)).toContain(ITEMID_FLY_SHOP);
  expect(guest.player.count(ITEMID_SHELL_MONEY)).toBe(before - 50);
  // Seats, generals and players have their limits.
  const refused = [
    seat(guest, game, second!, 3),
    seat(guest, game, first!, 4),
    seat(guest, game, second!, 11),
    seat(game, game, crew(game)[0], 5),
  ];
  // In turn: seat 3 is taken, the first general is already in the air, there is no seat 11, and an
  // owner cannot board his own kite.
  expect(refused.filter(({ code }) => code === 0)).toEqual([]);
  expect([seat(guest, game, second!, 4).code, seat(guest, game, third!, 5).code]).toEqual([0, 0]);
  // The guest already has three seats here, and a fourth goes over his limit.
  expect(seat(guest, game, fourth!, 6).code).not.toBe(0);
  // Three seats on the same kite still make one journey in the list.
  expect(guest.do('CMD_FLYING_KITE_JOURNEY_INFO').vstflyingkiteinfo).toHaveLength(1);

  // Long enough for the kite to land and for its alarm to settle everything.
  game.wait(2 * HOUR);
  const { stflyingkiteinfo: landed, stflyingkitedb: travels } = own(game);
  // The guest holds three seats, so at least two more were taken by somebody else.
  expect(Object.keys(landed!.mplayer).length).toBeGreaterThan(4);
  expect(travels).toMatchObject({ iifopen: 0, ipopawardui: FLYING_KITE_POP_AWARD_UI, igamegrade: landed!.igamegrade });
  expect(travels!.vmyjourney).toMatchObject([
    { igamescore: landed!.igamescore, ijourneynums: Object.keys(landed!.mplayer).length },
  ]);
  // A lower bound again, because a full kite pays a bonus on top of its score.
  expect(game.player.count(ITEMID_FLY_SHOP) - feathers).toBeGreaterThanOrEqual(landed!.igamescore);
  expect(lettersOf(game.player).some(({ igiftid }) => igiftid === 101)).toBe(true);
  expect(lettersOf(guest.player)[0]).toMatchObject({ igiftid: 106 });
  // Landing must free the general, or he could not board another kite.
  expect(guest.player.general(first!).bfly).toBe(false);
  expect(guest.do('CMD_FLYING_KITE_JOURNEY_INFO').vstflyingkiteinfo).toEqual([]);
  // Looking at the red dot counts as opening the award panel, so the flag that pops it up goes
  // back to 0.
  game.do('CMD_LOOK_RED_DOT', { itype: RED_DOT_TYPE_FLY, vval: [game.player.key] });
  expect(own(game).stflyingkitedb!.ipopawardui).toBe(0);
  // The luxury kite is public although a private one was asked for. The launch also shows that
  // landing has cleared the way for the next one.
  expect(launch(game, FLYING_KITE_LUXURY, FLYING_KITE_NO_PUBLIC).reply.stflyingkiteinfo!.ipublictype).toBe(FLYING_KITE_PUBLIC);
});

test('a flight of an older save tells by its feathers how many were aboard', () => {
  const game = play(TRAVELLER);
  // Put in before anything asks for the travels, since the guests of old flights are counted once
  // per player.
  game.player.profile.stflyingkitedb = create(TFlyingKiteDbSchema, { vmyjourney: [{ ijourneynums: 3, igamescore: 70 }] });
  // The 70 feathers, divided by what a seat brings and rounded up, give 7 in place of the stored
  // 3. Asking again must not change it.
  for (const _ of [1, 2]) expect(own(game).stflyingkitedb!.vmyjourney).toMatchObject([{ ijourneynums: 7 }]);
});

test('neighbours fly at all hours, and their kites remember who came aboard', () => {
  const game = play(TRAVELLER);
  const [general] = crew(game);
  // Six looks, four hours apart, go once round the clock.
  for (let hour = 0; hour < 24; hour += 4) {
    game.wait(4 * HOUR);
    const { vhotdata } = game.do('CMD_GET_SORT_LIST', { isorttype: SORT_LIST_FLYING_KITE_TYPE_ASC, ipagenum: 1, ipagesize: 10 });
    expect(vhotdata.length).toBeGreaterThan(2);
  }
  const { vhotdata } = game.do('CMD_GET_SORT_LIST', { isorttype: SORT_LIST_FLYING_KITE_TYPE_ASC, ipagenum: 1, ipagesize: 10 });
  // The card's values are strings, so the kind is compared with '0' and the member count is turned
  // into a number below.
  const small = vhotdata.find(({ mhotdata }) => mhotdata[HOT_DATA_FLYING_KITE_TYPE] === '0')!;
  const owner = { zone: small.izoneid, uin: small.mhotdata[HOT_DATA_FLYING_KITE_PLAYER_ID] };
  const visit = () => game.do('CMD_FLYING_KITE_GET_INFO', { igetzoneid: owner.zone, sgetuin: owner.uin }).stflyingkiteinfo!;
  const kite = visit();
  expect(Object.keys(kite.mplayer)).toHaveLength(Number(small.mhotdata[HOT_DATA_FLYING_KITE_MEMBER_CNT]));
  // Places are numbered from 1, and the first one without a passenger will do.
  const free = Array.from({ length: 10 }, (_, i) => i + 1).find((place) => !kite.mplayer[place])!;
  expect(seat(game, owner, general!, free).code).toBe(0);
  game.wait(60);
  // A neighbour's kite has to be the same one a minute later, with the player still in his seat.
  expect(visit().mplayer[free]).toMatchObject({ suin: game.uin });
  // Longer than the flight, so the general must be back even though the owner is no player.
  game.wait(4 * HOUR);
  expect(game.player.general(general!).bfly).toBe(false);
});

test('a private kite is for friends and the league; whoever is asked by a friend comes', () => {
  const game = play(TRAVELLER);
  const stranger = game.another('阿月');
  launch(game, FLYING_KITE_NORMAL, FLYING_KITE_NO_PUBLIC);
  const [general] = crew(stranger);
  expect(seat(stranger, game, general!, 1).code).not.toBe(0);
  game.wait(HOUR);
  // After an hour nobody has come on his own, as nobody was invited.
  expect(own(game).stflyingkiteinfo!.mplayer).toEqual({});

  const friend = '1_900005';
  game.do('CMD_FRIEND_PROC_REQUEST', { brequest: true, mrequest: { [friend]: true } });
  const share = { isharezoneid: game.zone, sshareuin: game.uin, isharetype: SHARE_TYPE_FLY };
  game.do('CMD_SHARE', { ...share, isharechannel: SHARE_CHANNEL_FRIEND, vfriendrealuin: [friend] });
  // The first friend invited is due a minute after the call, so two minutes are enough.
  game.wait(120);
  expect(Object.values(own(game).stflyingkiteinfo!.mplayer)).toMatchObject([{ suin: '900005' }]);

  game.do('CMD_SHARE', { ...share, isharechannel: SHARE_CHANNEL_CROSS });
  const [line] = stranger.do('CMD_RECV_CROSS_CHAT_MSG').vcontlist;
  // The chat line carries the share as a param attribute, and its text is what the next command
  // takes to find the kite.
  const sshareinfo = /param="([^"]+)"/.exec(line!.cont)![1];
  expect(stranger.do('CMD_LOOK_SHARE_INFO', { sshareinfo }).stshareinfo!.stflyingkiteinfo).toMatchObject({ suin: game.uin });
  game.do('CMD_FLYING_KITE_PUBLIC', { ipublictype: FLYING_KITE_PUBLIC });
  // The same stranger who was refused above may board once the kite is public.
  expect(seat(stranger, game, general!, 9).code).toBe(0);
});

test('troublemakers take feathers, which the player takes back once', () => {
  const game = play(TRAVELLER);
  // Trouble comes by chance, so up to eight flights are made until a foe is on the list.
  for (let flight = 0; flight < 8 && !own(game).stflyingkitedb!.vmyenemy.length; flight++) {
    launch(game);
    game.wait(2 * HOUR);
  }
  const [foe] = own(game).stflyingkitedb!.vmyenemy;
  const feathers = game.player.count(ITEMID_FLY_SHOP);
  // Owner zone, id and moment together pick one incident, as the same foe may come more than once.
  const revenge = () =>
    game.send('CMD_FLYING_KITE_REVENGE', {
      irevengezoneid: foe!.izoneid,
      srevengeuin: foe!.suin,
      itroubletime: foe!.itroubletime,
    });
  expect(revenge().code).toBe(0);
  expect(game.player.count(ITEMID_FLY_SHOP)).toBeGreaterThan(feathers);
  // The first revenge has changed the foe's state, so the loot cannot be fetched again.
  expect(revenge().code).not.toBe(0);
  expect(game.do('CMD_FLYING_KITE_ENEMY_INFO').venemy[0].istatus).toBe(FLYING_KITE_ALREADY_REVENGE);
});
