import { getCommConfInt, getGiftMsgCF, getTitleTemplateCF } from '../../data/configdata';
import { type AwardEntry, extractAwardCF } from '../../data/datamanager';
import { dateToString } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import type { AskOptions } from '../../net/ask';
import { reqReadMsg } from '../../net/requestprotocol';
import { COMMCONF_MAX_GIFT_MSG, GIFT_TYPE_SENDER, MSG_GIFT, MSG_STATE_HANDLE, type TTitleRecordDb } from '../../proto';

/** The player's letters: what they say, what they bring, and which still wait. */

/** Fetches the letters; they stand in the session store then. */
export const readMail = (onOk?: () => void, options?: AskOptions): void =>
  reqReadMsg(MSG_GIFT, getCommConfInt(COMMCONF_MAX_GIFT_MSG), false, onOk, options);

/** As the server has sent them, the older ones first. */
export function receivedLetters(): TTitleRecordDb[] {
  const mail = getUserDb('TReadMsgParamOut');
  return mail ? [...mail.voldmsg, ...mail.vnewmsg] : [];
}
export const isNew = ({ nstate }: TTitleRecordDb): boolean => nstate !== MSG_STATE_HANDLE;
export const checkNewMail = (): boolean => receivedLetters().some(isNew);

/** Those that wait come before the others, and the latest ones first. */
export const inOrder = (letters: readonly TTitleRecordDb[]): TTitleRecordDb[] =>
  letters.toSorted((a, b) => a.nstate - b.nstate || b.itimestamp - a.itimestamp);

/** Replaces the first {key} of each name by its value; a second one of the same name stays as it is. */
export function fillIn(text: string, values: Readonly<Record<string, string>>): string {
  const used = new Set<string>();
  return text.replace(/\{([^{}]*)\}/g, (place, key: string) => {
    if (used.has(key) || !Object.hasOwn(values, key)) return place;
    used.add(key);
    return values[key];
  });
}

/** As "2026/01/09". */
export const dayOf = (time: number): string => dateToString(time, false, true).replaceAll('-', '/');

interface Writing {
  readonly title: string;
  readonly text: string;
  /** Who has signed it; null where nobody has. */
  readonly sender: string | null;
  /** When its gift expires; signed letters don't, nor does what has been paid for. */
  readonly expires: number | null;
  readonly awards: readonly AwardEntry[];
}

export const isSigned = ({ igiftid }: TTitleRecordDb): boolean => getGiftMsgCF(igiftid)?.igifttype === GIFT_TYPE_SENDER;

/** What stands in a letter, with the names filled in, and what lies in it. */
export function open(letter: TTitleRecordDb): Writing {
  const { stmsgtitle, igiftid, vaward } = letter;
  const gift = getGiftMsgCF(igiftid);
  const template = getTitleTemplateCF(stmsgtitle?.ntemplateid);
  const signed = isSigned(letter);
  return {
    title: template?.smsgtitle ?? '',
    text: fillIn(template?.smsgcont ?? '', stmsgtitle?.mparam ?? {}),
    sender: signed ? (template?.smsgsender ?? '') : null,
    expires: (!signed && gift?.iovertime) || null,
    awards: (vaward.length ? vaward : (gift?.vaward ?? [])).flatMap(extractAwardCF),
  };
}
