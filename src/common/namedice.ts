import { getUserDb } from '../data/userdata';
import type { EditBox } from '../engine';
import { ask } from '../net/ask';
import { ParamWrapper_SORP } from '../proto';

/** Suggests names for an edit box; one list of the server's serves ten times. */
export class namedice {
  /** Names drawn from the present list. */
  private randomTimes = 0;
  private readonly maxRetryTimes = 10;

  constructor(
    private readonly box: EditBox,
    private readonly waiting = true,
  ) {}

  roll(): void {
    if (this.randomTimes > 0) this.showRandomName();
    else this.reqGetRandNameList();
  }
  /** What the player writes in the meantime stays. */
  reqGetRandNameList(): void {
    const { text } = this.box;
    const suggest = () => this.box.text === text && this.showRandomName();
    ask(ParamWrapper_SORP.CMD_GET_RAND_NAME_LIST, {}, suggest, { waiting: this.waiting });
  }
  private showRandomName(): void {
    // The name that stands there would look as if nothing had happened.
    const names = getUserDb('randomNameList')?.filter((name) => name !== this.box.text);
    if (names?.length) {
      this.box.text = names[Math.floor(Math.random() * names.length)];
      this.box.isProposed = true;
    } else this.randomTimes = this.maxRetryTimes;
    if (++this.randomTimes >= this.maxRetryTimes) this.randomTimes = 0;
  }
}
