import { outsideSdk } from './outsideSdk';

export interface NativeErrorFrame {
  src?: string;
  line: number;
  col: number;
  fn: string;
  file: string;
}

export interface NativeErrorReport {
  message: string;
  frames: NativeErrorFrame[];
}

export interface CrashReports {
  recordError(error: Error): void;
  /** A breadcrumb, kept until the next crash. */
  log(message: string): void;
  setAttribute(name: string, value: string): Promise<void> | void;
  setUserId(userId: string): Promise<void> | void;
  /** Raises a native crash that carries the script's frames. Rejects where it can't. */
  throwError(report: NativeErrorReport): Promise<void>;
}

export const crashReports = outsideSdk<CrashReports>({
  recordError: () => {},
  log: () => {},
  setAttribute: () => {},
  setUserId: () => {},
  throwError: async () => {
    throw new Error('No native crash reporter in this build');
  },
});
