/*
 * Drives the chat as a player would, by taps and typing, and reads the result from the nodes on
 * the screen or from the stored chatmsgConlist. The cases cover who may write where, layout,
 * unread lines, blocking, the league's talk and the sharing of items. Where taps don't suffice, a
 * test speaks on the gateway, posts an event or calls a link's handler itself. The last cases
 * check the link parser on bare strings.
 */
import { expect, test } from 'vitest';
import { say } from '../../../gateway/rules/chat';
import { linkTo } from '../../../gateway/world/words';
import { enterCity } from '../../../tests/city';
import { play } from '../../../tests/game';
import { getItemCF } from '../../data/configdata';
import { EquipPanelType } from '../../data/constants';
import { getAllEquipments, getUin } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import { DESIGN, Node, RichText, ScrollView, stage } from '../../engine';
import type { driver } from '../../engine/driver';
import { CHAT_NICK, CHAT_VIP, create, MsgContSchema } from '../../proto';
import { sysinfolab } from '../sysinfolab';
import { chatitem } from './chatitem';
import { parseRichText, richtextparser } from './richtextparser';
import { talklist } from './talklist';

const CAP = 40_011;
const BEAUTY = 30_005;
const SHARES = 'generalbeautyequipmentsharepanel';

test('the city opens the talk of its zone, in which the player speaks, and gets its own line of chat back', async () => {
  const game = await enterCity();
  await game.tap('chatsysitem');
  await game.run(1);
  // The small chat item is gone while the panel is open; the end of the test expects it back once
  // the panel is closed.
  expect([game.node('chatsysitem'), game.node('chat')?.text.length]).toEqual([null, expect.any(Number)]);
  // Sending with nothing typed must not get in the way of the line that follows.
  await game.tap('sendbtn');
  game.type('input', '桥头见 <b>');
  await game.tap('sendbtn');
  await game.run(0.5);
  // The brackets come back in full width, so a player's text can't act as markup in a rich text.
  expect(game.node('chat')?.text).toContain('桥头见 ＜b＞');
  expect(game.node('input')?.text).toBe('说点什么...');
  // A quick writer has begun the next line before the first is heard.
  game.type('input', '到了');
  // Not awaited, so the field already holds the next words when the answer comes. They must still
  // be there afterwards, not emptied along with the line that was sent.
  game.tap('sendbtn');
  game.type('input', '你呢');
  await game.run(0.5);
  expect([game.node('chat')?.text, game.node('input')?.text]).toEqual([expect.stringContaining('到了'), '你呢']);
  await game.tap('btnclose');
  await game.run(0.5);
  expect([game.node('chatsyspanel'), game.node('chatsysitem') !== null]).toEqual([null, true]);
});

// The columns after the name are the player's settings, the tab, the hint in the input and a part
// of the toast; an empty toast isn't checked. Stage 3 means that the third stage is still to be
// won, stage 4 that it is behind him. With stage 4 but level 4, the hint changes from the stage to
// level 5.
test.each([
  ['a newcomer may read his zone, but not write', {}, 1, '通过第1章第3关后开启', '级后可在世界说话'],
  ['who stands before the level has not won it', { level: 20, stage: 3 }, 2, '通过第1章第3关后开启', ''],
  ['who has won it below the level waits for that', { level: 4, stage: 4 }, 2, '5级后可在本服说话', ''],
  ['who has won it may write', { level: 20, stage: 4 }, 2, '说点什么...', ''],
  ['an unknown channel is that of all zones', { level: 20, chapter: 3 }, 0, '说点什么...', ''],
])('%s', async (_name, settings, tab, hint, toast) => {
  const game = await play(settings);
  await game.open('chatsystem/chatsyspanel', tab);
  expect(game.node('input')?.text).toBe(hint);
  if (toast) expect(game.toast()).toContain(toast);
  // Any hint but the usual one goes with a locked field, in which typing throws.
  if (hint !== '说点什么...') expect(() => game.type('input', '喂')).toThrow();
});

test('whatever becomes of the window, one can speak and leave, and each line keeps to its bubble', async () => {
  const game = await play({ level: 20, chapter: 3 });
  stage.resize(844, 390);
  const panel = await game.open('chatsystem/chatsyspanel', 2);
  await game.run(1);
  // From a very low window to an upright one, and in the end back to the size it began with, so
  // that the layout has to recover as well as shrink.
  for (const [width, height] of [
    [844, 280],
    [820, 1180],
    [1024, 768],
    [844, 390],
  ]) {
    stage.resize(width, height);
    await game.run(0.2);
    for (const name of ['sendbtn', 'btnclose']) {
      const button = game.node(name)!;
      expect(button.x).toBeGreaterThanOrEqual(0);
      expect(button.x + button.width).toBeLessThanOrEqual(width);
      expect(button.y + button.height).toBeLessThanOrEqual(height);
    }
    // A new size changes the height of the list, yet the newest line must stay in view.
    expect(panel.node.getComponentInChildren(talklist)!.isAtEnd()).toBe(true);
    for (const line of panel.node.getComponentsInChildren(chatitem).filter(({ node }) => node.activeInHierarchy))
      expect(line.bubble.node.width).toBeGreaterThan(line.chatlab.node.width + 40);
  }
  // The stage is shared by the tests of this module; without this, the later ones would run at 844
  // by 390.
  stage.resize(DESIGN.width, DESIGN.height);
});

test('a line that is too long for the city’s board is cut between its words, not within a link', async () => {
  await play();
  const line = new Node('line').addComponent(RichText);
  // A bare board with a single label and a room of 200 is enough here; no scene is opened for it.
  const board = Object.assign(new Node('board').addComponent(sysinfolab), { labels: [line], room: 200 });
  board.setInfo([create(MsgContSchema, { cont: `快来看${linkTo('沈青灯', 'pet:1_10001:77')}，她又换了新衣裳` })]);
  // The linked name has to survive whole, with the cut somewhere behind it.
  expect(line.text).toMatch(/沈青灯.*…$/);
  expect(line.node.width).toBeLessThanOrEqual(board.room);
});

test('who reads older lines is told of new ones, and taken to them', async () => {
  const game = await play({ level: 20, chapter: 3 });
  const panel = await game.open('chatsystem/chatsyspanel', 2);
  const view = panel.node.find('chat')!.getComponent(ScrollView)!;
  view.scrollToTop();
  game.later(1);
  // Spoken on the gateway itself, so the line reaches the panel without having been sent from it.
  game.gateway.ledger.run(() => say(game.gateway.player(1, getUin())!, 'zone', '灯亮了'));
  await game.run(21);
  // The offset of 0 shows that the new line did not pull the reader away from the top.
  expect([game.node('unreadbtn')?.text, view.getScrollOffset().y]).toEqual(['1条新消息', 0]);
  await game.tap('unreadbtn');
  expect([game.node('unreadbtn'), game.node('chat')?.text]).toEqual([null, expect.stringContaining('灯亮了')]);
});

test('zone and world talk of different things; who is blocked is heard in neither', async () => {
  const game = await enterCity({ level: 60, chapter: 8 });
  const lines = () => getUserDb('chatmsgConlist')!;
  await game.tap('chatsysitem');
  await game.run(1);
  // Lines without a uin are passed over, as they have no speaker who could be blocked.
  const [{ cont, uin }] = lines().filter((line) => line.uin);
  await game.tap('head');
  await game.run(1);
  await game.tap('blockchatbtn');
  await game.tap('okbtn');
  await game.tap('btnclose');
  await game.run(1);
  await game.tap('toggleWorld');
  expect(lines()[0].cont).not.toBe(cont);
  await game.tap('toggleZone');
  expect(lines().some((line) => line.uin === uin)).toBe(false);
  expect(game.node('chat')?.text).not.toBe('');
  // With no answer to be had, the world's tab must stand empty instead of keeping the zone's
  // lines.
  await game.offline(() => game.tap('toggleWorld'));
  expect(game.node('chat')?.text).toBe('');
});

test('a league talks among itself, and hears who speaks as its chief', async () => {
  const game = await enterCity({ league: '慢慢来' });
  await game.tap('chatsysitem');
  await game.run(1);
  await game.tap('toggleLeague');
  // Nobody has spoken in this league yet, so a notice fills the place of the talk; the first line
  // has to remove it.
  expect(game.node('chatarea')?.text).toContain('还没有人开口');
  game.type('input', '开饭了');
  await game.tap('sendbtn');
  await game.run(0.5);
  expect([game.node('chat')?.text, game.node('silence')]).toEqual([expect.stringContaining('[盟主]阿试 开饭了'), null]);
  // A second game, now in a league that has talk of its own from the start.
  const member = await enterCity({ league: '借伞铺' });
  await member.tap('chatsysitem');
  await member.run(1);
  await member.tap('toggleLeague');
  await member.run(1);
  expect(getUserDb('chatmsgConlist')!.length).toBeGreaterThan(3);
});

test('whoever is silenced on his card falls silent in the league’s talk, too', async () => {
  const game = await enterCity({ level: 40, chapter: 5, league: '借伞铺' });
  await game.tap('chatsysitem');
  await game.run(1);
  await game.tap('toggleLeague');
  const { uin, mextend } = getUserDb('chatmsgConlist')![0]!;
  const nick = mextend[CHAT_NICK]!;
  expect(game.node('chat')!.text).toContain(nick);
  // Posting the event instead of tapping a head makes sure that the card belongs to the speaker
  // whose name is looked for below.
  postEvent(userEvent.clickedHeadImage, { zoneID: 1, uin: String(uin) });
  await game.run(1);
  await game.tap('blockchatbtn');
  await game.tap('okbtn');
  await game.run(1);
  expect(game.node('chat')!.text).not.toContain(nick);
});

test('a switch hides the VIP level from others', async () => {
  const game = await play({ level: 20, chapter: 3, vip: 3 });
  await game.open('chatsystem/chatsyspanel', 2);
  await game.run(1.5);
  // Sends a line and gives the VIP level stored with it. The line is found again by its text, so
  // each call needs a different one.
  const badge = async (text: string) => {
    game.type('input', text);
    await game.tap('sendbtn');
    return getUserDb('chatmsgConlist')!.find(({ cont }) => cont === text)?.mextend[CHAT_VIP];
  };
  const before = await badge('甲');
  await game.tap('settingbtn');
  await game.tap('viptoggle');
  // The entries are evaluated in order: the second line is sent before the toggle is looked for,
  // which must be gone by then.
  expect([before, await badge('乙'), game.node('viptoggle')]).toEqual(['3', undefined, null]);
});

test('without a league its tab leads back to the zone; the news of the town stand on their own', async () => {
  const game = await play({ level: 20, chapter: 3 });
  await game.open('chatsystem/chatsyspanel', 2);
  await game.tap('toggleLeague');
  expect(game.toast()).toContain('尚未加入联盟');
  await game.run(1);
  expect(game.node('chat')).not.toBeNull();
  await game.tap('toggleSys');
  await game.run(1);
  expect(game.node('chat')).toBeNull();
  expect(game.node('news')?.text).toContain('[系统]');
  // A brace left over would mean that a placeholder in the news was not filled in.
  expect(game.node('news')?.text).not.toMatch(/[{}]/);
});

/** What stands on the screen after a look at the shared thing. */
const looks = {
  // The keys are also the names of the tabs that the test below taps.
  toggleBeauty: ({ node }: typeof driver) => node('commonbeautyinfopanel') !== null,
  toggleEquipment: ({ node }: typeof driver) => node('equipinfopanel')?.text.includes(getItemCF(CAP)!.sitemname),
  toggleGeneral: ({ scene }: typeof driver) => scene() === 'PetMainScene',
};

test.each(Object.entries(looks))(
  'what is marked under %s goes to the channel, and whoever taps the link sees it',
  async (tab, isSeen) => {
    const game = await play({ level: 30, chapter: 4, items: { [BEAUTY]: 1, [CAP]: 1 } });
    await game.open('chatsystem/chatsyspanel', 2);
    await game.tap('sharebtn');
    await game.tap(tab);
    await game.tap('btnShare');
    // Nothing is marked yet, so this first try must leave the panel open; only the second one,
    // after a choice, shares and closes it.
    expect(game.node(SHARES)).not.toBeNull();
    await game.tap(tab === 'toggleGeneral' ? 'pethead' : 'item');
    await game.tap('btnShare');
    await game.run(1);
    expect([game.node(SHARES), game.toast()]).toEqual([null, expect.stringContaining('分享出去了')]);
    const texts = stage.scene!.getComponentsInChildren(richtextparser).map(({ node }) => node.getComponent(RichText)!);
    // Takes the first visible text whose link carries a param; parseRichText gives an empty string
    // for the others, which counts as false.
    const link = texts.find(({ node, text }) => node.activeInHierarchy && parseRichText(text, 'on', 'param'))!;
    // Calls the handler directly, with the name that the link's click attribute holds, so the test
    // needn't know where in the line the link is drawn.
    link.onLink!('hyperlinkjump');
    await game.run(2);
    expect(isSeen(game)).toBe(true);
  },
);

test('a piece is shown from its own panel to the channel of choice; a refusal leaves the choice open', async () => {
  const game = await play({ level: 30, chapter: 4, items: { [CAP]: 1 } });
  const [piece] = Object.values(getAllEquipments()![1].mequipstoredb);
  await game.open('common/commonequipinfopanel', piece.iuniqid, 0, EquipPanelType.EquipOwnButNotEquiped);
  await game.tap('btnShare');
  expect(game.node('selectsharechannelpanel')?.text).toContain('分享装备到');
  await game.tap('btnLeagueChannel');
  expect(game.toast()).toContain('尚未加入联盟');
  // This tap works only because the refusal left the panel standing.
  await game.tap('btnLocalChannel');
  await game.run(0.5);
  expect([game.node('selectsharechannelpanel'), game.toast()]).toEqual([null, expect.stringContaining('分享出去了')]);
});

// The first param wins: with 1_7_2_30005 and 3 in one text, the former is given. A value without
// quotes counts as none, and tags of another name are passed over.
test.each([
  ['<on click="hyperlinkjump" param="1_7_2_30005">看</on> <on param="3">', '1_7_2_30005'],
  ['<on click="hyperlinkjump" param=0>', ''],
  ['桥头见', ''],
  ['<color=#fff>a</color><on param="24">b</on>', '24'],
])('the link in %s is "%s"', (text, value) => expect(parseRichText(text, 'on', 'param')).toBe(value));
