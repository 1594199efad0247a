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
void SetFlagAt(List<bool>& flags, std::int32_t index, bool flag) {
  if (flags.IsNull()) flags = List<bool>::Empty();
  while (flags.Count() <= index) flags.Add(false);
  flags[index] = flag;
}

List<bool>* FlagsOf(StoryQuestReleaseNotifyLocalData& data, EnumQuestDifficulty difficulty) {
  return difficulty == EnumQuestDifficulty::HARD     ? &data.QuestHard
         : difficulty == EnumQuestDifficulty::MANIAC ? &data.QuestManiac
                                                     : nullptr;
}

}  // namespace

void StoryQuestReleaseNotifyManager::Load() { LoadLocal(_saveData); }
void StoryQuestReleaseNotifyManager::Save() const { SaveLocal(_saveData); }

bool StoryQuestReleaseNotifyManager::WasDifficultyTold(std::int32_t chapterIndex,
                                                       EnumQuestDifficulty difficulty) const {
  auto* flags = FlagsOf(*_saveData, difficulty);
  return flags && FlagAt(*flags, chapterIndex);
}
void StoryQuestReleaseNotifyManager::SetDifficultyTold(std::int32_t chapterIndex, EnumQuestDifficulty difficulty,
                                                       bool setFlg) const {
  if (auto* flags = FlagsOf(*_saveData, difficulty)) SetFlagAt(*flags, chapterIndex, setFlg);
}

bool StoryQuestReleaseNotifyManager::WasChapterTold(std::int32_t chapterIndex) const {
  return FlagAt(_saveData->_unlockChapterList, chapterIndex);
}
void StoryQuestReleaseNotifyManager::SetChapterTold(std::int32_t chapterIndex, bool setFlg) const {
  SetFlagAt(_saveData->_unlockChapterList, chapterIndex, setFlg);
}

static const BeginsAnew notices([] { *VeldenManager::state->_storyQuestReleaseNotifyManager = {}; });

}  // namespace velden
