/*
 * Plays the friend commands through whole games: requests, private talk, recommendations and
 * friendship points. Some friends are neighbours that the world supplies, who agree as soon as
 * they are asked; others are second players made with another, who have to answer themselves. Time
 * moves by wait, so daily limits and late replies can be checked without real delay. Where a
 * refusal is expected, send is used and its code compared.
 */
import { expect, test } from 'vitest';
import {
  create,
  FRIEND_MSG_TYPE_RECV,
  FRIEND_MSG_TYPE_SEND,
  FRIEND_POINT_RECV,
  FRIEND_POINT_SEND,
  ITEMID_FRIENDSHIP_LOTTERY,
  RED_DOT_ALREADY_LOOK,
  RED_DOT_NO_LOOK,
  RED_DOT_TYPE_PRIVATE_CHAT,
  SORT_LIST_FRIEND_RECOMMEND,
  TPrivateMsgSchema,
  TUserPrivateMsgInfoSchema,
} from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';
import { DAY, HOUR } from '../store/clock';
import { neighboursOf } from '../world/people';

type Game = ReturnType<typeof play>;
const listsOf = (game: Game) => game.do('CMD_FRIEND_GET_LIST', {}).stfriendshotdata!;
const keyOf = ({ izoneid, suin }: { izoneid: number; suin: string }) => `${izoneid}_${suin}`;

/** Both have asked, so both agree. */
const befriend = (...[one, other]: [Game, Game]) => {
  for (const [who, whom] of [
    [one, other],
    [other, one],
  ] as const)
    who.do('CMD_FRIEND_PROC_REQUEST', { brequest: true, mrequest: { [whom.player.key]: true } });
};

test('neighbours ask to be friends now and then, and friends send their points', () => {
  const game = play({ level: 30, chapter: 4 });
  const young = play({ level: 3 });
  // The lists are fetched on each of the twenty days, for both players, so that requests have
  // their chance to arrive. The player at level 3 still gets none.
  for (let day = 0; day < 20; day++) {
    for (const each of [game, young]) {
      each.wait(DAY);
      listsOf(each);
    }
  }
  expect(listsOf(young).vrequesthotdatalist).toEqual([]);
  const requests = listsOf(game).vrequesthotdatalist.map(keyOf);
  expect(requests).toHaveLength(5);
  expect(new Set(requests).size).toBe(5);
  const [first, second, ...others] = requests;
  // The two flags together say what is meant. A true request with a true entry asks somebody, and
  // with a false entry turns a request down; a false request with a true entry accepts, and with a
  // false entry parts.
  game.do('CMD_FRIEND_PROC_REQUEST', { brequest: true, mrequest: { [first]: false } });
  for (const key of [second, ...others]) game.do('CMD_FRIEND_PROC_REQUEST', { brequest: false, mrequest: { [key]: true } });
  expect(listsOf(game).vrequesthotdatalist).toEqual([]);
  expect(listsOf(game).vfriendhotdatalist.map(keyOf)).toEqual([second, ...others]);

  expect(game.do('CMD_FRIEND_GET_LIST', {}).ifspointstatus).toBe(RED_DOT_NO_LOOK);
  const won = game.do('CMD_SEND_AND_RECV_FRIENDSHIP_POINT', {});
  // Five asked and one was turned down, so four friends are left, and at 5 points each they bring
  // 20.
  expect(won.vawardlist).toEqual([expect.objectContaining({ iawardid: ITEMID_FRIENDSHIP_LOTTERY, iawardnums: 20 })]);
  expect(won.ifspointstatus).toBe(RED_DOT_ALREADY_LOOK);
  const [izoneid, uin] = second.split('_');
  const again = { ifspointop: FRIEND_POINT_RECV, ifriendzoneid: Number(izoneid), sfrienduin: uin };
  // The points of this friend were in the common haul already, so fetching them singly must fail.
  expect(game.send('CMD_SEND_OR_RECV_FRIENDSHIP_POINT', again).code).not.toBe(0);
});

test('every reply brings the whole talk, and who has written knows it until it is read', () => {
  const game = play({ level: 30 });
  const other = game.another('阿月');
  befriend(game, other);
  const to = ({ player }: Game) => ({ itargetzoneid: player.zone, stargetuin: player.uin });
  game.do('CMD_PRIVATE_CHAT_SEND', { ...to(other), smsgcontext: '在吗' });
  const { vcontlist } = other.do('CMD_PRIVATE_CHAT_SEND', { ...to(game), smsgcontext: '在' });
  // The talk comes in two parts of the reply, joined here. It is seen from the side of the second
  // player: the line received is unread, while his own counts as read from the start.
  const told = [...vcontlist!.vmsg, ...vcontlist!.mvmsg].map(({ scontext, itype, nstate }) => [scontext, itype, nstate]);
  expect(told).toEqual([
    ['在吗', FRIEND_MSG_TYPE_RECV, RED_DOT_NO_LOOK],
    ['在', FRIEND_MSG_TYPE_SEND, RED_DOT_ALREADY_LOOK],
  ]);
  // The talk to mark as read is named by the key of the one who wrote, not by a message.
  other.do('CMD_LOOK_RED_DOT', { itype: RED_DOT_TYPE_PRIVATE_CHAT, vval: [game.player.key] });
  expect(other.do('CMD_PRIVATE_CHAT_RECV', {}).vcontlist!.vmsg[0].nstate).toBe(RED_DOT_ALREADY_LOOK);
});

// Run with one talker and with four, because a limit per writer alone could pass the first case
// and fail the second.
test.each([1, 4])('however much %i of the friends write, nobody else’s lines are pushed out', (talkers) => {
  const game = play({ level: 30 });
  const friend = game.another('阿月');
  const loud = Array.from({ length: talkers }, (_, i) => game.another(`话多${i}`));
  for (const each of [friend, ...loud]) befriend(game, each);
  const [itargetzoneid, stargetuin] = [game.player.zone, game.player.uin];
  friend.do('CMD_PRIVATE_CHAT_SEND', { itargetzoneid, stargetuin, smsgcontext: '在吗' });
  // With the friend's single line these make 206, and 200 are kept. The friend's line stays, so
  // 199 of the loud ones remain, from number 7 to number 205, in the order they were written
  // whoever wrote them.
  for (let i = 1; i <= 205; i++)
    loud[i % talkers].do('CMD_PRIVATE_CHAT_SEND', { itargetzoneid, stargetuin, smsgcontext: `第${i}句` });
  const { vmsg } = game.do('CMD_PRIVATE_CHAT_RECV', {}).vcontlist!;
  expect([vmsg.length, vmsg[0]!.scontext, vmsg[1]!.scontext, vmsg.at(-1)!.scontext]).toEqual([200, '在吗', '第7句', '第205句']);
});

test('today’s talk stays whole, however many old ones lie beside it', () => {
  const game = play({ level: 30 });
  const friend = game.another('阿月');
  befriend(game, friend);
  const [itargetzoneid, stargetuin] = [game.player.zone, game.player.uin];
  // The 200 old lines come from 40 writers with five each. The friend's fifteen make him the one
  // with the most lines, yet it is the old ones that must give way.
  const old = (i: number) => create(TPrivateMsgSchema, { scontext: '旧话', izoneid: 1, suin: String(i % 40) });
  game.player.record(TUserPrivateMsgInfoSchema).vmsg = Array.from({ length: 200 }, (_, i) => old(i));
  for (let i = 0; i < 15; i++) friend.do('CMD_PRIVATE_CHAT_SEND', { itargetzoneid, stargetuin, smsgcontext: `第${i}句` });
  const { vmsg } = game.do('CMD_PRIVATE_CHAT_RECV', {}).vcontlist!;
  // The total stays at 200, so fifteen old lines have gone and none of the new.
  expect([vmsg.length, vmsg.filter(({ suin }) => suin === friend.player.uin).length]).toEqual([200, 15]);
});

test('a neighbour writes back once after a while, but not to who has blocked him', () => {
  const game = play({ level: 30 });
  const [friend, blocked] = game.do('CMD_GET_SORT_LIST', {
    isorttype: SORT_LIST_FRIEND_RECOMMEND,
    ipagenum: 1,
    ipagesize: 2,
  }).vhotdata;
  const write = ({ izoneid, suin }: { izoneid: number; suin: string }, smsgcontext: string) =>
    game.do('CMD_PRIVATE_CHAT_SEND', { itargetzoneid: izoneid, stargetuin: suin, smsgcontext });
  const mrequest = { [keyOf(friend!)]: true, [keyOf(blocked!)]: true };
  game.do('CMD_FRIEND_PROC_REQUEST', { brequest: true, mrequest });
  // Both become friends first and one is blocked afterwards, so his silence comes from the block
  // and not from a missing friendship.
  game.do('CMD_FRIEND_PROC_BLACK', { mblack: { [keyOf(blocked!)]: true } });
  write(blocked!, '在吗');
  write(friend!, '在吗');
  // Right after writing there is no answer yet; it comes once the minute below has passed.
  expect(write(friend!, '今晚桥头见').vcontlist!.vmsg).toEqual([]);
  game.wait(60);
  const { vmsg } = game.do('CMD_PRIVATE_CHAT_RECV', {}).vcontlist!;
  // Two lines were written to the friend, but a single answer comes back, and none from the one
  // who is blocked.
  expect(vmsg.map(keyOf)).toEqual([keyOf(friend!)]);
  expect(vmsg[0]).toMatchObject({ nstate: RED_DOT_NO_LOOK, scontext: expect.stringMatching(/./) });
});

test('whoever asks again is recommended others, whatever page he asks for, and later the first again', () => {
  const game = play({ level: 30 });
  const page = (ipagenum: number) =>
    game.do('CMD_GET_SORT_LIST', { isorttype: SORT_LIST_FRIEND_RECOMMEND, ipagenum, ipagesize: 10 }).vhotdata.map(keyOf);
  // Page 1 is asked for three times and page 2 once, with no time in between. Four pages of ten
  // must give 40 different people, so the page number does not decide who is shown.
  const seen = [1, 1, 2, 1].map(page);
  expect(new Set(seen.flat()).size).toBe(40);
  const later = Array.from({ length: 3 }, () => {
    game.wait(HOUR);
    return page(1);
  });
  // After an hour the first ten may come again, and an hour later the second ten follow instead of
  // a repeat. The first are back in the third hour.
  expect(later).toEqual([seen[0], seen[1], seen[0]]);
});

test('a friend’s points come once a day, however often they part', () => {
  const game = play({ level: 30 });
  const [friend] = neighboursOf(game.player);
  const key = `${friend!.zone}_${friend!.uin}`;
  const before = game.player.count(ITEMID_FRIENDSHIP_LOTTERY);
  // Befriending, exchanging and parting in one go, so that a fresh friendship could be mistaken
  // for a fresh day.
  const exchange = () => {
    game.do('CMD_FRIEND_PROC_REQUEST', { brequest: true, mrequest: { [key]: true } });
    game.do('CMD_SEND_AND_RECV_FRIENDSHIP_POINT', {});
    game.do('CMD_FRIEND_PROC_REQUEST', { brequest: false, mrequest: { [key]: false } });
  };
  for (let i = 0; i < 3; i++) exchange();
  // Three rounds on one day bring the 5 points of a single one.
  expect(game.player.count(ITEMID_FRIENDSHIP_LOTTERY) - before).toBe(5);
  // Nor does a day come twice when the clock is set back for a while.
  for (const time of [DAY, -DAY, DAY]) {
    // The first step is a new day and brings 5 more. The step back and the return to the same day
    // bring nothing, so the total is 10.
    game.wait(time);
    exchange();
  }
  expect(game.player.count(ITEMID_FRIENDSHIP_LOTTERY) - before).toBe(10);
});

test('another player is asked first, and what one of them sends the other can take', () => {
  const game = play({ level: 30 });
  const other = game.another('阿月');
  const [me, you] = [game.player.key, other.player.key];
  const friends = () => [game, other].map((each) => listsOf(each).vfriendhotdatalist.map(keyOf));
  const find = (ssearchuin: string) => game.do('CMD_SEARCH_FRIEND', { ssearchuin }).vhotdata.map(keyOf);
  // A name and a number both find the other player, but nobody finds himself.
  expect([find('阿月'), find(other.uin), find(game.uin)]).toEqual([[you], [you], []]);
  game.do('CMD_FRIEND_PROC_REQUEST', { brequest: true, mrequest: { [you]: true } });
  // After the question both friend lists are still empty, and the request lies with the one who
  // was asked.
  expect([friends(), listsOf(other).vrequesthotdatalist.map(keyOf)]).toEqual([[[], []], [me]]);
  other.do('CMD_FRIEND_PROC_REQUEST', { brequest: false, mrequest: { [me]: true } });
  expect(friends()).toEqual([[you], [me]]);

  const taken = (each: Game) => each.do('CMD_SEND_AND_RECV_FRIENDSHIP_POINT', {}).vawardlist.length;
  // A call takes what has come and sends in the same go. The first finds nothing but sends, the
  // second takes that and sends back, the third takes the answer, and the fourth finds nothing new
  // that day.
  expect([taken(game), taken(other), taken(game), taken(other)]).toEqual([0, 1, 1, 0]);
  game.wait(DAY);
  // On the next day it starts anew: the first call again finds nothing, and what it sends is there
  // for the second.
  expect([taken(game), taken(other)]).toEqual([0, 1]);

  other.do('CMD_FRIEND_PROC_REQUEST', { brequest: false, mrequest: { [me]: false } });
  // One side has parted, and both lists are empty.
  expect(friends()).toEqual([[], []]);
});

test('whoever has parted is told so, and a full list is named as whose it is', () => {
  const game = play({ level: 30 });
  const [friend, popular] = [game.another('阿月'), game.another('人缘好')];
  befriend(game, friend);
  const to = { itargetzoneid: friend.player.zone, stargetuin: friend.player.uin };
  friend.do('CMD_FRIEND_PROC_REQUEST', { brequest: false, mrequest: { [game.player.key]: false } });
  const { code, reply } = game.send('CMD_PRIVATE_CHAT_SEND', { ...to, smsgcontext: '在吗' });
  // The refusal still carries a reply with an empty talk, and the line below shows that nothing
  // reached the other side.
  expect([code, reply.vcontlist!.mvmsg]).toEqual([codeOf('NOT_FRIENDS'), []]);
  expect(friend.do('CMD_PRIVATE_CHAT_RECV', {}).vcontlist!.vmsg).toEqual([]);
  const gift = { ifspointop: FRIEND_POINT_SEND, ifriendzoneid: to.itargetzoneid, sfrienduin: to.stargetuin };
  expect(game.send('CMD_SEND_OR_RECV_FRIENDSHIP_POINT', gift).code).toBe(codeOf('NOT_FRIENDS'));

  const ask = (who: Game, whom: Game) =>
    who.send('CMD_FRIEND_PROC_REQUEST', { brequest: true, mrequest: { [whom.player.key]: true } }).code;
  // This request must go out while there is still room, as it is what lets the last call count as
  // an agreement.
  expect(ask(popular, game)).toBe(0);
  const company = neighboursOf(popular.player).map(({ zone, uin }) => `${zone}_${uin}`);
  // Uses send without looking at the codes, since requests may be refused once the list is full.
  for (const key of company) popular.send('CMD_FRIEND_PROC_REQUEST', { brequest: true, mrequest: { [key]: true } });
  // The asker's own list has room, so the error must name the other one's.
  expect(ask(game, popular)).toBe(codeOf('THEIRS_FULL'));
});
