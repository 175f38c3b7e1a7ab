/*
 * Lists those who have beaten the player and leads from each to the panel where he can be
 * challenged. The list is built twice, at once from the stored user data and again when the server
 * has answered, so it need not stay empty meanwhile.
 */
import { getUserDb } from '../../data/userdata';
import type { ClickEvent } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, type EnemyInfo, PVE_PK_REVENGE, type TCommAward, type THotDataInfo } from '../../proto';
import { openPanel } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import type { pveopponentinfopanel } from './pveopponentinfopanel';

/** Somebody who has beaten the player, and what the button beside him does. */
export interface Enemy {
  readonly card: THotDataInfo;
  readonly revenge: () => void;
}

/** Those who have beaten the player: each can be paid back once. */
export class pverevengepanel extends panelbase {
  override bHideClickOut = true;
  list!: listview;

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.buildList();
    this.reqPveRevengeList();
  }
  private buildList(): void {
    // An entry without a card yields no row.
    const entryOf = ({ sthotdata: card, staward }: EnemyInfo): Enemy[] =>
      card ? [{ card, revenge: () => this.doRevenge(card, staward) }] : [];
    this.list.show((getUserDb('revengeList') ?? []).flatMap(entryOf));
  }
  private reqPveRevengeList(): void {
    // The answer isn't read here: the list is built anew from user data, unless the panel has gone
    // by then.
    ask(cmd.CMD_PVE_GET_REVENGE_LIST, {}, () => this.isValid && this.buildList());
  }
  private doRevenge(card: THotDataInfo, award?: TCommAward): void {
    // Opened on the father, as this panel hides itself on a tap. No count is passed, so the day's
    // challenges aren't shown.
    void openPanel<pveopponentinfopanel>(this.father, 'pve/pveopponentinfopanel', card, award, PVE_PK_REVENGE);
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    this.hide(true);
  }
}
