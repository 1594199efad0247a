// The rules of the disaster event that other screens ask for.
#pragma once
#include "engine/objects/world.h"

namespace velden {

struct QuestNodeInfo;

struct DisasterState {
  String BackupEventId = "";  // of the event that was last in force
};

struct DodevoDidivaDisasterCommon {
  static inline constinit Global<DisasterState> state;

  // The first node that is open, whose results are still to be seen, or that is being prepared. Null: none.
  static Ref<QuestNodeInfo> GetOpenQuestNodeInfo();
  static Ref<QuestNodeInfo> GetDelayOpenQuestNodeInfo();
  static Ref<QuestNodeInfo> GetPrepareQuestNodeInfo();

  static bool IsOpenDodevoDidivaDisaster();
  static bool IsDelayOpenDodevoDidivaDisaster();
  static bool IsPrepareDodevoDidivaDisaster();
};

}  // namespace velden
