/*
 * Compares the fighters of the last battle report by damage or by healing. A tab sets the mode and
 * build draws both columns anew, the left one from vinigenerals and the right one from
 * vpasgenerals. Without a report both stay empty.
 */
import { getUserDb } from '../../data/userdata';
import type { ClickEvent, Node, Toggle } from '../../engine';
import type { TPkUserProfile } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Prefab } from '../../shell/resmanager';
import type { pveresultdamageitem } from './pveresultdamageitem';

/**
 * In the order of the toggles, whose index picks the field.
 */
const modes = ['icountdamage', 'icountheals'] as const;

/** How much each fighter has dealt out, or healed. */
export class pveresultdamagepanel extends panelbase {
  protected override readonly leavesAnimated = true;
  toggles!: Toggle[];
  columns!: Node[];
  rowPrefab!: Prefab;
  private mode = 0;

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.mode = 0;
    this.toggles[0].checked = true;
    this.build();
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const mode = this.toggles.findIndex(({ node }) => node === event.target);
    if (mode >= 0) {
      this.mode = mode;
      this.build();
    }
  }

  private build(): void {
    const report = getUserDb('pkReport');
    const sides = [report?.vinigenerals ?? [], report?.vpasgenerals ?? []];
    const done = (fighter: TPkUserProfile) => fighter[modes[this.mode]];
    // One maximum for both sides keeps the bars comparable: with 300 and 150 they fill to 1 and
    // 0.5. The 0 covers empty sides, where Math.max would give -Infinity.
    const max = Math.max(0, ...sides.flat().map(done));
    for (const [side, column] of this.columns.entries()) {
      column.destroyAllChildren();
      for (const [i, fighter] of sides[side].entries()) {
        const row = this.rowPrefab();
        column.addChild(row);
        const data = { isRight: side === 1, fighter, value: done(fighter), max };
        row.getComponent<pveresultdamageitem>('pveresultdamageitem')!.updateItem(i, data);
      }
    }
  }
}
