/*
 * Builds the row for a recommended player, which is the plain stranger card under its own name.
 */
import { strangerCard } from './goodfriendsitem';

export default () => strangerCard('goodfriendsrecommenditem');
