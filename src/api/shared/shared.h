// Records that the calls of many domains share.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/enums.h"

namespace velden {

struct CommonAllItem {
  std::uint32_t ItemType{};  // EnumItemType
  String ItemId;
  std::uint32_t Amount{};
};

struct CommonAllParameter {
  std::uint32_t Vitality{};
  std::uint32_t Attack{};
  std::uint32_t Defense{};
  std::uint32_t Intelligence{};
  std::uint32_t Speed{};
};
struct OldCommonAllParameter {
  std::uint32_t Hp{};
  std::uint32_t Speed{};
  std::uint32_t Attack{};
  std::uint32_t Defense{};
  std::uint32_t ShortDefense{};
  std::uint32_t LongDefense{};
  std::uint32_t Hit{};
  std::uint32_t Intelligence{};
};

struct CommonAllPageInfo {
  std::uint32_t Count{};  // of entries in the whole list
  std::int32_t Next{};    // pages count from 1
  std::int32_t Prev{};
  std::int32_t PerPage{};
};

struct CommonAllSchedule {
  std::uint64_t Open{};
  std::uint64_t Close{};
};

struct CommonAllWordCheckResult {
  Array<std::int32_t> ErrorsArray;  // empty: the text is fine
  String Checked;                   // what was stored, with "*" for each forbidden letter
};

struct CommonAllContentRelease {
  String ContentReleaseId;
  std::uint32_t ViewRelease{};  // EnumTutorialViewRelease
};

VELDEN_ENUM(EnumRelation, NONE, FOLLOW, FOLLOWER, PAIR, BLOCK, OWN, MAX)

struct CommonOtherSummary {  // another player
  String UserId;
  String PlayerName;
  std::uint32_t PlayerLevel{};
  String RiderCategoryId;
  String TavrinId;
  std::uint32_t MaxTotalCombatPower{};
  String MasterEmblemId;
  std::uint32_t Relation{};  // EnumRelation
  std::uint32_t TotalLikedCount{};
};

}  // namespace velden
