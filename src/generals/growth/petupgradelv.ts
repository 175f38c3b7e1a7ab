import { getNumberValue } from '../../data/configdata';
import { getGeneralDb, isInSacrificeMatrix } from '../../data/datamanager';
import { type BusEvent, registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, type Label, Layout, type Node, type Picture, type Sprite } from '../../engine';
import { image } from '../../kit';
import type { TGeneralDb } from '../../proto';
import { resmanager } from '../../shell/resmanager';
import type { Offer } from './offerings';
import { capsOf } from './steps';
import type { stepview } from './stepview';
import type { upgradeitem } from './upgradeitem';
import type { upgradelevelview } from './upgradelevelview';

/** A general's training page: his levels and, at the end of each class, the way to the next one; or the way to his next star. */
export class petupgradelv extends Component {
  head!: upgradeitem;
  lvlab!: Label;
  profession!: Sprite;
  breaknode!: Node;
  breaklayout!: Node;
  /** A class to come, and one that is reached. */
  pipFrames: readonly Picture[] = [];
  /** Money, experience and stones that the player has. */
  counters!: Node[];
  /** What a step of a class or a star asks for and gives. */
  steps!: stepview;
  /** Missing on the page of the stars. */
  levels: upgradelevelview | null = null;

  private petuid = 0;

  override onLoad(): void {
    registeNotificationCenter(userEvent.upgradechoosepet, ({ data }: BusEvent<Offer>) => this.steps.take(data), this);
    this.steps.onDone = () => this.loadInfo();
    if (this.levels) this.levels.onDone = () => this.loadInfo();
  }
  private get general(): TGeneralDb | null {
    return getGeneralDb(this.petuid);
  }

  showPanel(insId: number): void {
    this.petuid = insId;
    this.node.active = true;
    this.loadInfo();
  }

  /** At the end of a class the way to the next one takes the place of his levels. */
  private loadInfo(): void {
    const { general, levels, steps } = this;
    if (!general) return;
    const offered = isInSacrificeMatrix(general.igeneralinsid);
    const { grade, next } = capsOf(general);
    const breaksThrough = !offered && next > 0 && general.shlvl === grade;
    const showsStep = !levels || breaksThrough;
    steps.node.active = showsStep;
    if (levels) levels.node.active = !showsStep;
    if (showsStep) steps.show(general);
    else levels!.show(general);
    this.refreshTopInfo(general, offered);
    this.showTopItem(general);
  }

  private refreshTopInfo(general: TGeneralDb, offered: boolean): void {
    const { iid, igeneralinsid, shlvl, shclasslvl, shqualitylvl } = general;
    const { classes, shown } = capsOf(general);
    this.lvlab.text = `Lv.${shlvl}${offered ? '' : `/${Math.max(shlvl, shown)}`}`;
    const { head } = this;
    head.setItem(igeneralinsid);
    head.setGeneralFrameBg(shqualitylvl);
    head.setUpgradelvLab(shlvl);
    head.setAttributeIcon(getNumberValue('petbase', iid, 'attr_category'));
    head.showAttributeIcon(true);
    head.setUpgradeStar(shqualitylvl);
    const profession = getNumberValue('petbase', iid, 'profession_type');
    this.profession.picture = resmanager.picture('smallicon', `skillcareer${profession}`);
    this.breaknode.active = this.levels !== null;
    this.breaklayout.destroyAllChildren();
    for (let i = 0; i < classes; i++) this.breaklayout.addChild(image(this.pipFrames[Number(i < shclasslvl)]).node);
    this.breaklayout.getComponent(Layout)?.refresh();
  }
  /** The player's stones are shown only when the next level or step costs some. */
  private showTopItem({ shlvl }: TGeneralDb): void {
    const [, , stones] = this.counters;
    stones.active = this.steps.node.active || Boolean(getNumberValue('petlv', shlvl, 'cost_stone'));
  }

  reqUpgradeLv(): void {
    if (this.general) this.levels?.reqUpgradeLv(this.general);
  }
}
