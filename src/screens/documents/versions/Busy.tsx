import { ActivityIndicatorContainer, Indicator } from '../../../components/banners';
import { Fullscreen, Overlay } from '../../../components/containers';

export const Busy = () => (
  <Fullscreen testID="docVersionPreviewFullScreen">
    <Overlay>
      <ActivityIndicatorContainer>
        <Indicator />
      </ActivityIndicatorContainer>
    </Overlay>
  </Fullscreen>
);
