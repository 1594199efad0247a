#include "modes/observation/team_screen.h"

#include "frame/popups/questions.h"
#include "frame/screens/sub_screen.h"
#include "master/system/observation.h"
#include "modes/observation/observation_actions.h"
#include "modes/observation/return_show.h"
#include "modes/observation/reward_modal.h"
#include "modes/observation/ticket_modals.h"
#include "roster/party/pickers/rider_picker_screen.h"
#include "sound/se.h"
#include "state/modes/observation_manager.h"
#include "state/modes/observation_utility.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(ObservationTeamScreen, "ObservationEditMenu")

namespace {

using Labels = ObservationUtility::Labels;

Task TellOfTeam(String title, String message, std::int32_t closeSe = Se::SND_SYSTEM_DECIDE) {
  return TellAndWait(title, message, closeSe, {.okText = "OK"});
}

}  // namespace

void ObservationTeamScreen::Open(int teamIndex) {
  BeginSetup();
  SetTeam(teamIndex);
  for (int i = 0; i < _tagBanners.Count(); ++i) OnClick(_tagBanners[i]->button(), [this, i] { return PickTag(i); });
  OnClick(_emptyTeamButton, &ObservationTeamScreen::EmptyTeam);
  OnClick(_actionButton, &ObservationTeamScreen::OnActionButtonClicked);
  OnClick(_ticketButton, &ObservationTeamScreen::SpendTickets);
  _onTeamReturn = {_team->onReturn, [this] { RefreshTeam(); }};
  SetWayBack([this] { Close(/*isUpdated=*/false); });
  EndSetup();
}

void ObservationTeamScreen::RefreshTeam() {
  ObservationManager::Instance()->SetupMembers(_teamIndex);
  if (_team->CurrentState == _currentState)
    UpdateTeam();
  else
    ChangeState(_team->CurrentState);
}

Task ObservationTeamScreen::OnActionButtonClicked() {
  switch (_team->CurrentState) {
    case EnumObservationState::STARTED:
      return CallTeamBack();
    case EnumObservationState::HAS_RETURNED:
      return CollectFinds();
    default:
      return StartTrip();
  }
}

// ---- sending, with or without tickets

TaskOf<bool> ObservationTeamScreen::PassStartChecks() {
  auto check = ObservationUtility::CheckMembers(_teamIndex);
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (!check.IsReady()) {
    co_await TellOfTeam(Labels::TeamErrorTitle, check.isComplete ? Labels::MemberIsAway : Labels::MembersMissing);
    co_return false;
  }
  if (_team->CurrentState != EnumObservationState::NOT_STARTED || CanPay()) co_return true;
  auto type = static_cast<EnumItemType>(_destination->ConsumeItemType);
  co_await TellOfTeam("確認", ResourceCommon::GetItemName(type, _destination->ConsumeItemId) + "が足りません。");
  co_return false;
}

Task ObservationTeamScreen::StartTrip() {
  if (co_await PassStartChecks()) co_await SendTeam(0);
}

Task ObservationTeamScreen::SpendTickets() {
  if (!co_await PassStartChecks()) co_return;
  bool isAway = _team->CurrentState != EnumObservationState::NOT_STARTED;
  std::uint32_t secondsLeft = isAway ? static_cast<std::uint32_t>(_team->TimeLeft().count()) : _destination->Time * 60;
  std::uint32_t tickets = co_await AskForTickets(secondsLeft, isAway);
  if (!tickets) co_return;
  if (isAway)
    co_await ShortenTrip(tickets);
  else
    co_await SendTeam(tickets);
}

TaskOf<std::uint32_t> ObservationTeamScreen::AskForTickets(std::uint32_t secondsLeft, bool isAway) {
  SubScreen<ObservationTicketUseModal> modal(ObservationTicketUseModal::PREFAB);
  modal->Open(secondsLeft, isAway);
  co_return co_await modal.Result();
}

// Tickets may bring the team home at once; then its finds can be collected here.
Task ObservationTeamScreen::SendTeam(std::uint32_t tickets) {
  if (!co_await ObservationActions::Start(_teamIndex, tickets)) co_return RefreshTeam();
  PlaySe(Se::SND_SYSTEM_LB_SEARCH_JINGLE);
  if (_team->CurrentState == EnumObservationState::HAS_RETURNED)
    RefreshTeam();
  else
    Close(/*isUpdated=*/true);
}

Task ObservationTeamScreen::ShortenTrip(std::uint32_t tickets) {
  auto shortened = co_await ObservationActions::Shorten(_teamIndex, tickets);
  RefreshTeam();
  if (!shortened) co_return;
  if (shortened->SpentTickets == 0)
    co_await TellOfTeam(Labels::ShortenErrorTitle, Labels::ShortenErrorMessage);
  else
    co_await TellTicketsUsed(static_cast<std::uint32_t>(ObservationUtility::TimeLeft(shortened->EndAt).count()),
                             shortened->SpentTickets);
}

Task ObservationTeamScreen::TellTicketsUsed(std::uint32_t secondsLeft, std::uint32_t tickets) {
  SubScreen<ObservationTicketsUsedModal> modal(ObservationTicketsUsedModal::PREFAB);
  modal->Open(secondsLeft, tickets);
  co_await modal.Closed();
}

// ---- coming home

Task ObservationTeamScreen::CallTeamBack() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (!co_await AskYesNo(Labels::CallBackTitle, Labels::CallBackQuestion, {.yesSe = Se::SND_SYSTEM_LB_QUEST_CANCEL}))
    co_return;
  if (_team->CurrentState == EnumObservationState::HAS_RETURNED)
    co_await TellOfTeam(Labels::CallBackTitle, Labels::AlreadyBack, Se::SND_SYSTEM_CANCEL);
  else
    co_await ObservationActions::CallBack(_teamIndex).IgnoringResult();
  RefreshTeam();
}

Task ObservationTeamScreen::CollectFinds() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  auto finds = co_await ObservationActions::CollectFrom(_teamIndex);
  if (!finds) co_return RefreshTeam();
  co_await ShowTeamReturn(_teamIndex);
  co_await ShowObservationFinds(*finds);
  RefreshTeam();
}

// ---- picking tags

Task ObservationTeamScreen::PickTag(int tagIndex) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  auto setTag = [this, tagIndex](const PickedTag& tag) { return SetTag(tagIndex, tag); };
  TagPick pick{.use = TagPick::Use::TEAM, .inTeam = {_teamIndex, tagIndex}, .carryOut = setTag};
  co_await RiderPickerScreen::Open(&gameObject(), pick, UnavailableRidersFor(tagIndex)).IgnoringResult();
  UpdateTeam();
}

TaskOf<bool> ObservationTeamScreen::SetTag(int tagIndex, PickedTag tag) {
  auto party = ObservationActions::PartyOf(_teamIndex);
  party[tagIndex] =
      tag.rider ? New<CommonObservationTag>(tag.rider->Rider, tag.tavrin->Tavrin) : ObservationActions::NoTag();
  return ObservationActions::SetParty(_teamIndex, party);
}

// A team never has two riders of one person, nor a rider of another team.
RidersInUse ObservationTeamScreen::UnavailableRidersFor(int tagIndex) const {
  auto& owned = VeldenManager::state->roster->riderList;
  auto taken = List<String>::Empty(), withoutTavrin = List<String>::Empty();
  ObservationManager::ForEachMember([&](int team, int slot, const Ref<ObservationMember>& member) {
    if (team != _teamIndex || slot == tagIndex) return taken.Add(member->RiderInfo->Rider);
    for (auto& rider : owned)
      if (rider->MasterRiderCategoryId == member->RiderInfo->MasterRiderCategoryId) taken.Add(rider->Rider);
  });
  for (auto& rider : owned) {
    auto* tavrins = VeldenManager::state->roster->tavrinsByPerson.Find(rider->MasterRiderCategoryId);
    if (!tavrins || !tavrins->Count()) withoutTavrin.Add(rider->Rider);
  }
  auto member = ObservationManager::Instance()->Members->MemberAt(_teamIndex, tagIndex);
  return {.current = member->RiderId, .inUse = taken, .label = "観測隊設定中", .unfit = withoutTavrin};
}

Task ObservationTeamScreen::EmptyTeam() {
  PlaySe(Se::SND_SYSTEM_RESET);
  ObservationActions::Party nobody{ObservationActions::NoTag(), ObservationActions::NoTag(),
                                   ObservationActions::NoTag()};
  co_await ObservationActions::SetParty(_teamIndex, nobody).IgnoringResult();
  UpdateTeam();
}

}  // namespace velden
