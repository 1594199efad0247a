// Skills of a whole party, and what it takes to learn them.
#pragma once
#include "master/table.h"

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
  String Id;
  std::uint32_t SkillLevel{};
  String PassiveSkillPartySet;
  String RiderCondition;        // always a group, if only one without a rider
  String MemoryStoneCondition;  // likewise
  std::uint32_t RecordSerialNo{};
  MasterPartySkillTree& IdTable() const { return TableOf<MasterPartySkillTree>(); }
  MasterBattlePassiveSkillPartySet& PassiveSkillPartySetTable() const {
    return TableOf<MasterBattlePassiveSkillPartySet>();
  }
  MasterPartySkillRiderCondition& RiderConditionTable() const { return TableOf<MasterPartySkillRiderCondition>(); }
  MasterPartySkillMemoryStoneCondition& MemoryStoneConditionTable() const {
    return TableOf<MasterPartySkillMemoryStoneCondition>();
  }
};
struct MasterPartySkillTreeTable : Table<MasterPartySkillTreeTable, &MasterPartySkillTreeTableRecord::Id,
                                         &MasterPartySkillTreeTableRecord::SkillLevel> {};

struct MasterPartySkillRiderConditionRecord {
  String Id;
  std::uint32_t Idx{};
  String RiderId;
  std::uint32_t Level{};
  std::uint32_t SkillStoneAmount{};  // learning items that stand in for the rider
  MasterRider& RiderIdTable() const { return TableOf<MasterRider>(); }
};
struct MasterPartySkillRiderCondition : Table<MasterPartySkillRiderCondition, &MasterPartySkillRiderConditionRecord::Id,
                                              &MasterPartySkillRiderConditionRecord::Idx> {};

struct MasterPartySkillMemoryStoneConditionRecord {
  String Id;
  std::uint32_t Idx{};
  String MemoryStoneId;
  std::uint32_t Amount{};
  std::uint32_t SkillStoneAmount{};  // learning items that stand in for the stones
  MasterItemMemoryStone& MemoryStoneIdTable() const { return TableOf<MasterItemMemoryStone>(); }
};
struct MasterPartySkillMemoryStoneCondition
    : Table<MasterPartySkillMemoryStoneCondition, &MasterPartySkillMemoryStoneConditionRecord::Id,
            &MasterPartySkillMemoryStoneConditionRecord::Idx> {};

}  // namespace velden
