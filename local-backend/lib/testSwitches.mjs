import { setTimeout as wait } from 'node:timers/promises';
import express from 'express';

/**
 * Requests that a test wants delayed or failed. A rule:
 *   path     what the address must contain; absent: any request
 *   method   "POST" …; absent: any
 *   session  only requests of this session, so that tests side by side leave each other alone
 *   times    how many requests it catches (1)
 *   delay    milliseconds to wait first
 *   status   answer with this status and `body` (text or JSON); 0 breaks the connection off;
 *            absent: answer as usual, after the delay
 */
export function createTestSwitches() {
  let rules = [];

  // The browser's Parse client sends its session inside the body.
  const readBody = express.json({ type: () => true, limit: '50mb' });
  const sessionOf = req =>
    req.get('x-fm-session') ||
    req.get('x-parse-session-token') ||
    req.get('authorization')?.replace(/^Bearer /, '') ||
    req.body?._SessionToken;

  const matches = (rule, req) =>
    (!rule.path || req.originalUrl.includes(rule.path)) &&
    (!rule.method || req.method === rule.method) &&
    (!rule.session || sessionOf(req) === rule.session);

  async function applyRules(req, res, next) {
    if (req.method === 'OPTIONS') return next();
    if (req.originalUrl.startsWith('/parse') && rules.some(({ session }) => session)) {
      await new Promise((resolve, reject) =>
        readBody(req, res, error => (error ? reject(error) : resolve())),
      );
    }
    const rule = rules.find(candidate => matches(candidate, req));
    if (!rule) return next();
    rule.times -= 1;
    if (rule.times <= 0) rules = rules.filter(other => other !== rule);
    if (rule.delay) await wait(rule.delay);
    if (rule.status === undefined) return next();
    if (rule.status === 0) return req.socket.destroy();
    res.set('access-control-allow-origin', req.get('origin') ?? '*');
    const { status, body = 'Failed on request' } = rule;
    return typeof body === 'string' ? res.status(status).send(body) : res.status(status).json(body);
  }

  return {
    applyRules,
    add: rule => rules.push({ times: 1, ...rule }),
    clear: () => {
      rules = [];
    },
  };
}
