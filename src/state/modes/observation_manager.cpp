#include "state/modes/observation_manager.h"

#include "state/content_release.h"
#include "state/modes/observation_utility.h"

namespace velden {

void ObservationManager::Init() { gameObject().KeepAcrossScenes(); }

void ObservationManager::Update() {
  for (int i = 0; i < Teams.Count(); ++i)
    if (auto team = Teams.At(i)) team->Update();
}

void ObservationManager::MakeTeams(int rowCount) {
  Members = New<MembersByTeam>(rowCount, ObservationUtility::TagsPerTeam);
  for (int i = 0; i < Teams.Count(); ++i) SetupMembers(i);
}

void ObservationManager::SetupMembers(int teamIndex) {
  constexpr int OwnLevel = -1;
  auto info = Teams.At(teamIndex);
  auto members = Members ? Members->TeamAt(teamIndex) : nullptr;
  if (!info || !info->Record || !members) return;
  members->ResetTeam();
  int slot = 0;
  for (auto& tag : info->Record->PartyArray)
    ObservationMember::SetupTag(members->MemberAt(slot++), tag->MasterRiderId, tag->MasterTavrinId, OwnLevel, OwnLevel);
}

bool ObservationManager::IsAnyTeam(const Func<bool, int, EnumObservationState>& matches) const {
  if (!ContentRelease::IsOpen("観測隊")) return false;
  for (int i = 0; i < Teams.Count(); ++i)
    if (auto team = Teams.At(i); team && matches(i, team->CurrentState)) return true;
  return false;
}

bool ObservationManager::AwaitsPlayer() const {
  return IsAnyTeam([](int index, EnumObservationState state) {
    return state == EnumObservationState::HAS_RETURNED ||
           (state == EnumObservationState::NOT_STARTED && ObservationUtility::CanFillTeam(index));
  });
}

bool ObservationManager::CanSendAny() const {
  return IsAnyTeam([](int index, EnumObservationState state) {
    return state == EnumObservationState::NOT_STARTED && ObservationUtility::CheckMembers(index).IsReady();
  });
}

bool ObservationManager::CanCollectAny() const {
  return IsAnyTeam([](int, EnumObservationState state) { return state == EnumObservationState::HAS_RETURNED; });
}

void ObservationManager::ForEachMember(const MemberAction& callback) {
  Ptr<ObservationManager> manager = Instance();
  Ref<MembersByTeam> teams = manager ? manager->Members : nullptr;
  if (!callback || !teams) return;
  for (int team = 0; team < teams->TeamCount(); ++team)
    for (int slot = 0; slot < ObservationUtility::TagsPerTeam; ++slot)
      if (auto member = teams->MemberAt(team, slot); member && member->RiderInfo) callback(team, slot, member);
}

}  // namespace velden
