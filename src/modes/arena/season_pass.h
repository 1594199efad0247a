// The rules of the arena's season pass. VeldenManager's seasonPassInfo holds the player's progress in the current one.
#pragma once
#include "basics/id.h"
#include "basics/time_window.h"
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct MasterSeasonPassRewardItemRecord;
struct AnyCall;
struct SeasonPassStanding;

struct SeasonPassReward {
  Ref<MasterSeasonPassRewardItemRecord> Item;
  bool IsPremium{};
  bool IsRecommended() const;
};

struct SeasonPassLevel {
  std::uint32_t Level{};
  bool IsPremiumOpen{};
  List<Ref<SeasonPassReward>> Rewards = List<Ref<SeasonPassReward>>::Empty();  // premium ones last

  bool IsAchieved(std::uint32_t passLevel) const { return passLevel >= Level; }
  bool IsObtained(const SeasonPassReward& reward, std::uint32_t passLevel) const {
    return IsAchieved(passLevel) && (IsPremiumOpen || !reward.IsPremium);
  }
  bool IsRecommended() const;
};

// If a tournament has no pass, or the tables lack it, there are no levels, and nothing is sold.
struct SeasonPass {
  static SeasonPassStanding& Current();      // as last sent by the servers
  static String IdOf(const String& nodeId);  // the tournament's pass; NoId: it has none
  static bool Exists(const String& passId);
  // Returns the calls that bring VeldenManager's seasonPassInfo up to date. If the tournament has no pass, there are
  // none, and that info is cleared at once.
  static List<Ref<AnyCall>> PrepareRefresh(const String& nodeId);

  static List<Ref<SeasonPassLevel>> RewardLevels(const SeasonPassStanding& pass);  // the highest level first
  static List<Ref<SeasonPassLevel>> PremiumRewardLevels(const String& passId);     // the lowest level first
  static std::uint32_t MaxLevel(const String& passId);
  // The highest level whose rewards the player has. Those of the first level come with the first battle; before that it
  // is 0.
  static std::uint32_t RewardedLevel(const SeasonPassStanding& pass);

  struct Progress {
    std::uint32_t exp = 0, levelExp = 0;  // both 0 on the last level
    float fraction = 1;
    bool IsComplete() const { return levelExp == 0; }
  };
  static Progress ProgressOf(const String& passId, std::uint32_t level, std::uint32_t exp);

  static String TimeLeftText(const String& passId);  // "シーズン終了まで18時間"; empty: it isn't known
  static TimeWindow PremiumSaleWindow(
      const String& passId);  // ends with its tournament at the latest: later it would bring nothing more
  static bool IsPremiumOnSale(const String& passId);
  static bool IsPremiumOffered(const SeasonPassStanding& pass);  // the player can buy it now
  static String EmblemPath(bool isPremium);
  static std::uint32_t Price(const String& passId);  // in paid orbs
  static std::uint32_t HeldPaidOrbs();               // how many the player has
};

}  // namespace velden
