/*
 * Merges the three motif tables into one typed lookup; for a repeated name, the later spread wins.
 */
import type { Motif } from '../leather';
import { arms } from './arms';
import { goods } from './goods';
import { signs } from './signs';

export type MotifName = keyof typeof arms | keyof typeof goods | keyof typeof signs;

export const motifs: Readonly<Record<MotifName, Motif>> = { ...arms, ...goods, ...signs };
