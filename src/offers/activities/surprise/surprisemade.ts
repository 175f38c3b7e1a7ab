/*
 * Lets the player put a package together by choosing one award from each list of an offer. show
 * makes a slot for each filled list, showGroup lays out the choices of one list, and pick puts the
 * chosen award into the slot and into picks. confirm sends the picks once no list is left without
 * one. The slots, the groups and the picks share the same index.
 */
import { getTips } from '../../../data/configdata';
import { postEvent } from '../../../data/notification';
import { userEvent } from '../../../data/userevent';
import type { Node } from '../../../engine';
import type { petdismissitem } from '../../../generals/samsara/petdismissitem';
import { ask } from '../../../net/ask';
import { ParamWrapper_SORP as cmd, type TCommAward, type TSurpriseMadeAwardCF } from '../../../proto';
import { commpanelmanager } from '../../../shell/commpanelmanager';
import { makeCommAward } from '../../../shell/factories';
import { getCanvas } from '../../../shell/navigation';
import { type PanelOwner, panelbase } from '../../../shell/panelbase';
import type { Prefab } from '../../../shell/resmanager';
import type { Taps } from '../../../shell/taps';
import { showToast } from '../../../shell/toasts';

/** Where the slots stand, by their number. */
const PLACES: readonly (readonly number[])[] = [[], [0], [-120, 120], [-140, 0, 140]];
const [SLOT, CHOICE] = [0.8, 0.6];

/** A package that the player fills himself: one thing from each of its lists. */
export class surprisemade extends panelbase {
  override bHideClickOut = true;
  itemNode!: Node;
  content!: Node;
  itemprefab?: Prefab;

  private offer: TSurpriseMadeAwardCF | null = null;
  private groups: readonly (readonly TCommAward[])[] = [];
  private slots: petdismissitem[] = [];
  private group = 0;
  private last: petdismissitem | null = null;
  /**
   * By group; a gap means that nothing has been chosen there yet.
   */
  private picks: TCommAward[] = [];

  protected override readonly taps: Taps = {
    btnconfirm: () => this.confirm(),
    btncancel: () => this.hide(true),
  };

  override show(father: PanelOwner | null, offer?: TSurpriseMadeAwardCF): void {
    super.show(father);
    this.offer = offer ?? null;
    // Empty lists are dropped and the rest move up: with only the first and third filled, these
    // are groups 0 and 1, and their slots stand at -120 and 120.
    this.groups = [offer?.vmadeaward1, offer?.vmadeaward2, offer?.vmadeaward3].flatMap((list) => (list?.length ? [list] : []));
    this.picks = [];
    this.itemNode.destroyAllChildren();
    this.slots = this.groups.map((_, group) => {
      const slot = this.makeCell(this.itemNode, SLOT);
      slot.node.x = PLACES[this.groups.length][group];
      slot.setItemData(0);
      slot.node.listen('touchend', () => this.showGroup(group));
      return slot;
    });
    this.group = 0;
    this.showGroup(0);
  }
  private makeCell(parent: Node, scale: number): petdismissitem {
    const node = this.itemprefab!();
    node.scale = scale;
    parent.addChild(node);
    return node.getComponent<petdismissitem>('petdismissitem')!;
  }

  private showGroup(group: number): void {
    // The old slot has to lose its effect before group changes, or it could no longer be found.
    this.slots[this.group]?.showEffect(false);
    this.group = group;
    this.slots[group]?.showEffect(true);
    // The cell chosen last is about to be destroyed with the content, so pick must not touch it
    // again. The choice itself stays in the slot and in picks.
    this.last = null;
    this.content.destroyAllChildren();
    for (const award of this.groups[group] ?? []) {
      const cell = this.makeCell(this.content, CHOICE);
      cell.setItemData(award.iawardid, award.iawardnums);
      cell.setBgVisible(true);
      cell.setCallBack(this, () => this.pick(cell, award));
    }
  }
  private pick(cell: petdismissitem, { iawardid, iawardnums }: TCommAward): void {
    this.last?.showEffect(false);
    cell.showEffect(true);
    this.last = cell;
    // The choices on show belong to the current group, because showGroup replaces them whenever
    // the group changes.
    const slot = this.slots[this.group];
    slot.setItemData(iawardid, iawardnums, false, true);
    slot.setBgVisible(true);
    slot.showEffect(true);
    // Choosing again in the same list replaces the earlier award.
    this.picks[this.group] = makeCommAward(iawardid, iawardnums);
    void commpanelmanager.showCommonItemInfoPanel(getCanvas(), iawardid);
  }

  private confirm(): void {
    // Looks through the groups and not the picks, which may be shorter: with picks for 0 and 2 of
    // three groups, this gives 1, and that list is opened.
    const missing = this.groups.findIndex((_, group) => !this.picks[group]);
    if (missing >= 0) {
      showToast(getTips('selectonetip'));
      return this.showGroup(missing);
    }
    const onOk = () => {
      // Posted even if the panel was closed before the answer came.
      postEvent(userEvent.confirmawardgift);
      if (this.isValid) this.hide(true);
    };
    ask(cmd.CMD_SURPRISE_MADE, { iskuid: this.offer?.iskuid, vmade: this.picks }, onOk, { waiting: false });
  }
}
