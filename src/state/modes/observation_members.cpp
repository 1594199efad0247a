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

bool ObservationMember::SetupTavrin(const String& monsterId, int monsterLevel) {
  if (!RiderInfo || monsterId.IsNull()) return false;
  auto owned = Owned::Tavrin(RiderInfo->MasterRiderCategoryId, monsterId);
  if (!owned) return false;
  MonsterId = monsterId;
  TakeCopy(MonsterInfo, owned, monsterLevel);
  return true;
}

bool ObservationMember::SetupTag(const Ref<ObservationMember>& tagInfo, const String& riderId, const String& monsterId,
                                 int riderLevel, int monsterLevel) {
  if (!tagInfo) return false;
  bool hasRider = tagInfo->SetupRider(riderId, riderLevel);
  bool hasMonster = tagInfo->SetupTavrin(monsterId, monsterLevel);
  return hasRider && hasMonster;
}

ObservationMembers::ObservationMembers(int memberCount) {
  for (int i = 0; i < memberCount; ++i) _teamMateList.Add(New<ObservationMember>());
}

Ref<ObservationMember> ObservationMembers::MemberAt(int teamMateIndex) const {
  return teamMateIndex >= 0 && teamMateIndex < MemberCount() ? _teamMateList[teamMateIndex] : nullptr;
}

void ObservationMembers::ResetTeam() {
  for (auto& member : _teamMateList) member->Reset();
}

MembersByTeam::MembersByTeam(int teamCount, int teamMateCount) {
  for (int i = 0; i < teamCount; ++i) _simpleTagTeamList.Add(New<ObservationMembers>(teamMateCount));
}

Ref<ObservationMembers> MembersByTeam::GetTeamData(int teamIndex) const {
  return teamIndex >= 0 && teamIndex < GetTeamCount() ? _simpleTagTeamList[teamIndex] : nullptr;
}

Ref<ObservationMember> MembersByTeam::GetMemberData(int teamIndex, int charaIndex) const {
  auto team = GetTeamData(teamIndex);
  return team ? team->MemberAt(charaIndex) : nullptr;
}

bool MembersByTeam::IsWhole(const Ref<ObservationMembers>& teamInfo) {
  return teamInfo && teamInfo->TeamMates().All([](auto& member) { return member->IsSet(); });
}

}  // namespace velden
