import { root } from './processes.mjs';

/**
 * Pages of other makers that the app shows inside itself, beside those that the build's settings name: where a
 * provider's page leads on to another address, that address belongs here, as "https://checkout.example".
 */
const framedPages = [];

const originOf = address => {
  try {
    const { protocol, origin } = new URL(address);
    return /^https?:$/.test(protocol) ? [origin] : [];
  } catch {
    return [];
  }
};

/** Which addresses a browser lets the built app use: its own, and each that a setting of the build names. */
export function contentPolicy(settings) {
  const backend = settings.EXPO_PUBLIC_LOCAL_BACKEND_URL || 'http://127.0.0.1:4400';
  const named = Object.keys(settings).filter(name => name.startsWith('EXPO_PUBLIC_'));
  const services = new Set(named.flatMap(name => originOf(settings[name])));
  if (!settings.EXPO_PUBLIC_API_URL) services.add(new URL(backend).origin);
  const ours = [...services].join(' ');
  return [
    "default-src 'self'",
    // The record store's engine is WebAssembly.
    "script-src 'self' 'wasm-unsafe-eval'",
    "style-src 'self' 'unsafe-inline'",
    // Logos and photos may lie anywhere.
    "img-src 'self' data: blob: http: https:",
    "font-src 'self' data:",
    `connect-src 'self' data: blob: ${ours}`,
    // Documents are printed from a frame of their own.
    `frame-src 'self' blob: ${[ours, ...framedPages].join(' ')}`,
    "object-src 'none'",
    "base-uri 'none'",
    "form-action 'none'",
  ].join('; ');
}

/** The settings of a build: the environment's, then those of the `.env` files. */
export async function settingsOfBuild(env) {
  // Only there once the packages are installed.
  const { parseProjectEnv } = await import('@expo/env');
  const files = parseProjectEnv(root, { mode: 'production', silent: true });
  return { ...files.env, ...process.env, ...env };
}
