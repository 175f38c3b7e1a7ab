/*
 * Plays the client's own network code and stored data against a gateway held in memory, then
 * compares what both sides know of one player. Commands go from sendmessageEx through
 * services.http to localHttp; held() reads what the client made of the replies, truth() asks the
 * gateway directly. The http service must be in place before the first command, and the account
 * registered before it enters the game. The tests share one world, so each starts from what the
 * former left.
 */
import { beforeAll, describe, expect, it, vi } from 'vitest';
import { loadAllTables } from '../../src/data/configdata';
import { getItemCount, getUin, setUin, setZoneID } from '../../src/data/datamanager';
import { evnconf } from '../../src/data/evnconf';
import { getUserDb } from '../../src/data/userdata';
import { Node, reporter, services, settled, stage } from '../../src/engine';
import { prototransmanager } from '../../src/net/prototransmanager';
import { sendmessageEx } from '../../src/net/sendmessage';
import {
  type Command,
  ParamWrapper_SORP as cmd,
  LINEUP_GENERAL_TEAM_PVE,
  LOTTERY_OP_LOTTERY,
  LOTTERY_PRIMARY_WANTED,
  MODULE_ITEM,
  MODULE_KERNEL_NUMBER,
  PK_RET_WIN,
  RET_NOTENOUGHITEM,
  type TEquipmentDb,
  type TLoginDataOut,
  type TServerPack,
} from '../../src/proto';
import { initEvnConf } from '../../src/shell/evnconf';
import { Gateway } from '../gateway';
import { localHttp } from './local';

/**
 * Five of 1011 have to last: two are opened in the long test and one in each run with lost
 * replies, while requests for 5 and 50 must exceed what is left.
 */
const gateway = new Gateway({ folder: null, nick: '阿试', level: 3, items: { 1011: 5, 1: 100_000, 16: 9000, 35: 10, 40021: 1 } });
gateway.seed = 3;

/** Sends a command as a screen does, and waits until the player's data holds the reply. */
async function send<C extends Command>(command: C, request: Parameters<typeof sendmessageEx<C>>[1]): Promise<TServerPack> {
  let reply: TServerPack | undefined;
  sendmessageEx(command, request, (pack) => {
    reply = pack;
  });
  // localHttp answers on a later timer turn, so frames and pending work are let run by turns.
  // After ten rounds without a reply the result is undefined, in spite of its type.
  for (let i = 0; i < 10 && !reply; i++) {
    stage.frame(0.02);
    await settled();
  }
  return reply!;
}

/** What the server knows, as the client should hold it. */
const truth = () => gateway.player(1, String(getUin()))!;
const held = () => getUserDb('loginDataOut') as TLoginDataOut;

beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  await loadAllTables();
  services.http = localHttp(gateway);
  initEvnConf();
  const root = new Node('PersistRootNode');
  root.addComponent(prototransmanager);
  stage.keep(root);
  setUin('1');
  setZoneID(1);
  await send(cmd.CMD_DO_REGISTRY, { suid: 'tester', spwd: 'secret', spwdconfirm: 'secret' });
  await send(cmd.CMD_GET_MODULE_CONF, { mmoduleinfo: { [MODULE_ITEM]: '', [MODULE_KERNEL_NUMBER]: '' } });
  await send(cmd.CMD_ENTER_GAME, { suin: String(getUin()) });
});

describe('the game with its server', () => {
  it('starts with the same state on both sides', () => {
    expect(evnconf.gameurl).toContain('/GateServer');
    expect(held()).toEqual(truth().login);
  });

  it('keeps things, generals and the campaign in step', async () => {
    const error = vi.spyOn(reporter, 'error');
    await send(cmd.CMD_OPEN_GIFT, { suin: String(getUin()), igiftid: 1011, igiftnum: 2 });
    const [fighter] = Object.keys(truth().login.mallgeneral).map(Number);
    for (let tap = 0; tap < 4; tap++) await send(cmd.CMD_UPGRADE_GENERAL_LVL, { igeneralinsid: fighter! });
    for (let level = 1; level <= 6; level++) {
      const { shresultid } = await send(cmd.CMD_PK_PVE_LVL, { suin: String(getUin()), imapid: 1, ilvl: level });
      // The code tells only that the command was accepted; the report tells who won.
      expect([shresultid, getUserDb('pkReport')!.shpkret]).toEqual([0, PK_RET_WIN]);
    }
    // Read again, since generals may have joined meanwhile; from here on two are needed.
    const [first, second] = Object.keys(truth().login.mallgeneral).map(Number);
    await send(cmd.CMD_LINEUP_GENERAL_TEAM, { itype: LINEUP_GENERAL_TEAM_PVE, mindexidlist: { 1: second!, 2: first! } });
    await send(cmd.CMD_SET_PVE_IDLE_MAP, { imapid: 1 });
    await send(cmd.CMD_GET_PVE_IDLE_AWARD, {});
    await send(cmd.CMD_LOTTERY, { ioptype: LOTTERY_OP_LOTTERY, itype: LOTTERY_PRIMARY_WANTED, ilotterynums: 10 });
    await send(cmd.CMD_UPGRADE_GENERAL_LVL, { igeneralinsid: first! });
    await send(cmd.CMD_SET_BEAUTY, { igeneralinsid: first!, ibeautyid: 30_005 });
    const [{ iuniqid }] = truth().equipment() as [TEquipmentDb];
    await send(cmd.CMD_SET_EQUIPMENT, { igeneralinsid: first!, vcostuniqid: [{ ipos: 1, iuniqid }] });
    // Somebody else takes over his helmet and his companion.
    await send(cmd.CMD_SET_EQUIPMENT, { igeneralinsid: second!, vcostuniqid: [{ ipos: 1, iuniqid }] });
    await send(cmd.CMD_SET_BEAUTY, { igeneralinsid: second!, ibeautyid: 30_005 });
    const { login } = truth();
    for (const id of [1, 16, 27, 1011]) expect([id, getItemCount(id)]).toEqual([id, truth().count(id)]);
    expect(held().mequipstore).toEqual(login.mequipstore);
    expect(held().mbeauty).toEqual(login.mbeauty);
    expect(held().mallgeneral).toEqual(login.mallgeneral);
    expect(held().mtypegeneralteam).toEqual(login.mtypegeneralteam);
    // Only these parts of the profile are compared; a difference in others goes unnoticed here.
    const { shlvl, iexp, mstpvestatdb, stpveidledb } = login.stprofiledb!;
    expect(held().stprofiledb).toMatchObject({ shlvl, iexp, mstpvestatdb, stpveidledb });
    expect(error).not.toHaveBeenCalled();
  });

  it('changes nothing when the server refuses', async () => {
    // A copy, since a stored object changed in place would be compared with itself.
    const before = structuredClone(held().mitemcategory);
    const { shresultid } = await send(cmd.CMD_OPEN_GIFT, { igiftid: 1011, igiftnum: 5 });
    expect([shresultid, held().mitemcategory]).toEqual([RET_NOTENOUGHITEM, before]);
  });

  it.each([
    ['a reply', 1],
    ['two replies', 2],
  ])('makes up for %s that got lost', async (_, lost) => {
    const { http } = services;
    let left = lost;
    // The server has done its work before the reply is dropped and a timeout reported instead.
    // With `lost` at 1, the first reply finds `left` at 1 and is dropped, the second finds 0 and
    // gets through.
    services.http = (request) =>
      http({ ...request, onDone: (...reply) => (left-- > 0 ? request.onTimeout!() : request.onDone(...reply)) });
    const owned = truth().count(1011);
    const answer = await send(cmd.CMD_OPEN_GIFT, { igiftid: 1011, igiftnum: 1 });
    // One lost reply is made up for by a repeat that must not open a second gift. After two the
    // caller hears nothing, yet the gift was opened once: the count falls by one either way.
    expect([answer?.shresultid, truth().count(1011)]).toEqual([lost === 1 ? 0 : undefined, owned - 1]);
    // Refused: what has changed before is told all the same by the next that succeeds.
    await send(cmd.CMD_OPEN_GIFT, { igiftid: 1011, igiftnum: 50 });
    await send(cmd.CMD_HEARTBEAT, {});
    for (const id of [1, 16, 1011]) expect([id, getItemCount(id)]).toEqual([id, truth().count(id)]);
    // Otherwise the next run would wrap this wrapper.
    services.http = http;
  });
});
