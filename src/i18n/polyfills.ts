// Browsers and Node know every language's rules.
export {};
