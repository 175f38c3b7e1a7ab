/*
 * Runs the training of one piece, from the choice of material to the answer of the server. Taps in
 * the store arrive at manageSelectEquip, which changes the selection; resetData then makes a new
 * plan, and the sheet and the checks work from that plan. Pressing the button passes through up to
 * two questions, the cap and the payment before the request goes out. After the answer the piece
 * is read anew, the effect is played and the selection is emptied.
 */
import { getTips } from '../../data/configdata';
import { EQUIP_TRANS_TYPE, ITEM_YUN_TIE, ITEM_YUN_TIE_ALIAS } from '../../data/constants';
import { getEquipInfo, getItemCount, getServerErrorCodeMsg, showItemIsEnoughPanel } from '../../data/datamanager';
import { GXMusic } from '../../data/gxmusic';
import { Component, type Label, type Picture, type Sprite } from '../../engine';
import { tellPower } from '../../generals/scene/petdeeds';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  copy,
  ITEMID_LVL_EXP_EQUIPMENT,
  ITEMID_MONEY,
  RET_EQUIP_LOCK,
  type TCommAward,
  type TEquipmentDb,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { postEffect } from '../../shell/music';
import type { PanelOwner } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import { equipmentOf } from './equiplist';
import type { traineffect } from './traineffect';
import { type Plan, planTraining, whyNoLevel } from './trainplan';
import type { trainsheet } from './trainsheet';
import type { wornrow } from './wornrow';

/** The scene around the panel: its store offers the material. */
export interface TrainHost extends PanelOwner {
  simulateClickListItem(index: number): void;
  onChangeSelectToggle(position: number, piece: number): void;
  equipPutOnoffItem(piece: number, position: number): void;
  returnPutInView(): void;
  onEquipTrainNotify(usedItem: boolean): void;
}

const { LEVEL, STAR, CLASS } = EQUIP_TRANS_TYPE;
/**
 * For each kind of training: the request to send, the sound of success, and the tip for when there
 * is nothing to train with.
 */
const kinds: Readonly<Record<number, { command: number; sound: string; nothing: string }>> = {
  [LEVEL]: { command: cmd.CMD_UP_LVL_EQUIPMENT, sound: GXMusic.EQUIP_LV_UP, nothing: 'cannotlevelupequip' },
  [STAR]: { command: cmd.CMD_UP_STAR_EQUIPMENT, sound: GXMusic.EQUIP_STAR_UP, nothing: 'cannotupgradestar' },
  [CLASS]: { command: cmd.CMD_UP_CLASS_EQUIPMENT, sound: GXMusic.EQUIP_QUALITY_UP, nothing: 'cannotupgradeclass' },
};
/** Seconds to wait until the store has been filled anew. */
const SOON = 0.01;

/** Raises one piece in level, star or class: the material is tapped in the store, the outcome shows before it is paid. */
export class equiptrain extends Component {
  /** Each kind of training has its own. */
  paper!: Sprite;
  papers: readonly Picture[] = [];
  sheet!: trainsheet;
  worn!: wornrow;
  effect!: traineffect;
  /** Asks for a piece while there is none. */
  emptyhint!: Label;

  equipuid = 0;
  type: number = LEVEL;
  /**
   * The general who wears the piece; 0 means free training, in which the piece can be taken out
   * again.
   */
  petid = 0;
  /** What is chosen, in that order: pieces by their own number, or the experience item. */
  readonly selectequip = new Map<number, TEquipmentDb | typeof ITEM_YUN_TIE>();
  private father: TrainHost | null = null;
  private equipdb: TEquipmentDb | null = null;
  /**
   * Made by resetData, which leaves it alone while there is no piece. An old plan can therefore
   * outlast its piece, so the methods that act on it check equipdb as well.
   */
  private plan: Plan | null = null;
  /** The player knows that some of the material goes to waste. */
  private wastes = false;

  showPanel(piece: number, kind: number, host: TrainHost, general = 0): void {
    this.node.active = true;
    Object.assign(this, { equipuid: piece, type: kind, father: host, petid: general });
    // Kinds count from 1 and the pictures from 0, so the pictures must stand in the order of the
    // kinds.
    this.paper.picture = this.papers[kind - 1];
    // This still plans with the piece shown before; loadInfo below reads the new one and plans
    // again.
    this.clearSelected();
    this.sheet.node.active = false;
    this.loadInfo();
    // Without a piece to train, the first cell isn't the experience item that would be chosen.
    this.unschedule(this.selectYunTie);
    if (kind === LEVEL && piece) this.scheduleOnce(this.selectYunTie, SOON);
  }
  hidePanel(): void {
    // Drops a choice of the experience item that is still waiting, which would otherwise tap the
    // store after the panel has closed.
    this.unscheduleAll();
    this.effect.stop();
    this.node.active = false;
  }
  /**
   * Kept as a field because unschedule must be given the very function that was scheduled. The
   * choice goes through the store's first cell instead of the map, so the host handles it like a
   * tap.
   */
  private readonly selectYunTie = (): void => this.father?.simulateClickListItem(0);

  loadInfo(): void {
    // Reads the piece again by its number, so this must run after each change of equipuid. With
    // number 0 the sheet gives way to the hint.
    this.equipdb = this.equipuid ? getEquipInfo(this.equipuid) : null;
    this.worn.show(this.petid, this.equipuid, this);
    this.sheet.node.active = this.equipdb !== null;
    this.emptyhint.node.active = this.equipdb === null;
    this.emptyhint.text = getTips(`equipbeforeupgrade_${this.type}`);
    if (this.equipdb) this.resetData();
  }
  /**
   * Must follow each change of the selection, the piece or its data, since the sheet and the
   * checks know only the plan made here.
   */
  resetData(): void {
    const { equipdb, type } = this;
    if (!equipdb) return;
    const pieces = [...this.selectequip.values()].filter((chosen) => chosen !== ITEM_YUN_TIE);
    // The experience item is stored under its alias as the key, while the value is ITEM_YUN_TIE;
    // lookups need the alias and filters the value.
    const withItem = this.selectequip.has(ITEM_YUN_TIE_ALIAS);
    this.plan = planTraining(type, equipdb, pieces, withItem, getItemCount(ITEMID_MONEY));
    this.sheet.show(equipdb, type, this.plan, { withItem, isChosen: this.selectequip.size > 0, isFree: !this.petid });
  }

  /** Whether the piece has risen since it was shown, which a lost answer didn't tell. */
  get isOutdated(): boolean {
    const { plan, type } = this;
    const piece = this.node.active && getEquipInfo(this.equipuid);
    if (!plan || !piece) return false;
    // Only the present level and stored experience are compared, so the plan is made without
    // material or coins.
    const { at, stored } = planTraining(type, piece, [], false, 0);
    return at !== plan.at || stored !== plan.stored;
  }

  // ---- the choice of material

  gotTrainTarget(): boolean {
    return this.equipuid > 0;
  }
  isExpEnoughToUpgrade(): boolean {
    return this.plan?.enough ?? false;
  }
  clearSelected(): void {
    this.selectequip.clear();
    this.wastes = false;
    this.resetData();
  }

  /** Whether a tap on the store's cell is refused; its mark stays as it is then. */
  manageSelectEquip(material: TEquipmentDb | number, wasSelected: boolean): boolean {
    // A number stands for the experience item, anything else is a piece of equipment.
    const piece = typeof material === 'number' ? null : material;
    const key = piece?.iuniqid ?? ITEM_YUN_TIE_ALIAS;
    // Comes before the look at wasSelected, so a locked piece can be neither added nor taken back.
    if (piece?.blockup) return refuse(getServerErrorCodeMsg(RET_EQUIP_LOCK));
    if (wasSelected) {
      this.selectequip.delete(key);
      commpanelmanager.hideCommonEquipInfoPanel();
    } else {
      if (this.refuses(piece)) return true;
      this.selectequip.set(key, piece ?? ITEM_YUN_TIE);
    }
    // Consent to waste held for the old choice only; with other material the question is asked
    // again.
    this.wastes = false;
    this.resetData();
    return false;
  }
  private refuses(piece: TEquipmentDb | null): boolean {
    const { type, plan, equipdb, selectequip } = this;
    if (!plan || !equipdb) return true;
    const cap = type === LEVEL ? whyNoLevel(equipdb) : null;
    if (cap) return refuse(getTips(cap));
    if (type === STAR) {
      // What the piece is worth in pieces of the trained one's star. If 3 are wanted, one of the
      // same star counts 1, one a star lower 4 ** -1 = 0.25, and one a star higher 4. The
      // experience item counts 1.
      const share = piece ? (plan.wanted + 1) ** (piece.istarlvl - equipdb.istarlvl) : 1;
      if (plan.at >= plan.most) return refuse(getTips('equiplevelisfull'));
      // Reaching the wanted number exactly is allowed: 2.75 + 0.25 is accepted for 3, while 2.75 +
      // 1 is refused.
      return plan.count + share > plan.wanted && refuse(getTips('upgradestarenough'));
    }
    // For levels and classes the chosen material itself may already lead to the highest step, so
    // the level reached counts, not the present one.
    if (plan.to >= plan.most) return refuse(getTips('equiplevelisfull'));
    // The experience item and pieces of equipment can't be used together.
    return type === LEVEL && (selectequip.has(ITEM_YUN_TIE_ALIAS) || (selectequip.size > 0 && !piece));
  }
  /**
   * Asks about the selection as a whole, before a certain material is known. A full selection is
   * announced only if `tells` is set, but a cap on the level is announced in either case.
   */
  cannotAddMoreMaterial(tells = false): boolean {
    const { type, plan, equipdb, selectequip } = this;
    if (!plan || !equipdb) return true;
    const cap = type === LEVEL ? whyNoLevel(equipdb) : null;
    if (cap) return refuse(getTips(cap));
    const full = type === STAR ? plan.count >= plan.wanted : plan.to >= plan.most;
    if (full && tells) showToast(getTips(type === STAR ? 'upgradestarenough' : 'equiplevelisfull'));
    return full || (type === LEVEL && selectequip.has(ITEM_YUN_TIE_ALIAS));
  }

  // ---- the slots above, and the piece itself

  clickSlot(position: number, piece: number): void {
    // An empty slot has nothing to train, so the host is asked to put something on there, and the
    // present piece stays.
    if (!piece) return this.father?.equipPutOnoffItem(0, position);
    this.equipuid = piece;
    // Empties the choice before the host hears of the new piece, so that material for the old one
    // isn't carried over.
    this.clearSelected();
    this.father?.onChangeSelectToggle(position, piece);
    // Another piece takes other material, of which nothing is chosen yet.
    this.father?.onEquipTrainNotify(false);
    this.loadInfo();
    if (this.type === LEVEL) this.selectYunTie();
  }
  /** In free training a tap takes the piece out again. */
  takeOut(): void {
    if (this.petid) return;
    this.equipuid = 0;
    this.clearSelected();
    this.loadInfo();
    this.father?.returnPutInView();
  }

  // ---- training

  readonly taps: Taps = {
    trainbtn: () => this.train(),
  };
  private train(): void {
    const { plan, father } = this;
    // With 30 stored, 80 added and 100 needed, 110 is more than the level takes, and the player is
    // asked first. Refusing leaves the selection as it is.
    const overflows = this.type === LEVEL && plan && plan.stored + plan.added > plan.needed;
    if (!overflows) return this.reqEquipTrain();
    void commpanelmanager.showOkCancelPanel(father, getTips('experiencewilloverflow'), () => this.reqEquipTrain());
  }

  private reqEquipTrain(): void {
    const { type, plan, equipdb, father } = this;
    if (!plan || !equipdb) return;
    // Consent is kept in `wastes` and the method calls itself again; the second pass skips this
    // question and goes on to the cap and the payment.
    if (plan.full && !this.wastes) {
      const question = getTips(type === LEVEL ? 'equipupgradelvmsg' : 'equipupgradeclassmsg');
      void commpanelmanager.showOkCancelPanel(father, question, () => {
        this.wastes = true;
        this.reqEquipTrain();
      });
      return;
    }
    const cap = type === LEVEL ? whyNoLevel(equipdb) : null;
    if (cap) return showToast(getTips(cap));
    if (!this.canPay(plan)) return;
    const pieces = [...this.selectequip.values()].filter((chosen) => chosen !== ITEM_YUN_TIE);
    // The state before training is copied now, so that the result can still be compared with it
    // should the stored record change in place.
    const before = copy(equipdb);
    const fields = {
      ipos: equipmentOf(equipdb, 'pos'),
      iuniqid: equipdb.iuniqid,
      vcostuniqid: pieces.map((piece) => ({ ipos: equipmentOf(piece, 'pos'), iuniqid: piece.iuniqid })),
    };
    // The three commands share their fields and the award list of the answer, so one type serves
    // for all of them.
    ask(kinds[type].command as typeof cmd.CMD_UP_LVL_EQUIPMENT, fields, ({ vawardlist }) => this.onTrained(before, vawardlist));
  }
  /** Tells what is lacking. */
  private canPay(plan: Plan): boolean {
    const { type, selectequip } = this;
    if (type === STAR) {
      // Lacking coins are told by their own panel; only if these suffice does the toast speak of
      // the material.
      if (!plan.enough && !showItemIsEnoughPanel(plan.coins, ITEMID_MONEY)) showToast(getTips(kinds[type].nothing));
      return plan.enough;
    }
    // refuse returns true, so its negation tells the player and reports at once that payment isn't
    // possible.
    if (!selectequip.size) return !refuse(getTips(kinds[type].nothing));
    // showItemIsEnoughPanel answers true when something is lacking and has been shown. Experience
    // is checked before coins, so only one shortage is told at a time.
    if (plan.wanted && showItemIsEnoughPanel(plan.needed - plan.stored, ITEMID_LVL_EXP_EQUIPMENT, plan.count)) return false;
    return !showItemIsEnoughPanel(plan.coins, ITEMID_MONEY);
  }
  private onTrained(before: TEquipmentDb, returned: readonly TCommAward[]): void {
    const { type, father } = this;
    // Must be read before clearSelected empties the map; it is needed below for the host and for
    // choosing the item again.
    const withItem = this.selectequip.has(ITEM_YUN_TIE_ALIAS);
    postEffect(kinds[type].sound);
    this.equipdb = getEquipInfo(this.equipuid);
    // The result appears only after the animation, so it gets a copy of the piece as it is now.
    if (this.equipdb && father) this.effect.play(type, father, [before, copy(this.equipdb)], returned);
    this.clearSelected();
    father?.onEquipTrainNotify(withItem);
    this.worn.show(this.petid, this.equipuid, this);
    // Whoever trained with the experience item finds it chosen again and can go on at once.
    if (withItem) this.selectYunTie();
    tellPower();
  }
}

/**
 * Returns the literal true so that callers can tell the player and refuse in a single expression.
 */
function refuse(text: string): true {
  showToast(text);
  return true;
}
