#include "modes/observation/edit_menu.h"

#include "frame/popups/questions.h"
#include "frame/screens/sub_screen.h"
#include "master/system/observation.h"
#include "modes/observation/observation_actions.h"
#include "modes/observation/return_show.h"
#include "modes/observation/reward_modal.h"
#include "modes/observation/ticket_modals.h"
#include "roster/party/pickers/rider_picker.h"
#include "sound/se.h"
#include "state/modes/observation_manager.h"
#include "state/modes/observation_utility.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(ObservationEditMenu)

namespace {

using Text = ObservationUtility::LocalizationLabel;

Task TellOfTeam(String title, String message, std::int32_t closeSe = Se::SND_SYSTEM_DECIDE) {
  return TellAndWait(title, message, closeSe, {.okText = "OK"});
}

}  // namespace

void ObservationEditMenu::Open(int teamIndex) {
  BeginSetup();
  SetTeam(teamIndex);
  for (int i = 0; i < _tagBannerList.Count(); ++i)
    OnClick(_tagBannerList[i]->button(), [this, i] { return PickTag(i); });
  OnClick(_emptyTeamButton, &ObservationEditMenu::EmptyTeam);
  OnClick(_observeButton, &ObservationEditMenu::OnObserveButtonClicked);
  OnClick(_observeShortcutButton, &ObservationEditMenu::SpendTickets);
  _return = {_team->onReturn, [this] { RefreshTeam(); }};
  SetWayBack([this] { Close(/*isUpdated=*/false); });
  EndSetup();
}

void ObservationEditMenu::RefreshTeam() {
  ObservationManager::Instance()->SetupMembers(_teamIndex);
  if (_team->CurrentState == _currentState)
    UpdateTeam();
  else
    ChangeState(_team->CurrentState);
}

Task ObservationEditMenu::OnObserveButtonClicked() {
  switch (_team->CurrentState) {
    case EnumObservationState::STARTED:
      return CallTeamBack();
    case EnumObservationState::RETURN_OK:
      return CollectFinds();
    default:
      return StartTrip();
  }
}

// ---- sending, with or without tickets

TaskOf<bool> ObservationEditMenu::TellWhatIsMissing() {
  auto check = ObservationUtility::CheckMembers(_teamIndex);
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (!check.IsReady()) {
    co_await TellOfTeam(Text::NotSetTeamMateTitle,
                        check.isComplete ? Text::USE_OTHER_OBSERVATION_GROUP : Text::NOT_SET_TEAM_MATE_MESSAGE);
    co_return false;
  }
  if (_team->CurrentState != EnumObservationState::NOT_STARTED || CanPay()) co_return true;
  auto type = static_cast<EnumItemType>(_place->ConsumeItemType);
  co_await TellOfTeam("確認", ResourceCommon::GetItemName(type, _place->ConsumeItemId) + "が足りません。");
  co_return false;
}

Task ObservationEditMenu::StartTrip() {
  if (co_await TellWhatIsMissing()) co_await SendTeam(0);
}

Task ObservationEditMenu::SpendTickets() {
  if (!co_await TellWhatIsMissing()) co_return;
  bool isAway = _team->CurrentState != EnumObservationState::NOT_STARTED;
  std::uint32_t secondsLeft = isAway ? static_cast<std::uint32_t>(_team->TimeLeft().count()) : _place->Time * 60;
  std::uint32_t tickets = co_await AskForTickets(secondsLeft, isAway);
  if (!tickets) co_return;
  if (isAway)
    co_await ShortenTrip(tickets);
  else
    co_await SendTeam(tickets);
}

TaskOf<std::uint32_t> ObservationEditMenu::AskForTickets(std::uint32_t secondsLeft, bool isAway) {
  SubScreen<ObservationTicketUseModalController> modal(ObservationTicketUseModalController::PREFAB);
  modal->Open(secondsLeft, isAway);
  co_return co_await modal.Result();
}

// Tickets may bring the team home at once; then its finds can be collected here.
Task ObservationEditMenu::SendTeam(std::uint32_t tickets) {
  if (!co_await ObservationActions::Start(_teamIndex, tickets)) co_return RefreshTeam();
  PlaySe(Se::SND_SYSTEM_LB_SEARCH_JINGLE);
  if (_team->CurrentState == EnumObservationState::RETURN_OK)
    RefreshTeam();
  else
    Close(/*isUpdated=*/true);
}

Task ObservationEditMenu::ShortenTrip(std::uint32_t tickets) {
  auto shortened = co_await ObservationActions::Shortcut(_teamIndex, tickets);
  RefreshTeam();
  if (!shortened) co_return;
  if (shortened->UseTicketAmount == 0)
    co_await TellOfTeam(Text::SHORTCUT_ERROR_TITLE, Text::ShortcutErrorMessage);
  else
    co_await TellTicketsUsed(static_cast<std::uint32_t>(ObservationUtility::TimeLeft(shortened->EndAt).count()),
                             shortened->UseTicketAmount);
}

Task ObservationEditMenu::TellTicketsUsed(std::uint32_t secondsLeft, std::uint32_t tickets) {
  SubScreen<ObservationTicketUseCompleteModalController> modal(ObservationTicketUseCompleteModalController::PREFAB);
  modal->Open(secondsLeft, tickets);
  co_await modal.Closed();
}

// ---- coming home

Task ObservationEditMenu::CallTeamBack() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (!co_await AskYesNo(Text::RetireConfirmTitle, Text::RetireConfirmMessage,
                         {.yesSe = Se::SND_SYSTEM_LB_QUEST_CANCEL}))
    co_return;
  if (_team->CurrentState == EnumObservationState::RETURN_OK)
    co_await TellOfTeam(Text::RetireConfirmTitle, Text::RetireNg, Se::SND_SYSTEM_CANCEL);
  else
    co_await ObservationActions::Retire(_teamIndex).IgnoringResult();
  RefreshTeam();
}

Task ObservationEditMenu::CollectFinds() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  auto finds = co_await ObservationActions::CollectFrom(_teamIndex);
  if (!finds) co_return RefreshTeam();
  co_await ShowReturn(_teamIndex);
  co_await ShowObservationFinds(*finds);
  RefreshTeam();
}

// ---- picking tags

Task ObservationEditMenu::PickTag(int tagIndex) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  auto setTag = [this, tagIndex](const PickedTag& tag) { return SetTag(tagIndex, tag); };
  TagPick pick{.use = TagPick::Use::TEAM, .inTeam = {_teamIndex, tagIndex}, .carryOut = setTag};
  co_await PartyRiderListController::Open(&gameObject(), pick, RidersFor(tagIndex)).IgnoringResult();
  UpdateTeam();
}

TaskOf<bool> ObservationEditMenu::SetTag(int tagIndex, PickedTag tag) {
  auto party = ObservationActions::PartyOf(_teamIndex);
  party[tagIndex] =
      tag.rider ? New<CommonObservationTag>(tag.rider->Rider, tag.tavrin->Tavrin) : ObservationActions::NoTag();
  return ObservationActions::SetParty(_teamIndex, party);
}

// A team takes no second rider of a category, and no rider of another team.
RidersInUse ObservationEditMenu::RidersFor(int tagIndex) const {
  auto& owned = VeldenManager::state->roster->riderList;
  auto placed = List<String>::Empty(), alone = List<String>::Empty();
  ObservationManager::ForEachMember([&](int team, int slot, const Ref<ObservationMember>& member) {
    if (team != _teamIndex || slot == tagIndex) return placed.Add(member->RiderInfo->Rider);
    for (auto& rider : owned)
      if (rider->MasterRiderCategoryId == member->RiderInfo->MasterRiderCategoryId) placed.Add(rider->Rider);
  });
  for (auto& rider : owned) {
    auto* tavrins = VeldenManager::state->roster->tavrinDict.Find(rider->MasterRiderCategoryId);
    if (!tavrins || !tavrins->Count()) alone.Add(rider->Rider);
  }
  auto member = ObservationManager::Instance()->Members->MemberAt(_teamIndex, tagIndex);
  return {.current = member->RiderId, .inUse = placed, .label = "観測隊設定中", .unfit = alone};
}

Task ObservationEditMenu::EmptyTeam() {
  PlaySe(Se::SND_SYSTEM_RESET);
  ObservationActions::Party nobody{ObservationActions::NoTag(), ObservationActions::NoTag(),
                                   ObservationActions::NoTag()};
  co_await ObservationActions::SetParty(_teamIndex, nobody).IgnoringResult();
  UpdateTeam();
}

}  // namespace velden
