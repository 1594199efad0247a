// The ways out of the result: to the list, the orders, a story and a new feature.
#include "api/quest/quest_list.h"
#include "basics/scene_names.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_scenarios.h"
#include "quest/result/battle/battle_result_screen.h"
#include "quest/result/battle/quest_skip.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"

namespace velden {

Task BattleResultScreen::OnQuestListBackButtonClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (!co_await ReportResultSeen()) co_return;
  if (_questManager->QuestListTabType != EnumQuestListTabType::DRAGON_HEAVEN_DISASTER)
    LeaveForTheList(SceneName::QuestStorySelect);
  else if (_followingStoryId.IsNull())
    LeaveForTheList(SceneName::DodevoDidivaDisaster);
  else
    PlayFollowingStory();
}

void BattleResultScreen::PlayFollowingStory() {
  constexpr auto Disaster = EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST;
  auto story = QuestFamily::Of(Disaster).GetQuest(_followingStoryId);
  auto scenario = story ? MasterQuestScenario::Instance().Get(story->MasterQuestScenarioId) : nullptr;
  if (!scenario) {
    LeaveForTheList(SceneName::DodevoDidivaDisaster);
    return;
  }
  _questManager->QuestCategory = Disaster;
  _questManager->QuestId = _followingStoryId;
  Leave(SceneName::ScenarioQuest, {.storyPath = scenario->ResourcePath});
}

Task BattleResultScreen::OnQuestOrderButtonClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (!co_await ReportResultSeen()) co_return;
  Leave(SceneName::QuestOrder, {.clearsHistory = true, .fadeTime = FadeInOut::FADE_TIME::ULTRA_SHORT});
}

Task BattleResultScreen::CoverForRelease() {
  co_await ReportResultSeen().IgnoringResult();
  co_await UntilCalledBack([](Action<> covered) {
    FadeInOut::Instance()->FadeOut(0, 0, 0, FadeInOut::FADE_TIME::SUPER_SHORT, /*fadesMusic=*/true, covered);
  });
}

Task BattleResultScreen::OnClickedQuestSkipButton() {
  std::uint32_t skips = co_await _questSkipButton->ChooseSkips();
  if (!skips) co_return;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (RefuseReplayIfShort()) co_return;
  if (!co_await ReportResultSeen()) co_return;
  if (co_await SkipQuest(this, *_questManager->ReturnPlace(), skips)) {
    _canvasGroup->blocksRaycasts = false;
    co_return;
  }
  _questSkipButton->ShowState();  // the skips may have been counted even if the answer was lost
}

}  // namespace velden
