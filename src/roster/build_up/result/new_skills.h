// The skills of one kind that a rider or a tavrin learns between two levels.
#pragma once
#include <vector>

#include "engine/values/string.h"

namespace velden {

struct NewSkills {
  enum class Kind { RIDER_ACTIVE, RIDER_PASSIVE, TAVRIN_ACTIVE, TAG, TAVRIN_PASSIVE };
  struct Skill {
    String id;
    std::uint32_t passiveSkillType = 0;  // a rider's EnumBattlePassiveSkillTypeRider, a tavrin's …Tavrin
  };
  Kind kind{};
  std::vector<Skill> skills;  // the earliest first

  // What is learned above `beforeLevel` and up to `afterLevel`, in the order in which the kinds are shown. A kind
  // without a new skill is left out.
  static std::vector<NewSkills> OfRider(const String& riderId, std::uint32_t beforeLevel, std::uint32_t afterLevel);
  static std::vector<NewSkills> OfTavrin(const String& tavrinId, std::uint32_t beforeLevel, std::uint32_t afterLevel);
};

}  // namespace velden
