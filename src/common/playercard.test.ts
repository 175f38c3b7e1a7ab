/*
 * These tests open a player's card the way a tap on a head does, by posting the event in a city
 * scene, and check what it shows and which buttons it offers. `look` enters the city, posts the
 * event and returns the game along with the card's script. The cases cover strangers, the player
 * himself, beginners and answers that come late. The last one feeds line-ups and titles straight
 * to the card.
 */
import { expect, test } from 'vitest';
import { PlainServer } from '../../gateway/doors/plain';
import { Gateway } from '../../gateway/gateway';
import { neighbours } from '../../gateway/world/people';
import { enterCity } from '../../tests/city';
import { getTips } from '../data/configdata';
import { getLoginDataOut, getUin } from '../data/datamanager';
import { postEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import { services } from '../engine';
import { create, HOT_DATA_DESIGNATION, HOT_DATA_NICK, TGeneralDbSchema, THotDataInfoSchema } from '../proto';
import { getCurrentSceneScript } from '../shell/navigation';
import { panelOf } from '../shell/openpanel';
import type { rankinglistpersonalinfopanel } from './rankinglistpersonalinfopanel';

/**
 * The name of the card's node and also the last part of the path by which the panel is found.
 */
const CARD = 'rankinglistpersonalinfopanel';
const [other] = neighbours(1);
/** The level from which a player has friends. */
const FRIENDS_FROM = 8;
const TITLE = 50004;

async function look(level: number, uin = other.uin, Server?: typeof Gateway) {
  const game = await enterCity({ level, chapter: 4, stage: 1 }, Server);
  // An empty uin stands for the player himself. His own number is asked for only here, after the
  // city has been entered, because it comes with the login.
  postEvent(userEvent.clickedHeadImage, { zoneID: 1, uin: uin || getUin() });
  await game.run(1);
  const card = panelOf<rankinglistpersonalinfopanel>(getCurrentSceneScript(), `ranking/${CARD}`)!;
  return { ...game, card };
}

// The same steps run against both kinds of server, so the card may not lean on what just one of
// them does.
test.each([Gateway, PlainServer])('on his card a stranger is befriended, silenced and heard again (%o)', async (Server) => {
  const game = await look(FRIENDS_FROM, other.uin, Server);
  expect(game.node(CARD)!.text).toContain(other.nick);
  expect(game.node(CARD)!.text).toContain(`ID  : ${other.uin}`);
  expect(Number(game.node('lblGeneralTotalPower')!.text)).toBeGreaterThan(0);
  await game.tap('friendbtn');
  expect(game.toast()).toContain(getTips('friendadded'));
  expect([game.node('friendbtn'), Boolean(game.card.weAreFriends())]).toEqual([null, true]);

  // Read anew at each call, because the button's text changes with the state.
  const block = () => game.node('blockchatbtn')!.text;
  expect(block()).toBe(getTips('blockchat'));
  // Silencing asks first: the text stays the same until okbtn is tapped. Lifting it again takes a
  // single tap.
  await game.tap('blockchatbtn');
  expect(block()).toBe(getTips('blockchat'));
  await game.tap('okbtn');
  expect(block()).toBe(getTips('cancelblockchat'));
  await game.tap('blockchatbtn');
  expect(block()).toBe(getTips('blockchat'));

  game.tap('pethead');
  await game.run(3);
  expect(game.scene()).toBe('PetMainScene');
});

test('while the answer is slow, the next card shows nobody else', async () => {
  const game = await look(FRIENDS_FROM);
  game.card.hide();
  await game.run(0.5);
  const { http } = services;
  let answer = () => {};
  // Requests are held back instead of sent, and `answer` lets through the one made most recently.
  // `abort` does nothing, so an answer can still arrive after the card has lost interest in it.
  services.http = (request) => {
    answer = () => void http(request);
    return { abort() {} };
  };
  const [, next, last] = neighbours(1);
  postEvent(userEvent.clickedHeadImage, { zoneID: 1, uin: next.uin });
  await game.run(1);
  // Until the answer is there, neither the previous player's name nor his buttons and generals may
  // be seen.
  expect(game.node(CARD)!.text).not.toContain(other.nick);
  expect([game.node('friendbtn'), game.node('pethead')]).toEqual([null, null]);
  // He goes on to a third one, and then the answer about the second comes.
  game.card.hide();
  await game.run(0.5);
  postEvent(userEvent.clickedHeadImage, { zoneID: 1, uin: last.uin });
  await game.run(1);
  // What arrives now must not put the second player's name on the card opened for the third.
  answer();
  await game.run(0.5);
  expect(game.node(CARD)!.text).not.toContain(next.nick);
  answer();
  await game.run(0.5);
  expect(game.node(CARD)!.text).toContain(last.nick);
  expect(game.node('friendbtn')).not.toBeNull();
});

test('beginners have no friends yet, and nobody befriends or silences himself', async () => {
  const beginner = await look(FRIENDS_FROM - 1);
  // One level short of friends only the friend button is missing; silencing is possible already.
  expect([beginner.node('friendbtn'), beginner.node('blockchatbtn') !== null]).toEqual([null, true]);
  const myself = await look(30, '');
  expect(myself.node(CARD)!.text).toContain(getLoginDataOut('stprofiledb')!.snick);
  expect([myself.node('friendbtn'), myself.node('blockchatbtn')]).toEqual([null, null]);
});

// The scores are powers of ten, so the sum tells who was counted. Places 1, 2, 3, 5 and 7 give
// 1111100, while 9 and 11 add nothing: what counts is the first five places that are filled, not
// the places up to 5.
test('the first five of a line-up count, and a title has its medal', async () => {
  const { card, node } = await look(30);
  const general = (iscore: number) => ({ stgeneraldb: create(TGeneralDbSchema, { iid: 20001, shqualitylvl: 4, iscore }) });
  const team = Object.fromEntries([11, 9, 7, 5, 3, 2, 1].map((place, i) => [place, general(10 ** i)]));
  card.setTeamInfo(team as never);
  expect(node('lblGeneralTotalPower')!.text).toBe('1111100');
  // A missing line-up has to clear what the one before it has drawn.
  card.setTeamInfo(null);
  expect([node('lblGeneralTotalPower')!.text, node('pethead')]).toEqual(['0', null]);
  // The order matters: the empty title comes after a real one, so the medal has to be hidden again
  // and not just never shown.
  for (const [title, shown] of [
    ['0', false],
    [String(TITLE), true],
    ['', false],
  ] as const) {
    const mhotdata = { [HOT_DATA_NICK]: '阿盏', [HOT_DATA_DESIGNATION]: title };
    card.setHotData(create(THotDataInfoSchema, { izoneid: 1, suin: other.uin, mhotdata }));
    expect(card.titleicon.node.active).toBe(shown);
  }
});
