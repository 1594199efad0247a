// What a walk or a cleared floor has brought: its screens, one after another.
//
//   co_await TowerResult::Show(walk, TowerResult::RESULT_MODE::REWARD);
#pragma once
#include "engine/objects/task.h"
#include "engine/values/containers.h"

namespace velden {

struct TowerEndInfo;

// Formerly TowerResultController.
struct TowerResult {
  enum class RESULT_MODE { NONE, REWARD, FLOOR_CLEAR };
  enum class RESULT_DATA_STEP {
    DATA_STEP_ITEM_REWARD,
    DATA_STEP_FLOOR_CLEAR,
    DATA_STEP_RECENT_DISPLAY,  // how far the friends have come
    DATA_STEP_TOP_CLEAR,       // nothing more: the roof was shown before the floor's rewards
  };

  static Task Show(Ref<TowerEndInfo> endInfo, RESULT_MODE mode);

  static List<RESULT_DATA_STEP> CreateStepList(const Ref<TowerEndInfo>& endInfo, RESULT_MODE mode);
};

}  // namespace velden
