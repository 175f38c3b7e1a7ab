/*
 * Plays the friend features through the panels against a server inside the test, and checks
 * sorting and the texts of a row by direct calls. Most tests enter the city, tap and type by node
 * name, and then read nodes, toasts and user data. Answers need game time to arrive, so game.run
 * has to come between a direct request and the check of its result. Other players act through a
 * client of their own or through notes written into the gateway.
 */
import { expect, test } from 'vitest';
import buildRow from '../../../assets/prefabs/goodfriends/goodfriendsitem';
import { Client } from '../../../gateway/doors/client';
import { PlainServer } from '../../../gateway/doors/plain';
import { Gateway } from '../../../gateway/gateway';
import { neighbours } from '../../../gateway/world/people';
import { enterCity } from '../../../tests/city';
import { pvelinepanel } from '../../battle/lineup/pvelinepanel';
import { getTips } from '../../data/configdata';
import { getItemName, getServerTime, getUin } from '../../data/datamanager';
import { getUserDb, setUserDb } from '../../data/userdata';
import { stage } from '../../engine';
import { reqFriendGetList, reqFriendProcRequest } from '../../net/requestprotocol';
import * as proto from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCurrentSceneScript } from '../../shell/navigation';
import { checkFriendNewMsgRedPoint, checkFriendPointRedPoint, closenessOf, friendList, sortFriends } from './friends';
import { goodfriendschatitem } from './goodfriendschatitem';
import { hotdatainfogoodfriends } from './hotdatainfogoodfriends';

test('a neighbour is found, befriended, given to, talked with, and parted from', async () => {
  const game = await enterCity();
  await game.tap('pai_2');
  await game.run(0.5);
  // Nobody yet: the panel shows those who may become friends, and stays there.
  await game.tap('toggleFriends');
  expect([game.node('nodeAddPanel') !== null, game.toast()]).toEqual([true, expect.stringContaining('好友')]);

  const suggested = game.node('recommended')?.text;
  await game.tap('btnRefresh');
  expect(game.node('recommended')?.text).not.toBe(suggested);

  // The neighbours are computed from zone and day, so the gateway's own day is used to get an
  // account that it knows.
  const { uin, nick } = neighbours(1, game.gateway.day)[7];
  await game.tap('btnSearch');
  // A search before any account has been typed must not show a result.
  expect(game.node('nodeSearch')).toBeNull();
  game.type('searchinput', uin);
  await game.tap('btnSearch');
  expect(game.node('nodeSearch')?.text).toContain(nick);
  await game.tap('btnAdd');
  expect(friendList()).toHaveLength(1);
  // This toast, and not the one for a request that is still open, shows that the neighbour was
  // already on the friend list when the answer was handled.
  expect([game.toast(), game.node('btnAdd')]).toMatchObject([getTips('friendadded'), { enabled: false, text: '好友' }]);
  await game.tap('toggleFriends');
  expect(game.node('nodeFriendInfo')?.text).toContain(nick);

  await game.tap('btnReceive');
  // Taking the points brings 5 of the item and disables the button, so they can't be taken twice.
  expect([game.item(proto.ITEMID_FRIENDSHIP_LOTTERY), game.node('btnReceive')?.enabled]).toEqual([5, false]);
  await game.tap('btnSend');
  expect([game.node('btnSend')?.enabled, game.node('lblPoints')?.text]).toEqual([false, '1/50']);
  // The only friend's points have been both taken and returned, so the combined button has nothing
  // left to do and must say so.
  await game.tap('btnFriendShipGiveAndReceive');
  expect(game.toast()).toContain(getTips('countnotenough'));

  // Blanks say nothing, and what gets lost needn't be written again.
  game.type('input', '   ');
  await game.tap('btnSendMsg');
  expect(game.node('btnSendMsg')?.enabled).toBe(true);
  game.type('input', '下雨了');
  // The wait lies inside the offline block, so that the sending has failed before the input is
  // read.
  await game.offline(async () => {
    await game.tap('btnSendMsg');
    await game.run(60);
  });
  expect(game.node('input')?.text).toBe('下雨了');

  // Two lines in one second both stay in sight.
  for (const words of ['汤呢', '我到了']) {
    game.type('input', words);
    await game.tap('btnSendMsg');
  }
  const said = stage.scene!.getComponentsInChildren(goodfriendschatitem).filter(({ node }) => node.activeInHierarchy);
  // Sorting makes the check independent of the order of the rows: it proves that both lines are
  // there, not which comes first.
  expect(said.map(({ lblContent }) => lblContent.text).sort()).toEqual(['我到了', '汤呢']);

  await game.tap('btnDelete');
  await game.tap('okbtn');
  // Without friends the panel goes back to adding some, as it did at the start.
  expect([friendList(), game.node('nodeAddPanel') !== null]).toEqual([[], true]);
  await game.tap('btnclose');
  expect(game.node('goodfriendspanel')).toBeNull();
});

test('a friend’s points are seen to come wherever the panel opens', async () => {
  const game = await enterCity();
  const { uin } = neighbours(1, game.gateway.day)[7];
  reqFriendProcRequest(true, { [`1_${uin}`]: true });
  await game.run(0.5);
  // Leaving the city first makes the panel open over another scene, where the toast has to appear
  // as well.
  await game.go('BagScene');
  commpanelmanager.showFriendPanel(getCurrentSceneScript());
  await game.run(1);
  await game.tap('btnReceive');
  expect(game.toast()).toContain(getItemName(proto.ITEMID_FRIENDSHIP_LOTTERY));
});

test('a friend who plays elsewhere is heard in the city, and missed when he has parted', async () => {
  const game = await enterCity();
  const friend = new Client(game.gateway).another('阿月');
  const uin = getUin();
  const neighbour = neighbours(1, game.gateway.day)[7].uin;
  // This second friend stays to the end, so the list never becomes empty when the other one parts.
  reqFriendProcRequest(true, { [`1_${neighbour}`]: true });
  // One command serves for both: true asks for or accepts the friendship, false ends it.
  const answer = (value: boolean) => friend.do('CMD_FRIEND_PROC_REQUEST', { brequest: value, mrequest: { [`1_${uin}`]: value } });
  answer(true);
  // Two players become friends only when both have asked, so this request completes the one sent
  // just before.
  reqFriendProcRequest(true, { [`1_${friend.uin}`]: true });
  await game.run(0.5);
  friend.do('CMD_PRIVATE_CHAT_SEND', { smsgcontext: '在吗', itargetzoneid: 1, stargetuin: uin });
  // The check looks at messages that the client already holds, so it stays false until they have
  // been fetched.
  expect(checkFriendNewMsgRedPoint()).toBe(false);
  game.later(60);
  reqFriendGetList();
  await game.run(1);
  expect(checkFriendNewMsgRedPoint()).toBe(true);

  await game.tap('pai_2');
  await game.run(0.5);
  // What has been read puts nobody first any more, and stays on show.
  expect(friendList()[0].suin).toBe(neighbour);
  expect(game.node('nodeFriendInfo')?.text).toContain('阿月');
  // The friend parts while the client still lists him. The refused message must then do two
  // things: show the reason and have the friend list loaded again, which leaves the neighbour
  // alone on it.
  answer(false);
  game.type('input', '在呢');
  await game.tap('btnSendMsg');
  await game.run(0.5);
  expect([game.toast(), friendList().map(({ suin }) => suin)]).toEqual([expect.stringContaining('不是好友'), [neighbour]]);

  // Whoever is asked about is the one who goes, also when he has gone by himself meanwhile.
  answer(true);
  reqFriendProcRequest(true, { [`1_${friend.uin}`]: true });
  game.later(60);
  await game.run(1);
  // The row is found by the friend's place in the list, because sorting decides where he stands.
  await game.tap(
    'goodfriendsitem',
    friendList().findIndex(({ suin }) => suin === friend.uin),
  );
  expect(game.node('nodeFriendInfo')?.text).toContain('阿月');
  await game.tap('btnDelete');
  answer(false);
  game.later(60);
  await game.run(1);
  // The panel has moved on to the neighbour while the question is still open. If okbtn deleted
  // whoever is on show, the neighbour would be lost and the last check would fail.
  expect(game.node('nodeFriendInfo')?.text).not.toContain('阿月');
  await game.tap('okbtn');
  expect(friendList().map(({ suin }) => suin)).toEqual([neighbour]);
});

// Runs once with each server class, and both have to lead to the same results.
test.each([Gateway, PlainServer])('of two neighbours who ask, one is welcomed and one is not (%o)', async (Server) => {
  const game = await enterCity({}, Server);
  // One of them is suggested to the player, too.
  const suggested = getUserDb('recommendfriendhotData')![0].suin;
  const people = neighbours(1, game.gateway.day);
  // The one to be welcomed is chosen from the suggestions on purpose: accepting him must remove
  // him from the requests and from the suggestions.
  const [welcome, other] = [people.find(({ uin }) => uin === suggested)!, people.find(({ uin }) => uin !== suggested)!];
  const player = game.gateway.player(1, getUin())!;
  await game.tap('pai_2');
  await game.run(0.5);
  // Nobody plays these neighbours, so their requests are written straight into the player's notes,
  // as keys of zone and account.
  game.gateway.ledger.run(() =>
    Object.assign(player.notes('friends', {}), { requests: [welcome, other].map(({ uin }) => `1_${uin}`) }),
  );
  game.later(30);
  await game.run(2);
  expect(game.node('applied')?.text).toContain(welcome.nick);
  // The last row is tapped first.
  await game.tap('btnReject');
  expect([friendList(), game.node('applied')?.text.includes(other.nick)]).toEqual([[], false]);
  await game.tap('btnAccept');
  expect(friendList().map(({ suin }) => suin)).toEqual([welcome.uin]);
  expect(game.node('recommended')?.text).not.toContain(welcome.nick);
  expect(getUserDb('requestHotDataList')).toEqual([]);
  // The new friend has sent friendship points, too.
  expect(checkFriendPointRedPoint()).toBe(true);
  await game.tap('toggleFriends');
  await game.tap('btnDelete');
  await game.tap('okbtn');
  expect([friendList(), game.node('nodeAddPanel') !== null]).toEqual([[], true]);
  // Whoever is asked while the answer to the last one travels leaves the others, too.
  const others = getUserDb('recommendfriendhotData')!.length;
  // The taps are not awaited, so the second request starts before the first is answered. Two
  // friends more and two suggestions fewer show that neither answer undid the other.
  for (const place of [0, 1]) game.tap('recommended/btnAdd', place);
  await game.run(1);
  expect([friendList().length, others - getUserDb('recommendfriendhotData')!.length]).toEqual([2, 2]);
});

test('friends fight for fun, with the opponent known to the result', async () => {
  const game = await enterCity();
  const friend = neighbours(1, game.gateway.day).at(-1)!;
  await game.tap('pai_2');
  game.type('searchinput', friend.uin);
  await game.tap('btnSearch');
  await game.tap('btnAdd');
  await game.tap('toggleFriends');
  await game.tap('btnpk');
  await game.run(1);
  stage.scene!.getComponentInChildren(pvelinepanel)!.generals.getListItem(0)!.onClickEvent();
  await game.tap('okbtn');
  await game.run(2);
  // The opponent's card has to be stored by the time the fight begins, not only when it ends.
  expect([game.scene(), getUserDb('pkingPlayerHotDataMap')?.[proto.HOT_DATA_NICK]]).toEqual(['FightScene', friend.nick]);
  // Back in the city he finds the panel as he has left it.
  for (let i = 0; i < 60 && game.scene() === 'FightScene'; i++) {
    // Taps whichever button is there, clickarea before skipbtn. After 60 rounds the loop gives up,
    // so a fight that never ends fails at the scene check.
    const button = ['clickarea', 'skipbtn'].find((name) => game.node(name));
    if (button) await game.tap(button);
    await game.run(1);
  }
  expect(game.scene()).toBe('MainScene');
  await game.run(2);
  expect(game.node('nodeFriendInfo')?.text).toContain(friend.nick);
});

/**
 * Card values are strings, which numberOf parses again, so the numbers are turned into text here.
 */
const card = (suin: string, texts: Record<number, number>) =>
  proto.create(proto.THotDataInfoSchema, {
    izoneid: 1,
    suin,
    mhotdata: Object.fromEntries(Object.entries(texts).map(([key, value]) => [key, String(value)])),
  });

test('who has written stands first, then who is here by friendship and power, then the others as they left', async () => {
  await enterCity();
  const now = getServerTime();
  // The first argument is the number of seconds since the last login; what is left out counts as
  // 0.
  const seen = (away: number, points = 0, fight = 0, defence = 0) => ({
    [proto.HOT_DATA_LAST_LOGIN_TIME]: now - away,
    [proto.HOT_DATA_FRIENDSHIP_POINT]: points,
    [proto.HOT_DATA_FIGHT_SCORE]: fight,
    [proto.HOT_DATA_CAVE_SPRING_DEFEND_SCORE]: defence,
  });
  // Each card differs from its neighbour in the order by one rule. 11 points put close before the
  // two with 10; defended has power 901, as a defence score replaces the fight score of 100, and
  // so beats here with 900. Exactly 180 seconds already count as gone, so the 900 points of
  // justgone don't help. Without a login time unseen has been away longest.
  const all = {
    unseen: {},
    gone: seen(9000, 500),
    justgone: seen(180, 900),
    here: seen(170, 10, 900),
    defended: seen(0, 10, 100, 901),
    close: seen(100, 11),
    wrote: seen(99_999),
  };
  setUserDb(
    'friendHotDataList',
    Object.entries(all).map(([suin, texts]) => card(suin, texts)),
  );
  setUserDb('chatRecords', { '1_wrote': [proto.create(proto.TPrivateMsgSchema, { nstate: proto.RED_DOT_NO_LOOK })] });
  expect(sortFriends().map(({ suin }) => suin)).toEqual(['wrote', 'close', 'defended', 'here', 'justgone', 'gone', 'unseen']);
  // A level includes its upper bound: 50 points are still level 1 and 51 are level 2. 5000 points
  // bring no higher level than 1000.
  expect([0, 50, 51, 1000, 5000].map((points) => closenessOf(points).level)).toEqual([1, 1, 2, 5, 5]);
});

test('a row tells since when a friend has been away, what he sends and what he may be sent', async () => {
  await enterCity();
  const node = buildRow();
  const row = node.getComponent(hotdatainfogoodfriends)!;
  const show = (texts: Record<number, number>) => row.updateItem(0, { card: card('77', texts) });
  const seen = (away: number) => {
    show({ [proto.HOT_DATA_LAST_LOGIN_TIME]: getServerTime() - away });
    return row.lblOnlineStatus!.text;
  };
  const HALF_HOUR = 1800;
  // Time away is counted from the end of the half hour for which a row says online. One second
  // past it is already shown as 1 minute, 7200 seconds as 2 hours, and days stop at 3 even after
  // 30. This half hour is separate from the 180 seconds used for sorting.
  const days = [HALF_HOUR - 1, HALF_HOUR + 1, HALF_HOUR + 7200, HALF_HOUR + 3 * 86400, 30 * 86400].map(seen);
  expect(days).toEqual([
    getTips('online'),
    ...[
      ['minuteago', 1],
      ['hourago', 2],
      ['daysago', 3],
      ['daysago', 3],
    ].map(([key, count]) => getTips(key as string, count)),
  ]);
  const points = (received: number, sent: number) => {
    show({ [proto.HOT_DATA_RECV_FRIENDSHIP_POINT]: received, [proto.HOT_DATA_SEND_FRIENDSHIP_POINT]: sent });
    return [row.btnReceiveNode!.node.active, row.btnReceiveNode!.interactable, row.btnSendNode!.interactable];
  };
  // With nothing received the button is hidden. 5 points can be taken, and 1 still to send keeps
  // the other button usable. 999 is TAKEN: the button stays visible but can't be pressed, and 0
  // left to send disables the other.
  expect([points(0, 0)[0], points(5, 1), points(999, 0)]).toEqual([false, [true, true, true], [true, false, false]]);
});
