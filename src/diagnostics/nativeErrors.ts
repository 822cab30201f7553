import {
  crashReports,
  type NativeErrorFrame,
  type NativeErrorReport,
} from '../platform/crashReports';
import { withoutTokens } from './redact';

export interface StackFrame {
  fileName?: string;
  functionName?: string;
  lineNumber?: number;
  columnNumber?: number;
  source?: string;
}

// "at fn (file:1:2)", "at file:1:2" and Hermes's "at fn (address at file:1:2)".
const chromeLine = /^\s*at (?:(.*?) \()?(?:address at )?(.*?):(\d+):(\d+)\)?\s*$/;
// "fn@file:1:2"
const safariLine = /^(.*?)@(.*?):(\d+):(\d+)\s*$/;

/** Frames as the engine wrote them; no source map is fetched while the app is dying. */
export function parseStack(stack = ''): StackFrame[] {
  return stack.split('\n').flatMap(line => {
    const match = chromeLine.exec(line) ?? safariLine.exec(line);
    if (!match) return [];
    const [, functionName, fileName, lineNumber, columnNumber] = match;
    return {
      functionName: functionName || undefined,
      fileName,
      lineNumber: Number(lineNumber),
      columnNumber: Number(columnNumber),
      source: line,
    };
  });
}

function nativeFrame(frame: StackFrame): NativeErrorFrame {
  const line = frame.lineNumber ?? 0;
  const col = frame.columnNumber ?? 0;
  const file = frame.fileName?.split('?')[0] || '<unknown>';
  return {
    src: frame.source,
    line,
    col,
    fn: frame.functionName ?? '<unknown>',
    file: `${file}:${line}:${col}`,
  };
}

export function createNativeError(error: unknown, frames: StackFrame[]): NativeErrorReport {
  const message = error instanceof Error ? error.message : String(error);
  const report = { message: withoutTokens(message), frames: frames.map(nativeFrame) };
  console.log(JSON.stringify(report, null, 2));
  return report;
}

type Handler = (error: unknown, isFatal?: boolean) => void;

interface ErrorUtils {
  getGlobalHandler(): Handler;
  setGlobalHandler(handler: Handler): void;
}

/** Android: turns a fatal script error into a native crash that carries the script's frames. */
export function setErrorHandler(): void {
  const { ErrorUtils: runtime } = globalThis as { ErrorUtils?: ErrorUtils };
  if (!runtime) return;
  const usualHandler = runtime.getGlobalHandler();

  runtime.setGlobalHandler(async (error, isFatal) => {
    if (!isFatal) {
      usualHandler(error, isFatal);
      return;
    }
    try {
      const frames = parseStack((error as Error).stack);
      await crashReports.current.throwError(createNativeError(error, frames));
    } catch {
      usualHandler(error, isFatal);
    }
  });
}
