/*
 * Works out what a general's rise to the next class costs and brings, shows the gain per
 * attribute, and sends the order to the server. The overridden hooks answer for the general handed
 * to them and keep no state of their own. A tap ends in `request`, which goes from the level limit
 * through the materials and a question to the player on to `reqUpgradeClass`. The offered
 * materials are read from `this.offered`, and once the server has answered a `petinfoupdate` event
 * tells the outcome.
 */
import { getStringValue, getTips } from '../../data/configdata';
import { abilityTypesOf, getCurrentLv, getPetBaseSkill, getPetClassAttValue } from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { GXMusic } from '../../data/gxmusic';
import { getGuideValue, setGuideValue } from '../../data/mirror/guide';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { ask } from '../../net/ask';
import {
  COMMCONF_PET_UP_CLASS_LV_LIMIT,
  ParamWrapper_SORP as cmd,
  PK_ATTRTYPE_ATTACK,
  PK_ATTRTYPE_MATTACK,
  PK_ATTRTYPE_PENETRATE,
  PK_ATTRTYPE_TWOATTACK,
  type TGeneralDb,
} from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { postEffect } from '../../shell/music';
import { getCanvas } from '../../shell/navigation';
import { showToast } from '../../shell/toasts';
import { canClassUp, costsOf } from '../dues';
import { agreeToPart } from './parting';
import { attributeOf, capsOf, gainWith, listOf } from './steps';
import { stepview } from './stepview';

/** Tables name both kinds of attack together. */
const inTable = (type: number): number =>
  type === PK_ATTRTYPE_ATTACK || type === PK_ATTRTYPE_MATTACK ? PK_ATTRTYPE_TWOATTACK : type;

/** The way into a general's next class. */
export class upclassview extends stepview {
  protected override price({ iid, shclasslvl }: TGeneralDb) {
    // The row is 1000 times the general's id plus the class to be reached: general 12 in class 3
    // reads row 12004.
    const cell = (column: string) => getStringValue('petclass', 1000 * iid + shclasslvl + 1, column);
    return { items: cell('cost_item'), generals: cell('spe_cost_item') };
  }
  protected override levels(general: TGeneralDb): readonly [number, number] {
    return [general.shlvl, capsOf(general).next];
  }

  /** Place of the skill that the next class opens, from 1; -1 for none. */
  private opened({ iid, shclasslvl }: TGeneralDb): number {
    // The list holds, for each skill, the class that opens it. With [0, 2, 4] and a general in
    // class 1 the search for 2 finds index 1, so the place is 2.
    const place = getPetBaseSkill(iid).petbaseskillArrUnlockLv.indexOf(shclasslvl + 1);
    return place < 0 ? -1 : place + 1;
  }
  protected override gained(general: TGeneralDb): number {
    const place = this.opened(general);
    // Place 1 counts as no gain here, just as -1 does.
    return place > 1 ? getPetBaseSkill(general.iid).petbaseskillArr[place - 1] : 0;
  }

  protected override showAttributes(general: TGeneralDb): void {
    const { iid, shclasslvl, stpkattr } = general;
    const [now, then] = [getPetClassAttValue(iid, shclasslvl), getPetClassAttValue(iid, shclasslvl + 1)];
    for (const [i, type] of abilityTypesOf(iid, PK_ATTRTYPE_PENETRATE).entries()) {
      const key = inTable(type);
      const current = attributeOf(stpkattr, type);
      // The tables hold totals for a class, so the gain is the difference of two rows: 120 now and
      // 150 then hand 30 to `gainWith`. A type that a row lacks counts as 0.
      const gain = gainWith(general, type, (then[key] ?? 0) - (now[key] ?? 0));
      this.rows[i].setData(i + 1, type, current, current + gain);
    }
  }

  override show(general: TGeneralDb): void {
    super.show(general);
    // Taken away first, so that showing another general doesn't leave the guide standing for one
    // who can't rise.
    commonprefabmanager.removeClickGuide(this.upclassbtn);
    const { GUIDE_MAX_LV, GUIDE_PET_UPGRADE_FIRST } = WAKE_GUIDE_KEY;
    const isNew = getCurrentLv() <= GUIDE_MAX_LV && !getGuideValue(GUIDE_PET_UPGRADE_FIRST);
    if (isNew && canClassUp(general.igeneralinsid)) commonprefabmanager.createClickGuide(this.upclassbtn);
  }

  protected override request(general: TGeneralDb): void {
    // One limit for each class, found by the class the general is in now; past the end of the list
    // no level is asked.
    const needed = listOf(COMMCONF_PET_UP_CLASS_LV_LIMIT)[general.shclasslvl] ?? 0;
    if (getCurrentLv() < needed) return showToast(getTips('upclasslvlimit', general.shlvl, needed));
    if (this.upclassbtn.getChild('click')) {
      // Marked before the materials are checked, so a tap that stops there ends the guide too.
      setGuideValue(WAKE_GUIDE_KEY.GUIDE_PET_UPGRADE_FIRST, true);
      commonprefabmanager.removeClickGuide(this.upclassbtn);
    }
    // Nobody is asked to spend what he doesn't have.
    if (this.lacks(general)) return;
    const rise = () => this.reqUpgradeClass(general);
    // Who still lacks, the server says.
    if (!this.isReady(general)) return rise();
    // If generals are given away, the question goes through `agreeToPart`; if only things are
    // spent, the costs panel asks. Either gets `rise` to go on with.
    const [people, costs] = [this.offered.peopleFrom(0), costsOf(this.price(general).items)];
    if (people.length) agreeToPart(people, costs, general.iid, rise);
    else void commpanelmanager.showCostsPanel(getCanvas(), costs, getTips('breakconfirmtip'), rise);
  }
  reqUpgradeClass(general: TGeneralDb): void {
    const { igeneralinsid, shlvl: curlv } = general;
    // Place and level are read before the request leaves, so the event tells of the state before
    // the rise even if the record has changed when the answer comes.
    const unlockskillindex = this.opened(general);
    const vspecost = this.offered.costs((value) => value);
    ask(cmd.CMD_UPGRADE_GENERAL_CLASS, { igeneralinsid, vspecost }, ({ vawardlist }) => {
      postEffect(GXMusic.PET_BREAKTHROUGH);
      this.onDone();
      postEvent(userEvent.petinfoupdate, { isupclass: true, curlv, unlockskillindex, returned: vawardlist });
    });
  }
}
