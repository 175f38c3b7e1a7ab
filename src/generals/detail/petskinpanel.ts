/*
 * Lets the player leaf through a general's costumes, try on the one in the middle and ask the
 * server to put it on for good. showPanel builds the cards and picks the worn one; after that,
 * taps and the rail's movement both end in wear, which keeps `chosen` and posts petchangeskin.
 * update follows the rail on each call and centres the chosen card once the rail rests. Trying on
 * only posts events, so onDisable can announce the recorded costume again. `step` must be above 0
 * before showPanel runs, because positions and indexes are worked out from it.
 */
import { getPetSkinAllCfg, getTips } from '../../data/configdata';
import { getAttName, getGeneralDb, getLoginDataOut } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type Button, type ClickEvent, Component, type Label, type Node, type ScrollView } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, PK_ATTRTYPE_ATTACK_ADD, PK_ATTRTYPE_MDEFENCE_ADD } from '../../proto';
import type { Prefab } from '../../shell/resmanager';
import { tellPower } from '../scene/petdeeds';
import { petskincard, type SkinLook } from './petskincard';
import type { DetailPage, Subject } from './subject';

const [WORN, ABSENT] = ['#07FD24', '#D3CCBE'];
const GLIDE = 0.4;

/** "type:value" entries, joined by "|", as players read them. */
const bonusesOf = (text: string | undefined): (readonly [name: string, value: string] | null)[] =>
  (text ?? '')
    .split('|')
    .filter(Boolean)
    .map((entry) => {
      const [type, value] = entry.split(':').map(Number);
      // Written this way round so that a missing or unreadable value is caught too: comparing
      // undefined or NaN gives false. The null holds the entry's place, so later bonuses keep
      // their rows.
      if (!(value > 0)) return null;
      // Both ends belong to the range. A rate of 150 reads "+1.5%", any other bonus of 150 reads
      // "+150".
      const isRate = type >= PK_ATTRTYPE_ATTACK_ADD && type <= PK_ATTRTYPE_MDEFENCE_ADD;
      return [getAttName(type), `+${isRate ? `${value / 100}%` : value}`] as const;
    });

/** A general's costumes on a rail: whichever stands in the middle he tries on. */
export class petskinpanel extends Component implements DetailPage {
  list!: ScrollView;
  usebtn!: Button;
  skinunlocklab!: Label;
  lblTitle!: Label;
  /** Name and value of what the costume gives. */
  attributenode!: Node[];
  noattributebonustip!: Node;
  make!: { card: Prefab };
  /** From one card to the next. */
  step = 0;

  private insId = 0;
  private cards: petskincard[] = [];
  /**
   * Index into `cards`; -1 means none, so that even card 0 counts as a change in wear.
   */
  private chosen = -1;
  /** True while the rail moves by itself to a card that was tapped. */
  private glides = false;

  showPanel({ id }: Subject): void {
    const general = getGeneralDb(id);
    if (!general) return;
    this.insId = id;
    // Keyed by 1000 * general + skin: skin 3 of general 12 is looked up as 12003.
    const owned = getLoginDataOut('mgeneralskin') ?? {};
    // The default look is skin 0, counts as owned and stays at index 0, ahead of the sorted ones.
    // It has no `attr`, so it shows no bonuses.
    const own: SkinLook = { general: general.iid, skin: 0, name: getTips('default'), quality: 0, isOwned: true };
    const others = getPetSkinAllCfg(general.iid)
      .sort((a, b) => Number(b.sort_right) - Number(a.sort_right))
      .map(({ skin_id, skin_name, skin_quality, attr }): SkinLook => {
        const skin = Number(skin_id);
        return {
          general: general.iid,
          skin,
          name: skin_name,
          quality: Number(skin_quality),
          attr,
          isOwned: 1000 * general.iid + skin in owned,
        };
      });
    this.build([own, ...others]);
    const worn = this.cards.findIndex(({ look }) => look.skin === general.shskinid);
    // A worn skin that isn't in the list gives -1, which falls back to the default look. With 0
    // seconds the rail jumps there instead of gliding.
    this.choose(Math.max(0, worn), 0);
  }
  private build(looks: readonly SkinLook[]): void {
    const { content, view } = this.list;
    content!.destroyAllChildren();
    // Without this reset wear would return early if the new general's costume had the same index
    // as the last one chosen.
    this.chosen = -1;
    this.cards = looks.map((look, i) => {
      const card = this.make.card().getComponent(petskincard)!;
      content!.addChild(card.node);
      card.show(look);
      // Half a view ahead, so that offset i * step centres card i. With a view of 600 and a step
      // of 200, card 2 lies at 700, and offset 400 brings it to 300.
      card.node.x = view!.width / 2 + i * this.step;
      return card;
    });
    // So that the first and the last can stand in the middle.
    content!.width = view!.width + (looks.length - 1) * this.step;
    this.list.place();
  }

  private choose(index: number, seconds = GLIDE): void {
    const card = this.cards[index];
    if (!card) return;
    // Set before the rail moves, so that update doesn't try on every card it passes on the way.
    this.glides = seconds > 0;
    this.list.scrollToOffset({ x: index * this.step }, seconds);
    this.wear(index);
  }
  /** He tries it on; what he can't have stays a shadow. */
  private wear(index: number): void {
    // update comes here again and again during a drag; without this check the event and the
    // scaling would start anew each time.
    if (index === this.chosen) return;
    this.chosen = index;
    for (const [i, card] of this.cards.entries()) card.setSelected(i === index);
    this.showChosen();
    const { skin, isOwned } = this.cards[index].look;
    postEvent(userEvent.petchangeskin, { petid: this.insId, skinid: skin, bShadow: !isOwned });
  }
  private showChosen(): void {
    const { skin, name, isOwned, attr } = this.cards[this.chosen].look;
    const isWorn = getGeneralDb(this.insId)?.shskinid === skin;
    this.lblTitle.text = name;
    // Either the button or the label is there, never both: the button for an owned costume he
    // isn't wearing, the label to say why there is none.
    this.usebtn.node.active = isOwned && !isWorn;
    this.skinunlocklab.node.active = !this.usebtn.node.active;
    this.skinunlocklab.text = getTips(isOwned ? 'alreadywear' : 'notyetget');
    this.skinunlocklab.node.color = isOwned ? WORN : ABSENT;
    const bonuses = bonusesOf(attr);
    this.noattributebonustip.active = !bonuses.length;
    for (const [i, row] of this.attributenode.entries()) {
      const bonus = bonuses[i];
      row.active = Boolean(bonus);
      // Label 0 of a row takes the name and label 1 the value, so their order in the row matters.
      for (const [k, text] of (bonus ?? []).entries()) row.getComponentsInChildren<Label>('Label')[k].text = text;
    }
  }

  /** While a finger moves the rail, the one in the middle is chosen; when it has come to rest, that one comes to the very middle. */
  override update(): void {
    if (!this.cards.length) return;
    const { x } = this.list.getScrollOffset();
    if (this.list.isScrolling()) {
      // With a step of 200, offset 290 is 1.45 steps and picks card 1. The clamp holds the index
      // on the first or last card when the rail is pulled past its ends.
      if (!this.glides) this.wear(Math.max(0, Math.min(this.cards.length - 1, Math.round(x / this.step))));
      return;
    }
    this.glides = false;
    // Up to one unit off is accepted, so a rounding remainder doesn't start another glide.
    if (Math.abs(x - this.chosen * this.step) > 1) this.choose(this.chosen);
  }

  /** The costume that he really wears. */
  override onDisable(): void {
    const general = getGeneralDb(this.insId);
    if (general && this.chosen >= 0)
      postEvent(userEvent.petchangeskin, { petid: this.insId, skinid: general.shskinid, bShadow: false });
    this.chosen = -1;
  }

  onBtnClick({ target }: ClickEvent): void {
    const card = this.cards.findIndex(({ node }) => node === target);
    if (card >= 0) this.choose(card);
    if (target === this.usebtn.node) this.reqChangePetSkin();
  }
  private reqChangePetSkin(): void {
    // Read before asking: the player may move the rail on before the reply, and the event must
    // name the costume that was asked for.
    const { skin } = this.cards[this.chosen].look;
    ask(cmd.CMD_SET_GENERAL_SKIN, { igeneralinsid: this.insId, shskinid: skin }, () => {
      tellPower();
      this.showChosen();
      postEvent(userEvent.petchangeskin, { petid: this.insId, skinid: skin, bShadow: false });
    });
  }
}
