import { create, MSG_STATE_UNREAD, TReadMsgParamOutSchema, type TTitleRecordDb, TTitleRecordDbSchema } from '../src/proto';
import { DAY } from './clock';
import type { Player } from './player';

const KEPT_FOR = 30 * DAY;
const MOST = 100;

/** A player's letters, the newest first. What is older than a month is gone. */
export function lettersOf(player: Player): TTitleRecordDb[] {
  const box = player.record(TReadMsgParamOutSchema);
  box.vnewmsg = box.vnewmsg.filter(({ itimestamp }) => itimestamp > player.now - KEPT_FOR).slice(0, MOST);
  return box.vnewmsg;
}

/** Sends a gift of the configuration by letter, with values for the places that its text leaves open. */
export function send(player: Player, gift: number, values: Readonly<Record<string, string>> = {}): void {
  const definition = player.gateway.configuration.whole(player.now).mgiftmsginfo[gift];
  if (!definition) throw new Error(`there is no gift ${gift}`);
  const numbers = player.notes('letters', { next: 1 });
  const letter = create(TTitleRecordDbSchema, {
    ititleid: numbers.next++,
    stmsgtitle: { ntemplateid: definition.itemplateid, mparam: { nick: player.profile.snick, ...values } },
    itimestamp: player.now,
    igiftid: gift,
    nstate: MSG_STATE_UNREAD,
    vaward: definition.vaward,
  });
  lettersOf(player).unshift(letter);
}
