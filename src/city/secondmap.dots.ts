import { dots as kites } from '../outings/kites/kites.dots';
import { dots as prison } from '../outings/prison/prison.dots';
import { behind, type DotRules } from '../shell/dots';

/** Of what waits on the second map, whatever has no button of its own at home. */
const beyond = [prison.jianyubtn, kites.btnFeiYuan];

export const dots: DotRules = { flygledebtn: behind('SecondScene', () => beyond.some((isDue) => isDue())) };
