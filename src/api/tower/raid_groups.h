// The guardian dragons as the servers track them, and the group that fights them. Times are Unix seconds.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonRaidAttack;
struct CommonRaidGroupMember;

struct CommonRaidBossInfo {
  bool IsNew{};
  bool IsResultViewed{};  // the player has seen that it was defeated
  String MasterRaidBossId;
  std::uint32_t RaidBossLevel{};
  std::uint32_t MaxHp{};
  std::uint32_t CurrentHp{};                     // 0: defeated
  Array<Ref<CommonRaidAttack>> DamageLogsArray;  // may be null
  String DefeatRewardSetId;
  String DamageRankingId;
};

struct CommonRaidAttack {
  String UserId;
  String PlayerName;
  std::uint64_t CreatedAt{};
  String RiderCategoryId;
  String TavrinId;
  std::uint32_t Damage{};
};

struct CommonRaidDamageRankingInfo {
  String UserId;
  std::uint32_t Damage{};
  std::uint32_t Rank{};
};

struct CommonRaidGroupInfo {
  std::uint64_t ExpiredAt{};
  String GroupId;
  Array<Ref<CommonRaidGroupMember>> MembersArray;  // the player too
  std::uint32_t DefeatNum{};
};

struct CommonRaidGroupMember {
  String UserId;
  String PlayerName;
  std::uint32_t PlayerLevel{};
  String RiderCategoryId;
  String TavrinId;
  String MasterEmblemId;
  std::uint32_t Damage{};
  std::uint32_t Rank{};      // by damage, from 1
  std::uint32_t Relation{};  // EnumRelation
  std::uint32_t Floor{};
  std::uint32_t DefeatPoint{};
  std::uint32_t DefeatNum{};
  std::uint32_t RegularTagCombatPower{};
};

struct CommonRaidStamina {
  std::uint32_t Stamina{};  // at StaminaLastRecoverTime
  std::uint32_t StaminaMax{};
  std::uint64_t StaminaLastRecoverTime{};
};

}  // namespace velden
