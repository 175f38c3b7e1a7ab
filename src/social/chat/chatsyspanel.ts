import { getCommConfInt, getTips, getTitleTemplateCF } from '../../data/configdata';
import { getCurrentLv, getUin, getZoneID, isInLeague, mirror } from '../../data/datamanager';
import { getStep, isPast } from '../../data/mirror/progress';
import { type BusEvent, postEvent, registeNotificationCenter } from '../../data/notification';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import { type Button, call, type EditBox, moveBy, type Node, sequence, stage, type Toggle } from '../../engine';
import { ask } from '../../net/ask';
import { reqShare } from '../../net/requestprotocol';
import * as proto from '../../proto';
import { setButtonString } from '../../shell/nodes';
import { openPanel, panelOf } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import { checkWord } from '../../shell/webpage';
import { channels, isChannel, LEAGUE, NEWS, WORLD, ZONE } from './channels';
import type { generalbeautyequipmentsharepanel } from './generalbeautyequipmentsharepanel';
import { recordEnterLeagueChat } from './leaguechat';
import type { SystemInfo } from './sysinfoitem';
import type { talklist } from './talklist';
import type { vipswitch } from './vipswitch';

/** The scene hides its own line of chat while the whole chat is open. */
interface ChatOwner extends PanelOwner {
  isShowChatNode?(shown: boolean): void;
}

const SHARES = 'mainscene/generalbeautyequipmentsharepanel';
/** Seconds from one look for new lines to the next. */
const POLL = 20;
const SLIDE = 0.3;
/** Height of the shadow below the tavern's wall. */
const SHADOW = 12;
const OUTSIDE = -1300;
/** With fewer new lines than this, the list scrolls down to them. */
const FLOOD = 50;
const NEWS_ASKED = 50;
const NEWS_SHOWN = 40;

const blocked = (): number => getUserDb('blackHotDataList')?.length ?? 0;

/** The tavern's window at the left of a scene: the town's news, and the talk of all zones, of this one and of the league. */
export class chatsyspanel extends panelbase<ChatOwner> {
  override bHideClickOut = true;
  toggles!: Toggle[];
  chatarea!: Node;
  chat!: talklist;
  /** Stands there while nobody has said anything. */
  silence!: Node;
  sysarea!: Node;
  news!: talklist;
  input!: EditBox;
  /** Lies over the input while the player may not write. */
  inputcover!: Node;
  unreadbtn!: Button;
  vip!: vipswitch;

  private tab = NEWS;
  /** The tab whose lines the list shows; none when the panel has just opened. */
  private built = NEWS;
  /** Lines that the channel had when the list was built, and those since then that the reader hasn't seen. */
  private seen = 0;
  private unread = 0;
  /** How many people the player had blocked when the list was built. */
  private silenced = 0;

  private readonly shares: Readonly<Record<string, (event: BusEvent) => void>> = {
    [userEvent.shareGeneral]: ({ data }) => this.share(proto.SHARE_TYPE_GENEAL, Number(data)),
    [userEvent.shareBeauty]: ({ data }) => this.share(proto.SHARE_TYPE_BEAUTY, Number(data)),
    [userEvent.shareEquipment]: ({ data }) => {
      const piece = data as { uniqueID: number; pos: number } | undefined;
      if (piece) this.share(proto.SHARE_TYPE_EQUIP, piece.pos, piece.uniqueID);
    },
  };

  override onLoad(): void {
    super.onLoad();
    for (const [name, run] of Object.entries(this.shares)) registeNotificationCenter(name, run, this);
    registeNotificationCenter(userEvent.refresh, this.poll, this);
    this.chat.node.listen('scrolltobottom', () => this.showUnread(0));
  }
  override onDestroy(): void {
    stage.resizeListeners.delete(this.dock);
    super.onDestroy();
  }

  // ---- coming and going

  override show(father: PanelOwner | null, tab: number = WORLD): void {
    super.show(father, false, true);
    this.node.x = OUTSIDE;
    stage.resizeListeners.add(this.dock);
    this.vip.reset();
    this.select(isChannel(tab) ? tab : WORLD);
    // Its lines stay until the answer comes, and are then shown anew.
    this.built = NEWS;
  }
  /** It needs no room for a title. */
  protected override fillScreen(): { scale: number; y: number } {
    const { width, height } = stage.size;
    const scale = Math.min(height / (this.node.height - SHADOW), (width - stage.margin * 2) / this.node.width);
    return { scale, y: (-SHADOW / 2) * scale };
  }
  /** Its place at the left edge of the window. */
  private get home(): number {
    return (this.node.width * this.scale - stage.size.width) / 2 + stage.margin;
  }
  private readonly dock = (): void => {
    if (!this.playingActionIn && !this.playingActionOut) this.node.x = this.home;
    this.chat.refresh();
    this.news.refresh();
  };
  override playActionIn(): void {
    this.playingActionIn = true;
    this.node.opacity = 255;
    this.node.scale = this.scale;
    const arrive = () => {
      this.playingActionIn = false;
      // The window may have changed meanwhile.
      this.node.scale = this.scale;
      this.node.x = this.home;
      this.notifyPanelPop();
    };
    this.node.runAction(sequence(moveBy(SLIDE, this.home - this.node.x, 0), call(arrive)));
  }
  override hide(): void {
    if (this.playingActionIn || this.playingActionOut) return;
    this.father?.isShowChatNode?.(true);
    super.hide(true, true);
  }
  override removePanel(): void {
    stage.resizeListeners.delete(this.dock);
    super.removePanel();
  }

  // ---- tabs

  private select(tab: number): void {
    const level = getCommConfInt(proto.COMMCONF_OPEN_WORLD_SPEAKER_LVL);
    if (tab === WORLD && getCurrentLv() < level) {
      showToast(getTips('chateditboxtip', level, getTips('world')));
      return this.select(ZONE);
    }
    this.tab = tab;
    if (tab === LEAGUE) this.listenToLeague();
    this.toggles[tab].checked = true;
    this.prepareInput();
    this.vip.fold();
    this.chatarea.active = tab !== NEWS;
    this.sysarea.active = tab === NEWS;
    this.silence.active = false;
    this.showUnread(0);
    this.unschedule(this.poll);
    if (!isChannel(tab)) return this.loadNews();
    if (tab !== this.built) {
      // What was said in one channel is never read under the name of another.
      this.chat.clear();
      this.built = NEWS;
    }
    this.schedule(this.poll, POLL);
    this.receive();
  }
  /** Notes that the player has read the league's talk, also when the panel opens on this tab without a tap. */
  private listenToLeague(): void {
    recordEnterLeagueChat();
    postEvent(userEvent.refreshLeagueChatRedPoint);
    postEvent(userEvent.pulse);
  }
  /** In the zone only those may write who have got some way in the campaign, and nearly everywhere it takes a level. */
  private prepareInput(): void {
    const { tab } = this;
    const step = tab === ZONE ? getStep(proto.COMMCONF_OPEN_SPEAKER_OPEN_MAP) : null;
    const isShut = step !== null && !isPast(step);
    const reason = isShut ? getTips('stageDDunlock', step.chapter, step.level) : this.tooLowFor(tab);
    this.inputcover.active = reason !== '';
    this.input.text = '';
    this.input.hint!.text = reason || `${getTips('inputtip')}...`;
  }
  /** What somebody reads who lacks the level to speak there. */
  private tooLowFor(tab: number): string {
    if (!isChannel(tab)) return '';
    const { level, tip } = channels[tab];
    const needed = level ? getCommConfInt(level) : 0;
    return getCurrentLv() < needed ? getTips('chateditboxtip', needed, getTips(tip)) : '';
  }

  // ---- the town's news

  private loadNews(): void {
    const show = () => {
      const messages = (getUserDb('msglist') ?? []) as readonly proto.TMsgTitleDb[];
      const infos = messages.slice(0, NEWS_SHOWN).map(({ ntemplateid, mparam }): SystemInfo => {
        return { content: getTitleTemplateCF(ntemplateid)?.smsgcont ?? '', paramMap: mparam };
      });
      this.news.show(infos.filter(({ content }) => content).reverse(), true);
    };
    const fields = { itype: proto.WORLD_MSG_ALL, igetnum: NEWS_ASKED };
    ask(proto.ParamWrapper_SORP.CMD_LOAD_WORLD_MSG, fields, show, { waiting: false });
  }

  // ---- talk

  private readonly poll = (): void => this.receive();

  private receive(toEnd = false): void {
    const { tab } = this;
    if (!isChannel(tab)) return;
    const isMember = isInLeague();
    // An answer that comes after a change of tabs is not shown in the new one.
    const isHere = () => this.tab === tab && this.isShowing();
    ask(channels[tab].recv, {}, () => isHere() && this.onReceived(toEnd), {
      waiting: false,
      onFail: () => tab === LEAGUE && isHere() && this.leaveLeague(isMember),
    });
  }
  /** Players without a league are told so here; those who have just lost theirs are told elsewhere. */
  private leaveLeague(wasMember: boolean): void {
    if (!wasMember) showToast(getTips('notaddleaguetip'));
    this.scheduleOnce(() => this.tab === LEAGUE && this.select(ZONE), 0.2);
  }
  private onReceived(toEnd: boolean): void {
    if (toEnd || this.tab !== LEAGUE || this.built !== LEAGUE) return this.buildChatList(toEnd);
    const more = mirror.worldChatMsgContAllCount - this.seen;
    if (more) this.buildChatList(more < FLOOD);
    else if (this.silenced !== blocked()) this.buildChatList(false);
  }
  private buildChatList(toEnd: boolean): void {
    const isOther = this.built !== this.tab;
    const more = mirror.worldChatMsgContAllCount - this.seen;
    this.seen = mirror.worldChatMsgContAllCount;
    this.built = this.tab;
    this.silenced = blocked();
    const lines = [...(getUserDb('chatmsgConlist') ?? [])].reverse();
    this.silence.active = !lines.length;
    if (isOther) this.chat.clear();
    this.chat.show(lines, isOther || toEnd);
    this.showUnread(isOther || this.chat.isAtEnd() ? 0 : this.unread + Math.max(0, more));
  }
  private showUnread(count: number): void {
    this.unread = count;
    this.unreadbtn.node.active = count > 0;
    if (count) setButtonString(this.unreadbtn, getTips('notreadmsgtip', count));
  }

  private send(): void {
    const { tab, input } = this;
    if (!isChannel(tab)) return;
    const reason = this.tooLowFor(tab);
    if (reason) return showToast(reason);
    const scontent = input.text;
    if (!scontent.trim()) return;
    const onSent = () => {
      if (this.tab !== tab) return;
      // The next line may have been begun meanwhile.
      if (input.text === scontent) input.text = '';
      this.buildChatList(true);
    };
    checkWord(scontent, (allowed) => {
      if (allowed) ask(channels[tab].send, { scontent }, onSent, { waiting: false });
      else showToast(getTips('notvalidstring'));
    });
  }

  private share(type: number, mainId: number, subId = 0): void {
    const { tab } = this;
    if (!isChannel(tab) || !mainId) return;
    reqShare(channels[tab].share, getZoneID(), getUin(), [], type, mainId, subId, () => {
      showToast(getTips('sharesuccess'));
      const panel = panelOf<generalbeautyequipmentsharepanel>(this.father, SHARES);
      panel?.clearSelectStatus();
      panel?.hide(true);
      this.receive(true);
    });
  }

  // ---- taps

  protected override readonly taps: Taps = {
    toggleSys: () => this.select(NEWS),
    toggleWorld: () => this.select(WORLD),
    toggleZone: () => this.select(ZONE),
    toggleLeague: () => this.select(LEAGUE),
    sendbtn: () => this.send(),
    sharebtn: () => openPanel(this.father, SHARES),
    moreinfobtn: () => this.loadNews(),
    unreadbtn: () => {
      this.chat.refresh();
      this.chat.scrollToEnd();
      this.showUnread(0);
    },
  };
}
