import { screens } from '../data/screens';
import { reporter } from '../engine';
import { type Command, type MessageInitShape, RET_INVALIDPARAM, type RequestSchemaOf } from '../proto';
import { openProtocol, protocol } from './protocol';
import { getProtoTransManager, type ReplyCallback } from './prototransmanager';
import { CONNECTION_FAILED, showErrMsg } from './resultcodes';

/**
 * Sends a command with its request, whole or as a plain object of its fields. `onReply` gets the reply's envelope after
 * the player's data has taken it in, also when the server refused. What is still on its way is not sent a second time,
 * and during a scene change nothing is: then no callback comes. Nor does one for a request that can't be
 * written, of which the player is told. When no answer comes to what has been sent, `onLost` is called instead.
 */
export function sendmessageEx<C extends Command>(
  cmd: C,
  message: MessageInitShape<RequestSchemaOf<C>>,
  onReply?: ReplyCallback,
  showWaiting = false,
  url?: string,
  onLost?: () => void,
): void {
  const { exchange } = protocol;
  if (!exchange) {
    if (showWaiting) screens.showWaiting();
    return void openProtocol().then(
      () => sendmessageEx(cmd, message, onReply, showWaiting, url, onLost),
      (error) => {
        reporter.error('the protocol did not load:', error);
        showErrMsg(CONNECTION_FAILED);
        onLost?.();
      },
    );
  }
  try {
    const paramIn = exchange.encodeRequest(cmd, message);
    getProtoTransManager()?.addReqTask({ cmd, paramIn, completeCallback: onReply, onLost, bwaiting: showWaiting, url });
  } catch (error) {
    reporter.error(`request ${cmd} can't be written:`, error);
    showErrMsg(RET_INVALIDPARAM, cmd);
  }
}
