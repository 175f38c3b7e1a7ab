/*
 * Lets the player type a name or throw dice that write into the same edit box, then has the words
 * checked before the request is sent. Whether the change is free is decided anew at each showing,
 * from the count of earlier changes in the profile.
 */
import { namedice } from '../../common/namedice';
import { getCommConf, getTips } from '../../data/configdata';
import { getProfileDb } from '../../data/datamanager';
import type { EditBox, Label } from '../../engine';
import { COMMCONF_CHG_NAME_MONEY } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import { checkWord } from '../../shell/webpage';
import { reqChangeRoleName } from './identity';

/** The player gives himself another name, of his own or one that the dice suggest. */
export class modifynicknamepanel extends panelbase {
  editBox!: EditBox;
  lblPrice!: Label;
  lblFree!: Label;
  private dice: namedice | null = null;

  override onLoad(): void {
    super.onLoad();
    this.editBox.text = getProfileDb()?.snick ?? '';
    this.dice = new namedice(this.editBox);
    this.lblPrice.text = `${getTips('modifynameneedtospend')}    x${getCommConf(COMMCONF_CHG_NAME_MONEY)}`;
  }
  override show(father: PanelOwner | null): void {
    super.show(father);
    this.showFreeTips();
  }
  /** The first change costs nothing. */
  showFreeTips(): void {
    // A count of 0 is free, 1 or more has its price; a missing profile also reads as free.
    const isFree = !getProfileDb()?.ichgrolenamenums;
    this.lblFree.node.active = isFree;
    this.lblPrice.node.active = !isFree;
  }

  private confirm(): void {
    const name = this.editBox.text;
    checkWord(name, (accepted: boolean) => {
      if (!accepted) return showToast(getTips('notvalidstring'));
      // The panel closes without waiting for the server, so a refusal reaches the player after it
      // has gone. A word that fails the check keeps it open for another try.
      reqChangeRoleName(name);
      this.hide(true);
    });
  }

  protected override readonly taps: Taps = {
    btnDice: () => this.dice?.roll(),
    btnConfirm: () => this.confirm(),
    btnCancel: () => this.hide(true),
  };
}
