// The player's missions.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllItem;
struct CommonGameMissionZuvePointRecord;

struct CommonGameMissionRecord {
  String Id;
  std::uint32_t ValueNow{};
  std::uint32_t ValueMax{};
  bool IsClear{};
  bool IsReceived{};
  bool IsHidden{};
  Array<Ref<CommonAllItem>> RewardListArray;
};

struct CommonGameMissionTerm {
  String Id;
  std::uint64_t Start{};
  std::uint64_t End{};
  std::uint32_t ButtonPriority{};
  Array<Ref<CommonGameMissionRecord>> GameMissionListArray;
};

struct CommonGameMissionReward {
  std::uint32_t ItemType{};
  String ItemId;
  std::uint32_t Amount{};
  std::uint32_t AddedAmount{};  // the rest had no room, and went to the present box
};

struct CommonGameMissionZuveGroup {
  String Id;
  std::uint64_t Start{};
  std::uint64_t End{};
  Array<Ref<CommonGameMissionZuvePointRecord>> GameMissionListArray;
};

struct CommonGameMissionZuvePointRecord {
  String Id;
  std::uint32_t ValueNow{};
  std::uint32_t ValueMax{};
  bool IsClear{};
  bool IsReceived{};
  std::uint32_t RewardValue{};
};

struct CommonGameMissionSerialRecord {
  String Id;
  String DisplayName;
  std::uint32_t ValueNow{};
  std::uint32_t ValueMax{};
  bool IsClear{};
  bool IsFinished{};
  String Code;
  String TrackingCode;
};

struct CommonGameMissionTrophy {
  std::uint32_t Bronze{};
  std::uint32_t Silver{};
  std::uint32_t Gold{};
  std::uint32_t Diamond{};
};

}  // namespace velden
