#include "modes/observation/observation_actions.h"

#include "economy/new_belongings.h"
#include "engine/values/find_by_id.h"
#include "frame/screens/spend.h"
#include "home/items/item_get_modal.h"
#include "home/menu/global_menu.h"
#include "home/notification_manager.h"
#include "modes/observation/observation_manager.h"
#include "modes/observation/observation_utility.h"
#include "net/answer_check.h"
#include "net/request_task.h"
#include "roster/roster.h"

namespace velden {
namespace {

using TeamInfo = Ref<ObservationAppCommonInfo>;

Refresh RefreshAfterSpending() {
  return Refresh().Resources({.BoxItem = true, .BoxEmblem = true, .GameMissionInfo = true, .Accessory = true});
}

TeamInfo TeamAt(int index) { return ObservationManager::Instance()->InfoContainer.GetObservationInfo(index); }

List<TeamInfo> TeamsIn(EnumObservationState state, const Func<bool, int>& matches) {
  auto found = List<TeamInfo>::Empty();
  for (int i = 0; auto team = TeamAt(i); ++i)
    if (team->CurrentState == state && matches(i)) found.Add(team);
  return found;
}

List<String> PlacesOf(const List<TeamInfo>& teams) {
  auto ids = List<String>::Empty();
  for (auto& team : teams) ids.Add(team->ConnectInfo->MasterObservationId);
  return ids;
}

void SetAway(ObservationAppCommonInfo& team, std::uint64_t endAt) {
  team.ConnectInfo->State = static_cast<std::uint32_t>(EnumObservationState::STARTED);
  team.ConnectInfo->EndAt = endAt;
  team.Setup(team.TeamIndex, team.ConnectInfo);
  team.Update();  // tickets may have covered the whole way
}

void SetHome(ObservationAppCommonInfo& team) {
  team.CurrentState = EnumObservationState::NOT_STARTED;
  team.ConnectInfo->State = static_cast<std::uint32_t>(team.CurrentState);
  team.ConnectInfo->EndAt = 0;
}

// The screens' own records stay, unlike with the usual list.
Ref<RequestTask> TeamsAsTheyAre() {
  return MakeRequest<OutputObservationList>(InputObservationList{}, [](const auto& answer) {
    auto& now = answer->ObservationListArray;
    for (auto& team : now) CheckWhole(team);
    for (int i = 0; auto team = TeamAt(i); ++i) {
      auto info = FindById(now, &CommonObservationInfo::MasterObservationId, team->ConnectInfo->MasterObservationId);
      if (!info) continue;
      team->Setup(i, info);
      team->Update();
      ObservationManager::Instance()->SetupMembers(i);
    }
    NotificationManager::Instance()->Refresh();
  });
}

TaskOf<bool> Send(Ptr<Component> owner, Ref<RequestTask> call, Refresh refresh = {}) {
  co_return co_await Spend(owner, {call}, refresh.InDoubt(Refresh().Then(TeamsAsTheyAre())));
}

// The finds whose answer was lost are shown as well.
TaskOf<bool> Collect(Ptr<Component> owner, Ref<RequestTask> call) {
  NewBelongings news;
  if (co_await Send(owner, call, Refresh::AfterReceiving())) co_return true;
  co_await ShowReceived(news.SinceThen());
  co_return false;
}

// For a call about one team.
template <class Builder>
Builder& On(Builder& request, int teamIndex) {
  request.SetObservationId(TeamAt(teamIndex)->ConnectInfo->MasterObservationId);
  return request;
}

// On the footer, and to the phone.
void TellOfTeams() {
  GlobalMenuController::Instance()->UpdateBuildupNewInfo();
  NotificationManager::Instance()->Refresh();
}

}  // namespace

Ref<CommonObservationTag> ObservationActions::NoTag() {
  return New<CommonObservationTag>(ObservationUtility::INVALID_MASTER_ID, ObservationUtility::INVALID_MASTER_ID);
}

ObservationActions::Party ObservationActions::PartyOf(int teamIndex) {
  auto party = Party::OfLength(ObservationUtility::TAG_MAX);
  for (int slot = 0; slot < party.Length(); ++slot) {
    auto member = ObservationManager::Instance()->TagContainer->GetMemberData(teamIndex, slot);
    party[slot] = NoTag();
    if (member->RiderInfo) party[slot]->MasterRiderId = member->RiderInfo->Rider;
    if (member->MonsterInfo) party[slot]->MasterTavrinId = member->MonsterInfo->Tavrin;
  }
  return party;
}

TaskOf<bool> ObservationActions::SetParty(Owner owner, int teamIndex, Party party) {
  auto manager = ObservationManager::Instance();
  auto& request = On(manager->SetPartyRequest, teamIndex);
  request.ClearPartyMember();
  for (auto& tag : party) request.AddTag(tag);
  if (!co_await Send(owner, request.ObservationSetPartyRequest())) co_return false;
  TeamAt(teamIndex)->ConnectInfo->PartyArray = party;
  manager->SetupMembers(teamIndex);
  co_return true;
}

TaskOf<bool> ObservationActions::Start(Owner owner, int teamIndex, std::uint32_t tickets) {
  auto manager = ObservationManager::Instance();
  auto& request = On(manager->StartRequest, teamIndex);
  request.SetShortcutAmount(tickets);
  if (!co_await Send(owner, request.ObservationStartRequest(), RefreshAfterSpending())) co_return false;
  const auto& answer = *manager->StartInfo;
  SetAway(*TeamAt(teamIndex), ObservationUtility::GenerateObserveLimitSecond(answer.EndAt, answer.UseTicketAmount));
  TellOfTeams();
  co_return true;
}

TaskOf<bool> ObservationActions::Shortcut(Owner owner, int teamIndex, std::uint32_t tickets) {
  auto manager = ObservationManager::Instance();
  auto& request = On(manager->ShortcutRequest, teamIndex);
  request.SetShortcutAmount(tickets);
  if (!co_await Send(owner, request.ObservationShortcutRequest(), RefreshAfterSpending())) co_return false;
  const auto& answer = *manager->ShortcutInfo;
  SetAway(*TeamAt(teamIndex), ObservationUtility::GenerateObserveLimitSecond(answer.EndAt, answer.UseTicketAmount));
  TellOfTeams();
  co_return true;
}

TaskOf<bool> ObservationActions::Retire(Owner owner, int teamIndex) {
  auto& request = On(ObservationManager::Instance()->RetireRequest, teamIndex);
  if (!co_await Send(owner, request.ObservationRetireRequest())) co_return false;
  SetHome(*TeamAt(teamIndex));
  TellOfTeams();
  co_return true;
}

TaskOf<bool> ObservationActions::End(Owner owner, int teamIndex) {
  auto& request = On(ObservationManager::Instance()->EndRequest, teamIndex);
  if (!co_await Collect(owner, request.ObservationEndRequest())) co_return false;
  SetHome(*TeamAt(teamIndex));
  TellOfTeams();
  co_return true;
}

TaskOf<bool> ObservationActions::AllStart(Owner owner) {
  auto manager = ObservationManager::Instance();
  auto ready = TeamsIn(EnumObservationState::NOT_STARTED,
                       [](int index) { return ObservationUtility::ObservationMemberCheck(index).IsReady(); });
  manager->AllStartRequest.SetObservationIdList(PlacesOf(ready));
  if (!co_await Send(owner, manager->AllStartRequest.ObservationAllStartRequest(), RefreshAfterSpending()))
    co_return false;
  for (auto& gone : manager->AllStartInfo->EndAtListArray)
    for (auto& team : ready)
      if (team->ConnectInfo->MasterObservationId == gone->MasterObservationId) SetAway(*team, gone->EndAt);
  TellOfTeams();
  co_return true;
}

TaskOf<bool> ObservationActions::AllEnd(Owner owner) {
  auto manager = ObservationManager::Instance();
  auto returned = TeamsIn(EnumObservationState::RETURN_OK, [](int) { return true; });
  manager->AllEndRequest.SetObservationIdList(PlacesOf(returned));
  if (!co_await Collect(owner, manager->AllEndRequest.ObservationAllEndRequest())) co_return false;
  for (auto& team : returned) SetHome(*team);
  TellOfTeams();
  co_return true;
}

}  // namespace velden
