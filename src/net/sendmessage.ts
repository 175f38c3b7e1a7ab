import { type Command, commandInfo, encode, type MessageInitShape, type RequestSchemaOf } from '../proto';
import { base64encode, genReqString } from './envelope';
import { getProtoTransManager, type ReplyCallback } from './prototransmanager';

/**
 * Sends a command with its request, whole or as a plain object of its fields. `onReply` gets the reply's envelope after
 * the player's data has taken it in, also when the server refused. A command that is still on its way is not sent a
 * second time, and during a scene change nothing is: then no callback comes.
 */
export function sendmessageEx<C extends Command>(
  cmd: C,
  message: MessageInitShape<RequestSchemaOf<C>>,
  onReply?: ReplyCallback,
  showWaiting = false,
  url?: string,
): void {
  const queue = getProtoTransManager();
  const info = commandInfo(cmd);
  const pending = queue?.checkTask(cmd) ?? true;
  const paramIn = pending || !info ? '' : genReqString(cmd, base64encode(encode(info.request, message)));
  if (!queue || !paramIn) return console.info('sendmessageEx droped reqData not correct...', cmd);
  queue.addReqTask({ cmd, paramIn, completeCallback: onReply, bwaiting: showWaiting, url });
}
