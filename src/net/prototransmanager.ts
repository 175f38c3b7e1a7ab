import { evnconf } from '../data/evnconf';
import { type BusEvent, postEvent, registeNotificationCenter } from '../data/notification';
import { screens } from '../data/screens';
import { userEvent } from '../data/userevent';
import { Component, guard, type HttpHandle, input, reporter, services, stage } from '../engine';
import type { TServerPack } from '../proto';
import { protocol } from './protocol';
import { CONNECTION_FAILED, showErrMsg } from './resultcodes';

/** Gets the envelope, and what was in it unless the server refused. */
export type ReplyCallback = (pack: TServerPack, reply?: unknown) => void;

interface RequestTask {
  readonly cmd: number;
  /** The encoded request. It gets its envelope, and with it its number, when it is sent. */
  readonly paramIn: string;
  readonly completeCallback?: ReplyCallback;
  /** No answer has come, and none will. */
  readonly onLost?: () => void;
  readonly bwaiting: boolean;
  /** Empty for the game gateway. */
  readonly url?: string;
  /** A tap has asked for it. */
  byHand?: boolean;
  /** Others who wanted to know the same meanwhile. */
  others?: RequestTask[];
}

/** How much somebody wants the answer: not at all, when it comes, or now. */
const eagerness = ({ completeCallback, bwaiting }: RequestTask): number => (completeCallback ? 1 + Number(bwaiting) : 0);

const TIMEOUT_MS = 10_000;
/** So that the indicator doesn't flicker when the callback sends the next request. */
const HIDE_WAITING_DELAY = 0.06;

let instance: prototransmanager | null = null;

/** The queue on the persistent root; null before the root exists. */
export const getProtoTransManager = (): prototransmanager | null => instance;

/** Carries the game's requests to the server, one at a time and in order, and hands out the replies. */
export class prototransmanager extends Component {
  isBusy = false;
  /** The command on its way, 0 when none is. */
  cmd = 0;
  /** And the request itself, as long as whoever sent it is there. */
  private task: RequestTask | null = null;
  msglist: RequestTask[] = [];
  xhr: HttpHandle | null = null;
  /** Who sent the request on its way has gone; what the server did must be known all the same. */
  private isOrphan = false;

  override onLoad(): void {
    instance = this;
    registeNotificationCenter(userEvent.changescene, this.onChangeScene, this);
  }

  override onDestroy(): void {
    this.xhr?.abort();
    if (instance === this) instance = null;
  }

  override update(): void {
    this.handleMsg();
  }

  /** Sends a request when its turn comes; none during a scene change, and none that is on its way already. */
  addReqTask(task: RequestTask): void {
    if (screens.isChangingScene()) return;
    task.byHand = input.lastTouch === stage.time;
    const known = this.findSame(task);
    if (!known) return void this.msglist.push(task);
    console.info('sendmessageEx droped reqData not correct...', task.cmd);
    // Whoever only looks hears the answer that is on its way; a second tap on the same button hears nothing.
    if (!task.bwaiting && !(known.byHand && task.byHand)) (known.others ??= []).push(task);
  }

  /** Whether any request of a command is waiting or on its way. */
  checkTask(cmd: number): boolean {
    return [this, ...this.msglist].some((task) => task.cmd === cmd);
  }
  /** The same request on its way or waiting. A look in the background doesn't keep a player from what he has tapped. */
  private findSame(task: RequestTask): RequestTask | null | undefined {
    const { cmd, paramIn, bwaiting } = task;
    return [this.task, ...this.msglist].find(
      (other) => other?.cmd === cmd && other.paramIn === paramIn && (!bwaiting || eagerness(other) >= eagerness(task)),
    );
  }

  /** Forgets what has not been sent. */
  clearTask(): void {
    this.msglist = [];
  }

  handleMsg(): void {
    if (this.isBusy) return;
    const task = this.msglist.shift();
    if (!task) return;
    this.isBusy = true;
    this.cmd = task.cmd;
    this.task = task;
    const envelope = protocol.exchange!.genReqString(task.cmd, task.paramIn);
    this.sendMsg(envelope, task.bwaiting, task.url);
  }

  sendMsg(envelope: string, waiting = false, url = '', again = false): void {
    // The server may have heard what got lost; it does the same request only once, and answers it as before.
    const orAgain = (giveUp: () => void) => () => {
      if (again || url || this.isOrphan) giveUp();
      else this.sendMsg(envelope, waiting, url, true);
    };
    this.isOrphan = false;
    if (waiting) {
      // The reply before this one would take the indicator away again.
      this.unschedule(this.hideWaiting);
      screens.showWaiting();
    }
    this.xhr = services.http({
      method: 'POST',
      url: url || evnconf.gameurl,
      headers: services.device.native ? { 'Accept-Encoding': 'gzip,deflate' } : {},
      body: envelope,
      timeout: TIMEOUT_MS,
      onDone: (status, body) => this.onDone(status, body),
      onTimeout: orAgain(() => {
        reporter.error(`request ${this.cmd}: no answer within ${TIMEOUT_MS / 1000} s`);
        this.giveUp();
      }),
      onError: orAgain(() => this.onFailure('the connection failed')),
    });
  }

  resetstate(): void {
    this.isBusy = false;
    this.cmd = 0;
    this.task = null;
    this.xhr = null;
  }
  /** Everybody who wants to know what the request on its way brings; nobody once they have gone. */
  private get askers(): RequestTask[] {
    return this.task ? [this.task, ...(this.task.others ?? [])] : [];
  }
  /** Whoever waits for the answer goes on without it; a player who does so is told. */
  private giveUp(): void {
    const { askers } = this;
    const isTold = this.task?.bwaiting || this.task?.byHand;
    this.resetstate();
    for (const { onLost } of askers) onLost?.();
    if (isTold) showErrMsg(CONNECTION_FAILED);
  }

  /** The reply goes into the player's data first, so that the caller finds the new state. */
  processSuccess(reply: TServerPack, askers: readonly RequestTask[]): void {
    const content = protocol.exchange!.parseResponse(reply);
    const callbacks = askers.flatMap(({ completeCallback }) => completeCallback ?? []);
    if (!callbacks.length) return screens.hideWaiting();
    const waiting = screens.countWaiting();
    for (const onReply of callbacks) guard(`reply to ${reply.shcmd}`, () => onReply(reply, content));
    // A callback that asks for the indicator itself needs it for what comes next.
    if (screens.countWaiting() === waiting) this.scheduleOnce(this.hideWaiting, HIDE_WAITING_DELAY);
  }

  onChangeScene({ data }: BusEvent<{ sceneName: string }>): void {
    // Nobody waits for an answer any more, and the indicator's own end falls with the timers of the old scene.
    screens.hideWaiting();
    this.task = null;
    this.isOrphan = true;
    if (!this.xhr || data.sceneName !== 'LoginScene') return;
    // Behind the log-in stands somebody else.
    this.xhr.abort();
    this.resetstate();
  }

  private onDone(status: number, body: string): void {
    const { askers } = this;
    if (status < 200 || status > 299) return this.onFailure(`status ${status}`);
    const { checkRequestValide, openReply, REQUESTID } = protocol.exchange!;
    let reply: TServerPack;
    try {
      reply = openReply(body);
    } catch (error) {
      return this.onFailure(String(error));
    }
    const { shcmd, imsgseq, shresultid } = reply;
    if (!checkRequestValide(shcmd, imsgseq)) {
      reporter.error(`reply to ${shcmd} dropped: its number is ${imsgseq}, not ${REQUESTID.get(shcmd)}`);
      return this.giveUp();
    }
    if (shresultid !== 0 && !this.isOrphan) showErrMsg(shresultid, shcmd);
    // Released before anyone sees the reply: the callback may send the same command again.
    this.resetstate();
    this.processSuccess(reply, askers);
    postEvent(userEvent.pulse);
  }

  private readonly hideWaiting = () => screens.hideWaiting();

  private onFailure(reason: string): void {
    reporter.error(`request ${this.cmd}: ${reason}`);
    this.giveUp();
  }
}
