/**
 * All static configuration: the shipped tables, the texts, and what the server sent.
 * Nothing here fails: what is missing reads as "", 0, null or an empty list.
 */
export * from './config/commconf';
export * from './config/rows';
export * from './config/serverconfig';
export * from './config/servergetters';
export * from './config/tablegetters';
export * from './config/tables';
export * from './config/texts';
