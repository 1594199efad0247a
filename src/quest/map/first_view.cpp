// The list that the quest scene opens with: the one that a link or the scene's parameter names, or that was left.
#include "boot/web_view_manager.h"
#include "frame/scenes/scene_opening.h"
#include "frame/state/velden_manager.h"
#include "master/quests/quest_families.h"
#include "quest/lists/category_select.h"
#include "quest/lists/quest_select.h"
#include "quest/map/chapter_select.h"
#include "quest/quest_manager.h"
#include "quest/quest_nodes.h"

namespace velden {

Ptr<QuestManager> ChapterSelectController::KeepContext() {
  return QuestManager::KeepFor({"QuestStorySelect", "Loading", "Battle", "QuestResult"});
}

bool ChapterSelectController::TakeLink() {
  auto links = WebViewManager::Instance();
  if (!links->IsSchemeJumpQuest) return false;
  auto context = KeepContext();
  context->QuestCategory = links->SchemeJumpQuestCategory;
  context->QuestListTabType = links->SchemeJumpQuestListTabType;
  context->QuestNodeId = links->SchemeJumpQuestNodeID;
  context->QuestId = links->SchemeJumpQuestID;
  links->ResetSchemeJumpQuestParam();
  return true;
}

bool ChapterSelectController::OpenFirstView(bool isFromLink) {
  auto context = QuestManager::Current();
  if (TakeOpening().page != ExSceneManager::EX_PARAM::NONE) return OpenTabOfSceneParameter();
  if (!context) return !_isNotifyCheck && !_isChapterNotifyCheck && OpenTabOfSceneParameter();
  if (context->QuestId.IsNullOrEmpty()) return false;
  if (context->QuestCategory == EnumQuestCategory::STORY_QUEST) return ReopenStory(*context);
  return ReopenNode(*context, isFromLink);
}

bool ChapterSelectController::OpenTabOfSceneParameter() {
  using Param = ExSceneManager::EX_PARAM;
  Param& param = ExSceneManager::state->ExtendParam;
  if (param < Param::QUEST_TOP || param > Param::QUEST_CHALLENGE) return false;
  auto tab = static_cast<EnumQuestListTabType>(std::exchange(param, Param::NONE));  // they are numbered alike
  if (tab == EnumQuestListTabType::STORY) return false;
  OpenTab(tab);
  return true;
}

void ChapterSelectController::OpenTab(EnumQuestListTabType tab) {
  auto* categories = _categorySelectUI->Get<QuestEventSelectController>();
  categories->Set(tab, /*isCreateBanner=*/true, _isFromDisaster);
  categories->RequestOpenEnd();
}

bool ChapterSelectController::ReopenStory(const QuestManager& context) {
  const QuestFamily& story = QuestFamily::Of(EnumQuestCategory::STORY_QUEST);
  if (!story.HasQuest(context.QuestId)) return false;
  auto quest = story.GetQuest(context.QuestId);
  for (int i = 0; i < _displayChapterNodeInfoList.Count(); ++i) {
    if (_displayChapterNodeInfoList[i]->NodeInfo->Id != quest->MasterQuestNodeId) continue;
    _scrollCurrentIndex = i;
    auto* quests = _questSelectUI->Get<QuestSelectController>();
    quests->SetQuestSelectMenu(_displayChapterNodeInfoList[i], {.selectDifficulty = quest->QuestDifficulty,
                                                                .isFromResult = true,
                                                                .isFromDodevoDidivaDisaster = _isFromDisaster});
    quests->RequestOpenEnd(/*isFadeBG=*/false);
    return true;
  }
  return false;
}

// The lists on the way to it wait behind it, so that the back key leads through them.
bool ChapterSelectController::ReopenNode(const QuestManager& context, bool isFromLink) {
  using enum EnumQuestCategory;
  EnumQuestListTabType tab = context.QuestListTabType;
  if (tab < EnumQuestListTabType::EVENT || tab > EnumQuestListTabType::CHALLENGE) return false;
  if (tab != EnumQuestListTabType::EVENT && context.QuestNodeId.IsNullOrEmpty()) {  // a mission names only the tab
    OpenTab(tab);
    return true;
  }
  auto category =
      VeldenManager::GetCategoryInfoFromNodeId(tab, context.QuestCategory, context.QuestNodeId, /*isOpenCheck=*/false);
  auto node = category ? category->GetQuestNodeInfoFormNodeId(context.QuestCategory, context.QuestNodeId) : nullptr;
  if (!node || !node->IsOpenNode()) return false;

  bool hasNodeList = node->IsNodeGroupId() || node->QuestCategory == COMMISSION_QUEST;
  bool endsAtNodes =
      hasNodeList && (isFromLink || context.QuestId == WebViewManager::NO_QUEST || !node->CommonQuestInfos.Count());
  bool isUnexplained =
      node->QuestCategory == EVENT_QUEST && !VeldenManager::CheckContentRelease(1, "イベントクエスト").IsNullOrEmpty();
  bool isPlayedOut = node->QuestCategory == DAILY_QUEST && !endsAtNodes && node->NodeInfo->PlayCount == 0;

  auto* categories = _categorySelectUI->Get<QuestEventSelectController>();
  categories->Set(tab, /*isCreateBanner=*/isUnexplained || isPlayedOut, _isFromDisaster);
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
    nodes->SetNodeSelectMenu(category, {.isCreateBanner = false, .isFromDodevoDidivaDisaster = _isFromDisaster});
    if (endsAtNodes) {
      nodes->RequestOpenEnd(/*isFadeBG=*/true);
      return true;
    }
    nodes->RequestNextEnd(/*isFadeBG=*/true);
  }
  auto* quests = _questSelectUI->Get<QuestSelectController>();
  quests->SetQuestSelectMenu(node, {.isFromDodevoDidivaDisaster = _isFromDisaster});
  quests->RequestOpenEnd(/*isFadeBG=*/true);
  return true;
}

}  // namespace velden
