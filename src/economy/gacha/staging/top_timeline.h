// Introduces the current banner's pick-up riders, inside the banner. Its template is UI/Gacha/Prefab/GachaTopTimeLine.
// TODO: the introduction itself: loading the riders, their showcases and their cards. Until then it shows nothing.
#pragma once
#include "engine/objects/component.h"

namespace velden {

struct Sprite;

class GachaTopTimeLineController : public Component {
 public:
  std::int32_t _count() const { return 0; }  // of the rider on show

  Task ReloadPickupData();  // tells the top screen's LoadingState when it begins and ends
  void PlayTimeline(bool /*isStart*/) {}
  void NextTimeLine() {}
  void StopTimeLine() {}
  void HideRiderModel() {}
  void SetBannerImage(const Ref<Sprite>&) {}
  void ResetLoading() {}
  bool IsEndOrStopTimeline() const { return false; }
};

}  // namespace velden
