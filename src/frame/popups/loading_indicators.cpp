#include "frame/popups/loading_indicators.h"

#include "basics/wait_objects.h"
#include "engine/assets/shipped.h"
#include "engine/objects/templates.h"
#include "frame/screens/ui_camera.h"

namespace velden {

VELDEN_COMPONENT(MiniLoadingIndicator, "MiniLoadingController")
VELDEN_COMPONENT(CenterLoadingIndicator, "CenterLoadingController")

// The frames are squares, side by side in one picture.
void MiniLoadingIndicator::Created() {
  Ref<Sprite> sheet = Shipped::GetSprite("UI/Loading/Image/loader_egg");
  int count = std::max(static_cast<int>(sheet->width / sheet->height), 1);
  for (int i = 0; i < count; ++i) {
    auto frame = New<Sprite>(*sheet);
    frame->width = sheet->width / static_cast<float>(count);
    frame->uv.width = sheet->uv.width / static_cast<float>(count);
    frame->uv.x += static_cast<float>(i) * frame->uv.width;
    _frames.push_back(frame);
  }
}

void MiniLoadingIndicator::FirstFrame() { UseUICamera(gameObject()); }

void MiniLoadingIndicator::Show() {
  if (!_image) _image = gameObject().Find("Panel/LoadImage")->Get<Image>();
  gameObject().SetActive(true);
  _animation.Stop();
  _animation = StartTask(PlayFrames());
}

Task MiniLoadingIndicator::PlayFrames() {
  for (std::size_t i = 0;; i = (i + 1) % _frames.size()) {
    _image->sprite = _frames[i];
    co_await WaitForSecondsRealTime(0.2f);
  }
}

void MiniLoadingIndicator::Hide() {
  _animation.Stop();
  gameObject().SetActive(false);
}

void CenterLoadingIndicator::FirstFrame() { UseUICamera(gameObject()); }

}  // namespace velden
