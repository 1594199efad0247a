// The two small indicators of LoadingIndicators.
#pragma once
#include "engine/ui/image.h"

namespace velden {

class MiniLoadingIndicator : public Component {
 public:
  void Show();
  void Hide();
  void Created() override;
  void FirstFrame() override;

 private:
  Task PlayFrames();
  std::vector<Ref<Sprite>> _frames;
  Ptr<Image> _image;
  StartedTask _animation;
};

class CenterLoadingIndicator : public Component {
 public:
  void Show() { gameObject().SetActive(true); }
  void Hide() { gameObject().SetActive(false); }
  void FirstFrame() override;
};

}  // namespace velden
