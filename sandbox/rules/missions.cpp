// The lists of missions, and receiving their rewards.
#include "sandbox/rules/missions.h"

#include "api/mission/mission_calls.h"
#include "api/mission/missions.h"
#include "api/shared/item.h"
#include "api/user/resource.h"
#include "basics/id.h"
#include "master/missions/campaign_missions.h"
#include "master/missions/clear_condition_tables.h"
#include "master/missions/mission_rewards.h"
#include "master/missions/missions.h"
#include "master/rows_or_none.h"
#include "sandbox/player/arena_run.h"
#include "sandbox/player/limits.h"
#include "sandbox/player/progress.h"
#include "sandbox/rule.h"
#include "sandbox/rules/orders.h"
#include "state/content_release.h"
#include "state/home/mission_info.h"
#include "state/quest/quest_nodes.h"

namespace velden::sandbox {
namespace {

using MissionType = EnumGameMissionType;
using MissionList = Array<Ref<CommonGameMissionRecord>>;

Period PeriodOf(MissionType type) {
  using enum MissionType;
  if (type == DAILY) return Period::DAY;
  if (type == WEEKLY) return Period::WEEK;
  return type == LIMITED ? Period::MONTH : Period::EVER;
}

// Kept in the player's file, so a MissionType keeps its name.
String ReceivedKey(MissionType type, const String& id) { return Format("mission/{0}/{1}", NameOf(type), id); }

// The period in which a reward can be received once. What is reached for good would count again every month, so it is
// rewarded only once ever.
Period RewardPeriodOf(MissionType type, const String& id) {
  if (type != MissionType::LIMITED) return PeriodOf(type);
  auto row = MasterGameMissionLimited::Instance().FirstWhere([&](auto& mission) { return mission.Id == id; });
  return row && IsReachedForGood(static_cast<Deed>(row->ConditionType)) ? Period::EVER : PeriodOf(type);
}

// A player who started this week or month may not have enough days left for the logins that a mission asks for. Then it
// isn't offered.
template <class Row>
bool HasDaysFor(const Player& player, MissionType type, const Row& row) {
  if (row.ConditionType != Number(Deed::LOGIN_COUNT)) return true;
  TimeWindow term = Current(PeriodOf(type));
  int days = GameDay::Of(term.end).DaysSince(GameDay::Of(std::max(term.start, player.createdAt))) + 1;
  return days >= std::atoi(row.ConditionId.str().c_str());
}

// The quests that a mission asks for; kind NONE: it asks for no quests.
template <class Row>
ClearTarget TargetOf(const Row& row) {
  ClearTarget target;
  ForEachClearConditionTable([&]<class Conditions>(Deed deed, std::type_identity<Conditions>) {
    if (Number(deed) == row.ConditionType) target = ClearTargetOf(*Conditions::Instance().Get(row.ConditionId));
  });
  return target;
}

template <class Fits>
bool AnyNodeOf(const ClearTarget& target, Fits fits) {
  using enum ClearTarget::Kind;
  const QuestFamily& family = QuestFamily::Of(target.category);
  String id = target.kind == QUEST ? family.GetQuest(target.id)->MasterQuestNodeId : target.id;
  return family.GetNodes().Any([&](auto& node) {
    return id == (target.kind == NODE_GROUP ? node->MasterQuestNodeGroupId : node->Id) && fits(*node);
  });
}

// The feature or mode that a mission asks for; empty: nothing that must be released.
String ContentOf(Deed deed, const ClearTarget& target) {
  using enum Deed;
  using Tab = EnumQuestListTabType;
  if (deed == TAVRIN_TRANSPLANT) return "タヴリン譲渡";
  if (deed == BATTLE_ARENA_PLAY || deed == BATTLE_ARENA_LEAGUE_CHANGE) return ContentRelease::IdOf(Tab::BATTLE_ARENA);
  if (deed == TOWER_FLOOR_CLEAR || deed == TOWER_DEFEAT_RAID_BOSS) return ContentRelease::IdOf(Tab::TOWER);
  return ContentRelease::IdOf(TabOf(target.category));
}

// Whether something has opened in this day or week. Missions ask for it only from the next day or week on, since the
// mission for completing all others may already be done.
bool HasJustOpened(const Player& player, MissionType type, const String& openingKey) {
  using enum MissionType;
  return (type == DAILY || type == WEEKLY) && player.Count(openingKey, PeriodOf(type));
}

// Whether what a mission asks for is open to the player; for a daily mission, open today. Regular missions and the
// beginners' chain may ask for something that he can't do yet.
template <class Row>
bool CanBeDone(const Player& player, MissionType type, const Row& row) {
  using enum MissionType;
  auto deed = static_cast<Deed>(row.ConditionType);
  if (type == BEGINNER) return true;
  if (deed == Deed::QUEST_ORDER_CLEAR)
    return AreOrdersOpen(player) && !HasJustOpened(player, type, ReceivedKey(BEGINNER, MissionThatOpensOrders()));
  if (type == REGULAR) return true;
  ClearTarget target = TargetOf(row);
  String content = ContentOf(deed, target);
  if (!content.IsNullOrEmpty() &&
      (!IsContentOpen(player, content) || HasJustOpened(player, type, ReleaseCountKey(content))))
    return false;
  return target.kind == ClearTarget::Kind::NONE || AnyNodeOf(target, [&](const QuestNodeRow& node) {
           return IsUnlocked(player, target.category, node) &&
                  (type != DAILY || WindowOf(target.category, node).Contains(Now()));
         });
}

// True for arena battles if no tournament will be open again in this day or week.
bool IsTooLate(MissionType type, Deed deed) {
  if (deed != Deed::BATTLE_ARENA_PLAY || (type != MissionType::DAILY && type != MissionType::WEEKLY)) return false;
  Tournament tournament = TournamentMonthsAgo(0);
  return tournament.HasResults() && tournament.resultsUntil >= Current(PeriodOf(type)).end;
}

// A mission is hidden, and can't be cleared, until the one before it has been received.
template <class Rewards, class Row>
CommonGameMissionRecord MissionView(const Player& player, MissionType type, const Row& row) {
  auto progress = ProgressOf(player, row.ConditionType, row.ConditionId, PeriodOf(type));
  bool isReceived = HasReceivedMission(player, type, row.Id);
  bool isHidden = IsId(row.PreGameMission) && !HasReceivedMission(player, type, row.PreGameMission);
  CommonGameMissionRecord view{.Id = row.Id,
                               .ValueNow = isReceived ? progress.goal : progress.now,
                               .ValueMax = progress.goal,
                               .IsClear = isReceived || (progress.IsClear() && !isHidden),
                               .IsReceived = isReceived,
                               .IsHidden = isHidden,
                               .RewardListArray = Array<Ref<CommonAllItem>>::Empty()};
  for (auto& reward : RowsOrNone<Rewards>(row.RewardId))
    Append(view.RewardListArray, {.ItemType = reward->ItemType, .ItemId = reward->ItemId, .Amount = reward->Amount});
  return view;
}

template <class Rewards, class Rows>
MissionList MissionViews(const Player& player, MissionType type, const Rows& rows) {
  auto views = MissionList::Empty();
  CommonGameMissionRecord* forAllOthers = nullptr;  // the mission that asks for all the others
  std::uint32_t cleared = 0;
  for (auto& row : rows) {
    if (!IsId(row->Id) || row->Start > Now() || !HasDaysFor(player, type, *row)) continue;
    if (!CanBeDone(player, type, *row)) continue;
    auto seen = MissionView<Rewards>(player, type, *row);
    if (!seen.IsClear && IsTooLate(type, static_cast<Deed>(row->ConditionType))) continue;
    auto& view = Append(views, seen);
    if (row->ConditionType == Number(Deed::MISSION_CLEAR_TYPE_ALL))
      forAllOthers = &view;
    else
      cleared += view.IsClear;
  }
  if (forAllOthers && views.Count() == 1) return MissionList::Empty();  // there are no others
  if (forAllOthers) {
    forAllOthers->ValueMax = views.Count() - 1;
    forAllOthers->ValueNow = cleared;
    forAllOthers->IsClear |= cleared == forAllOthers->ValueMax;
  }
  return views;
}

template <class Missions, class Rewards>
MissionList AllOfTable(const Player& player, MissionType type) {
  return MissionViews<Rewards>(player, type, Missions::Instance().AllWhere([](auto&) { return true; }));
}

// Between the dates of its row, a term runs again every month, like the events. The term of the month's tournament ends
// with it.
TimeWindow WindowOfTerm(const MasterGameMissionLimitedTermRecord& term) {
  TimeWindow window = Current(PeriodOf(MissionType::LIMITED));
  Tournament tournament = TournamentMonthsAgo(0);
  auto node = MasterQuestBattleArenaNode::Instance().Get(tournament.node);
  if (node->DestinationMissionLimitedTermId == term.Id) window.end = tournament.open.end;
  return {std::max<std::uint64_t>(term.Start, window.start), std::min<std::uint64_t>(term.End, window.end)};
}

// Leaves out those that ask only for what isn't open to the player yet.
Array<Ref<CommonGameMissionTerm>> OpenTerms(const Player& player) {
  auto terms = Array<Ref<CommonGameMissionTerm>>::Empty();
  for (auto& term : MasterGameMissionLimitedTerm::Instance().Records()) {
    TimeWindow window = WindowOfTerm(term);
    if (!window.Contains(Now())) continue;
    auto rows = MasterGameMissionLimited::Instance().AllWhere(
        [&](auto& mission) { return mission.MasterGameMissionLimitedTermId == term.Id; });
    auto missions = MissionViews<MasterGameMissionRewardLimited>(player, MissionType::LIMITED, rows);
    if (missions.Count()) Append(terms, {term.Id, window.start, window.end, term.ButtonPriority, missions});
  }
  terms.Sort([](auto& a, auto& b) { return a->ButtonPriority < b->ButtonPriority; });
  return terms;
}

// `termId`: for limited missions, only those of this term.
MissionList MissionsOfType(const Player& player, MissionType type, const String& termId = NoId) {
  using enum MissionType;
  if (type == DAILY) return AllOfTable<MasterGameMissionDaily, MasterGameMissionRewardDaily>(player, type);
  if (type == WEEKLY) return AllOfTable<MasterGameMissionWeekly, MasterGameMissionRewardWeekly>(player, type);
  if (type == REGULAR) return AllOfTable<MasterGameMissionRegular, MasterGameMissionRewardRegular>(player, type);
  if (type == BEGINNER) return AllOfTable<MasterGameMissionBeginner, MasterGameMissionRewardBeginner>(player, type);
  Require(type == LIMITED, "そのミッションはありません。");
  auto missions = Records<CommonGameMissionRecord>::Empty();
  for (auto& term : OpenTerms(player))
    if (!IsId(termId) || term->Id == termId) missions.AddRange(term->GameMissionListArray);
  return missions.ToArray();
}

// What doesn't fit goes to the present box, and is not in a reward's AddedAmount.
void ReceiveMission(Player& player, MissionType type, const String& id, Array<Ref<CommonGameMissionReward>>& rewards) {
  using enum EnumErrorCode;
  auto mission = FindById(MissionsOfType(player, type), &CommonGameMissionRecord::Id, id);
  Require(static_cast<bool>(mission), "ミッションの期間が終了しています。", GAME_MISSION_ENDED);
  Require(!mission->IsReceived, "すでに受け取った報酬です。", GAME_MISSION_ALREADY_RECEIVED);
  Require(!mission->IsHidden, "このミッションはまだ始まっていません。", GAME_MISSION_NOT_STARTED);
  Require(mission->IsClear, "ミッションを達成していません。", GAME_MISSION_NOT_CLEARED);
  player.AddCount(ReceivedKey(type, id), RewardPeriodOf(type, id));
  for (const Item& item : ItemsOf(mission->RewardListArray)) {
    std::uint32_t fitting = std::min(item.amount, RoomFor(player, item.type, item.id));
    player.Give({item});
    Append(rewards, {Number(item.type), item.id, item.amount, fitting});
  }
}

// These missions have no reward to receive. Each cleared one raises the zuve points that orbs bring, as long as its
// group runs.
Array<Ref<CommonGameMissionZuveGroup>> ZuveGroups(const Player& player) {
  auto groups = Array<Ref<CommonGameMissionZuveGroup>>::Empty();
  for (auto& row : MasterZuvePointGameMissionGroup::Instance().Records()) {
    TimeWindow window{row.StartDate, row.EndDate};
    if (!window.Contains(Now())) continue;
    Period period = row.Id == "zuve_monthly" ? Period::MONTH : Period::EVER;
    if (period == Period::MONTH) window = Current(period);
    auto missions = Array<Ref<CommonGameMissionZuvePointRecord>>::Empty();
    for (auto& mission : MasterGameMissionZuvePoint::Instance().Records()) {
      if (mission.MasterZuvePointGameMissionGroupId != row.Id) continue;
      auto progress = ProgressOf(player, mission.ConditionType, mission.ConditionId, period);
      Append(missions,
             {mission.Id, progress.now, progress.goal, progress.IsClear(), progress.IsClear(), mission.RewardValue});
    }
    if (missions.Count()) Append(groups, {row.Id, window.start, window.end, missions});
  }
  return groups;
}

}  // namespace

bool HasReceivedMission(const Player& player, MissionType type, const String& id) {
  return player.Count(ReceivedKey(type, id), RewardPeriodOf(type, id)) > 0;
}

Items TakeUnclaimedMissions(Player& player, std::uint64_t day) {
  using enum MissionType;
  std::uint64_t now = Now();
  AssumedTime then(day);
  Items unclaimed;
  bool isAnyTaken = true;
  auto take = [&](MissionType type, std::uint64_t end, const MissionList& missions) {
    for (auto& mission : missions) {
      if (end >= now || !IsRewardWaiting(*mission)) continue;
      std::ranges::copy(ItemsOf(mission->RewardListArray), std::back_inserter(unclaimed));
      player.AddCount(ReceivedKey(type, mission->Id), RewardPeriodOf(type, mission->Id));
      isAnyTaken = true;
    }
  };
  while (std::exchange(isAnyTaken, false)) {  // a received mission reveals the next one, which may be cleared as well
    for (MissionType type : {DAILY, WEEKLY}) take(type, Current(PeriodOf(type)).end, MissionsOfType(player, type));
    for (auto& term : OpenTerms(player)) take(LIMITED, term->End, term->GameMissionListArray);
  }
  return unclaimed;
}

void SetBeginnerMissionsReceived(Player& player, int count) {
  for (auto& row : MasterGameMissionBeginner::Instance().Records()) {
    String key = ReceivedKey(MissionType::BEGINNER, row.Id);
    player.counters.RemoveAll([&](auto& counter) { return counter->key == key; });
    if (IsId(row.Id) && count-- > 0) player.AddCount(key);
  }
}

Ref<CommonResourceGameMissionInfo> MissionSummary(const Player& player) {
  using enum MissionType;
  auto summary = New<CommonResourceGameMissionInfo>();
  for (MissionType type : {DAILY, WEEKLY, REGULAR, LIMITED, BEGINNER}) {
    auto& waiting = Append(summary->ReceivableCountsArray, {Number(type), 0});
    for (auto& mission : MissionsOfType(player, type)) {
      waiting.Count += IsRewardWaiting(*mission);
      if (type == BEGINNER && !mission->IsHidden && !mission->IsReceived)
        Append(summary->OpenBeginnerMissionsArray, *mission);
    }
  }
  return summary;
}

Ref<CommonGameMissionTrophy> TrophiesOf(const Player& player) {
  using enum EnumGameMissionTrophy;
  auto count = [&](EnumGameMissionTrophy grade) -> std::uint32_t {
    return std::ranges::count_if(MasterGameMissionRegular::Instance().Records(), [&](auto& row) {
      return row.Trophy == Number(grade) && HasReceivedMission(player, MissionType::REGULAR, row.Id);
    });
  };
  return New<CommonGameMissionTrophy>(count(BRONZE), count(SILVER), count(GOLD), count(DIAMOND));
}

std::uint32_t ZuvePointBonus(const Player& player) {
  std::uint32_t bonus = 0;
  for (auto& group : ZuveGroups(player))
    for (auto& mission : group->GameMissionListArray) bonus += mission->IsClear ? mission->RewardValue : 0;
  return bonus;
}

VELDEN_RULE(GameMissionList) {
  using enum MissionType;
  out = {MissionsOfType(player, DAILY), MissionsOfType(player, WEEKLY), MissionsOfType(player, REGULAR),
         OpenTerms(player)};
}

VELDEN_RULE(GameMissionListCategory) {
  using enum MissionType;
  auto type = static_cast<MissionType>(in.GameMissionType);
  if (type == DAILY) out.DailyListArray = MissionsOfType(player, type);
  if (type == WEEKLY) out.WeeklyListArray = MissionsOfType(player, type);
  if (type == REGULAR) out.RegularListArray = MissionsOfType(player, type);
  if (type == LIMITED) out.LimitedListArray = OpenTerms(player);
}

VELDEN_RULE(GameMissionZuvePointList) { out = {ZuveGroups(player), ZuvePointBonus(player)}; }

VELDEN_RULE(GameMissionGooglePlaySyncList) {}  // no mission is an achievement of the platform

VELDEN_RULE(GameMissionReceive) {
  ReceiveMission(player, static_cast<MissionType>(in.GameMissionType), in.GameMissionId, out.RewardListArray);
}

VELDEN_RULE(GameMissionReceiveMulti) {
  for (const String& id : in.GameMissionIdListArray)
    ReceiveMission(player, static_cast<MissionType>(in.GameMissionType), id, out.RewardListArray);
}

VELDEN_RULE(GameMissionReceiveAll) {
  auto type = static_cast<MissionType>(in.GameMissionType);
  for (auto& mission : MissionsOfType(player, type, in.TermId))
    if (IsRewardWaiting(*mission)) ReceiveMission(player, type, mission->Id, out.RewardListArray);
}

}  // namespace velden::sandbox
