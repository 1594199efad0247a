// Which skills a tavrin has. Readers take the whole tree, in the order of the file.
#pragma once
#include "master/link.h"

namespace velden {

struct MasterBattleActiveSkillTavrin;
struct MasterBattlePassiveSkillTavrin;

struct MasterTavrinActiveSkillTreeRecord {
  String Id;
  std::uint32_t TreeNo{};
  VELDEN_LINK(MasterTavrinActiveSkillActionId, MasterBattleActiveSkillTavrin)
  std::uint32_t LearnLevel{};
  std::uint32_t SkillLabel{};  // EnumBattleSkillLabel
};
struct MasterTavrinActiveSkillTree : Table<MasterTavrinActiveSkillTree, &MasterTavrinActiveSkillTreeRecord::Id,
                                           &MasterTavrinActiveSkillTreeRecord::TreeNo> {};

struct MasterTavrinPassiveSkillTreeRecord {
  String Id;
  std::uint32_t TreeNo{};
  std::uint32_t PassiveSkillType{};  // EnumBattlePassiveSkillTypeTavrin: it names the skill's table
  String MasterTavrinPassiveSkillId;
  std::uint32_t LearnLevel{};
  String OverrideGroupId;  // of the learned skills of one group the last one counts; "なし": no group
  std::uint32_t RecordSerialNo{};
};
struct MasterTavrinPassiveSkillTree : Table<MasterTavrinPassiveSkillTree, &MasterTavrinPassiveSkillTreeRecord::Id,
                                            &MasterTavrinPassiveSkillTreeRecord::TreeNo> {};

// Of enemies and fixed allies, who have them all from the start.
struct MasterTavrinPassiveSkillEnemyTreeRecord {
  String Id;
  std::uint32_t TreeNo{};
  VELDEN_LINK(MasterTavrinPassiveSkillId, MasterBattlePassiveSkillTavrin)
};
struct MasterTavrinPassiveSkillEnemyTree
    : Table<MasterTavrinPassiveSkillEnemyTree, &MasterTavrinPassiveSkillEnemyTreeRecord::Id,
            &MasterTavrinPassiveSkillEnemyTreeRecord::TreeNo> {};

}  // namespace velden
