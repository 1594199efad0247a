#include "api/shared/refresh.h"

#include "api/box/rider_request.h"
#include "api/gacha/gacha_request.h"
#include "api/party/party.h"
#include "api/party/party_request.h"
#include "api/quest/quest_request.h"
#include "api/user/user_request.h"
#include "net/web_request_manager.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

// Any build-up may advance a mission, and bring a present or an emblem.
InputUserResource WithAchievements(InputUserResource parts) {
  parts.GameMissionInfo = parts.NewPresent = parts.BoxEmblem = true;
  return parts;
}

}  // namespace

Refresh Refresh::Then(const Ref<AnyCall>& request) const {
  Refresh longer = *this;
  longer._requests.push_back(request);
  return longer;
}
Refresh Refresh::IfFailed(const Refresh& questions) const {
  Refresh longer = *this;
  longer._questions = questions._requests;
  return longer;
}
Refresh Refresh::AfterFailure() const {
  Refresh all = _requests.empty() ? Refresh() : AfterReceiving();
  for (auto* calls : {&_requests, &_questions}) all._requests.insert(all._requests.end(), calls->begin(), calls->end());
  return all;
}
Refresh Refresh::Resources(const InputUserResource& parts) const { return Then(UserRequest::Resources(parts)); }
Refresh Refresh::Parties(EnumPartyType partyType) const { return Then(PartyRequest::Parties(partyType)); }
Refresh Refresh::AllParties() const {
  Refresh quests = Parties(EnumPartyType::QUEST);
  return VeldenManager::state->roster->raidPartyList.Count() ? quests.Parties(EnumPartyType::TOWER) : quests;
}
Refresh Refresh::RidersOf(const String& personId) const { return Then(RiderRequest::RidersOf({personId})); }

Refresh Refresh::AfterDraw() {
  InputUserResource box{.Header = true,
                        .BoxRider = true,
                        .BoxItem = true,
                        .BoxEgg = true,
                        .BoxCityBless = true,
                        .TavrinProficiency = true};
  auto banners = IsInTutorial() ? GachaRequest::TutorialBanners() : GachaRequest::Banners();
  return Refresh().Resources(WithAchievements(box)).Then(banners);
}

Refresh Refresh::AfterReceiving() {
  return Refresh().Resources(WithAchievements({.Header = true,
                                               .BoxRider = true,
                                               .BoxItem = true,
                                               .BoxEgg = true,
                                               .BoxCityBless = true,
                                               .Accessory = true,
                                               .TavrinProficiency = true}));
}

Refresh Refresh::AfterRiderLevelup() {
  return Refresh().Resources(WithAchievements({.BoxItem = true})).Parties(EnumPartyType::QUEST);
}

Refresh Refresh::AfterTrustLevelup() {
  return Refresh().Resources(WithAchievements({.BoxRider = true, .BoxItem = true})).Parties(EnumPartyType::QUEST);
}

Refresh Refresh::AfterTavrinLevelup(const String& personId) {
  return Refresh()
      .Resources(WithAchievements({.BoxItem = true, .BoxEgg = true}))
      .Parties(EnumPartyType::QUEST)
      .RidersOf(personId);
}

Refresh Refresh::AfterEggHatch(const String& personId) {
  return Refresh().RidersOf(personId).Resources(
      WithAchievements({.Header = true, .BoxEgg = true, .BoxCityBless = true}));
}

TaskOf<ActionOutcome> SendAction(List<Ref<AnyCall>> calls, Refresh refresh) {
  auto answered = New<int>(0);
  auto run = List<Ref<AnyCall>>::Empty();
  for (auto& call : calls) run.Add(FollowedBy(call, [answered] { ++*answered; }));
  for (auto& request : refresh.requests()) run.Add(request);
  // The count shows whether the action itself was answered, since a run continues after an error that doesn't stop the
  // player.
  RunOutcome outcome = co_await WebRequestManager::RunInOrder(run);
  using Kind = ActionOutcome::Kind;
  Kind kind = *answered != calls.Count() ? Kind::FAILED : outcome ? Kind::DONE : Kind::NOT_REFRESHED;
  bool isStale = kind != Kind::DONE && !refresh.requests().empty();
  if (isStale) VeldenManager::state->belongingsAreOld.Mark();
  co_return ActionOutcome{kind, outcome.leadsToTitle, outcome.errorCode};
}

Task SendMissingRefresh() {
  if (!VeldenManager::state->belongingsAreOld) co_return;
  co_await WebRequestManager::RunInOrder(QuestRequest::CallsBeforeListing(), /*showsErrors=*/false).IgnoringResult();
}

}  // namespace velden
