// The player's place in a tower, and what is met there. Times are Unix seconds.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllItem;

struct CommonTowerStamina {
  std::uint32_t Stamina{};  // at StaminaLastRecoverTime
  std::uint32_t StaminaMax{};
  std::uint64_t StaminaLastRecoverTime{};
};

struct CommonTowerFloorInfo {
  std::uint32_t Floor{};
  std::uint32_t Progress{};  // within the floor, per 10,000
  std::uint32_t RecomCombatPower{};
  std::uint32_t MaxTagNum{};  // how many of the regular tags count
};

struct CommonTowerEncounterCounts {
  std::uint32_t EncountersBefore{};
  std::uint32_t MaxEncountersNow{};
};

struct CommonTowerFloorEvent {  // what happens at one step
  std::uint32_t EventType{};    // EnumTowerFloorEventType
  String RiderCategoryId;       // this and the next: a friend's tag
  String TavrinId;
  Ref<CommonAllItem> Item;  // null: none
};

struct CommonTowerFloorClearRewardInfo {
  Array<Ref<CommonAllItem>> RewardListArray;
  bool IsConverted{};
};

struct CommonTowerRegularTag {  // a tag of the exploration team
  String RiderId;
  String TavrinId;
  std::int32_t CombatPower{};
};

struct CommonTowerPlayerProgress {  // how far a player has come
  String UserId;
  String PlayerName;
  std::uint32_t PlayerLevel{};
  String RiderCategoryId;
  String TavrinId;
  std::uint32_t Floor{};
};

struct CommonTowerTopClimber {
  std::uint32_t Rank{};
  std::uint64_t ClimbedAt{};
  String UserId;
  String PlayerName;
  std::uint32_t UserLevel{};
  String MasterEmblemId;
  String RiderCategoryId;
  String TavrinId;
  std::uint32_t Relation{};  // EnumRelation
};

struct CommonTowerUserLog {
  String UserId;
  String PlayerName;
  String RiderCategoryId;
  String TavrinId;
  String MasterEmblemId;
  String Log;  // shown as it comes
  std::uint64_t LogDate{};
};

}  // namespace velden
