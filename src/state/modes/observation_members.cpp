#include "state/modes/observation_members.h"

#include "state/roster/owned.h"
#include "state/roster/roster.h"

namespace velden {

namespace {

template <class Info>
void TakeCopy(Ref<Info>& copy, const Ref<Info>& owned, int level) {
  if (copy)
    copy->Copy(owned);
  else
    copy = Info::Create(owned);
  if (level > 0) copy->Level = static_cast<std::uint32_t>(level);
}

}  // namespace

bool ObservationMember::SetupRider(const String& riderId, int riderLevel) {
  auto owned = riderId.IsNull() ? nullptr : Owned::Rider(riderId);
  if (!owned) return false;
  RiderId = riderId;
  TakeCopy(RiderInfo, owned, riderLevel);
  return true;
}

bool ObservationMember::SetupTavrin(const String& tavrinId, int tavrinLevel) {
  if (!RiderInfo || tavrinId.IsNull()) return false;
  auto owned = Owned::Tavrin(RiderInfo->MasterRiderCategoryId, tavrinId);
  if (!owned) return false;
  TavrinId = tavrinId;
  TakeCopy(TavrinInfo, owned, tavrinLevel);
  return true;
}

bool ObservationMember::SetupTag(const Ref<ObservationMember>& member, const String& riderId, const String& tavrinId,
                                 int riderLevel, int tavrinLevel) {
  if (!member) return false;
  bool hasRider = member->SetupRider(riderId, riderLevel);
  bool hasTavrin = member->SetupTavrin(tavrinId, tavrinLevel);
  return hasRider && hasTavrin;
}

ObservationMembers::ObservationMembers(int memberCount) {
  for (int i = 0; i < memberCount; ++i) _members.Add(New<ObservationMember>());
}

Ref<ObservationMember> ObservationMembers::MemberAt(int slot) const {
  return slot >= 0 && slot < MemberCount() ? _members[slot] : nullptr;
}

void ObservationMembers::ResetTeam() {
  for (auto& member : _members) member->Reset();
}

MembersByTeam::MembersByTeam(int teamCount, int membersPerTeam) {
  for (int i = 0; i < teamCount; ++i) _teams.Add(New<ObservationMembers>(membersPerTeam));
}

Ref<ObservationMembers> MembersByTeam::TeamAt(int teamIndex) const {
  return teamIndex >= 0 && teamIndex < TeamCount() ? _teams[teamIndex] : nullptr;
}

Ref<ObservationMember> MembersByTeam::MemberAt(int teamIndex, int slot) const {
  auto team = TeamAt(teamIndex);
  return team ? team->MemberAt(slot) : nullptr;
}

bool MembersByTeam::IsWhole(const Ref<ObservationMembers>& team) {
  return team && team->Members().All([](auto& member) { return member->IsSet(); });
}

}  // namespace velden
