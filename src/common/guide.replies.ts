/*
 * Takes the guide record out of the server's reply into the player's profile data.
 */
import { getProfileDb } from '../data/datamanager';
import { handler, take } from '../net/reply';
import { ParamWrapper_SORP as cmd } from '../proto';

export const recordGuide = handler(cmd.CMD_SYS_GUIDE_RECORD, (reply) => {
  take(getProfileDb(), reply, 'stsysguiderecorddb');
});
