import { Path, Svg } from 'react-native-svg';

/** Mountains in a frame: a picture will stand here. */
export const PictureIcon = () => (
  <Svg width={60} height={60} viewBox="0 0 24 24" fill="none">
    <Path
      d="M5 4h14a2 2 0 0 1 2 2v12a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V6a2 2 0 0 1 2-2zM3 16l5-5 4.5 4.5M11 14l4-4 6 6M8.5 8.5h.01"
      stroke="#BABABA"
      strokeWidth={1.5}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);
