/*
 * Lists the awards tied to the overlord of the league's level and lets the player collect a share
 * of them. refresh fills the list and sets the button; collect asks the server, shows what came
 * and sets the button again from the stored record.
 */
import { getStringValue, getTips } from '../../data/configdata';
import { getZoneID_Uin } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { type Button, Component, type Node } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { showCommAwardPanel } from '../../shell/factories';
import { setButtonString } from '../../shell/nodes';
import type { scrollview } from '../../shell/widgets/scrollview';
import { overlordOf } from './prey';

/** What the fall of the killers' master brings to everybody who has fought him, and the player's own share. */
export class overlordshare extends Component {
  awards!: scrollview;
  btnGet!: Button;
  /** Explains who gets a share; shown to players who have none. */
  rule!: Node;

  refresh(): void {
    const overlord = getStringValue('leaguebase', getUserDb('leagueDataDB')?.ileaguelevel ?? 0, 'overlord_boss_id');
    const awards = getStringValue('leagueoverlordboss', Number(overlord), 'award') ?? '';
    this.awards.show(
      awards.split('|').map((entry) => {
        // An entry reads id:count, so '12:3|15:1' becomes three of award 12 and one of award 15.
        const [iawardid, iawardnums] = entry.split(':').map(Number);
        return { iawardid, iawardnums };
      }),
    );
    this.showButton();
  }
  private showButton(): void {
    // Without a record the button is hidden and the rule shown. A record with igettime 0 enables
    // the button; any other igettime leaves it visible but disabled.
    const mine = overlordOf()?.mkillaward[getZoneID_Uin()];
    this.btnGet.node.active = mine !== undefined;
    this.rule.active = !mine;
    this.btnGet.interactable = mine?.igettime === 0;
    setButtonString(this.btnGet, getTips(mine?.igettime === 0 ? 'getlab' : 'alreadyreceive'));
  }
  collect(): void {
    ask(cmd.CMD_LEAGUE_OVERLORD_GET_AWARD, {}, ({ vawardlist }) => {
      showCommAwardPanel(vawardlist);
      // The reply may arrive after the component is gone.
      if (this.isValid) this.showButton();
    });
  }
}
