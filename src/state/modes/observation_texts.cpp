// The texts that the screens of observation share.
#include <cmath>

#include "master/quests/story_quests.h"
#include "state/modes/observation_utility.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

String HoursOf(std::int64_t seconds) {  // at least two places wide
  return Format(seconds < 36'000 ? " {0}" : "{0}", seconds / 3600);
}

}  // namespace

String ObservationUtility::GenerateTimeString(double totalMinutes) {
  std::int64_t seconds = std::llround(totalMinutes * 60);
  return Format("{0}:{1:00}:{2:00}", HoursOf(seconds), seconds / 60 % 60, seconds % 60);
}

String ObservationUtility::GenerateObserveLimitTime(double seconds, std::uint32_t shortcutAmount,
                                                    const String& endString) {
  auto left = static_cast<std::int64_t>(seconds) - std::int64_t{shortcutAmount} * GetShortCutTicketTime() * 3600;
  return left > 0 ? Format("{0}:{1:00}", HoursOf(left), left / 60 % 60) : endString;
}

String ObservationUtility::GenerateDistanceString(const String& distance) { return Format("(報酬量：{0})", distance); }

String ObservationUtility::GenerateUnlockExplainString(const String& questId) {
  auto quest = CheckId(questId) ? MasterQuestStoryQuest::Instance().Get(questId) : nullptr;
  auto chapter = quest ? MasterQuestStoryChapter::Instance().Get(quest->MasterQuestStoryChapterId) : nullptr;
  if (!chapter) return "";
  String name = Format("{0} {1} ", chapter->DisplayName, quest->DisplayName);
  String difficulty = QuestManager::DifficultyText(static_cast<EnumQuestDifficulty>(quest->QuestDifficulty));
  return (name + difficulty).Trim() + " " + LocalizationLabel::UNLOCK_EXPLAIN;
}

}  // namespace velden
