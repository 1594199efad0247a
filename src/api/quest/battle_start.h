// What the server says about a quest battle that begins, or that waits to be resumed.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonQuestBattleBlock;
struct CommonQuestMissionInfo;
struct CommonQuestEventEffect;
struct CommonQuestTagEffects;
struct CommonQuestStartLogData;

struct InputQuestBattleStart {
  static constexpr auto Endpoint = "quest/battle/start";
  String MasterQuestId;
  std::uint32_t QuestCategory{};
  std::uint32_t PartySetNo{};
  bool IsAutoLap{};
  Ref<CommonQuestStartLogData> LogData;
};
struct OutputQuestBattleStart {
  Array<Ref<CommonQuestBattleBlock>> BlockListArray;
  Array<Ref<CommonQuestTagEffects>> SpecialEffectTagListArray;
  Ref<CommonQuestMissionInfo> MissionInfo;
  String UniqueId;
};

struct CommonQuestBattleBlock {  // a wave of enemies
  String MasterBattleBlockId;
  std::uint32_t ParamRate{};  // per 10,000, like HpRate
  std::uint32_t HpRate{};
  std::uint32_t ClearCondition{};
  String MasterBattleBackgroundId;
  String OverwriteBgm;
  String MasterBattleEnemyPartyId;
  std::uint32_t BlockType{};
};

struct CommonQuestTagEffects {  // an event's effects on one place of the party
  std::uint32_t TagOrder{};
  Array<Ref<CommonQuestEventEffect>> EffectListArray;
};
struct CommonQuestEventEffect {
  std::uint32_t TargetCategory{};  // EnumEventTargetTypeRiderOrTavrin: who brings the effect
  String TargetId;
  std::uint32_t EffectType{};
  String EffectId;
  std::uint32_t Value{};
  std::uint64_t Start{};  // Unix seconds, like End
  std::uint64_t End{};
};

struct CommonQuestMissionInfo {  // each an EnumQuestMissionState
  std::uint32_t Mission1State{};
  std::uint32_t Mission2State{};
  std::uint32_t Mission3State{};
  std::uint32_t CompleteState{};
};

}  // namespace velden
