import { housepanel } from './housepanel';
import { missingSum } from './isles';

/** The hall before the sun: no other house grows higher, and it only grows when they have. */
export class fairylandmainpanel extends housepanel {
  protected readonly hidden = [5, 16, 17];

  protected requirement(_house: unknown, next: Parameters<typeof missingSum>[0]) {
    return ['fairylandmainupperlvtip', missingSum(next)] as const;
  }
}
