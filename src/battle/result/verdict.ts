import { getUserDb } from '../../data/userdata';
import { type ClipPlayer, Label } from '../../engine';
import { PK_RET_WIN } from '../../proto';

/** Whether the losers have brought anybody down. */
function wasClose(): boolean {
  const report = getUserDb('pkReport');
  if (!report) return true;
  const winsOfLoser = report.shpkret === PK_RET_WIN ? 'shpaswinscore' : 'shiniwinscore';
  return report.vonerounddata.some((round) => round[winsOfLoser] > 0);
}

/** Lets the verdict on a battle fall; it finds kind words only for a defeat that deserves them. */
export function playVerdict(ani: ClipPlayer, won: boolean, isClose = wasClose()): void {
  const word = ani.node.find('lost/ribbon/word')?.getComponent(Label);
  if (word) word.text = isClose ? '惜败' : '不敌';
  ani.play(won ? 'fightresult01' : 'fightresult02');
}
