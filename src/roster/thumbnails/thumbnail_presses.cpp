#include "roster/thumbnails/thumbnail_presses.h"

#include "frame/thumbnails/thumbnail_base.h"

namespace velden {

void ThumbnailPresses::WireClick(ThumbnailBase& thumbnail, std::int32_t index) const {
  thumbnail.ClearPressListeners();
  LongPressButton& button = *thumbnail.GetButton();
  button.SetLongPressEndCheck({});
  button.onClickEvent.Clear();
  if (OnThumbnailClick) button.onClickEvent.Add([click = OnThumbnailClick, index] { click(index); });
}

void ThumbnailPresses::WirePresses(ThumbnailBase& thumbnail, std::int32_t index, Action<> beforeProfile) const {
  WireClick(thumbnail, index);
  Event<>& ended = thumbnail.GetButton()->onLongPressEnd;
  if (OnThumbnailLongPress) {
    thumbnail.AnimatePresses();
    ended.Add([pressed = OnThumbnailLongPress, index] { pressed(index); });
  }
  ended.Add(std::move(beforeProfile));
}

}  // namespace velden
