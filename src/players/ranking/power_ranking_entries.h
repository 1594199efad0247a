// What the rankings by combat power show: the list as the servers sent it last, and each of its rows.
#pragma once
#include "api/ranking/combat_power.h"
#include "api/ranking/combat_power_calls.h"
#include "api/shared/location_id.h"
#include "basics/define.h"
#include "engine/objects/ptr.h"

namespace velden {

class GameObject;

struct PowerRankingEntry {
  Ref<CommonCombatPowerRankingInfo> player;
  String OwnUserId = "";  // his row is marked
  PowerRankingKind RankingType{};
  EnumLocationId LocationId{};
  bool IsUnranked = false;      // "圏外" in place of the rank, except for the first three
  Ptr<GameObject> Opener = {};  // hidden while a profile covers it
};

// One page of the ranking of all players, or the whole ranking of a group or of friends, in which everybody has a rank.
struct PowerRankingList : OutputCombatPowerList {
  std::uint32_t LastPage() const;  // the page of the last player who has a rank; at least 1
  bool HasOwnRank() const { return OwnEntry && OwnEntry->Rank; }
  PowerRankingEntry RowOf(const Ref<CommonCombatPowerRankingInfo>& entry, PowerRankingKind type) const;
};

}  // namespace velden
