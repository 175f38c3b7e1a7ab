/*
 * Turns a settled travel event into what the player sees. `show` picks the reaction first by how
 * the event was settled, and looks at what the event was only where that isn't enough. Plain
 * settlements go on to `onTaken`, which sorts by the event's kind. Awards end in a panel or a
 * floating notice, while a beauty's favour is read from the user data and shown by a prefab loaded
 * on demand.
 */
import type { opiniongradectrl } from '../../beauties/gifts/opiniongradectrl';
import { getCommConf, getTips } from '../../data/configdata';
import { FightType } from '../../data/constants';
import { getItemPicUrl, type TravelEvent } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import * as proto from '../../proto';
import { hasPrefab, loadPrefab } from '../../resources';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showCommAwardPanel } from '../../shell/factories';
import { showScene } from '../../shell/navigation';
import { showAwardAction, showToast } from '../../shell/toasts';
import { appraisals, isBox } from '../travel/games';
import { concern } from './concern';

/**
 * Both ends count. The test relies on the talk results having consecutive numbers, so a value put
 * between them would be taken for one, too.
 */
const isTalkAward = (type: number): boolean =>
  type >= proto.TRAVEL_GRID_EVENT_ACROSS_BEAUTY_FRIST_DISPOSE && type <= proto.TRAVEL_GRID_EVENT_ACROSS_BEAUTY_SIXTH_DISPOSE;
/** Appraisers who know what they see, and other ways to a list of awards. */
const found: readonly number[] = appraisals.slice(0, 2);
const rich: readonly number[] = [proto.TRAVEL_GRID_EVENT_ONE_KEY_DISPOSE, proto.TRAVEL_GRID_EVENT_MYSTERY_BOX_NULL_SALE_DISPOSE];
const FAVOUR = 'beauty/opiniongrade';

/** What comes of an event that has been settled: awards, a fight to watch, a beauty who has grown fonder. */
export class outcomes extends concern {
  show(event: TravelEvent, type: number, awards: readonly proto.TCommAward[]): void {
    // `type` tells how the event was settled, `kind` what it really was; the two come from
    // different sets of constants and must not be swapped.
    const { iactualtype: kind } = event;
    if (type === proto.TRAVEL_GRID_EVENT_DISPOSE) return this.onTaken(kind, awards);
    if (type === proto.TRAVEL_GRID_EVENT_MYSTERY_BOX_TYRO_DISPOSE) return this.console(awards);
    // The favour display is handed over as a callback, so it is left to the award panel when it
    // starts.
    if (isTalkAward(type)) return void showCommAwardPanel(awards, () => this.createfavorAction());
    if (found.includes(type)) showToast(getTips('appraisersuccess'));
    // Not an `else` of the toast: a successful appraisal gets both the toast and the panel.
    if (found.includes(type) || rich.includes(type)) void showCommAwardPanel(awards);
    else if (kind !== proto.TRAVEL_GRID_RAND_BOX) return;
    else if (type === proto.TRAVEL_GRID_EVENT_NO_DISPOSE) this.scene.encounters.clearEventCache();
    else void this.scene.boxes.makeTreasureBox(event);
  }
  /** The plain way: awards, or a fight that is watched first. */
  private onTaken(kind: number, awards: readonly proto.TCommAward[]): void {
    // A fight returns at once, so its awards aren't shown here and the event cache stays as it is.
    if (kind === proto.TRAVEL_GRID_BRAVE) {
      const data = { fighttype: FightType.PveYL };
      return showScene('FightScene', { fromscene: 'PveMainScene', type: 2, data }, true);
    }
    // A beauty who brings no awards has given favour instead; with awards she falls through to the
    // gift panel.
    const isFavour = kind === proto.TRAVEL_GRID_ACROSS_BEAUTY && !awards.length;
    if (isFavour) this.createfavorAction();
    else if (isBox(kind) || kind === proto.TRAVEL_GRID_ACROSS_BEAUTY || kind === proto.TRAVEL_GRID_RAND_AWARD)
      this.scene.showPveGiftGotPanel(awards);
    else showAwardAction(awards);
    // Boxes and beauties give up their cached event here, whichever display was chosen above; a
    // random award doesn't.
    if (isBox(kind) || kind === proto.TRAVEL_GRID_ACROSS_BEAUTY) this.scene.encounters.clearEventCache();
  }
  /** The free appraiser has broken it, and pays for the damage. */
  private console(awards: readonly proto.TCommAward[]): void {
    // The sum is the third field, and counts only if there are exactly three: '5|6|700' gives
    // x700, while '5|6' gives x0.
    const fields = getCommConf(proto.COMMCONF_TRAVEL_GRID_MYSTERY_BOX_EQUIP_REFEREE).split('|');
    const money = `<img src='${getItemPicUrl(proto.ITEMID_MONEY)}' />x${fields.length === 3 ? fields[2] : 0}`;
    void commpanelmanager.showOkCancelPanel(this.scene, getTips('appraiserfailtips') + money, () => showAwardAction(awards), {
      okOnly: true,
    });
  }
  /** Her favour has grown. */
  private createfavorAction(): void {
    const favour = getUserDb('beautyFavorDB');
    if (!favour || !hasPrefab(FAVOUR)) return;
    void loadPrefab(`prefabs/${FAVOUR}`).then((build) => {
      // The prefab arrives later, and the map may have been left by then.
      if (!this.isValid) return;
      const node = build();
      this.scene.node.addChild(node.setPosition(90, 0), 200);
      const shown = node.getComponent<opiniongradectrl>('opiniongradectrl');
      shown?.playAnimation();
      shown?.setValueUpData(favour.iaddfavor, favour.ifavor, favour.imaxfavor);
      shown?.createNpc(favour.ibeautyid);
    });
  }
}
