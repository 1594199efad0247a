// After a rider was chosen: the screen on which the player picks what to raise, the rider or one of its tavrins.
//
//   SubScreen<BuildupTavrinSelectController> targets(BuildupTavrinSelectController::PREFAB, {.opener = &gameObject()});
//   targets->Init(rider);
//   co_await targets.Closed();
#pragma once
#include "engine/objects/component.h"
#include "roster/roster.h"

namespace velden {

// TODO: the screen itself.
class BuildupTavrinSelectController : public Component {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/BuildupTavrinSelect";
  Action<bool> OnFinishAction;  // as it destroys itself; true: something was raised
  void Init(const Ref<RiderInfo>&) {}
};

}  // namespace velden
