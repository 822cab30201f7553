export { TextInput as PlatformTextInput } from 'react-native';
