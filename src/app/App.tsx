import { Text } from 'react-native';
import { Env } from '../config/env';

export function App() {
  return <Text>{`Fennimar ${Env.APP_VERSION}`}</Text>;
}
