#include "state/modes/tower_stamina_clock.h"

#include "basics/kept_objects.h"
#include "basics/scene_names.h"
#include "basics/utility.h"
#include "state/modes/tower_common.h"

namespace velden {
namespace {

Stamina TowerSnapshot() {
  const TowerState& state = *TowerCommon::state;
  return {state.TowerStaminaAtLastRecovery, state.TowerStaminaMax, state.TowerStaminaLastRecoverTime};
}

Stamina RaidSnapshot() {
  const TowerState& state = *TowerCommon::state;
  return {state.RaidStaminaAtLastRecovery, state.RaidStaminaMax, state.RaidStaminaLastRecoverTime};
}

// A stamina is 0 until the servers have sent it.
std::uint32_t AmountAt(std::uint64_t time, const Stamina& last) { return last.at ? last.At(time).amount : 0; }

String CountdownOf(const Stamina& last, StaminaPace pace) {
  return TowerStaminaClock::CountdownText(last.SecondsToNext(Utility::GetServerTimeNow(), pace));
}

String StaminaText(std::int64_t stamina, std::int64_t shownMax, std::int64_t coloredAbove) {
  if (stamina < 0) return Format("<size=26>不足</size>{0}", -stamina);
  String text = stamina > shownMax ? Format("{0}+", shownMax) : Format("{0}", stamina);
  return coloredAbove >= 0 && stamina > coloredAbove ? Format("<color=raised>{0}</color>", text) : text;
}

}  // namespace

Ptr<TowerStaminaClock> TowerStaminaClock::FindOrCreate() {
  auto kept = KeptObjects::Instance();
  if (auto clock = kept->Get<TowerStaminaClock>()) return clock;
  Ptr<TowerStaminaClock> clock = World::Current().Create<TowerStaminaClock>("TowerRaidManager");
  kept->KeepHereAndIn(clock->gameObject(),
                      Array<String>{SceneName::Tower, SceneName::TowerRaid, SceneName::TowerLog, SceneName::Raid});
  return clock;
}

std::uint32_t TowerStaminaClock::TowerStaminaNow() { return TowerStaminaAt(Utility::GetServerTimeNow()); }
std::uint32_t TowerStaminaClock::RaidStaminaNow() { return RaidStaminaAt(Utility::GetServerTimeNow()); }
std::uint32_t TowerStaminaClock::TowerStaminaAt(std::uint64_t time) { return AmountAt(time, TowerSnapshot()); }
std::uint32_t TowerStaminaClock::RaidStaminaAt(std::uint64_t time) { return AmountAt(time, RaidSnapshot()); }

String TowerStaminaClock::ShownTowerStamina(std::int64_t stamina, std::int64_t maxStamina) {
  return StaminaText(stamina, TowerCommon::MostShownTowerStamina, maxStamina);
}
String TowerStaminaClock::ShownRaidStamina(std::int64_t stamina, std::int64_t maxStamina, bool isColored) {
  return StaminaText(stamina, TowerCommon::MostShownRaidStamina, isColored ? maxStamina : -1);
}
String TowerStaminaClock::CountdownText(std::uint64_t time) { return Format("{0}:{1:D2}", time / 60, time % 60); }

void TowerStaminaClock::ReadTowerPace() { _tower.pace = StaminaPace::Configured(); }
void TowerStaminaClock::ReadRaidPace() { _raid.pace = StaminaPace::Configured(); }

void TowerStaminaClock::UpdateTowerStamina() {
  if (!_tower.IsRunning()) return;
  std::uint32_t most = TowerCommon::state->TowerStaminaMax;
  _tower.value = Format("{0}/{1}", ShownTowerStamina(TowerStaminaNow(), most), most);
  _tower.countdown = CountdownOf(TowerSnapshot(), _tower.pace);
}

void TowerStaminaClock::UpdateRaidStamina() {
  if (!_raid.IsRunning()) return;
  std::uint32_t most = TowerCommon::state->RaidStaminaMax;
  _raid.value = Format("{0}/{1}", ShownRaidStamina(RaidStaminaNow(), most, /*isColored=*/true), most);
  _raid.countdown = CountdownOf(RaidSnapshot(), _raid.pace);
}

void TowerStaminaClock::Update() {
  const String& scene = World::Current().activeScene().name;
  bool isInTower = scene == SceneName::Tower || scene == SceneName::TowerRaid || scene == SceneName::TowerLog;
  if (isInTower) UpdateTowerStamina();
  if (isInTower || scene == SceneName::Raid) UpdateRaidStamina();
}

}  // namespace velden
