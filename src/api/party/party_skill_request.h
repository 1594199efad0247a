// The calls of party skills.
#pragma once
#include "net/request_task.h"

namespace velden {

class PartySkillRequest {
 public:
  Ref<RequestTask> ListRequest() const;
  // The caller writes the new level itself, with PartySkill::SetPartySkillLevel.
  Ref<RequestTask> LearnRequest(const String& masterPartySkillTreeId, std::uint32_t level, bool itemUse) const;
  // For developers: one tree, or all of them, at any level; 0 forgets.
  Ref<RequestTask> DebugLevelRequest(const String& masterPartySkillTreeId, std::uint32_t level, bool isAll) const;
};

}  // namespace velden
