/*
 * Lights the dot on `mailbtn` while a letter still waits.
 */
import type { DotRules } from '../../shell/dots';
import { checkNewMail } from './letters';

export const dots: DotRules = { mailbtn: checkNewMail };
