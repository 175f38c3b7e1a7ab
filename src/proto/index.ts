/**
 * The protocol of the game: all messages, commands and constants. Import everything from here.
 *
 *   const request = create(TUseItemParamInSchema, { suin: '1_7', iitemid: ITEMID_VIT });
 *   const text = encodeText(TUseItemParamInSchema, request);        // base64, as it travels
 *   const reply = decodeText(TUseItemParamOutSchema, answer);       // throws ProtocolError
 *
 * Messages are plain objects: `reply.iitemid` reads 0 when the field was never set, `has(reply, 'iitemid')` tells the
 * two apart, a record field is undefined without a value, lists and maps are never missing. Maps are objects by key.
 * `ParamWrapper_SORP.CMD_USE_ITEM` is a command's number, `RequestOf` and `ReplyOf` give the types of its messages.
 */
export { clearField, clone, create, type DescMessage, type MessageInitShape, type MessageShape } from '@bufbuild/protobuf';
export * from './codec';
export * from './commands';
export * from './fields';
export * from './messages';
export * from './paramwrapper_sorp';
export * from './rankingtabs';
export * from './sorpdef_sorp';
export * as SORPDef_SORP from './sorpdef_sorp';
