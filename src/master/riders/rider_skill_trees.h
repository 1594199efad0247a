// Which skills a rider has. Readers take the whole tree, in the order of the file.
#pragma once
#include "master/link.h"

namespace velden {

struct MasterBattleActiveSkillRider;
struct MasterBattlePassiveSkillRider;

struct MasterRiderActiveSkillTreeRecord {
  String Id;
  std::uint32_t TreeNo{};
  VELDEN_LINK(MasterRiderActiveSkillActionId, MasterBattleActiveSkillRider)
  std::uint32_t LearnLevel{};
  std::uint32_t SkillLabel{};  // EnumBattleSkillLabel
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
  VELDEN_LINK(MasterRiderPassiveSkillId, MasterBattlePassiveSkillRider)
};
struct MasterRiderPassiveSkillEnemyTree
    : Table<MasterRiderPassiveSkillEnemyTree, &MasterRiderPassiveSkillEnemyTreeRecord::Id,
            &MasterRiderPassiveSkillEnemyTreeRecord::TreeNo> {};

}  // namespace velden
