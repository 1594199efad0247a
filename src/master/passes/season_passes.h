// The pass of an arena season: battles raise its level, and each level brings rewards, more of them to those who buy
// the premium pass.
#pragma once
#include "master/items/item_set.h"
#include "master/link.h"

namespace velden {

struct MasterSeasonPassConsumeItem;
struct MasterSeasonPassExp;
struct MasterSeasonPassReward;
struct MasterSeasonPassRewardItem;

struct MasterSeasonPassPassRecord {
  String Id;
  String DisplayName;
  VELDEN_LINK(StandardRewardTable, MasterSeasonPassReward)  // its highest level is that of the pass
  VELDEN_LINK(PremiumRewardTable, MasterSeasonPassReward)
  VELDEN_LINK(ExpTable, MasterSeasonPassExp)
  VELDEN_LINK(ConsumeItem, MasterSeasonPassConsumeItem)
  std::uint32_t BattleArenaExpLimit{};
  std::uint32_t PremiumSaleEnd{};  // Unix seconds
  String PopImagePath1;            // null: there is no help page
  String PopImagePath2;
  String PopImagePath3;
  String PopImagePath4;
  String PopImagePath5;
  String BannerImagePath;
  std::uint32_t RecordSerialNo{};  // names the help page
};
struct MasterSeasonPassPass : Table<MasterSeasonPassPass, &MasterSeasonPassPassRecord::Id> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/{0}", "BannerImagePath"}};
};

struct MasterSeasonPassExpRecord {
  String Id;
  std::uint32_t Level{};
  std::uint32_t ExpAmount{};  // from this level to the next
};
struct MasterSeasonPassExp
    : Table<MasterSeasonPassExp, &MasterSeasonPassExpRecord::Id, &MasterSeasonPassExpRecord::Level> {};

using MasterSeasonPassConsumeItemRecord = ItemSetRecord;  // the first row's amount of paid orbs is the price
struct MasterSeasonPassConsumeItem : ItemSet<MasterSeasonPassConsumeItem> {};

struct MasterSeasonPassRewardRecord {
  String Id;
  std::uint32_t Level{};
  VELDEN_LINK(ItemList, MasterSeasonPassRewardItem)
};
struct MasterSeasonPassReward
    : Table<MasterSeasonPassReward, &MasterSeasonPassRewardRecord::Id, &MasterSeasonPassRewardRecord::Level> {};

struct MasterSeasonPassRewardItemRecord {
  String Id;
  std::uint32_t Idx{};
  std::uint32_t ItemType{};  // EnumItemType
  String ItemId;
  std::uint32_t Amount{};
  std::uint32_t IsRecommended{};  // YesOrNo; shown to those who may buy the premium pass
};
struct MasterSeasonPassRewardItem
    : Table<MasterSeasonPassRewardItem, &MasterSeasonPassRewardItemRecord::Id, &MasterSeasonPassRewardItemRecord::Idx> {
};

// What a battle of the arena brings. Only the servers read it.
struct MasterSeasonPassBattleArenaExpRecord {
  std::uint32_t Difficulty{};
  std::uint32_t FixedExp{};
  std::uint32_t ScoreExpRate{};
};
struct MasterSeasonPassBattleArenaExp
    : Table<MasterSeasonPassBattleArenaExp, &MasterSeasonPassBattleArenaExpRecord::Difficulty> {};

}  // namespace velden
