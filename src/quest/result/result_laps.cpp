// What auto laps do on the result screens.
#include "quest/laps/lap_count_modal.h"
#include "quest/laps/lap_overlay.h"
#include "quest/parts/restart_button.h"
#include "quest/result/result_screen.h"
#include "state/quest/quest_manager.h"
#include "state/quest/tally.h"
#include "state/stamina.h"
#include "state/velden_manager.h"

namespace velden {

void ResultScreenBase::SetUpLaps() {
  bool isAuto = _questManager->IsAutoLap;
  _singleRunToggle->SetIsOnWithoutNotify(!isAuto);
  _singleRunToggle->onValueChanged.Add(
      Guard(this, [this](bool isSingleRun) { StartTask(isSingleRun ? ShowAutoLapHelpOnce() : ChooseLaps()); }));
  if (!isAuto) {
    StopAutoLap();
    return;
  }

  StartTask(SwitchBackAfterLaps());
  Ptr<LapOverlay> overlay = LapOverlay::Show();
  LapTally tally;
  tally.Load();
  tally.AfterLv = VeldenManager::state->level;
  auto stamina = QuestStamina::Now();
  tally.AfterStamina = stamina.amount;
  tally.AfterMaxStamina = stamina.max;
  tally.StoppedByPlayer = overlay && overlay->IsLastLap();
  tally.Save(/*tellsScreens=*/true);
  if (tally.StoppedByPlayer) StopAutoLap();
}

Task ResultScreenBase::SwitchBackAfterLaps() {
  while (_questManager && _questManager->IsAutoLap) co_await NextFrame();
  _singleRunToggle->SetIsOn(true);
}

Task ResultScreenBase::ChooseLaps() {
  if (!co_await AskForLaps({})) co_return _singleRunToggle->SetIsOn(true);
  co_await OnClickedRestartButton();
}

// Presses a page's buttons once they are active, unless the player is stopping the laps.
Task ResultScreenBase::GoOnWithLaps() {
  auto isLapping = [this] {
    return _questManager->IsAutoLap && IsLapOverlayShown() && !LapOverlay::Current()->IsStopping();
  };
  if (!isLapping()) co_return;
  if (_okButton->interactable) {
    StartTask(OnOKButtonClicked());
  } else if (_restartButton->button()->interactable) {
    co_await NextFrame();
    if (!isLapping()) co_return;
    LapOverlay::Current()->EnableStopButton(false);
    co_await OnClickedRestartButton();
  } else {
    LapOverlay::Current()->EndLaps(LapOverlay::NOT_REPEATABLE);
  }
}

void ResultScreenBase::CountAutoLap(const QuestManager& quest) {
  if (!IsLapOverlayShown()) {
    StartTally(quest);
    return;
  }
  LapTally tally;
  tally.Load();
  ++tally.LapCount;
  tally.Save(/*tellsScreens=*/true);
}

void ResultScreenBase::StopAutoLap() {
  if (auto overlay = LapOverlay::Current()) overlay->EndLaps(LapOverlay::AS_ASKED);
  _singleRunToggle->SetIsOn(true);
}

bool ResultScreenBase::IsLapOverlayShown() { return bool(LapOverlay::Current()); }

}  // namespace velden
