// The calls of party skills.
#pragma once
#include "net/any_call.h"

namespace velden {

class PartySkillRequest {
 public:
  static Ref<AnyCall> Skills();
  // The caller writes the new level itself, with PartySkill::SetPartySkillLevel.
  static Ref<AnyCall> Learn(const String& masterPartySkillTreeId, std::uint32_t level, bool paysWithItems);
  // For developers: sets one tree, or all of them, to any level; 0 forgets it.
  static Ref<AnyCall> SetLevelForDebug(const String& masterPartySkillTreeId, std::uint32_t level, bool isAll);
};

}  // namespace velden
