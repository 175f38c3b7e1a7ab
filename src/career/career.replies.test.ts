/*
 * Runs reply handlers directly on made-up replies and looks at what they leave in the user data.
 * Before each test the main task is 7, alltask is empty and no awards are kept, so whatever else
 * is found afterwards came from the reply.
 */
import { beforeEach, expect, test } from 'vitest';
import { parseResponseChallengeFBResult } from '../campaign/campaign.replies';
import { getFBInfo } from '../data/datamanager';
import { getUserDb, setUserDb } from '../data/userdata';
import {
  create,
  encodeText,
  INSTANCE_LUBAN_A,
  NotifyType_Instance,
  RET_INVALIDPARAM,
  RET_OK,
  TASK_TYPE_CONFIDANTE,
  TASK_TYPE_MAIN,
  TASK_TYPE_REWARD_SYSTEM,
  TASK_TYPE_REWARD_SYSTEM_ONE_KEY,
  TGetTaskListParamOutSchema,
  TInstanceChallengeParamOutSchema,
  TInstanceDbSchema,
  TLoginDataOutSchema,
  TTaskDetailSchema,
} from '../proto';
import { parseGetTaskList } from './career.replies';

const award = { iawardid: 1, iawardnums: 5 };
const pack = undefined as never;
/**
 * Every list carries one award, so a test can see whether the handler paid it out or passed it
 * over.
 */
const getList = (itasktype: number, tasks: readonly number[]) =>
  parseGetTaskList.run(
    create(TGetTaskListParamOutSchema, {
      itasktype,
      vawardlist: [award],
      sttasklist: { mtasklist: Object.fromEntries(tasks.map((itaskid) => [itaskid, { itaskid }])) },
    }) as never,
    RET_OK,
    pack,
  );
/**
 * Object keys are strings, hence '3' in the expectation; a kind that was never stored gives an
 * empty list.
 */
const known = (type: number) => Object.keys(getUserDb('alltask')?.[type]?.mtasklist ?? {});

beforeEach(() => {
  setUserDb('loginDataOut', create(TLoginDataOutSchema, { stprofiledb: {} }));
  setUserDb('maintaskinfo', create(TTaskDetailSchema, { itaskid: 7 }));
  setUserDb('commawardList', null);
  setUserDb('alltask', {});
});

test('the main task stays until there is another one', () => {
  getList(TASK_TYPE_MAIN, []);
  expect(getUserDb('maintaskinfo')?.itaskid).toBe(7);
  getList(TASK_TYPE_MAIN, [8]);
  // The new main task goes to maintaskinfo only, and alltask gets no list for it.
  expect([getUserDb('maintaskinfo')?.itaskid, known(TASK_TYPE_MAIN)]).toEqual([8, []]);
});

test.each([
  ['bounties taken at once', TASK_TYPE_REWARD_SYSTEM_ONE_KEY, TASK_TYPE_REWARD_SYSTEM, 1],
  ['a list of another kind', TASK_TYPE_CONFIDANTE, TASK_TYPE_CONFIDANTE, undefined],
])('%s: where they are kept, and what was paid', (_, asked, kept, awards) => {
  getList(asked, [3]);
  expect([known(kept), getUserDb('commawardList')?.length]).toEqual([['3'], awards]);
});

test.each([
  ['a fight', RET_OK, 1],
  ['a refused fight', RET_INVALIDPARAM, undefined],
])('%s corrects what is known of the instance', (_, code, awards) => {
  // The instance travels as encoded bytes under its notify type and its own id. It has to be
  // applied even when the fight was refused, whereas the award is kept only with RET_OK.
  const record = encodeText(TInstanceDbSchema, { imaxlv: 3 });
  const stdatanotify = { mdata: { [NotifyType_Instance]: { msubdata: { [INSTANCE_LUBAN_A]: record } } } };
  const reply = create(TInstanceChallengeParamOutSchema, { vawardlist: [award], stdatanotify });
  parseResponseChallengeFBResult.run(reply as never, code, pack);
  expect([getFBInfo(INSTANCE_LUBAN_A)?.imaxlv, getUserDb('commawardList')?.length]).toEqual([3, awards]);
});
