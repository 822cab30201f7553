export interface TestRule {
  path?: string;
  method?: string;
  session?: string;
  times?: number;
  delay?: number;
  status?: number;
  body?: unknown;
}

export interface TestMail {
  to: string;
  subject: string;
  text: string;
  /** Of an e-mail about a document. */
  id?: string;
  link?: string;
  msgRemoteId?: string;
}

export interface TestBackend {
  url: string;
  stop(): Promise<void>;
  call(method: string, address: string, body?: unknown, sessionToken?: string): Promise<unknown>;
  reset(): Promise<unknown>;
  addRule(rule: TestRule): Promise<unknown>;
  setFlags(flags: Record<string, boolean>, identity?: string): Promise<unknown>;
  setAnswers(answers: Record<string, unknown>): Promise<unknown>;
  setProvider(
    provider: 'paypal' | 'stripe',
    state: string | Record<string, unknown>,
    sessionToken: string,
  ): Promise<unknown>;
  events(): Promise<Array<{ name?: string; meta?: Record<string, unknown>; session?: string }>>;
  mailbox(): Promise<TestMail[]>;
  newGuest(): Promise<string>;
  newUser(
    email?: string,
    password?: string,
  ): Promise<{ email: string; password: string; sessionToken: string }>;
}

export function connect(url: string, stop?: () => Promise<void>): TestBackend;
