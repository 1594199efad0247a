// Where auto laps and the tutorial take part in the result.
#include "battle/result/battle_result_controller.h"
#include "quest/quest_manager.h"

namespace velden {

// TODO: without a tutorial hook, the toggle opens the help and the modal for the number of laps. Set up or end the
// overlay "ScreenSaverModal" and the tally, and stop where the laps are used up.
void BattleResultController::SetupAutoQuestRestart() {
  _autoQuestRestartToggle->SetIsOnWithoutNotify(!_questManager->IsAutoRestartMode);
}

// A page's buttons have come on.
// TODO: under the overlay press OK, else restart in the next frame, else end the laps: the quest can't be repeated.
void BattleResultController::UpdateAutoQuestRestart() {}

// TODO: without the overlay start a new tally, else count the lap in it; save it.
void BattleResultController::CountAutoLap() {}

// TODO: ask the overlay to end. The story that follows a disaster's quest waits until the summary is closed.
void BattleResultController::StopAutoLap() { _autoQuestRestartToggle->SetIsOn(true); }

bool BattleResultController::IsScreenSaverShown() const { return false; }  // TODO: ask the kept overlay.

// TODO: the hook of the tutorial's step, for the prologue's five quests and the two clears of the first chapter.
auto BattleResultController::CreateTutorialClass() -> std::unique_ptr<TutorialClassBase> { return nullptr; }

}  // namespace velden
