import { getUin } from '../data/datamanager';
import {
  type Command,
  type MessageInitShape,
  RET_OK,
  type ReplyOf,
  type RequestSchemaOf,
  type TCommAward,
  type TServerPack,
} from '../proto';
import { sendmessageEx } from './sendmessage';

/** What many replies bring. */
export interface Won {
  readonly vawardlist: TCommAward[];
}

export interface AskOptions {
  /** The server refused; the player has been told why. */
  readonly onFail?: (reply: TServerPack) => void;
  /** After either. */
  readonly onDone?: () => void;
  /** Shows the waiting indicator; a request in the background goes without. */
  readonly waiting?: boolean;
  /** Of another gateway than the game's. */
  readonly url?: string;
}

/**
 * Asks the server for something: `ask(CMD_USE_ITEM, { iitemid, inums: 1 }, ({ vawardlist }) => …)`. The callback runs when
 * it was done, with the reply; what changed stands in the player's data then. Who asks (`suin`) is filled in. Nothing is called back when the server
 * can't be reached, of which the player is told, nor when the same request is still on its way: it isn't sent again.
 */
export function ask<C extends Command>(
  command: C,
  fields: MessageInitShape<RequestSchemaOf<C>>,
  onOk?: (reply: ReplyOf<C>) => void,
  { onFail, onDone, waiting = true, url }: AskOptions = {},
): void {
  const onReply = (pack: TServerPack, reply?: unknown) => {
    if (pack.shresultid === RET_OK) onOk?.(reply as ReplyOf<C>);
    else onFail?.(pack);
    onDone?.();
  };
  sendmessageEx(command, { suin: getUin(), ...fields } as MessageInitShape<RequestSchemaOf<C>>, onReply, waiting, url);
}
