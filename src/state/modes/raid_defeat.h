// How the group's guardian dragon fell. The scene that tells of it is opened with this.
#pragma once
#include "engine/values/ref.h"

namespace velden {

struct OutputRaidBattleEnd;
struct OutputRaidRewardDefeatReceive;
struct OutputTowerRankingDefeatMyRank;
class Rewards;

struct RaidDefeat {
  Ref<OutputRaidBattleEnd> battle = {};            // in which the player saw it fall; null: others beat it meanwhile
  Ref<OutputRaidRewardDefeatReceive> reward = {};  // null: unknown, or it came with `battle`, for the last blow
  Ref<OutputTowerRankingDefeatMyRank> rank = {};   // the player's, afterwards; null: unknown
  bool isWhole = false;                            // every call about it has been answered
  bool overflows = false;                          // some of its rewards went to the present box
};

// All the rewards that a raid has brought.
Rewards RewardsIn(const OutputRaidBattleEnd& battle);
Rewards RewardsIn(const OutputRaidRewardDefeatReceive& defeat);

}  // namespace velden
