#include "modes/observation/observation_actions.h"

#include "api/observation/observation_requests.h"
#include "basics/id.h"
#include "engine/values/find_by_id.h"
#include "frame/screens/send_change.h"
#include "roster/items/items_received_modal.h"
#include "state/economy/new_belongings.h"
#include "state/modes/observation_manager.h"
#include "state/modes/observation_utility.h"
#include "state/roster/roster.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using Team = Ref<ObservationTeam>;

Refresh RefreshAfterSpending() {
  return Refresh().Resources({.BoxItem = true, .BoxEmblem = true, .GameMissionInfo = true, .Accessory = true});
}

Team TeamAt(int index) { return ObservationManager::Instance()->Teams.At(index); }

List<Team> TeamsIn(EnumObservationState state, const Func<bool, int>& matches) {
  auto found = List<Team>::Empty();
  for (int i = 0; auto team = TeamAt(i); ++i)
    if (team->CurrentState == state && matches(i)) found.Add(team);
  return found;
}

List<String> DestinationIdsOf(const List<Team>& teams) {
  auto ids = List<String>::Empty();
  for (auto& team : teams) ids.Add(team->Record->MasterObservationId);
  return ids;
}

void SetRecord(ObservationTeam& team, const Ref<CommonObservationTeam>& record) {
  team.Setup(team.TeamIndex, record);
  team.Update();  // tickets may have covered the whole trip
}

void SetAway(ObservationTeam& team, std::uint64_t endAt, std::uint32_t tickets = 0) {
  team.Record->State = static_cast<std::uint32_t>(EnumObservationState::STARTED);
  team.Record->EndAt = ObservationUtility::ShortenedEnd(endAt, tickets);
  SetRecord(team, team.Record);
}

void BringHome(ObservationTeam& team) {
  team.Record->State = static_cast<std::uint32_t>(EnumObservationState::NOT_STARTED);
  team.Record->EndAt = 0;
  SetRecord(team, team.Record);
}

// Updates the existing teams, since open screens hold on to them. ObservationRequest::Teams makes new ones.
Ref<AnyCall> TeamsCall() {
  return MakeAnyCall<OutputObservationList>(InputObservationList{}, [](const auto& answer) {
    auto& records = answer->ObservationListArray;
    for (auto& team : records) CheckWhole(team);
    for (int i = 0; auto team = TeamAt(i); ++i) {
      auto info = FindById(records, &CommonObservationTeam::MasterObservationId, team->Record->MasterObservationId);
      if (!info) continue;
      SetRecord(*team, info);
      ObservationManager::Instance()->SetupMembers(i);
    }
    VeldenManager::state->onNotices.Invoke();
  });
}

Refresh RefetchTeamsIfFailed(Refresh refresh = {}) { return refresh.IfFailed(Refresh().Then(TeamsCall())); }

// If only the answer was lost, this shows what the player has received since.
template <class Output>
TaskOf<std::optional<ObservationFinds>> Collect(Call<Output> call) {
  NewBelongings news;
  auto finds = co_await SendChange(call, RefetchTeamsIfFailed(Refresh::AfterReceiving()));
  if (finds) co_return ObservationFinds{finds->RewardItemsArray, news.HaveOverflowed(finds->RewardItemsArray)};
  co_await ShowReceived(news.SinceThen());
  co_return std::nullopt;
}

const String& DestinationIdOf(int teamIndex) { return TeamAt(teamIndex)->Record->MasterObservationId; }

}  // namespace

Ref<CommonObservationTag> ObservationActions::NoTag() { return New<CommonObservationTag>(NoId, NoId); }

ObservationActions::Party ObservationActions::PartyOf(int teamIndex) {
  auto party = Party::OfLength(ObservationUtility::TagsPerTeam);
  for (int slot = 0; slot < party.Length(); ++slot) {
    auto member = ObservationManager::Instance()->Members->MemberAt(teamIndex, slot);
    party[slot] = NoTag();
    if (member->RiderInfo) party[slot]->MasterRiderId = member->RiderInfo->Rider;
    if (member->TavrinInfo) party[slot]->MasterTavrinId = member->TavrinInfo->Tavrin;
  }
  return party;
}

TaskOf<bool> ObservationActions::SetParty(int teamIndex, Party party) {
  if (!co_await SendChange({ObservationRequest::SetParty(DestinationIdOf(teamIndex), party)}, RefetchTeamsIfFailed()))
    co_return false;
  TeamAt(teamIndex)->Record->PartyArray = party;
  ObservationManager::Instance()->SetupMembers(teamIndex);
  co_return true;
}

TaskOf<bool> ObservationActions::Start(int teamIndex, std::uint32_t tickets) {
  auto started = co_await SendChange(ObservationRequest::Start(DestinationIdOf(teamIndex), tickets),
                                     RefetchTeamsIfFailed(RefreshAfterSpending()));
  if (!started) co_return false;
  SetAway(*TeamAt(teamIndex), started->EndAt, started->SpentTickets);
  VeldenManager::state->onNotices.Invoke();
  co_return true;
}

TaskOf<CallOutcome<OutputObservationShortcut>> ObservationActions::Shorten(int teamIndex, std::uint32_t tickets) {
  auto shortened = co_await SendChange(ObservationRequest::Shorten(DestinationIdOf(teamIndex), tickets),
                                       RefetchTeamsIfFailed(RefreshAfterSpending()));
  if (!shortened) co_return shortened;
  SetAway(*TeamAt(teamIndex), shortened->EndAt, shortened->SpentTickets);
  VeldenManager::state->onNotices.Invoke();
  co_return shortened;
}

TaskOf<bool> ObservationActions::CallBack(int teamIndex) {
  if (!co_await SendChange(ObservationRequest::CallBack(DestinationIdOf(teamIndex)), RefetchTeamsIfFailed()))
    co_return false;
  BringHome(*TeamAt(teamIndex));
  VeldenManager::state->onNotices.Invoke();
  co_return true;
}

TaskOf<std::optional<ObservationFinds>> ObservationActions::CollectFrom(int teamIndex) {
  auto finds = co_await Collect(ObservationRequest::Collect(DestinationIdOf(teamIndex)));
  if (!finds) co_return finds;
  BringHome(*TeamAt(teamIndex));
  VeldenManager::state->onNotices.Invoke();
  co_return finds;
}

TaskOf<bool> ObservationActions::StartAll() {
  auto ready = TeamsIn(EnumObservationState::NOT_STARTED,
                       [](int index) { return ObservationUtility::CheckMembers(index).IsReady(); });
  auto started = co_await SendChange(ObservationRequest::StartAll(DestinationIdsOf(ready)),
                                     RefetchTeamsIfFailed(RefreshAfterSpending()));
  if (!started) co_return false;
  for (auto& departure : started->EndAtListArray)
    for (auto& team : ready)
      if (team->Record->MasterObservationId == departure->MasterObservationId) SetAway(*team, departure->EndAt);
  VeldenManager::state->onNotices.Invoke();
  co_return true;
}

TaskOf<std::optional<ObservationFinds>> ObservationActions::CollectAll() {
  auto returned = TeamsIn(EnumObservationState::HAS_RETURNED, [](int) { return true; });
  auto finds = co_await Collect(ObservationRequest::CollectAll(DestinationIdsOf(returned)));
  if (!finds) co_return finds;
  for (auto& team : returned) BringHome(*team);
  VeldenManager::state->onNotices.Invoke();
  co_return finds;
}

}  // namespace velden
