/*
 * Keeps a running line of what players have lately drawn. begin() sets up a request repeated every
 * 60 seconds, and each answer replaces the list, shows or hides the bar and feeds the ticker.
 * announce() puts the player's own finds before the loaded ones, where they stay until the next
 * answer. The bar also follows two events of the world's ticker, to which it gives way.
 */
import { getItemCF } from '../../data/configdata';
import { getNick, mirror } from '../../data/datamanager';
import { registeNotificationCenter } from '../../data/notification';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import { Component, type Node } from '../../engine';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  create,
  GENERAL_GOLD_LVL,
  type TCommAward,
  type TMsgTitleDb,
  TMsgTitleDbSchema,
  WORLD_MSG_LOTTERY,
} from '../../proto';
import type { runhorselab } from '../../shell/widgets/runhorselab';

const EVERY = 60;
const LINES = 50;
/** Announces that somebody has followed a poster. */
const CAME = 119;

/** Whom the neighbours have found lately, in a line under the eave. */
export class drawnews extends Component {
  runhorsebg!: Node;
  runhorselab!: runhorselab;
  private needmsglist: TMsgTitleDb[] = [];
  private isNewguide = false;

  override onLoad(): void {
    this.runhorsebg.active = false;
    registeNotificationCenter(userEvent.beginStateWorldrunhorse, this.manage, this);
    registeNotificationCenter(userEvent.endStateWorldrunhorse, this.manage, this);
  }

  begin(isNewguide: boolean): void {
    this.isNewguide = isNewguide;
    // An endless schedule: the list is asked for again until the component stops.
    this.schedule(this.reqSysInfo, EVERY, Number.POSITIVE_INFINITY, 0.5);
  }
  readonly reqSysInfo = (): void =>
    ask(cmd.CMD_LOAD_WORLD_MSG, { itype: WORLD_MSG_LOTTERY, igetnum: LINES }, () => this.onLoaded(), { waiting: false });

  private onLoaded(): void {
    this.needmsglist = [...((getUserDb('msglist') ?? []) as TMsgTitleDb[])];
    this.manage();
    // With an empty answer the ticker isn't fed; manage() has hidden its bar already.
    if (this.needmsglist.length) this.runhorselab.setInfo(this.needmsglist);
  }
  /** It makes room for the news of the whole zone. */
  private manage(): void {
    this.runhorsebg.active = !mirror.bBeginWorldrunhorse && !this.isNewguide && Boolean(getUserDb('msglist')?.length);
  }

  /** The player's own great finds come first. */
  announce(awards: readonly TCommAward[]): void {
    const messages = awards.flatMap(({ iawardid: id }) => {
      // Seven digits carry a quality: 2000105 is looked up as 20001. Such an award is announced
      // whatever the quality of its item.
      const hasQuality = id > 2_000_000 && id < 3_000_000;
      const item = getItemCF(hasQuality ? Math.floor(id / 100) : id);
      if (!item || (item.shquality < GENERAL_GOLD_LVL && !hasQuality)) return [];
      const mparam = { name: getNick(), general: item.sitemname };
      return create(TMsgTitleDbSchema, { ntemplateid: CAME, mparam });
    });
    if (!messages.length) return;
    // Reversed, so the last of the awards runs first.
    this.needmsglist = [...messages.reverse(), ...this.needmsglist];
    this.runhorselab.setInfo(this.needmsglist);
  }
}
