// Where auto laps take part in the result.
#include "battle/core/battle_common.h"
#include "battle/result/battle_result_controller.h"
#include "engine/platform/platform.h"
#include "frame/helpers/define.h"
#include "frame/state/velden_manager.h"
#include "home/menu/global_menu.h"
#include "quest/laps/lap_count_modal.h"
#include "quest/laps/screen_saver.h"
#include "quest/laps/tally.h"
#include "quest/quest_manager.h"
#include "storage/records/quest_records.h"
#include "ui_parts/quest/restart_button.h"

namespace velden {

using ScreenSaver = ScreenSaverModalController;

void BattleResultController::SetupAutoQuestRestart() {
  bool isAuto = _questManager->IsAutoRestartMode;
  _autoQuestRestartToggle->SetIsOnWithoutNotify(!isAuto);
  if (!_isTutorial)
    _autoQuestRestartToggle->onValueChanged.Add(Guard(this, [this](bool isOn) { OnAutoRestartToggled(isOn); }));
  if (!isAuto) {
    StopAutoLap();
    return;
  }

  Platform::Current().neverSleeps = true;
  bool hasCountedLaps = IsScreenSaverShown();
  if (auto overlay = ScreenSaver::Show()) overlay->AutoToggleButton = _autoQuestRestartToggle.get();
  const VeldenState& player = *VeldenManager::state;
  AutoQuestRestartLocalData tally;
  tally.Load();
  tally.AfterLv = player.level;
  tally.AfterStamina = player.questStaminaNow;
  tally.AfterMaxStamina = player.questStaminaMax;
  tally.IsStopByMyself =
      hasCountedLaps && player.AutoLapRemainNum < 1 && player.AutoLapNumLimit != Common::Define::AUTO_LAP_UNLIMITED;
  tally.Save(/*autoUpdate=*/true);
  if (tally.IsStopByMyself) StopAutoLap();
}

void BattleResultController::OnAutoRestartToggled(bool isSingleRun) {
  if (isSingleRun) {
    ShowAutoLapHelpOnce();
    return;
  }
  auto restart = [this] {
    BattleCommon::AutoRestartNum() = 0;
    StartTask(OnClickedRestartButton());
  };
  AskForLaps(this, {.arenaCostLabel = "チケット", .ok = restart, .cancel = [this] {
                      _autoQuestRestartToggle->SetIsOn(true);
                    }});
}

// A page's buttons have come on: the laps press them, unless the player is stopping the laps.
Task BattleResultController::UpdateAutoQuestRestart() {
  auto isLapping = [this] {
    return _questManager->IsAutoRestartMode && IsScreenSaverShown() && !ScreenSaver::Kept()->IsStopping();
  };
  if (!isLapping()) co_return;
  if (_okButton->interactable) {
    GlobalMenuController::EraseStack(1);  // the page's way on
    StartTask(OnOKButtonClicked());
  } else if (_restartButton->button()->interactable) {
    co_await NextFrame();
    if (!isLapping()) co_return;
    ScreenSaver::Kept()->SetEnableCloseButton(false);
    co_await OnClickedRestartButton();
  } else {
    ScreenSaver::Kept()->RequestEndScreenSaver(ScreenSaver::END_TYPE_NO_RESTART_QUEST, /*isManualEnd=*/false);
  }
}

void BattleResultController::CountAutoLap() {
  if (!IsScreenSaverShown()) {
    StartTally(*_questManager);
    return;
  }
  AutoQuestRestartLocalData tally;
  tally.Load();
  ++tally.OrbitNum;
  tally.Save(/*autoUpdate=*/true);
}

void BattleResultController::StopAutoLap() {
  if (auto overlay = ScreenSaver::Kept())
    overlay->RequestEndScreenSaver(ScreenSaver::END_TYPE_NORMAL, /*isManualEnd=*/false);
  _autoQuestRestartToggle->SetIsOn(true);
}

bool BattleResultController::IsScreenSaverShown() const { return bool(ScreenSaver::Kept()); }

}  // namespace velden
