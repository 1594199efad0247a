// Which releases in the story the player has been told of, chapter by chapter.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumQuestDifficulty : std::int32_t;

struct StoryQuestReleaseNotifyLocalData {
  static constexpr auto SAVE_DATA_NAME = "story_quest_release_notify.dat";
  List<bool> QuestHard = List<bool>::Empty();
  List<bool> QuestManiac = List<bool>::Empty();
  List<bool> _unlockChapterList = List<bool>::Empty();
};

// A chapter's index is its place among the nodes of the main story.
class StoryReleaseNotices {
 public:
  StoryReleaseNotices() { Load(); }
  void Load();
  void Save() const;

  bool WasDifficultyTold(std::int32_t chapterIndex, EnumQuestDifficulty difficulty) const;
  void MarkDifficultyTold(std::int32_t chapterIndex, EnumQuestDifficulty difficulty) const;
  bool WasChapterTold(std::int32_t chapterIndex) const;
  void MarkChapterTold(std::int32_t chapterIndex) const;

 private:
  Ref<StoryQuestReleaseNotifyLocalData> _saveData = New<StoryQuestReleaseNotifyLocalData>();
};

}  // namespace velden
