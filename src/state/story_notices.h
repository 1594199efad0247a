// Story quests that are announced once, and the one whose clear is reported to the attribution service.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumQuestDifficulty : std::int32_t;

// Formerly in VeldenManager.
struct StoryNotices {
  // story quests that are announced once
  static bool StoryQuestDifficultyReleaseNotifyCheck(std::int32_t& chapterIndex, EnumQuestDifficulty& difficulty,
                                                     String& chapter, String& questId);
  static void StoryQuestDifficultyReleaseNotifyOK(std::int32_t chapterIndex, EnumQuestDifficulty difficulty);
  static bool StoryQuestChapterReleaseNotifyCheck(std::int32_t& chapterIndex);
  static void StoryQuestChapterUnlockNotifyOK(std::int32_t chapterIndex);

  // the story quest whose clear is reported to the attribution service
  static void InitTrackingTargetQuestInStory();
  static void UpdateTrackingTargetQuestInStory(const String& questId);
  static bool IsTrackingTargetQuestInStoryCleared();
};

}  // namespace velden
