#include "state/quest/quest_names.h"

#include "basics/id.h"
#include "master/enums/quests.h"
#include "master/quests/story_quests.h"

namespace velden {

String StoryQuestName(const String& questId) {
  auto quest = IsId(questId) ? MasterQuestStoryQuest::Instance().Get(questId) : nullptr;
  if (!quest || !MasterQuestStoryChapter::Instance().Get(quest->MasterQuestStoryChapterId)) return "";
  auto difficulty = static_cast<EnumQuestDifficulty>(quest->QuestDifficulty);
  return Format("{0}「{1}」{2}", quest->MasterQuestStoryChapterId, quest->DisplayName,
                difficulty > EnumQuestDifficulty::NORMAL ? DisplayText(difficulty) : "");
}

String HowItIsOpened(const String& questId) { return OpensAfter(StoryQuestName(questId)); }

String OpensAfter(const String& questName, const char* lineBreak) {
  return questName.IsNullOrEmpty() ? "" : questName + "を" + lineBreak + "クリアすると解放";
}

}  // namespace velden
