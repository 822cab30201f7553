import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

export function useKeyboardVisible() {
  const [isKeyboardVisible, setVisible] = useState(false);
  useEffect(() => {
    const reports = [
      Keyboard.addListener('keyboardDidShow', () => setVisible(true)),
      Keyboard.addListener('keyboardDidHide', () => setVisible(false)),
    ];
    return () => {
      for (const report of reports) report.remove();
    };
  }, []);
  return { isKeyboardVisible };
}
