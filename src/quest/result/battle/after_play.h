// What follows both a battle and a skip: the next scenes, and the lists that must be fetched again.
#pragma once
#include "api/shared/refresh.h"

namespace velden {

class QuestManager;
enum class EnumQuestCategory : std::int32_t;

struct NextScenes {
  const char* result;
  const char* questSelect;
};
NextScenes NextScenesOf(const QuestManager& quest);

Refresh RefreshAfterWin(EnumQuestCategory category, const String& questId, const Refresh& first = {});

}  // namespace velden
