import type { item } from '../../common/item';
import { getEquipmentCF, getItemCF, getRowObject, getTips } from '../../data/configdata';
import { EQUIP_INFO_MODE, EQUIP_TRANS_TYPE, EquipPanelType, OtherTeamDataType, PetSearchType } from '../../data/constants';
import {
  getAttName,
  getColorTipsByLv,
  getCurOtherTeamInfo,
  getCurSearchUin,
  getEquipClassAttNum,
  getEquipInfo,
  getEquipName,
  getEquipPosByUniqid,
  getItemCount,
  getOtherEquipInfo,
  getPetEquipInfo,
  getPetName,
  getUin,
  getZoneID,
  isSpecialEquip,
} from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type Button, type ClickEvent, type Label, type Node, type Picture, type Sprite, stage } from '../../engine';
import { ask } from '../../net/ask';
import { reqShare } from '../../net/requestprotocol';
import { ParamWrapper_SORP as cmd, ITEMSUBTYPE_SPE_EQUIP, SHARE_TYPE_EQUIP, type TEquipmentDb } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCanvas } from '../../shell/navigation';
import { setButtonString } from '../../shell/nodes';
import { panelOf } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { resmanager } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import { getEquipTrainAtt, linesOf, type Training, trainingOf, written } from './attributes';
import type { lockequipattitem } from './lockequipattitem';

/** The scene or panel that the piece is shown on may want to know what was done with it. */
export interface EquipInfoOwner extends PanelOwner {
  onPutOnOffNotify?(piece: number, type: number): void;
}
/** What the panel's buttons ask of its owner: taken off, put in, or a way of training. */
export type EquipAction = (piece: number, kind: number) => void;

const { PUT_IN, STRENG_ENABLE_SHOW, STRENG_ENABLE_NOTSHOW, NO_BUTTON, DEFAULT } = EQUIP_INFO_MODE;
const TAKEN_OFF = -1;
/** Ids from here on end in the piece's star and class; they needn't have a row in the tables. */
const GRADED = 40_001_000;
/** How many attributes a piece can get by its class. */
const PLACES = 4;
const SHARE_CHANNELS = 'common/selectsharechannelpanel';
/** Scenes on which a piece can be locked. */
const lockScenes = ['EquipScene', 'PetMainScene'];

/** Frame and colour of the number by class, from the highest. */
const tiers = [
  [10, 6, '#FFDF4F'],
  [4, 5, '#F2B4F8'],
  [3, 4, '#79E4F0'],
  [2, 3, '#8CF4D2'],
  [1, 2, '#FFFFFF'],
  [Number.NEGATIVE_INFINITY, 1, '#FFFFFF'],
] as const;
const CLASS_TEXT_FROM = 4;
const [IDLE, ACTIVE, WORN] = ['#A89C8C', '#F4A349', '#FAD071'];

/** Two main attributes at most, each with what the general's profession adds. */
export interface MainLine {
  readonly node: Node;
  readonly name: Label;
  readonly value: Label;
  readonly profession: Label;
}

/** Everything about one piece of equipment, and what can be done with it from here. */
export class equipinfopanel extends panelbase {
  override bHideClickOut = true;
  banner!: Sprite;
  /** The ornament of its class, by the banner's number. */
  crest!: Sprite;
  crests: readonly Picture[] = [];
  cell!: item;
  lblName!: Label;
  lblClass!: Label;
  lblAmount!: Label;
  lblWearer!: Label;
  profession!: Sprite;
  btnLock!: Button;
  /** Open, and locked. */
  lockFrames: readonly Picture[] = [];
  importantmark!: Node;
  lblDescription!: Label;
  mainlines: readonly MainLine[] = [];
  /** Stands for a second main attribute that nobody knows yet. */
  mysteryline!: lockequipattitem;
  sidelines!: lockequipattitem[];
  suitlines!: Label[];
  buttons!: Node;
  btnStrengthen!: Button;
  btnPutOn!: Button;
  btnShare!: Button;
  btnPutIn!: Button;

  equipuid = 0;
  petid = 0;
  type = 0;
  mode: number = DEFAULT;
  private rowStep = 0;
  private searchtype: number = PetSearchType.Search_Self;
  /** It is one of the player's own. */
  private IsGet = false;
  private equipdb: TEquipmentDb | null = null;
  private callback: EquipAction | undefined;
  private updateCallfn: (() => void) | null = null;

  // `noShadow` leaves what lies below in its light.
  override show(
    father: PanelOwner | null,
    equipuid: number,
    petid = 0,
    type = 0,
    searchtype: number = PetSearchType.Search_Self,
    noShadow = false,
  ): void {
    super.show(father, !noShadow, true);
    const isOwn = searchtype === PetSearchType.Search_Self;
    const isHeld = type === EquipPanelType.EquipOwnButNotEquiped || type === EquipPanelType.EquipExhibition;
    Object.assign(this, { equipuid, petid, type, searchtype, IsGet: isOwn && (petid > 0 || isHeld) });
    this.updateCallfn = null;
    this.mode = STRENG_ENABLE_NOTSHOW;
    this.loadInfo();
  }
  setCallBack(action?: EquipAction): void {
    this.callback = action;
  }
  setStatusUpdateCallBack(callback?: (() => void) | null): void {
    this.updateCallfn = callback ?? null;
  }

  // ---- buttons

  setPutInMode(): void {
    this.setMode(PUT_IN);
  }
  setStrengEnableMode(visible: boolean): void {
    this.setMode(visible ? STRENG_ENABLE_SHOW : STRENG_ENABLE_NOTSHOW);
  }
  setNoButtonMode(): void {
    this.setMode(NO_BUTTON);
  }
  showButtons(visible: boolean): void {
    this.buttons.active = visible;
  }
  private setMode(mode: number): void {
    this.mode = mode;
    this.updateButtons();
  }
  private get isOther(): boolean {
    return this.searchtype === PetSearchType.Search_Other;
  }
  private updateButtons(): void {
    const { mode } = this;
    const isPutIn = mode === PUT_IN;
    this.showButtons(this.IsGet && this.type !== EquipPanelType.EquipExhibition && mode !== NO_BUTTON);
    this.btnStrengthen.node.active = mode === STRENG_ENABLE_SHOW || mode === DEFAULT;
    const isWorn = Boolean(this.equipdb?.igeneralinsid);
    this.btnPutOn.node.active = !isPutIn && (isWorn || this.type === EquipPanelType.EquipPutOn);
    this.btnShare.node.active = !isPutIn;
    this.btnPutIn.node.active = isPutIn;
    setButtonString(this.btnPutOn, getTips(this.type === EquipPanelType.EquipPutOn ? 'puton' : 'putoff'));
  }

  // ---- what it shows

  private loadInfo(): void {
    this.lblWearer.node.active = false;
    this.equipdb = this.isOther
      ? getOtherEquipInfo(this.equipuid, null, this.petid)
      : this.IsGet
        ? getEquipInfo(this.equipuid)
        : null;
    this.updateButtons();
    if (!this.equipdb && (this.IsGet || this.isOther)) return;
    const { id, training } = this.equipdb ? { id: this.equipdb.iequipmentid, training: trainingOf(this.equipdb) } : this.template;
    const item = getItemCF(id);
    // A new piece has no row yet: then the server's words stand there, and what its own record tells.
    const base = getEquipmentCF(id) ?? (item && { equip_desc: item.sdesc });
    if (!base) return;
    this.showHead(id, training, base);
    this.showAttributes(id, training, base);
    this.manageEquipSuit(Number(base.suit_id));
  }

  /** Nobody's piece, as it would be when it is got: its id may tell star and class. */
  private get template(): { id: number; training: Training } {
    const id = this.equipuid;
    const config = getItemCF(id);
    if (id < GRADED && config?.shsubitemtype !== ITEMSUBTYPE_SPE_EQUIP)
      return { id, training: { level: 1, star: 0, grade: Math.max(1, (config?.shquality ?? 1) - 1) } };
    return { id: Math.floor(id / 1000), training: { level: 1, star: Math.floor((id % 1000) / 100), grade: id % 100 } };
  }

  private showHead(id: number, { level, star, grade }: Training, base: Record<string, string>): void {
    const { equipdb, cell, isOther } = this;
    const [, frame, color] = tiers.find(([from]) => grade >= from)!;
    this.banner.picture = resmanager.picture('frame', `iteminfoframe_${frame}`);
    this.crest.picture = this.crests[frame - 1];
    this.lblName.text = getEquipName(id);
    this.lblClass.text = grade >= CLASS_TEXT_FROM ? getColorTipsByLv(grade) : '';
    this.lblAmount.text = isOther ? `${getTips('level')}：${level}` : `${getTips('amount')}：${getItemCount(id)}`;
    this.lblAmount.node.color = color;
    this.lblDescription.text = base.equip_desc;
    const profession = base.pri_profession_type;
    this.profession.picture = profession ? resmanager.picture('smallicon', `skillcareer${profession}`) : null;
    this.importantmark.active = base.important === '1';

    const isHeld = equipdb !== null && !isOther;
    cell.setIsOtherEquipInfo(isOther ? equipdb : null);
    cell.setequipuid(isHeld ? equipdb.iuniqid : null);
    cell.setItem(id);
    if (!isHeld) {
      cell.setBgClassLv(frame);
      cell.setEquipMask(null, grade);
      cell.createPetStar(star);
      cell.setEquipLevel(level);
      cell.showEquipLevel(true);
      cell.showEquipNode(true);
    }
    this.lblWearer.node.active = isHeld && equipdb.igeneral !== 0;
    if (equipdb?.igeneral) this.lblWearer.text = getTips('equiping') + getPetName(equipdb.igeneral);
    this.btnLock.node.active = isHeld && lockScenes.includes(stage.sceneName);
    if (this.btnLock.sprite) this.btnLock.sprite.picture = this.lockFrames[Number(equipdb?.blockup ?? false)];
  }

  private showAttributes(id: number, training: Training, base: Record<string, string>): void {
    const { equipdb } = this;
    const hasSecond = isSpecialEquip(base.pos);
    const value = getEquipTrainAtt(id, Number(base.fixed_attr_type), training);
    const known = equipdb ? linesOf(equipdb) : null;
    const main = known?.main ?? (value === undefined ? [] : [{ itype: Number(base.fixed_attr_type), ivalue: value }]);
    const bonus = known?.profession ? `(+${known.profession / 100}%)` : '';
    for (const [i, line] of this.mainlines.entries()) {
      const attribute = main[i];
      line.node.active = Boolean(attribute);
      if (!attribute) continue;
      line.name.text = getAttName(attribute.itype);
      line.value.text = written(attribute.itype, attribute.ivalue);
      line.profession.text = bonus;
    }
    // A single one stands in the middle.
    const [first, second] = this.mainlines;
    this.rowStep ||= first.node.y - second.node.y;
    const isAlone = main.length < 2 && (equipdb !== null || !hasSecond);
    first.node.y = second.node.y + this.rowStep / (isAlone ? 2 : 1);
    this.mysteryline.node.active = !equipdb && hasSecond;
    this.mysteryline.setData();
    const sides = known?.sides ?? [];
    const unknown = equipdb ? 0 : getEquipClassAttNum(training.grade);
    for (const [i, row] of this.sidelines.entries()) {
      row.node.active = i < Math.max(PLACES, sides.length);
      if (sides[i]) row.setData(sides[i].itype, sides[i].ivalue);
      else if (i < unknown) row.setData();
      else row.setData(1);
    }
  }

  /** Lit as far as the general who wears the piece has its companions on. */
  private manageEquipSuit(suit: number): void {
    const row = getRowObject('equipsuit', suit);
    for (const label of this.suitlines) label.text = '';
    if (!row) return;
    const { equipdb, isOther } = this;
    const wearer = equipdb?.igeneralinsid ?? 0;
    const other = isOther ? getCurOtherTeamInfo(OtherTeamDataType.Other_General, getCurSearchUin(), this.petid) : null;
    const worn = !wearer ? null : isOther ? other?.mequipgrid : getPetEquipInfo(wearer);
    const pieces = row.vEquip.split('|').map(Number);
    const count = pieces.filter((id) => worn?.[Number(getEquipmentCF(id)?.pos)]?.iequipmentid === id).length;
    const isWorn = !isOther && this.petid > 0 && getEquipPosByUniqid(this.petid, this.equipuid) > 0;
    const lines = [getTips('colortwoequiptips') + row.intro_1, getTips('colorfourequiptips') + row.intro_2];
    for (const [i, label] of this.suitlines.entries()) {
      const isActive = count >= 2 * (i + 1);
      label.text = lines[i];
      label.node.color = !isActive ? IDLE : isWorn ? WORN : ACTIVE;
    }
  }

  // ---- taps

  override onBtnClick(event: ClickEvent): void {
    if (!this.isOther || event.target.name === 'btnclose') super.onBtnClick(event);
  }
  protected override readonly taps: Taps = {
    btnPutIn: () => this.callback?.(this.equipuid, 0),
    btnStrengthen: () => this.callback?.(this.equipuid, EQUIP_TRANS_TYPE.LEVEL),
    btnPutOn: () => {
      const isTaken = this.type === EquipPanelType.EquipPutOn && getEquipInfo(this.equipuid)?.igeneral;
      if (!isTaken) return this.reqPutOnOff();
      void commpanelmanager.showOkCancelPanel(this.father, getTips('requipequipmenttips'), () => this.reqPutOnOff());
    },
    btnShare: () => {
      if (!this.equipdb) return;
      void commpanelmanager.showSelectShareChannelPanel(this.father, getTips('shareequipinfo'), this.onShareCallBack);
    },
    btnLock: () => this.reqLockEquip(!this.equipdb?.blockup),
  };
  private get position(): number {
    return Number(getEquipmentCF(this.equipdb?.iequipmentid ?? 0)?.pos) || 0;
  }

  private reqPutOnOff(): void {
    const { type, equipuid, petid, father } = this;
    const command = type === EquipPanelType.EquipPutOn ? cmd.CMD_SET_EQUIPMENT : cmd.CMD_CANCEL_EQUIPMENT;
    const piece = { ipos: this.position, iuniqid: equipuid };
    ask(command, { igeneralinsid: petid, vcostuniqid: [piece] }, () => {
      this.hide();
      if (type === EquipPanelType.EquipPutOn || type === EquipPanelType.EquipPutOff)
        (father as EquipInfoOwner | null)?.onPutOnOffNotify?.(equipuid, type);
      else if (type === EquipPanelType.EquipOnlyTrain) this.callback?.(equipuid, TAKEN_OFF);
      postEvent(userEvent.equipinfoupdate, { event: 'putonoff' });
    });
  }
  private reqLockEquip(blockup: boolean): void {
    ask(cmd.CMD_LOCK_EQUIPMENT, { ipos: this.position, iuniqid: this.equipuid, blockup }, () => {
      this.loadInfo();
      this.updateCallfn?.();
    });
  }
  private readonly onShareCallBack = (channel: number): void => {
    const { position, equipuid } = this;
    reqShare(channel, getZoneID(), getUin(), [], SHARE_TYPE_EQUIP, position, equipuid, () => {
      showToast(getTips('sharesuccess'));
      panelOf<panelbase>(getCanvas(), SHARE_CHANNELS)?.hide();
    });
  };
}
