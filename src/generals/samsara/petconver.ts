/*
 * Lets the player offer one owned general and take or refuse the one that the server proposes for
 * him. What is seen depends on petuid and on the first entry of 'mallcachegeneral' in the login
 * data; refresh derives the panel's state from the two, so a handler changes the state first and
 * then calls it. A pick comes in through the notification centre, requests start from the taps,
 * and their answers lead back to refresh. While a candidate waits, the left place ignores taps and
 * the exchange button is hidden, so he has to be taken or given back first.
 */
import type { generalnamelabel } from '../../common/generalnamelabel';
import { getCommConf, getTips } from '../../data/configdata';
import { CHOOSE_PET_PANEL_TYPE } from '../../data/constants';
import { getGeneralDb, getItemCount, getLoginDataOut } from '../../data/datamanager';
import { GXMusic } from '../../data/gxmusic';
import { type BusEvent, registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type Button, ClipPlayer, Component, fadeIn, type Label, type Node } from '../../engine';
import { ask } from '../../net/ask';
import {
  COMMCONF_GENERAL_DISPLACE_SR_COST,
  COMMCONF_GENERAL_DISPLACE_SSR_COST,
  ParamWrapper_SORP as cmd,
  GENERAL_CLASS_UP_NEED_ALL_GENERAL,
  GENERAL_GOLD_LVL,
  GENERAL_PURPLE_LVL,
  ITEMID_FIVE_ELE_STONE,
  OP_CANCEL,
  OP_SET,
  RET_NO_GENERAL,
  SHOP_PRICETYPE_SOUL_STONE,
  type TGeneralDb,
} from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { postEffect } from '../../shell/music';
import { getCurrentSceneScript, showScene } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import type { Taps } from '../../shell/taps';
import type { drawgeneral1 } from '../draws/drawgeneral1';
import type { Offer } from '../growth/offerings';
import type { PickerQuery } from '../growth/upgradechoosepetpanel';
import { formOf } from '../pet';
import type { petactor } from '../scene/petactor';
import { LACKS } from './patients';

/**
 * Indexes into petnode, btnmore, petlvs and names, so each of these arrays must hold the left side
 * first.
 */
const [LEFT, RIGHT] = [0, 1];
const WHITE = '#FFFFFF';

/** Whom the player may bring. */
const wanted: PickerQuery = {
  attribute: 0,
  quality: Number.NaN,
  qualitymin: GENERAL_PURPLE_LVL,
  qualitymax: GENERAL_GOLD_LVL,
  classlv: 0,
  career: 0,
  allorchipsign: GENERAL_CLASS_UP_NEED_ALL_GENERAL,
  neednum: 1,
  index: 1,
  petid: 0,
  needpetid: 0,
  paneltype: CHOOSE_PET_PANEL_TYPE.PANEL_TYPE_CONVERT,
  othercostpetlist: [],
  sortPettype: 'transformation',
};

/** One general may turn out to be another: who comes is up to fate, and the player keeps him or doesn't. */
export class petconver extends Component {
  nodeTitleTips!: Node;
  /** Left and right. */
  petnode!: petactor[];
  namelabelnode!: Node[];
  btnmore!: Node[];
  petlvs!: Label[];
  stoneitemvalue!: Label;
  btnconvert!: Button;
  btncancel!: Node;
  btnok!: Node;
  costnode!: Node;
  /** Seen while nobody stands on the left; the light there; the question on the right, and the light there. */
  emptysign!: Node;
  leftlight!: Node;
  question!: Node;
  rightlight!: Node;
  /** Strikes where somebody arrives. */
  lightning!: Node;

  /** Who stands on the left; 0 for nobody. */
  petuid = 0;
  /**
   * Made in onLoad in the order of namelabelnode. An entry can be null, hence the optional calls
   * wherever a name is used.
   */
  private names: (generalnamelabel | null)[] = [];

  override onLoad(): void {
    registeNotificationCenter(userEvent.upgradechoosepet, this.onPicked, this);
    // Somebody may have come whose answer got lost.
    registeNotificationCenter(userEvent.morning, this.refresh, this);
    this.names = this.namelabelnode.map((holder) => {
      const name = commonprefabmanager.createGeneralNameLabel(holder);
      name?.showNode(false);
      return name;
    });
    commonprefabmanager.createItemLabel(ITEMID_FIVE_ELE_STONE, this.costnode)?.setBtnAddVisible(false);
  }
  /** Somebody may still be waiting from an earlier visit. */
  override onEnable(): void {
    const waiting = Object.values(getLoginDataOut('mallcachegeneral') ?? {})[0];
    // The waiting entry counts only while its general is still owned. Otherwise petuid becomes 0,
    // and with it candidate is null too, so the panel opens empty.
    this.petuid = waiting && getGeneralDb(waiting.igeneralinsid) ? waiting.igeneralinsid : 0;
    this.refresh();
  }

  /** Only one waits at a time, perhaps with a number of his own. */
  private get candidate(): TGeneralDb | null {
    // Read anew from the login data at each access, and tied to petuid: with nobody on the left
    // there is no candidate, whatever the cache holds.
    return this.petuid ? (Object.values(getLoginDataOut('mallcachegeneral') ?? {})[0] ?? null) : null;
  }

  // ---- what is seen

  private refresh(): void {
    const { candidate } = this;
    const own = getGeneralDb(this.petuid);
    this.showSide(LEFT, own);
    // Three cases: a candidate is shown openly, a chosen general without one lends his own level
    // and quality to the unknown, and with neither the side is empty.
    this.showSide(RIGHT, candidate ?? own, !candidate);
    this.nodeTitleTips.active = this.emptysign.active = !own;
    this.question.active = Boolean(own) && !candidate;
    this.btncancel.active = this.btnok.active = Boolean(candidate);
    this.btnconvert.node.active = !candidate;
    // Only the choice counts here; a shortage of stones shows in the colour of the price and
    // doesn't disable the button.
    this.btnconvert.interactable = Boolean(own);
    const price = own ? this.priceOf(own) : '';
    // The empty price must be ruled out first, because Number('') is 0 and any count of stones
    // would pass as enough.
    const isEnough = price !== '' && getItemCount(ITEMID_FIVE_ELE_STONE) >= Number(price);
    this.stoneitemvalue.text = price;
    this.stoneitemvalue.node.color = isEnough ? WHITE : LACKS;
    this.stoneitemvalue.node.parent!.active = Boolean(own) && !candidate;
  }
  private priceOf({ shqualitylvl }: TGeneralDb): string {
    // Gold has a price of its own; every other quality that the picker lets through pays the SR
    // price.
    const key = shqualitylvl === GENERAL_GOLD_LVL ? COMMCONF_GENERAL_DISPLACE_SSR_COST : COMMCONF_GENERAL_DISPLACE_SR_COST;
    return getCommConf(key);
  }
  /** Whoever is still unknown has a level and a quality, and no name. */
  private showSide(side: number, general: TGeneralDb | null, unknown = false): void {
    const [actor, name] = [this.petnode[side], this.names[side]];
    // The unknown general has no figure to show and no details to open, so the actor and the
    // button for more go together, while level and name label stay visible.
    actor.node.active = general !== null && !unknown;
    this.btnmore[side].active = actor.node.active;
    this.petlvs[side].node.parent!.active = general !== null;
    name?.showNode(general !== null);
    if (!general) return;
    const { iid, igeneralinsid, shlvl, shqualitylvl } = general;
    this.petlvs[side].text = getTips('lvtips', shlvl);
    name?.setGeneralData(iid);
    name?.setQualityData(shqualitylvl);
    name?.setNameshowUnknown(unknown);
    if (unknown) return;
    // The left one is owned and is found by his instance id. The right one is drawn from his kind
    // and quality, without looking him up among the player's generals.
    if (side === LEFT) actor.show(igeneralinsid);
    else actor.show(iid, { form: formOf(iid, shqualitylvl) });
  }
  private flash(light: Node, clip = 'altar_exchange02'): void {
    light.active = true;
    light.getComponent(ClipPlayer)?.play(clip);
  }

  // ---- choosing

  private onPicked({ data: { paneltype, petsData } }: BusEvent<Offer>): void {
    // The scene's recipes hear the same event, so the panel type tells whose pick it is. A pick is
    // also ignored while this panel isn't on show.
    if (paneltype === CHOOSE_PET_PANEL_TYPE.PANEL_TYPE_CONVERT && this.node.activeInHierarchy) this.setConvertPetItem(petsData);
  }
  /** Whoever is ticked; without a choice nobody. */
  setConvertPetItem(petsData: Offer['petsData'] = new Map()): void {
    // The map leads from instance id to whether he is ticked, and the first ticked one wins: 7
    // unticked and 9 ticked give 9, an empty map gives 0.
    this.petuid = [...petsData].find(([, value]) => value)?.[0] ?? 0;
    this.refresh();
    if (this.petuid) this.flash(this.leftlight);
  }

  // ---- fate

  private reqGeneralDisplace(): void {
    // Runs when the server has answered. It takes nothing from the answer itself: refresh finds
    // the candidate in the login data.
    const appear = () => {
      if (!this.isValid) return;
      postEffect(GXMusic.PET_TRANSITION);
      this.refresh();
      this.flash(this.lightning, 'altar_exchange05');
      this.flash(this.rightlight);
      const { node } = this.petnode[RIGHT];
      // After refresh, which has just made the right actor visible; he starts transparent and
      // fades in over 0.6 seconds under the lightning.
      node.opacity = 0;
      node.runAction(fadeIn(0.6));
    };
    ask(cmd.CMD_GENERAL_DISPLACE, { igeneralinsid: this.petuid }, appear, { waiting: false });
  }
  /**
   * The follow-up runs only on success and only if the panel still exists, so a caller may touch
   * its nodes without checking again.
   */
  private reqSetGeneralDisplace(ioptype: number, then: () => void): void {
    ask(cmd.CMD_SET_GENERAL_DISPLACE, { igeneralinsid: this.petuid, ioptype }, () => this.isValid && then(), {
      waiting: false,
      // The server has no exchange waiting for this general, so the panel begins anew.
      onFail: ({ shresultid }) => shresultid === RET_NO_GENERAL && this.isValid && this.setConvertPetItem(),
    });
  }
  private keep(): void {
    // Held on to before the request, because setConvertPetItem sets petuid to 0 and the getter
    // then returns null, while the reveal still needs his kind and quality.
    const { candidate } = this;
    if (!candidate) return;
    this.reqSetGeneralDisplace(OP_SET, () => {
      this.setConvertPetItem();
      void this.showPanelDrawGeneral1(candidate);
    });
  }
  private async showPanelDrawGeneral1({ iid, shqualitylvl }: TGeneralDb): Promise<void> {
    const panel = await openPanel<drawgeneral1>(this, 'wantedscene/drawgeneral1');
    panel?.setGeneralId(iid, undefined, shqualitylvl);
    panel?.playDrawGeneralEffect();
  }

  // ---- taps

  private goToShop(): void {
    const go = () => showScene('ShopScene', { type: SHOP_PRICETYPE_SOUL_STONE, fromscene: 'PetSamsaraScene' });
    // With a candidate waiting, the shop opens only after the player has agreed and the server has
    // accepted the cancellation.
    if (!this.candidate) return go();
    const giveBack = () => this.reqSetGeneralDisplace(OP_CANCEL, go);
    void commpanelmanager.showOkCancelPanel(getCurrentSceneScript(), getTips('petconvertcanceltip'), giveBack);
  }
  private showMore(general: TGeneralDb | null): void {
    if (general) void commpanelmanager.showCommonGeneralDBPanel(getCurrentSceneScript(), general);
  }
  readonly taps: Taps = {
    leftbg: () => {
      if (!this.candidate) void commpanelmanager.showUpgradeChoosePetPanel(getCurrentSceneScript(), wanted);
    },
    btnconvert: () => this.reqGeneralDisplace(),
    btnok: () => this.keep(),
    // Unlike keep, this leaves petuid alone, so the same general stays chosen on the left.
    btncancel: () => this.reqSetGeneralDisplace(OP_CANCEL, () => this.refresh()),
    leftbtnmore: () => this.showMore(getGeneralDb(this.petuid)),
    rightbtnmore: () => this.showMore(this.candidate),
    exchangebtn: () => this.goToShop(),
  };
}
