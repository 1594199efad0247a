// Observation teams. A player's record says who is in them and when they come back. Whether they are back depends on
// the clock.
#include "master/system/observation.h"

#include <set>

#include "api/observation/observation_calls.h"
#include "basics/id.h"
#include "master/rows_or_none.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/roster.h"
#include "sandbox/rule.h"
#include "state/economy/rewards.h"
#include "state/modes/observation_utility.h"

namespace velden::sandbox {
namespace {

using enum EnumObservationState;
using Team = CommonObservationTeam;
constexpr int TeamSize = 3;

Team EmptyTeam(const String& placeId) {
  Team team{.MasterObservationId = placeId,
            .PartyArray = Array<Ref<CommonObservationTag>>::OfLength(TeamSize),
            .State = Number(NOT_STARTED)};
  for (int i = 0; i < TeamSize; ++i) team.PartyArray[i] = New<CommonObservationTag>(NoId, NoId);
  return team;
}

const MasterObservationRecord& PlaceOf(const Team& team) {
  return *MasterObservation::Instance().Get(team.MasterObservationId);
}

Team& FindOrAddTeam(Player& player, const String& placeId) {
  auto kept = FindById(player.observations, &Team::MasterObservationId, placeId);
  return kept ? *kept : Append(player.observations, EmptyTeam(placeId));
}

EnumObservationState StateOf(const Player& player, const Team& team) {
  const String& quest = PlaceOf(team).ReleaseStoryQuest;
  if (IsId(quest) && !player.HasCleared(EnumQuestCategory::STORY_QUEST, quest)) return NOT_OPEN;
  if (team.State != Number(STARTED)) return NOT_STARTED;
  return team.EndAt > Now() ? STARTED : HAS_RETURNED;
}

bool IsFull(const Team& team) {
  return team.PartyArray.All([](auto& tag) { return IsId(tag->MasterRiderId) && IsId(tag->MasterTavrinId); });
}

void BringHome(Team& team) {
  team.State = Number(NOT_STARTED);
  team.EndAt = 0;
}

// ---- the way there

Items CostOf(const MasterObservationRecord& place) {
  if (!IsId(place.ConsumeItemId)) return {};
  return {{static_cast<EnumItemType>(place.ConsumeItemType), place.ConsumeItemId, place.ConsumeAmount}};
}

bool CanPay(const Player& player, const Items& price) {
  return std::ranges::all_of(price, [&](auto& item) { return player.AmountOf(item.type, item.id) >= item.amount; });
}

void Depart(Player& player, Team& team) {
  const MasterObservationRecord& place = PlaceOf(team);
  player.Take(CostOf(place));
  team.State = Number(STARTED);
  team.EndAt = Now() + place.Time * 60;
  NoteObservation(player, Deed::OBSERVATION_START, place.Id);
}

// Takes no more tickets than the remaining time needs. The answer has the old return time.
template <class Output>
void ShortenWithTickets(Player& player, Team& team, std::uint32_t tickets, Output& out) {
  std::uint32_t secondsOfOne = ConstantOf(EnumDefine::ITEM_OBSERVATION_SHORTCUT_TICKET_TIME) * 3600;
  std::uint64_t remaining = team.EndAt > Now() ? team.EndAt - Now() : 0;
  std::uint64_t needed = secondsOfOne ? (remaining + secondsOfOne - 1) / secondsOfOne : 0;
  std::uint32_t used = std::min<std::uint64_t>(tickets, needed);
  if (used) player.Take({{EnumItemType::MISC, ConstantTextOf(EnumDefine::ITEM_OBSERVATION_SHORTCUT_TICKET_ID), used}});
  out = {.EndAt = team.EndAt, .SecondsSaved = used * secondsOfOne, .SpentTickets = used};
  team.EndAt -= out.SecondsSaved;
}

// ---- what a team brings: the place's rewards, and on a long trip gems of its riders

void Collect(Player& player, Team& team, Rewards& rewards) {
  Require(StateOf(player, team) == HAS_RETURNED, "観測隊はまだ帰還していません。");
  const MasterObservationRecord& place = PlaceOf(team);
  rewards.AddAll(RowsOrNone<MasterObservationReward>(place.Reward));
  for (auto& tag : team.PartyArray) {
    if (!IsId(tag->MasterRiderId)) continue;  // he was removed from the tables in the meantime
    for (EnumItemType gem : ObservationUtility::GemsFoundBy(tag->MasterRiderId, place))
      rewards.Add(gem, tag->MasterRiderId, 1);
  }
  BringHome(team);
  NoteObservation(player, Deed::OBSERVATION_RETURN, place.Id);
}

void GiveRewards(Player& player, const Rewards& rewards, Array<Ref<CommonAllItem>>& answer) {
  answer = rewards.Items().ToArray();
  player.Give(ItemsOf(answer));
}

// ---- who may go

String PersonOf(const Player& player, const CommonObservationTag& tag) {
  return PersonOf(RiderOf(player, tag.MasterRiderId));
}

void RequireFree(const Player& player, const Team& team, const CommonObservationTag& tag) {
  String person = PersonOf(player, tag);
  if (IsId(tag.MasterTavrinId)) {
    auto tavrin = FindTavrin(player, person, tag.MasterTavrinId);
    Require(tavrin && tavrin->slot, "そのタヴリンとはタッグを組めません。");
  }
  for (auto& other : player.observations) {
    if (other->MasterObservationId == team.MasterObservationId) continue;
    for (auto& taken : other->PartyArray) {
      if (!IsId(taken->MasterRiderId)) continue;
      bool isSameTavrin = IsId(tag.MasterTavrinId) && taken->MasterTavrinId == tag.MasterTavrinId;
      Require(taken->MasterRiderId != tag.MasterRiderId && !(isSameTavrin && PersonOf(player, *taken) == person),
              "ほかの観測隊に設定中です。");
    }
  }
}

}  // namespace

VELDEN_RULE(ObservationList) {
  auto places = MasterObservation::Instance().AllWhere([](auto&) { return true; });
  places.Sort([](auto& a, auto& b) { return a->SortNumber < b->SortNumber; });
  for (auto& place : places) {
    Team& view = Append(out.ObservationListArray, FindOrAddTeam(player, place->Id));
    view.State = Number(StateOf(player, view));
  }
}

VELDEN_RULE(ObservationSetParty) {
  Team& team = FindOrAddTeam(player, in.MasterObservationId);
  Require(StateOf(player, team) == NOT_STARTED, "今は編成を変更できません。");
  Team next = EmptyTeam(in.MasterObservationId);
  std::set<std::string> people;
  for (auto& slot : in.PartyArray) {
    Require(slot->Order >= 1 && slot->Order <= TeamSize, "その枠はありません。");
    if (!IsId(slot->Tag->MasterRiderId)) continue;
    RequireFree(player, team, *slot->Tag);
    Require(people.insert(PersonOf(player, *slot->Tag).str()).second, "同じライダーは編成できません。");
    next.PartyArray[slot->Order - 1] = slot->Tag;
  }
  team = next;
}

VELDEN_RULE(ObservationStart) {
  Team& team = FindOrAddTeam(player, in.MasterObservationId);
  Require(StateOf(player, team) == NOT_STARTED, "この観測先には派遣できません。");
  Require(IsFull(team), "観測隊のメンバーが足りません。");
  Depart(player, team);
  ShortenWithTickets(player, team, in.TicketsToSpend, out);
}

VELDEN_RULE(ObservationShortcut) {
  Team& team = FindOrAddTeam(player, in.MasterObservationId);
  Require(team.State == Number(STARTED), "観測隊は派遣されていません。");
  Require(in.TicketsToSpend > 0, "使用する枚数を選んでください。");
  ShortenWithTickets(player, team, in.TicketsToSpend, out);
}

VELDEN_RULE(ObservationEnd) {
  Rewards rewards;
  Collect(player, FindOrAddTeam(player, in.MasterObservationId), rewards);
  GiveRewards(player, rewards, out.RewardItemsArray);
}

VELDEN_RULE(ObservationRetire) {
  Team& team = FindOrAddTeam(player, in.MasterObservationId);
  EnumObservationState state = StateOf(player, team);
  Require(state != HAS_RETURNED, "観測隊は、もう帰還しています。\n報酬を受け取ってください。");
  Require(state == STARTED, "観測隊は派遣されていません。");
  BringHome(team);
}

// Sends the teams that can go and that the player can pay for, in the order of the call.
VELDEN_RULE(ObservationAllStart) {
  bool isAnyReady = false;
  for (const String& placeId : in.MasterObservationIdListArray) {
    Team& team = FindOrAddTeam(player, placeId);
    if (StateOf(player, team) != NOT_STARTED || !IsFull(team)) continue;
    isAnyReady = true;
    if (!CanPay(player, CostOf(PlaceOf(team)))) continue;
    Depart(player, team);
    Append(out.EndAtListArray, {placeId, team.EndAt});
  }
  Require(out.EndAtListArray.Count(), isAnyReady ? "費用が足りません。" : "派遣できる観測隊がありません。");
}

VELDEN_RULE(ObservationAllEnd) {
  Rewards rewards;
  for (const String& placeId : in.MasterObservationIdListArray)
    Collect(player, FindOrAddTeam(player, placeId), rewards);
  GiveRewards(player, rewards, out.RewardItemsArray);
}

}  // namespace velden::sandbox
