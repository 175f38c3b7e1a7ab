import { getTips } from '../../data/configdata';
import { getBeautyDb, getItemPicUrl } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type Button, type ClickEvent, Component, type Label, type ScrollView, type Sprite } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { CommSkipSceneByName } from '../../shell/gates';
import type { PanelOwner } from '../../shell/panelbase';
import { resmanager } from '../../shell/resmanager';
import type { Prefab } from '../../shell/widgets/cells';
import { beautyskintemplateitem } from './beautyskintemplateitem';
import { type Costume, canSew, chipOf, costumesOf } from './costumes';

const [WORN, ABSENT] = ['#07FD24', '#D3CCBE'];
/** From one card to the next. */
const STEP = 179;
const GLIDE = 1;
/** Callers count the empty place before the first card, too. */
const BEFORE = 1;

/** Her wardrobe: the card in the middle is what she tries on, and one button wears it, sews it, or leads to the shop. */
export class beautyskintemplate extends Component {
  list!: ScrollView;
  skinunlocklab!: Label;
  gobuybtn!: Button;
  usebtn!: Button;
  activationbtn!: Button;
  picicon!: Sprite;
  lblTitle!: Label;
  lblLevel!: Label[];
  beautyskintemplateitem?: Prefab;

  private owner: PanelOwner | null = null;
  private beautyID = 0;
  private cards: beautyskintemplateitem[] = [];
  private chosen = -1;
  private guided = false;
  private animates = false;
  /** True while the rail moves by itself to a card that was tapped. */
  private glides = false;

  showPanel(owner: PanelOwner | null, beauty: number): void {
    Object.assign(this, { owner, beautyID: beauty });
    this.buildList(true);
  }
  hidePanel(): void {
    this.node.active = false;
  }
  setGuideMode(guided: boolean): void {
    this.guided = guided;
    if (this.chosen >= 0) this.managerSkinState();
  }
  setDuration(animates: boolean): void {
    this.animates = animates;
  }
  private get entry(): Costume {
    return this.cards[this.chosen].entry;
  }

  // ---- the rail of cards

  /** The first time it begins at what she wears; later the player stays where he is. */
  buildList(isFirst: boolean): void {
    const costumes = costumesOf(this.beautyID);
    const { content, view } = this.list;
    while (this.cards.length > costumes.length) this.cards.pop()!.node.destroy();
    while (this.cards.length < costumes.length) {
      const card = this.beautyskintemplateitem!().getComponent(beautyskintemplateitem)!;
      content!.addChild(card.node);
      card.node.x = view!.width / 2 + this.cards.length * STEP;
      this.cards.push(card);
    }
    for (const [i, card] of this.cards.entries()) card.setData(costumes[i]);
    // So that the first and the last can stand in the middle.
    content!.width = view!.width + (costumes.length - 1) * STEP;
    this.list.place();
    const worn = costumes.findIndex(({ skin }) => skin === getBeautyDb(this.beautyID)?.shskinid);
    const at = isFirst ? Math.max(0, worn) : this.chosen;
    this.chosen = -1;
    this.animates = !isFirst;
    this.choose(at);
  }
  private choose(at: number): void {
    this.setSkinBeauty(at);
    this.managerListXPos(at + BEFORE);
  }
  managerListXPos(index: number): void {
    this.glides = this.animates;
    this.list.scrollToOffset({ x: (index - BEFORE) * STEP }, this.animates ? GLIDE : 0);
    this.animates = true;
  }
  setCurData(index: number): void {
    if (this.cards[index - BEFORE]) this.setSkinBeauty(index - BEFORE);
  }

  /** She tries it on; what she doesn't have stays a shadow. */
  private setSkinBeauty(at: number): void {
    if (at === this.chosen) return;
    this.chosen = at;
    for (const [i, card] of this.cards.entries()) card.updateSelect(i === at);
    const { caps, theme, picture, bhave } = this.entry;
    this.lblTitle.text = theme;
    for (const [i, level] of this.lblLevel.entries()) level.text = `Lv+${caps[i]}`;
    this.managerSkinState();
    postEvent(userEvent.beautychangeskin, { skinname: picture, showeffect: false, bShadow: !bhave });
  }
  /** While a finger moves the rail, the one in the middle is chosen; when it has come to rest, that one comes to the very middle. */
  override update(): void {
    if (this.chosen < 0) return;
    const { x } = this.list.getScrollOffset();
    if (this.list.isScrolling()) {
      if (!this.glides) this.setSkinBeauty(Math.max(0, Math.min(this.cards.length - 1, Math.round(x / STEP))));
      return;
    }
    this.glides = false;
    if (Math.abs(x - this.chosen * STEP) > 1) this.managerListXPos(this.chosen + BEFORE);
  }

  // ---- what can be done with the one in the middle

  private managerSkinState(): void {
    const { entry, skinunlocklab: told } = this;
    const isWorn = getBeautyDb(this.beautyID)?.shskinid === entry.skin;
    const isReady = canSew(entry);
    this.usebtn.node.active = entry.bhave && !isWorn;
    this.activationbtn.node.active = isReady;
    this.gobuybtn.node.active = !entry.bhave && !isReady && !entry.ofDates && !this.guided;
    told.node.active = (entry.bhave && isWorn) || (!entry.bhave && !isReady && entry.ofDates);
    told.text = getTips(entry.bhave ? 'alreadywear' : 'skinunlocktip');
    told.node.color = entry.bhave ? WORN : ABSENT;
    const chip = getItemPicUrl(chipOf(this.beautyID, entry.skin));
    if (isReady) this.picicon.picture = resmanager.picture('items', chip);
  }

  onBtnClick({ target }: ClickEvent): void {
    const card = this.cards.findIndex(({ node }) => node === target);
    if (card >= 0 && card !== this.chosen) this.choose(card);
    if (target === this.usebtn.node) this.reqChangeBeautySkin();
    if (target === this.activationbtn.node) this.reqCompose();
    if (target === this.gobuybtn.node) this.goShopping();
  }
  private goShopping(): void {
    const data = { beautyid: this.beautyID, skinid: this.entry.skin };
    CommSkipSceneByName(this.owner, 'SkinShopScene', true, { fromscene: 'BeautyHouseScene', data });
  }
  reqChangeBeautySkin(): void {
    const { skin, picture } = this.entry;
    ask(cmd.CMD_SET_BEAUTY_SHAPE, { ibeautyid: this.beautyID, shshape: skin }, () => {
      this.managerSkinState();
      postEvent(userEvent.beautychangeskin, { skinname: picture, showeffect: true });
    });
  }
  reqCompose(source = chipOf(this.beautyID, this.entry.skin), igoalnum = 1): void {
    ask(cmd.CMD_COMPOSE_ITEM, { isrcid: source, igoalnum }, () => this.buildList(false));
  }
}
