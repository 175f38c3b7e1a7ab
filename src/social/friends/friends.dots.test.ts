/*
 * Checks which dot rules light up for given player data, by calling the rules instead of opening
 * panels. The first test starts a game, then sets a level and user data for each case and compares
 * the names of the rules that return true. The second stores letters and asks the mail button's
 * rule. User data outlives a single case, so the slots are reset before each one is filled.
 */
import { expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { configDb, getCommConfInt } from '../../data/configdata';
import { getProfileDb } from '../../data/datamanager';
import { setUserDb } from '../../data/userdata';
import {
  COMMCONF_FRIEND_NUMS_LIMIT,
  COMMCONF_FRIEND_OPEN_LV,
  COMMCONF_FRIEND_RECOMMEND_REDDOT_CLOSE_OPEN_LVL,
  create,
  MSG_STATE_HANDLE,
  MSG_STATE_UNHANDLE,
  MSG_STATE_UNREAD,
  RED_DOT_NO_LOOK,
  THotDataInfoSchema,
  TPrivateMsgSchema,
  TReadMsgParamOutSchema,
} from '../../proto';
import { dots as mail } from '../mail/mail.dots';
import { dots } from './friends.dots';

const people = (count: number) => Array.from({ length: count }, () => create(THotDataInfoSchema));
const writer = create(THotDataInfoSchema, { izoneid: 1, suin: 'wrote' });
/**
 * The key has to be the one that keyOf makes from the writer's zone and account, or the unread
 * message belongs to no friend.
 */
const chatRecords = { '1_wrote': [create(TPrivateMsgSchema, { nstate: RED_DOT_NO_LOOK })] };
/**
 * The last beginner's level: the closing level is set to LAST + 1 = 30, and the rule asks for a
 * level below it.
 */
const LAST = 29;

test('the tavern calls for news, points, requests, and beginners who know few', async () => {
  await play();
  const opensAt = getCommConfInt(COMMCONF_FRIEND_OPEN_LV);
  // A limit of 51 gives floor(51 / 2) = 25, so 24 friends are few and 25 are not.
  Object.assign(configDb.mzonecommcfMap!, {
    [COMMCONF_FRIEND_NUMS_LIMIT]: '51',
    [COMMCONF_FRIEND_RECOMMEND_REDDOT_CLOSE_OPEN_LVL]: String(LAST + 1),
  });
  const lit = (level: number, waiting: object) => {
    getProfileDb()!.shlvl = level;
    const nothing = {
      chatRecords: null,
      friendHotDataList: null,
      fsPointStatus: null,
      requestHotDataList: null,
      recommendfriendhotData: null,
    };
    for (const [slot, value] of Object.entries({ ...nothing, ...waiting })) setUserDb(slot, value);
    // Names keep the order in which the rules are declared, and the expected lists below rely on
    // it.
    return Object.keys(dots).filter((name) => dots[name]());
  };
  const [friends, add, points] = ['toggleFriends', 'toggleAdd', 'btnFriendShipGiveAndReceive'].map(
    (name) => `goodfriendspanel/${name}`,
  );
  const neighbours = (friendCount: number) => ({ friendHotDataList: people(friendCount), recommendfriendhotData: people(1) });
  const cases: [string, number, object, (string | undefined)[]][] = [
    ['nothing known', LAST, {}, []],
    ['a friend has written', 60, { friendHotDataList: [...people(2), writer], chatRecords }, ['pai_2', friends]],
    ['points have come', 60, { fsPointStatus: RED_DOT_NO_LOOK }, ['pai_2', friends, points]],
    ['somebody asks', 60, { requestHotDataList: people(1) }, ['pai_2', add]],
    ['the tavern is closed', opensAt - 1, { requestHotDataList: people(1) }, [add]],
    ['few friends', LAST, neighbours(24), ['pai_2', add]],
    ['half of all friends', LAST, neighbours(25), []],
    ['few friends, but no beginner', LAST + 1, neighbours(0), []],
    ['friends not fetched yet', LAST, { recommendfriendhotData: people(1) }, []],
    ['nobody to propose', LAST, { friendHotDataList: [], recommendfriendhotData: [] }, []],
  ];
  for (const [what, level, waiting, names] of cases) expect(lit(level, waiting), what).toEqual(names);
  // Without this setting the closing level counts as 0, so even somebody without friends is no
  // beginner.
  delete configDb.mzonecommcfMap![COMMCONF_FRIEND_RECOMMEND_REDDOT_CLOSE_OPEN_LVL];
  expect(lit(LAST, neighbours(0))).toEqual([]);
});

test('a letter calls until it has been dealt with, new or old', () => {
  const lit = (letters: object) => {
    setUserDb('TReadMsgParamOut', create(TReadMsgParamOutSchema, letters));
    return mail.mailbtn();
  };
  setUserDb('TReadMsgParamOut', null);
  expect(mail.mailbtn()).toBe(false);
  // Letters that have been dealt with keep the dot dark in both lists.
  expect(lit({ vnewmsg: [{ nstate: MSG_STATE_HANDLE }], voldmsg: [{ nstate: MSG_STATE_HANDLE }] })).toBe(false);
  expect(lit({ vnewmsg: [{ nstate: MSG_STATE_UNREAD }] })).toBe(true);
  expect(lit({ voldmsg: [{ nstate: MSG_STATE_HANDLE }, { nstate: MSG_STATE_UNHANDLE }] })).toBe(true);
});
