#include "api/box/items.h"
#include "api/quest/arena_battle.h"
#include "api/quest/battle_rewards.h"
#include "api/shared/item.h"
#include "basics/id.h"
#include "master/arena/arena_rewards.h"
#include "master/passes/season_passes.h"
#include "master/rows_or_none.h"
#include "sandbox/player/arena_run.h"
#include "sandbox/player/deeds.h"
#include "sandbox/rule.h"
#include "sandbox/rules/arena.h"

namespace velden::sandbox {
namespace {

constexpr std::uint64_t Whole = 10000;  // of rates

// The client's flags leave out the slots without a mission; the answer has them all.
Array<Ref<CommonBattleArenaMissionInfo>> MissionResults(const String& questId, const Array<bool>& cleared) {
  auto quest = MasterQuestBattleArenaQuest::Instance().Get(questId);
  auto rates = MasterQuestBattleArenaMissionReward::Instance().Get(quest->MasterQuestBattleArenaMissionRewardId);
  const std::pair<String, std::uint32_t> slots[] = {
      {quest->MasterQuestMissionId1, rates->MasterQuestMissionRewardRate1},
      {quest->MasterQuestMissionId2, rates->MasterQuestMissionRewardRate2},
      {quest->MasterQuestMissionId3, rates->MasterQuestMissionRewardRate3},
      {quest->MasterQuestMissionId4, rates->MasterQuestMissionRewardRate4},
      {quest->MasterQuestMissionId5, rates->MasterQuestMissionRewardRate5}};
  auto missions = Array<Ref<CommonBattleArenaMissionInfo>>::Empty();
  int flagIndex = 0;
  for (auto& [id, rate] : slots) {
    bool isClear = IsId(id) && !cleared.IsNull() && flagIndex < cleared.Length() && cleared[flagIndex];
    if (IsId(id)) ++flagIndex;
    Append(missions, {isClear, IsId(id) ? rate : 0});
  }
  return missions;
}

// The rewards for score thresholds that the league's total has passed with this battle.
void GiveScoreRewards(Player& player, const QuestRow& quest, std::uint32_t before, std::uint32_t after,
                      OutputQuestBattleEnd& out) {
  auto group = MasterQuestBattleArenaRewardGroup::Instance().FirstWhere([&](auto& row) {
    return row.MasterQuestNodeId == quest.MasterQuestNodeId && row.QuestDifficulty == Number(LeagueOf(quest));
  });
  for (auto& step : RowsOrNone<MasterQuestBattleArenaRewardNormaGroup>(group ? group->RewardGroupId : NoId)) {
    if (step->Score <= before || step->Score > after) continue;
    auto& reached = Append(out.BattleArenaResultData->NormaRewardListArray, {.Score = step->Score});
    for (auto& item : RowsOrNone<MasterQuestBattleArenaRewardNorma>(step->MasterRewardNormaId))
      Append(reached.RewardListArray, {item->ItemType, item->ItemId, item->Amount});
    List<String> eggs(out.NewEggIdsArray);
    for (auto& got : player.Give(ItemsOf(reached.RewardListArray)))
      if (got->ItemType == Number(EnumItemType::TAVRIN_EGG) && got->IsNew) eggs.Add(got->ItemId);
    out.NewEggIdsArray = eggs.ToArray();
  }
}

Array<Ref<CommonQuestRewardListContent>> GiveAndList(Player& player, const Items& rewards) {
  auto list = Array<Ref<CommonQuestRewardListContent>>::Empty();
  for (auto& got : player.Give(rewards)) Append(list, {got->ItemType, got->ItemId, got->Amount});
  return list;
}

// Everybody starts on the first level, whose reward comes with the first battle.
Ref<CommonSeasonPassBattleResult> AdvanceSeasonPass(Player& player, const MasterSeasonPassPassRecord& pass,
                                                    ArenaRun& run, League league, std::uint32_t score) {
  auto rates = MasterSeasonPassBattleArenaExp::Instance().Get(Number(league));
  auto gain = static_cast<std::uint32_t>(rates->FixedExp + std::uint64_t{score} * rates->ScoreExpRate / Whole);
  gain = std::min(gain, pass.BattleArenaExpLimit - std::min(run.passExp, pass.BattleArenaExpLimit));
  auto result = New<CommonSeasonPassBattleResult>(gain);
  result->BeforeLevelInfo = New<CommonSeasonPassLevelInfo>(SeasonPassLevelAt(pass, run.passExp));
  std::uint32_t levelBefore = LevelReached(pass, run.passExp);
  run.passExp += gain;
  result->AfterLevelInfo = New<CommonSeasonPassLevelInfo>(SeasonPassLevelAt(pass, run.passExp));
  std::uint32_t level = LevelReached(pass, run.passExp);
  result->StandardRewardListArray =
      GiveAndList(player, SeasonPassRewards(pass.StandardRewardTable, levelBefore, level));
  result->PremiumRewardListArray = GiveAndList(
      player, run.hasPremiumPass ? SeasonPassRewards(pass.PremiumRewardTable, levelBefore, level) : Items{});
  return result;
}

}  // namespace

// Points for few turns, for damage dealt and for little damage taken. The cleared missions raise their sum.
Ref<CommonBattleArenaScoreInfo> ArenaScore(const String& questId, const CommonBattleArenaMeasures& battle,
                                           std::uint32_t turns) {
  constexpr std::uint64_t PointsOfUnhurt = 3000, MostDamage = 1'000'000;
  auto factors = MasterQuestBattleArenaScoreFactor::Instance().Get(questId);
  std::uint32_t forTurns = 0, cleared = 0, rate = 0;
  for (auto& step : RowsOrNone<MasterQuestBattleArenaScoreTurn>(questId))
    if (turns <= step->Turn) forTurns = std::max(forTurns, step->Score);
  for (auto& mission : MissionResults(questId, battle.MissionClearArray)) {
    cleared += mission->IsClear;
    rate += mission->IsClear ? mission->ScoreRate : 0;
  }
  std::uint64_t dealt = std::min<std::uint64_t>(battle.Damage, MostDamage) * factors->DamageScoreFactor / Whole;
  std::uint64_t lost = std::uint64_t{battle.DamageTaken} * factors->ReceiveDamageScoreFactor / Whole;
  std::uint64_t unhurt = PointsOfUnhurt - std::min(lost, PointsOfUnhurt);

  auto score = New<CommonBattleArenaScoreInfo>();
  Append(score->ScoreDetailListArray, {turns, forTurns});
  Append(score->ScoreDetailListArray, {battle.Damage, static_cast<std::uint32_t>(dealt)});
  Append(score->ScoreDetailListArray, {battle.DamageTaken, static_cast<std::uint32_t>(unhurt), lost >= PointsOfUnhurt});
  Append(score->ScoreDetailListArray, {cleared, rate});
  score->TotalScore = static_cast<std::uint32_t>((forTurns + dealt + unhurt) * (Whole + rate) / Whole);
  return score;
}

void RequireLeague(const Player& player, const QuestRow& quest) {
  Require(LeagueOf(quest) <= HighestOpenLeague(ArenaRunIn(player, TournamentOf(quest.MasterQuestNodeId))),
          "このリーグには、まだ挑戦できません。");
}

void SettleArena(Player& player, const QuestRow& quest, const CommonBattleArenaMeasures& battle, std::uint32_t turns,
                 OutputQuestBattleEnd& out) {
  CommonBattleArenaQuestResultData& result = *out.BattleArenaResultData;
  result.MissionInfoListArray = MissionResults(quest.Id, battle.MissionClearArray);
  result.ScoreInfo = ArenaScore(quest.Id, battle, turns);
  result.SeasonPassInfo = nullptr;

  Tournament tournament = TournamentOf(quest.MasterQuestNodeId);
  if (player.run->tournament != tournament.month) return;  // the battle began in an earlier tournament
  ArenaRun& run = FindOrAddRun(player, tournament);
  League league = LeagueOf(quest), highest = HighestOpenLeague(run);
  std::uint32_t before = TotalScoreIn(run, league);
  auto best = BestScoreOf(run, quest.Id);
  result.BestScoreInfo = best ? best : New<CommonBattleArenaScoreInfo>();
  if (!best || best->TotalScore < result.ScoreInfo->TotalScore) {
    run.bests.RemoveAll([&](auto& held) { return held->quest == quest.Id; });
    Append(run.bests, {quest.Id, result.ScoreInfo});
  }
  std::uint32_t after = TotalScoreIn(run, league);
  result.DifficutlyBestTotalScore = before;
  result.DifficutlyTotalScore = after;
  GiveScoreRewards(player, quest, before, after, out);

  *out.RankingInfoBefore = {ArenaRankOf(before, league), ArenaEntrants, Number(league)};
  *out.RankingInfo = {ArenaRankOf(after, league), ArenaEntrants, Number(league)};
  League next = HighestOpenLeague(run);
  out.IsLeagueChange = next != highest;
  if (out.IsLeagueChange) {
    out.RankingInfo->Difficulty = Number(next);
    NoteDeed(player, Deed::BATTLE_ARENA_LEAGUE_CHANGE);
    auto node = MasterQuestBattleArenaNode::Instance().Get(tournament.node);
    player.SendPresent(ItemsOf(RowsOrNone<MasterQuestBattleArenaRewardArena>(
                           highest == League::BEGINNER ? node->BreakBeginnerReward : node->BreakMiddleReward)),
                       "闘技大会のリーグ昇格報酬です。");
  }
  if (auto pass = SeasonPassOf(tournament))
    result.SeasonPassInfo = AdvanceSeasonPass(player, *pass, run, league, result.ScoreInfo->TotalScore);
}

}  // namespace velden::sandbox
