// Receiving missions: which rows of a list can be received, and what their rewards add to the player's items.
#pragma once
#include "engine/objects/ptr.h"
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

class MissionScreen;
enum class EnumGameMissionType : std::int32_t;
struct CommonGameMissionRecord;
struct CommonGameMissionReward;

struct MissionEntry {
  Ref<CommonGameMissionRecord> Mission;
  EnumGameMissionType Type{};
  Ptr<MissionScreen> Owner;
};

struct GameMissionCommon {
  static Array<String> ReceivableIds(const List<Ref<MissionEntry>>& rows);

  using MissionRewards = Array<Ref<CommonGameMissionReward>>;
  static void AddToHeld(const MissionRewards& rewards);   // only items that are held as an amount
  static bool HaveAllFit(const MissionRewards& rewards);  // false: the rest has gone to the present box
};

}  // namespace velden
