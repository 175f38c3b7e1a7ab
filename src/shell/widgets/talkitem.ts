/*
 * Fills a chat bubble in one of two ways. Without typing, setData shows the line at once; with it,
 * update walks the dots behind the tips until the scheduled finish puts the line in their place
 * and posts notifyanswer. The flag bRefresh ties these together: setData raises it, update works
 * only while it is up, and finish lowers it.
 */
import type { item } from '../../common/item';
import type { playerhead } from '../../common/playerhead';
import { getTips } from '../../data/configdata';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, type Label, type RichText, type Sprite } from '../../engine';
import { createItemIcon, createPlayerHead } from '../factories';

const DOTS = ['.', '..', '...'];
/** Seconds from dot to dot. */
const DOT = 0.18;
/**
 * With a dot every 0.18 seconds, this leaves time for about eight changes.
 */
const TYPING_SECONDS = 1.6;
const HEAD_X = 156;

/** A talk bubble with the speaker's head beside it; it may type for a while before it shows its line. */
export class talkitem extends Component {
  talkbg!: Sprite;
  talklab!: Label;
  richlab?: RichText;
  id = 0;

  private waited = 0;
  /**
   * Starts at the second entry, because setData itself shows the first.
   */
  private idx = 1;
  private bRefresh = false;
  private bInterrupt = false;
  private tips = '';
  private text = '';
  private head: Component | null = null;

  setData(typing: boolean, id: number, text: string, rich = false, playerHead = false): void {
    this.id = id;
    this.text = text;
    this.bInterrupt = false;
    this.tips = getTips('chattips');
    this.talklab.node.active = !rich;
    if (this.richlab) {
      this.richlab.node.active = rich;
      if (rich) this.richlab.text = text;
    }
    this.head?.node.destroy();
    this.head = id ? this.createHead(typing, playerHead) : null;
    // A finish still pending from an earlier call would otherwise end the new typing too soon.
    this.unschedule(this.finish);
    this.bRefresh = typing;
    this.talklab.text = typing ? this.tips + DOTS[0] : text;
    if (typing) this.scheduleOnce(this.finish, TYPING_SECONDS);
  }

  private createHead(typing: boolean, playerHead: boolean): Component {
    // Who types has his head on the left, at -156; a line shown at once has it on the right.
    const x = typing ? -HEAD_X : HEAD_X;
    const head: item | (playerhead & Pick<item, 'setItem'>) = playerHead
      ? (createPlayerHead(this.node, x, 0) as playerhead & Pick<item, 'setItem'>)
      : createItemIcon(this.node, x, 0);
    head.node.scale = 0.8;
    if (typing) {
      head.setItem(this.id);
      head.setBgVisible(true);
    } else if ('createMyself' in head) head.createMyself();
    else head.setCreateRoleImage(this.id);
    head.setCanClickShowDetail(false);
    return head;
  }

  private readonly finish = () => {
    this.bRefresh = false;
    this.talklab.text = this.bInterrupt ? DOTS[2] : this.text;
    if (!this.bInterrupt) postEvent(userEvent.notifyanswer);
  };
  override update(dt: number): void {
    if (!this.bRefresh) return;
    this.waited += dt;
    if (this.waited < DOT) return;
    this.waited = 0;
    this.talklab.text = this.tips + DOTS[this.idx];
    this.idx = (this.idx + 1) % DOTS.length;
  }
  /** The speaker is cut short: the line never comes. */
  doInterrupt(): void {
    // Nothing changes on the screen yet: finish reads the flag when its time is up, leaves "..."
    // standing and posts no notifyanswer.
    this.bInterrupt = true;
  }
  isInput(): boolean {
    return this.bRefresh;
  }
}
