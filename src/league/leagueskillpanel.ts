/*
 * Shows the skills of one profession as a list, with the chosen one in detail beside its price for
 * the next level. The state is just profession and place; skill ids and levels are looked up
 * afresh in refresh, which follows a change of choice, a successful level-up and the reset event.
 * Raising a level is asked of the server directly, whereas a reset first goes through the
 * confirmation panel.
 */
import { getCommConfInt, getTips } from '../data/configdata';
import { getAttName, getItemCount, getSkillName } from '../data/datamanager';
import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import type { ClickEvent, Label, Node, Picture, Sprite, Toggle } from '../engine';
import { ask, isAsking } from '../net/ask';
import { COMMCONF_LEAGUE_SKILL_UP_FRONT_LV, ParamWrapper_SORP as cmd, ITEMID_LEAGUE_SKILL_MONEY, ITEMID_MONEY } from '../proto';
import { commonprefabmanager } from '../shell/commonprefabmanager';
import { commpanelmanager } from '../shell/commpanelmanager';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import type { listview } from '../shell/widgets/listview';
import { leagueskillitem } from './leagueskillitem';
import { capOfSkills, levelOf, percent, rowOfSkill, skillsOf } from './skills';

const LACKING = '#971C18';
const ENOUGH = '#131111';

/** The martial wall: what a member learns here stays with all generals of a profession. */
export class leagueskillpanel extends panelbase {
  /** Of the professions, in their order. */
  toggles!: readonly Toggle[];
  skills!: listview;
  icon!: Sprite;
  icons!: { readonly [skill: number]: Picture };
  lblName!: Label;
  lblLevel!: Label;
  lblAttribute!: Label;
  lblNow!: Label;
  lblNext!: Label;
  /** Between the two, while there is a next level. */
  arrow!: Node;
  /** What the player has of copper and of the league's skill money. */
  purse!: readonly [copper: Node, skillMoney: Node];
  lblMoney!: Label;
  lblSkillMoney!: Label;
  lblFront!: Label;
  /**
   * Counts from 1, unlike place and the toggles array, which count from 0.
   */
  private profession = 1;
  /**
   * The chosen skill as an index into skillsOf(profession), so it means something only together
   * with the profession.
   */
  private place = 0;

  override onLoad(): void {
    super.onLoad();
    // The reset is carried out from another panel, so its result reaches this one as an event.
    registeNotificationCenter(userEvent.leagueskillreset, this.refresh, this);
    for (const [i, money] of [ITEMID_MONEY, ITEMID_LEAGUE_SKILL_MONEY].entries())
      commonprefabmanager.createItemLabel(money, this.purse[i])?.setBtnAddVisible(false);
  }
  override show(father: PanelOwner | null): void {
    super.show(father, true, true);
    this.select(1);
  }
  private select(profession: number): void {
    // The old place belonged to the other profession's list, so the choice goes back to its first
    // skill.
    Object.assign(this, { profession, place: 0 });
    this.toggles[profession - 1].checked = true;
    this.refresh();
  }

  protected override readonly eachMorning = (): void => this.refresh();
  private refresh(): void {
    const ids = skillsOf(this.profession);
    this.skills.show(ids.map((id, i) => ({ id, level: levelOf(id), isChosen: i === this.place })));
    const id = ids[this.place];
    // For the first skill the index is -1, which gives undefined: it has no predecessor to wait
    // for. A profession without skills leaves the details untouched.
    if (id) this.showSkill(id, ids[this.place - 1]);
  }
  private showSkill(id: number, before: number | undefined): void {
    const level = levelOf(id);
    const row = rowOfSkill(id, level);
    // Undefined when the table has no row for the next level; the next value is then blank and the
    // arrow hidden.
    const next = rowOfSkill(id, level + 1);
    this.icon.picture = this.icons[id];
    this.lblName.text = getSkillName(id);
    this.lblLevel.text = `(${level}/${capOfSkills()})`;
    this.lblAttribute.text = getAttName(row?.can_type ?? 0, true);
    this.lblNow.text = percent(row?.can_val);
    this.lblNext.text = next ? percent(next.can_val) : '';
    this.arrow.active = next !== undefined;
    // The price of the next level stands in the row of the present one: at level 3 the row for 3
    // says what reaching 4 costs.
    this.showPrice(this.lblMoney, ITEMID_MONEY, row?.next_money);
    this.showPrice(this.lblSkillMoney, ITEMID_LEAGUE_SKILL_MONEY, row?.next_skill_money);
    const front = getCommConfInt(COMMCONF_LEAGUE_SKILL_UP_FRONT_LV);
    // The hint appears while the skill before this one is below the required level: with front at
    // 10, a predecessor at 7 shows it and one at 10 doesn't.
    this.lblFront.node.active = before !== undefined && levelOf(before) < front;
    this.lblFront.text = `需要上个技能达到${getTips('lvtips', front)}`;
  }
  /**
   * Prices arrive as text, and a missing one counts as '0'. Holding 300 against a price of '500'
   * colours the label as lacking; holding exactly 500 is enough.
   */
  private showPrice(label: Label, item: number, price = '0'): void {
    label.text = `X${price}`;
    label.node.color = getItemCount(item) < Number(price) ? LACKING : ENOUGH;
  }

  /**
   * Falls back to 0 when the profession has no skill at this place.
   */
  private get chosen(): number {
    return skillsOf(this.profession)[this.place] ?? 0;
  }
  private askToReset(): void {
    // After the reset on its way the next one costs more.
    if (isAsking(cmd.CMD_RESET_LEAGUE_SKILL_LV)) return;
    // The question covers the profession on show, not just the chosen skill.
    const matter = { isLeagueResetSkill: true, professionType: this.profession } as const;
    void commpanelmanager.showLeagueSetMessagePanel(this.father, matter);
  }
  protected override readonly taps: Taps = {
    toggleCareer_1: () => this.select(1),
    toggleCareer_2: () => this.select(2),
    toggleCareer_3: () => this.select(3),
    // The new level is drawn only after the server's answer, when refresh reads levels and purse
    // again.
    levelupbtn: () => ask(cmd.CMD_UP_LEAGUE_SKILL_LV, { iskillid: this.chosen }, () => this.refresh()),
    resetskillbtn: () => this.askToReset(),
  };
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    // The component is sought on the tapped node itself, as the whole board is the button; taps
    // elsewhere end here.
    const row = event.target.getComponent(leagueskillitem);
    if (!row) return;
    // Boards on show come from this same list, so the id gives back the index that refresh marks
    // as chosen.
    this.place = skillsOf(this.profession).indexOf(row.id);
    this.refresh();
  }
}
