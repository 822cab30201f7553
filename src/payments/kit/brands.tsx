import type { ReactNode } from 'react';
import { ClipPath, Circle, Defs, G, Path, Rect, Svg, type SvgProps } from 'react-native-svg';
import { Colors } from '../../assets/theme/palettes';

const picture = (width: number, height: number, drawing: ReactNode) =>
  function Picture(props: SvgProps) {
    return (
      <Svg
        width={width}
        height={height}
        viewBox={`0 0 ${width} ${height}`}
        fill="none"
        aria-hidden
        {...props}
      >
        {drawing}
      </Svg>
    );
  };

/** Letters are drawn as lines, so they look the same whatever fonts a device has. */
const Lettering = ({ d, color, width }: { d: string; color: string; width: number }) => (
  <Path d={d} stroke={color} strokeWidth={width} strokeLinecap="butt" strokeLinejoin="miter" />
);

export const VisaIcon = picture(
  26,
  17,
  <>
    <Rect width={26} height={17} rx={2} fill="#0D579C" />
    <Lettering
      color="#FFFFFF"
      width={1.4}
      d="M6.2 5.6 7.6 11.1 10.3 5.6M12.3 5.6 11.2 11.5M16.6 6.6C15.5 5.9 13.8 6.1 13.8 7.2C13.8 8.4 15.9 8.5 15.7 9.8C15.5 11.1 13.6 11.1 12.7 10.4M16.6 11.5 20 5.9 21.2 11.5M17.9 9.8H20.7"
    />
    <Path d="M3.9 5.6H6.2L7 8.7C6.4 7.2 5.3 6.2 3.9 5.6Z" fill="#F3AA43" />
  </>,
);

export const MasterCardIcon = picture(
  26,
  17,
  <>
    <Rect width={26} height={17} rx={2} fill="#060A77" />
    <Circle cx={10.4} cy={8.5} r={4.8} fill="#EB001B" />
    <Circle cx={15.6} cy={8.5} r={4.8} fill="#F79E1B" />
    <Path d="M13 4.465A4.8 4.8 0 0 1 13 12.535A4.8 4.8 0 0 1 13 4.465Z" fill="#FF5F00" />
  </>,
);

export const AmericanExpressIcon = picture(
  23,
  15,
  <>
    <Rect width={23} height={15} rx={2} fill="#2E77BB" />
    <Lettering
      color="#FFFFFF"
      width={1.1}
      d="M2.4 10 4.5 5.2 6.6 10M3.2 8.5H5.8M8.1 10V5.4L10 8.4 11.9 5.4V10M16.6 5.5H13.9V9.5H16.6M13.9 7.5H16.3M17.9 5 21.1 10M21.1 5 17.9 10"
    />
  </>,
);

export const BankIcon = picture(
  26,
  17,
  <>
    <Rect x={0.5} y={0.5} width={25} height={16} rx={1.5} fill="#FFFFFF" stroke="#B9C0C9" />
    <Path
      d="M13 2.8 18.4 5.6V6.6H7.6V5.6ZM8.6 7.6H10V11.6H8.6ZM12.3 7.6H13.7V11.6H12.3ZM16 7.6H17.4V11.6H16ZM7.6 12.4H18.4V13.8H7.6Z"
      fill="#4A5461"
    />
  </>,
);

export const CreditCardIcon = ({ style, ...props }: SvgProps) => (
  <Svg width={57} height={56} viewBox="0 0 57 56" fill="none" aria-hidden style={style} {...props}>
    <Defs>
      <ClipPath id="creditCardSquare">
        <Rect x={0.5} width={56} height={56} />
      </ClipPath>
    </Defs>
    <G clipPath="url(#creditCardSquare)">
      <Path
        d="M11 12H46A4.5 4.5 0 0 1 50.5 16.5V39.5A4.5 4.5 0 0 1 46 44H11A4.5 4.5 0 0 1 6.5 39.5V16.5A4.5 4.5 0 0 1 11 12ZM6.5 22.5H50.5M14 35.5H19M25 35.5H30"
        stroke={Colors.blue._700}
        strokeWidth={3.5}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </G>
  </Svg>
);

const letterP = 'M4.2 1H9.8C13.2 1 14.7 2.8 14 5.8C13.3 9 11 10.4 7.9 10.4H5.7L4.8 15H1.3Z';

const payPalDrawing = (
  <>
    <G transform="translate(2.4 2.6)">
      <Path d={letterP} fill="#179BD7" />
    </G>
    <Path d={letterP} fill="#253B80" />
    <Path
      d="M6.6 3.6H12.2C13 3.6 13.7 3.7 14.3 3.9C14.4 4.4 14.3 5.1 14.1 5.8C13.4 9 11 10.4 7.9 10.4H5.7L5.3 12.4L4.9 13.5Z"
      fill="#222D65"
    />
    <Lettering
      color="#253B80"
      width={2}
      d="M21.2 15 23.4 4.1H26.3C28.5 4.1 29.6 5.1 29.2 7.1C28.8 9.1 27.4 10 25.2 10H22.4M37 14.1 38.3 7.5M37.8 10.8C37.4 12.8 36 14 34.2 14C32.5 14 31.7 12.8 32.1 10.8C32.5 8.8 33.8 7.6 35.6 7.6C37.3 7.6 38.2 8.8 37.8 10.8ZM41 7 42.6 13.4M47.3 7 42.4 15.6C41.8 16.6 41.2 17 39.6 17"
    />
    <Lettering
      color="#179BD7"
      width={2}
      d="M49.2 15 51.4 4.1H54.3C56.5 4.1 57.6 5.1 57.2 7.1C56.8 9.1 55.4 10 53.2 10H50.4M65 14.1 66.3 7.5M65.8 10.8C65.4 12.8 64 14 62.2 14C60.5 14 59.7 12.8 60.1 10.8C60.5 8.8 61.8 7.6 63.6 7.6C65.3 7.6 66.2 8.8 65.8 10.8ZM69 15 71.4 3.4"
    />
  </>
);

/** Keeps its own scale whatever width and height it gets. */
export const PayPalIcon = (props: SvgProps) => (
  <Svg width={73} height={18} fill="none" aria-hidden {...props}>
    {payPalDrawing}
  </Svg>
);

/** The same logo on a provider's tile, where it fills the size it gets. */
export const PayPalLogo = (props: SvgProps) => (
  <Svg width={90} height={22} viewBox="0 0 73 18" fill="none" aria-hidden {...props}>
    {payPalDrawing}
  </Svg>
);

export const StripeLogo = (props: SvgProps) => (
  <Svg width={66} height={28} viewBox="0 0 66 28" fill="none" aria-hidden {...props}>
    <Lettering
      color="#635BFF"
      width={3.4}
      d="M11.2 11.5C9.9 10.6 4.4 9.6 4.4 12.4C4.4 15.2 11 13.7 11 17.2C11 20.6 5 20.1 3 18.6M16.6 5V16.7C16.6 18.9 18.2 19.6 20.6 18.9M14 11.2H20.8M25.4 20.7V9.5M25.6 14.5C25.8 12 27.4 10.9 29.8 11.3M33.4 9.5V20.7M33.4 4.6V7.6M39 24.4V9.5M39 15.1C39 12.6 40.4 11 42.6 11C44.8 11 46.2 12.6 46.2 15.1C46.2 17.6 44.8 19.2 42.6 19.2C40.4 19.2 39 17.6 39 15.1ZM51.4 15.3H59.8C59.8 12.5 58.2 11 55.8 11C53.2 11 51.6 12.7 51.6 15.2C51.6 18 53.4 19.2 56 19.2C57.4 19.2 58.6 18.9 59.6 18.3"
    />
  </Svg>
);
