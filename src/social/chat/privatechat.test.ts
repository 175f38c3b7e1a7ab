/*
 * Checks how private messages received from the gateway end up in chatRecords. The helper plants
 * two message lists in the player's record, requests them, runs the game for half a second and
 * joins each conversation into one string, so that a single comparison covers grouping and order.
 */
import { beforeEach, expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { getUin } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { reqPrivateChatRecv } from '../../net/requestprotocol';
import { TUserPrivateMsgInfoSchema } from '../../proto';

let game: Awaited<ReturnType<typeof play>>;
beforeEach(async () => {
  game = await play();
});

const message = (izoneid: number, suin: string, itimestamp: number, scontext: string) =>
  ({ $typeName: 'Google.SORP.TPrivateMsg', izoneid, suin, itimestamp, scontext, nstate: 1, itype: 1 }) as const;

async function receive(vmsg: ReturnType<typeof message>[], mvmsg: ReturnType<typeof message>[] = []) {
  Object.assign(game.gateway.player(1, getUin())!.record(TUserPrivateMsgInfoSchema), { vmsg, mvmsg });
  reqPrivateChatRecv();
  await game.run(0.5);
  const records = Object.entries(getUserDb('chatRecords')!);
  return Object.fromEntries(records.map(([key, talk]) => [key, talk.map(({ scontext }) => scontext).join('')]));
}

test('every reply brings all conversations, each in the order of its words', async () => {
  const first = await receive(
    [message(1, '7', 30, '丙'), message(1, '7', 20, '甲'), message(2, '7', 5, '别区')],
    [message(1, '7', 20, '乙'), message(1, '8', 9, '另一位')],
  );
  // 丙 at 30 follows 甲 and 乙, which share time 20 and keep vmsg before mvmsg. Player 7 of zone 2
  // has a separate conversation.
  expect(first).toEqual({ '1_7': '甲乙丙', '2_7': '别区', '1_8': '另一位' });
  expect(await receive([message(1, '8', 9, '另一位')])).toEqual({ '1_8': '另一位' });
  expect(await receive([])).toEqual({});
});
