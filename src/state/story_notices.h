// Story quests that are announced once, and the one whose clear is reported to the attribution service.
#pragma once
#include <optional>

#include "engine/values/string.h"

namespace velden {

enum class EnumQuestDifficulty : std::int32_t;

struct StoryNotices {
  struct Difficulty {
    std::int32_t chapterIndex;
    EnumQuestDifficulty difficulty;
    String chapter, questId;  // the first quest
  };
  static std::optional<Difficulty> FindNewDifficulty();
  static void MarkDifficultyAsTold(std::int32_t chapterIndex, EnumQuestDifficulty difficulty);
  static std::optional<std::int32_t> FindNewChapter();  // its index
  static void MarkChapterAsTold(std::int32_t chapterIndex);

  static void RefreshTrackedQuest();
  static void NoteClearOfTrackedQuest(const String& questId);
  static bool IsTrackedQuestCleared();
};

}  // namespace velden
