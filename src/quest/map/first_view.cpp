// The list that the quest scene opens with.
#include "frame/scenes/scene_opening.h"
#include "master/quests/quest_families.h"
#include "quest/lists/category_select.h"
#include "quest/lists/quest_select.h"
#include "quest/map/chapter_select.h"
#include "state/content_release.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"

namespace velden {

bool ChapterSelectController::OpenPlace(const QuestPlace& place) {
  using enum EnumQuestListTabType;
  if (place.category == EnumQuestCategory::STORY_QUEST) return OpenStory(place);
  if (place.tab < EVENT || place.tab > CHALLENGE) return false;
  if (!place.nodeId.IsNullOrEmpty()) return OpenNode(place);
  OpenTab(place.tab);
  return true;
}

void ChapterSelectController::OpenTab(EnumQuestListTabType tab) {
  auto* categories = _categorySelectUI->Get<QuestEventSelectController>();
  categories->Set(tab, _isDetour);
  categories->RequestOpenEnd();
}

// By its quest, or by the chapter alone.
bool ChapterSelectController::OpenStory(const QuestPlace& place) {
  const QuestFamily& story = QuestFamily::Of(EnumQuestCategory::STORY_QUEST);
  auto quest = story.HasQuest(place.questId) ? story.GetQuest(place.questId) : nullptr;
  String chapterId = quest ? quest->MasterQuestNodeId : place.nodeId;
  auto difficulty = quest ? quest->QuestDifficulty : EnumQuestDifficulty::NORMAL;
  for (int i = 0; i < _displayChapterNodeInfoList.Count(); ++i) {
    if (_displayChapterNodeInfoList[i]->NodeInfo->Id != chapterId) continue;
    _scrollCurrentIndex = i;
    auto* quests = _questSelectUI->Get<QuestSelectController>();
    quests->SetQuestSelectMenu(_displayChapterNodeInfoList[i], {.selectDifficulty = difficulty,
                                                                .isFromResult = true,
                                                                .isDetour = _isDetour,
                                                                .detailOf = place.DetailId(),
                                                                .detailLeadsBack = place.detailLeadsBack});
    quests->RequestOpenEnd(/*isFadeBG=*/false);
    return true;
  }
  return false;
}

// The lists on the way to it wait behind it, so that the back key leads through them.
bool ChapterSelectController::OpenNode(const QuestPlace& place) {
  using enum EnumQuestCategory;
  EnumQuestListTabType tab = place.tab;
  auto category = QuestLookups::GetCategoryInfoFromNodeId(tab, place.category, place.nodeId, /*isOpenCheck=*/false);
  auto node = category ? category->GetQuestNodeInfoFormNodeId(place.category, place.nodeId) : nullptr;
  if (!node) return false;
  bool hasNodeList = node->IsNodeGroupId() || node->QuestCategory == COMMISSION_QUEST;
  bool endsAtNodes = hasNodeList && (place.depth == QuestPlace::NODES || !node->CommonQuestInfos.Count());
  if (!(endsAtNodes ? category->IsOpenCategory() : node->IsOpenNode())) return false;
  bool isUnexplained =
      node->QuestCategory == EVENT_QUEST && !ContentRelease::CheckContentRelease(1, "イベントクエスト").IsNullOrEmpty();
  bool isPlayedOut = node->QuestCategory == DAILY_QUEST && !endsAtNodes && node->NodeInfo->PlayCount == 0;

  auto* categories = _categorySelectUI->Get<QuestEventSelectController>();
  categories->Set(tab, _isDetour);
  if (isUnexplained) {
    categories->RequestOpenEnd();
    return true;
  }
  if (isPlayedOut) {
    categories->RequestOpen();
    return true;
  }
  categories->RequestNextEnd();

  if (hasNodeList) {
    auto* nodes = _nodeSelectUI->Get<QuestSelectController>();
    nodes->SetNodeSelectMenu(category, {.selectDifficultyId = node->NodeInfo->DifficultyId, .isDetour = _isDetour});
    if (endsAtNodes) {
      nodes->RequestOpenEnd(/*isFadeBG=*/true);
      return true;
    }
    nodes->RequestNextEnd(/*isFadeBG=*/true);
  }
  auto* quests = _questSelectUI->Get<QuestSelectController>();
  quests->SetQuestSelectMenu(
      node, {.isDetour = _isDetour, .detailOf = place.DetailId(), .detailLeadsBack = place.detailLeadsBack});
  quests->RequestOpenEnd(/*isFadeBG=*/true);
  return true;
}

}  // namespace velden
