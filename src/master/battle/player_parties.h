// Parties that some quests lend the player.
#pragma once
#include "master/link.h"

namespace velden {

enum class EnumQuestCategory : std::int32_t;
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
  VELDEN_LINK(TagId1, MasterBattlePlayerTag)
  VELDEN_LINK(TagId2, MasterBattlePlayerTag)
  VELDEN_LINK(TagId3, MasterBattlePlayerTag)
};
struct MasterBattlePlayerParty : Table<MasterBattlePlayerParty, &MasterBattlePlayerPartyRecord::Id> {
  // Null: the player fights with his own party.
  static Ref<MasterBattlePlayerPartyRecord> LentFor(EnumQuestCategory category, const String& questId);
};

struct MasterBattlePlayerTagRecord {
  String Id;  // the row "なし" is an empty place
  String DisplayName;
  VELDEN_LINK(RiderId, MasterRider)  // its second part is the category: "rider_aoi"
  std::uint32_t RiderLevel{};
  VELDEN_LINK(TavrinCategoryId, MasterTavrinCategory)
  std::uint32_t TavrinRarity{};  // with the category it names the tavrin: "★3_homura"
  std::uint32_t TavrinLevel{};
  String TagSkillId;
  String RiderSkillId;
  String TavrinSkill1Id;
  String TavrinSkill2Id;
  VELDEN_LINK(RiderPassiveSkillTree, MasterRiderPassiveSkillEnemyTree)  // the battle applies neither tree
  VELDEN_LINK(TavrinPassiveSkillTree, MasterTavrinPassiveSkillEnemyTree)
};
struct MasterBattlePlayerTag : Table<MasterBattlePlayerTag, &MasterBattlePlayerTagRecord::Id> {};

}  // namespace velden
