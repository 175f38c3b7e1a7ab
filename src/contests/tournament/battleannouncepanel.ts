/*
 * Takes new words from the champion and sends them to the server once he has agreed to the price.
 * Control passes from confirm through the question to reqBattleAnnoucement, and the square is
 * updated and the panel closed in the callback of that request.
 */
import { getCommConfInt, getTips } from '../../data/configdata';
import type { EditBox } from '../../engine';
import { ask } from '../../net/ask';
import { COMMCONF_PK_TOURNAMENT_CHG_ANNOUNCEMENT_MONEY, ParamWrapper_SORP as cmd } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCanvas } from '../../shell/navigation';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';

/** The square, where the words are shown. */
interface SpeechOwner extends PanelOwner {
  resetCrossbattleDb(): void;
}

/** The champion's words to everybody, for a price. */
export class battleannouncepanel extends panelbase<SpeechOwner> {
  Announcementedit!: EditBox;

  override show(father: SpeechOwner): void {
    super.show(father);
    // Emptied at each opening, so words left over from a cancelled attempt don't come back.
    this.Announcementedit.text = '';
  }
  override hide(): void {
    super.hide();
  }

  private reqBattleAnnoucement(): void {
    ask(cmd.CMD_PK_TOURNAMENT_ANNOUNCEMENT, { scontent: this.Announcementedit.text }, () => {
      this.father!.resetCrossbattleDb();
      this.hide();
    });
  }
  private confirm(): void {
    // The trimming serves this check alone: a text of nothing but spaces is refused before the
    // price is named, while the text sent keeps its spaces.
    if (!this.Announcementedit.text.trim()) return showToast(getTips('announcementempty'));
    const question = getTips('changeannouncetip', getCommConfInt(COMMCONF_PK_TOURNAMENT_CHG_ANNOUNCEMENT_MONEY));
    void commpanelmanager.showOkCancelPanel(getCanvas(), question, () => this.reqBattleAnnoucement());
  }
  protected override readonly taps: Taps = {
    okbtn: () => this.confirm(),
    cancelbtn: () => this.hide(),
  };
}
