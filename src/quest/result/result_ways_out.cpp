#include "api/quest/quest_request.h"
#include "basics/define.h"
#include "basics/kept_objects.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/scene_history.h"
#include "net/web_request_manager.h"
#include "quest/detail/quest_start.h"
#include "quest/laps/lap_summary.h"
#include "quest/parts/play_cost.h"
#include "quest/parts/restart_button.h"
#include "quest/result/result_screen.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"

namespace velden {

ResultScreenBase::ResultScreenBase() = default;
ResultScreenBase::~ResultScreenBase() = default;

// Stamina may recover and campaigns may end while the screen is shown.
void ResultScreenBase::UpdateFrame() {
  if (_questManager && _restartButton->IsActive()) ShowCostOn(*_restartButton, *_questManager);
}

void ResultScreenBase::SwitchControl(Selectable& control, bool isShown, bool isOn) {
  control.gameObject().SetActive(isShown);
  control.interactable = isShown && isOn;
}

// Gives false only if the title follows. After any other failure the player can still go on.
TaskOf<bool> ResultScreenBase::ReportResultSeen() {
  if (_isResultReported) co_return true;
  LoadingHold loading;
  RunOutcome outcome = co_await WebRequestManager::RunInOrder({QuestRequest::MarkResultAsSeen()});
  _isResultReported = outcome;
  co_return !outcome.leadsToTitle;
}

void ResultScreenBase::Leave(const char* scene, SceneOpening opening) {
  if (SceneHistory::SceneExists(scene)) _canvasGroup->blocksRaycasts = false;
  LoadScene(this, scene, std::move(opening));
}

void ResultScreenBase::LeaveForTheList(const char* scene) { Leave(scene, {.quest = _questManager->ReturnPlace()}); }

bool ResultScreenBase::RefuseReplayIfShort() {
  using enum StartObstacle;
  StartObstacle obstacle = ObstacleTo(*_questManager);
  if (obstacle == NONE) return false;
  bool lapsRunUntilEmpty =
      IsLapOverlayShown() && VeldenManager::state->quests->maxAutoLaps == Common::Define::AutoLapUnlimited;
  if (obstacle != ORDER_ENDED)
    StopAutoLap();  // ORDER_ENDED leads to the title, and the next start tells what the laps have brought
  if (obstacle == QUEST_ENDED)
    StartTask(LeaveClosedQuest());
  else if (obstacle == ORDER_ENDED || !lapsRunUntilEmpty)
    TellOfObstacle(this, obstacle, *_questManager);
  return true;
}

Task ResultScreenBase::LeaveClosedQuest() {
  while (LapSummaryModal::MustBeClosedFirst()) co_await NextFrame();  // it would go with the scene, unread
  if (co_await ReportResultSeen()) LeaveEndedQuest(this);
}

Task ResultScreenBase::OnClickedRestartButton() {
  CountAutoLap(*_questManager);
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (!RefuseReplayIfShort()) co_await PlayAgain();
}

Task ResultScreenBase::PlayAgain() {
  LoadingHold loading;
  if (!co_await ReportResultSeen()) co_return;
  bool isAuto = !_singleRunToggle->IsOn();
  auto start = QuestRequest::StartOrdinaryBattle(_questManager->QuestCategory, _questManager->QuestId,
                                                 /*isRetry=*/true, isAuto);
  if (RunOutcome outcome = co_await SendStart(start); !outcome) {
    if (!outcome.leadsToTitle) StopAutoLap();  // at the title, the next start tells what the laps have brought
    co_return;
  }
  _questManager->IsAutoLap = isAuto;
  auto covered = [] {
    KeptObjects::Instance()->DestroyObject("BattleResultBg");
    KeptObjects::Instance()->DestroyObject("ScreenShotCamera");
  };
  Leave(SceneName::Battle, {.onCovered = covered});
}

}  // namespace velden
