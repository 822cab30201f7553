interface Frame {
  screenX: number;
  screenY: number;
  width: number;
}

/**
 * Whether an iPad's form has to make room after its keyboard moved: only for a docked keyboard of
 * full width, not for a floating or split one. Nothing when the report doesn't tell.
 */
export function makesRoomAfter(start: Frame | undefined, end: Frame): boolean | undefined {
  if (start?.screenX === 0 && start.screenY === 0) return end.screenX === 0 && end.width > 400;
  return end.screenX > 0 ? false : undefined;
}
