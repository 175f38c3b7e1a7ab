import { dots as championships } from '../contests/championships/championships.dots';
import { dots as highLadder } from '../contests/highladder/highladder.dots';
import { dots as fairyland } from '../outings/fairyland/fairyland.dots';
import { dots as prison } from '../outings/prison/prison.dots';
import { behind, type DotRules } from '../shell/dots';

/** What waits on the second map is told at home already. */
const beyond = [prison.jianyubtn, fairyland.yunwushan, championships.xiuluochang, highLadder.btnhighladder];

export const dots: DotRules = { flygledebtn: behind('SecondScene', () => beyond.some((isDue) => isDue())) };
