// Phones carry the record store's engine.
export {};
