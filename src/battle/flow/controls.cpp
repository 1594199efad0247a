// The player's side of the conductor: automatic play, speed, pause and menu, the back key, the retire, and auto laps.
#include "battle/flow/battle_conductor.h"
#include "battle/flow/lap_doors.h"
#include "combat/rules/battle_missions.h"
#include "state/quest/quest_manager.h"
#include "state/user_local_data.h"

namespace velden {
namespace {

template <class E>
E NextOrFirst(E value, E last) {
  return value >= last ? E{} : static_cast<E>(SlotOf(value) + 1);
}

// Saves only the setting that the player has just chosen. In a lesson, the others aren't his own.
template <class E>
void SaveSetting(std::uint32_t UserLocalData::* setting, E choice) {
  auto saved = UserLocalData::Load();
  (*saved).*setting = static_cast<std::uint32_t>(choice);
  UserLocalData::Save(saved);
}

}  // namespace

void BattleConductor::SetSettings(const Settings& settings) {
  _course.settings = settings;
  BattleCommon::MenuSettings = {.autoId = static_cast<std::uint32_t>(settings.AutoType),
                                .demoSkipId = settings.SkipsPerformances,
                                .speedId = static_cast<std::uint32_t>(settings.SpeedType)};
  ShowControls();
}

void BattleConductor::ShowControls() const {
  ShowCue(cue::Controls{.autoType = _course.settings.AutoType,
                        .speed = _course.settings.SpeedType,
                        .isAutoLap = _course.quest->IsAutoLap,
                        .isRetiring = _wantsToRetire});
}

void BattleConductor::ChooseSettings() {
  if (IsTutorial()) {
    SetSettings({});
    return;
  }
  UseSavedSettings();
  if (_course.quest->IsAutoLap) UseLapSettings();
}

void BattleConductor::UseSavedSettings() {
  auto saved = UserLocalData::Load();
  SetSettings({static_cast<AUTO_TYPE>(saved->AutoType), saved->SkipsDemos, static_cast<SPEED_TYPE>(saved->SpeedType)});
}

void BattleConductor::UseLapSettings() {
  SetSettings({.AutoType = AUTO_TYPE::AUTO_SKILL, .SkipsPerformances = true, .SpeedType = _course.settings.SpeedType});
}

void BattleConductor::OnAutoButtonClicked() {
  Settings next = _course.settings;
  next.AutoType = NextOrFirst(next.AutoType, AUTO_TYPE::AUTO_SKILL);
  _course.battle.missions.UpdatePlayStyle(next.AutoType);
  SetSettings(next);
  SaveSetting(&UserLocalData::AutoType, next.AutoType);
}

void BattleConductor::OnSpeedButtonClicked() {
  Settings next = _course.settings;
  next.SpeedType = NextOrFirst(next.SpeedType, SPEED_TYPE::SPEED_MAX);
  SetSettings(next);
  SaveSetting(&UserLocalData::SpeedType, next.SpeedType);
}

void BattleConductor::OnRetireYesButtonClicked() {
  _wantsToRetire = true;
  ShowControls();
}

void BattleConductor::StartLaps() {
  UseLapSettings();
  _course.battle.missions.SetAutoLapPlayStyle();
}

void BattleConductor::EndLaps() {
  _course.quest->IsAutoLap = false;
  UseSavedSettings();
  bool isLost = _course.phase == BATTLE_PHASE::DEFEAT || _course.phase == BATTLE_PHASE::DEFEAT_BY_TURNS;
  if (!isLost)  // a lost lap stays one in its log
    _course.battle.missions.UpdatePlayStyle(_course.settings.AutoType);
}

void BattleConductor::BeginPause() {
  _isPaused = true;
  ShowHalt();
}

void BattleConductor::EndPause() {
  _isPaused = false;
  ShowHalt();
}

void BattleConductor::BeginMenu() {
  _isMenuOpen = true;
  ShowHalt();
}

void BattleConductor::EndMenu() {
  _isMenuOpen = false;
  ShowHalt();
}

// The pause may open while the menu waits for an answer, and may last longer than the menu.
void BattleConductor::ShowHalt() const {
  ShowCue(cue::Halt{.isHalted = _isPaused || _isMenuOpen, .isMenuOpen = _isMenuOpen});
}

bool BattleConductor::IsPauseRefused() const {
  return IsTutorial() || _course.quest->IsAutoLap || IsPauseRefusedIn(_course.phase);
}

void BattleConductor::OnApplicationPause(bool hasPaused) {
  if (!hasPaused || _isPaused || IsPauseRefused()) return;
  if (IsLapSummaryOpen()) return;
  ShowCue(cue::OpenPause{.closesMenu = _isMenuOpen});
}

}  // namespace velden
