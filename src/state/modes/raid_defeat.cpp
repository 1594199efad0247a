#include "state/modes/raid_defeat.h"

#include "api/tower/raid_calls.h"
#include "api/tower/tower.h"
#include "state/economy/rewards.h"

namespace velden {
namespace {

template <class Answer>
Rewards OfDefeat(const Answer& answer) {
  Rewards rewards;
  for (auto* items :
       {&answer.DefeatRewardListArray, &answer.DamageRankingRewardListArray, &answer.DefeatPointMissionRewardListArray})
    if (!items->IsNull()) rewards.AddAll(*items);
  return rewards;
}

}  // namespace

Rewards RewardsIn(const OutputRaidRewardDefeatReceive& defeat) { return OfDefeat(defeat); }

Rewards RewardsIn(const OutputRaidBattleEnd& battle) {
  Rewards rewards = OfDefeat(battle);
  if (!battle.DefeatStaminaBackListArray.IsNull()) rewards.AddAll(battle.DefeatStaminaBackListArray);
  rewards.AddAll(battle.FloorClearRewardInfo->RewardListArray);
  return rewards;
}

}  // namespace velden
