// The skills that a rider or a tavrin learns between two levels, by kind, in the order in which they are shown.
#pragma once
#include <vector>

#include "engine/values/string.h"

namespace velden {

struct NewSkills {
  enum class Kind { RIDER_ACTIVE, RIDER_PASSIVE, TAVRIN_ACTIVE, TAG, TAVRIN_PASSIVE };
  struct Skill {
    String id;
    std::uint32_t passiveSkillType = 0;  // an EnumBattlePassiveSkillTypeRider or …Tavrin, by the kind
  };
  Kind kind{};
  std::vector<Skill> skills;  // the earliest first

  // Above the first level, up to the second. A kind without a new skill is left out.
  static std::vector<NewSkills> OfRider(const String& riderId, std::uint32_t beforeLevel, std::uint32_t afterLevel);
  static std::vector<NewSkills> OfTavrin(const String& tavrinId, std::uint32_t beforeLevel, std::uint32_t afterLevel);
};

}  // namespace velden
