/*
 * Presents the next layer of a tower and starts the fight for it. show fills the panel from the
 * layer's row and opens the line-up at once if nobody stands in it. Confirming asks the server for
 * the fight; its reply leads to the fight scene or, when skipping, closes the panel and refreshes
 * the valley in place, while a refusal is handled by its code. The layer and tower that show sets
 * are used by the taps, so show has to come first.
 */
import type { pvelinehead } from '../../battle/lineup/pvelinehead';
import { setPanelTitle } from '../../common/panelframe';
import { getAuraBase, getMonsterCF, getTips } from '../../data/configdata';
import { GB_FIGHT_SKIP_TYPE } from '../../data/constants';
import { getCurrentLv, getEmbattleFrame, isManned, setFightSkipCfg } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import type { Button, Label, Node, Sprite, Toggle } from '../../engine';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  PK_RET_WIN,
  RET_INVALIDPARAM,
  RET_SECRET_TALLY_NOT_ENOUGH,
  type TServerPack,
} from '../../proto';
import { makeCommAward } from '../../shell/factories';
import { showFight } from '../../shell/fights';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Prefab } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { scrollview } from '../../shell/widgets/scrollview';
import { seatFirsts } from './firstdowns';
import type { ghostvalleyfirstdownitem } from './ghostvalleyfirstdownitem';
import { isSkipping, type Layer, maySkip, skipsFrom, type Tower } from './towers';

const SCENE = 'GhostValleyScene';
const HEAD = 0.84;

/** What the panel wants of the scene on which it shows. */
export interface Valley extends PanelOwner {
  updateView(): void;
  buildLevel(): void;
  reloadTask(): void;
  updateSecretTally(): void;
  showSecretTallyBuyPanel(): void;
  showPveLinePanel(lineUp: number): void;
  showFirstDownPanel(layer: number): void;
}

/**
 * Reads lists such as "101:5|102:3" into [[101, 5], [102, 3]]. Missing or empty text gives [[0]],
 * not an empty list, since Number('') is 0.
 */
const numbersIn = (text = ''): number[][] => text.split('|').map((entry) => entry.split(':').map(Number));

/** The next layer of a tower: who waits there, what he leaves, and who was first past him. */
export class ghostvalleylevelinfopanel extends panelbase<Valley> {
  protected override readonly leavesAnimated = true;
  listEnemy!: Node;
  listAward!: scrollview;
  embattleIcon!: Sprite;
  lblEmbattleName!: Label;
  seats!: readonly ghostvalleyfirstdownitem[];
  btnChallenge!: Button;
  nodeNotOpen!: Node;
  lblOpenLv!: Label;
  toggleSkipFight!: Toggle;
  petHeadPrefab?: Prefab;
  private layer = 0;
  private tower!: Tower;

  /**
   * The type lets show take a null father, but the taps need one: this panel works only when a
   * valley opens it.
   */
  private get valley(): Valley {
    return this.father!;
  }

  override show(father: PanelOwner | null, { row }: Layer, tower: Tower): void {
    super.show(father);
    // Set ahead of the rest, because hasLine and lineUp read the tower further down.
    Object.assign(this, { layer: Number(row.lvl), tower });
    setPanelTitle(this.node, getTips('floorx', this.layer));
    this.showEnemies(row.monster);
    const formation = getAuraBase(Number(row.aura));
    // A row whose aura has no entry hides name and icon, so nothing remains of the layer shown
    // before.
    this.lblEmbattleName.node.active = this.embattleIcon.node.active = Boolean(formation);
    if (formation) {
      this.lblEmbattleName.text = formation.name;
      this.embattleIcon.picture = getEmbattleFrame(formation.aura_id);
    }
    // Drops the lone 0 that an empty award text turns into.
    const awards = numbersIn(row.award).filter(([id]) => id);
    this.listAward.show(
      awards.map(([id, count]) => makeCommAward(id!, count!)),
      { at: 0 },
    );
    // The required level itself is enough: with open_lv 60, a player of level 60 gets the button
    // and one of 59 the notice.
    const isOpen = Number(row.open_lv) <= getCurrentLv();
    this.btnChallenge.node.active = isOpen;
    this.nodeNotOpen.active = !isOpen;
    this.lblOpenLv.text = `${row.open_lv}级开启`;
    this.toggleSkipFight.checked = isSkipping(tower);
    seatFirsts(this.seats, tower, this.layer);
    // reqFight checks this again, since the player may leave the line-up without putting anybody
    // in it.
    if (!this.hasLine) this.lineUp();
  }
  private showEnemies(monsters: string | undefined): void {
    // The panel can be shown again for another layer, whose heads would otherwise join the old
    // ones.
    this.listEnemy.destroyAllChildren();
    for (const [id] of numbersIn(monsters)) {
      const head = this.petHeadPrefab!();
      head.scale = HEAD;
      this.listEnemy.addChild(head);
      const monster = getMonsterCF(id!);
      const cell = head.getComponent<pvelinehead>('pvelinehead')!;
      // Done before the lookup, so that a head whose monster isn't in the configuration shows no
      // progress either.
      cell.hideProgress();
      if (!monster) continue;
      cell.setData(Number(monster.general_id));
      cell.setQuality(Number(monster.quality_lvl));
      cell.setCategory(Number(monster.attr_category));
      cell.setPower(Math.trunc(Number(monster.score)));
      cell.setLevel(Number(monster.lvl));
      cell.createPetStarWithLv(Number(monster.class_lvl));
      cell.hideProgress();
    }
  }

  get hasLine(): boolean {
    // Worked out at each reading, because the line may change while the panel is open.
    return isManned(this.tower.lineUp);
  }
  private lineUp(): void {
    this.valley.showPveLinePanel(this.tower.lineUp);
  }

  private changeSkip(): void {
    const { toggleSkipFight: toggle, tower } = this;
    // The toggle has already changed when this runs, so its present state is the choice to store,
    // 1 for skipping. Where skipping isn't allowed yet, the toggle is put back and a toast names
    // the layer from which it is.
    if (maySkip(tower)) return setFightSkipCfg(GB_FIGHT_SKIP_TYPE.SCHOOL, Number(toggle.checked));
    toggle.checked = false;
    showToast(getTips('passlvcanskiptips', skipsFrom(tower)));
  }

  // ---- the fight

  private reqFight(): void {
    if (!this.hasLine) return this.lineUp();
    // Tower, layer and toggle are read before asking, so the reply is handled for the fight that
    // was requested, even if the panel changes meanwhile.
    const { tower, layer } = this;
    const skips = this.toggleSkipFight.checked;
    // Asked before the fight, since winning it may allow the player to skip from now on.
    const disableSkip = !maySkip(tower);
    const fought = () => {
      const data = { fighttype: tower.fight, disableSkip, atttype: tower.kind };
      const result = getUserDb('pkReport')?.shpkret;
      if (skips) this.hide();
      // A watched fight passes false here; a skipped one passes the valley, on which its result is
      // to appear now that the panel is hidden.
      showFight({ fromscene: SCENE, data }, skips && { on: this.valley, result });
      if (skips) this.refreshValley(result);
    };
    const onFail = (reply: TServerPack) => this.onRefused(reply);
    ask(cmd.CMD_INSTANCE_CHALLENGE, { itype: tower.instance, ilvl: layer }, fought, { onFail });
  }
  /** After a fight that nobody watched. */
  private refreshValley(result: number | undefined): void {
    const { valley } = this;
    valley.updateSecretTally();
    // The tallies are updated whatever the result, but without a win the player has climbed no
    // higher and the layers and tasks can stay.
    if (result !== PK_RET_WIN) return;
    valley.updateView();
    valley.buildLevel();
    valley.reloadTask();
  }
  private onRefused({ shresultid }: TServerPack): void {
    // Too few tallies leave the panel open, so the player can buy some and confirm again. Codes
    // other than the two named here change nothing.
    if (shresultid === RET_SECRET_TALLY_NOT_ENOUGH) this.valley.showSecretTallyBuyPanel();
    if (shresultid !== RET_INVALIDPARAM) return;
    // Another device has climbed on meanwhile.
    this.hide();
    this.valley.updateView();
    this.valley.buildLevel();
  }
  protected override readonly taps: Taps = {
    confirmbtn: () => this.reqFight(),
    linebtn: () => this.lineUp(),
    btnPlay: () => this.valley.showFirstDownPanel(this.layer),
    toggleSkipFight: () => this.changeSkip(),
  };
}
