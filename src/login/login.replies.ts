import { getConfDb, setLocalConfig } from '../data/configdata';
import { getSceneName, getServerTime, mirror, setTimeDiff, setToken, setUin } from '../data/datamanager';
import { recordVersionHistroyData } from '../data/localrecords';
import { getUserDb, renew, setUserDb } from '../data/userdata';
import { reporter, services } from '../engine';
import { handler, parseDataNotifyOnly } from '../net/reply';
import {
  base64ToBytes,
  ParamWrapper_SORP as cmd,
  create,
  decode,
  ProtocolError,
  TConfDataCSSchema,
  type TGlobalProfileDb,
  type THotDataInfo,
  textToBytes,
  unzip,
} from '../proto';

interface SignedIn {
  suin: string;
  stglobalprofiledb?: TGlobalProfileDb;
  vhotdata: THotDataInfo[];
}

function signIn({ suin, stglobalprofiledb, vhotdata }: SignedIn, token: string | undefined): void {
  setUin(suin);
  setUserDb('lastZoneInfo', stglobalprofiledb?.vlastzones ?? []);
  setUserDb('loginHotDataList', vhotdata);
  if (token !== undefined) setToken(token);
}

export const parseResponseLogin = handler(cmd.CMD_DO_LOGIN, (reply) => signIn(reply, reply.mlogindata.token));

/** Not every server signs in whoever registers. */
export const register = handler(cmd.CMD_DO_REGISTRY, (reply) => {
  if (reply.mlogindata.token) signIn(reply, reply.mlogindata.token);
});

export const platformLogin = handler(cmd.CMD_DO_PLATFORM_LOGIN, (reply) => signIn(reply, reply.stoken));

/** Merges a configuration block. Throws when the block can't be read, so that its versions aren't taken for held. */
function storeConfig(sconfdata: string, isPart = false): void {
  if (!sconfdata) return;
  const block = decode(TConfDataCSSchema, textToBytes(unzip(base64ToBytes(sconfdata))));
  // The rest is as old as before, and the next sign of life must say so.
  if (isPart) block.iversion = 0;
  try {
    setLocalConfig(block);
    setUserDb('receivenewconfig', true);
  } catch (error) {
    reporter.error('storing the configuration:', error);
  }
}

const storeVersions = (versions: { [module: number]: string }): void =>
  setLocalConfig(create(TConfDataCSSchema, { mmoduleversion: versions }));

/** The game goes by the server's clock, whatever the device's shows. */
function tellTime(iservertime: number): void {
  if (iservertime) setTimeDiff(iservertime - services.now());
}

export const parseResponseEnterGame = handler(cmd.CMD_ENTER_GAME, (reply) => {
  if (!reply.stlogindataout) throw new ProtocolError('there is no player in it');
  tellTime(reply.iservertime);
  const [held, isBack] = [getUserDb('loginDataOut'), mirror.isEnterGame];
  // Screens keep references to parts of the old record, so it is updated in place.
  setUserDb('loginDataOut', held ? renew(held, reply.stlogindataout) : reply.stlogindataout);
  mirror.isEnterGame = true;
  mirror.cupsToldAt = getServerTime();
  try {
    storeConfig(reply.sconfdata, isBack);
    storeVersions(reply.mnewmoduleversion);
  } catch (error) {
    // The player gets in with the configuration held so far; the next log-in asks for this block again.
    reporter.error('configuration of the zone:', error);
  }
});

export const parseResponseGetConfig = handler(cmd.CMD_GET_MODULE_CONF, (reply) => {
  tellTime(reply.iservertime);
  storeConfig(reply.sconfdata);
  storeVersions(reply.mnewmoduleversion);
  for (const [module, version] of Object.entries(reply.mnewmoduleversion)) recordVersionHistroyData(Number(module), version);
});

const battles = ['fightscene', 'mutifightscene'];

export const parseResponseHeartbeat = handler(cmd.CMD_HEARTBEAT, (reply) => {
  const held = getConfDb('iversion') ?? 0;
  const outdated = held > 0 && reply.iversion > 0 && held !== reply.iversion;
  parseDataNotifyOnly(reply);
  if (outdated && !battles.includes(getSceneName().toLowerCase())) setUserDb('needtorestart', '1');
});

export const randomNames = handler(cmd.CMD_GET_RAND_NAME_LIST, (reply) => setUserDb('randomNameList', reply.vrandomnamelist));
