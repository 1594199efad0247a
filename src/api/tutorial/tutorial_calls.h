// The records of the calls that report the player's way through the tutorial.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct InputTutorialStep {
  static constexpr auto Endpoint = "tutorial/step";
  std::uint32_t TutorialStep{};  // the finished one
};
struct OutputTutorialStep {
  std::uint32_t TutorialStep{};  // the next
};

struct InputTutorialForcedOperation {
  static constexpr auto Endpoint = "tutorial/forced_operation";
  std::uint32_t ForcedOperationId{};  // EnumTutorialForcedOperation
};
struct OutputTutorialForcedOperation {
  Array<std::uint32_t> CompletedOperationsArray;
};

// For developers; the client does not send the following.
struct InputTutorialDebugStep {
  static constexpr auto Endpoint = "tutorial/debug/step";
  std::uint32_t TutorialStep{};
};
struct OutputTutorialDebugStep {};

struct InputTutorialDebugComplete {
  static constexpr auto Endpoint = "tutorial/debug/complete";
};
struct OutputTutorialDebugComplete {
  std::uint32_t TutorialStep{};
};

struct InputTutorialDebugForcedOperation {
  static constexpr auto Endpoint = "tutorial/debug/forced_operation";
  std::uint32_t ForcedOperationId{};
  bool IsComplete{};
};
struct OutputTutorialDebugForcedOperation {
  Array<std::uint32_t> CompletedOperationsArray;
};

struct InputCycleDebugMonthly {
  static constexpr auto Endpoint = "cycle/debug/monthly";
  std::uint32_t ResetDay{};
  std::uint32_t FirstTime{};
  std::uint32_t SecondTime{};
};
struct OutputCycleDebugMonthly {
  bool IsDifferent{};  // the times lie in different periods
};

struct InputCycleDebugSpan {
  static constexpr auto Endpoint = "cycle/debug/span";
  String Id;
  std::uint32_t FirstTime{};
  std::uint32_t SecondTime{};
};
struct OutputCycleDebugSpan {
  bool IsDifferent{};
};

}  // namespace velden
