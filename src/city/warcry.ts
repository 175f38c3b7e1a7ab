import { getTips } from '../data/configdata';
import { LEAGUEWAR_STAGE_TYPE } from '../data/constants';
import { checkLeagueWarOpen, getLeagueWarNowWhereStage } from '../data/datamanager';
import { registeNotificationCenter } from '../data/notification';
import { getUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import { Component, fadeTo, type Label, type Node, repeat, sequence, stage } from '../engine';
import { mayAttack } from '../league/war/war';

const { TYPE_CLOSE, TYPE_FIGHT, TYPE_SIGNUP } = LEAGUEWAR_STAGE_TYPE;

/** What is called out by the stage of the war. */
const cries: Readonly<Record<number, string>> = {
  [TYPE_FIGHT]: 'leaguewaropentip',
  [TYPE_SIGNUP]: 'leaguewaropentip2',
};

/** Over the way to the league: a call to the war while it takes names, and to those who still have an attack while it is fought. */
export class warcry extends Component {
  call!: Node;
  lblCall!: Label;
  /** Shines behind the entrance meanwhile. */
  glow?: Node;

  override onLoad(): void {
    registeNotificationCenter(userEvent.pulse, this.refresh, this);
    this.glow?.runAction(repeat(sequence(fadeTo(0.8, 90), fadeTo(0.8, 255))));
    this.refresh();
  }
  private refresh(): void {
    const isKnown = stage.hasScene('LeagueWarScene') && getUserDb('leagueBattleInfo') && checkLeagueWarOpen();
    const now = isKnown ? getLeagueWarNowWhereStage() : TYPE_CLOSE;
    const cry = now === TYPE_FIGHT && !mayAttack() ? undefined : cries[now];
    this.call.active = cry !== undefined;
    if (this.glow) this.glow.active = this.call.active;
    if (cry) this.lblCall.text = getTips(cry);
  }
}
