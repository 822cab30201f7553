import type { BoxProps } from '../styles/Styled';
import type { Breakpoint } from '../theme/defaultTheme';
import { BoxComponent } from './boxes';

export const StackComponent = (props: BoxProps) => <BoxComponent display="flex" {...props} />;

type TurningProps = BoxProps & { breakpoint?: Breakpoint };

export const ColumnToRowStack = ({ breakpoint = 'md', ...props }: TurningProps) => (
  <StackComponent flexDirection={{ base: 'column', [breakpoint]: 'row' }} {...props} />
);

/** While it is a column, the last child is on top. */
export const ReverseColumnToRowStack = ({ breakpoint = 'md', ...props }: TurningProps) => (
  <StackComponent flexDirection={{ base: 'column-reverse', [breakpoint]: 'row' }} {...props} />
);

type VisibilityProps = BoxProps &
  (
    | { /** Hidden from this width on. */ above: Breakpoint; below?: undefined }
    | { /** Hidden until this width. */ below: Breakpoint; above?: undefined }
  );

export const VisibilityBox = ({ above, below, ...props }: VisibilityProps) => (
  <BoxComponent
    display={
      above ? { base: 'block', [above]: 'none' } : { base: 'none', [below ?? 'md']: 'block' }
    }
    {...props}
  />
);
