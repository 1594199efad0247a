// Enemies: lone tavrins, tags of a rider and a tavrin, and their parties.
#pragma once
#include <array>

#include "engine/values/enums.h"
#include "master/battle/resistances.h"
#include "master/items/item_set.h"
#include "master/link.h"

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
  VELDEN_LINK(RiderId, MasterRider)
  VELDEN_LINK(TavrinCategoryId, MasterTavrinCategory)
  std::uint32_t Hp{};  // this and the next four are multiplied by the rates of the wave
  std::uint32_t Attack{};
  std::uint32_t Defense{};
  std::uint32_t Intelligence{};
  std::uint32_t Speed{};
  VELDEN_RESISTANCE_COLUMNS
  VELDEN_LINK(RiderPassiveSkillTree, MasterRiderPassiveSkillEnemyTree)
  VELDEN_LINK(TavrinPassiveSkillTree, MasterTavrinPassiveSkillEnemyTree)
  VELDEN_LINK(ActionId, MasterBattleActionTable)
  std::uint32_t RecordSerialNo{};
  std::uint32_t StunValue{};  // 0 stands for 100
};
struct MasterBattleEnemyTag : Table<MasterBattleEnemyTag, &MasterBattleEnemyTagRecord::Id> {};

struct MasterBattleEnemyTavrinRecord {
  String Id;
  String DisplayName;
  VELDEN_LINK(TavrinCategoryId, MasterTavrinCategory)
  std::uint32_t Hp{};
  std::uint32_t Attack{};
  std::uint32_t Defense{};
  std::uint32_t Intelligence{};
  std::uint32_t Speed{};
  VELDEN_RESISTANCE_COLUMNS
  VELDEN_LINK(TavrinPassiveSkillTree, MasterTavrinPassiveSkillEnemyTree)
  VELDEN_LINK(ActionId, MasterBattleActionTable)
  std::uint32_t RecordSerialNo{};
  std::uint32_t StunValue{};
};
struct MasterBattleEnemyTavrin : Table<MasterBattleEnemyTavrin, &MasterBattleEnemyTavrinRecord::Id> {};

VELDEN_ENUM(EnumBattleEnemyType, NONE, TAVRIN, TAG, MAX)

struct MasterBattleEnemyPartyRecord {
  String Id;
  std::uint32_t TagType1{};  // EnumBattleEnemyType
  String TagId1;
  std::uint32_t IsBoss1{};  // YesOrNo
  std::uint32_t TagType2{};
  String TagId2;
  std::uint32_t IsBoss2{};
  std::uint32_t TagType3{};
  String TagId3;
  std::uint32_t IsBoss3{};
  VELDEN_LINK(MemoryStone, MasterItemMemoryStone)
};
struct MasterBattleEnemyParty : Table<MasterBattleEnemyParty, &MasterBattleEnemyPartyRecord::Id> {};

struct EnemySlot {
  std::uint32_t type{};  // EnumBattleEnemyType
  String id;             // "なし": it is empty
  std::uint32_t isBoss{};
};
inline std::array<EnemySlot, 3> SlotsOf(const MasterBattleEnemyPartyRecord& party) {
  return {EnemySlot{party.TagType1, party.TagId1, party.IsBoss1},
          {party.TagType2, party.TagId2, party.IsBoss2},
          {party.TagType3, party.TagId3, party.IsBoss3}};
}

// Only the servers read the next two.
struct MasterBattleEnemyDefeatRewardRecord {
  VELDEN_LINK(Block, MasterBattleBlock)
  std::uint32_t Idx{};
  std::uint32_t TagType{};
  String TagId;
  VELDEN_LINK(RewardItem, MasterBattleEnemyDefeatRewardItem)
};
struct MasterBattleEnemyDefeatReward : Table<MasterBattleEnemyDefeatReward, &MasterBattleEnemyDefeatRewardRecord::Block,
                                             &MasterBattleEnemyDefeatRewardRecord::Idx> {};

using MasterBattleEnemyDefeatRewardItemRecord = ItemSetRecord;
struct MasterBattleEnemyDefeatRewardItem : ItemSet<MasterBattleEnemyDefeatRewardItem> {};

}  // namespace velden
