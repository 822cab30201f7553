import type { ReactNode } from 'react';
import type { DimensionValue, ViewStyle } from 'react-native';
import { TailwindColors } from '../../assets/theme/palettes';
import { CentredTexts } from '../text/baseText';
import { InverseText, OutlineButtonText } from '../text/texts';
import { styled } from '../theme/styled';
import { useTheme } from '../theme/theme';
import { Button, type ButtonProps } from './Button';

interface Framed {
  color?: string;
  paddingVertical?: number | string;
  disabled?: boolean | null;
}

/** Accepts both 10 and "10px". */
const length = (value: number | string) =>
  (typeof value === 'number' ? value : Number.parseFloat(value)) || 0;

const framePadding = ({ paddingVertical }: Framed): ViewStyle => ({
  minHeight: 44,
  padding: 16,
  ...(paddingVertical === undefined || paddingVertical === ''
    ? undefined
    : { paddingVertical: length(paddingVertical) }),
});

const FramedButton = ({ children, ...props }: ButtonProps) => (
  <Button {...props}>
    <CentredTexts value>{children}</CentredTexts>
  </Button>
);

export const ColorButton = styled(
  Button,
  (theme, { color }: { color?: string }) => ({
    backgroundColor: color || theme.brandOrange,
    borderRadius: 8,
    padding: 8,
  }),
  ['color'],
);

export const BorderButton = styled(
  FramedButton,
  (theme, own: Framed) => ({
    borderWidth: 1,
    borderColor: own.color || theme.colorPrimary,
    borderRadius: theme.button.borderRadius,
    opacity: own.disabled ? 0.5 : 1,
    ...framePadding(own),
  }),
  ['color', 'paddingVertical'],
);

export const FilledButton = styled(
  FramedButton,
  (theme, own: Framed) => ({
    backgroundColor: own.color || theme.colorPrimary,
    borderWidth: 1,
    borderColor: own.color || theme.colorPrimary,
    borderRadius: theme.button.borderRadius,
    opacity: own.disabled ? 0.5 : 1,
    ...framePadding(own),
  }),
  ['color', 'paddingVertical'],
);

export const ModalButtonCTA = styled(
  FramedButton,
  (theme, { disabled }: { disabled?: boolean | null }) => {
    const color = disabled ? theme.colorDisabled : theme.colorPrimary;
    return { backgroundColor: color, borderWidth: 1, borderColor: color, padding: 8 };
  },
);

export const InverseButton = styled(Button, theme => ({
  backgroundColor: theme.background.white,
  borderRadius: 2,
  padding: 8,
}));

export const RoundedButton = styled(
  FramedButton,
  (_theme, { color }: { color?: string }) => ({
    borderWidth: 1,
    borderColor: color || TailwindColors.grey._300,
    borderRadius: 6,
    paddingVertical: 13,
    paddingHorizontal: 23,
  }),
  ['color'],
);

/** `padding` is written as in CSS, "16px 32px". */
export function InverseLargeButton({
  padding = '16px 32px',
  width,
  style,
  ...props
}: ButtonProps & { padding?: string; width?: string }) {
  const [vertical = '0', horizontal = vertical] = padding.trim().split(/\s+/);
  return (
    <InverseButton
      {...props}
      style={[
        {
          padding: undefined,
          paddingVertical: length(vertical),
          paddingHorizontal: length(horizontal),
        },
        width !== undefined && {
          width: (width.endsWith('%') ? width : length(width)) as DimensionValue,
        },
        style,
      ]}
    />
  );
}

const isText = (children: ReactNode) =>
  typeof children === 'string' || typeof children === 'number' || Array.isArray(children)
    ? [children].flat().every(child => typeof child === 'string' || typeof child === 'number')
    : false;

export function PrimaryButton({ children, ...props }: ButtonProps & Framed) {
  return (
    <FilledButton paddingVertical="10px" {...props}>
      {isText(children) ? (
        <InverseText style={{ fontWeight: '600' }}>{children}</InverseText>
      ) : (
        children
      )}
    </FilledButton>
  );
}

export function SecondaryButton({ children, ...props }: ButtonProps & Framed) {
  const theme = useTheme();
  return (
    <BorderButton paddingVertical="10px" {...props}>
      {isText(children) ? (
        <OutlineButtonText color={props.color || theme.colorPrimary}>{children}</OutlineButtonText>
      ) : (
        children
      )}
    </BorderButton>
  );
}
