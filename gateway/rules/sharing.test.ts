/*
 * Plays the whole way of a shared thing with two players: one puts an achievement, a general and a
 * piece of equipment into the chat, the other opens each link. Then the piece is taken away and
 * the same look has to fail, and a few shares must be refused.
 */
import { expect, test } from 'vitest';
import {
  SHARE_CHANNEL_FRIEND,
  SHARE_CHANNEL_WORLD,
  SHARE_TYPE_EQUIP,
  SHARE_TYPE_GENEAL,
  SHARE_TYPE_HONOR,
  TASK_STATUS_OVER,
  TASK_TYPE_HONOR,
} from '../../src/proto';
import { play } from '../doors/client';
import { tasksOf } from '../player/tasks';

const CAP = 40_011;

test('others look at what somebody has shared, as long as he has it', () => {
  const game = play({ level: 20, chapter: 3, items: { [CAP]: 1 } });
  const friend = game.another('阿月');
  const share = (isharetype: number, isharemainid: number, isharesubid = 0, isharechannel = SHARE_CHANNEL_WORLD) =>
    game.send('CMD_SHARE', { isharechannel, isharetype, isharemainid, isharesubid }).code;
  const look = () => {
    // The parameter is cut out of the chat line itself, so the link that was written and the
    // command that reads it are tested together.
    const [line] = friend.do('CMD_RECV_CHAT_MSG').vcontlist;
    return friend.send('CMD_LOOK_SHARE_INFO', { sshareinfo: /param="([^"]+)"/.exec(line!.cont)![1] });
  };
  const [general] = Object.values(game.player.login.mallgeneral);
  const [piece] = game.player.equipment();
  const honours = Object.values(tasksOf(game.player, TASK_TYPE_HONOR)!.mtasklist);
  const done = Object.assign(honours[0], { istatus: TASK_STATUS_OVER });

  expect(share(SHARE_TYPE_HONOR, done.itaskid)).toBe(0);
  expect(look().reply).toMatchObject({ stshareinfo: { sttaskdetail: { itaskid: done.itaskid } } });
  game.wait(1);
  expect(share(SHARE_TYPE_GENEAL, general!.igeneralinsid)).toBe(0);
  expect(look().reply).toMatchObject({ stshareinfo: { stgeneraldbinfo: { stgeneraldb: { iid: general!.iid } } } });
  game.wait(1);
  expect(share(SHARE_TYPE_EQUIP, 1, piece!.iuniqid)).toBe(0);
  expect(look().code).toBe(0);
  // The link stays as it was; the look fails because the piece is searched for anew each time.
  game.player.removeEquipment(piece!);
  expect(look().code).not.toBe(0);

  const refused = [
    share(SHARE_TYPE_EQUIP, 2, piece!.iuniqid),
    share(SHARE_TYPE_GENEAL, 5),
    share(SHARE_TYPE_HONOR, honours[1].itaskid),
    share(SHARE_TYPE_GENEAL, general!.igeneralinsid, 0, SHARE_CHANNEL_FRIEND),
  ];
  // Code 0 means success, so a share that got through would leave a 0 in this list.
  expect(refused.filter((code) => code === 0)).toEqual([]);
});
