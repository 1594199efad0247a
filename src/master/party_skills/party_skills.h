// Skills of a whole party, and what it takes to learn them.
#pragma once
#include "master/link.h"

namespace velden {

struct MasterBattlePassiveSkillPartySet;
struct MasterItemMemoryStone;
struct MasterPartySkillMemoryStoneCondition;
struct MasterPartySkillRiderCondition;
struct MasterRider;

struct MasterPartySkillTreeRecord {
  String Id;
  std::uint32_t SortNo{};  // the highest comes first
  std::uint32_t StartDate{};
  std::uint32_t RecordSerialNo{};
};
struct MasterPartySkillTree : Table<MasterPartySkillTree, &MasterPartySkillTreeRecord::Id> {};

// One level of a skill.
struct MasterPartySkillTreeTableRecord {
  VELDEN_LINK(Id, MasterPartySkillTree)
  std::uint32_t SkillLevel{};
  VELDEN_LINK(PassiveSkillPartySet, MasterBattlePassiveSkillPartySet)
  // Never empty: if no rider is needed, one row says so.
  VELDEN_LINK(RiderCondition, MasterPartySkillRiderCondition)
  VELDEN_LINK(MemoryStoneCondition, MasterPartySkillMemoryStoneCondition)  // likewise
  std::uint32_t RecordSerialNo{};
};
struct MasterPartySkillTreeTable : Table<MasterPartySkillTreeTable, &MasterPartySkillTreeTableRecord::Id,
                                         &MasterPartySkillTreeTableRecord::SkillLevel> {};

struct MasterPartySkillRiderConditionRecord {
  String Id;
  std::uint32_t Idx{};
  VELDEN_LINK(RiderId, MasterRider)
  std::uint32_t Level{};
  std::uint32_t SkillStoneAmount{};  // learning items that can be paid instead
};
struct MasterPartySkillRiderCondition : Table<MasterPartySkillRiderCondition, &MasterPartySkillRiderConditionRecord::Id,
                                              &MasterPartySkillRiderConditionRecord::Idx> {};

struct MasterPartySkillMemoryStoneConditionRecord {
  String Id;
  std::uint32_t Idx{};
  VELDEN_LINK(MemoryStoneId, MasterItemMemoryStone)
  std::uint32_t Amount{};
  std::uint32_t SkillStoneAmount{};  // learning items that can be paid instead
};
struct MasterPartySkillMemoryStoneCondition
    : Table<MasterPartySkillMemoryStoneCondition, &MasterPartySkillMemoryStoneConditionRecord::Id,
            &MasterPartySkillMemoryStoneConditionRecord::Idx> {};

}  // namespace velden
