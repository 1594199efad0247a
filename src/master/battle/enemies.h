// Enemies: lone tavrins, tags of a rider and a tavrin, and their parties.
#pragma once
#include "engine/values/enums.h"
#include "master/battle/resistances.h"
#include "master/items/item_set.h"
#include "master/table.h"

namespace velden {

struct MasterBattleActionTable;
struct MasterBattleBlock;
struct MasterBattleEnemyDefeatRewardItem;
struct MasterItemMemoryStone;
struct MasterRider;
struct MasterRiderPassiveSkillEnemyTree;
struct MasterTavrinCategory;
struct MasterTavrinPassiveSkillEnemyTree;

struct MasterBattleEnemyTagRecord {
  String Id;
  String DisplayName;
  String RiderId;
  String TavrinCategoryId;
  std::uint32_t Hp{};  // this and the next four are multiplied by the rates of the wave
  std::uint32_t Attack{};
  std::uint32_t Defense{};
  std::uint32_t Intelligence{};
  std::uint32_t Speed{};
  VELDEN_RESISTANCE_COLUMNS
  String RiderPassiveSkillTree;
  String TavrinPassiveSkillTree;
  String ActionId;
  std::uint32_t RecordSerialNo{};
  std::uint32_t StunValue{};  // 0: 100
  MasterRider& RiderIdTable() const { return TableOf<MasterRider>(); }
  MasterTavrinCategory& TavrinCategoryIdTable() const { return TableOf<MasterTavrinCategory>(); }
  MasterRiderPassiveSkillEnemyTree& RiderPassiveSkillTreeTable() const {
    return TableOf<MasterRiderPassiveSkillEnemyTree>();
  }
  MasterTavrinPassiveSkillEnemyTree& TavrinPassiveSkillTreeTable() const {
    return TableOf<MasterTavrinPassiveSkillEnemyTree>();
  }
  MasterBattleActionTable& ActionIdTable() const { return TableOf<MasterBattleActionTable>(); }
};
struct MasterBattleEnemyTag : Table<MasterBattleEnemyTag, &MasterBattleEnemyTagRecord::Id> {};

struct MasterBattleEnemyTavrinRecord {
  String Id;
  String DisplayName;
  String TavrinCategoryId;
  std::uint32_t Hp{};
  std::uint32_t Attack{};
  std::uint32_t Defense{};
  std::uint32_t Intelligence{};
  std::uint32_t Speed{};
  VELDEN_RESISTANCE_COLUMNS
  String TavrinPassiveSkillTree;
  String ActionId;
  std::uint32_t RecordSerialNo{};
  std::uint32_t StunValue{};
  MasterTavrinCategory& TavrinCategoryIdTable() const { return TableOf<MasterTavrinCategory>(); }
  MasterTavrinPassiveSkillEnemyTree& TavrinPassiveSkillTreeTable() const {
    return TableOf<MasterTavrinPassiveSkillEnemyTree>();
  }
  MasterBattleActionTable& ActionIdTable() const { return TableOf<MasterBattleActionTable>(); }
};
struct MasterBattleEnemyTavrin : Table<MasterBattleEnemyTavrin, &MasterBattleEnemyTavrinRecord::Id> {};

VELDEN_ENUM(EnumBattleEnemyType, NONE, TAVRIN, TAG, MAX)

struct MasterBattleEnemyPartyRecord {
  String Id;
  std::uint32_t TagType1{};  // EnumBattleEnemyType
  String TagId1;
  std::uint32_t IsBoss1{};  // EnumBooleanList
  std::uint32_t TagType2{};
  String TagId2;
  std::uint32_t IsBoss2{};
  std::uint32_t TagType3{};
  String TagId3;
  std::uint32_t IsBoss3{};
  String MemoryStone;
  MasterItemMemoryStone& MemoryStoneTable() const { return TableOf<MasterItemMemoryStone>(); }
};
struct MasterBattleEnemyParty : Table<MasterBattleEnemyParty, &MasterBattleEnemyPartyRecord::Id> {};

// No file fills the next two.
struct MasterBattleEnemyDefeatRewardRecord {
  String Block;
  std::uint32_t Idx{};
  std::uint32_t TagType{};
  String TagId;
  String RewardItem;
  MasterBattleBlock& BlockTable() const { return TableOf<MasterBattleBlock>(); }
  MasterBattleEnemyDefeatRewardItem& RewardItemTable() const { return TableOf<MasterBattleEnemyDefeatRewardItem>(); }
};
struct MasterBattleEnemyDefeatReward : Table<MasterBattleEnemyDefeatReward, &MasterBattleEnemyDefeatRewardRecord::Block,
                                             &MasterBattleEnemyDefeatRewardRecord::Idx> {};

using MasterBattleEnemyDefeatRewardItemRecord = ItemSetRecord;
struct MasterBattleEnemyDefeatRewardItem : ItemSet<MasterBattleEnemyDefeatRewardItem> {};

}  // namespace velden
