// Passes that make playing easier for some days: presents every day, more skips, higher rewards, lower prices.
#pragma once
#include "engine/values/enums.h"
#include "master/items/item_set.h"
#include "master/link.h"

namespace velden {

struct MasterSpecialPassEffectContents;
struct MasterSpecialPassRewardItem;

VELDEN_ENUM(EnumSpecialPassUiType, NONE, NORMAL, LIMITED, MAX)
VELDEN_ENUM(EnumSpecialPassEffectType, NONE, QUEST_SKIP_NUM_ADD, QUEST_SKIP_NO_LIMIT, EVERY_DAY_PRESENT, REWARD_UP,
            PROFICIENCY_UP, ZUVE_POINT_SHOP_DISCOUNT, MAX)

struct MasterSpecialPassPassRecord {
  String Id;
  String DisplayName;
  std::uint32_t SortNo{};     // the highest first
  std::uint32_t UiType{};     // EnumSpecialPassUiType
  std::uint32_t PaymentId{};  // EnumOrbType; FREE takes paid orbs as well
  std::uint32_t OrbPrice{};   // orbs
  std::uint32_t ValidDays{};  // including the day of the purchase
  VELDEN_LINK(SpecialPassEffect, MasterSpecialPassEffectContents)
  std::uint32_t Stock{};  // this and the next three come from the servers
  std::uint32_t IsRecommended{};
  std::uint32_t StartAt{};
  std::uint32_t EndAt{};
  String BannerImagePath;
  std::uint32_t RecordSerialNo{};
};
struct MasterSpecialPassPass : Table<MasterSpecialPassPass, &MasterSpecialPassPassRecord::Id> {};

// What players without a pass have: the row "デフォルト効果".
struct MasterSpecialPassDefaultEffectRecord {
  String Id;
  VELDEN_LINK(SpecialPassEffect, MasterSpecialPassEffectContents)
};
struct MasterSpecialPassDefaultEffect
    : Table<MasterSpecialPassDefaultEffect, &MasterSpecialPassDefaultEffectRecord::Id> {};

struct MasterSpecialPassEffectContentsRecord {  // the first row of a type counts
  String Id;
  std::uint32_t Idx{};
  std::uint32_t EffectType{};   // EnumSpecialPassEffectType
  std::uint32_t EffectValue{};  // a number of skips; or what is added or taken off, per 10,000
  VELDEN_LINK(RewardItem, MasterSpecialPassRewardItem)
};
struct MasterSpecialPassEffectContents
    : Table<MasterSpecialPassEffectContents, &MasterSpecialPassEffectContentsRecord::Id,
            &MasterSpecialPassEffectContentsRecord::Idx> {};

using MasterSpecialPassRewardItemRecord = ItemSetRecord;
struct MasterSpecialPassRewardItem : ItemSet<MasterSpecialPassRewardItem> {};

}  // namespace velden
