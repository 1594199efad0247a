#include "api/quest/quest_request.h"

#include "api/quest/battle_start.h"
#include "api/quest/progress.h"
#include "net/api_registry.h"
#include "quest/quest_manager.h"

namespace velden {

Ref<RequestTask> QuestRequest::QuestProgressRequest() const {
  return MakeBareRequest<InputQuestProgress, OutputQuestProgress>([progress = _progressState](const auto& answer) {
    *progress = static_cast<EnumQuestProgressState>(answer->QuestState);
    if (*progress != EnumQuestProgressState::IN_PROGRESS && *progress != EnumQuestProgressState::IN_RESULT) return;
    auto quest = QuestManager::CreateFor({"QuestStorySelect", "Loading", "Battle", "QuestResult", "BattleArenaResult",
                                          "BattleArena", "DodevoDidivaDisaster"});
    quest->QuestCategory = static_cast<EnumQuestCategory>(answer->QuestCategory);
    quest->QuestId = answer->MasterQuestId;
    quest->BlockList.AddRange(answer->BlockListArray);
    quest->SpecialeffectTagList.AddRange(answer->SpecialeffectTagListArray);
    quest->QuestMissionInfo = answer->MissionInfo;
    quest->QuestProgressState = *progress;
    quest->QuestUniqueId = answer->UniqueId;
  });
}

}  // namespace velden
