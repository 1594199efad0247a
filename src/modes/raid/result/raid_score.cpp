#include "modes/raid/result/raid_score.h"

#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/tower_calls.h"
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

std::uint32_t DamageRankingRate(const CommonRaidBossInfo& boss, std::uint32_t rank) {
  auto rows = RowsOrNone<MasterRaidGuardianDragonDamageRanking>(TowerFloors::DamageRankingIdOf(boss));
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

RaidScore RaidScore::Of(const RaidDefeat& defeat, const Ref<CommonRaidGroupMember>& own) {
  RaidDefeatReward reward = RaidDefeatReward::Of(defeat);
  OutputTowerRankingDefeatMyRank ranking = defeat.rank ? *defeat.rank : OutputTowerRankingDefeatMyRank();
  RaidScore score{.info = {.RankingClass = "-",
                           .TopShare = ranking.Rank ? Utility::RankPerTenThousand(ranking.Rank, ranking.RankingMax) : 0,
                           .TotalDefeatPoint = reward.isKnown ? reward.TotalDefeatPoint : ranking.Score,
                           .DefeatPoints = reward.DefeatPoint,
                           .DefeatMissionText = "なし",
                           .BasePoints = reward.BaseDefeatPoint,
                           .DefeatMissionRate = reward.DefeatMissionBonusRate}};
  if (own) {
    score.info.OwnDamage = own->Damage;
    score.info.DamageRank = own->Rank;
    score.info.DamageRankingRate = DamageRankingRate(DefeatedDragon(defeat), own->Rank);
  }
  auto tower = RowOf<MasterTower>(TowerCommon::CurrentTowerId());
  if (!tower) return score;
  for (auto& mission : RowsOrNone<MasterTowerDefeatMission>(tower->MasterTowerDefeatMissionId))
    if (mission->DefeatNum <= reward.DefeatNum) score.info.DefeatMissionText = mission->DisplayName;

  auto reached = TowerRankings::DefeatClassOf(ranking.Rank, ranking.RankingMax);
  if (!reached) return score;
  score.info.RankingClass = reached->RankingClassName;
  score.classIndex = RowsOrNone<MasterTowerDefeatRanking>(tower->MasterTowerDefeatRankingId).FindIndex([&](auto& row) {
    return row->RankLower == reached->RankLower;
  });
  return score;
}

bool RaidScore::SaveRecords() const {
  RaidLocalData records = RaidLocalData::Load();
  String tower = TowerCommon::CurrentTowerId();
  std::uint32_t* points = records.BestPointsByTower.Find(tower);
  if (!points || *points < info.DefeatPoints) records.BestPointsByTower[tower] = info.DefeatPoints;
  String ranking = RaidLocalData::RankingOf(tower);
  std::uint32_t* best = records.BestClassByRanking.Find(ranking);
  bool isBetter =
      TowerCommon::IsPastTop() && classIndex >= 0 && (!best || static_cast<std::uint32_t>(classIndex) < *best);
  if (isBetter) records.BestClassByRanking = {{ranking, static_cast<std::uint32_t>(classIndex)}};
  records.Save();
  return isBetter;
}

}  // namespace velden
