import { setPanelTitle } from '../../common/panelframe';
import { getTips } from '../../data/configdata';
import { getLeagueSelfDataDB, getMagicHerb, getOverLordTimesDb } from '../../data/datamanager';
import type { Label } from '../../engine';
import { FAIRYLAND_MONSTER_PK_TYPE_MOP_UP, LEAGUE_FATWA_SKIP_PK, LINEUP_GENERAL_TEAM_FAIRYLAND } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';

const [HUNT, FAIRYLAND] = [0, 1];

/** What the dialog does depends on who has opened it. */
interface Owner extends PanelOwner {
  onChallengeConfirm?(): void;
  /** Stores the chosen number of fights until the player has confirmed his line-up. */
  setLineGotoFight?(isFight: boolean, kind: number, count: number, skips: number, position: number): void;
}

/** How many times to fight one after the other: once at first, then as often as the last time, if strength or herbs allow. */
export class leaguechallengetimespanel extends panelbase<Owner> {
  lblValue!: Label;
  lblRemain!: Label;
  currentValue = 0;
  private most = 0;
  private mode = HUNT;
  private position = 0;

  override onLoad(): void {
    super.onLoad();
    this.refreshMaxValue();
  }
  /** 0 for the hunt; 1 for whoever has intruded on the isles, at his position. */
  setSceneType(mode: number, position = 0, _opener?: PanelOwner): void {
    Object.assign(this, { mode, position });
  }
  refreshMaxValue(ofOverlord = false): void {
    if (this.mode === FAIRYLAND) return this.choose('mopup', getMagicHerb(), 'magicherbtimesx');
    const most = ofOverlord ? getOverLordTimesDb() || undefined : getLeagueSelfDataDB()?.stfatwamyinfo?.iactpoint;
    if (most !== undefined) this.choose('challengetimes', most, 'remainchallengetimesX');
  }
  private choose(title: string, most: number, remain: string): void {
    setPanelTitle(this.node, getTips(title));
    this.most = most;
    this.lblRemain.text = getTips(remain, most);
    this.setValue(Math.min(most, Math.max(1, this.currentValue)));
  }
  private setValue(value: number): void {
    this.currentValue = value;
    this.lblValue.text = String(value);
  }

  private confirm(): void {
    const owner = this.father;
    if (this.mode === FAIRYLAND) {
      const { currentValue, position } = this;
      owner?.setLineGotoFight?.(true, FAIRYLAND_MONSTER_PK_TYPE_MOP_UP, currentValue, LEAGUE_FATWA_SKIP_PK, position);
      void commpanelmanager.showPveLinePanel(owner, LINEUP_GENERAL_TEAM_FAIRYLAND);
    } else owner?.onChallengeConfirm?.();
    this.hide();
  }
  protected override readonly taps: Taps = {
    btnMinus: () => this.trySetting(this.currentValue - 1),
    btnAdd: () => this.trySetting(this.currentValue + 1),
    btnMinmun: () => this.trySetting(1),
    btnMaxmun: () => this.trySetting(this.most),
    btnConfirm: () => this.confirm(),
  };
  private trySetting(value: number): void {
    if (value >= 1 && value <= this.most) this.setValue(value);
  }
}
