// The rankings by combat power: of all players, and of fifty players of one grade from Thursday to Sunday.
#include "sandbox/rules/rankings.h"

#include "api/ranking/combat_power_calls.h"
#include "api/shared/item.h"
#include "api/shared/page_info.h"
#include "master/ranking/combat_power.h"
#include "players/ranking/power_group_ranking.h"
#include "sandbox/player/other_players.h"
#include "sandbox/rule.h"

namespace velden::sandbox {
namespace {

using Grades = PowerGroupRanking;

// ---- all

constexpr std::uint32_t PerPage = 100, Ranked = 1'000;

void FillPowerRanking(const Player& player, std::uint32_t page, OutputCombatPowerList& out) {
  constexpr std::uint32_t Everybody = OtherPlayerCount + 1;
  std::uint32_t own = PowerRankOf(player);
  page = std::clamp(page, 1u, Ranked / PerPage);
  *out.PageInfo = {.Count = Everybody,
                   .Next = static_cast<std::int32_t>(page) + 1,
                   .Prev = static_cast<std::int32_t>(page) - 1,
                   .PerPage = PerPage};
  *out.OwnEntry = ViewOf<CommonCombatPowerRankingInfo>(player, Self, {.Rank = own});
  out.MyIndex = own - 1;
  out.LastRank = Ranked;
  out.RankingInfosArray = Array<Ref<CommonCombatPowerRankingInfo>>::OfLength(PerPage);
  for (std::uint32_t i = 0, rank = (page - 1) * PerPage + 1; i < PerPage; ++i, ++rank)
    out.RankingInfosArray[static_cast<int>(i)] = New<CommonCombatPowerRankingInfo>(
        ViewOf<CommonCombatPowerRankingInfo>(player, PlayerAtRank(player, rank), {.Rank = rank}));
}

// ---- periods

// The week's period from Thursday to Sunday, which can be joined from Monday on.
TimeWindow PeriodIn(const TimeWindow& week) {
  std::uint64_t start = week.start - Grades::JoinStart(0);
  return {start, start + 3'600ull * ConstantOf(EnumConfig::COMBAT_POWER_GROUP_RANKING_TIME) - 1};
}
TimeWindow ThisPeriod() { return PeriodIn(Current(Period::WEEK)); }
TimeWindow LastPeriod() { return PeriodIn(GameDay::Of(Current(Period::WEEK).start - 1).Week()); }
TimeWindow PeriodOf(const GroupRanking& ranking) {
  TimeWindow present = ThisPeriod();
  return {ranking.start.at, ranking.start.at + (present.end - present.start)};
}

Ref<GroupRanking> RankingIn(const Player& player, TimeWindow period) {  // null: the player takes no part
  auto* ranking = player.groupRankings.Find([&](auto& held) { return held->start == period.start; });
  return ranking ? *ranking : nullptr;
}

// ---- groups

// The players of his grade with whom he is ranked, the strongest first.
std::vector<PlayerNo> RivalsIn(const Player& player, const GroupRanking& ranking) {
  auto grades = MasterCombatPowerGrade::Instance().Records();
  int index = Grades::IndexOfGrade(ranking.grade);
  std::uint32_t first = grades[index]->UpperRank;
  std::uint32_t end = index + 1 < grades.Count() ? grades[index + 1]->UpperRank : OtherPlayerCount + 1;
  return SomeOf(player, DailyPlayers(first, end - 1), ranking.start.at,
                ConstantOf(EnumConfig::COMBAT_POWER_GROUP_RANKING_GROUP_NUM) - 1);
}

std::uint32_t PowerIn(const Player& player, const GroupRanking& ranking) {
  return ranking.power ? ranking.power : player.bestPower;
}

std::uint32_t RankIn(const Player& player, const GroupRanking& ranking) {
  auto isAbove = [power = PowerIn(player, ranking)](PlayerNo who) { return PowerOf(who) > power; };
  return 1 + static_cast<std::uint32_t>(std::ranges::count_if(RivalsIn(player, ranking), isAbove));
}

void FillGroupRanking(const Player& player, TimeWindow period, OutputCombatPowerListGroup& out) {
  out.Start = period.start;
  out.End = period.end;
  *out.OwnEntry = ViewOf<CommonCombatPowerRankingInfo>(player, Self);
  auto ranking = RankingIn(player, period);
  if (!ranking) return;
  out.Grade = ranking->grade;
  out.OwnEntry->Rank = RankIn(player, *ranking);
  out.OwnEntry->MaxTotalCombatPower = PowerIn(player, *ranking);
  auto group = RivalsIn(player, *ranking);
  group.insert(group.begin() + (out.OwnEntry->Rank - 1), Self);
  for (std::uint32_t rank = 1; PlayerNo who : group) {
    auto& row = Append(out.RankingInfosArray, ViewOf<CommonCombatPowerRankingInfo>(player, who, {.Rank = rank++}));
    if (who == Self) row = *out.OwnEntry;
  }
}

void JoinPeriod(Player& player, TimeWindow period) {
  auto grades = MasterCombatPowerGrade::Instance().Records();
  Append(player.groupRankings,
         {period.start, grades[std::max(0, Grades::GradeIndexOfRank(PowerRankOf(player)))]->Grade});
  if (player.groupRankings.Count() > 2) player.groupRankings.RemoveAt(0);
}

// ---- results

Items RewardsOf(const Player& player, const GroupRanking& ranking) {
  String set;
  for (auto* reward : Grades::RewardsOf(ranking.grade, PeriodOf(ranking)))
    if (reward->UpperRank <= RankIn(player, ranking)) set = reward->MasterCombatPowerItemSetId;
  Items rewards;
  for (auto& item : MasterCombatPowerItemSet::Instance().GetList(set)) rewards.push_back(ItemOf(item));
  return rewards;
}

// Gives the last period's rewards, and joins this one. Between a period's end and the end of its week nothing happens
// yet.
void BeginNextPeriod(Player& player) {
  if (player.groupRankings.Count() == 0) return;  // he has never joined
  auto last = player.groupRankings[player.groupRankings.Count() - 1];
  if (!last->power && PeriodOf(*last).HasEnded(Now())) last->power = player.bestPower;
  if (!last->start.IsPast(ThisPeriod().start) || ThisPeriod().HasEnded(Now())) return;
  player.SendPresent(RewardsOf(player, *last), "グループランキングの報酬です。");
  JoinPeriod(player, ThisPeriod());
}

}  // namespace

Ref<CommonCombatPowerGroupRankingInfo> AdvanceGroupRanking(Player& player) {
  BeginNextPeriod(player);
  auto news = New<CommonCombatPowerGroupRankingInfo>();
  news->GroupRankingResultInfo = New<CommonCombatPowerGroupRankingResultInfo>();
  auto& result = *news->GroupRankingResultInfo;
  result.RewardsArray = Array<Ref<CommonAllItem>>::Empty();
  for (auto& ranking : player.groupRankings) {
    TimeWindow period = PeriodOf(*ranking);
    if (!ranking->start.IsPast(ThisPeriod().start)) {
      news->HasJoined = true;
      news->IsFirstJoin = player.groupRankings.Count() == 1;
      news->Grade = ranking->grade;
      news->Start = period.start;
      news->End = period.end;
      continue;
    }
    if (ranking == player.groupRankings[player.groupRankings.Count() - 1]) break;  // not rewarded before the week ends
    result.Rank = RankIn(player, *ranking);
    result.Grade = ranking->grade;
    result.Start = period.start;
    result.End = period.end;
    result.RewardsArray = ItemViews(RewardsOf(player, *ranking));
  }
  return news;
}

VELDEN_RULE(CombatPowerList) { FillPowerRanking(player, in.Page, out); }
VELDEN_RULE(CombatPowerListAtMe) { FillPowerRanking(player, (PowerRankOf(player) - 1) / PerPage + 1, out); }
VELDEN_RULE(CombatPowerListGroup) {
  BeginNextPeriod(player);
  FillGroupRanking(player, in.OfPreviousPeriod ? LastPeriod() : ThisPeriod(), out);
}

VELDEN_RULE(CombatPowerJoinGroup) {
  TimeWindow period = ThisPeriod();
  Require(!RankingIn(player, period), "すでに参加しています。");
  Require(player.bestPower >= Grades::PowerToJoin(), "総戦力が足りません。");
  Require(TimeWindow{Grades::JoinStart(period.start), Grades::JoinEnd(period.start)}.Contains(Now()),
          "参加受付期間は終了しました。");
  JoinPeriod(player, period);
  FillGroupRanking(player, period, out);
}

}  // namespace velden::sandbox
