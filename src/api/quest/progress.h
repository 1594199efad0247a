// The player's last quest battle, as the server remembers it.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/enums.h"

namespace velden {

struct CommonQuestBattleBlock;
struct CommonQuestMissionInfo;
struct CommonQuestTagEffects;

VELDEN_ENUM(EnumQuestProgressState, NONE, IN_PROGRESS, IN_RESULT, MAX)

struct InputQuestProgress {
  static constexpr auto Endpoint = "quest/progress";
  static constexpr bool HasNoBody = true;
};
struct OutputQuestProgress {
  std::uint32_t QuestState{};  // an EnumQuestProgressState; if no battle is pending, the other fields are empty
  String MasterQuestId;
  std::uint32_t QuestCategory{};
  Array<Ref<CommonQuestBattleBlock>> BlockListArray;
  Array<Ref<CommonQuestTagEffects>> SpecialEffectTagListArray;
  Ref<CommonQuestMissionInfo> MissionInfo;
  String UniqueId;  // identifies this run of the battle
};

}  // namespace velden
