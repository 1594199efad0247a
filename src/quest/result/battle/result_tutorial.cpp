// The result during the tutorial. The prologue's quests send no end request: their rewards are read from the tables.
#include <algorithm>

#include "api/quest/battle_end.h"
#include "api/quest/battle_rewards.h"
#include "api/quest/quest_list.h"
#include "api/tutorial/tutorial_steps.h"
#include "api/user/profile.h"
#include "basics/id.h"
#include "frame/scenes/scene_history.h"
#include "frame/tutorial/tutorial_manager.h"
#include "master/items/item_set.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_rows.h"
#include "quest/result/battle/battle_result_screen.h"
#include "sound/audio.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

struct PrologueResult {
  EnumTutorialStep step;
  const char* questId;
  const char* earlierBattleId = nullptr;  // the player already has the experience from it
};
constexpr PrologueResult PrologueResults[] = {
    {EnumTutorialStep::STORY_0_1_START, "序章_シナリオクエスト_第一話"},
    {EnumTutorialStep::STORY_0_2_START, "序章_バトルクエスト_1_N"},
    {EnumTutorialStep::STORY_0_3_START, "序章_シナリオクエスト_第二話"},
    {EnumTutorialStep::STORY_0_4_START, "序章_バトルクエスト_2_N", "序章_バトルクエスト_1_N"},
    {EnumTutorialStep::STORY_0_5_START, "序章_シナリオクエスト_第三話"},
};

EnumTutorialStep CurrentTutorialStep() { return TutorialManager::Instance()->Step(); }

const PrologueResult* FindPrologueResult() {
  auto* found = std::ranges::find(PrologueResults, CurrentTutorialStep(), &PrologueResult::step);
  return found == std::end(PrologueResults) ? nullptr : found;
}

// Lists every item that may drop once.
void FillPrologueGains(QuestManager& quest, const QuestRow& row) {
  const QuestFamily& story = QuestFamily::Of(row.Category);
  auto rewardOf = [](const auto& item) {
    return New<CommonQuestRewardListContent>(item->ItemType, item->ItemId, item->Amount);
  };
  quest.GainedKurel = row.KurelRewardAmount;
  quest.GainedExp = row.UserExp;
  for (auto& item : story.FixedRewards(row.MasterRewardFirstClearId)) quest.FirstRewardList.Add(rewardOf(item));
  for (auto& randomId : story.DropTablesOf(row.MasterRewardRandomGroupId1)) {
    for (auto& item : story.PossibleDrops(randomId)) {
      auto isSame = [&](auto& listed) { return listed->ItemType == item->ItemType && listed->ItemId == item->ItemId; };
      if (IsId(item->ItemId) && !quest.RandomRewardList.Any(isSame)) quest.RandomRewardList.Add(rewardOf(item));
    }
  }
}

}  // namespace

bool BattleResultScreen::IsPrologueStep() { return FindPrologueResult(); }

void BattleResultScreen::PrepareTutorialResult() {
  const PrologueResult* prologue = FindPrologueResult();
  _isTutorial = prologue || CurrentTutorialStep() == EnumTutorialStep::STORY_1_2_CLEAR ||
                CurrentTutorialStep() == EnumTutorialStep::STORY_1_4_CLEAR;
  if (!prologue) return;

  const QuestFamily& story = QuestFamily::Of(EnumQuestCategory::STORY_QUEST);
  QuestManager& quest = *TutorialManager::PrologueQuest();
  quest.ForgetGains();
  quest.Choose({.category = EnumQuestCategory::STORY_QUEST,
                .tab = EnumQuestListTabType::STORY,
                .nodeId = "序章",
                .questId = prologue->questId});
  FillPrologueGains(quest, *story.GetQuest(quest.QuestId));

  std::uint32_t before = prologue->earlierBattleId ? story.GetQuest(prologue->earlierBattleId)->UserExp : 0;
  *quest.PlayerBefore = {.BeforeLevel = 1, .BeforeExp = before};
  *quest.PlayerAfter = {.Level = 1, .LevelExp = before + quest.GainedExp};
}

// Explains the rewards of a story, and the experience and drops of a battle.
void BattleResultScreen::ExplainPage() const {
  if (!IsPrologueStep()) return;
  bool isBattle = _quest->QuestType == EnumQuestType::BATTLE;
  if (_page == (isBattle ? RESULT_PAGE_EXPERIENCE : RESULT_PAGE_FIRST_REWARDS))
    TutorialManager::Instance()->StartGuide(1);
  if (isBattle && _page == RESULT_PAGE_DROPS) TutorialManager::Instance()->StartGuide(2);
}

Task BattleResultScreen::EndTutorialResult() {
  if (!IsPrologueStep()) co_return co_await OnQuestListBackButtonClicked();
  RunOutcome report = co_await TutorialManager::Instance()->ReportStep(/*staysInScene=*/false);
  if (report) {
    Audio::MainMusicPlayer()->PlayMusic(SoundNumbers::SndBgmMain::SND_BGM_MAIN_FO_02);
    SceneHistory::state->history.clear();
  } else if (!report.leadsToTitle) {
    _okButton->interactable = true;
  }
}

}  // namespace velden
