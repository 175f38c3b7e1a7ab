/*
 * Sends the player's choice of picture or name to the server and copies it into the client's data
 * only when the answer has come. Until then the old values stay, so a lost or outstanding answer
 * leaves the client behind the server. A table keyed by picture type decides which record is
 * written and which message is shown.
 */
import { getTips } from '../../data/configdata';
import { getProfileDb } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { ask } from '../../net/ask';
import * as proto from '../../proto';
import { showToast } from '../../shell/toasts';

/** Requests that change who the player is for others. */

const { CMD_CHANGE_HEAD_PIC, CMD_CHANGE_ROLE_NAME } = proto.ParamWrapper_SORP;

/** Where each kind of picture stands in the player's data, and what he is told of the change. */
const pictures: Readonly<Record<number, { tip: string; wear(id: number): void }>> = {
  [proto.PIC_TYPE_HEAD]: { tip: 'facechangesuccess', wear: (iheadpic) => change(getProfileDb(), { iheadpic }) },
  [proto.PIC_TYPE_FRAME]: { tip: 'framechangesuccess', wear: (iheadframe) => change(getUserDb('loginDataOut'), { iheadframe }) },
  [proto.PIC_TYPE_DESIGNATION]: {
    tip: 'titlechangesuccess',
    wear: (idesignationid) => change(getUserDb('loginDataOut'), { idesignationid }),
  },
  [proto.PIC_TYPE_GENERAL]: { tip: 'avarterchangesuccess', wear: (igeneralpic) => change(getProfileDb(), { igeneralpic }) },
  [proto.PIC_TYPE_BEAUTY]: { tip: 'avarterchangesuccess', wear: (ibeautypic) => change(getProfileDb(), { ibeautypic }) },
};
/**
 * Writes into the existing record, so whoever holds that object sees the new values; a null record
 * is passed over.
 */
const change = <T extends object>(record: T | null, values: Partial<T>): void => void (record && Object.assign(record, values));

/** `itype` is one of PIC_TYPE_. */
export function reqChangeHeadPic(iheadpic: number, itype: number): void {
  ask(CMD_CHANGE_HEAD_PIC, { iheadpic, itype }, () => {
    // The type must be a key of the table, or this lookup throws after the server has already made
    // the change.
    pictures[itype].wear(iheadpic);
    showToast(getTips(pictures[itype].tip));
  });
}

export function reqChangeRoleName(schgname: string): void {
  // Counts the change along with the server: going from 0 to 1 is what makes the name panel show a
  // price next time.
  const changed = () => {
    const profile = getProfileDb();
    if (profile) change(profile, { snick: schgname, ichgrolenamenums: profile.ichgrolenamenums + 1 });
  };
  ask(CMD_CHANGE_ROLE_NAME, { schgname }, changed);
}
