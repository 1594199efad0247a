// Story quests that are announced once, and the one whose clear is reported to the attribution service.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumQuestDifficulty : std::int32_t;

// Formerly in VeldenManager.
struct StoryNotices {
  // story quests that are announced once
  static bool FindNewDifficulty(std::int32_t& chapterIndex, EnumQuestDifficulty& difficulty, String& chapter,
                                String& questId);
  static void MarkDifficultyAsTold(std::int32_t chapterIndex, EnumQuestDifficulty difficulty);
  static bool FindNewChapter(std::int32_t& chapterIndex);
  static void MarkChapterAsTold(std::int32_t chapterIndex);

  // the story quest whose clear is reported to the attribution service
  static void LearnOfTrackedQuest();
  static void NoteClearOfTrackedQuest(const String& questId);
  static bool IsTrackedQuestCleared();
};

}  // namespace velden
