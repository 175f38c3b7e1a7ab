/*
 * Reuses the shared resource label at 172 by 36 instead of 164 by 32.
 */
import { resourceLabel } from './itemlabel';

export default () => resourceLabel(172, 36);
