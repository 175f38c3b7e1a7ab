import { getCommConf, zoneModules } from '../data/configdata';
import { getAllItems, getLoginDataOut, getProfileDb, getServerTime, getUin, mirror } from '../data/datamanager';
import { evnconf } from '../data/evnconf';
import { type BusEvent, postEvent, registeNotificationCenter } from '../data/notification';
import { screens } from '../data/screens';
import { userEvent } from '../data/userevent';
import { Component, guard, type HttpHandle, input, reporter, services, stage } from '../engine';
import { ParamWrapper_SORP, RET_OK, type TServerPack } from '../proto';
import { protocol } from './protocol';
import { CONNECTION_FAILED, showErrMsg } from './resultcodes';

const { CMD_ENTER_GAME, CMD_INSTANCE_CHALLENGE, CMD_INSTANCE_SWEEP } = ParamWrapper_SORP;
const { CMD_LOTTERY, CMD_LUCKY_TURNTABLE, CMD_LUCKY_TURNTABLE_HIGH } = ParamWrapper_SORP;
/**
 * A server that says so does a request that comes twice only once, and answers it as before. Any other does it twice, so
 * nothing is repeated there for somebody who plays.
 */
export const knowsRepeats = (): boolean => getCommConf('repeats_known') === '1';
/** Draws ask by themselves what the last one has brought, before they pay for another. */
const draws: readonly number[] = [CMD_LOTTERY, CMD_LUCKY_TURNTABLE, CMD_LUCKY_TURNTABLE_HIGH];

/** Trials are fought and swept with the same free tries: what one of the two uses, the other pays. */
const kindOf = (cmd: number): number => (cmd === CMD_INSTANCE_SWEEP ? CMD_INSTANCE_CHALLENGE : cmd);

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
  /** The moment of the tap that has asked for it. */
  tap?: number;
  /** The player's last touch, from which it may follow: a line-up is saved before its fight, and a sheet flies before it is torn. */
  touch?: number;
  /** Only brings the player's data up to date: screens hear of it with the next request, and what runs there runs on. */
  readonly isQuiet?: boolean;
  /** Others who wanted to know the same meanwhile. */
  others?: RequestTask[];
}

/** A request as it has travelled. */
interface Sent {
  readonly cmd: number;
  readonly paramIn: string;
  readonly envelope: string;
  readonly number: number;
  readonly isWish: boolean;
  readonly tap?: number;
  readonly touch?: number;
}
/** Screens have shown what came of it when it was `seen`. */
interface Lost extends Sent {
  readonly seen: number;
}
function wrap(task: RequestTask): Sent {
  const { cmd, paramIn, tap, touch } = task;
  const { genReqString, REQUESTID } = protocol.exchange!;
  const envelope = genReqString(cmd, paramIn);
  return { cmd, paramIn, envelope, number: REQUESTID.get(cmd)!, isWish: isWish(task), tap, touch };
}

/** Somebody waits for the answer, and hears that none has come. */
const isWish = ({ bwaiting, tap }: RequestTask): boolean => bwaiting || tap !== undefined;

/** All who want to know what a request brings. */
const everyAsker = (task: RequestTask): RequestTask[] => [task, ...(task.others ?? [])];

/** How much somebody wants the answer: not at all, when it comes, or now. */
const eagerness = ({ completeCallback, bwaiting }: RequestTask): number => (completeCallback ? 1 + Number(bwaiting) : 0);

const TIMEOUT_MS = 10_000;
/** Seconds in which the same tap still means a lost wish after the player could see what came of it. */
const SAME_WISH = 120;
/** Seconds after a touch in which something may still follow from it. */
const AFTERMATH = 5;
/** So that the indicator doesn't flicker when the callback sends the next request. */
const HIDE_WAITING_DELAY = 0.06;

/** What the player can pay with, and what he has for nothing, to see whether it has changed. */
function purse(cmd = 0): string {
  const items = Object.values(getAllItems() ?? {}).flatMap(({ mitem }) => Object.values(mitem));
  const counts = items.filter(({ iitemcount }) => iitemcount).map(({ iitemid, iitemcount }) => `${iitemid}:${iitemcount}`);
  const profile = getProfileDb();
  // Only trials use free tries, which come back each morning.
  const trials = kindOf(cmd) === CMD_INSTANCE_CHALLENGE ? profile?.minstancedb : undefined;
  const tries = Object.values(trials ?? {}).map(({ istillfreetimes }) => istillfreetimes);
  // Only the first new name is free.
  return [getLoginDataOut('sttalentdb')?.italentnums, profile?.ichgrolenamenums, ...tries, ...counts].join();
}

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
  private sent: Sent | null = null;
  /** The last wish, when its answers got lost: the server may have granted it. */
  private lost: Lost | null = null;
  /** Since some answer got lost, the player's data may lack what it would have told. */
  private isBehind = false;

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
    if (input.lastTouch === stage.time) task.tap = stage.time;
    if (stage.time - input.lastTouch < AFTERMATH) task.touch = input.lastTouch;
    const known = this.findSame(task);
    if (!known) return void this.msglist.push(task);
    console.info('sendmessageEx droped reqData not correct...', task.cmd);
    // Whoever only looks hears the answer that is on its way; a second tap on the same button hears nothing.
    if (!task.bwaiting && (known.tap === undefined || task.tap === undefined)) (known.others ??= []).push(task);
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
    const [next] = this.msglist;
    if (this.isBusy || !next) return;
    const { lost } = this;
    const isFresh = lost !== null && knowsRepeats() && getServerTime() - lost.seen <= SAME_WISH;
    // The same tap after a lost answer: sent with its old number, so that the server does it only once.
    if (isFresh && lost.cmd === next.cmd && lost.paramIn === next.paramIn)
      return this.send(this.msglist.shift()!, { ...lost, tap: next.tap, touch: next.touch });
    if (this.isBehind && next.cmd !== CMD_ENTER_GAME) return this.send(this.catchUp(next));
    // Only another tap takes its place: what screens ask for by themselves doesn't mean that the player has moved on.
    if (next.tap !== undefined && next.tap !== lost?.tap) this.lost = null;
    this.send(this.msglist.shift()!);
  }

  private send(task: RequestTask, sent = wrap(task)): void {
    Object.assign(this, { isBusy: true, cmd: task.cmd, task, sent });
    this.sendMsg(sent.envelope, task.bwaiting, task.url);
  }

  /** Asks for the player's whole state. */
  private look(): RequestTask {
    const request = { suin: getUin(), mmoduleinfo: zoneModules() };
    return { cmd: CMD_ENTER_GAME, paramIn: protocol.exchange!.encodeRequest(CMD_ENTER_GAME, request), bwaiting: false };
  }
  /** Brings the player's whole state before the next request goes out, which may rest on what has changed. */
  private catchUp({ bwaiting, tap }: RequestTask): RequestTask {
    const dropNext = () => this.msglist.splice(0, 1).flatMap(everyAsker);
    return {
      ...this.look(),
      bwaiting,
      tap,
      completeCallback: (pack) => {
        if (pack.shresultid !== RET_OK) for (const { completeCallback } of dropNext()) completeCallback?.(pack);
      },
      onLost() {
        for (const { onLost } of dropNext()) onLost?.();
      },
    };
  }

  /** Wishes from before their player could see what has become of the lost one. */
  private outdated(lost: Lost, isGranted: boolean): RequestTask[] {
    const isLater = ({ tap }: RequestTask) => tap === undefined || tap !== lost.tap;
    const wishes = this.msglist.filter((task) => kindOf(task.cmd) === kindOf(lost.cmd) && isWish(task) && isLater(task));
    if (!knowsRepeats()) {
      if (!protocol.exchange!.mayChangePlayer(lost.cmd)) return [];
      // The same one might be done, and paid, once more, even if nothing can be seen of the first.
      return wishes.filter(({ cmd, paramIn }) => isGranted || (cmd === lost.cmd && paramIn === lost.paramIn));
    }
    // Another one may cost more by now than was written there.
    if (!isGranted || draws.includes(lost.cmd)) return [];
    return wishes.filter(({ tap, cmd, paramIn }) => cmd !== lost.cmd || (tap !== undefined && paramIn !== lost.paramIn));
  }
  /** The player's data tells again how things stand: whoever has tapped before looks first. */
  private settle(lost: Lost, isGranted: boolean): void {
    const dropped = this.outdated(lost, isGranted);
    const mayBePaidAgain = !knowsRepeats() && protocol.exchange!.mayChangePlayer(lost.cmd);
    // What screens ask for by themselves doesn't mean that the player has moved on.
    const isLatest = !this.msglist.some((task) => isWish(task) && task.touch !== undefined && task.touch !== lost.touch);
    // Whoever goes on with something else hears only what is certain, and so does who hasn't tapped.
    const isNews = mayBePaidAgain && (isGranted || (isLatest && lost.touch !== undefined));
    this.lost = knowsRepeats() && !dropped.length ? { ...lost, seen: getServerTime() } : null;
    if (!dropped.length && !isNews) return;
    this.msglist = this.msglist.filter((task) => !dropped.includes(task));
    for (const { onLost } of dropped.flatMap(everyAsker)) onLost?.();
    const won = isGranted && draws.includes(lost.cmd) ? '，抽到的已收好' : '';
    screens.showToast(`${isLatest ? '刚才' : '先前'}那一下${isGranted ? '其实' : '也许'}办成了${won}，看一眼再点`);
  }

  sendMsg(envelope: string, waiting = false, url = '', again = false): void {
    // The server may have heard what got lost. Who isn't in the game yet has nothing that could be paid twice.
    const orAgain = (giveUp: () => void) => () => {
      if (again || url || this.isOrphan || (mirror.isEnterGame && !knowsRepeats())) giveUp();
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
    return this.task ? everyAsker(this.task) : [];
  }
  /** Whoever waits for the answer goes on without it; a player who does so is told. */
  private giveUp(): void {
    const { askers, task, sent } = this;
    const isTold = task !== null && isWish(task);
    if (mirror.isEnterGame) {
      this.isBehind = true;
      // Kept after a scene change, too: the player may come back to the same button.
      if (sent?.isWish && sent.cmd !== CMD_ENTER_GAME) this.lost = { ...sent, seen: Number.POSITIVE_INFINITY };
    }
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
    // If a callback has shown the indicator anew, it stays for the next request.
    if (screens.countWaiting() === waiting) this.scheduleOnce(this.hideWaiting, HIDE_WAITING_DELAY);
  }

  onChangeScene({ data }: BusEvent<{ sceneName: string }>): void {
    // Nobody waits for an answer any more, and the indicator's own end falls with the timers of the old scene.
    screens.hideWaiting();
    this.task = null;
    this.isOrphan = true;
    if (data.sceneName !== 'LoginScene') return;
    // Another player may sign in next.
    this.lost = null;
    this.isBehind = false;
    if (!this.xhr) return;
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
    const isLost = this.lost?.cmd === shcmd && this.lost.number === imsgseq;
    if (!isLost && !checkRequestValide(shcmd, imsgseq)) {
      reporter.error(`reply to ${shcmd} dropped: its number is ${imsgseq}, not ${REQUESTID.get(shcmd)}`);
      return this.giveUp();
    }
    if (shresultid !== 0 && !this.isOrphan) showErrMsg(shresultid, shcmd, this.task?.bwaiting);
    const hasCaughtUp = this.isBehind && !this.task?.isQuiet && shcmd === CMD_ENTER_GAME && shresultid === RET_OK;
    if (hasCaughtUp) this.isBehind = false;
    if (isLost) {
      // This answer was worked out at the first request, so the player's data may be older than it looks.
      this.isBehind = true;
      this.lost = null;
    }
    // Released before anyone sees the reply: the callback may send the same command again.
    this.resetstate();
    const before = hasCaughtUp && purse(this.lost?.cmd);
    this.processSuccess(reply, askers);
    if (hasCaughtUp && this.lost) this.settle(this.lost, purse(this.lost.cmd) !== before);
    if (isLost && !this.msglist.length)
      this.msglist.push({ ...this.look(), isQuiet: true, completeCallback: () => screens.refreshItemLabels() });
    // Screens may show old data, also a scene that has come meanwhile, so they are refreshed as on a new morning.
    if (hasCaughtUp) for (const event of [userEvent.refresh, userEvent.morning]) postEvent(event);
    postEvent(userEvent.pulse);
  }

  private readonly hideWaiting = () => screens.hideWaiting();

  private onFailure(reason: string): void {
    reporter.error(`request ${this.cmd}: ${reason}`);
    this.giveUp();
  }
}
