// What a walk or a cleared floor has brought: its screens, one after another. Whoever shows it sets OnCloseAction,
// which is called once at the end.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/containers.h"

namespace velden {

struct TowerEndInfo;

class TowerResultController : public Component {
 public:
  enum class RESULT_MODE { NONE, REWARD, FLOOR_CLEAR };
  enum class RESULT_DATA_STEP {
    DATA_STEP_ITEM_REWARD,
    DATA_STEP_FLOOR_CLEAR,
    DATA_STEP_RECENT_DISPLAY,  // how far the friends have come
    DATA_STEP_TOP_CLEAR,       // has no screen of its own
  };

  Action<> OnCloseAction;
  void Set(const Ref<TowerEndInfo>& endInfo, RESULT_MODE mode);  // once more only after it has ended

  static bool IsNoData(const Ref<TowerEndInfo>& endInfo);
  static List<RESULT_DATA_STEP> CreateStepList(const Ref<TowerEndInfo>& endInfo, RESULT_MODE mode);

 private:
  Task ShowSteps(Ref<TowerEndInfo> endInfo, List<RESULT_DATA_STEP> steps);
};

}  // namespace velden
