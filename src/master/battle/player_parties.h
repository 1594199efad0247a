// Parties that some quests lend the player.
#pragma once
#include "master/table.h"

namespace velden {

struct MasterBattlePlayerTag;
struct MasterRider;
struct MasterRiderPassiveSkillEnemyTree;
struct MasterTavrinCategory;
struct MasterTavrinPassiveSkillEnemyTree;

struct MasterBattlePlayerPartyRecord {
  String Id;
  std::uint32_t QuestCategoryId{};  // EnumQuestCategory
  String QuestNodeId;
  String QuestId;
  String TagId1;
  String TagId2;
  String TagId3;
  MasterBattlePlayerTag& TagId1Table() const { return TableOf<MasterBattlePlayerTag>(); }
  MasterBattlePlayerTag& TagId2Table() const { return TableOf<MasterBattlePlayerTag>(); }
  MasterBattlePlayerTag& TagId3Table() const { return TableOf<MasterBattlePlayerTag>(); }
};
struct MasterBattlePlayerParty : Table<MasterBattlePlayerParty, &MasterBattlePlayerPartyRecord::Id> {};

struct MasterBattlePlayerTagRecord {
  String Id;  // the row "なし" is an empty place
  String DisplayName;
  String RiderId;  // its second part is the category: "rider_aoi"
  std::uint32_t RiderLevel{};
  String TavrinCategoryId;
  std::uint32_t TavrinRarity{};  // with the category it names the tavrin: "★3_tavrin_homura"
  std::uint32_t TavrinLevel{};
  String TagSkillId;
  String RiderSkillId;
  String TavrinSkill1Id;
  String TavrinSkill2Id;
  String RiderPassiveSkillTree;  // the battle applies neither tree
  String TavrinPassiveSkillTree;
  MasterRider& RiderIdTable() const { return TableOf<MasterRider>(); }
  MasterTavrinCategory& TavrinCategoryIdTable() const { return TableOf<MasterTavrinCategory>(); }
  MasterRiderPassiveSkillEnemyTree& RiderPassiveSkillTreeTable() const {
    return TableOf<MasterRiderPassiveSkillEnemyTree>();
  }
  MasterTavrinPassiveSkillEnemyTree& TavrinPassiveSkillTreeTable() const {
    return TableOf<MasterTavrinPassiveSkillEnemyTree>();
  }
};
struct MasterBattlePlayerTag : Table<MasterBattlePlayerTag, &MasterBattlePlayerTagRecord::Id> {};

}  // namespace velden
