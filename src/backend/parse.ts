import Parse from 'parse';

export { Parse };
