// What defeating a guardian dragon was worth, as the first page of its result tells.
#pragma once
#include "state/modes/raid_defeat.h"
#include "state/modes/tower_common.h"

namespace velden {

struct CommonAllItem;
struct CommonRaidBossInfo;

// From the tower's state, or after a restart from the battle.
CommonRaidBossInfo DefeatedDragon(const RaidDefeat& defeat);

// From the battle if the player dealt the last blow, otherwise from what the servers sent later.
struct RaidDefeatReward {
  using Items = Array<Ref<CommonAllItem>>;
  std::uint32_t BaseDefeatPoint{}, DefeatPoint{}, TotalDefeatPoint{}, DefeatMissionBonusRate{}, DefeatNum{};
  Items DefeatRewardListArray, DamageRankingRewardListArray, DefeatPointMissionRewardListArray;
  Items DefeatStaminaBackListArray;  // only for the last blow
  bool isKnown = true;

  static RaidDefeatReward Of(const RaidDefeat& defeat);
};

struct RaidScore {
  TowerCommon::RaidScoreInfo info;
  int classIndex = -1;  // the best class is the first; -1: the player has none

  // `own`: the player's part in the fight; null: none is known.
  static RaidScore Of(const RaidDefeat& defeat, const Ref<CommonRaidGroupMember>& own);
  bool SaveRecords() const;  // stores new records on the device; true: the class is one
};

}  // namespace velden
