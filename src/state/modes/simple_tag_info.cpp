#include "state/modes/simple_tag_info.h"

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

bool SimpleTagInfo::SetupRider(const String& riderId, int riderLevel) {
  auto owned = riderId.IsNull() ? nullptr : Owned::Rider(riderId);
  if (!owned) return false;
  RiderId = riderId;
  TakeCopy(RiderInfo, owned, riderLevel);
  return true;
}

bool SimpleTagInfo::SetupMonster(const String& monsterId, int monsterLevel) {
  if (!RiderInfo || monsterId.IsNull()) return false;
  auto owned = Owned::Tavrin(RiderInfo->MasterRiderCategoryId, monsterId);
  if (!owned) return false;
  MonsterId = monsterId;
  TakeCopy(MonsterInfo, owned, monsterLevel);
  return true;
}

bool SimpleTagInfo::SetupTag(const Ref<SimpleTagInfo>& tagInfo, const String& riderId, const String& monsterId,
                             int riderLevel, int monsterLevel) {
  if (!tagInfo) return false;
  bool hasRider = tagInfo->SetupRider(riderId, riderLevel);
  bool hasMonster = tagInfo->SetupMonster(monsterId, monsterLevel);
  return hasRider && hasMonster;
}

SimpleTagTeamInfo::SimpleTagTeamInfo(int memberCount) {
  for (int i = 0; i < memberCount; ++i) _teamMateList.Add(New<SimpleTagInfo>());
}

Ref<SimpleTagInfo> SimpleTagTeamInfo::GetTeamMate(int teamMateIndex) const {
  return teamMateIndex >= 0 && teamMateIndex < GetTeamMateCount() ? _teamMateList[teamMateIndex] : nullptr;
}

void SimpleTagTeamInfo::ResetTeam() {
  for (auto& member : _teamMateList) member->Reset();
}

SimpleTagInfoContainer::SimpleTagInfoContainer(int teamCount, int teamMateCount) {
  for (int i = 0; i < teamCount; ++i) _simpleTagTeamList.Add(New<SimpleTagTeamInfo>(teamMateCount));
}

Ref<SimpleTagTeamInfo> SimpleTagInfoContainer::GetTeamData(int teamIndex) const {
  return teamIndex >= 0 && teamIndex < GetTeamCount() ? _simpleTagTeamList[teamIndex] : nullptr;
}

Ref<SimpleTagInfo> SimpleTagInfoContainer::GetMemberData(int teamIndex, int charaIndex) const {
  auto team = GetTeamData(teamIndex);
  return team ? team->GetTeamMate(charaIndex) : nullptr;
}

bool SimpleTagInfoContainer::IsWhole(const Ref<SimpleTagTeamInfo>& teamInfo) {
  return teamInfo && teamInfo->TeamMates().All([](auto& member) { return member->IsSet(); });
}

}  // namespace velden
