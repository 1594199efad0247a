// Which skills a rider has. Readers take the whole tree, in the order of the file.
#pragma once
#include "master/table.h"

namespace velden {

struct MasterBattleActiveSkillRider;
struct MasterBattlePassiveSkillRider;

struct MasterRiderActiveSkillTreeRecord {
  String Id;
  std::uint32_t TreeNo{};
  String MasterRiderActiveSkillActionId;
  std::uint32_t LearnLevel{};
  std::uint32_t SkillLabel{};  // EnumBattleSkillLabel
  MasterBattleActiveSkillRider& MasterRiderActiveSkillActionIdTable() const {
    return TableOf<MasterBattleActiveSkillRider>();
  }
};
struct MasterRiderActiveSkillTree : Table<MasterRiderActiveSkillTree, &MasterRiderActiveSkillTreeRecord::Id,
                                          &MasterRiderActiveSkillTreeRecord::TreeNo> {};

struct MasterRiderPassiveSkillTreeRecord {
  String Id;
  std::uint32_t TreeNo{};
  std::uint32_t PassiveSkillType{};  // EnumBattlePassiveSkillTypeRider: it names the skill's table
  String MasterRiderPassiveSkillId;
  std::uint32_t LearnLevel{};
  String OverrideGroupId;  // of the learned skills of one group the last one counts; "なし": no group
  std::uint32_t RecordSerialNo{};
};
struct MasterRiderPassiveSkillTree : Table<MasterRiderPassiveSkillTree, &MasterRiderPassiveSkillTreeRecord::Id,
                                           &MasterRiderPassiveSkillTreeRecord::TreeNo> {};

// Of enemies and fixed allies, who have them all from the start.
struct MasterRiderPassiveSkillEnemyTreeRecord {
  String Id;
  std::uint32_t TreeNo{};
  String MasterRiderPassiveSkillId;
  MasterBattlePassiveSkillRider& MasterRiderPassiveSkillIdTable() const {
    return TableOf<MasterBattlePassiveSkillRider>();
  }
};
struct MasterRiderPassiveSkillEnemyTree
    : Table<MasterRiderPassiveSkillEnemyTree, &MasterRiderPassiveSkillEnemyTreeRecord::Id,
            &MasterRiderPassiveSkillEnemyTreeRecord::TreeNo> {};

}  // namespace velden
