/** Whether an optional field is set; one that is not reads as 0, '' or false. */
export const has = <M extends object>(message: M, field: keyof M): boolean =>
  Object.hasOwn(message, field) && message[field] !== undefined;

/**
 * A copy of a message's own level, with changes if wanted. Spreading one (`{ ...item }`) would lose the fields that hold
 * their defaults.
 */
export const copy = <M extends object>(message: M, changes: Partial<M> = {}): M =>
  Object.assign(Object.create(Object.getPrototypeOf(message)), message, changes);
