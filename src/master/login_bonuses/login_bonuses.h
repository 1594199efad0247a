// Campaigns that reward logins. The servers choose them and give the rewards; these rows tell what the calendars show.
#pragma once
#include "engine/values/enums.h"
#include "master/link.h"

namespace velden {

struct MasterLoginBonusBeginnerReward;
struct MasterLoginBonusComeBackReward;
struct MasterLoginBonusItemSet;
struct MasterLoginBonusShopReward;
struct MasterUserConditionRevive;
struct MasterUserConditionUserCreate;

VELDEN_ENUM(EnumLoginBonusCategory, NONE, MONTHLY, EVENT, SHOP, TOTAL, COME_BACK, BEGINNER, MAX)

// ResourcePath is the picture behind the calendar.
template <class Self, auto Key, auto RangeKey = nullptr>
struct LoginBonusTable : Table<Self, Key, RangeKey> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/{0}", "ResourcePath"}};
};

template <class Rewards, class Conditions>
struct AccountLoginBonusRecord {
  String Id;
  String DisplayName;
  VELDEN_LINK(RewardId, Rewards)
  std::uint32_t MaxDays{};
  String Description;
  String ResourcePath;
  VELDEN_LINK(Condition, Conditions)
  std::uint32_t StartDate{};
  std::uint32_t EndDate{};
  std::uint32_t RecordSerialNo{};
};
using MasterLoginBonusBeginnerRecord =
    AccountLoginBonusRecord<MasterLoginBonusBeginnerReward, MasterUserConditionUserCreate>;
struct MasterLoginBonusBeginner : LoginBonusTable<MasterLoginBonusBeginner, &MasterLoginBonusBeginnerRecord::Id> {};
using MasterLoginBonusComeBackRecord =
    AccountLoginBonusRecord<MasterLoginBonusComeBackReward, MasterUserConditionRevive>;
struct MasterLoginBonusComeBack : LoginBonusTable<MasterLoginBonusComeBack, &MasterLoginBonusComeBackRecord::Id> {};

struct MasterLoginBonusRegularRecord {
  std::uint32_t LoginBonusCategoryId{};  // MONTHLY or EVENT
  String Id;
  String DisplayName;
  String RewardId;                                        // in the reward table of that category
  VELDEN_LINK(OverCountItemSet, MasterLoginBonusItemSet)  // for every login after the listed ones
  String Description;
  String ResourcePath;
  std::uint32_t StartDate{};
  std::uint32_t EndDate{};
  std::uint32_t RecordSerialNo{};
};
struct MasterLoginBonusRegular : LoginBonusTable<MasterLoginBonusRegular, &MasterLoginBonusRegularRecord::Id,
                                                 &MasterLoginBonusRegularRecord::LoginBonusCategoryId> {};

struct MasterLoginBonusShopRecord {  // comes with something bought
  String Id;
  String DisplayName;
  VELDEN_LINK(MasterShopLoginBonusRewardId, MasterLoginBonusShopReward)
  std::uint32_t MaxDays{};
  String Description;
  String ResourcePath;
  std::uint32_t RecordSerialNo{};
};
struct MasterLoginBonusShop : LoginBonusTable<MasterLoginBonusShop, &MasterLoginBonusShopRecord::Id> {};

struct MasterLoginBonusTotalRecord {
  String Id;  // not the key
  String DisplayName;
  VELDEN_LINK(MasterLoginBonusItemSetId, MasterLoginBonusItemSet)
  std::uint32_t TotalDays{};
  String Description;
  String ResourcePath;
  std::uint32_t RecordSerialNo{};
};
struct MasterLoginBonusTotal : LoginBonusTable<MasterLoginBonusTotal, &MasterLoginBonusTotalRecord::TotalDays> {};

struct MasterLoginBonusCategorySortRecord {
  std::uint32_t LoginBonusCategoryId{};
  std::uint32_t SortNo{};
};
struct MasterLoginBonusCategorySort
    : Table<MasterLoginBonusCategorySort, &MasterLoginBonusCategorySortRecord::LoginBonusCategoryId> {};

}  // namespace velden
