#include "state/modes/tower_end_info.h"

#include "api/quest/battle_rewards.h"
#include "api/shared/item.h"
#include "api/shared/refill.h"
#include "api/tower/raid_calls.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "state/economy/rewards.h"

namespace velden {
namespace {

Ref<CommonQuestRewardListContent> AsTowerReward(const CommonAllItem& item) {
  return New<CommonQuestRewardListContent>(item.ItemType, item.ItemId, item.Amount);
}

template <class Output>
Ref<TowerEndInfo> FloorResultOf(const Output& answer) {
  auto info = New<TowerEndInfo>();
  info->BeforeFloorInfo = answer.BeforeFloorInfo;
  info->AfterFloorInfo = answer.AfterFloorInfo;
  info->IsConverted = answer.FloorClearRewardInfo->IsConverted;
  Refill(info->FloorClearRewardList, answer.FloorClearRewardInfo->RewardListArray, AsTowerReward);
  Refill(info->TowerSummaryList, answer.TowerSummaryListArray);
  return info;
}

}  // namespace

Ref<TowerEndInfo> TowerEndInfo::Create(const OutputTowerEnd& answer) {
  auto info = FloorResultOf(answer);
  Refill(info->ProgressRewardList, answer.ProgressRewardListArray, AsTowerReward);
  Refill(info->EncounterPartyList, answer.MetPartyListArray);
  Refill(info->TowerBlessList, answer.TowerBlessListArray, AsTowerReward);
  Refill(info->RaidBossList, answer.RaidBossListArray);
  Refill(info->SoloRaidBossList, answer.SoloRaidBossListArray);
  return info;
}

Ref<TowerEndInfo> TowerEndInfo::Create(const OutputRaidBattleEnd& answer) { return FloorResultOf(answer); }

velden::Rewards TowerEndInfo::AllRewards() const {
  velden::Rewards all;
  for (auto* rewards : {&ProgressRewardList, &TowerBlessList, &FloorClearRewardList}) all.AddAll(*rewards);
  return all;
}

bool TowerEndInfo::IsFloorClear() const {
  return BeforeFloorInfo && AfterFloorInfo && BeforeFloorInfo->Floor != AfterFloorInfo->Floor;
}

}  // namespace velden
