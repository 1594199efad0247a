// Where auto laps take part in the result.
#include "quest/laps/lap_count_modal.h"
#include "quest/laps/screen_saver.h"
#include "quest/parts/restart_button.h"
#include "quest/result/result_screen.h"
#include "state/quest/quest_manager.h"
#include "state/quest/tally.h"
#include "state/stamina.h"
#include "state/velden_manager.h"

namespace velden {

using ScreenSaver = ScreenSaverModalController;

void ResultScreenBase::TakeUpLaps() {
  bool isAuto = _questManager->IsAutoLap;
  _autoQuestRestartToggle->SetIsOnWithoutNotify(!isAuto);
  _autoQuestRestartToggle->onValueChanged.Add(
      Guard(this, [this](bool isSingleRun) { StartTask(isSingleRun ? ShowAutoLapHelpOnce() : ChooseLaps()); }));
  if (!isAuto) {
    StopAutoLap();
    return;
  }

  StartTask(SwitchBackAfterLaps());
  Ptr<ScreenSaver> overlay = ScreenSaver::Show();
  AutoQuestRestartLocalData tally;
  tally.Load();
  tally.AfterLv = VeldenManager::state->level;
  auto stamina = QuestStamina::Now();
  tally.AfterStamina = stamina.amount;
  tally.AfterMaxStamina = stamina.max;
  tally.IsStopByMyself = overlay && overlay->IsLastLap();
  tally.Save(/*autoUpdate=*/true);
  if (tally.IsStopByMyself) StopAutoLap();
}

Task ResultScreenBase::SwitchBackAfterLaps() {
  while (_questManager && _questManager->IsAutoLap) co_await NextFrame();
  _autoQuestRestartToggle->SetIsOn(true);
}

Task ResultScreenBase::ChooseLaps() {
  if (!co_await AskForLaps({})) co_return _autoQuestRestartToggle->SetIsOn(true);
  co_await OnClickedRestartButton();
}

// A page's buttons have come on: the laps press them, unless the player is stopping the laps.
Task ResultScreenBase::GoOnWithLaps() {
  auto isLapping = [this] {
    return _questManager->IsAutoLap && IsScreenSaverShown() && !ScreenSaver::Kept()->IsStopping();
  };
  if (!isLapping()) co_return;
  if (_okButton->interactable) {
    StartTask(OnOKButtonClicked());
  } else if (_restartButton->button()->interactable) {
    co_await NextFrame();
    if (!isLapping()) co_return;
    ScreenSaver::Kept()->EnableStopButton(false);
    co_await OnClickedRestartButton();
  } else {
    ScreenSaver::Kept()->EndLaps(ScreenSaver::NOT_REPEATABLE);
  }
}

void ResultScreenBase::CountAutoLap(const QuestManager& quest) {
  if (!IsScreenSaverShown()) {
    StartTally(quest);
    return;
  }
  AutoQuestRestartLocalData tally;
  tally.Load();
  ++tally.OrbitNum;
  tally.Save(/*autoUpdate=*/true);
}

void ResultScreenBase::StopAutoLap() {
  if (auto overlay = ScreenSaver::Kept()) overlay->EndLaps(ScreenSaver::AS_ASKED);
  _autoQuestRestartToggle->SetIsOn(true);
}

bool ResultScreenBase::IsScreenSaverShown() { return bool(ScreenSaver::Kept()); }

}  // namespace velden
