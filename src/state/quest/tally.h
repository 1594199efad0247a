// The tally of an auto lap, which is kept on the device.
#pragma once
#include "basics/id.h"
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "engine/values/enums.h"
#include "net/codec/codec.h"

namespace velden {

class QuestManager;
enum class EnumQuestCategory : std::int32_t;
enum class EnumQuestListTabType : std::int32_t;
struct CommonBattleArenaScoreReward;
struct CommonQuestMissionInfo;
struct CommonQuestRewardListContent;
struct CommonQuestTavrinProficiencyInfo;
struct QuestRow;

VELDEN_ENUM(LapRewardKind, FIRST_CLEAR, MISSION_COMPLETE, MISSION_1_CLEAR, MISSION_2_CLEAR, MISSION_3_CLEAR, ADD_DROP,
            RANDOM_DROP, BATTLE_ARENA_POINT, ORDER_ADD, ORDER_RANDOM, SEASON_PASS_PREMIUM, SEASON_PASS_NORMAL, DEFEAT,
            SPECIAL_PASS_ADD, SPECIAL_PASS_RANDOM, MAX)

struct LapHelpMark {
  static constexpr auto SAVE_DATA_NAME = "auto_quest_restart_check.dat";
  bool IsHelpChecked{};

  static void Delete();
};

// What its plays have brought so far.
struct LapTally {
  static constexpr auto SAVE_DATA_NAME = "auto_quest_restart.dat";
  EnumQuestListTabType TabType{};
  EnumQuestCategory Category{};
  String NodeId = NoId;
  String QuestId = NoId;
  std::uint32_t GainedKurel{};
  std::uint32_t BeforeLv{};
  std::uint32_t AfterLv{};
  std::uint32_t BeforeStamina{};
  std::uint32_t AfterStamina{};
  std::uint32_t BeforeMaxStamina{};
  std::uint32_t AfterMaxStamina{};
  Dictionary<LapRewardKind, List<Ref<CommonQuestRewardListContent>>> RewardsByKind = decltype(RewardsByKind)::Empty();
  std::uint32_t LapCount{};
  List<Ref<CommonBattleArenaScoreReward>> ArenaScoreRewards = decltype(ArenaScoreRewards)::Empty();
  String DifficultyText = "なし";
  String NodeNameText = "";
  String QuestNameText = "";
  bool HasOverflowed{};
  List<Ref<CommonQuestTavrinProficiencyInfo>> TavrinProficiencyInfoList = decltype(TavrinProficiencyInfoList)::Empty();
  std::uint32_t MaxAutoLaps{};
  Reserved _key20;
  std::uint32_t OrderKurelAmount{};
  std::uint32_t SeasonPassBeforeLevel{};
  std::uint32_t SeasonPassAfterLevel{};
  std::uint32_t SeasonPassGainedExp{};
  std::uint32_t SeasonPassKurelAmount{};
  String SeasonPassId = "";
  std::uint32_t SeasonPassCurrentExp{};
  bool StoppedByPlayer{};
  std::uint32_t SpecialPassKurelAmount{};

  bool HasLaps() const;   // a run is recorded
  bool HasGains() const;  // there is something to show
  void Reset() { *this = {}; }
  void BeginLaps(EnumQuestListTabType tabType, EnumQuestCategory category, const String& nodeId,
                 const String& questId);  // a new run, in its first lap
  void EndLaps();                         // saves the last values, then resets
  void Load();
  void Save(bool tellsScreens) const;  // `tellsScreens`: an open summary of the rewards shows the new state
  static void Delete();
  void WriteToLog() const;  // in the error log, for debugging
  void AddReward(const CommonQuestRewardListContent& reward, LapRewardKind type);
  void AddReward(const CommonQuestMissionInfo& missionInfo);  // for the missions that this play achieved
  void AddArenaReward(const Ref<CommonBattleArenaScoreReward>& rewardContent);
  void AddProficiency(const CommonQuestTavrinProficiencyInfo& gain);
};

void StartTally(const QuestManager& quest);       // a new run of its quest, saved
void NotePlayInTally(const QuestManager& quest);  // at the start of a battle
void NameQuestIn(LapTally& tally, const QuestRow& quest);

String DifficultyTextOf(const QuestRow& quest);  // "Hard", or the arena's league; empty: it has none

}  // namespace velden
