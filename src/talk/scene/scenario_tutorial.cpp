// What the tutorial does in the scene "ScenarioQuest": five of its steps play a fixed scenario.
#include <algorithm>

#include "api/observation/observation_requests.h"
#include "api/quest/quest_list.h"
#include "api/quest/quest_request.h"
#include "api/shared/refresh.h"
#include "api/tutorial/tutorial_steps.h"
#include "api/user/parts_changed_by_rewards.h"
#include "frame/popups/loading_holds.h"
#include "frame/tutorial/tutorial_manager.h"
#include "master/enums/quests.h"
#include "net/log_records.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "state/quest/quest_manager.h"
#include "talk/player/talk_script_manager.h"
#include "talk/scene/scenario_quest_scene.h"

namespace velden {

struct ScenarioQuestScene::TutorialScenario {
  EnumTutorialStep step;
  const char* questId;
  const char* script;

  bool IsOfPrologue() const { return step < EnumTutorialStep::DL_COMPLETE; }
};

void ScenarioQuestScene::FindTutorialScenario() {
  using enum EnumTutorialStep;
  static constexpr TutorialScenario Scenarios[] = {
      {ACCOUNT_REGIST, "序章_シナリオクエスト_第一話", "Talk/story/100/mainstory_000_000_0010"},
      {STORY_0_2_RESULT, "序章_シナリオクエスト_第二話", "Talk/story/100/mainstory_000_000_0020"},
      {STORY_0_4_RESULT, "序章_シナリオクエスト_第三話", "Talk/story/100/mainstory_000_000_0030"},
      {STORY_1_1_START, "第1章_シナリオクエスト_第一話", "Talk/story/100/mainstory_000_001_0010"},
      {STORY_1_3_START, "第1章_シナリオクエスト_第二話", "Talk/story/100/mainstory_000_001_0020"},
  };
  auto step = TutorialManager::Instance()->Step();
  auto* found = std::ranges::find(Scenarios, step, &TutorialScenario::step);
  if (found == std::end(Scenarios)) return;

  _tutorialScenario = found;
  if (found->IsOfPrologue()) {
    _questManager = TutorialManager::PrologueQuest();
    _questManager->QuestListTabType = EnumQuestListTabType::STORY;
    _questManager->QuestNodeId = "序章";
  } else if (!_questManager) {
    _questManager = QuestManager::Create();
  }
  _questManager->QuestCategory = EnumQuestCategory::STORY_QUEST;
  _questManager->QuestId = found->questId;
  _script = found->script;
}

Task ScenarioQuestScene::FinishTutorialScript(TalkEnd talk) {
  if (!_tutorialScenario->IsOfPrologue()) co_return co_await ReportTutorialScenario(talk);
  DestroyTalkPlayer();
  if (co_await TutorialManager::Instance()->FinishStep()) LogReading(talk);
}

Task ScenarioQuestScene::ReportTutorialScenario(TalkEnd talk) {
  auto tutorial = TutorialManager::Instance();
  for (;;) {
    LoadingHold loading;
    auto end = QuestRequest::EndTutorialScenario(_questManager->QuestCategory, _questManager->QuestId);
    Refresh refresh =
        Refresh().Then(QuestRequest::Lists()).Resources(PartsChangedByRewards).Then(ObservationRequest::Teams());
    ActionOutcome outcome = co_await SendAction({end}, refresh);
    loading.Release();
    if (outcome.leadsToTitle) co_return;
    if (outcome != ActionOutcome::FAILED) break;
    if (!co_await tutorial->AskToReportAgain()) co_return;
  }

  LogReading(talk);
  co_await ShowRewardsOrEnd();
}

void ScenarioQuestScene::LogReading(TalkEnd talk) const {
  if (!_questManager) return;
  WebRequestManager::SendLogs({LogRequest::KpiTutorialStory({_questManager->QuestId, talk.wasAuto, talk.wasSkipped})});
}

}  // namespace velden
