#include "client/testing/quest_ways.h"

#include "engine/app/finder.h"
#include "frame/scenes/fade.h"
#include "master/quests/quest_families.h"
#include "quest/lists/category_select_screen.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/story_release_notices.h"
#include "state/quest_lookups.h"
#include "state/velden_manager.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

QuestListScreen* RestingList(const Stage& stage) {
  for (const char* name : {"CategorySelect", "NodeSelect", "QuestSelect"})
    for (GameObject* object : FindShown(stage.world, name))
      if (auto* list = object->Get<QuestListScreen>(); list && list->IsAtRest()) return list;
  return nullptr;
}

}  // namespace

void QuestWays::OpenQuestMap() {
  if (app->stage.world.activeScene().name != "QuestStorySelect") Touch("クエスト");
  WaitFor("デイリー");
}

void QuestWays::WaitForList() {
  WaitForScene("QuestStorySelect");
  WaitUntil(
      [&] { return !TouchCover::IsUp() && !FadeInOut::Instance()->IsFadingOrCovered() && RestingList(app->stage); });
}

void QuestWays::OpenChapter(int index) {
  auto& strip = app->stage.Get<HorizontalScrollView>("ChapterSelect/_scrollView");
  while (strip.GetCurrentIndex() != index) {
    Touch(strip.GetCurrentIndex() < index ? "RightButton" : "LeftButton");
    WaitUntil([&] { return strip.State == HorizontalScrollView::SLIDE_STATE::STOP; });
  }
  Touch(Format("Chapter{0}", index).str().c_str());
  WaitForList();
}

void QuestWays::OpenCategories(EnumQuestCategory kind) {
  using enum EnumQuestCategory;
  Touch(kind == EVENT_QUEST ? "_questSelectButtonList1" : kind == DAILY_QUEST ? "デイリー" : "チャレンジ");
  WaitForList();
  app->stage.Step(2);
  if (IsTouchable("_skipButton")) Touch("_skipButton");
}

void QuestWays::ScrollTo(const String& bannerName) {
  constexpr int MostDrags = 40, Frames = 6;
  app->stage.Step(2);
  for (int i = 0; i < MostDrags && !IsTouchable(bannerName.str().c_str()); ++i) {
    auto* list = RestingList(app->stage)->gameObject().GetInChildren<ScrollRect>().front();
    if (i > 0 && list->NormalizedPosition().y <= 0) break;  // it is locked, or not there
    app->stage.Press(*list);
    app->stage.Move({0, 300}, Frames);
    app->stage.Step(Frames);
    app->stage.Release();
    list->StopMovement();
  }
}

void QuestWays::ForgetStoryNews() {
  LocalSaveManager::Delete(StoryQuestReleaseNotifyLocalData::SAVE_DATA_NAME, LocalSaveManager::SavePath());
  VeldenManager::state->storyReleases = New<StoryReleaseNotices>();
}

String QuestWays::GoToQuest(EnumQuestCategory category, const String& questId) {
  OpenQuestMap();
  auto quest = QuestFamily::Of(category).GetQuest(questId);
  auto tab = QuestLookups::TabOfNode(category, quest->MasterQuestNodeId);
  auto entry = QuestLookups::FindEntry(tab, category, quest->MasterQuestNodeId, /*onlyOpen=*/true);
  auto node = entry->FindNode(category, quest->MasterQuestNodeId);
  auto siblings = List<Ref<QuestNodeInfo>>::Empty();
  for (auto& other : entry->NodeList)
    if (other->IsOpenNode() && other->NodeInfo->DifficultyId == node->NodeInfo->DifficultyId) siblings.Add(other);
  int nodeIndex = siblings.FindIndex([&](auto& other) { return other == node; });
  auto openBanner = [&](const String& banner) {
    ScrollTo(banner);
    Touch(banner.str().c_str());
    WaitForList();
  };

  if (category == EnumQuestCategory::STORY_QUEST) {
    OpenChapter(nodeIndex);
  } else {
    OpenCategories(category);
    auto listed = QuestCategorySelectScreen::ListedCategories(tab);
    openBanner(Format("Category{0}", listed.FindIndex([&](auto& other) { return other == entry; })));
    for (auto& difficulty : entry->CommissionDifficultyInfoList)
      if (difficulty->DifficultyId == node->NodeInfo->DifficultyId) Touch(difficulty->DisplayName.str().c_str());
    if (node->IsInGroup() || entry->IsCommissionQuest()) openBanner(Format("Node{0}", nodeIndex));
  }

  if (node->HasNormalQuest)
    Touch(Format("_difficultyButtonList{0}", static_cast<int>(quest->QuestDifficulty) - 1).str().c_str());
  app->stage.Wait(0.4);
  String banner =
      Format("Quest{0}", node->CommonQuestInfos.FindIndex([&](auto& info) { return info->MasterQuestId == questId; }));
  ScrollTo(banner);
  return banner;
}

}  // namespace velden
