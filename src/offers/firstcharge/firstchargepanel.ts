/*
 * Shows what the first purchase brings, with a general beside it and one button whose meaning
 * follows the award's state in the player's profile. `show` fills the list from a configured
 * packet, picks the general by its top item and labels the button. `onBtnClick` reads the state
 * again at the tap: before the purchase it leads on to the charge panel, afterwards it fetches the
 * award and closes.
 */
import type { ItemEntry } from '../../common/item';
import { getCommConfInt, getPacketCF, getTips } from '../../data/configdata';
import { petType } from '../../data/constants';
import { getPetCharacter, getProfileDb } from '../../data/datamanager';
import type { Button, ClickEvent, ClipPlayer, Node } from '../../engine';
import type { pet } from '../../generals/pet';
import { ask } from '../../net/ask';
import {
  AWARD_GET_STATUS_COMPLETED,
  AWARD_GET_STATUS_INIT,
  AWARD_GET_STATUS_OVER,
  COMMCONF_FIRST_CHARGE_AWARD,
  ParamWrapper_SORP as cmd,
} from '../../proto';
import { showCommAwardPanel } from '../../shell/factories';
import { setButtonFontSize, setButtonString } from '../../shell/nodes';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';

/** Keepsakes stand for their general, whose id is that much lower. */
const KEEPSAKES = { from: 8_000_000, below: 9_000_000, by: 6_000_000 };

/** The city, on which the panel shows. */
interface City extends PanelOwner {
  showVipChargePanel?(): void;
  hideFirstChargeBtn?(): void;
}

/** By the state of the award: what the button says, and how large. */
const words: Readonly<Record<number, readonly [tip: string, size: number]>> = {
  [AWARD_GET_STATUS_INIT]: ['chargeverylittle', 30],
  [AWARD_GET_STATUS_COMPLETED]: ['receive_2', 34],
};

/** What the very first purchase brings, and who comes with it. */
export class firstchargepanel extends panelbase<City> {
  protected override readonly leavesAnimated = true;
  itemList!: listview;
  firstchargebtn!: Button;
  petnode!: Node;
  lights!: readonly ClipPlayer[];
  private figure: pet | null = null;

  /** The answer that brought the award may have been lost. */
  protected override readonly eachMorning = (): void => {
    if (this.status === AWARD_GET_STATUS_OVER) this.hide();
  };

  private get status(): number {
    return getProfileDb()?.ifirstchargeawardstatus ?? AWARD_GET_STATUS_INIT;
  }

  override show(father: PanelOwner | null): void {
    super.show(father);
    for (const light of this.lights) light.play('idle');
    const packet = getPacketCF(getCommConfInt(COMMCONF_FIRST_CHARGE_AWARD));
    // The spread makes a copy, because `sort` works in place and would reorder the configured
    // packet. The highest `isortlvl` comes first, and that first item also decides which general
    // appears.
    const things = [...(packet?.vitemlist ?? [])].sort((a, b) => b.isortlvl - a.isortlvl);
    this.itemList.show(
      things.map(({ iitemid, iitemnum }): ItemEntry => ({ iitemid, iitemnum })),
      { scale: 0.76, at: 0 },
    );
    if (things[0]) this.showGeneral(things[0].iitemid);
    // A claimed award has no entry here, so the button keeps the text and size it had.
    const [tip, size] = words[this.status] ?? [];
    if (!tip) return;
    setButtonFontSize(this.firstchargebtn, size!);
    setButtonString(this.firstchargebtn, getTips(tip));
  }
  private showGeneral(written: number): void {
    // The panel can be shown again, and a second figure would then be added to the first.
    if (this.figure) return;
    // Both bounds are exclusive. 8020018 is a keepsake and gives general 2020018; only `initHero`
    // gets that lowered id, while `getPetCharacter` takes the id as written.
    const isKeepsake = written > KEEPSAKES.from && written < KEEPSAKES.below;
    const node = getPetCharacter(written, petType.petBody);
    this.figure = node?.getComponent<pet>('pet') ?? null;
    if (!node || !this.figure) return;
    this.petnode.addChild(node);
    this.figure.initHero(isKeepsake ? written - KEEPSAKES.by : written);
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    // Kept for the answer below, which then works on the city of the tap even if `father` has
    // changed by then.
    const city = this.father;
    if (event.target !== this.firstchargebtn.node) return;
    if (this.status === AWARD_GET_STATUS_INIT) {
      city?.showVipChargePanel?.();
      this.hide();
    } else if (this.status === AWARD_GET_STATUS_COMPLETED) {
      ask(cmd.CMD_GET_FIRST_CHARGE_AWARD, {}, ({ vawardlist }) => {
        void showCommAwardPanel(vawardlist);
        city?.hideFirstChargeBtn?.();
        this.hide();
      });
    }
  }
}
