import {
  ActivityContainer,
  ActivityIndicatorContainer,
  Indicator,
} from '../../../components/banners';
import { Fullscreen, Overlay } from '../../../components/containers';

export const TarnikBusy = ({ testID }: { testID: string }) => (
  <Fullscreen>
    <Overlay>
      <ActivityContainer>
        <ActivityIndicatorContainer>
          <Indicator testID={testID} />
        </ActivityIndicatorContainer>
      </ActivityContainer>
    </Overlay>
  </Fullscreen>
);
