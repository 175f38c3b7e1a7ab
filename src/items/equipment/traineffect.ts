/*
 * Plays the light for a finished training and then opens what the player should see. The prefab is
 * loaded first, then one sequence on this node starts the clip, waits for its length and shows the
 * result. A new star or class gets its own panel, and the returned material follows when that is
 * closed; otherwise the material is shown directly.
 */
import { getTips } from '../../data/configdata';
import { EQUIP_TRANS_TYPE } from '../../data/constants';
import { Component, call, delay, type Node, sequence } from '../../engine';
import type { TCommAward, TEquipmentDb } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { openPanel } from '../../shell/openpanel';
import type { PanelOwner } from '../../shell/panelbase';
import { resmanager } from '../../shell/resmanager';
import { simpleani } from '../../shell/widgets/simpleani';
import type { equipupgradetipspanel } from './equipupgradetipspanel';

const { LEVEL, STAR, CLASS } = EQUIP_TRANS_TYPE;
/**
 * The name serves twice, as the prefab's file and as the clip inside it, so both must agree.
 */
const effects: Readonly<Record<number, { name: string; scale: number }>> = {
  [LEVEL]: { name: 'equipupgrade', scale: 1.6 },
  [STAR]: { name: 'rise_star', scale: 2 },
  [CLASS]: { name: 'rise_grade', scale: 2 },
};
const RESULT = 'equip/equipupgradetipspanel';

/** The light over a piece that has been trained; then what has become of it, and what came back of the material. */
export class traineffect extends Component {
  /**
   * One node for each kind, made at its first use and only switched on and off afterwards.
   */
  private readonly made = new Map<number, Node>();

  play(
    kind: number,
    owner: PanelOwner,
    piece: readonly [before: TEquipmentDb, after: TEquipmentDb],
    returned: readonly TCommAward[],
  ): void {
    const { name, scale } = effects[kind];
    resmanager.loadPrefabAsyn(`effect/scene/${name}`, (prefab) => {
      // Loading takes time, and the panel may have been closed or destroyed meanwhile; then
      // neither light nor result appears.
      if (!this.isValid || !this.node.activeInHierarchy) return;
      // Ends an earlier run together with its pending result, so that two sequences don't overlap
      // on this node.
      this.stop();
      let effect = this.made.get(kind);
      if (!effect) {
        effect = prefab().setPosition(-10, -13);
        effect.scale = scale;
        this.made.set(kind, effect);
        this.node.addChild(effect);
      }
      effect.active = true;
      const player = effect.getComponent(simpleani)!;
      const clip = player.getAniClipByName(name);
      const start = call(() => player.playAni(name));
      const end = call(() => this.showUpgradePanel(kind, owner, piece, returned));
      // If the clip isn't found, its wait is 0 and the result comes right after the start.
      this.node.runAction(sequence(delay(0.01), start, delay(clip?.seconds ?? 0), end));
    });
  }
  stop(): void {
    // The result hangs at the end of the same sequence, so stopping also cancels a panel that
    // hasn't opened yet.
    this.node.stopAllActions();
    for (const effect of this.made.values()) effect.active = false;
  }

  /** Shows what has changed after a new star or class. A new level needs no panel: only returned material is shown. */
  private showUpgradePanel(
    kind: number,
    owner: PanelOwner,
    [before, after]: readonly [TEquipmentDb, TEquipmentDb],
    returned: readonly TCommAward[],
  ): void {
    const showAwards = () => void commpanelmanager.showPveTrophyPanel(owner, returned, { title: getTips('itemrestoretitle') });
    // Stars are compared for star training, the class for the other kinds; material may have gone
    // in without completing a class.
    const grew = kind === STAR ? after.istarlvl !== before.istarlvl : after.iclasslvl !== before.iclasslvl;
    if (kind === LEVEL || !grew) return showAwards();
    // The awards wait for the result panel to be hidden, so the two don't cover each other.
    void openPanel<equipupgradetipspanel>(owner, RESULT, after, before, kind).then((panel) => panel?.setHideCallback(showAwards));
  }
}
