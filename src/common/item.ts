/*
 * Draws one thing into a square cell from its id and answers taps with a panel about it. Records
 * from lists and replies go through `updateItem` or `setItemStruct` to `setItem`, which splits the
 * quality off the id, resets marks, finds the table row and lets `createIcon` choose picture,
 * frame, stars and light by type. What is known of a piece of equipment has to be set before
 * `setItem`, since drawing reads it, while marks and the panel choice come after, since `setItem`
 * clears them. `fillCells` lays a list into a row of such cells and squeezes in smaller ones when
 * the row is too short.
 */
import { heartPicture } from '../art/cells';
import { getComposeItemCF, getConfigStruct, getEquipmentCF, getNumberValue } from '../data/configdata';
import { CommAwardType, commonAwardDataType, EquipPanelType, ITEM_TYPE, petType } from '../data/constants';
import {
  calculGeneralchipData,
  getBasePetId,
  getBeautyPicUrl,
  getEquipInfo,
  getEquipPicUrl,
  getItemColor,
  getItemIDType,
  getItemPicUrl,
  getPetName,
  getQualityFrame,
  getRolePicUrl,
  isSkinOwn,
} from '../data/datamanager';
import { fingerStep, growthOf, Label, Layout, Node, type Picture, reporter, Sprite, type TouchEvent } from '../engine';
import type { equipitem } from '../items/equipitem';
import type { TEquipmentDb, TItemCF } from '../proto';
import * as proto from '../proto';
import { ITEMTYPE_EQUIP, ITEMTYPE_EQUIPCHIP, ITEMTYPE_GENERAL, ITEMTYPE_GENERALCHIP, ITEMTYPE_PACKET } from '../proto';
import { commpanelmanager } from '../shell/commpanelmanager';
import { createItemIcon, makeCommAward } from '../shell/factories';
import { checkItemIsSoul } from '../shell/gamerules';
import { getCanvas } from '../shell/navigation';
import { hexToColor } from '../shell/nodes';
import { numbertoChange } from '../shell/numbers';
import { resmanager } from '../shell/resmanager';
import type { progressbar } from '../shell/widgets/progressbar';
import { type CellOptions, iconcell } from './iconcell';
import { splitQuality } from './itemids';
import type { itempeteffect } from './itempeteffect';
import type { petstaritem } from './petstaritem';

/** The side at which the cell is drawn; other sizes scale it. */
const SIDE = 104;
/**
 * Compared with ticks of `countPress`, which is scheduled once a second, so the number means
 * seconds only as long as that interval stays 1.
 */
const LONG_PRESS_SECONDS = 2;
/** A general's quality shows in his frame up to this level, and in stars beyond. */
const TOP_FRAME = 5;
/**
 * One part holds the various selection marks as children with names; `showSelection` switches them
 * one by one.
 */
const SELECTION = 'item/itemselecteffects';
const PROGRESS = 'item/itemprogressbg';
const LIGHT = 'effect/scene/signin';

type Num = number | string | null | undefined;

/** Records that a cell can show, and any object with an item's id. */
export interface ItemRecord {
  /**
   * Present on protobuf messages; `setItemStruct` chooses by it how to read the record. Plain
   * objects go without and are read by the id and count fields below.
   */
  readonly $typeName?: string;
  iitemid?: number;
  /**
   * Read when `iitemid` is missing or 0, and `iawardnums` likewise stands in for `iitemnum`.
   */
  iawardid?: number;
  iitemnum?: number;
  iawardnums?: number;
}
/** An entry of a list of cells: a record, with wishes about its looks. */
export interface ItemEntry extends ItemRecord, CellOptions {
  hideHeartNode?: boolean;
  iconCheckBox?: boolean;
  hideNum?: boolean;
  showLocked?: boolean;
  canshowgeneralchippro?: boolean;
  /** In the bag a tap on a packet chooses it instead of looking inside. */
  isInBag?: boolean;
  /**
   * Read by `setItemStruct` for plain records; the message types it knows return before they get
   * that far.
   */
  iSize?: number;
}

/** Level, star and class of a piece, as far as the icon shows them. */
interface Rank {
  star: number;
  grade: number;
  level: number;
}

/**
 * Takes a missing node too, so that optional nodes such as `change` and marks that a part lacks
 * need no check by the caller.
 */
const showNode = (node: Node | undefined, visible: boolean) => {
  if (node) node.active = visible;
};

/**
 * The square cell of a thing: item, currency, packet, general, beauty, piece of equipment, or parts of them.
 * `setItem(id, count)` is all that most owners need; a tap tells more about the thing.
 */
export class item extends iconcell {
  namelab!: Label;
  nodeNameBg!: Node;
  cornerTag!: Sprite;
  grayLayer!: Node;
  shadeLayer!: Node;
  /** Level and stars of a piece of equipment, or the stars of a general. */
  equipnode!: Node;
  equiplvlab!: Label;
  equipstarnode!: Node;
  equipaddicon!: Node;
  hasEquipped!: Node;
  attributeicon!: Sprite;
  lock!: Node;
  sprLocked!: Node;
  nodeOtherMask!: Node;
  nodeEquipEffect!: Node;
  selectEffectRoot!: Node;
  petEffectRoot!: Node;
  nodeHeart!: Node;
  labelbg!: Node;
  numLabel!: Label;
  change?: Node;
  /** For a piece of equipment, and for a general's keepsake. */
  cornerTagFrames: readonly Picture[] = [];
  /** Behind the count of keepsakes: enough, and lacking. */
  progressbgFrames: readonly Picture[] = [];
  heartFrame: Picture = heartPicture();

  /**
   * The id as it was given, with any quality still in it. `this.id` holds the part that
   * `splitQuality` leaves, and the two must not be mixed up in table lookups.
   */
  private fullId = 0;
  /**
   * Null when the id carries no quality; `showDetail` then passes the bare id on.
   */
  private qualityLv: number | null = null;
  /**
   * Null while the cell shows nothing that the item table knows. Taps for details depend on it.
   */
  private type: number | null = null;
  private classLv = 0;
  /**
   * Null when no piece of the player's is meant, 0 for an empty place that waits for one,
   * otherwise the piece's unique id.
   */
  private equipuid: number | null = null;
  private pos: number | null = null;
  private showType: number | null = null;
  /**
   * Goes before the player's own piece when `drawEquip` looks for level, star and class.
   */
  private otherEquip: TEquipmentDb | null = null;
  private isOthers = false;
  private itemData: ItemEntry | null = null;
  private pressCount = 0;
  private starRow: petstaritem | null = null;
  private overlay: equipitem | null = null;
  /**
   * Those on show; the length of this list is the level shown.
   */
  private hearts: Node[] = [];
  /**
   * Taken off the cell but kept, to be used again when the level rises.
   */
  private readonly spareHearts: Node[] = [];

  /**
   * Spare hearts have no parent, so nothing that happens to the cell's own tree would reach them;
   * they have to be destroyed one by one.
   */
  override onDestroy(): void {
    for (const heart of this.spareHearts) heart.destroy();
  }

  // ---- what it shows

  /** `showGeneralName` writes the general's name also under his keepsakes; `noEquipMask` leaves the marks of a class out. */
  setItem(id: Num, count?: Num, showGeneralName = false, noEquipMask = false): void {
    // Null, undefined and text that is no number become 0.
    this.fullId = Number(id) || 0;
    // A panel choice belongs to one thing, so it is dropped here; `setShowType` called earlier
    // would be lost.
    this.showType = null;
    ({ id: this.id, quality: this.qualityLv } = splitQuality(this.fullId));
    this.showEquipNode(Boolean(this.equipuid));
    // Cells are used again for other things. Tag, selection marks and name go back to hidden here,
    // so an owner who wants them must switch them on after this call.
    this.showTag(false);
    this.showCount(count);
    this.showEffect(false);
    this.showBlueSquare(false);
    this.showItemName(false);
    // The table is asked for the id without its quality. The count has been written by now, so it
    // stays even when the row is missing.
    const config = getConfigStruct('mitemcfMap', this.id);
    if (!config) return this.clear();

    const { shitemtype: type } = config;
    if (type === proto.ITEMTYPE_BEAUTY) this.numlab.node.active = false;
    this.createIcon(config, this.qualityLv);
    this.setItemName(showGeneralName ? getPetName(this.id) : config.sitemname);
    this.namelab.node.color = getItemColor(this.id, this.qualityLv);
    // An index into `cornerTagFrames`: 0 for parts of equipment, 1 for a general's keepsakes
    // unless they bear his name, -1 for no tag. At -1 the lookup gives undefined, the old picture
    // stays and the tag is hidden.
    const tag = type === ITEMTYPE_EQUIPCHIP ? 0 : type === ITEMTYPE_GENERALCHIP && !showGeneralName ? 1 : -1;
    this.cornerTag.picture = this.cornerTagFrames[tag] ?? this.cornerTag.picture;
    this.showTag(tag >= 0);
    // Has to follow `createIcon`, because `drawEquip` sets `classLv` on the way. For a thing of
    // somebody else the own record is left out, and the marks come from the class alone.
    if (type === ITEMTYPE_EQUIP && !noEquipMask) this.setEquipMask(this.isOthers ? null : this.ownEquip(), this.classLv);
    else this.clearOtherMask();
  }

  /** A place without a thing, or with one that no table knows: as empty as a new cell. */
  private clear(): void {
    // Without a type the cell has no details to tell, so a tap opens none.
    this.type = null;
    this.classLv = 0;
    this.icon.picture = null;
    this.draw(this.bg, 'frame', 'frame_1');
    this.attributeicon.node.active = false;
    this.setItemName('');
    this.createPetStar(0);
    this.showLight(false);
    this.clearOtherMask();
  }

  /**
   * Null both for a cell without a piece and for a place that waits for one, as 0 counts as no id
   * here.
   */
  private ownEquip(): TEquipmentDb | null {
    return this.equipuid ? getEquipInfo(this.equipuid, this.pos) : null;
  }

  /** Icon, frame and stars. */
  createIcon(config: TItemCF, qualityLv: number | null = null): void {
    // The type picks the picture, and each branch may replace the frame that the quality suggests
    // or ask for stars. Frame, stars and light are applied once at the end, so that leftovers of
    // the last thing are overwritten.
    const { iitemid: id, shitemtype: type } = config;
    this.type = type;
    this.attributeicon.node.active = false;
    let frame = getQualityFrame(id, false, qualityLv);
    let stars = 0;
    // Asked first, since such things are packets or keepsakes by type and would otherwise be drawn
    // by a later branch.
    if (this.isRandomGeneral(config)) {
      const material = calculGeneralchipData(config.sasseturl);
      if (material) {
        this.drawHead('pethead', 'role_head_1000');
        // Colour 1 gives `frame_4`. The element counts the other way round: `attrType` 1 becomes
        // element 3, and 3 becomes 1. Below 1 the element icon stays hidden.
        frame = `frame_${3 + material.colorNo}`;
        if (material.attrType >= 1) this.setAttributeIcon(4 - material.attrType);
      } else this.drawThing('items', getItemPicUrl(id));
    } else if (type === ITEMTYPE_GENERAL || type === ITEMTYPE_GENERALCHIP) {
      stars = this.drawGeneral(config, qualityLv);
    } else if (type === proto.ITEMTYPE_BEAUTY) {
      this.drawHead('beautyhead', getBeautyPicUrl(id, petType.petHead));
    } else if (type === ITEMTYPE_EQUIP || type === ITEMTYPE_EQUIPCHIP) {
      const rank = this.drawEquip(config);
      frame = 'frame_2';
      // `drawEquip` has just set this node: it is active for a known piece or a template.
      // Otherwise there is no rank to show and `frame_2` stays.
      if (this.equipnode.active) {
        // Classes 0 to 3 give `frame_1` to `frame_4`, 4 to 9 share `frame_5`, and from 10 on it is
        // `frame_6`.
        frame = `frame_${rank.grade < 4 ? rank.grade + 1 : rank.grade < 10 ? 5 : 6}`;
        stars = rank.star;
        this.equiplvlab.text = String(rank.level);
      }
    } else if (type === proto.ITEMTYPE_BEAUTY_SKIN_CHIP || type === proto.ITEMTYPE_GENERAL_SKIN) {
      this.drawHead(type === proto.ITEMTYPE_GENERAL_SKIN ? 'generalskin' : 'skin', String(id));
    } else this.drawThing('items', getItemPicUrl(id));
    if (frame) this.draw(this.bg, 'frame', frame);
    this.createPetStar(stars);
    this.showLightEffect(config);
  }

  /** A general whom nobody knows before the packet is opened, or the keepsakes that lead to him. */
  private isRandomGeneral({ iitemid, shitemtype: type, shsubitemtype: subType, shusetype }: TItemCF): boolean {
    // A packet counts when its row in the compose table has `itype` 1; keepsakes count when
    // subtype and use type are both 1.
    if (type === ITEMTYPE_PACKET)
      return subType === proto.ITEMSUBTYPE_COMBRAND && getConfigStruct('mcomposeitemcfMap', iitemid)?.itype === 1;
    return type === ITEMTYPE_GENERALCHIP && subType === 1 && shusetype === 1;
  }

  /**
   * Draws the head and answers how many stars go with it. With `TOP_FRAME` at 5, a general of
   * quality 7 gets 2 stars and one of quality 5 none; keepsakes and generals without a quality get
   * 0.
   */
  private drawGeneral({ iitemid: id, shitemtype: type, shsubitemtype: subType }: TItemCF, qualityLv: number | null): number {
    const generalId = getBasePetId(id);
    // Asks about the full id, not the one from the row, so `setItem` must have stored it before.
    if (type === ITEMTYPE_GENERALCHIP && subType === 1 && getItemIDType(this.fullId) === ITEM_TYPE.UNDEFINED)
      this.drawThing('items', getItemPicUrl(id));
    else {
      // A general whose table quality is 4 and who is shown at 5 asks for another variant of his
      // head.
      const raised = getNumberValue('petbase', generalId, 'quality') === 4 && qualityLv === 5;
      this.drawHead('pethead', getRolePicUrl(id, petType.petHead), raised ? 1 : 0);
    }
    // Without an element the icon stays hidden, as `createIcon` has left it.
    const element = getNumberValue('petbase', generalId, 'attr_category');
    if (element) this.setAttributeIcon(element);
    return type === ITEMTYPE_GENERAL && qualityLv !== null ? qualityLv - TOP_FRAME : 0;
  }

  /**
   * Draws the piece and answers its rank. A part of equipment stands for the piece it is made
   * into, so its `icomposeid` is used in place of its own id.
   */
  private drawEquip({ iitemid, icomposeid, shitemtype: type, shsubitemtype: subType }: TItemCF): Rank {
    const id = type === ITEMTYPE_EQUIP ? iitemid : icomposeid;
    // A record handed in by `setIsOtherEquipInfo` wins; the player's own is looked up when there
    // is none.
    const record = this.otherEquip ?? this.ownEquip();
    const isTemplate = subType === proto.ITEMSUBTYPE_SPE_EQUIP;
    // More than looks: `createIcon` reads this state afterwards to decide whether the rank counts.
    this.showEquipNode(record !== null || isTemplate);
    let rank: Rank = { star: 0, grade: 0, level: 0 };
    if (record) {
      rank = { star: record.istarlvl, grade: record.iclasslvl, level: record.ilvl };
      this.drawThing('equip', getEquipPicUrl(id));
    } else if (isTemplate) {
      // Its id tells star and class: equipment × 1000 + star × 100 + class.
      this.drawThing('equip', getEquipPicUrl(Math.floor(id / 1000)));
      // Id 1234305 is equipment 1234 with star 3 and class 5. It has no level of its own, so 1 is
      // assumed and the level label is hidden below.
      rank = { star: Math.floor((id % 1000) / 100), grade: id % 100, level: 1 };
      this.showAddIcon(this.equipuid === 0);
      this.showEquipLevel(false);
    } else if (subType === ITEMTYPE_EQUIPCHIP) {
      this.drawThing('items', getItemPicUrl(iitemid));
      rank.grade = 5;
    } else this.drawThing('equip', getEquipPicUrl(id));
    // Kept for the marks that `setItem` lays over the icon, and for `getClassLv`.
    this.classLv = rank.grade;
    return rank;
  }

  /** One of the game's records, or anything with an item's id. */
  setItemStruct(record: ItemRecord): void {
    switch (record.$typeName) {
      case 'Google.SORP.TItemDb':
      case 'Google.SORP.TItemCF': {
        // Without arguments this forgets the piece that a cell in use again may have shown;
        // otherwise `setItem` would go on showing the equipment node for it.
        this.setequipuid();
        this.setEquipped(false);
        return this.setItem(record.iitemid, (record as proto.TItemDb).iitemcount);
      }
      case 'Google.SORP.TEquipmentDb': {
        const piece = record as TEquipmentDb & { itemCF?: { pos: number | string } };
        // Owners attach the row of the equipment table.
        if (!piece.itemCF) break;
        // Before `setItem`, which finds level, star and class through this id.
        this.setequipuid(piece.iuniqid, Number(piece.itemCF.pos));
        this.setEquipped(piece.igeneral > 0);
        return this.setItem(piece.iequipmentid);
      }
      case 'Google.SORP.TBeautyDb': {
        const beauty = record as proto.TBeautyDb;
        this.setItem(beauty.iid);
        return this.setHeartAmount(beauty.shfavorlvl);
      }
      case 'Google.SORP.TCommAward':
        return this.setItem(record.iawardid, record.iawardnums);
      case 'Google.SORP.TreasureLeftDb': {
        const left = record as proto.TreasureLeftDb;
        this.setItem(left.iawardid, left.iawardnum);
        // After `setItem`, so that what is left and the most are known to the label; with none
        // left the cell lies in the shade.
        return this.setNumLabel(true, left.ileftgetnum, left.imaxnum);
      }
    }
    // Both steps pass over 0 as well as a missing field. If no id remains, the record is reported
    // and the cell keeps its looks.
    const id = record.iitemid || record.iawardid;
    if (!id) return reporter.error('a cell cannot show', record);
    const { iSize, bgAndIconColor } = record as ItemEntry;
    if (iSize) this.setSize(iSize);
    if (bgAndIconColor) this.setBgAndIconColor(bgAndIconColor);
    // A count of 0 is handed on as null, the same as no count.
    this.setItem(id, record.iitemnum || record.iawardnums || null);
  }

  /** Lists drive their cells through this. */
  updateItem(index: number, data: ItemEntry | null | undefined): void {
    // Index and data are stored even when there is no entry; the looks of the cell then stay as
    // they were.
    this.index = index;
    this.itemData = data ?? null;
    if (!data) return;
    // Comes first, because `setItem` resets marks that the lines below set from the entry.
    this.setItemStruct(data);
    if (data.hideHeartNode) this.nodeHeart.active = false;
    this.setCallBack(data.clickCallback?.target, data.clickCallback?.callback);
    // An entry that says nothing leaves the setting of the cell alone, and so does a missing
    // `isShowBg`. The colour, in contrast, goes back to white, so that a tint from an earlier
    // entry doesn't stay.
    if (typeof data.canClickShowDetail === 'boolean') this.setCanClickShowDetail(data.canClickShowDetail);
    if (data.bgAndIconColor) this.setBgAndIconColor(data.bgAndIconColor);
    else this.setBgAndIconColor_white();
    if (data.isShowBg !== undefined) this.setBgVisible(data.isShowBg);
    this.setIconCheckBox(Boolean(data.iconCheckBox));
    this.showEffect(Boolean(data.itemIsSelected));
    // After `showEffect`, as the picture can be replaced only once the selection part has been
    // asked for.
    if (data.itemIsSelected && data.replaceSelectSprite) this.replaceclickEffSpriteFrame(data.replaceSelectSprite);
    this.squbg.active = Boolean(data.showSquBg);
    // Settles the count label after `setItem`, which may have hidden it.
    this.numlab.node.active = !data.hideNum;
    this.showLocked(Boolean(data.showLocked));
    // Relies on the id and count that `setItem` has stored.
    if (data.canshowgeneralchippro) this.setGeneralChipProgress();
    this.showRedPoint(Boolean(data.redPoint));
  }

  /** A player's face: one of the six of new players, a general or a beauty. */
  setCreateRoleImage(picture: number, count?: Num, frame = 'petframe_5'): void {
    // `setItem` runs first and the frame is drawn over its result. Pictures 1 to 6 then get a face
    // from `roleNames`, so 3 shows `male2`; any other number keeps the head that `setItem` has
    // drawn.
    this.setCanClickShowDetail(false);
    this.setItem(picture, count);
    this.draw(this.bg, 'frame', frame);
    const role = roleNames[picture - 1];
    if (!role) return;
    this.drawHead('rolehead', role);
    this.showLight(false);
  }

  // ---- equipment

  /** Before `setItem`: which of the player's pieces it is; 0 for a place that waits for one. */
  setequipuid(uniqid?: number | null, position?: number | null): void {
    // Without a position, it is looked up: the player's piece leads to its row in the equipment
    // table, and what isn't a number there, or is 0, becomes null.
    this.equipuid = uniqid ?? null;
    this.pos = position ?? null;
    if (!position) {
      const piece = this.ownEquip();
      if (piece) this.pos = Number(getEquipmentCF(piece.iequipmentid)?.pos) || null;
    }
    // Strictly 0: null or undefined mean that no piece is meant at all, and then no plus sign
    // invites one.
    const isEmpty = uniqid === 0;
    this.showAddIcon(isEmpty);
    if (isEmpty) this.icon.picture = null;
    this.showEquipLevel(!isEmpty);
  }
  /** After `setItem`: which panel a tap on a piece opens (EquipPanelType). */
  setShowType(type: number | null): void {
    this.showType = type;
  }
  /**
   * Before `setItem`, since `drawEquip` reads it there. Null gives way to the player's own piece
   * again.
   */
  setIsOtherEquipInfo(record: TEquipmentDb | null): void {
    this.otherEquip = record;
  }
  /**
   * Before `setItem` too: it decides whether the class marks may come from the player's own
   * record.
   */
  setIsOthersItem(isOthers: boolean): void {
    this.isOthers = isOthers;
  }

  /** Marks of the class over the icon. */
  setEquipMask(record: TEquipmentDb | null, classLevel: number): void {
    // Made at first need and again after `clearOtherMask`. While the prefab isn't in the cache,
    // the cell does without marks, and the next call tries again.
    if (!this.overlay?.isValid) {
      const node = resmanager.prefabCache.has('item') ? resmanager.instantiate('item', 2) : null;
      this.overlay = node?.getComponent<equipitem>('equipitem') ?? null;
      if (!node || !this.overlay) return;
      node.scale = 1.12;
      this.nodeOtherMask.addChild(node);
    }
    // A real record fills the overlay; without one there is just the class to go by.
    if (record) this.overlay.updateItem(0, { equipdb: record, btrain: false, curPetID: 0, blackMask: false }, true);
    else this.overlay.setNotOwnData(classLevel);
    this.overlay.setClickEnable(false);
    this.overlay.hideEquipedIcon();
  }
  clearOtherMask(): void {
    this.overlay?.node.destroy();
    this.overlay = null;
  }

  // ---- stars, hearts, light, progress

  createPetStar(stars: number): void {
    // A cell that has shown no stars yet doesn't load a row for 0 of them. One that has a row
    // passes 0 on, so that old stars don't stay.
    if (!stars && !this.starRow) return;
    if (!this.starRow) {
      const node = resmanager.prefabCache.has('equipstar') ? resmanager.instantiate('equipstar', 2) : null;
      this.starRow = node?.getComponent<petstaritem>('petstaritem') ?? null;
      if (!node || !this.starRow) return;
      this.equipstarnode.addChild(node);
    }
    this.starRow.setStarLv(stars);
  }

  /** A beauty's favour, a heart for each level. */
  setHeartAmount(amount: number): void {
    // The negated comparison also turns away NaN and undefined, which `amount < 0` would let
    // through. From 3 hearts to 5, two are taken from the spares or made; from 5 to 2, three go
    // back to the spares.
    if (!(amount >= 0) || amount === this.hearts.length) return;
    while (this.hearts.length < amount) {
      const heart = this.spareHearts.pop() ?? this.createHeart();
      this.hearts.push(heart);
      this.nodeHeart.addChild(heart);
    }
    while (this.hearts.length > amount) {
      const heart = this.hearts.shift()!;
      heart.removeFromParent();
      this.spareHearts.push(heart);
    }
    // The number of children has changed, so the row is laid out anew.
    this.nodeHeart.getComponent(Layout)?.refresh();
  }
  private createHeart(): Node {
    // Drawn at a quarter of the picture's measure.
    const heart = new Node('heart').setSize(this.heartFrame.width / 4, this.heartFrame.height / 4);
    heart.addComponent(Sprite).picture = this.heartFrame;
    return heart;
  }

  /** Precious things glitter. */
  showLightEffect(config: TItemCF): void {
    const { iitemid: id, shitemtype: type, shquality } = config;
    const plain = [ITEMTYPE_GENERAL, ITEMTYPE_GENERALCHIP, ITEMTYPE_EQUIP, ITEMTYPE_EQUIPCHIP].includes(type);
    // Quality alone makes a thing shine unless it is a general, equipment or parts of either. The
    // VIP experience item and souls shine whatever their quality.
    const shines = (shquality >= proto.RED_LVL && !plain) || id === proto.ITEMID_USER_VIP_EXP || checkItemIsSoul(id);
    this.showLight(shines);
  }
  private showLight(visible: boolean): void {
    const place = (node: Node) => {
      node.scale = 0.85;
      this.node.addChild(node.setPosition(-5, 5));
    };
    this.showPart(LIGHT, place, visible);
  }

  /** How many of a general's keepsakes the player has, of those it takes to call him. */
  setGeneralChipProgress(): void {
    // Call it after `setItem`, from which it takes id and count.
    const config = getConfigStruct('mitemcfMap', this.fullId);
    const isChip = config?.shitemtype === ITEMTYPE_GENERALCHIP;
    const need = isChip ? this.chipsNeeded(config) : 0;
    const count = this.num ?? 0;
    if (config?.shitemtype === proto.ITEMTYPE_BEAUTY_SKIN_CHIP) this.countPieces(config);
    // Runs for other things as well, with `isChip` false, so that the bar of an earlier keepsake
    // is hidden.
    this.showPart(PROGRESS, this.placeProgress, isChip, (node) => {
      if (!isChip) return;
      // With 30 needed, 12 pick the second ground and fill `lackprogressbar` to 12 of 30; exactly
      // 30 are enough and switch to the first ground and `okprogressbar`.
      const isEnough = count >= need;
      const ground = node.getComponent(Sprite);
      if (ground) ground.picture = this.progressbgFrames[isEnough ? 0 : 1] ?? ground.picture;
      for (const [name, visible] of [
        ['okprogressbar', isEnough],
        ['lackprogressbar', !isEnough],
      ] as const) {
        const bar = node.getChild(name);
        if (!bar) continue;
        bar.active = visible;
        if (visible) bar.getComponent<progressbar>('progressbar')?.setMaxAndCurrent(need, count, false);
      }
    });
  }
  /** Pieces of a dress that she still lacks. */
  private countPieces({ icomposeid: dress }: TItemCF): void {
    // Once the player owns the dress, or if no recipe is known, the plain count stays.
    const need = getComposeItemCF(dress)?.vusegoods[0]?.inums;
    if (need && !isSkinOwn(dress)) this.setNumCurrentAndMax(this.num ?? 0, need);
  }
  /**
   * A field with an arrow function, so that it keeps `this` when handed to `showPart`.
   */
  private readonly placeProgress = (node: Node): void => void this.node.addChild(node.setPosition(0, -62));
  /**
   * Subtype 1 takes the amount from the first ingredient of its recipe, the others from the
   * general's row. An unknown need is 0, which counts as met.
   */
  private chipsNeeded(config: TItemCF): number {
    if (config.shsubitemtype === 1) return getComposeItemCF(config.icomposeid)?.vusegoods[0]?.inums ?? 0;
    return getNumberValue('petbase', getBasePetId(this.id), 'chip_need') || 0;
  }
  /**
   * Switches the bar without working out its numbers again.
   */
  setProgressVisible(visible: boolean): void {
    this.showPart(PROGRESS, this.placeProgress, visible);
  }

  setDiscountStr(text?: string | false | null): void {
    const place = (node: Node) => this.node.addChild(node.setPosition(-24, 26), 100);
    this.showPart('item/itemdiscountnode', place, Boolean(text), (node) => {
      const label = node.getChild('discountlab')?.getComponent(Label);
      if (label && text) label.text = text;
    });
  }

  /** The crest of a rare general over the frame. */
  createPetEffectNode(): void {
    const place = (node: Node) => this.petEffectRoot.addChild(node.setPosition(0, 0));
    // The grade comes from the id, so `setItem` must have run before.
    this.withPart('item/itempeteffect', place, (node) => node.getComponent<itempeteffect>('itempeteffect')?.setGrade(this.id));
  }

  // ---- counters and texts

  /** What is left of a most: 0 of them lies in the shade. */
  setNumLabel(visible: boolean, current = 0, max = 0): void {
    this.labelbg.active = visible;
    if (!visible) return;
    // A negative rest is written as 0: -1 of 5 reads `0/5` and is shaded. Hiding the label returns
    // earlier and leaves the shade as it is.
    this.numLabel.text = `${Math.max(0, current)}/${max}`;
    this.showShadeLayer(current <= 0);
  }
  /**
   * Shares its label with `setNumLabel`, so the later call wins; the shade isn't touched.
   */
  setLayerUnlockLabel(visible: boolean, text = ''): void {
    this.labelbg.active = visible;
    this.numLabel.text = text;
  }
  /** Coloured, it is red while there are too few. */
  setNumCurrentAndMax(current: number, max: number, coloured = false): void {
    // Takes the place of the count in the same label. Uncoloured, it leaves the label hidden if it
    // was; coloured, it shows it, red for `12/30` and white from `30/30` on.
    this.numlab.text = `${current}/${max}`;
    if (!coloured) return;
    this.numlab.node.active = true;
    this.numlab.node.color = current < max ? '#FF0000' : '#FFFFFF';
  }
  /**
   * Changes the text alone. The stored count remains, and `setGeneralChipProgress` goes on
   * reckoning with it.
   */
  setItemNum(text: string | number): void {
    this.numlab.text = String(text);
  }
  setItemName(text: string): void {
    this.namelab.text = text;
  }
  /**
   * Holds until the next `setItem` of a known thing, which colours the name by quality.
   */
  setNamelabColor(hexText: string): void {
    this.namelab.node.color = hexToColor(hexText);
  }

  // ---- icon and frame by name

  setPetHeadIcon(number: number): void {
    const name = `role_head_${number}`;
    const picture = resmanager.picture('pethead', name);
    if (picture) this.icon.picture = picture;
    else reporter.error(`there is no picture ${name}`);
  }
  setAttributeIcon(element: number): void {
    this.attributeicon.picture = resmanager.elementPicture(element);
    this.attributeicon.node.active = true;
  }
  setBgClassLv(level: number): void {
    this.draw(this.bg, 'frame', `frame_${level}`);
  }
  setEquipLevel(level: number | string): void {
    this.equiplvlab.text = String(level);
  }
  /**
   * Just stores the level for `showDetail` and `getQualityLv`; nothing is redrawn, and the next
   * `setItem` replaces it.
   */
  setQualityLv(level: number): void {
    this.qualityLv = level;
  }
  /** Room for a cell of `size` units; it keeps its own measure and is scaled. */
  setSize(size: number | { width: number }): void {
    // A size of 78 gives a scale of 0.75, as the cell is drawn at 104.
    this.node.scale = (typeof size === 'number' ? size : size.width) / SIDE;
  }
  setOpacity(opacity: number): void {
    this.icon.node.opacity = opacity;
  }

  // ---- marks

  showTag(visible: boolean): void {
    this.cornerTag.node.active = visible;
  }
  showAddIcon(visible: boolean): void {
    this.equipaddicon.active = visible;
  }
  showItemName(visible: boolean): void {
    this.namelab.node.active = visible;
  }
  showAttributeIcon(visible: boolean): void {
    this.attributeicon.node.active = visible;
  }
  showEquipLevel(visible: boolean): void {
    this.equiplvlab.node.active = visible;
  }
  showEquipNode(visible: boolean): void {
    this.equipnode.active = visible;
  }
  setEquipped(visible: boolean): void {
    this.hasEquipped.active = visible;
  }
  showLock(visible: boolean): void {
    this.lock.active = visible;
  }
  showLocked(visible: boolean): void {
    this.sprLocked.active = visible;
  }
  showGrayLayer(visible: boolean): void {
    this.grayLayer.active = visible;
  }
  showShadeLayer(visible: boolean): void {
    this.shadeLayer.active = visible;
  }
  setNameBg(visible: boolean): void {
    this.nodeNameBg.active = visible;
  }
  showChangeSpr(visible: boolean): void {
    showNode(this.change, visible);
  }

  private showSelection(name: string, visible: boolean): void {
    // Hiding a mark of a part that was never made would make it for nothing, and `setItem` hides
    // two of them each time.
    if (!visible && !this.hasPart(SELECTION)) return;
    const place = (node: Node) => this.selectEffectRoot.addChild(node.setPosition(0, 0));
    this.withPart(SELECTION, place, (node) => showNode(node.getChild(name) ?? undefined, visible));
  }
  showEffect(visible: boolean): void {
    this.showSelection('clickeff', visible);
  }
  showBlueSquare(visible: boolean): void {
    this.showSelection('blueSquare', visible);
  }
  setIconCheckBox(visible: boolean): void {
    this.showSelection('iconCheckBox', visible);
  }
  showSelectStatusNode(visible: boolean): void {
    this.showSelection('selectstatusnode', visible);
  }
  showSelectStatusNode2(visible: boolean): void {
    this.showSelection('selectstatusnode2', visible);
  }
  replaceclickEffSpriteFrame(picture: Picture | null): void {
    // Does nothing before the selection part exists. As it exists from here on, there is no place
    // to give it, hence the empty function.
    if (!picture || !this.hasPart(SELECTION)) return;
    this.withPart(
      SELECTION,
      () => {},
      (node) => {
        const sprite = node.getChild('clickeff')?.getComponent(Sprite);
        if (sprite) sprite.picture = picture;
      },
    );
  }

  /** A glow over a splendid piece. */
  showEquipEffect(visible: boolean): void {
    // The old glow goes first, so that repeated calls don't pile them up.
    this.nodeEquipEffect.destroyAllChildren();
    const node = visible ? resmanager.instantiate('equipeffect', 5) : null;
    if (node) this.nodeEquipEffect.addChild(node);
  }

  // ---- touch

  protected override get answers(): boolean {
    // Besides the inherited reasons, a cell takes touches when it may tell details and has a known
    // thing to tell about.
    return super.answers || (this.canClickShowDetail && this.type !== null);
  }
  protected override onTouchStart(event: TouchEvent): void {
    super.onTouchStart(event);
    // Cleared here and not at the end of a touch, because `onTouchEnd` still needs the count to
    // tell a long press from a tap.
    this.pressCount = 0;
    if (this.bLongEnable) this.schedule(this.countPress, 1);
  }
  private readonly countPress = (): void => {
    // The first tick passes, the second opens the panel. Unscheduling at once keeps it from
    // opening again while the finger stays down.
    if (++this.pressCount < LONG_PRESS_SECONDS) return;
    this.unschedule(this.countPress);
    if (!this.previewPacket()) this.showDetail();
  };
  protected override onTouchCancel(): void {
    super.onTouchCancel();
    this.unschedule(this.countPress);
  }
  protected override onTouchEnd(event: TouchEvent): void {
    super.onTouchEnd(event);
    this.unschedule(this.countPress);
    // The long press has already opened its panel, so letting go must not count as a tap too.
    if (this.bLongEnable && this.pressCount >= LONG_PRESS_SECONDS) return;
    const looksInside = this.canClickShowDetail && this.previewPacket();
    // An owner's callback takes the place of the details but not of a packet's preview: after that
    // one the callback still runs.
    if (!looksInside && this.canClickShowDetail && !this.callback) this.showDetail();
    this.callBack();
  }

  /** Shows what is in a packet; false for anything else. */
  private previewPacket(): boolean {
    // Packets of the closed subtypes and those in the bag answer false, so the caller goes on to
    // the details or the callback.
    const config = getConfigStruct('mitemcfMap', this.id);
    const closed: number[] = [proto.ITEMSUBTYPE_COMBRAND, proto.ITEMSUBTYPE_MULITSELECT_ONE_NO_SHOW];
    if (config?.shitemtype !== ITEMTYPE_PACKET || closed.includes(config.shsubitemtype) || this.itemData?.isInBag) return false;
    const data = { dataType: commonAwardDataType.packetItemData };
    commpanelmanager.showCommonAwardPanel(getCanvas(), CommAwardType.Preview, this.id, { data });
    return true;
  }

  private showDetail(): void {
    if (this.type === null) return;
    if (this.type !== ITEMTYPE_EQUIP) {
      // Puts the quality back behind the id: 1234 with quality 5 becomes 123405.
      const id = this.qualityLv === null ? this.id : this.id * 100 + this.qualityLv;
      commpanelmanager.showCommonItemInfoPanel(getCanvas(), id, { acquire: this.bAcquireWayPanel });
      return;
    }
    const piece = this.ownEquip();
    // A piece the player holds is named by its unique id; for one he doesn't hold, the same field
    // carries the id from the tables.
    const info = piece
      ? {
          equipuid: piece.iuniqid,
          petid: piece.igeneralinsid,
          type: this.showType ?? EquipPanelType.EquipOwnButNotEquiped,
        }
      : { equipuid: this.id };
    commpanelmanager.showCommonEquipInfoPanel(getCanvas(), info);
  }

  /** The panel that a tap opens also tells where to get the thing. */
  setShowAcquireWayPanelWhenClicked(show: boolean): void {
    this.bAcquireWayPanel = show;
    // Makes the cell touchable as well; passing false later doesn't take that back.
    if (show) this.enable = true;
  }

  // ---- answers

  getEquipuid(): number | null {
    return this.equipuid;
  }
  getEquipPos(): number | null {
    return this.pos;
  }
  isEquipped(): boolean {
    return this.hasEquipped.active;
  }
  getClassLv(): number {
    return this.classLv;
  }
  getQualityLv(): number | null {
    return this.qualityLv;
  }
  getStarNode(): Node {
    return this.equipstarnode;
  }
}

/** Faces of new players, from 1. */
export const roleNames = ['male1', 'female1', 'male2', 'female2', 'male3', 'female3'] as const;

/** An award in a cell; a piece of equipment that the player already holds shows as that very piece. */
export function showAward(cell: item, { iawardid: id, iawardnums: count, itargetid: target }: proto.TCommAward): void {
  if (getItemIDType(id) !== ITEMTYPE_EQUIP) return cell.setItem(id, count);
  // A held piece has an award id above 40,000,000 and its own unique id as target. For id 40001305
  // with target 77, the cell looks up piece 77 and shows item 40001.
  const isHeld = id > 40_000_000 && target !== id;
  if (isHeld) cell.setequipuid(target);
  cell.setItem(isHeld ? Math.floor(id / 1000) : id, count);
  // After `setItem`, which forgets the panel choice.
  cell.setShowType(EquipPanelType.EquipExhibition);
}

/** Things as tables, replies and packets tell them. */
type Thing =
  | { readonly id: number; readonly num: number }
  | { readonly iitemid: number; readonly iitemnum: number }
  | { readonly iawardid: number; readonly iawardnums: number }
  | readonly [id: number, count?: number];

/**
 * Tells the shapes apart by their fields. An array has none of these and is already in the form
 * wanted.
 */
const entryOf = (thing: Thing): readonly [id: number, count?: number] => {
  if ('iitemid' in thing) return [thing.iitemid, thing.iitemnum];
  if ('iawardid' in thing) return [thing.iawardid, thing.iawardnums];
  return 'id' in thing ? [thing.id, thing.num] : thing;
};

/** In place of the cells of a row that once had too few: as many as it needed, in the same room. */
const crowds = new WeakMap<readonly item[], item[]>();
/** Between cells that have to stand close. */
const CLOSE = 2;
/** The largest count that small cells write out. */
const LONGEST = 9999;

/**
 * Needs at least one cell, and finds an earlier crowd by the very array: the same row passed as a
 * new array would get a second crowd beside the first.
 */
function crowdOf(cells: readonly item[], count: number): readonly item[] {
  const crowd = crowds.get(cells) ?? [];
  crowds.set(cells, crowd);
  const [first, last] = [cells[0].node, cells.at(-1)!.node];
  const parent = first.parent!;
  // A crowd grows but doesn't shrink; `fillCells` hides what is too many. Each new cell goes in
  // right behind those before it, so that the order of children is the order of things.
  while (crowd.length < count) {
    const cell = createItemIcon();
    cell.setBgVisible(true);
    parent.insertChild(cell.node, parent.children.indexOf(last) + crowd.length + 1);
    crowd.push(cell);
  }
  const side = SIDE * first.scale;
  // Where a layout places the cells, it knows how far apart they stand, and but one line.
  const spaceX = parent.getComponent(Layout)?.rules.spaceX;
  const gap = spaceX ?? CLOSE;
  // Without a layout, from the left edge of the first cell to the right edge of the last: four
  // cells of 104, 110 apart, give 330 + 104 = 434. With one, it is reckoned from cell size and
  // spacing.
  const room = spaceX === undefined ? last.x - first.x + side : cells.length * (side + gap) - gap;
  // The side of a cell is bounded by the height shared among the lines and the width shared within
  // one. For 12 things in a room of 434 with a gap of 2, one line allows about 34 and two allow
  // 51, so there are two lines of six.
  const sizeIn = (lines: number) => Math.min((side + gap) / lines, (room + gap) / Math.ceil(count / lines)) - gap;
  const lines = spaceX === undefined && sizeIn(2) > sizeIn(1) ? 2 : 1;
  const step = sizeIn(lines) + gap;
  const perLine = Math.ceil(count / lines);
  for (const [i, { node }] of crowd.entries()) {
    const line = Math.floor(i / perLine);
    node.scale = (step - gap) / SIDE;
    // The half difference of sizes keeps the left edge of the row where it was. Two lines stand
    // half a step above and below the old middle.
    node.setPosition(first.x + (step - gap - side) / 2 + step * (i % perLine), first.y + ((lines - 1) / 2 - line) * step);
  }
  return crowd;
}
/** What stands too close for a finger, in full size. */
function showAll(things: readonly (Thing | undefined)[]): void {
  // Gaps in the list and things with id 0 are left out; a thing without a count is shown as 1.
  const awards = things.flatMap((thing) => {
    const [id, count = 1] = thing ? entryOf(thing) : [];
    return id ? makeCommAward(id, count) : [];
  });
  const data = { dataType: commonAwardDataType.pveBoxData, isBox: true };
  commpanelmanager.showCommonAwardPanel(getCanvas(), CommAwardType.Preview, null, { awards, data });
}

/**
 * Lays things into the cells of a row, one in each, and answers the cells; one without a thing isn't there. If there are more
 * things than cells, more and smaller ones share the room.
 */
export function fillCells(cells: readonly item[], things: readonly (Thing | undefined)[]): readonly item[] {
  const isCrowded = things.length > cells.length;
  const filled = isCrowded ? crowdOf(cells, things.length) : cells;
  // Measures the distance of two neighbours as `crowdOf` has placed them, brought to the scale of
  // `fingerStep`. More things than cells means at least two, so the second one exists.
  const isTight = isCrowded && (filled[1].node.x - filled[0].node.x) * growthOf(cells[0].node.parent!) < fingerStep();
  // Hides whichever set isn't in use: the row's own cells when crowded, an earlier crowd when the
  // things fit again.
  for (const { node } of (isCrowded ? cells : crowds.get(cells)) ?? []) node.active = false;
  for (const [i, cell] of filled.entries()) {
    const thing = things[i];
    cell.node.active = thing !== undefined;
    if (!thing) continue;
    const [id, count = null] = entryOf(thing);
    cell.setItem(id, count);
    if (!isCrowded) continue;
    // The first of the row's own cells speaks for the crowd, whose cells were made here and know
    // nothing of the owner's wishes.
    const tells = cells[0].canClickShowDetail;
    cell.setCanClickShowDetail(tells && !isTight);
    // Where cells are too close to hit one, a tap on any of the crowd shows the whole list;
    // otherwise a callback from an earlier, tighter filling is taken away.
    cell.setCallBack(null, tells && isTight ? () => showAll(things) : null);
    // After `setItem`, which writes the count in full.
    if (isTight && count !== null) cell.setItemNum(numbertoChange(count, LONGEST));
  }
  // The same sizes again would leave the cells where `crowdOf` has put them.
  if (isCrowded) cells[0].node.parent!.getComponent(Layout)?.refresh();
  return filled;
}
