// The tower mode's state, as its answers leave it.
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
};

}  // namespace velden
