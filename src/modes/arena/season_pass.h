// The rules of the arena's season pass. VeldenManager's seasonPassInfo says how far the player is in the present one.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct MasterSeasonPassRewardItemRecord;
struct SeasonPassPassInfo;

struct SeasonPassRewardItemInfo {
  Ref<MasterSeasonPassRewardItemRecord> ItemInfo;
  bool IsPremium{};
};

struct SeasonPassRewardInfo {  // of a level
  std::uint32_t Level{};
  bool IsPremiumOpen{};
  List<Ref<SeasonPassRewardItemInfo>> ItemLists = List<Ref<SeasonPassRewardItemInfo>>::Empty();  // premium ones last

  bool IsAchieved(std::uint32_t passLevel) const { return passLevel >= Level; }
  bool IsObtained(const SeasonPassRewardItemInfo& reward, std::uint32_t passLevel) const {
    return IsAchieved(passLevel) && (IsPremiumOpen || !reward.IsPremium);
  }
  bool IsRecommended() const;
};

// A tournament may have no pass, and tables may lack one: then it has no levels, and nothing is sold.
struct SeasonPass {
  static bool Exists(const String& passId);

  static List<Ref<SeasonPassRewardInfo>> Rewards(const SeasonPassPassInfo& pass);  // the highest level first
  static std::uint32_t MaxLevel(const String& passId);

  struct Progress {
    std::uint32_t exp = 0, levelExp = 0;  // both 0 on the last level
    float part = 1;
    bool IsComplete() const { return levelExp == 0; }
  };
  static Progress ProgressOf(const String& passId, std::uint32_t level, std::uint32_t exp);

  static bool IsPremiumOnSale(const String& passId);
  static std::uint32_t Price(const String& passId);  // in paid orbs
  static std::uint32_t Balance();                    // what the player has of those
};

}  // namespace velden
