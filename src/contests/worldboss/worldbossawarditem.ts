import { fillCells, type item } from '../../common/item';
import { getTips } from '../../data/configdata';
import { getProfileDb, isWorldBossMonsterOnline, thingsIn } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { Component, type Label, type Node } from '../../engine';
import { reqGetWorldBossReachAward } from '../../net/requestprotocol';
import { showCommAwardPanel } from '../../shell/factories';
import { numbertoChange } from '../../shell/numbers';
import { kinds, shadowConfig } from './kinds';

/** What a summary needs of the panel that holds it. */
export interface SummaryOwner {
  showBossOutOfTimeConfirm(): void;
  showReachAwardPanel(): void;
  showRankAwards(type: number): void;
}

/** One line of what the shadow is worth to the player: the damage that he has reached, or his place in one of the rankings. */
export class worldbossawarditem extends Component {
  lblTitle!: Label;
  lblNotInBoard!: Label;
  cells!: readonly item[];
  /** Lit while something can be collected. */
  nodeSelect!: Node;
  private index = 0;
  /** None before the shadow is known. */
  private owner: SummaryOwner | null = null;
  /** The step to collect, from 1. */
  private open = 0;

  setData(index: number, owner: SummaryOwner): void {
    Object.assign(this, { index, owner });
    this.loadInfo();
  }
  loadInfo(): void {
    const places = getUserDb('worldbossawarduiinfo');
    const config = shadowConfig();
    if (!places || !config) return;
    this.open = 0;
    const kind = kinds[this.index - 1];
    if (!kind) this.showReach();
    else {
      const place = kind.place(places);
      this.lblTitle.text = `${getTips(kind.title)}:${place}`;
      const range = config[kind.awards].find(({ irankmin, irankmax }) => place && irankmin <= place && place <= irankmax);
      this.showPacket(range?.igiftid);
    }
    this.nodeSelect.active = this.open > 0;
  }
  /** The first step that has not been collected; the last one when all have been. */
  private showReach(): void {
    const boss = getUserDb('worldbossinfo')?.ibossid ?? 0;
    const states = getProfileDb()?.stbossintrusiondb?.mbossdb[boss]?.maward;
    const steps = shadowConfig()?.vreachaward ?? [];
    this.lblTitle.text = getTips('damagereach');
    if (!states || !steps.length) return;
    const next = steps.findIndex((_, i) => !states[i + 1]);
    const at = next < 0 ? steps.length - 1 : next;
    if (states[at + 1] === 0) this.open = at + 1;
    const { ihurtreach, iawardid } = steps[at];
    this.lblTitle.text = `${getTips('damagereach')}: ${numbertoChange(ihurtreach)}`;
    this.showPacket(iawardid, next < 0);
  }
  private showPacket(packet: number | undefined, collected = false): void {
    this.lblNotInBoard.node.active = !packet;
    // How many there are is told where there is room for it.
    const things = thingsIn(packet).map(({ id }) => [id] as const);
    for (const cell of fillCells(this.cells, things)) {
      // The whole card is tapped.
      cell.touch.active = false;
      cell.setIconCheckBox(collected);
    }
  }

  onBtnClick(): void {
    const { owner, open } = this;
    if (!owner) return;
    if (!isWorldBossMonsterOnline()) return owner.showBossOutOfTimeConfirm();
    const kind = kinds[this.index - 1];
    if (kind) return owner.showRankAwards(kind.type);
    if (!open) return owner.showReachAwardPanel();
    reqGetWorldBossReachAward(open, ({ vawardlist }) => {
      showCommAwardPanel(vawardlist);
      if (this.isValid) this.loadInfo();
    });
  }
}
