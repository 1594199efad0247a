// The tower's screens that are still to come, by their names. Their templates begin as UI/Common/Prefab/ComingSoon.
// TODO: whoever builds one takes it from here into a header of its own.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/string.h"

namespace velden {

struct CommonRaidGroupInfo;
struct TowerEndInfo;

// What a climb or a floor has brought.
class TowerResultController : public Component {
 public:
  enum class RESULT_MODE { NONE, REWARD, FLOOR_CLEAR };
  Action<> OnCloseAction;
  void Set(const Ref<TowerEndInfo>& /*endInfo*/, RESULT_MODE /*mode*/) {}
  void Update() override {  // it has nothing to show, and is over
    if (auto close = std::exchange(OnCloseAction, nullptr)) close();
  }
};

// The group that the player has met, and the question whether to fight.
class TowerRefreshMatchingModalController : public Component {
 public:
  Action<> OnOkAction, OnCloseAction;
  void Set(const Ref<CommonRaidGroupInfo>& /*groupInfo*/) {}
};

}  // namespace velden
