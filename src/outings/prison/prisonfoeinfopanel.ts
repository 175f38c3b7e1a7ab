/*
 * Fills a panel about one floor of the tower from two sources: the awards come from the floor's
 * table row, the foe and his generals from the stored role info. Showing it for a floor builds
 * both lists afresh, with coin awards lowered by an amount that depends on the player's level.
 * Confirming hands control back to the father, whose showLine goes on to the lineup.
 */
import type { pvelinehead } from '../../battle/lineup/pvelinehead';
import { getCommConf, getTips } from '../../data/configdata';
import { getCurrentLv } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import type { Label, Node } from '../../engine';
import { COMMCONF_PRISON_FIXEDAWARD_MONEY, copy, ITEMID_MONEY, type TGeneralDb, type TPrisonLvlCF } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Prefab } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import type { scrollview } from '../../shell/widgets/scrollview';
import { numberOf } from './prisonitem';

const HEAD = 0.84;

/** Coins that are taken off a floor's award; the amount depends on the player's level. */
function getFixMoney(): number {
  const level = getCurrentLv();
  // Entries read "upTo:amount" and must rise by level, since the first one that reaches the
  // player's level wins. With "10:100|20:300|30:500", level 15 gives 300, and level 40 falls back
  // to the last entry, 500.
  const steps = getCommConf(COMMCONF_PRISON_FIXEDAWARD_MONEY)
    .split('|')
    .map((entry) => entry.split(':'))
    .filter((entry) => entry.length === 2)
    .map((entry) => entry.map(Number) as [upTo: number, amount: number]);
  return (steps.find(([upTo]) => upTo >= level) ?? steps.at(-1))?.[1] ?? 0;
}

/** Whose shadow holds the next floor, how much life it has left, and what it leaves. */
export class prisonfoeinfopanel extends panelbase {
  protected override readonly leavesAnimated = true;
  listAward!: scrollview;
  listEnemy!: Node;
  /** The player whose shadows hold the floor. */
  lblLevel!: Label;
  lblFloor!: Label;
  petHeadPrefab?: Prefab;

  override show(father: PanelOwner | null, level?: TPrisonLvlCF): void {
    super.show(father);
    if (!level) return;
    const foe = getUserDb('prisonRoleInfo')?.vprisonlvldb.find(({ shlvl }) => shlvl === level.shlvl);
    this.lblLevel.text = foe ? getTips('zone', foe.izoneid, foe.snick) : '';
    this.lblFloor.text = numberOf(level);
    this.buildAward(level);
    this.buildEnemy((foe?.vpaspkprofilewrapper ?? []).flatMap(({ stgeneraldb }) => stgeneraldb ?? []));
  }
  private buildAward({ vfixedaward }: TPrisonLvlCF): void {
    // The deduction may exceed the award, so what is left stops at zero: 500 less 300 leaves 200,
    // 500 less 700 leaves 0.
    const left = (count: number) => Math.max(0, count - getFixMoney());
    const awards = vfixedaward.map((award) =>
      award.iawardid === ITEMID_MONEY ? copy(award, { iawardnums: left(award.iawardnums) }) : award,
    );
    this.listAward.show(awards, { at: 0 });
  }
  private buildEnemy(generals: readonly TGeneralDb[]): void {
    // Heads of an earlier showing would otherwise stay in front of the new ones.
    this.listEnemy.destroyAllChildren();
    for (const { iid, shqualitylvl, shlvl, iprisonfullhp, iprisoncurhp } of generals) {
      const node = this.petHeadPrefab!();
      node.scale = HEAD;
      this.listEnemy.addChild(node);
      const head = node.getComponent<pvelinehead>('pvelinehead')!;
      head.setData(iid);
      head.setQuality(shqualitylvl);
      head.setLevel(shlvl);
      // A full value of 0 is raised to 1, so the bar never gets an empty range.
      head.setHPProgress(Math.max(1, iprisonfullhp), iprisoncurhp);
      if (iprisoncurhp <= 0) head.setGray();
    }
  }

  protected override readonly taps: Taps = {
    confirmbtn2: () => {
      (this.father as (PanelOwner & { showLine(): void }) | null)?.showLine();
      this.hide();
    },
  };
}
