// The tutorial's twins of the quest calls: their answers also carry the next step.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllContentRelease;
struct CommonProficiencyCapRise;
struct CommonQuestPlayerBefore;
struct CommonQuestBattleBlock;
struct CommonDefeatedWave;
struct CommonQuestEndLogData;
struct CommonQuestMissionInfo;
struct CommonQuestRewardInfo;
struct CommonQuestScenarioRewardInfo;
struct CommonQuestShopReleaseCatalog;
struct CommonQuestTagEffects;
struct CommonQuestStartLogData;
struct CommonQuestTavrinProficiencyInfo;
struct CommonUserLevelAndStamina;

struct InputTutorialQuestScenarioStart {
  static constexpr auto Endpoint = "tutorial/quest/scenario/start";
  String MasterQuestId;
  std::uint32_t QuestCategory{};
};
struct OutputTutorialQuestScenarioStart {
  std::uint32_t IsOk{};
  std::uint32_t TutorialStep{};
};

struct InputTutorialQuestScenarioEnd {
  static constexpr auto Endpoint = "tutorial/quest/scenario/end";
  String MasterQuestId;
  std::uint32_t QuestCategory{};
};
struct OutputTutorialQuestScenarioEnd {
  Ref<CommonQuestScenarioRewardInfo> RewardInfo;
  Array<Ref<CommonAllContentRelease>> ContentReleaseListArray;
  Array<Ref<CommonQuestShopReleaseCatalog>> ShopReleaseCatalogListArray;
  String MasterNodeId;
  String MasterQuestId;
  std::uint32_t QuestCategory{};
  std::uint32_t TabEnum{};
  std::uint32_t TutorialStep{};
};

struct InputTutorialQuestBattleStart {
  static constexpr auto Endpoint = "tutorial/quest/battle/start";
  String MasterQuestId;
  std::uint32_t QuestCategory{};
  std::uint32_t PartySetNo{};
  bool IsAutoLap{};
  Ref<CommonQuestStartLogData> LogData;
};
struct OutputTutorialQuestBattleStart {
  Array<Ref<CommonQuestBattleBlock>> BlockListArray;
  Array<Ref<CommonQuestTagEffects>> SpecialEffectTagListArray;
  Ref<CommonQuestMissionInfo> MissionInfo;
  String UniqueId;
  std::uint32_t TutorialStep{};
};

struct InputTutorialQuestBattleEnd {
  static constexpr auto Endpoint = "tutorial/quest/battle/end";
  std::uint32_t Mission1State{};  // this and the next two: an EnumQuestMissionState
  std::uint32_t Mission2State{};
  std::uint32_t Mission3State{};
  Array<String> AliveTavrinListArray;
  Array<Ref<CommonDefeatedWave>> DefeatEnemyListArray;
  Ref<CommonQuestEndLogData> LogData;
};
struct OutputTutorialQuestBattleEnd {
  Ref<CommonQuestRewardInfo> RewardInfo;
  Ref<CommonQuestMissionInfo> MissionInfo;
  String MasterNodeId;
  String MasterQuestId;
  std::uint32_t QuestCategory{};
  std::uint32_t TabEnum{};
  Array<Ref<CommonAllContentRelease>> ContentReleaseListArray;
  bool IsLevelUp{};
  Ref<CommonUserLevelAndStamina> UserParam;
  Ref<CommonQuestPlayerBefore> AddUserParam;  // before the play
  Array<Ref<CommonQuestShopReleaseCatalog>> ShopReleaseCatalogListArray;
  std::uint32_t TutorialStep{};
  Array<String> NewEggIdsArray;  // tavrin ids
  Array<Ref<CommonQuestTavrinProficiencyInfo>> TavrinProficiencyInfoArray;
  Ref<CommonProficiencyCapRise> TavrinProficiencyLimitLevel;
};

}  // namespace velden
