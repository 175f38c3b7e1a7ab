/*
 * Shows how many boxes the player holds in each of three classes and opens the list for one of
 * them. The counts come from the stored role info through boxesOf, which the list panel uses too,
 * so both see the same boxes.
 */
import { getUserDb } from '../../data/userdata';
import type { Button, Label, Sprite } from '../../engine';
import { openPanel } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { boxdescpanel } from './boxdescpanel';

/**
 * Classes are numbered from 1. A missing role info or class gives an empty list, so callers can
 * take its length without a check.
 */
export const boxesOf = (kind: number) => getUserDb('prisonRoleInfo')?.mboxlist[kind]?.vbox ?? [];

interface BoxClass {
  readonly chest: Sprite;
  readonly count: Label;
  readonly open: Button;
}

/** Chests that foes have left behind, in three classes. */
export class boxpanel extends panelbase {
  override bHideClickOut = true;
  classes!: readonly BoxClass[];

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.loadInfo();
  }
  /**
   * Also called by the list panel after a box has been opened, to keep these counts in step. A
   * class with no boxes turns grey and can't be tapped.
   */
  loadInfo(): void {
    for (const [i, { chest, count, open }] of this.classes.entries()) {
      // The first row, at index 0, shows class 1.
      const { length } = boxesOf(i + 1);
      count.text = `x${length}`;
      chest.setEffect(length ? 'none' : 'grey');
      open.interactable = length > 0;
    }
  }
  /**
   * The kind travels through openPanel to the second parameter of the list panel's show.
   */
  private showBoxdescPanel(kind: number): void {
    void openPanel<boxdescpanel>(this, 'prison/boxdescpanel', kind);
  }
  protected override readonly taps: Taps = {
    choicebtn1: () => this.showBoxdescPanel(1),
    choicebtn2: () => this.showBoxdescPanel(2),
    choicebtn3: () => this.showBoxdescPanel(3),
  };
}
