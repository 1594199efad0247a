// The records of the calls of observation teams, with the servers' developer call.
#pragma once
#include "basics/id.h"
#include "engine/values/containers.h"
#include "engine/values/enums.h"

namespace velden {

struct CommonAllItem;

VELDEN_ENUM(EnumObservationState, NONE, NOT_OPEN, NOT_STARTED, STARTED, HAS_RETURNED, MAX)

VELDEN_ENUM(EnumObservationPartyOrder, ONE = 1, TWO, THREE)

struct CommonObservationTag {
  String MasterRiderId;  // this and the next: NoId in an empty slot
  String MasterTavrinId;
};

struct CommonObservationTeam {
  String MasterObservationId;
  Array<Ref<CommonObservationTag>> PartyArray;
  std::uint64_t EndAt{};
  std::uint32_t State{};  // EnumObservationState
};

struct InputObservationList {
  static constexpr auto Endpoint = "observation/list";
};
struct OutputObservationList {
  Array<Ref<CommonObservationTeam>> ObservationListArray;
};

struct InputObservationStart {
  static constexpr auto Endpoint = "observation/start";
  String MasterObservationId;
  std::uint32_t TicketsToSpend{};
};
struct OutputObservationStart {
  std::uint64_t EndAt{};  // before SecondsSaved is taken off
  std::uint32_t SecondsSaved{};
  std::uint32_t SpentTickets{};
};

struct InputObservationShortcut {
  static constexpr auto Endpoint = "observation/shortcut";
  String MasterObservationId;
  std::uint32_t TicketsToSpend{};
};
struct OutputObservationShortcut {
  std::uint64_t EndAt{};  // before SecondsSaved is taken off
  std::uint32_t SecondsSaved{};
  std::uint32_t SpentTickets{};
};

struct InputObservationEnd {
  static constexpr auto Endpoint = "observation/end";
  String MasterObservationId;
};
struct OutputObservationEnd {
  Array<Ref<CommonAllItem>> RewardItemsArray;
};

struct InputObservationRetire {
  static constexpr auto Endpoint = "observation/retire";
  String MasterObservationId;
};
struct OutputObservationRetire {};

struct CommonObservationSlot {
  Ref<CommonObservationTag> Tag;
  std::uint32_t Order{};  // EnumObservationPartyOrder
};

struct InputObservationSetParty {
  static constexpr auto Endpoint = "observation/set_party";
  String MasterObservationId;
  Array<Ref<CommonObservationSlot>> PartyArray;
};
struct OutputObservationSetParty {};

struct CommonObservationDeparture {
  String MasterObservationId;
  std::uint64_t EndAt{};
};

struct InputObservationAllStart {
  static constexpr auto Endpoint = "observation/all_start";
  Array<String> MasterObservationIdListArray;
};
struct OutputObservationAllStart {
  Array<Ref<CommonObservationDeparture>> EndAtListArray;
};

struct InputObservationAllEnd {
  static constexpr auto Endpoint = "observation/all_end";
  Array<String> MasterObservationIdListArray;
};
struct OutputObservationAllEnd {
  Array<Ref<CommonAllItem>> RewardItemsArray;
};

struct CommonObservationDebugRandomDrop {
  std::uint32_t ItemType{};
  String RewardName;
  std::uint32_t Amount{};
  std::uint32_t DropCount{};
  std::uint32_t RewardProbability{};
};

struct InputObservationDebugRandomRewardResult {
  static constexpr auto Endpoint = "observation/debug/random_reward_result";
  String MasterObservationId;
  Array<Ref<CommonObservationTag>> PartyArray;
  std::uint32_t ClearCount{};
};
struct OutputObservationDebugRandomRewardResult {
  Array<Ref<CommonObservationDebugRandomDrop>> RewardInfoArray;
};

}  // namespace velden
