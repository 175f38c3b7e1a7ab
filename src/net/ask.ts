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
import { isOvertaken } from './overtaken';
import { getProtoTransManager } from './prototransmanager';
import { sendmessageEx } from './sendmessage';

/** What many replies bring. */
export interface Won {
  readonly vawardlist: TCommAward[];
}

export interface AskOptions {
  /** The server refused; the player has been told why. */
  readonly onFail?: (reply: TServerPack) => void;
  /** After either, and when no answer has come: for what waits meanwhile. */
  readonly onDone?: (isAnswered: boolean) => void;
  /** Shows the waiting indicator; a request in the background goes without. */
  readonly waiting?: boolean;
  /** Of another gateway than the game's. */
  readonly url?: string;
}

/**
 * Asks the server for something: `ask(CMD_USE_ITEM, { iitemid, inums: 1 }, ({ vawardlist }) => …)`. The callback runs when
 * it was done, with the reply; what changed stands in the player's data then. Who asks (`suin`) is filled in. Only `onDone` is
 * called when the server can't be reached, and nothing when the same request is still on its way: it isn't sent again.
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
    onDone?.(true);
  };
  const message = { suin: getUin(), ...fields } as MessageInitShape<RequestSchemaOf<C>>;
  const isHeard = onOk ?? onFail ?? onDone;
  sendmessageEx(command, message, isHeard && onReply, waiting, url, () => onDone?.(false));
}

/** Whether one of these is on its way: until it has been answered, what the next one costs isn’t known. */
export const isAsking = (...commands: Command[]): boolean =>
  commands.some((command) => getProtoTransManager()?.checkTask(command));

/** For what must be undone unless it was done: the server refused, or there was no answer. */
export const otherwise = (undo: () => void): AskOptions => ({ onFail: undo, onDone: (isAnswered) => isAnswered || undo() });

/** For what others can change, too: when somebody was faster, the refusal has brought how things stand, and that is shown. */
export const whenOvertaken = (redraw: () => void): AskOptions => ({
  onFail: ({ shresultid }) => isOvertaken(shresultid) && redraw(),
});
