import { getTips } from '../../data/configdata';
import { getServerErrorCodeMsg } from '../../data/datamanager';
import { accountErrors } from '../../login/accounterrors';
import { networkhelper } from '../../login/networkhelper';
import { awaitAnswer } from '../../login/patience';
import { showToast } from '../../shell/toasts';
import { setting } from '../contract';

export type Reply = Record<string, unknown>;

const UNKNOWN_ERROR = -2;
const FORM = { 'Content-Type': 'application/x-www-form-urlencoded' };

/** The name of this build at the account platform. */
export const packageName = () => setting('VITE_PACKAGE_NAME');

interface Question {
  readonly onFail?: () => void;
  /** The player waits for the answer and hears when none comes. */
  readonly patient?: boolean;
  readonly asForm?: boolean;
}

/** Asks one of the platform's servers. What can't be reached is told as such, unless `onFail` has something else to say. */
export function askPlatform(
  address: string,
  body: string,
  onReply: (reply: Reply) => void,
  { onFail = () => showToast(getTips('networkerror')), patient = true, asForm = false }: Question = {},
): void {
  const answered = patient ? awaitAnswer() : () => {};
  const read = (reply: Reply) => {
    answered();
    onReply(reply);
  };
  const fail = () => {
    answered();
    onFail();
  };
  networkhelper.sendRequest(address, body, read, fail, asForm ? FORM : undefined);
}

/** Replies name their result now `ret`, now `iRet`. A refusal never reads as a success, whichever of them is 0. */
export function showErrorMsg(...codes: unknown[]): void {
  const code = codes.map(Number).find((number) => number) ?? UNKNOWN_ERROR;
  showToast(accountErrors[code] ?? getServerErrorCodeMsg(UNKNOWN_ERROR));
}
