// What a walk or a cleared floor has brought: its screens, one after another.
//
//   co_await TowerResult::Show(walk, TowerResult::RESULT_MODE::REWARD);
#pragma once
#include "engine/objects/task.h"
#include "engine/values/containers.h"

namespace velden {

struct TowerEndInfo;

struct TowerResult {
  enum class RESULT_MODE { NONE, REWARD, FLOOR_CLEAR };
  enum class Page {
    FINDS,
    FLOOR,
    FRIENDS_PROGRESS,  // how far the friends have come
    NOTHING_MORE,      // the roof was shown before the floor's rewards
  };

  static Task Show(Ref<TowerEndInfo> walk, RESULT_MODE mode);

  static List<Page> PagesOf(const Ref<TowerEndInfo>& walk, RESULT_MODE mode);
};

}  // namespace velden
