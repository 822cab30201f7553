import type { MsgStatus, RMsg } from '../../models/database/records';
import type { StoredObject } from './classes';
import { PMsgFields } from './fields';
import { removeNilProperties } from '../../domain/nilProperties';
import { PMsg } from './registry';
import { readFields, setGiven, setOrUnset, withCommonFields, writeCommonFields } from './writing';

const { Body, SendTime, Status, DocVersion, ...texts } = PMsgFields;
const textFields = Object.values(texts);

export function createParseMsgFromMsg(
  msg: Partial<RMsg>,
  existing?: StoredObject | null,
): StoredObject {
  const object = existing ?? new PMsg();
  writeCommonFields(object, msg);
  setOrUnset(object, Body, msg.body);
  for (const field of [...textFields, SendTime] as const) setGiven(object, field, msg[field]);
  const { status, docVersion } = msg;
  if (status) {
    const { eventType, eventTime, desc } = status;
    // The one date that the backend keeps as a number.
    object.set(Status, removeNilProperties({ eventType, eventTime: eventTime.getTime(), desc }));
  }
  if (docVersion) {
    const { versionId, createdAt, restoredCreatedAt } = docVersion;
    object.set(DocVersion, removeNilProperties({ versionId, createdAt, restoredCreatedAt }));
  }
  return object;
}

export function createMsgFromParseMsg(object: StoredObject, base: Partial<RMsg>): RMsg {
  const status = object.get(Status) as
    | { eventType: string; eventTime: number; desc?: string }
    | undefined;
  const docVersion = object.get(DocVersion) as RMsg['docVersion'] | undefined;
  return {
    ...withCommonFields(object, base),
    ...readFields(object, [Body, ...textFields]),
    sendTime: object.get(SendTime) ?? 0,
    status: status
      ? ({
          eventType: status.eventType,
          eventTime: new Date(status.eventTime),
          desc: status.desc ?? null,
        } satisfies MsgStatus)
      : base.status,
    docVersion: docVersion
      ? {
          versionId: docVersion.versionId,
          createdAt: docVersion.createdAt,
          restoredCreatedAt: docVersion.restoredCreatedAt ?? null,
        }
      : base.docVersion,
  } as RMsg;
}
