#include "modes/raid/result/raid_score.h"

#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/tower_calls.h"
#include "basics/id.h"
#include "basics/utility.h"
#include "master/raid/guardian_dragons.h"
#include "master/raid/raid_rewards.h"
#include "master/rows_or_none.h"
#include "master/tower/tower_rewards.h"
#include "master/tower/towers.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_rankings.h"
#include "storage/records/mode_records.h"

namespace velden {
namespace {

template <class Answer>
RaidDefeatReward RewardIn(const Answer& answer) {
  return {answer.BaseDefeatPoint,
          answer.DefeatPoint,
          answer.TotalDefeatPoint,
          answer.DefeatMissionBonusRate,
          answer.DefeatNum,
          answer.DefeatRewardListArray,
          answer.DamageRankingRewardListArray,
          answer.DefeatPointMissionRewardListArray,
          nullptr};
}

// The dragon knows its ranking. One that only its battle has told of has that of the player's floor.
String DamageRankingId(const CommonRaidBossInfo& boss) {
  if (IsId(boss.DamageRankingId)) return boss.DamageRankingId;
  const TowerState& tower = *TowerCommon::state;
  auto places = RowsOrNone<MasterRaidGuardianDragonAppearance>(TowerCommon::TowerNodeId());
  auto place = TowerFloors::AppearanceAt(TowerCommon::TowerNodeId(), tower.Floor);
  if (!place && tower.Floor && places.Count()) place = places[places.Count() - 1];
  auto dragons = RowsOrNone<MasterRaidGuardianDragonSet>(place ? place->GuardianDragonSetId : "");
  auto* dragon = dragons.Find([&](auto& row) { return row->GuardianDragonId == boss.MasterRaidBossId; });
  return dragon ? (*dragon)->DamageRanking : "";
}

std::uint32_t DamageRankingRate(const CommonRaidBossInfo& boss, std::uint32_t rank) {
  auto rows = RowsOrNone<MasterRaidGuardianDragonDamageRanking>(DamageRankingId(boss));
  auto* row = rows.Find([&](auto& row) { return row->Ranking == rank; });
  return row ? (*row)->DefeatPointRate : 0;
}

}  // namespace

CommonRaidBossInfo DefeatedDragon(const RaidDefeat& defeat) {
  if (auto boss = TowerFloors::GetRaidBossInfo(/*isSolo=*/false)) return *boss;
  if (!defeat.battle) return {};
  return {.MasterRaidBossId = defeat.battle->MasterRaidBossId,
          .RaidBossLevel = defeat.battle->RaidBossLevel,
          .MaxHp = defeat.battle->MaxHp};
}

RaidDefeatReward RaidDefeatReward::Of(const RaidDefeat& defeat) {
  if (!defeat.battle || !defeat.battle->Damage)
    return defeat.reward ? RewardIn(*defeat.reward) : RaidDefeatReward{.isKnown = false};
  RaidDefeatReward reward = RewardIn(*defeat.battle);
  reward.DefeatStaminaBackListArray = defeat.battle->DefeatStaminaBackListArray;
  return reward;
}

RaidScore RaidScore::Of(const RaidDefeat& defeat, const Ref<CommonRaidDamageRankingSummary>& own) {
  RaidDefeatReward reward = RaidDefeatReward::Of(defeat);
  OutputTowerRankingDefeatMyRank ranking = defeat.rank ? *defeat.rank : OutputTowerRankingDefeatMyRank();
  RaidScore score{.info = {.RankingClass = "-",
                           .RankingPercent = ranking.Rank ? Utility::GetRankPer(ranking.Rank, ranking.RankingMax) : 0,
                           .TotalDefeatPoint = reward.isKnown ? reward.TotalDefeatPoint : ranking.Score,
                           .DefeatPt = reward.DefeatPoint,
                           .DefeatMissionText = "なし",
                           .GetPt = reward.BaseDefeatPoint,
                           .DefeatMissionRate = reward.DefeatMissionBonusRate}};
  if (own) {
    score.info.AllDamage = own->Damage;
    score.info.DamageRank = own->Rank;
    score.info.DamageRankingRate = DamageRankingRate(DefeatedDragon(defeat), own->Rank);
  }
  auto tower = RowOf<MasterTower>(TowerCommon::TowerNodeId());
  if (!tower) return score;
  for (auto& mission : RowsOrNone<MasterTowerDefeatMission>(tower->MasterTowerDefeatMissionId))
    if (mission->DefeatNum <= reward.DefeatNum) score.info.DefeatMissionText = mission->DisplayName;

  auto reached = TowerRankings::GetRank(ranking.Rank, ranking.RankingMax);
  if (!reached) return score;
  score.info.RankingClass = reached->RankingClassName;
  score.classIndex = RowsOrNone<MasterTowerDefeatRanking>(tower->MasterTowerDefeatRankingId).FindIndex([&](auto& row) {
    return row->RankLower == reached->RankLower;
  });
  return score;
}

bool RaidScore::Keep() const {
  RaidLocalData kept = RaidLocalData::Load();
  String tower = TowerCommon::TowerNodeId();
  std::uint32_t* points = kept.BestDefeatPointDict.Find(tower);
  if (!points || *points < info.DefeatPt) kept.BestDefeatPointDict[tower] = info.DefeatPt;
  std::uint32_t* best = kept.BestRankDict.Find(tower);
  bool isBetter =
      TowerCommon::IsReachTopFloor() && classIndex >= 0 && (!best || static_cast<std::uint32_t>(classIndex) < *best);
  if (isBetter) kept.BestRankDict[tower] = static_cast<std::uint32_t>(classIndex);
  kept.Save();
  return isBetter;
}

}  // namespace velden
