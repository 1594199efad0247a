#include "modes/observation/observation_screen.h"

#include "api/observation/observation_requests.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/screens/sub_screen.h"
#include "frame/tutorial/content_release_popups.h"
#include "master/system/observation.h"
#include "modes/observation/observation_actions.h"
#include "modes/observation/return_show.h"
#include "modes/observation/reward_modal.h"
#include "modes/observation/team_screen.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/modes/observation_manager.h"

namespace velden {

VELDEN_COMPONENT(ObservationScreen, "ObservationTeamTop")

namespace {

constexpr auto ObservationRelease = "観測隊";

// Of the teams that have returned, the one with the longest trip. The show presents it for all of them.
int FarthestReturned() {
  auto& teams = ObservationManager::Instance()->Teams;
  int farthest = 0;
  std::uint32_t longest = 0;
  for (int i = 0; i < teams.Count(); ++i) {
    auto team = teams.At(i);
    if (team->CurrentState != EnumObservationState::HAS_RETURNED) continue;
    auto destination = MasterObservation::Instance().Find(team->Record->MasterObservationId);
    if (!destination || destination->Time <= longest) continue;
    farthest = i;
    longest = destination->Time;
  }
  return farthest;
}

}  // namespace

void ObservationScreen::Setup() {
  BeginSetup();
  SetWayBack([this] { Close(/*isUpdated=*/false); });
  OnClick(_helpButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    ContentReleaseDetails::ExplainOn(gameObject(), ObservationRelease, /*inAnyCase=*/true);
  });
  OnClick(_sendAllButton, &ObservationScreen::SendAllTeams);
  OnClick(_collectAllButton, &ObservationScreen::CollectAllFinds);
  StartTask(FetchTeams());
}

// If the teams can't be fetched, they are shown as last known.
Task ObservationScreen::FetchTeams() {
  LoadingHold loading;
  co_await WebRequestManager::RunInOrder({ObservationRequest::Teams()}).IgnoringResult();
  loading.Release();
  ListDestinations();
  EndSetup();
  ContentReleaseDetails::ExplainOn(gameObject(), ObservationRelease);
}

void ObservationScreen::ListDestinations() {
  auto& teams = ObservationManager::Instance()->Teams;
  for (int i = 0; i < teams.Count(); ++i) {
    auto team = teams.At(i);
    if (!team->Record || !MasterObservation::Instance().Find(team->Record->MasterObservationId)) continue;
    Ptr<DestinationBanner> banner = _bannerTemplate.Create(_destinations.get());
    banner->Setup(i, DestinationBanner::BannerType::IN_LIST);
    banner->SetCallback(Guard(this, [this](DestinationBanner& touched) {
      if (_editing.IsOver()) _editing = StartTask(OpenTeam(touched.TeamIndex));
    }));
    Listening itsReturn(team->onReturn, [this, banner] {
      banner->ChangeState(EnumObservationState::HAS_RETURNED);
      UpdateButtonState();
    });
    _destinationList.push_back({banner, team, std::move(itsReturn)});
  }
  _noDestinations->SetActive(_destinationList.empty());
  UpdateButtonState();
}

void ObservationScreen::UpdateList() {
  auto members = ObservationManager::Instance()->Members;
  for (auto& [banner, team, itsReturn] : _destinationList) {
    banner->ChangeState(team->CurrentState);
    for (int i = 0; auto member = members->MemberAt(banner->TeamIndex, i); ++i) banner->SetTag(i, member);
  }
  UpdateButtonState();
}

void ObservationScreen::UpdateButtonState() const {
  auto manager = ObservationManager::Instance();
  _sendAllButton->interactable = manager->CanSendAny();
  _collectAllButton->interactable = manager->CanCollectAny();
}

Task ObservationScreen::OpenTeam(int teamIndex) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  {
    SubScreen<ObservationTeamScreen> menu(ObservationTeamScreen::PREFAB, {.opener = &gameObject()});
    menu->Open(teamIndex);
    co_await menu.Closed();
  }
  UpdateList();
}

Task ObservationScreen::SendAllTeams() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  bool haveLeft = co_await ObservationActions::StartAll();
  if (haveLeft) PlaySe(Se::SND_SYSTEM_LB_SEARCH_JINGLE);
  UpdateList();
  if (haveLeft && ObservationManager::Instance()->CanSendAny())
    Tell("確認", "費用が足りないため、\n派遣できない観測隊があります。");
}

Task ObservationScreen::CollectAllFinds() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  int farthest = FarthestReturned();
  auto finds = co_await ObservationActions::CollectAll();
  if (!finds) co_return UpdateList();
  co_await ShowTeamReturn(farthest);
  co_await ShowObservationFinds(*finds);
  UpdateList();
}

}  // namespace velden
