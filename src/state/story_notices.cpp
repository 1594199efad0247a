#include "state/story_notices.h"

#include "engine/values/find_by_id.h"
#include "master/quests/story_quests.h"
#include "state/adjust_sdk_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/story_release_notices.h"
#include "state/quest_lookups.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

List<Ref<QuestNodeInfo>> StoryChapters() {
  auto& story = VeldenManager::state->quests->mainStoryQuestList;
  return story.IsNullOrEmpty() ? List<Ref<QuestNodeInfo>>::Empty() : story[0]->NodeList;
}

// The first quest of this difficulty, if it is new to the player.
Ref<CommonQuestInfo> NewStoryQuest(const QuestNodeInfo& chapter, EnumQuestDifficulty difficulty) {
  auto row = MasterQuestStoryQuest::Instance().FirstWhere([&](auto& quest) {
    return quest.MasterQuestStoryChapterId == chapter.NodeInfo->Id &&
           quest.QuestDifficulty == static_cast<std::uint32_t>(difficulty);
  });
  if (!row) return nullptr;
  auto quest = FindById(chapter.CommonQuestInfos, &CommonQuestInfo::MasterQuestId, row->Id);
  return quest && quest->IsNew ? quest : nullptr;
}

}  // namespace

auto StoryNotices::FindNewDifficulty() -> std::optional<Difficulty> {
  auto chapters = StoryChapters();
  if (chapters.IsNullOrEmpty()) return {};
  StoryReleaseNotices& told = *VeldenManager::state->storyReleases;
  for (std::int32_t i = 0; i < chapters.Count(); ++i) {
    if (!chapters[i]->IsOpenNode()) continue;
    for (EnumQuestDifficulty released : {EnumQuestDifficulty::HARD, EnumQuestDifficulty::MANIAC}) {
      if (told.WasDifficultyTold(i, released)) continue;
      if (auto quest = NewStoryQuest(*chapters[i], released))
        return Difficulty{i, released, chapters[i]->NodeInfo->Id, quest->MasterQuestId};
    }
  }
  return {};
}

void StoryNotices::MarkDifficultyAsTold(std::int32_t chapterIndex, EnumQuestDifficulty difficulty) {
  VeldenManager::state->storyReleases->MarkDifficultyTold(chapterIndex, difficulty);
  VeldenManager::state->storyReleases->Save();
}

std::optional<std::int32_t> StoryNotices::FindNewChapter() {
  auto chapters = StoryChapters();
  if (chapters.IsNullOrEmpty()) return {};
  std::int32_t newest = chapters.Count() - 1;
  const QuestNodeInfo& chapter = *chapters[newest];
  const String& id = chapter.NodeInfo->Id;
  if (!chapter.IsOpenNode() || !chapter.NodeInfo->IsNew || chapter.CommonQuestInfos.Count() != 1 || id == "序章" ||
      id == "第1章" || VeldenManager::state->storyReleases->WasChapterTold(newest))
    return {};
  return newest;
}

void StoryNotices::MarkChapterAsTold(std::int32_t chapterIndex) {
  VeldenManager::state->storyReleases->MarkChapterTold(chapterIndex);
  VeldenManager::state->storyReleases->Save();
}

void StoryNotices::RefreshTrackedQuest() {
  VeldenManager::state->quests->isTrackedQuestCleared = false;
  if (auto attribution = AdjustSDKManager::Instance(); attribution->HasTrackingQuestion()) {
    constexpr auto Story = EnumQuestCategory::STORY_QUEST;
    String questId = attribution->QuestBeforeTrackingQuestion(), nodeId = QuestLookups::NodeOfQuest(Story, questId);
    auto quest = QuestLookups::FindQuest(QuestLookups::TabOfNode(Story, nodeId), Story, nodeId, questId);
    VeldenManager::state->quests->isTrackedQuestCleared = quest && quest->IsClear && quest->OwnWindow().IsOpen();
  }
  VeldenManager::state->quests->knowsTrackedQuest = true;
}

void StoryNotices::NoteClearOfTrackedQuest(const String& questId) {
  auto attribution = AdjustSDKManager::Instance();
  if (attribution->HasTrackingQuestion() && attribution->QuestBeforeTrackingQuestion() == questId)
    VeldenManager::state->quests->isTrackedQuestCleared = true;
}

bool StoryNotices::IsTrackedQuestCleared() {
  return VeldenManager::state->quests->knowsTrackedQuest && VeldenManager::state->quests->isTrackedQuestCleared;
}

}  // namespace velden
