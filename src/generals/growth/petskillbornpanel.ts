/*
 * Shows one skill or book with its present and next level, and sends the requests to practise it
 * or to take a book off. showPanel stores whom and what it is about, and loadInfo then reads the
 * record and fills the limit, level texts, costs and chance from it. After a practice is answered,
 * loadInfo runs again, and the level before and after decides between the animation and a toast
 * about the chance. The parts share skilllv, so it has to be brought up to date before they are
 * drawn.
 */
import { nextCapStar } from '../../beauties/beautyskilldialog';
import { getCommConfInt, getTips } from '../../data/configdata';
import {
  getCurrentLv,
  getEsotericaInfo,
  getGeneralDb,
  getHighestSkillLv,
  getItemCount,
  getItemSpriteFrame,
  getPetBaseSkill,
  getPetSkillInfo,
  getPetSkillNameDescribe,
  getSkillName,
  setTipColorVal,
  showItemIsEnoughPanel,
} from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import {
  type Button,
  type ClickEvent,
  Component,
  delay,
  fadeOut,
  hide,
  type Label,
  type Node,
  type RichText,
  type Sprite,
  scaleTo,
  sequence,
} from '../../engine';
import { ask } from '../../net/ask';
import {
  COMMCONF_GENERAL_UP_SKILL_OPEN_LVL,
  ParamWrapper_SORP as cmd,
  ITEMID_GANWUDAN,
  ITEMID_MONEY,
  SKILL_TYPE_NORMAL,
  type TEsotericaDb,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getSkillMaxLv } from '../../shell/gamerules';
import { getCanvas } from '../../shell/navigation';
import { numbertoChange } from '../../shell/numbers';
import { type Prefab, resmanager } from '../../shell/resmanager';
import { showToast } from '../../shell/toasts';
import type { progressbar } from '../../shell/widgets/progressbar';
import type { simpleani } from '../../shell/widgets/simpleani';
import { canPay } from '../dues';
import { petskilllvdescribe } from './petskilllvdescribe';
import { announcePower } from './powernews';
import { skillAt, skillPicture, skillRing } from './skilltexts';

const [OPEN, LOCKED] = ['#FFFFFF', '#808080'];
const [ENOUGH, LACKING] = ['#FFFFFF', '#FF8383'];
/** How near the next level is: from "hardly" to "almost". */
const chances = ['#F4F4E8', '#4CEA6C', '#24B2FF', '#E070E8', '#FAD423'] as const;
/** Where the levels' texts stand: two side by side, or one alone. */
const [LEFT, RIGHT] = [-128, 128];
/**
 * Stands in when the tables give no highest level for a skill.
 */
const HIGHEST = 10;

/** One skill of a general, or a book that he carries: what it does now and next, and the practice that leads there. */
export class petskillbornpanel extends Component {
  icon!: Sprite;
  circlesprite!: Sprite;
  locknode!: Node;
  namelab!: Label;
  describelab!: Label;
  limitlab!: Label;
  /** Why it can't be practised now, or what would let it grow further. */
  hintlab!: RichText;
  levels!: Node;
  arrow!: Node;
  /** Costs, insight and chance. */
  contentnode!: Node;
  maxskilllab!: Node;
  prices!: Label[];
  priceicons!: Sprite[];
  chancelab!: Label;
  gnosisbar!: progressbar;
  upgradebtn!: Button;
  cancelbtn!: Node;
  cancelbtn2!: Node;
  /** Tells the level that has just been reached. */
  uplab!: Label;
  levelPrefab?: Prefab;

  skillid = 0;
  skilllv = 1;
  petid = 0;
  skilltype: number = SKILL_TYPE_NORMAL;
  skillpos = 1;
  isLocked = false;
  /**
   * By name; an effect is loaded at its first use and replayed from here afterwards.
   */
  private readonly effects = new Map<string, simpleani>();

  showPanel(skillId: number, level: number, general: number, type: number, position: number, locked: boolean): void {
    this.node.active = true;
    Object.assign(this, {
      skillid: skillId,
      skilllv: level,
      petid: general,
      skilltype: type,
      skillpos: position,
      isLocked: locked,
    });
    this.loadInfo();
  }

  /**
   * Whatever isn't a normal skill is handled as a book, which changes where its record, its cap
   * and its buttons come from.
   */
  private get isBook(): boolean {
    return this.skilltype !== SKILL_TYPE_NORMAL;
  }
  /**
   * A book is found by its id alone, a skill of his own among the records of this general. With
   * null, loadInfo keeps the level that showPanel was given and takes the insight as 0.
   */
  private get record(): TEsotericaDb | null {
    if (this.isBook) return getEsotericaInfo(this.skillid);
    return Object.values(getPetSkillInfo(this.petid) ?? {}).find(({ iesotericaid }) => iesotericaid === this.skillid) ?? null;
  }
  /** The highest level that the tables describe. */
  private get lastLevel(): number {
    return getHighestSkillLv(this.skillid) || HIGHEST;
  }
  /**
   * How far he may practise now, which can be lower than lastLevel. Place and quality limit just
   * his own skills; for a book, or when getSkillMaxLv yields 0, the cap is the last level itself.
   */
  private get cap(): number {
    const quality = getGeneralDb(this.petid)?.shqualitylvl ?? 0;
    return (!this.isBook && getSkillMaxLv(this.skillpos, quality)) || this.lastLevel;
  }

  loadInfo(): void {
    const { skillid, record } = this;
    // Comes first, because the limit, the level texts, the costs and the chance below all read
    // skilllv.
    this.skilllv = record?.shlvl ?? this.skilllv;
    const gnosis = record?.ignosisval ?? 0;
    this.icon.picture = skillPicture(skillid);
    this.circlesprite.picture = skillRing(skillid);
    this.namelab.text = getSkillName(skillid);
    this.describelab.text = getPetSkillNameDescribe(skillid);
    this.locknode.active = this.isLocked;
    this.icon.node.color = this.isLocked ? LOCKED : OPEN;
    this.showGate();
    this.showLevels();
    this.showCosts();
    this.showChance(gnosis);
    // A missing row or an unreadable number counts as 0, and the bar's maximum is then raised to 1
    // so that it is never zero.
    const needed = Number(skillAt(skillid, this.skilllv)?.gnosis) || 0;
    this.gnosisbar.setMaxAndCurrent(Math.max(1, needed), gnosis);
  }

  private showGate(): void {
    const { cap, skilllv, upgradebtn } = this;
    const opens = getCommConfInt(COMMCONF_GENERAL_UP_SKILL_OPEN_LVL);
    // The player must be above the configured level, not just at it: with 20 configured, level 20
    // is still closed and 21 opens it, which is why the hint names opens + 1.
    const isOpen = getCurrentLv() > opens;
    this.limitlab.text = `Lv.${skilllv}/${cap}`;
    upgradebtn.interactable = isOpen && cap > skilllv && !this.isLocked;
    const quality = getGeneralDb(this.petid)?.shqualitylvl ?? 0;
    // 0 means that there is no star to wait for, and the hint stays blank. Books have no such cap.
    const star = this.isBook ? 0 : nextCapStar(this.skillpos, quality, cap);
    // One reason is shown at a time: the player's own level comes before the lock, and the lock
    // before the star.
    if (!isOpen) this.hintlab.text = getTips('limitlvopen', opens + 1);
    else if (this.isLocked) this.hintlab.text = getTips('breakskilltip', this.opensAt);
    else this.hintlab.text = star ? getTips('unlockskillcond', star) : '';
  }

  /** The class at which the general learns it. */
  private get opensAt(): number {
    const { petbaseskillArr, petbaseskillArrUnlockLv } = getPetBaseSkill(getGeneralDb(this.petid)?.iid ?? 0);
    // A skill that isn't in the list gives index -1, hence no entry, and 0.
    return petbaseskillArrUnlockLv[petbaseskillArr.indexOf(this.skillid)] ?? 0;
  }

  private showLevels(): void {
    const { skillid, skilllv, lastLevel } = this;
    // Measured against the last level, not the cap. With a cap of 6 and a last level of 10, a
    // skill at 6 still shows levels 6 and 7 and the costs, though showGate has disabled the
    // button.
    const isLast = skilllv >= lastLevel;
    this.arrow.active = this.contentnode.active = !isLast;
    this.maxskilllab.active = isLast;
    this.upgradebtn.node.active = !isLast;
    // Both buttons take the book off; which of them shows depends on whether there is still a next
    // level.
    this.cancelbtn.active = this.isBook && !isLast;
    this.cancelbtn2.active = this.isBook && isLast;
    // loadInfo runs again after each practice, so the former texts must go before new ones are
    // added.
    this.levels.destroyAllChildren();
    const add = (level: number, x: number) => {
      const entry = this.levelPrefab!().getComponent(petskilllvdescribe)!;
      this.levels.addChild(entry.node.setPosition(x, 0));
      entry.showSkillLvDesitem(skillid, level);
    };
    if (isLast) return add(skilllv, 0);
    add(skilllv, LEFT);
    add(skilllv + 1, RIGHT);
  }

  /**
   * What the step from the present level costs. The order matters: prices, priceicons and the
   * place given to onItemClick use the same index.
   */
  private get costs(): readonly (readonly [item: number, count: number])[] {
    const row = skillAt(this.skillid, this.skilllv);
    return [
      [ITEMID_MONEY, Number(row?.money) || 0],
      [ITEMID_GANWUDAN, Number(row?.gnosis_dan) || 0],
    ];
  }
  private showCosts(): void {
    const { costs, upgradebtn } = this;
    // The nested pairs are joined into one flat string: item 1 at 500 and item 2 at 3 give
    // "1,500,2,3".
    upgradebtn.price = costs.join();
    upgradebtn.inviting = costs.every(canPay);
    for (const [i, [item, count]] of costs.entries()) {
      this.priceicons[i].picture = getItemSpriteFrame(item);
      this.prices[i].text = numbertoChange(count);
      // Having exactly the count needed is enough.
      this.prices[i].node.color = getItemCount(item) < count ? LACKING : ENOUGH;
    }
  }
  /** How near the next level is, as a place in `chances`; above the last bound it is the last one. */
  private gradeOf(gnosis: number): number {
    // `??` lets grade 0 through and replaces only a missing one, which becomes 4, the last of the
    // five colours.
    return setTipColorVal(this.skilllv, gnosis) ?? chances.length - 1;
  }
  private showChance(gnosis: number): void {
    const grade = this.gradeOf(gnosis);
    // Grades count from 0 and the tips from 1, so grade 0 reads tipstr1 with the first colour.
    this.chancelab.text = getTips(`tipstr${grade + 1}`);
    this.chancelab.node.color = chances[grade];
  }

  // ---- practising

  onBtnClick({ target }: ClickEvent): void {
    if (target === this.upgradebtn.node) this.reqUpgrade();
    else if (target === this.cancelbtn || target === this.cancelbtn2) this.reqCancel();
  }
  /** The icons of the costs tell what they are. */
  onItemClick(place: number): void {
    void commpanelmanager.showCommonItemInfoPanel(getCanvas(), this.costs[place][0]);
  }

  reqUpgrade(): void {
    // A true answer for either cost ends it here, before anything is sent.
    if (this.costs.some(([item, count]) => showItemIsEnoughPanel(count, item))) return;
    // The old level is kept aside, because loadInfo overwrites skilllv once the answer has come.
    const { skilllv: before, petid: igeneralinsid, skillid } = this;
    ask(cmd.CMD_UP_LVL_SKILL, { igeneralinsid, skillid }, () => {
      this.play('trial01', this.gnosisbar.node);
      this.loadInfo();
      // From 3 to 4 the skill lights up and the listeners are told; if it is still 3, a toast
      // tells how near the next level is with the insight gained.
      if (this.skilllv > before) {
        this.createSkillUpAction();
        postEvent(userEvent.clickaddskill);
      } else showToast(getTips('upleveltip', getTips(`tipstr${this.gradeOf(this.record?.ignosisval ?? 0) + 1}`)));
      announcePower();
    });
  }
  reqCancel(): void {
    const { petid: igeneralinsid, skillpos: ipos, skillid: iesotericaid } = this;
    ask(cmd.CMD_CANCEL_ESOTERICA, { igeneralinsid, ipos, iesotericaid }, () => {
      for (const event of [userEvent.clickcancelskill, userEvent.clickaddskill, userEvent.petinfoupdate]) postEvent(event);
    });
  }

  /** The next level has been understood: the skill lights up. */
  createSkillUpAction(): void {
    this.play('trial02', this.icon.node);
    const { uplab } = this;
    uplab.text = `${getSkillName(this.skillid)} Lv.${this.skilllv}`;
    // The run before ended faded out and hidden, so visibility, opacity and scale are all set back
    // before the text grows again.
    uplab.node.active = true;
    uplab.node.opacity = 255;
    uplab.node.scale = 0.4;
    // Stops a run still under way, whose final hide would otherwise cut this one short. A full run
    // takes 0.35 + 1 + 0.4 = 1.75 seconds.
    uplab.node.stopAllActions();
    uplab.node.runAction(sequence(scaleTo(0.35, 1, 1, 'backOut'), delay(1), fadeOut(0.4), hide()));
  }
  /**
   * The first call for a name loads the effect, stores it and calls this again; later calls play
   * the stored one. It stays under the node it was first added to, so a name must keep to one
   * node, as trial01 does with the bar and trial02 with the icon.
   */
  private play(name: string, at: Node): void {
    const path = `effect/scene/${name}`;
    const known = this.effects.get(name);
    if (!known) {
      resmanager.loadPrefabAsyn(path, (prefab) => {
        const effect = prefab().getComponent<simpleani>('simpleani');
        if (!effect || !this.isValid) return;
        at.addChild(effect.node);
        this.effects.set(name, effect);
        this.play(name, at);
      });
      return;
    }
    known.bEndHide = true;
    known.node.active = true;
    known.node.runAction(known.createTimeAnimation(name, true));
  }
}
