import { EQUIP_SORT_SPEC_MODE } from '../../data/constants';
import { getAllAttrList } from '../../data/datamanager';
import type { Node } from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Prefab } from '../../shell/resmanager';
import type { equipattrsortitem } from './equipattrsortitem';

type OnPick = (key: number, name: string) => void;

/** How the store is looked through: in one of four plain orders, or by an attribute that the pieces must have. */
export class equipattrsortpanel extends panelbase {
  override bHideClickOut = true;
  container!: Node;
  make!: { item: Prefab };
  private callback: OnPick | null = null;
  /** False in the panel's first moment, so that the tap that opened it doesn't choose an entry. */
  private isReady = false;

  override start(): void {
    const plain = Object.values(EQUIP_SORT_SPEC_MODE).map(([, id]) => id as number);
    for (const [i, key] of [...plain, ...getAllAttrList()].entries()) {
      const cell = this.make.item().getComponent<equipattrsortitem>('equipattrsortitem')!;
      this.container.addChild(cell.node);
      cell.setData(i, key);
      cell.setCallback((_index, picked, name) => this.pick(picked, name));
      if (i < plain.length) cell.setSpecBg();
    }
    this.scheduleOnce(() => {
      this.isReady = true;
    }, 0);
  }
  override show(father: PanelOwner | null, callback: OnPick): void {
    super.show(father, true, true);
    this.setCallBack(callback);
  }
  setCallBack(callback: OnPick): void {
    this.callback = callback;
  }
  private pick(key: number, name: string): void {
    if (!this.isReady) return;
    this.callback?.(key, name);
    this.hide();
  }
}
