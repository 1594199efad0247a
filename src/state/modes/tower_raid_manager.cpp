#include "state/modes/tower_raid_manager.h"

#include "basics/dont_destroy_object_manager.h"
#include "basics/scene_names.h"
#include "master/system/constants.h"
#include "state/modes/tower_common.h"
#include "state/roster/table_lookups.h"

namespace velden {
namespace {

using StaminaIntervals = TowerRaidManager::Intervals;

StaminaIntervals ConfiguredIntervals() {
  return {ConstantOf<MasterConfig>(EnumConfig::STAMINA_RECOVER_TIME_UNIT),
          ConstantOf<MasterConfig>(EnumConfig::STAMINA_RECOVER_OVER_TIME_UNIT)};
}

std::uint64_t PointsIn(std::uint64_t seconds, std::uint64_t interval) { return interval ? seconds / interval : 0; }

struct StaminaSnapshot {
  std::uint64_t value, max, time;

  std::uint64_t Elapsed() const {  // none, where the snapshot is ahead of the clock
    return std::max(Utility::GetServerTimeNow(), time) - time;
  }
  bool IsBelowMax(std::uint64_t elapsed, StaminaIntervals intervals) const {
    return value + PointsIn(elapsed, intervals.belowMax) < max;
  }

  std::uint32_t PresentValue() const {
    if (!time) return 0;
    StaminaIntervals intervals = ConfiguredIntervals();
    std::uint64_t elapsed = Elapsed();
    if (IsBelowMax(elapsed, intervals))
      return static_cast<std::uint32_t>(value + PointsIn(elapsed, intervals.belowMax));
    std::uint64_t full = std::max(value, max);
    std::uint64_t sinceFull = elapsed - (full - value) * intervals.belowMax;
    return static_cast<std::uint32_t>(full + PointsIn(sinceFull, intervals.fromMax));
  }

  // Counted from the snapshot, also once the maximum has been reached.
  std::uint64_t Countdown(StaminaIntervals intervals) const {
    std::uint64_t elapsed = Elapsed();
    std::uint64_t interval = IsBelowMax(elapsed, intervals) ? intervals.belowMax : intervals.fromMax;
    return interval - elapsed % interval;
  }
};

StaminaSnapshot TowerSnapshot() {
  const TowerState& state = *TowerCommon::state;
  return {state.TowerStaminaLastNow, state.TowerStaminaMax, state.TowerStaminaLastRecoverTime};
}

StaminaSnapshot RaidSnapshot() {
  const TowerState& state = *TowerCommon::state;
  return {state.RaidStaminaLastNow, state.RaidStaminaMax, state.RaidStaminaLastRecoverTime};
}

String StaminaText(std::int64_t stamina, std::int64_t shownMax, std::int64_t coloredAbove) {
  String text = stamina > shownMax ? Format("{0}+", shownMax) : Format("{0}", stamina);
  return coloredAbove >= 0 && stamina > coloredAbove ? Format("<color=raised>{0}</color>", text) : text;
}

}  // namespace

Ptr<TowerRaidManager> TowerRaidManager::Keep() {
  auto kept = DontDestroyObjectManager::Instance();
  if (auto clock = kept->Get<TowerRaidManager>()) return clock;
  Ptr<TowerRaidManager> clock = World::Current().Create<TowerRaidManager>("TowerRaidManager");
  kept->Set(clock->gameObject(),
            Array<String>{SceneName::Tower, SceneName::TowerRaid, SceneName::TowerLog, SceneName::Raid});
  return clock;
}

std::uint32_t TowerRaidManager::CalcTowerStamina() { return TowerSnapshot().PresentValue(); }
std::uint32_t TowerRaidManager::CalcRaidStamina() { return RaidSnapshot().PresentValue(); }

void TowerRaidManager::SubTowerStamina(std::uint32_t sub) {
  TowerCommon::state->TowerStaminaNow -= std::min(sub, TowerCommon::state->TowerStaminaNow);
}
void TowerRaidManager::SubRaidStamina(std::uint32_t sub) {
  TowerCommon::state->RaidStaminaNow -= std::min(sub, TowerCommon::state->RaidStaminaNow);
}

String TowerRaidManager::GetTowerStaminaString(std::int64_t stamina, std::int64_t maxStamina) {
  return StaminaText(stamina, TowerCommon::TowerDispStaminaMax, maxStamina);
}
String TowerRaidManager::GetRaidStaminaString(std::int64_t stamina, std::int64_t maxStamina, bool isSetColorTag) {
  return StaminaText(stamina, TowerCommon::RaidDispStaminaMax, isSetColorTag ? maxStamina : -1);
}
String TowerRaidManager::GetRestTimeString(std::uint64_t time) { return Format("{0}:{1:D2}", time / 60, time % 60); }

void TowerRaidManager::SetTowerStaminaRecoverInterval() { _tower.intervals = ConfiguredIntervals(); }
void TowerRaidManager::SetRaidStaminaRecoverInterval() { _raid.intervals = ConfiguredIntervals(); }

void TowerRaidManager::UpdateTowerStamina() {
  if (!_tower.IsRunning()) return;
  TowerState& state = *TowerCommon::state;
  state.TowerStaminaNow = CalcTowerStamina();
  _tower.value =
      Format("{0}/{1}", GetTowerStaminaString(state.TowerStaminaNow, state.TowerStaminaMax), state.TowerStaminaMax);
  _tower.countdown = GetRestTimeString(TowerSnapshot().Countdown(_tower.intervals));
}

void TowerRaidManager::UpdateRaidStamina() {
  if (!_raid.IsRunning()) return;
  TowerState& state = *TowerCommon::state;
  state.RaidStaminaNow = CalcRaidStamina();
  String now = GetRaidStaminaString(state.RaidStaminaNow, state.RaidStaminaMax, /*isSetColorTag=*/true);
  _raid.value = Format("{0}/{1}", now, state.RaidStaminaMax);
  _raid.countdown = GetRestTimeString(RaidSnapshot().Countdown(_raid.intervals));
}

void TowerRaidManager::Update() {
  const String& scene = World::Current().activeScene().name;
  bool isInTower = scene == SceneName::Tower || scene == SceneName::TowerRaid || scene == SceneName::TowerLog;
  if (isInTower) UpdateTowerStamina();
  if (isInTower || scene == SceneName::Raid) UpdateRaidStamina();
}

}  // namespace velden
