import type { playerhead } from '../../common/playerhead';
import { getMonsterCF, getTips } from '../../data/configdata';
import { getItemCount, getLeagueSelfDataDB } from '../../data/datamanager';
import { type Button, Component, type Label, type Node, type ProgressBar } from '../../engine';
import { ITEMID_OWN_FATWA, LEAGUE_FATWA_PK_SEARCH } from '../../proto';
import { showToast } from '../../shell/toasts';
import { lifeOf, ownKiller } from './prey';

const ABOVE_NAME = 7;
const [WHITE, GREY] = ['#FFFFFF', '#615F5F'];

/** Two ways to a killer of one's own: to look for him, once a day, and to pluck a string. He then waits on the way that led to him. */
export class killercalls extends Component {
  search!: Button;
  summon!: Button;
  /** Parts of the two buttons that turn grey when the button can't be used. */
  searchlooks!: readonly Node[];
  summonlooks!: readonly Node[];
  lblSearch!: Label;
  lblStrings!: Label;
  own!: Node;
  head!: playerhead;
  bar!: ProgressBar;
  lblOwn!: Label;
  /** Why no string can be plucked: a key of the texts table. */
  private refusal = '';

  refresh(): void {
    const own = ownKiller();
    const strings = getItemCount(ITEMID_OWN_FATWA);
    const searched = Boolean(getLeagueSelfDataDB()?.isearchfatwadaynums);
    this.lblStrings.text = String(strings);
    this.showOwn();
    // Later lines win: the player is told the last reason that applies.
    this.refusal = strings ? '' : 'itemLack';
    if (own) this.refusal = 'searchedhavenotkilled';
    if (!searched) this.refusal = 'Searchbeforecalling';
    for (const { color, looks } of [
      { color: own || searched ? GREY : WHITE, looks: this.searchlooks },
      { color: this.refusal ? GREY : WHITE, looks: this.summonlooks },
    ])
      for (const node of looks) node.color = color;
    this.search.interactable = !searched;
    this.lblSearch.node.active = searched && !(this.own.active && this.own.x === this.search.node.x);
  }
  private showOwn(): void {
    const own = ownKiller();
    this.own.active = own !== undefined;
    if (!own) return;
    const { node } = own.ibosstype === LEAGUE_FATWA_PK_SEARCH ? this.search : this.summon;
    this.own.setPosition(node.x, node.y + ABOVE_NAME);
    this.head.setCreateRoleImage(getMonsterCF(own.ibossid)?.general_id);
    const life = lifeOf(own);
    if (!life) return;
    this.bar.progress = life.part;
    this.lblOwn.text = life.text;
  }

  /** Tells why not, when it isn't the time. */
  maySearch(): boolean {
    if (ownKiller()) showToast(getTips('searchedhavenotkilled'));
    return !ownKiller();
  }
  maySummon(): boolean {
    if (this.refusal) showToast(getTips(this.refusal));
    return !this.refusal;
  }
}
