/*
 * Shows one general's attributes, skills and the price of his next levels, and sends the request
 * to raise him. The view keeps only his instance id from the last call of show, so the click
 * handler and the skill refresh look him up again and do nothing if he is gone. A click on the
 * upgrade button checks level cap and costs before asking the server. After success the owner's
 * onDone runs first, then the rows show their gains and the rest of the program is told.
 */
import { getCommConf, getTips } from '../../data/configdata';
import {
  abilityTypesOf,
  getGeneralDb,
  getItemCount,
  getItemSpriteFrame,
  getPetBaseSkill,
  isInSacrificeMatrix,
  showItemIsEnoughPanel,
} from '../../data/datamanager';
import { postEvent, registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Button, type ClickEvent, Component, type Label, type Node, type Sprite } from '../../engine';
import { ask } from '../../net/ask';
import { COMMCONF_GENERAL_MAX_LV, ParamWrapper_SORP as cmd, GENERAL_GOLD_LVL, type TGeneralDb } from '../../proto';
import { setButtonString } from '../../shell/nodes';
import { numbertoChange } from '../../shell/numbers';
import type { Prefab } from '../../shell/resmanager';
import { showToast } from '../../shell/toasts';
import { canPay, levelCosts } from '../dues';
import { tellPower } from '../scene/petdeeds';
import { attributeOf, capsOf } from './steps';
import type { upgradelevelattitem } from './upgradelevelattitem';
import { upgradeskill } from './upgradeskill';

/** Below this level five levels come at once. */
const ALONE = 60;
/** Up to this quality generals can't get a better one, so their highest level is final. */
const LAST_PLAIN = 3;
const [ENOUGH, LACKING] = ['#FFFFFF', '#FF8383'];

/** A general's attributes and skills, and what his next levels cost. */
export class upgradelevelview extends Component {
  rows!: upgradelevelattitem[];
  skills!: Node;
  prices!: Label[];
  /**
   * Runs parallel to prices: entry i of the level costs fills icon i and label i, so both lists
   * need at least as many entries as there are costs.
   */
  priceIcons!: Sprite[];
  /** All that a further level takes; a word stands there when there is none. */
  upgradenode!: Node;
  upgradebtn!: Node;
  maxlabel!: Label;
  skillPrefab?: Prefab;
  /**
   * Set by the owner and called before the gains are shown. A redraw through show hides the gain
   * labels again, so it has to come first.
   */
  onDone: () => void = () => {};

  private insId = 0;

  override onLoad(): void {
    // He may have practised one of them meanwhile.
    const refresh = () => {
      const general = getGeneralDb(this.insId);
      if (general) this.showSkills(general);
    };
    registeNotificationCenter(userEvent.clickaddskill, refresh, this);
  }

  show(general: TGeneralDb): void {
    this.insId = general.igeneralinsid;
    const types = abilityTypesOf(general.iid);
    for (const [i, row] of this.rows.entries()) {
      // The position starts at 1, so the first row gets the stripe. No next value is passed, and
      // setMaxShow(true) hides its label and moves the current value there.
      row.setData(i + 1, types[i], attributeOf(general.stpkattr, types[i]));
      row.setMaxShow(true);
    }
    // At level 59 the button still reads 'upgrade5', from 60 on 'upgrade'. The request carries
    // only the id, so the number of levels isn't decided here.
    setButtonString(this.upgradebtn, getTips(general.shlvl < ALONE ? 'upgrade5' : 'upgrade'));
    this.showPrices(general);
    this.showSkills(general);
  }

  private showPrices(general: TGeneralDb): void {
    const reason = this.endOf(general);
    this.upgradenode.active = !reason;
    this.maxlabel.node.active = Boolean(reason);
    this.maxlabel.text = reason;
    const costs = levelCosts(general.shlvl);
    this.upgradebtn.getComponent(Button)!.inviting = costs.every(canPay);
    for (const [i, [item, count]] of costs.entries()) {
      this.priceIcons[i].picture = getItemSpriteFrame(item);
      this.prices[i].text = numbertoChange(count);
      this.prices[i].node.color = getItemCount(item) < count ? LACKING : ENOUGH;
    }
  }
  /** Why he can't rise further; empty while he can. */
  private endOf({ igeneralinsid, shlvl, shqualitylvl }: TGeneralDb): string {
    // An offered general gets a reason whatever his level. The plain qualities are tested first,
    // so one of quality 3 in the matrix gets 'fulllvtip' and not 'inmatrix'.
    const offered = isInSacrificeMatrix(igeneralinsid);
    if (!offered && shlvl < capsOf(getGeneralDb(igeneralinsid)!).quality) return '';
    if (shqualitylvl <= LAST_PLAIN) return getTips('fulllvtip');
    if (offered) return getTips('inmatrix');
    if (shqualitylvl < GENERAL_GOLD_LVL) return getTips('upgradeleveltip5');
    // The setting is a list split by '|' of which the last entry counts: '80|100|120' would give
    // 120.
    const last = Number(getCommConf(COMMCONF_GENERAL_MAX_LV).split('|').at(-1));
    return getTips(shlvl >= last ? 'upgradeleveltip4' : 'upgradeleveltip2');
  }

  private showSkills({ iid, igeneralinsid, shclasslvl, mskill }: TGeneralDb): void {
    this.skills.destroyAllChildren();
    const { petbaseskillArr, petbaseskillArrUnlockLv } = getPetBaseSkill(iid);
    // Empty places are dropped, but i stays the original index, which the unlock grades and mskill
    // go by. From [7, 0, 9] the second cell shown has place 1 and i 2.
    const known = petbaseskillArr.flatMap((skill, i) => (skill ? [{ skill, i, grade: petbaseskillArrUnlockLv[i] }] : []));
    for (const [place, { skill, i, grade }] of known.entries()) {
      const cell = this.skillPrefab!().getComponent(upgradeskill)!;
      // Centres the row around 0 with 94 between cells: two stand at -47 and 47, three at -94, 0
      // and 94.
      this.skills.addChild(cell.node.setPosition((place - (known.length - 1) / 2) * 94, 0));
      cell.setItem(skill, true, shclasslvl < grade, igeneralinsid);
      // This and setBlockUp must follow setItem, which clears the father and the lock.
      cell.setSkillDialogFather(this.node);
      // The keys of mskill start at 1. Its own blockup decides where there is an entry; otherwise
      // the general's class is compared with the unlock grade.
      cell.setBlockUp(mskill[i + 1]?.blockup ?? shclasslvl < grade, grade);
    }
  }

  onBtnClick({ target }: ClickEvent): void {
    const general = getGeneralDb(this.insId);
    if (!general) return;
    if (target === this.upgradebtn) this.reqUpgradeLv(general);
    else postEvent(userEvent.showupgradedespanel, this.insId);
  }

  reqUpgradeLv(general: TGeneralDb): void {
    if (general.shlvl >= capsOf(general).quality) return showToast(getTips('fulllvtip'));
    // Stops at the first cost for which the panel function returns true, so one click reports at
    // most one cost.
    if (levelCosts(general.shlvl).some(([item, count]) => showItemIsEnoughPanel(count, item))) return;
    // This is a reference, not a copy: the gains come out right only if an update replaces
    // stpkattr instead of changing it in place.
    const { igeneralinsid, stpkattr: before } = general;
    ask(cmd.CMD_UPGRADE_GENERAL_LVL, { igeneralinsid }, () => {
      this.onDone();
      const now = getGeneralDb(igeneralinsid);
      const types = abilityTypesOf(general.iid);
      for (const [i, row] of this.rows.entries())
        row.showGain(attributeOf(now?.stpkattr, types[i]) - attributeOf(before, types[i]));
      postEvent(userEvent.petinfoupdate, { isuplv: true });
      tellPower();
    });
  }
}
