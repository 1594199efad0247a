// Party skills.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonPartySkillInfo {
  String MstPartySkillTreeId;
  std::uint32_t Level{};
  std::uint64_t StartDate{};
};

}  // namespace velden
