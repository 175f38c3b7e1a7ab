import { Component } from '../../engine';
import type { beautydestinytemplateitem } from './beautydestinytemplateitem';
import { showFates } from './fates';
import { type Gain, showGains } from './gains';
import type { heldskills } from './heldskills';

/** A beauty's page: the generals meant for her, her skills, and what she adds to the whole team. */
export class beautydestinytemplate extends Component {
  nodeDestinyAssassin!: beautydestinytemplateitem[];
  nodeBeautySkill!: heldskills;
  lblAbility!: Gain[];

  showPanel(_owner: unknown, beauty: number): void {
    showFates(this.nodeDestinyAssassin, beauty);
    this.nodeBeautySkill.show(beauty);
    showGains(this.lblAbility, beauty, 'up_attr');
  }
}
