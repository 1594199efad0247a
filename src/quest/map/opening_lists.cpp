// The lists that the quest scene opens with.
#include "frame/scenes/scene_opening.h"
#include "master/quests/quest_families.h"
#include "quest/lists/quest_lists.h"
#include "quest/map/chapter_select_screen.h"
#include "state/content_release.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"

namespace velden {

Task ChapterSelectScreen::ShowListsOf(const SceneOpening& opening) {
  using enum EnumQuestListTabType;
  const QuestPlace& place = *opening.quest;
  if (place.category == EnumQuestCategory::STORY_QUEST) return ShowStoryListOf(opening);
  if (place.tab < EVENT || place.tab > CHALLENGE) return {};
  if (!place.nodeId.IsNullOrEmpty()) return ShowNodeListsOf(opening);
  return _lists->ShowCategories(place.tab, opening.isDetour, QuestLists::Entrance::AT_ONCE);
}

// Finds the chapter by the quest's id or, without a quest, by its own.
Task ChapterSelectScreen::ShowStoryListOf(const SceneOpening& opening) {
  const QuestPlace& place = *opening.quest;
  const QuestFamily& story = QuestFamily::Of(EnumQuestCategory::STORY_QUEST);
  auto quest = story.HasQuest(place.questId) ? story.GetQuest(place.questId) : nullptr;
  String chapterId = quest ? quest->MasterQuestNodeId : place.nodeId;
  int chapter = _chapters.FindIndex([&](auto& node) { return node->NodeInfo->Id == chapterId; });
  if (chapter < 0) return {};
  _shownChapter = chapter;
  return _lists->ShowQuests(_chapters[chapter],
                            {.difficulty = quest ? quest->QuestDifficulty : EnumQuestDifficulty::NORMAL,
                             .isFromResult = true,
                             .isDetour = opening.isDetour,
                             .detailQuestId = place.DetailId(),
                             .backSkipsList = place.backSkipsList},
                            QuestLists::Entrance::AT_ONCE);
}

Task ChapterSelectScreen::ShowNodeListsOf(const SceneOpening& opening) {
  using enum EnumQuestCategory;
  const QuestPlace& place = *opening.quest;
  auto category = QuestLookups::FindEntry(place.tab, place.category, place.nodeId, /*onlyOpen=*/false);
  auto node = category ? category->FindNode(place.category, place.nodeId) : nullptr;
  if (!node) return {};
  bool startsAtNodes =
      QuestLists::HasNodeList(*category) && (place.depth == QuestPlace::NODES || !node->CommonQuestInfos.Count());
  if (!(startsAtNodes ? category->HasOpenNode() : node->IsOpenNode())) return {};
  bool isUnexplained =
      node->QuestCategory == EVENT_QUEST && !ContentRelease::FirstAtStage(1, "イベントクエスト").IsNullOrEmpty();
  bool isPlayedOut = node->QuestCategory == DAILY_QUEST && !startsAtNodes && node->NodeInfo->PlaysLeft == 0;
  if (isUnexplained) return _lists->ShowCategories(place.tab, opening.isDetour, QuestLists::Entrance::AT_ONCE);
  if (isPlayedOut) return _lists->ShowCategories(place.tab, opening.isDetour);
  return _lists->ShowNode(
      category, node, startsAtNodes,
      {.isDetour = opening.isDetour, .detailQuestId = place.DetailId(), .backSkipsList = place.backSkipsList});
}

}  // namespace velden
