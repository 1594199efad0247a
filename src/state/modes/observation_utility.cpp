#include "state/modes/observation_utility.h"

#include "basics/id.h"
#include "basics/utility.h"
#include "master/enums/items.h"
#include "master/system/constants.h"
#include "master/system/observation.h"
#include "state/holdings.h"
#include "state/modes/observation_manager.h"
#include "state/roster/growth_rules.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {

std::vector<EnumItemType> ObservationUtility::GemsFoundBy(const String& riderId, const MasterObservationRecord& place) {
  if (!MasterObservation::BringsGems(place)) return {};
  if (!GrowthRules::HasRiderTrueBreaks(riderId)) return {EnumItemType::RIDER_GEM};
  return {EnumItemType::RIDER_GEM, EnumItemType::RIDER_TRUE_GEM};
}

std::uint32_t ObservationUtility::HoursPerTicket() {
  return ConstantOf(EnumDefine::ITEM_OBSERVATION_SHORTCUT_TICKET_TIME);
}

std::uint32_t ObservationUtility::HeldTickets() {
  return Holdings::GetItemAmount(EnumItemType::MISC, ConstantTextOf(EnumDefine::ITEM_OBSERVATION_SHORTCUT_TICKET_ID));
}

std::uint64_t ObservationUtility::ShortenedEnd(std::uint64_t end, std::uint32_t tickets) {
  if (tickets == 0) return end;
  std::uint64_t saved = std::uint64_t{tickets} * HoursPerTicket() * 3600;
  return end - std::min(saved, end);
}

std::chrono::seconds ObservationUtility::TimeLeft(DateTime endDateTime) {
  DateTime now = Utility::ToDateTime(Utility::GetServerTimeNow());
  return std::chrono::seconds(endDateTime > now ? endDateTime.unixSeconds - now.unixSeconds : 0);
}

std::chrono::seconds ObservationUtility::TimeLeft(std::uint64_t endUnixSeconds) {
  return TimeLeft(Utility::ToDateTime(endUnixSeconds));
}

List<Ref<ObservationMember>> ObservationUtility::MembersAway(int exceptTeamIndex) {
  auto members = List<Ref<ObservationMember>>::Empty();
  Ptr<ObservationManager> manager = ObservationManager::Instance();
  if (!manager || !manager->Members) return members;
  for (int i = 0; i < manager->Members->TeamCount(); ++i) {
    auto team = manager->Teams.At(i);
    if (i != exceptTeamIndex && team && team->CurrentState == EnumObservationState::STARTED)
      members.AddRange(manager->Members->TeamAt(i)->Members());
  }
  return members;
}

// A team takes one rider of each person, with one of his tavrins. Members of another team aren't free, even while that
// team waits.
bool ObservationUtility::CanFillTeam(int teamIndex) {
  auto riders = List<String>::Empty(), tavrins = List<String>::Empty(), free = List<String>::Empty();
  auto tavrinOf = [](const String& person, const String& tavrin) { return person + "/" + tavrin; };
  ObservationManager::ForEachMember([&](int team, int, const Ref<ObservationMember>& member) {
    if (team == teamIndex) return;
    riders.Add(member->RiderId);
    tavrins.Add(tavrinOf(member->RiderInfo->MasterRiderCategoryId, member->TavrinId));
  });
  for (auto& rider : VeldenManager::state->roster->riderList) {
    const String& person = rider->MasterRiderCategoryId;
    if (riders.Contains(rider->Rider) || free.Contains(person)) continue;
    auto* owned = VeldenManager::state->roster->tavrinsByPerson.Find(person);
    if (owned && owned->Any([&](auto& tavrin) { return !tavrins.Contains(tavrinOf(person, tavrin->Tavrin)); }))
      free.Add(person);
  }
  return free.Count() >= TagsPerTeam;
}

ObservationUtility::MemberCheck ObservationUtility::CheckMembers(int teamIndex) {
  Ptr<ObservationManager> manager = ObservationManager::Instance();
  auto team = manager && manager->Members ? manager->Members->TeamAt(teamIndex) : nullptr;
  if (!team) return {};
  auto away = MembersAway(teamIndex);
  for (auto& member : team->Members()) {
    if (!member->IsSet()) return {.isComplete = false};
    auto hasSameRider = [&](const Ref<ObservationMember>& other) {
      return member->RiderInfo && other->RiderInfo && other->RiderInfo->Rider == member->RiderInfo->Rider;
    };
    if (away.Any(hasSameRider)) return {.isEveryoneFree = false};
  }
  return {};
}

}  // namespace velden
