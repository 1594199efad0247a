// The arena's share of a battle's end: what was measured, the score, the league and the season pass.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonBattleArenaMissionInfo;
struct CommonBattleArenaScoreReward;
struct CommonBattleArenaScoreDetail;
struct CommonBattleArenaScoreInfo;
struct CommonQuestRewardListContent;
struct CommonSeasonPassBattleResult;
struct CommonSeasonPassLevelInfo;

struct CommonBattleArenaMeasures {
  Array<bool> MissionClearArray;  // one for each mission line; null: there are none
  std::uint32_t Damage{};         // dealt
  std::uint32_t DamageTaken{};
};

struct CommonBattleArenaQuestEndRankingInfo {
  std::uint32_t Rank{};
  std::uint32_t RankingMax{};  // how many are ranked
  std::uint32_t Difficulty{};
};

struct CommonBattleArenaQuestResultData {
  Array<Ref<CommonBattleArenaMissionInfo>> MissionInfoListArray;
  Array<Ref<CommonBattleArenaScoreReward>> NormaRewardListArray;  // score rewards reached by this battle
  Ref<CommonBattleArenaScoreInfo> ScoreInfo;
  Ref<CommonBattleArenaScoreInfo> BestScoreInfo;  // before this battle
  std::uint32_t DifficutlyTotalScore{};           // of all quests of the league, after this battle
  std::uint32_t DifficutlyBestTotalScore{};       // the same before it
  Ref<CommonSeasonPassBattleResult> SeasonPassInfo;
};

struct CommonBattleArenaMissionInfo {
  bool IsClear{};
  std::uint32_t ScoreRate{};  // per 10,000
};

struct CommonBattleArenaScoreInfo {
  std::uint32_t TotalScore{};
  Array<Ref<CommonBattleArenaScoreDetail>> ScoreDetailListArray;
};

struct CommonBattleArenaScoreDetail {
  std::uint32_t RawValue{};
  std::uint32_t ScoreValue{};
  bool LimitFlag{};  // too much damage was taken, so there is no score
};

struct CommonSeasonPassBattleResult {
  std::uint32_t GetExp{};  // gained
  Ref<CommonSeasonPassLevelInfo> BeforeLevelInfo;
  Ref<CommonSeasonPassLevelInfo> AfterLevelInfo;
  Array<Ref<CommonQuestRewardListContent>> StandardRewardListArray;
  Array<Ref<CommonQuestRewardListContent>> PremiumRewardListArray;
};

struct CommonSeasonPassLevelInfo {
  std::uint32_t Level{};
  std::uint32_t Exp{};
};

}  // namespace velden
