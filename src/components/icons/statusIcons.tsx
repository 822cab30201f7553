/*
 * Builds round status marks, a coloured disc with an inverse glyph inside, and a centred loading
 * spinner. One factory fixes each mark's default colour and glyph.
 */
import { type ActivityIndicatorProps, View } from 'react-native';
import { Spinner } from '../banners/spinner';
import { Colors } from '../../assets/theme/palettes';
import { type GlyphName, Icon, type IconProps } from './Icon';

interface StatusIconProps extends Partial<IconProps> {
  large?: boolean;
  /** The colour of the disc. */
  bg?: string;
}

/**
 * `icon` is spread last, so a caller can override the glyph, its size or its colour role.
 */
const disc =
  (defaults: { bg: string; name: GlyphName }) =>
  ({ large = false, bg = defaults.bg, ...icon }: StatusIconProps) => {
    // A large disc of 32 holds a glyph of 24 and a small one of 16 a glyph of 12, before `Icon`
    // applies the font scale.
    const size = large ? 32 : 16;
    return (
      <View
        style={{
          width: size,
          height: size,
          borderRadius: size / 2,
          backgroundColor: bg,
          alignItems: 'center',
          justifyContent: 'center',
        }}
      >
        <Icon name={defaults.name} size={size * 0.75} type="inverse" {...icon} />
      </View>
    );
  };

export const WarningIcon = disc({ bg: Colors.orange._500, name: 'warning' });
export const SuccessIcon = disc({ bg: Colors.green._300, name: 'check1' });

/**
 * Fills its parent's height, so the parent needs one for vertical centring.
 */
export const LoadingIndicator = (props: ActivityIndicatorProps) => (
  <View style={{ height: '100%', alignItems: 'center', justifyContent: 'center' }}>
    <Spinner {...props} />
  </View>
);
