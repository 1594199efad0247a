// The tower mode's state, as its answers leave it, and the rules that other screens ask for.
#pragma once
#include "engine/objects/world.h"

namespace velden {

enum class EnumRaidBattleType : std::int32_t;
struct CommonRaidRentalPartyInfo;

struct TowerState {
  EnumRaidBattleType RaidBattleType{};
  Ref<CommonRaidRentalPartyInfo> NowSelectSupportParty;  // another player's, in the present raid
};

struct TowerCommon {
  static inline constinit Global<TowerState> state;
  static bool IsOpenTowerRaid(bool isDelay);  // `isDelay`: also while only its results can be seen
};

}  // namespace velden
