// The days of login bonuses. Day only orders them: the second row is the second login's, whatever its number.
#pragma once
#include "master/link.h"

namespace velden {

struct MasterLoginBonusItemSet;

struct LoginBonusRewardRecord {
  String Id;
  std::uint32_t Day{};
  VELDEN_LINK(MasterLoginBonusItemSetId, MasterLoginBonusItemSet)
  std::uint32_t RecordSerialNo{};
};
template <class Self>
using LoginBonusRewards = Table<Self, &LoginBonusRewardRecord::Id, &LoginBonusRewardRecord::Day>;

using MasterLoginBonusBeginnerRewardRecord = LoginBonusRewardRecord;
struct MasterLoginBonusBeginnerReward : LoginBonusRewards<MasterLoginBonusBeginnerReward> {};
using MasterLoginBonusComeBackRewardRecord = LoginBonusRewardRecord;
struct MasterLoginBonusComeBackReward : LoginBonusRewards<MasterLoginBonusComeBackReward> {};
using MasterLoginBonusRegularRewardEventRecord = LoginBonusRewardRecord;
struct MasterLoginBonusRegularRewardEvent : LoginBonusRewards<MasterLoginBonusRegularRewardEvent> {};
using MasterLoginBonusRegularRewardMonthlyRecord = LoginBonusRewardRecord;
struct MasterLoginBonusRegularRewardMonthly : LoginBonusRewards<MasterLoginBonusRegularRewardMonthly> {};

struct MasterLoginBonusShopRewardRecord {
  String Id;
  std::uint32_t Day{};
  VELDEN_LINK(MasterShopLoginBonusItemSetId, MasterLoginBonusItemSet)
  std::uint32_t RecordSerialNo{};
};
struct MasterLoginBonusShopReward
    : Table<MasterLoginBonusShopReward, &MasterLoginBonusShopRewardRecord::Id, &MasterLoginBonusShopRewardRecord::Day> {
};

struct MasterLoginBonusItemSetRecord {
  String Id;
  std::uint32_t Number{};    // the lowest is the one that a calendar shows
  std::uint32_t ItemType{};  // EnumItemType
  String ItemId;
  std::uint32_t Amount{};
};
struct MasterLoginBonusItemSet
    : Table<MasterLoginBonusItemSet, &MasterLoginBonusItemSetRecord::Id, &MasterLoginBonusItemSetRecord::Number> {};

}  // namespace velden
