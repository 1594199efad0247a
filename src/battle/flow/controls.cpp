// The player's side of the conductor: automatic play, speed, pause and menu, the back key, the retire, and auto laps.
#include "battle/flow/battle_controller.h"
#include "battle/flow/lap_doors.h"
#include "combat/rules/mission_controller.h"
#include "state/quest/quest_manager.h"
#include "state/user_local_data.h"

namespace velden {
namespace {

template <class E>
E NextOrFirst(E value, E last) {
  return value >= last ? E{} : static_cast<E>(SlotOf(value) + 1);
}

// Only what the player has just chosen: a lesson begins with settings of its own.
template <class E>
void Remember(std::uint32_t UserLocalData::* setting, E choice) {
  auto saved = UserLocalData::Load();
  (*saved).*setting = static_cast<std::uint32_t>(choice);
  UserLocalData::Save(saved);
}

}  // namespace

void BattleController::SetSettings(const Settings& settings) {
  _course.settings = settings;
  BattleCommon::MenuSettings = {.autoId = static_cast<std::uint32_t>(settings.AutoType),
                                .demoSkipId = settings.IsDemoSkipMode,
                                .speedId = static_cast<std::uint32_t>(settings.SpeedType)};
  ShowControls();
}

void BattleController::ShowControls() const {
  ShowCue(cue::Controls{.autoType = _course.settings.AutoType,
                        .speed = _course.settings.SpeedType,
                        .isAutoLap = _course.quest->IsAutoLap,
                        .isRetiring = _wantsToRetire});
}

void BattleController::ChooseSettings() {
  if (IsTutorial()) {
    SetSettings({});
    return;
  }
  UseSavedSettings();
  if (_course.quest->IsAutoLap) UseLapSettings();
}

void BattleController::UseSavedSettings() {
  auto saved = UserLocalData::Load();
  SetSettings({static_cast<AUTO_TYPE>(saved->AutoType), saved->IsDemoSkip, static_cast<SPEED_TYPE>(saved->SpeedType)});
}

void BattleController::UseLapSettings() {
  SetSettings({.AutoType = AUTO_TYPE::AUTO_SKILL, .IsDemoSkipMode = true, .SpeedType = _course.settings.SpeedType});
}

void BattleController::OnAutoButtonClicked() {
  Settings next = _course.settings;
  next.AutoType = NextOrFirst(next.AutoType, AUTO_TYPE::AUTO_SKILL);
  State().missions.UpdatePlayStyle(next.AutoType);
  SetSettings(next);
  Remember(&UserLocalData::AutoType, next.AutoType);
}

void BattleController::OnSpeedButtonClicked() {
  Settings next = _course.settings;
  next.SpeedType = NextOrFirst(next.SpeedType, SPEED_TYPE::SPEED_MAX);
  SetSettings(next);
  Remember(&UserLocalData::SpeedType, next.SpeedType);
}

void BattleController::OnRetireYesButtonClicked() {
  _wantsToRetire = true;
  ShowControls();
}

void BattleController::StartLaps() {
  UseLapSettings();
  State().missions.SetAutoLapPlayStyle();
}

void BattleController::EndLaps() {
  _course.quest->IsAutoLap = false;
  UseSavedSettings();
  if (_course.phase != BATTLE_PHASE::FAIL && _course.phase != BATTLE_PHASE::RAID_FAIL)
    State().missions.UpdatePlayStyle(_course.settings.AutoType);
}

void BattleController::BeginPause() {
  _isPaused = true;
  ShowHalt();
}

void BattleController::EndPause() {
  _isPaused = false;
  ShowHalt();
}

void BattleController::BeginMenu() {
  _isMenuOpen = true;
  ShowHalt();
}

void BattleController::EndMenu() {
  _isMenuOpen = false;
  ShowHalt();
}

// The pause may open while the menu waits for an answer, and outlast it.
void BattleController::ShowHalt() const {
  ShowCue(cue::Halt{.isHalted = _isPaused || _isMenuOpen, .isMenu = _isMenuOpen});
}

bool BattleController::IsPauseRefused() const {
  return IsTutorial() || _course.quest->IsAutoLap || IsPauseRefusedIn(_course.phase);
}

void BattleController::OnApplicationPause(bool pause) {
  if (!pause || _isPaused || IsPauseRefused()) return;
  if (IsLapSummaryOpen()) return;
  ShowCue(cue::OpenPause{.closesMenu = _isMenuOpen});
}

}  // namespace velden
