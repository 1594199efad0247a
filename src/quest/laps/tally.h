// The tally of an auto lap (AutoQuestRestartLocalData), as the screens of a quest begin and name it.
#pragma once
#include "engine/values/string.h"

namespace velden {

class QuestManager;
struct AutoQuestRestartLocalData;
struct QuestRow;

void StartTally(const QuestManager& quest);  // a new run of its quest, saved
void NameQuestIn(AutoQuestRestartLocalData& tally, const QuestRow& quest);

String DifficultyTextOf(const QuestRow& quest);  // "Hard", or the arena's league; empty: it has none

}  // namespace velden
