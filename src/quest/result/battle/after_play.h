// What a battle's end and a skip have in common: the lists that they change, and the scenes that follow.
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
