import { getCommConfInt, getTips } from '../../data/configdata';
import { PET_TRAIN_TabType, PetSearchType } from '../../data/constants';
import { getCurrentLv, getGeneralDb, mirror } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import {
  type ClickEvent,
  Component,
  call,
  fadeIn,
  fadeOut,
  hide,
  holdWhile,
  moveTo,
  type Node,
  sequence,
  stage,
  type Toggle,
  together,
} from '../../engine';
import { COMMCONF_GENERAL_STAR_OPEN_LV, GENERAL_GOLD_LVL } from '../../proto';
import { hasPrefab } from '../../resources';
import { CommSkipScene, getSceneSkipIsOpen } from '../../shell/gates';
import { getCurrentSceneScript } from '../../shell/navigation';
import { resmanager } from '../../shell/resmanager';
import { showToast } from '../../shell/toasts';
import type { petabilityequip } from '../detail/petabilityequip';
import type { petupgradelv } from './petupgradelv';

/** A page of the board, as it is told about the general. */
interface Page extends Component {
  showPanel(insId: number): void;
}
const { Tab_Lv, Tab_Class, Tab_Star, Tab_Equip, Tab_ALL } = PET_TRAIN_TabType;
const [EQUIPMENT, TALENTS] = [12, 521];
const EQUIPMENT_PAGE = 'petmainscene/petabilityequip';
/** Where the board rests, and where it waits beside the screen. */
const [HERE, AWAY] = [-4, -640];
const SLIDE = 0.15;
const FADE = 0.3;
/** Seconds that it waits for its pictures at most, or its numbers would come first. */
const PATIENCE = 2;

const isAwakeningOpen = (): boolean => getCurrentLv() >= getCommConfInt(COMMCONF_GENERAL_STAR_OPEN_LV);

/** The board on which a general is trained: his level, his stars, his awakening and what he wears, each on a page. */
export class pettrainpanel extends Component {
  toggles!: Toggle[];
  /** By tab; what he wears comes into the last one when it is first wanted. */
  pages!: Node[];
  upequiplocknode!: Node;
  /** Opens the talents. They belong to the player, not to one general, but he looks for them here. */
  pettalentbtn!: Node;

  /** It has come to rest on the stage. */
  onArrived?: () => void;

  tabtype = -1;
  private petuid = 0;
  private moving = false;
  private equipment: petabilityequip | null = null;
  private loading = false;
  /** Heights of the toggles, from the topmost. */
  private places: readonly number[] = [];

  override onLoad(): void {
    this.places = this.toggles.map(({ node }) => node.y);
  }

  // ---- coming and going

  show(insId: number, tab: number = Tab_Lv): void {
    this.tabtype = -1;
    this.setGeneral(insId);
    for (const page of this.pages) page.active = false;
    this.node.active = true;
    this.switchTab(tab);
    this.arrange();
    this.node.stopAllActions();
    this.moving = true;
    this.node.opacity = 0;
    const rest = () => {
      this.node.x = HERE;
      this.moving = false;
      this.onArrived?.();
    };
    const painted = holdWhile(stage.awaitPictures(PATIENCE));
    this.node.runAction(sequence(painted, together(fadeIn(SLIDE), moveTo(SLIDE, HERE, 0)), call(rest)));
  }
  /** Slides out, or with `fadeOnly` stays where it is, unseen. */
  hide(fadeOnly = false): void {
    if (!this.node.active) return;
    this.node.stopAllActions();
    this.moving = !fadeOnly;
    if (fadeOnly) return void this.node.runAction(fadeOut(FADE));
    const rest = () => {
      this.moving = false;
    };
    this.node.runAction(sequence(together(fadeOut(SLIDE), moveTo(SLIDE, AWAY, 0)), call(rest), hide()));
  }
  /** Shows the panel again after it was only faded out. */
  _show(): void {
    this.node.active = true;
    this.moving = false;
    this.node.stopAllActions();
    // It may have been on its way.
    this.node.x = HERE;
    this.node.runAction(fadeIn(SLIDE));
  }
  isMoving(): boolean {
    return this.moving;
  }

  // ---- whom it is about

  private setGeneral(insId: number): void {
    this.petuid = insId;
    // Material lists leave this general out, and red points are worked out for him.
    mirror.petmainpetuid = insId;
  }
  /** Another general has come onto the stage. */
  notifyPetChange(insId: number): void {
    const before = getGeneralDb(this.petuid)?.shqualitylvl;
    this.setGeneral(insId);
    if (this.tabtype < 0) return;
    const changed = before !== getGeneralDb(insId)?.shqualitylvl;
    const tab = changed || !this.isOpen(this.tabtype) ? Tab_Lv : this.tabtype;
    // So that the page is filled anew.
    this.tabtype = Tab_ALL;
    this.arrange();
    this.switchTab(tab);
  }

  // ---- tabs

  private isOpen(tab: number, tell = false): boolean {
    if (tab === Tab_Class) return (getGeneralDb(this.petuid)?.shqualitylvl ?? 0) >= GENERAL_GOLD_LVL;
    if (tab === Tab_Equip) return getSceneSkipIsOpen(EQUIPMENT, tell);
    if (tab !== Tab_Star || isAwakeningOpen()) return true;
    if (tell) showToast(getTips('limitlvopen', getCommConfInt(COMMCONF_GENERAL_STAR_OPEN_LV)));
    return false;
  }
  /** Only gold can have stars, and the awakening comes later; without them the other toggles move up. */
  private arrange(): void {
    this.toggles[Tab_Class].node.active = this.isOpen(Tab_Class);
    this.toggles[Tab_Star].node.active = isAwakeningOpen();
    for (const [i, { node }] of this.toggles.filter(({ node }) => node.active).entries()) node.y = this.places[i] ?? node.y;
    this.upequiplocknode.active = !this.isOpen(Tab_Equip);
    this.pettalentbtn.active = getSceneSkipIsOpen(TALENTS);
    postEvent(userEvent.pulse);
  }
  switchTab(wanted: number): void {
    if (wanted === this.tabtype || !(wanted >= Tab_Lv && wanted <= Tab_Equip)) return;
    const tab = this.isOpen(wanted, true) ? wanted : Tab_Lv;
    this.tabtype = tab;
    for (const [i, page] of this.pages.entries()) page.active = i === tab;
    this.toggles[tab].checked = true;
    if (tab === Tab_Equip) this.showEquipment();
    else this.pageOf(tab)?.showPanel(this.petuid);
  }
  private pageOf(tab: number): Page | null {
    const name = tab === Tab_Star ? 'petupgradestar' : 'petupgradelv';
    return this.pages[tab].getComponent<Page>(name);
  }
  onBtnClick({ target }: ClickEvent): void {
    const tab = this.toggles.findIndex(({ node }) => node === target);
    if (target === this.pettalentbtn) CommSkipScene(getCurrentSceneScript(), TALENTS, true);
    if (tab < 0) return;
    if (this.isOpen(tab, true)) this.switchTab(tab);
    else this.toggles[this.tabtype].checked = true;
  }

  /** What he wears is a page of its own, shared with the rest of the scene. */
  private showEquipment(): void {
    if (this.equipment) return this.equipment.showPanel(this.petuid, PetSearchType.Search_Self, getCurrentSceneScript());
    if (this.loading) return;
    if (!hasPrefab(EQUIPMENT_PAGE)) return showToast(getTips('temporarynotopen'));
    this.loading = true;
    resmanager.loadPrefabAsyn(EQUIPMENT_PAGE, (prefab) => {
      if (!this.isValid) return;
      const node = prefab();
      this.pages[Tab_Equip].addChild(node);
      this.equipment = node.getComponent<petabilityequip>('petabilityequip');
      if (this.tabtype === Tab_Equip) this.showEquipment();
    });
  }

  // ---- what the scene asks for

  /** The guide presses the button for him. */
  setNewguideUplv(): void {
    this.pages[Tab_Lv].getComponent<petupgradelv>('petupgradelv')?.reqUpgradeLv();
  }
  /** Arranges the tabs anew, since a new class may have unlocked one. */
  setUpClassLockNodeActive(): void {
    this.arrange();
  }
}
