// The calls that list and learn party skills.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonPartySkillInfo {
  String MasterPartySkillTreeId;
  std::uint32_t Level{};  // 0: not learned
  std::uint64_t StartDate{};
};

struct InputPartySkillList {
  static constexpr auto Endpoint = "party_skill/list";
};
struct OutputPartySkillList {
  Array<Ref<CommonPartySkillInfo>> PartySkillInfoListArray;  // learned or not
};

struct InputPartySkillLearn {
  static constexpr auto Endpoint = "party_skill/learn";
  String MasterPartySkillTreeId;
  std::uint32_t ToLevel{};
  bool PaysWithItems{};  // learning items make up for conditions that aren't met
};
struct OutputPartySkillLearn {};

struct InputPartySkillDebugLevel {
  static constexpr auto Endpoint = "party_skill/debug/level";
  String MasterPartySkillTreeId;
  std::uint32_t ToLevel{};
  bool IsAll{};
};
struct OutputPartySkillDebugLevel {};

}  // namespace velden
