/*
 * Runs the six pages about one general and the sheets that slide in over him. The scene calls init
 * first, because switching tabs reaches for its sheets; show then stores the subject, decides
 * which tabs exist and opens one through switchTab. Pages and sheets report back by events, and
 * the cost labels are worked out again when the tab, the open sheet or the washing mode changes.
 * Changes of beauty are sent from here, and the local records are brought into line when the reply
 * comes.
 */
import type { beautylist, CompanionCommand } from '../../beauties/beautylist';
import type { itemlabel } from '../../common/itemlabel';
import { getTips } from '../../data/configdata';
import { PetSearchType } from '../../data/constants';
import { getBeautyDb, getGeneralDb, getLoginDataOut, getOwnEsoterica, mirror } from '../../data/datamanager';
import { type BusEvent, type BusHandler, postEvent, registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type ClickEvent, Component, fadeIn, fadeOut, hide, type Node, sequence, type Toggle } from '../../engine';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  ITEMID_GANWUDAN,
  ITEMID_GENERAL_PULP_WASHING,
  ITEMID_GENERAL_PULP_WASHING_HIGH,
  ITEMID_LVL_EXP_EQUIPMENT,
  ITEMID_MONEY,
} from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { showToast } from '../../shell/toasts';
import type { SkillChoice } from '../growth/petskill';
import type { petskillbornpanel } from '../growth/petskillbornpanel';
import { latecomer } from '../scene/latecomer';
import type { petmainscene } from '../scene/petmainscene';
import type { petabilityattinfo } from './petabilityattinfo';
import type { petabilityequip } from './petabilityequip';
import type { DetailPage, Subject } from './subject';

/** Pages by their tabs. */
const Tab = { Attributes: 0, Skills: 1, Equipment: 2, Beauty: 3, Fetters: 4, Skins: 5 } as const;

// What comes from other features

const FADE = 0.3;

/** All that there is to know of a general, on the right half of his stage: six pages, and sheets that come in over him. */
export class petabilitypanel extends Component {
  toggles!: Toggle[];
  pages!: Node[];
  /** The player's balances: the first is always shown, the second only on pages where something is paid for. */
  nodeItemLabel!: Node;
  costnode!: Node;

  isShowing = false;
  tabtype: number = Tab.Attributes;
  /**
   * Set by init; switchTab, showCosts and the methods for the sheets read it unguarded.
   */
  private scene!: petmainscene;
  private subject: Subject = { id: 0, isOther: false, isExample: false };
  private born!: latecomer<petskillbornpanel>;
  private beauties!: latecomer<beautylist>;
  /**
   * One label for each item, made when first needed. A null is kept as well, so a label that could
   * not be made is not tried again.
   */
  private readonly costs = new Map<number, itemlabel | null>();

  /** The scene lends it the sheets. */
  init(scene: petmainscene): void {
    this.scene = scene;
    this.born = new latecomer<petskillbornpanel>(
      'pet/petskillbornpanel',
      'petskillbornpanel',
      () => scene.skillborntui.panelnode,
    );
    this.beauties = new latecomer<beautylist>(
      'beauty/beautypanel',
      'beautylist',
      () => scene.beautylistui.panelnode,
      (chooser) => chooser.setCallBack(this, this.reqBeautyChange),
    );
    // Heard on this node, unlike the events below, which come through the notification centre.
    this.node.listen(userEvent.clickbeauty, () => this.showBeautyChangePanel());
    const listen = (name: string, heard: BusHandler) => registeNotificationCenter(name, heard, this);
    listen(userEvent.bornskillinfo, ({ data }: BusEvent<SkillChoice>) => this.onSkillChoiceped(data));
    listen(userEvent.movingPanel, () => this.showCosts());
    listen(userEvent.clickcancelskill, () => void scene.skillborntui.hide());
    listen(userEvent.refresh, ({ data }: BusEvent<{ isWashMode?: boolean } | undefined>) => {
      // Other refresh events carry no washing mode and do not touch the costs.
      if (data?.isWashMode !== undefined) this.showCosts();
    });
    commonprefabmanager.createItemLabel(ITEMID_LVL_EXP_EQUIPMENT, this.nodeItemLabel, { x: 263 })?.setBtnAddVisible(false);
    commonprefabmanager.createItemLabel(ITEMID_MONEY, this.nodeItemLabel);
  }

  // ---- whom it shows

  /** With `guides` a finger points at the equipment until it is opened. */
  show(subject: Subject, tab: number = this.tabtype, guides = false): void {
    this.subject = subject;
    // Must come before switchTab, which falls back to the attributes when the wanted tab has been
    // hidden here.
    this.arrangeTabs();
    // Made before the switch, so when the equipment itself is opened, switchTab removes the finger
    // at once.
    if (guides) commonprefabmanager.createClickGuide(this.toggles[Tab.Equipment].node);
    this.switchTab(tab);
  }
  /** Generals without an owner have no equipment or beauty. For own generals the training board shows the equipment. */
  private arrangeTabs(): void {
    const { isOther, isExample } = this.subject;
    this.toggles[Tab.Equipment].node.active = isOther;
    this.toggles[Tab.Beauty].node.active = !isExample;
    this.toggles[Tab.Skins].node.active = this.hasSkins;
  }
  private get hasSkins(): boolean {
    const { id, isOther, isExample } = this.subject;
    const general = isOther || isExample ? null : getGeneralDb(id);
    const skins = Object.keys(getLoginDataOut('mgeneralskin') ?? {});
    // The general's table id is the skin id without its last three digits: skin 12003 gives 12.
    return general !== null && skins.some((skin) => Math.trunc(Number(skin) / 1000) === general.iid);
  }
  /**
   * Null for generals of others and for examples; the methods that change something stop on that.
   */
  private get own() {
    const { id, isOther, isExample } = this.subject;
    return isOther || isExample ? null : getGeneralDb(id);
  }

  justShow(): void {
    this.isShowing = true;
    this.node.active = true;
    // Stops a fade-out that is still running; its last step would hide the node after it has been
    // shown again.
    this.node.stopAllActions();
    // Starts almost transparent, but does not jump up when the node is fainter than that already.
    this.node.opacity = Math.min(this.node.opacity, 10);
    this.node.runAction(fadeIn(FADE));
  }
  justHide(): void {
    this.isShowing = false;
    this.hideSidePanel();
    this.node.stopAllActions();
    // The node is hidden only after the fade, so it can be seen fading out.
    this.node.runAction(sequence(fadeOut(FADE), hide()));
  }

  // ---- pages

  switchTab(wanted: number): void {
    // An index without a tab is ignored and the current page stays.
    if (!this.toggles[wanted]) return;
    const tab = this.toggles[wanted].node.active ? wanted : Tab.Attributes;
    // showPage and showCosts below read this field, so it has to be set first.
    this.tabtype = tab;
    this.toggles[tab].checked = true;
    for (const [i, page] of this.pages.entries()) page.active = i === tab;
    if (tab === Tab.Equipment) commonprefabmanager.removeClickGuide(this.toggles[tab].node);
    this.showPage();
    const { beautylistui, skillborntui, skiladdtui } = this.scene;
    // The chooser opens by itself only for one's own general without a beauty, while the panel is
    // showing and the flag in mirror does not hold it back.
    if (tab !== Tab.Beauty) beautylistui.hide();
    else if (this.own && !this.own.ibeautyid && this.isShowing && !mirror.noShowBeautyPanel) this.showBeautyChangePanel();
    // The flag holds back one visit only. It is cleared after the test above, which still has to
    // see it.
    if (tab === Tab.Beauty) mirror.noShowBeautyPanel = false;
    if (tab !== Tab.Skills) {
      skillborntui.hide();
      skiladdtui.hide();
    }
    this.showCosts();
  }
  private showPage(): void {
    const { id, isOther } = this.subject;
    const page = this.pages[this.tabtype];
    // The equipment page is picked out first, because its showPanel takes an id and a search type,
    // where the other pages take the subject.
    const equipment = page.getComponent<petabilityequip>('petabilityequip');
    if (equipment) equipment.showPanel(id, isOther ? PetSearchType.Search_Other : PetSearchType.Search_Self);
    else page.components.find((each): each is Component & DetailPage => 'showPanel' in each)?.showPanel(this.subject);
  }
  /** What the open page may ask for. */
  private showCosts(): void {
    const attributes = this.pages[Tab.Attributes].getComponent<petabilityattinfo>('petabilityattinfo');
    // Washing concerns the attributes page and one's own generals only; it goes before learning
    // when both are true.
    const washes = this.tabtype === Tab.Attributes && this.own !== null && Boolean(attributes?.isWashMode);
    const learns = this.scene.skillborntui.isShown;
    const shown = washes
      ? [ITEMID_GENERAL_PULP_WASHING, ITEMID_GENERAL_PULP_WASHING_HIGH]
      : learns
        ? [ITEMID_MONEY, ITEMID_GANWUDAN]
        : [];
    // The position comes from the index in the list, 180 for the first and 440 for the second, and
    // is fixed when the label is made.
    for (const [i, item] of shown.entries()) if (!this.costs.has(item)) this.costs.set(item, this.makeCost(item, i));
    // Goes through all labels made so far, so those of the previous page are hidden.
    for (const [item, label] of this.costs) if (label) label.node.active = shown.includes(item);
  }
  private makeCost(item: number, i: number): itemlabel | null {
    const label = commonprefabmanager.createItemLabel(item, this.costnode, { x: [180, 440][i] });
    // Money alone keeps its button for adding more.
    if (item !== ITEMID_MONEY) label?.setBtnAddVisible(false);
    return label;
  }

  onBtnClick({ target }: ClickEvent): void {
    const tab = this.toggles.findIndex(({ node }) => node === target);
    // A target that is no tab gives -1 and is ignored.
    if (tab >= 0) this.switchTab(tab);
  }

  // ---- sheets

  /** Nothing has come in over the general. */
  checkIfSceneCanMove(): boolean {
    const { beautylistui, skillborntui, skiladdtui } = this.scene;
    return ![beautylistui, skillborntui, skiladdtui].some(({ isShown }) => isShown);
  }
  /** Closes what has come in last; false when there is nothing. */
  hideSidePanel(): boolean {
    const { beautylistui, skillborntui, skiladdtui } = this.scene;
    // some stops at the first sheet that says it was closed, so one call closes one sheet; a skill
    // sheet goes before the beauties.
    const closed = [skillborntui, skiladdtui, beautylistui].some((sheet) => sheet.hide());
    if (closed) this.showCosts();
    return closed;
  }

  private onSkillChoiceped(tap: SkillChoice | undefined): void {
    if (!tap || !this.own) return;
    // The row for a combined skill can carry the id of the general who leads it. That skill is not
    // raised from here, so a toast is shown instead.
    if (tap.petinfo === this.subject.id) this.skillChangeCallback(tap);
    else if (tap.bEquip) showToast(getTips('convergingskillisownerpromoteonly'));
  }
  /** A skill comes in to be raised, an empty place asks for one. */
  skillChangeCallback(tap: SkillChoice): void {
    const { skillborntui, skiladdtui } = this.scene;
    if (!tap.bEquip) {
      // The two skill sheets take turns: each way through this method closes the other one first.
      skillborntui.hide();
      this.showCosts();
      this.showEsoterica(tap);
      return;
    }
    if (!this.born.exists) return showToast(getTips('temporarynotopen'));
    skiladdtui.hide();
    this.born.with((panel) => {
      panel.node.active = true;
      panel.showPanel(tap.skillid, tap.skilllv, tap.petinfo, tap.skilltype, tap.skillpos, tap.isLocked);
      skillborntui.show();
      // Has to follow show, because showCosts asks whether this sheet is shown.
      this.showCosts();
    });
  }
  private showEsoterica(tap: SkillChoice): void {
    // A book with a general id of 0 or less is carried by nobody and can be offered.
    const free = Object.values(getOwnEsoterica() ?? {}).filter(({ igeneralid }) => igeneralid <= 0);
    this.scene.esoterica.show(free, tap.petinfo, tap.skillpos, () => this.scene.skiladdtui.hide());
    this.scene.skiladdtui.show();
  }

  showBeautyChangePanel(): void {
    const { own } = this;
    if (!own) return;
    this.beauties.with((chooser) => {
      chooser.node.active = true;
      chooser.setBeautyChgId(own.ibeautyid);
      chooser.showPanel(own.igeneralinsid, 'petabilitypanel');
      this.scene.beautylistui.show();
    });
  }
  /** Gives the beauty to this general, or takes her from him. If another general had her, he loses her. */
  reqBeautyChange(command: CompanionCommand, ibeautyid: number): void {
    const { own } = this;
    if (!own) return;
    // Read before the request, since the general's record may have changed by the time the reply
    // is handled. Taking a beauty away needs no former one, hence 0.
    const before = command === cmd.CMD_SET_BEAUTY ? own.ibeautyid : 0;
    const holder = getGeneralDb(getBeautyDb(ibeautyid)?.igeneralinsid ?? 0);
    ask(command, { igeneralinsid: own.igeneralinsid, ibeautyid }, () => {
      // Example: general 5 has beauty 3 and gets 8, who was with general 9. Here 9 loses her;
      // below, beauty 3 is freed from 5.
      if (holder && holder.igeneralinsid !== own.igeneralinsid) {
        holder.ibeautyid = 0;
        // The general whom she has left is weaker now, but this reply only tells of the other one.
        ask(cmd.CMD_HEARTBEAT, {}, undefined, { waiting: false });
      }
      // Choosing the same beauty again must not free her, so equal ids are left out.
      const left = before && before !== ibeautyid ? getBeautyDb(before) : null;
      if (left) Object.assign(left, { igeneralid: 0, igeneralinsid: 0 });
      this.beauties.panel?.onBeautyChangeCallBack(getGeneralDb(own.igeneralinsid)?.ibeautyid ?? 0);
      // Drawn again only after the records above are corrected, because the page reads the beauty
      // from them.
      this.showPage();
      postEvent(userEvent.petinfoupdate);
    });
  }
}
