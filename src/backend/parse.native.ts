import Parse from 'parse/react-native';

export { Parse };
