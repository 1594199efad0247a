#include "roster/party/roster_actions.h"

#include "api/box/egg_request.h"
#include "api/box/tavrin_request.h"
#include "api/party/party.h"
#include "api/party/party_calls.h"
#include "api/party/party_request.h"
#include "api/shared/refresh.h"
#include "api/tower/tower_calls.h"
#include "api/tower/tower_request.h"
#include "basics/define.h"
#include "basics/id.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/scene_history.h"
#include "frame/screens/send_change.h"
#include "net/call.h"
#include "net/log_records.h"
#include "state/content_release.h"
#include "state/roster/owned.h"
#include "state/roster/party_records.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

bool CanFormTag(const String& riderId, const String& tavrinId) {
  if (!IsId(riderId)) return !IsId(tavrinId);
  auto rider = Owned::Rider(riderId);
  return rider && (!IsId(tavrinId) || Owned::Tavrin(rider->MasterRiderCategoryId, tavrinId));
}

Refresh WithRegularTags(const Refresh& refresh, const String& towerId) {
  if (!IsId(towerId)) return refresh;
  return refresh.Then(TowerRequest::TowerResources({.MasterTowerId = towerId, .RegularTag = true}));
}

std::uint32_t HatchLocation() {
  using enum HatchingPlace;
  const String& before = SceneHistory::state->previousScene;
  auto location = PARTY;
  if (IsInTutorial())
    location = TUTORIAL;
  else if (World::Current().activeScene().name == SceneName::Buildup)
    location = BUILD_UP;
  else if (before == SceneName::BattleArena)
    location = BATTLE_ARENA;
  else if (before == SceneName::QuestStorySelect)
    location = QUEST;
  return static_cast<std::uint32_t>(location);
}

bool AreSlotsEmpty(const String& personId, const List<std::uint32_t>& slots) {
  auto* stock = VeldenManager::state->roster->tavrinsByPerson.Find(personId);
  return !stock || !stock->Any([&](auto& tavrin) { return slots.Contains(tavrin->SlotNo); });
}

}  // namespace

TaskOf<RunOutcome> RosterActions::EditParty(EnumPartyType type, Ref<AnyCall> call) {
  return SendChange({call}, Refresh().IfFailed(Refresh().Parties(type)));
}

TaskOf<std::optional<bool>> RosterActions::FetchIsInParty(Ref<RiderInfo> rider, List<Ref<TavrinInfo>> tavrins) {
  if (PartyRecords::IsInAnyParty(rider, tavrins)) co_return true;
  if (!ContentRelease::IsOpen(Common::Define::TowerContentOpenKey)) co_return false;
  LoadingHold loading;
  auto dragons = co_await Send(PartyRequest::PartyAgainstDragons());
  if (!dragons) co_return std::nullopt;
  co_return PartyRecords::IsTagIn(*dragons->Party, rider, tavrins);
}

Task RosterActions::ChangeTag(EnumPartyType type, std::uint32_t setNo, std::uint32_t order, String riderId,
                              String tavrinId) {
  auto tag = PartyRecords::FindTag(type, setNo, order);
  if (!tag || (tag->Rider->RiderId == riderId && tag->Tavrin->TavrinId == tavrinId)) co_return;
  if (!CanFormTag(riderId, tavrinId)) co_return;
  co_await EditParty(type, PartyRequest::ChangeTag(type, setNo, order, riderId, tavrinId)).IgnoringResult();
}

Task RosterActions::ChangeCityBless(EnumPartyType type, std::uint32_t setNo, std::uint32_t order, String cityBlessId) {
  auto tag = PartyRecords::FindTag(type, setNo, order);
  if (!tag || tag->CityBless == cityBlessId) co_return;
  auto call = PartyRequest::SetBlessing({static_cast<std::uint32_t>(type), setNo, order, cityBlessId});
  co_await EditParty(type, call).IgnoringResult();
}

// Each of these three may have been done even if its answer was lost. The caches have the truth.

TaskOf<bool> RosterActions::SendToStable(String personId, List<std::uint32_t> slotNoList, String towerId) {
  if (!Owned::RiderOfPerson(personId) || slotNoList.IsNull()) co_return false;
  auto call = TavrinRequest::MoveToStable(personId, slotNoList.ToArray());
  Refresh refresh = Refresh().RidersOf(personId).AllParties();
  bool isDone = co_await SendChange({call}, WithRegularTags(refresh, towerId));
  co_return isDone || AreSlotsEmpty(personId, slotNoList);
}

TaskOf<bool> RosterActions::FetchFromStable(String personId, String tavrinId, std::uint32_t slotNo, String towerId) {
  if (!Owned::RiderOfPerson(personId)) co_return false;
  auto call = TavrinRequest::MoveToStock(personId, tavrinId, slotNo);
  InputUserResource raisedByPower{.Header = true, .BoxEmblem = true, .GameMissionInfo = true, .NewPresent = true};
  Refresh refresh = Refresh().RidersOf(personId).Resources(raisedByPower);
  bool isDone = co_await SendChange({call}, WithRegularTags(refresh, towerId));
  co_return isDone || Owned::Tavrin(personId, tavrinId);
}

TaskOf<bool> RosterActions::HatchEgg(String personId, String tavrinId, std::uint32_t slotNo, String towerId) {
  if (!Owned::RiderOfPerson(personId)) co_return false;
  auto call = EggRequest::Hatch(personId, tavrinId, slotNo, HatchLocation());
  bool isDone = co_await SendChange({call}, WithRegularTags(Refresh::AfterEggHatch(personId), towerId));
  co_return isDone || Owned::Tavrin(personId, tavrinId);
}

}  // namespace velden
