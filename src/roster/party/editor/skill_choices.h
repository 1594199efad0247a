// The active skills of a tag, slot by slot: as they are stored, or as the player is choosing them.
#pragma once
#include <optional>
#include <vector>

#include "api/party/party.h"
#include "api/party/party_calls.h"
#include "basics/define.h"
#include "basics/id.h"
#include "master/enums/skills.h"

namespace velden {

class SkillChoices {
 public:
  using Slot = ActiveSkillSlot;
  static constexpr int SlotCount = static_cast<int>(Slot::COUNT);

  struct Skill {
    EnumBattleActiveSkillType type = EnumBattleActiveSkillType::NONE;
    String id = NoId;
    bool operator==(const Skill&) const = default;
  };

  SkillChoices() = default;
  explicit SkillChoices(const CommonPartyTag& tag);

  // What the tag has learned for a slot. The last entry is always the one that empties it.
  static std::vector<Skill> Offered(const CommonPartyTag& tag, Slot slot);

  bool IsLocked(Slot slot) const;  // true for a free slot that the rider's potential has not opened
  Skill SkillIn(Slot slot) const;
  void Choose(Slot slot, const Skill& skill);                              // does nothing for a locked slot
  std::optional<Slot> OtherSlotWith(const Skill& skill, Slot slot) const;  // a skill may be in only one slot
  bool IsSameAs(const SkillChoices& other) const;

  InputPartySetActiveSkills request;  // the sender fills in its party and tag

 private:
  CommonPartyFreeSkill* FreeSkillIn(Slot slot) const;  // null if it is locked
};

}  // namespace velden
