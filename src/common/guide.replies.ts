import { getProfileDb } from '../data/datamanager';
import { ask } from '../net/ask';
import { handler, take } from '../net/reply';
import { ParamWrapper_SORP as cmd } from '../proto';

export const recordGuide = handler(cmd.CMD_SYS_GUIDE_RECORD, (reply) => {
  take(getProfileDb(), reply, 'stsysguiderecorddb');
  // What the lesson takes comes with it, and this reply can't tell of it.
  ask(cmd.CMD_HEARTBEAT, {}, undefined, { waiting: false });
});
