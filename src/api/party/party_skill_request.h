// The calls of party skills.
#pragma once
#include "net/any_call.h"

namespace velden {

class PartySkillRequest {
 public:
  Ref<AnyCall> Skills() const;
  // The caller writes the new level itself, with PartySkill::SetPartySkillLevel.
  Ref<AnyCall> Learn(const String& masterPartySkillTreeId, std::uint32_t level, bool paysWithItems) const;
  // For developers: one tree, or all of them, at any level; 0 forgets.
  Ref<AnyCall> SetLevelForDebug(const String& masterPartySkillTreeId, std::uint32_t level, bool isAll) const;
};

}  // namespace velden
