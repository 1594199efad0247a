#include "state/modes/tower_common.h"

#include "api/shared/refill.h"
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "master/tower/towers.h"
#include "state/modes/tower_end_info.h"
#include "state/modes/tower_stamina_clock.h"
#include "state/modes/tower_stats.h"

namespace velden {

static void ForgetDragons(TowerState& ofLastTower) {
  ofLastTower.RaidBosses.Clear();
  ofLastTower.SoloRaidBosses.Clear();
  ofLastTower.CurrentRaidBoss = nullptr;
  ofLastTower.ShowsRaidButton = false;
}

String TowerCommon::CurrentTowerId() { return state->TowerIds.Count() ? state->TowerIds[0] : ""; }

void TowerCommon::SetTowerList(const OutputTowerList& output) {
  String last = CurrentTowerId();
  Refill(state->TowerIds, output.MasterTowerIdListArray);
  if (CurrentTowerId() != last) ForgetDragons(*state);
  auto tower = MasterTower::Instance().Find(CurrentTowerId());
  if (!tower) return;
  state->_towerTopFloor = 0;
  for (auto& floors : MasterTowerFloor::Instance().GetListOrNone(tower->MasterTowerFloorId))
    if (!floors.LoopFlag) state->_towerTopFloor = std::max(state->_towerTopFloor, floors.UpperFloor);
}

void TowerCommon::SetTowerFloorEvent(const OutputTowerStart& output) {
  Refill(state->TowerFloorEventList, output.EventListArray);
  state->ProgressPerStep = output.ProgressPerStep;
}

// The support parties come last, since their power depends on the exploration team.
void TowerCommon::SetTowerResource(const OutputTowerResource& output) {
  if (output.StaminaArray.Count()) SetTowerStamina(*output.StaminaArray[0]);
  if (output.FloorInfoArray.Count()) {
    const CommonTowerFloorInfo& floor = *output.FloorInfoArray[0];
    state->FloorProgress = floor.Progress;
    state->Floor = floor.Floor;
    state->RecomCombatPower = floor.RecomCombatPower;
    state->MaxTagNum = floor.MaxTagNum;
  }
  if (output.RegularTagArray.Count()) Refill(state->RegularTagList, output.RegularTagArray[0]);
  if (output.SpecialRegularTagArray.Count()) Refill(state->SpecialRegularTagList, output.SpecialRegularTagArray[0]);
  if (output.SupportPartiesArray.Count()) SetSupportParties(output.SupportPartiesArray[0]);
}

// A party that the player has chosen stays chosen while it is offered; otherwise the strongest is chosen.
void TowerCommon::SetSupportParties(const Array<Ref<CommonRaidSupportParty>>& parties) {
  using Ranked = std::pair<std::uint32_t, Ref<CommonRaidSupportParty>>;
  std::vector<Ranked> byPower;
  for (auto& party : parties)
    byPower.emplace_back(TowerStats::SupportPartyPower(CurrentTowerId(), party->TagListArray), party);
  std::ranges::stable_sort(byPower, std::greater(), &Ranked::first);
  auto& offered = state->SupportPartyList;
  offered.Clear();
  for (auto& [power, party] : byPower) offered.Add(party);

  String chosenId = state->ChosenSupportParty ? state->ChosenSupportParty->UserId : "";
  auto* chosen = offered.Find([&](auto& party) { return party->UserId == chosenId; });
  if (!chosen && !chosenId.IsNullOrEmpty()) state->IsSupportPartyChosen = false;
  if (!state->IsSupportPartyChosen && offered.Count()) chosen = &offered[0];
  state->ChosenSupportParty = chosen ? *chosen : nullptr;
}

void TowerCommon::SetRaidResource(const InputRaidResource& asked, const OutputRaidResource& resource) {
  auto refill = [](auto& bosses, auto& part) {
    bosses.Clear();
    if (part.Count()) bosses.AddRange(part[0]);
  };
  if (resource.GroupArray.Count()) Refill(state->RaidGroups, resource.GroupArray[0]);
  if (asked.RaidBoss) {
    auto& bosses = state->RaidBosses;
    refill(bosses, resource.RaidBossArray);
    bosses.RemoveAll([](auto& boss) { return !boss->CurrentHp && boss->IsResultViewed; });
    state->CurrentRaidBoss = bosses.Count() ? bosses[bosses.Count() - 1] : nullptr;
    state->ShowsRaidButton |= resource.RaidBossArray.Count() > 0;
  }
  if (asked.SoloRaidBoss) refill(state->SoloRaidBosses, resource.SoloRaidBossArray);
  if (resource.StaminaArray.Count()) SetRaidStamina(*resource.StaminaArray[0]);
}

void TowerCommon::SetTowerStamina(const CommonTowerStamina& stamina) {
  state->TowerStaminaAtLastRecovery = stamina.Stamina;
  state->TowerStaminaMax = stamina.StaminaMax;
  state->TowerStaminaLastRecoverTime = stamina.StaminaLastRecoverTime;
}

void TowerCommon::SetRaidStamina(const CommonRaidStamina& stamina) {
  state->RaidStaminaAtLastRecovery = stamina.Stamina;
  state->RaidStaminaMax = stamina.StaminaMax;
  state->RaidStaminaLastRecoverTime = stamina.StaminaLastRecoverTime;
}

// Adds the points to the stamina of that time. What has recovered since then is counted on top.
void TowerCommon::RecoverTowerStamina(std::uint32_t points, std::uint64_t lastRecoverTime) {
  SetTowerStamina(
      {TowerStaminaClock::TowerStaminaAt(lastRecoverTime) + points, state->TowerStaminaMax, lastRecoverTime});
}

void TowerCommon::RecoverRaidStamina(std::uint32_t points, std::uint64_t lastRecoverTime) {
  SetRaidStamina({TowerStaminaClock::RaidStaminaAt(lastRecoverTime) + points, state->RaidStaminaMax, lastRecoverTime});
}

}  // namespace velden
