import { loadAllTables, zoneModules } from '../data/configdata';
import { LoadingResStatus } from '../data/constants';
import { getUin, setZoneID } from '../data/datamanager';
import { evnconf } from '../data/evnconf';
import { Node, stage } from '../engine';
import { driver } from '../engine/driver';
import { prototransmanager } from '../net/prototransmanager';
import { sendmessageEx } from '../net/sendmessage';
import {
  type Command,
  ParamWrapper_SORP as cmd,
  type MessageInitShape,
  MODULE_ANSWER,
  RET_OK,
  type RequestSchemaOf,
} from '../proto';
import { initEvnConf } from '../shell/evnconf';
import '../shell/datascreens';
import { clearGameCache } from '../shell/gamecache';
import { showScene } from '../shell/navigation';
import { persistroot } from '../shell/persistroot';
import { resmanager } from '../shell/resmanager';
import { shell } from '../shell/shell';

const LAST_MODULE = MODULE_ANSWER;

/** Sends a command and turns the clock until the reply is there. */
async function ask<C extends Command>(command: C, message: MessageInitShape<RequestSchemaOf<C>>, url?: string): Promise<void> {
  let result: number | undefined;
  sendmessageEx(command, message, (reply) => (result = reply.shresultid), false, url);
  for (let tries = 0; result === undefined && tries < 50; tries++) await driver.run(0.1);
  if (result !== RET_OK) throw new Error(`command ${command} ended with ${result ?? 'no answer'}`);
}

/** What stands above every scene and is there before the first one. */
function layRoot(): void {
  const [scenebg, leftcloud, rightcloud] = ['scenebg', 'leftcloud', 'rightcloud'].map((name) => new Node(name));
  scenebg.active = false;
  const root = new Node('PersistRootNode').addChild(scenebg).addChild(leftcloud).addChild(rightcloud);
  root.with(persistroot, { scenebg, leftcloud, rightcloud }).addComponent(prototransmanager);
  shell.PersistRootNode = root;
  stage.keep(root);
}

/** What stands before anybody signs in. */
async function openGame(): Promise<void> {
  clearGameCache();
  shell.SceneData.scene = 'MainScene';
  await loadAllTables();
  initEvnConf();
  // An environment with a name of its own hears from its server where the game is. Nobody asks that here.
  evnconf.gameurl ||= evnconf.serveriniturl.replace(/\w+$/, 'GateServer');
  layRoot();
  resmanager.loadBaseResouce();
  resmanager.loadBaseResouce(true);
  for (const part of [LoadingResStatus.ResStatus_1, LoadingResStatus.ResStatus_2, LoadingResStatus.ResStatus_3])
    resmanager.loadResoucePC(part);
}
/** Brings the configuration and the state of whoever has signed in. */
async function bringState(): Promise<void> {
  // The client has no configuration yet, so it asks for all modules.
  const mmoduleinfo = Object.fromEntries(Array.from({ length: LAST_MODULE }, (_, i) => [i + 1, '']));
  await ask(cmd.CMD_GET_MODULE_CONF, { mmoduleinfo });
  await ask(cmd.CMD_ENTER_GAME, { suin: getUin(), mmoduleinfo: zoneModules() });
  // Usually the city asks for the tasks. A page that begins elsewhere needs them, too.
  await ask(cmd.CMD_GET_ALL_TASK_LIST, { suin: getUin() });
}

/**
 * Makes somebody new and puts him straight into the game: tables, resources, configuration and his state are there
 * afterwards, as behind the log-in. What he owns is a setting of the gateway.
 */
export async function enterGame(): Promise<void> {
  await openGame();
  const name = `visitor${Math.floor(performance.timeOrigin + performance.now()).toString(36)}`;
  const account = { suid: name, spwd: name };
  await ask(cmd.CMD_DO_REGISTRY, { ...account, spwdconfirm: name }, evnconf.platformurl);
  await ask(cmd.CMD_DO_LOGIN, account, evnconf.platformurl);
  setZoneID(1);
  await bringState();
}
/** The page is lost, wherever the game is, and the same player comes back; his way leads through the city. */
export async function returnToGame(): Promise<void> {
  stage.reset();
  Object.assign(shell, {
    ChangeScene: false,
    SceneData: { ...shell.SceneData, enable: false, data: null, isbackscene: false, leftscene: '' },
  });
  await openGame();
  await bringState();
  showScene('MainScene', null, true);
}

/** How many panels may greet somebody in the city, one after the other. */
const GREETINGS = 8;

/** Closes what greets the player, so that the city can be seen. */
export async function closeGreetings(): Promise<void> {
  for (let i = 0; i < GREETINGS; i++) {
    await driver.run(1);
    const close = ['btnclose', 'btn_cancel', 'closebtn'].find((name) => driver.node(name));
    if (!close) return;
    driver.tap(close);
  }
}
