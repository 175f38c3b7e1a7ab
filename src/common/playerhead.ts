/*
 * Draws a player's head from a picture number, a level and a frame, whichever kind of record
 * brings them. The createBy methods pick these three values out and pass them through `create` to
 * `setCreateRoleImage`, which resets the head, lets `setItem` choose the picture by item type and
 * then draws the frame. Lists come in through `updateItem` instead. Since heads are reused, each
 * drawing first undoes marks of the last one, and callers set their own marks afterwards. A tap
 * runs the callback if there is one, and otherwise may show the item's details.
 */
import { getConfigStruct, getNumberValue } from '../data/configdata';
import { petType } from '../data/constants';
import {
  getBeautyPicUrl,
  getGeneralDb,
  getItemPicUrl,
  getLoginDataOut,
  getProfileDb,
  getRolePicUrl,
  isOwnZoneIdUin,
} from '../data/datamanager';
import { postEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import { type Node, type Picture, type RichText, reporter, type Sprite, type TouchEvent } from '../engine';
import type {
  TCaveSpringInfo,
  TCaveSpringMatchInfo,
  TFlyingKitePlayer,
  THotDataInfo,
  TPkTournamentPlayer,
  TPositionInfo,
  TScoreRankPlayer,
} from '../proto';
import * as proto from '../proto';
import { commpanelmanager } from '../shell/commpanelmanager';
import { getCanvas } from '../shell/navigation';
import { type CellOptions, iconcell } from './iconcell';
import { roleNames } from './item';

/** The frame of those who have chosen none. */
const PLAIN_FRAME = 70001;
/** Heads of generals in a costume have the general's number and one digit more. */
const COSTUMES = [200_000, 300_000] as const;

/** Texts by their number, as friends, rankings and chat lines bring them. */
type Texts = { readonly [key: number]: string };
/**
 * Records bring numbers and chat or hot data bring texts, and either may be missing. Whoever uses
 * such a value converts it with Number first.
 */
type Num = number | string | null | undefined;
type Ranked = TScoreRankPlayer | TPkTournamentPlayer | TCaveSpringMatchInfo;
/**
 * `createByServerData` tells these apart by `$typeName`; a type added here needs a case there too,
 * or its heads are only reported as errors.
 */
type HeadRecord = Ranked | TCaveSpringInfo | TFlyingKitePlayer | THotDataInfo | TPositionInfo;

export interface HeadEntry extends CellOptions {
  itemid: number;
}

/** A player's face in the frame of his choice, with his level. Who owns it decides what a tap does. */
export class playerhead extends iconcell {
  sprFrame!: Sprite;
  richnumlab!: RichText;
  specialbg!: Sprite;
  clickeff!: Sprite;
  lineLight!: Node;
  nodeDecorate!: Node;
  nodeRedPoint!: Node;

  /**
   * The item type of what is shown, or null when the configuration doesn't know the number;
   * without a type a tap shows no details.
   */
  private type: number | null = null;
  /** The player's own looks, while the head shows them. */
  private myself = '';

  // ---- from what the server tells of a player

  createByServerData(record: HeadRecord): void {
    // An unknown type is reported and leaves the head as it was.
    switch (record.$typeName) {
      case 'Google.SORP.TScoreRankPlayer':
      case 'Google.SORP.TPkTournamentPlayer':
      case 'Google.SORP.TCaveSpringMatchInfo':
        return this.createByScoreRank(record);
      case 'Google.SORP.TFlyingKitePlayer':
        return this.createByFlykiteRank(record);
      case 'Google.SORP.TCaveSpringInfo':
        return this.createByCaveSpring(record);
      case 'Google.SORP.THotDataInfo':
        return this.createByHotDataRank(record);
      case 'Google.SORP.TPositionInfo':
        return this.createByPositionInfoRank(record);
    }
    reporter.error('error, data type wrong!! executing  playerhead:createByServerData ', record);
  }
  /** Called as often as one likes: it draws only what has changed. */
  createMyself(): void {
    const profile = getProfileDb();
    const looks = [profile?.iheadpic, profile?.shlvl, getLoginDataOut('iheadframe')] as const;
    // With no data at all the joined text is ',,', which still differs from the initial empty
    // string, so the first call always draws.
    if (this.myself === looks.join()) return;
    this.create(...looks);
    // This has to come after `create`, which empties `myself` on its way through
    // `setCreateRoleImage`. Set earlier, it would be lost and each call would draw again.
    this.myself = looks.join();
    this.showLineLight(true);
    this.setBgVisible(true);
  }
  createByHotData(texts: Texts): void {
    this.create(texts[proto.HOT_DATA_ALL_HEAD_PIC], texts[proto.HOT_DATA_LVL], texts[proto.HOT_DATA_HEAD_FRAME]);
  }
  createByHotDataRank(record: THotDataInfo): void {
    this.createByHotData(record.mhotdata);
  }
  createByMsgCont(texts: Texts): void {
    this.create(texts[proto.CHAT_HEAD], texts[proto.CHAT_LVL], texts[proto.CHAT_HEAD_FRAME]);
  }
  /** Among others in a ranking the player finds himself by a frame that moves. */
  createByScoreRank(record: Ranked): void {
    this.create(record.ivisualid, record.shlvl, record.iheadframe);
    // `create` switches the moving frame off, so it can be switched on only afterwards. Records
    // without a `suid` are never taken for the player's own.
    this.showFramEffect('suid' in record && isOwnZoneIdUin(record.izoneid, record.suid));
  }
  createByCaveSpring(record: TCaveSpringInfo): void {
    this.create(record.ivisualid, record.ilv, record.iheadframe);
  }
  createByFlykiteRank(record: TFlyingKitePlayer): void {
    // Here a general is the face, and his quality stands where other records have the level.
    this.create(record.igeneralid, record.shqualitylvl, record.iheadframe);
  }
  createByPositionInfoRank(record: TPositionInfo): void {
    this.create(record.iheadpic, record.shlevel, record.iheadframe);
  }
  private create(picture: Num, level: Num, frame: Num): void {
    this.setCreateRoleImage(picture, level, frame);
    this.moveNumToLeft();
    // A head used before for the player himself in a ranking would otherwise keep its moving
    // frame.
    this.showFramEffect(false);
  }

  // ---- what it shows

  setCreateRoleImage(picture: Num, level?: Num, frame?: Num): void {
    // Whatever is drawn now, the head no longer counts as showing the player's own looks; the next
    // `createMyself` draws in full.
    this.myself = '';
    this.setCanClickShowDetail(false);
    this.setItem(picture, level);
    this.setframe(frame);
    if (Number(level)) this.moveNumToLeft();
    // The lowest picture numbers are roles, counted from 1: picture 1 is the first name in the
    // list. This comes after `setItem`, which would otherwise draw over the role's head or clear
    // it.
    const role = roleNames[Number(picture) - 1];
    if (role) this.drawHead('rolehead', role);
  }

  /**
   * Takes any item number, not just a general's. A number between the two bounds of `COSTUMES` is
   * split: 200012 is general 20001 in costume 2. All other numbers are used as they are, with
   * costume 0.
   */
  setItem(picture: Num, count?: Num): void {
    const value = Number(picture) || 0;
    const inCostume = value > COSTUMES[0] && value < COSTUMES[1];
    this.id = inCostume ? Math.floor(value / 10) : value;
    const variant = inCostume ? value % 10 : 0;
    // Count and selection are set before the configuration is looked up, so they are right for an
    // unknown number too.
    this.showCount(count);
    this.showEffect(false);
    const config = getConfigStruct('mitemcfMap', this.id);
    this.type = config?.shitemtype ?? null;
    if (!config) {
      // Nobody has the face of whoever was here before.
      this.icon.picture = null;
      return;
    }
    switch (this.type) {
      case proto.ITEMTYPE_GENERAL:
      case proto.ITEMTYPE_GENERALCHIP: {
        // The costume chooses the atlas, while the picture's address comes from the general's own
        // number.
        const atlas = this.atlasOf(variant);
        this.drawHead('pethead', getRolePicUrl(this.id, petType.petHead), atlas);
        if (variant) this.updatePetStar10Effect(this.id, atlas);
        return;
      }
      case proto.ITEMTYPE_BEAUTY:
        return this.drawHead('beautyhead', getBeautyPicUrl(this.id, petType.petHead));
      default:
        this.drawThing('items', getItemPicUrl(this.id));
    }
  }
  /** The costumes of heads are counted from 1; a purple general has two. */
  private atlasOf(variant: number): number {
    // Costumes 4 to 9 can come out of the split but have no atlas; they are reported and drawn
    // from the first one.
    if (variant > 3) {
      reporter.error('something error here~~~', `head ${this.id}, costume ${variant}`);
      return 0;
    }
    const most = getNumberValue('petbase', this.id, 'quality') === 4 ? 1 : 2;
    // Costumes 0 and 1 both give atlas 0, 2 gives 1 and 3 gives 2. At quality 4 the highest is 1,
    // so costume 3 gives 1 as well.
    return Math.min(Math.max(0, variant - 1), most);
  }

  /**
   * A number that is missing or not in the configuration gives the plain frame, so a head is never
   * left with the frame of its last owner.
   */
  setframe(frame?: Num): void {
    // Any picture but a frame's would cover the face.
    const worn = getConfigStruct('mitemcfMap', frame) ? Number(frame) : PLAIN_FRAME;
    this.draw(this.sprFrame, 'items', getItemPicUrl(worn));
  }
  setFrameVisible(visible: boolean): void {
    this.sprFrame.node.active = visible;
    // The moving effect goes with the frame, but showing the frame again does not bring it back.
    if (!visible) this.showFramEffect(false);
  }

  /** Lists drive their heads through this. */
  updateItem(index: number, data: HeadEntry | null | undefined): void {
    // The index is kept even for an empty entry, which otherwise leaves the head as it is.
    this.index = index;
    if (!data) return;
    // Comes first because it resets the selection and the detail tap; the entry's own wishes below
    // would be undone if they were applied before it.
    this.setCreateRoleImage(data.itemid);
    this.setCallBack(data.clickCallback?.target, data.clickCallback?.callback);
    // Tested by type so that an explicit false is passed on as well; without a value the tap stays
    // off, as set just above.
    if (typeof data.canClickShowDetail === 'boolean') this.setCanClickShowDetail(data.canClickShowDetail);
    // Colour, background and selection picture change only when the entry names them, so a reused
    // head keeps earlier ones. The square background and the red point are set every time.
    if (data.bgAndIconColor) this.setBgAndIconColor(data.bgAndIconColor);
    if (data.isShowBg !== undefined) this.setBgVisible(data.isShowBg);
    this.showEffect(Boolean(data.itemIsSelected));
    if (data.replaceSelectSprite) this.replaceclickEffSpriteFrame(data.replaceSelectSprite);
    this.squbg.active = Boolean(data.showSquBg);
    this.showRedPoint(Boolean(data.redPoint));
  }

  // ---- marks

  showNum(visible: boolean): void {
    this.numlab.node.active = visible;
  }
  showRichNumLab(visible: boolean): void {
    this.richnumlab.node.active = visible;
  }
  /** Coloured, what is too little is red. */
  setNumCurrentAndMax(current: number, max: number, coloured = false): void {
    // With colours, 3 of 5 appears in the rich label with a red 3, and 5 of 5 in the plain one.
    // Just one of the two labels is visible then. Without colours only the plain text is written,
    // and neither label is shown or hidden.
    const lacks = coloured && current < max;
    if (coloured) {
      this.showRichNumLab(lacks);
      this.showNum(!lacks);
    }
    if (lacks)
      this.richnumlab.text = `<outline width=2><color=#FF0000>${current}</color><color=#FFFFFF>/${max}</color></outline>`;
    else this.numlab.text = `${current}/${max}`;
  }
  showEffect(visible: boolean): void {
    this.clickeff.node.active = visible;
  }
  replaceclickEffSpriteFrame(picture: Picture): void {
    this.clickeff.picture = picture;
  }
  showLineLight(visible: boolean): void {
    this.lineLight.active = visible;
  }
  showSpecialBg(visible: boolean): void {
    this.specialbg.node.active = visible;
  }
  setSpecialFrame(level: number): void {
    // Level 6 takes goldframe_1 and level 7 goldframe_2; everything above shares one picture.
    this.draw(this.specialbg, 'frame', level > 7 ? 'highequipbg' : `goldframe_${level - 5}`);
  }
  protected override get redPointPlace() {
    return { parent: this.nodeRedPoint, x: 0, y: 0 };
  }

  /** The shine of a golden general at his tenth star; `general` may also be one of the player's own. */
  updatePetStar10Effect(general: number, variant: number): void {
    // The configuration goes by the general's kind, so the number of one of the player's own is
    // first turned into its `iid`. A number not found among them is taken to be the kind already.
    const id = getGeneralDb(general)?.iid ?? general;
    this.showStar10Effect(variant === 3 && getNumberValue('petbase', id, 'quality') === proto.GENERAL_GOLD_LVL);
  }
  showStar10Effect(visible: boolean): void {
    this.showPart('effect/scene/avatar', (node) => this.nodeDecorate.addChild(node.setPosition(0, 0)), visible);
  }

  // ---- touch

  /** A tap opens the card of this player; where the server names nobody, there is none. */
  setPlayer(zoneID = 0, uin = ''): void {
    const open = () => postEvent(userEvent.clickedHeadImage, { zoneID, uin });
    // Zone 0 or an empty uin clears the callback, so a reused head does not open the card of the
    // player it showed before.
    this.setCallBack(this, zoneID && uin ? open : null);
  }
  /**
   * Details are the fallback: they need permission, a known item and no callback.
   */
  private get tells(): boolean {
    return this.canClickShowDetail && this.type !== null && !this.callback;
  }
  /**
   * A head without a callback must still take touches when it has details to show.
   */
  protected override get answers(): boolean {
    return super.answers || this.tells;
  }
  protected override onTouchEnd(event: TouchEvent): void {
    super.onTouchEnd(event);
    // `tells` is true only without a callback, so a tap never opens the details and runs a
    // callback as well.
    if (this.tells) this.showDetail();
    this.callBack();
  }
  /**
   * Equipment and its chips have a panel of their own, and everything else goes to the item panel.
   * The number passed on is the one left after the split in `setItem`, so a head in costume leads
   * to the general himself.
   */
  private showDetail(): void {
    const canvas = getCanvas();
    if (this.type === proto.ITEMTYPE_EQUIP || this.type === proto.ITEMTYPE_EQUIPCHIP)
      commpanelmanager.showCommonEquipInfoPanel(canvas, { equipuid: this.id });
    else commpanelmanager.showCommonItemInfoPanel(canvas, this.id, { acquire: this.bAcquireWayPanel });
  }
}
