import { getTips } from '../data/configdata';
import { LEAGUEWAR_STAGE_TYPE } from '../data/constants';
import { checkLeagueWarOpen, getLeagueWarNowWhereStage } from '../data/datamanager';
import { registeNotificationCenter } from '../data/notification';
import { getUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import { Component, fadeTo, type Label, type Node, repeat, sequence, stage } from '../engine';

/** What is called out by the stage of the war. */
const cries: Readonly<Record<number, string>> = {
  [LEAGUEWAR_STAGE_TYPE.TYPE_FIGHT]: 'leaguewaropentip',
  [LEAGUEWAR_STAGE_TYPE.TYPE_SIGNUP]: 'leaguewaropentip2',
};

/** Over the way to the league: a call to the war while it takes names, and while it is fought. */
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
    const cry = isKnown ? cries[getLeagueWarNowWhereStage()] : undefined;
    this.call.active = cry !== undefined;
    if (this.glow) this.glow.active = this.call.active;
    if (cry) this.lblCall.text = getTips(cry);
  }
}
