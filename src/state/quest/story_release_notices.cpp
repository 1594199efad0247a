#include "state/quest/story_release_notices.h"

#include "master/enums/quests.h"
#include "net/codec/resolver.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/local_save_manager.h"

namespace velden {

VELDEN_RECORDS(StoryQuestReleaseNotifyLocalData)

namespace {

bool FlagAt(const List<bool>& flags, std::int32_t index) {
  return !flags.IsNull() && index < flags.Count() && flags[index];
}
void RaiseFlagAt(List<bool>& flags, std::int32_t index) {
  if (flags.IsNull()) flags = List<bool>::Empty();
  while (flags.Count() <= index) flags.Add(false);
  flags[index] = true;
}

List<bool>* FlagsOf(StoryQuestReleaseNotifyLocalData& data, EnumQuestDifficulty difficulty) {
  return difficulty == EnumQuestDifficulty::HARD     ? &data.QuestHard
         : difficulty == EnumQuestDifficulty::MANIAC ? &data.QuestManiac
                                                     : nullptr;
}

}  // namespace

void StoryReleaseNotices::Load() { LoadLocal(_saveData); }
void StoryReleaseNotices::Save() const { SaveLocal(_saveData); }

bool StoryReleaseNotices::WasDifficultyTold(std::int32_t chapterIndex, EnumQuestDifficulty difficulty) const {
  auto* flags = FlagsOf(*_saveData, difficulty);
  return flags && FlagAt(*flags, chapterIndex);
}
void StoryReleaseNotices::MarkDifficultyTold(std::int32_t chapterIndex, EnumQuestDifficulty difficulty) const {
  if (auto* flags = FlagsOf(*_saveData, difficulty)) RaiseFlagAt(*flags, chapterIndex);
}

bool StoryReleaseNotices::WasChapterTold(std::int32_t chapterIndex) const {
  return FlagAt(_saveData->_unlockChapterList, chapterIndex);
}
void StoryReleaseNotices::MarkChapterTold(std::int32_t chapterIndex) const {
  RaiseFlagAt(_saveData->_unlockChapterList, chapterIndex);
}

static const OnSavesDeleted notices([] { *VeldenManager::state->storyReleases = {}; });

}  // namespace velden
