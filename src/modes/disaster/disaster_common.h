// The rules of the disaster event that other screens ask for.
#pragma once
#include "engine/values/ref.h"

namespace velden {

struct QuestNodeInfo;

struct DodevoDidivaDisasterCommon {
  // The first node that is open, whose results are still to be seen, or that is being prepared. Null: none.
  static Ref<QuestNodeInfo> GetOpenQuestNodeInfo();
  static Ref<QuestNodeInfo> GetDelayOpenQuestNodeInfo();
  static Ref<QuestNodeInfo> GetPrepareQuestNodeInfo();

  static bool IsOpenDodevoDidivaDisaster();
  static bool IsDelayOpenDodevoDidivaDisaster();
  static bool IsPrepareDodevoDidivaDisaster();
};

}  // namespace velden
