// The rules of the arena that other screens ask for.
#pragma once
#include "engine/values/ref.h"

namespace velden {

struct QuestNodeInfo;

struct BattleArenaCommon {
  static Ref<QuestNodeInfo> GetOpenQuestNodeInfo();  // the present tournament, until its results are gone; null: none
  static bool IsOpenBattleArena();
};

}  // namespace velden
