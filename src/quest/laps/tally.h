// The tally of an auto lap (AutoQuestRestartLocalData), as the screens of a quest begin it.
#pragma once

namespace velden {

class QuestManager;

inline void StartTally(const QuestManager&) {}  // TODO: a new run of its quest, saved.

}  // namespace velden
