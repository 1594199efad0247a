// The records of the calls that list banners and draw.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonBoxReceivedItem;
struct CommonBoxRider;
struct CommonGachaDrawnItem;
struct CommonGachaInfo;
struct CommonGachaRates;
struct CommonResourceItems;

struct InputGachaList {
  static constexpr auto Endpoint = "gacha/list";
};
struct OutputGachaList {
  Array<Ref<CommonGachaInfo>> ResultArray;
};

struct InputTutorialGachaList {
  static constexpr auto Endpoint = "tutorial/gacha/list";
};
struct OutputTutorialGachaList {
  Array<Ref<CommonGachaInfo>> ResultArray;
};

struct InputGachaProbDetail {
  static constexpr auto Endpoint = "gacha/prob_detail";
  String MasterGachaId;
};
struct OutputGachaProbDetail {
  Array<Ref<CommonGachaRates>> ResultArray;
};

struct InputGachaExecute {
  static constexpr auto Endpoint = "gacha/execute";
  String MasterGachaId;
  String GachaOptionId;
};
struct OutputGachaExecute {
  Array<Ref<CommonGachaDrawnItem>> ResultArray;
  Array<Ref<CommonBoxReceivedItem>> BonusArray;
  std::uint32_t MaxTotalCombatPower{};
  std::uint32_t TotalCombatPower{};
  std::uint32_t TotalCombatPowerBefore{};
  Array<Ref<CommonBoxRider>> UpdateRidersArray;
  Ref<CommonResourceItems> UpdateItems;  // everything that the player holds of each type that changed
  Ref<CommonGachaInfo> GachaInfo;
  std::uint32_t ZuvePointBonusRate{};
};

struct InputTutorialGachaExecute {
  static constexpr auto Endpoint = "tutorial/gacha/execute";
  String MasterGachaId;
  String GachaOptionId;
  std::uint32_t TutorialStep{};
};
struct OutputTutorialGachaExecute {
  Array<Ref<CommonGachaDrawnItem>> ResultArray;
  Array<Ref<CommonBoxReceivedItem>> BonusArray;
  std::uint32_t TutorialStep{};
  std::uint32_t MaxTotalCombatPower{};
  std::uint32_t TotalCombatPower{};
  std::uint32_t TotalCombatPowerBefore{};
};

struct InputGachaRetryExecute {
  static constexpr auto Endpoint = "gacha/retry/execute";
  String MasterGachaId;
  String GachaOptionId;
  std::uint32_t TutorialStep{};
};
struct OutputGachaRetryExecute {
  Array<Ref<CommonGachaDrawnItem>> ResultArray;
  Array<Ref<CommonBoxReceivedItem>> BonusArray;
  std::uint32_t TutorialStep{};
};

struct InputGachaRetryDecide {
  static constexpr auto Endpoint = "gacha/retry/decide";
  String MasterGachaId;
  String GachaOptionId;
};
struct OutputGachaRetryDecide {
  Array<Ref<CommonGachaDrawnItem>> ResultArray;
  Array<Ref<CommonBoxReceivedItem>> BonusArray;
};

struct InputTutorialGachaRetryDecide {
  static constexpr auto Endpoint = "tutorial/gacha/retry/decide";
  String MasterGachaId;
  String GachaOptionId;
  std::uint32_t TutorialStep{};
};
struct OutputTutorialGachaRetryDecide {
  Array<Ref<CommonGachaDrawnItem>> ResultArray;
  Array<Ref<CommonBoxReceivedItem>> BonusArray;
  std::uint32_t TutorialStep{};
};

struct InputTutorialGachaRetryResult {
  static constexpr auto Endpoint = "tutorial/gacha/retry/result";
};
struct OutputTutorialGachaRetryResult {
  Array<Ref<CommonGachaDrawnItem>> ResultArray;
  Array<Ref<CommonBoxReceivedItem>> BonusArray;
  String MasterGachaId;
};

// The client does not send the following.
struct InputGachaProb {
  static constexpr auto Endpoint = "gacha/prob";
};
struct OutputGachaProb {
  Array<Ref<CommonGachaRates>> ResultArray;
};

struct CommonGachaDebugLotResult {
  String ItemType;
  String ItemId;
  std::uint32_t Amount{};
  std::uint32_t PickCount{};
};
struct CommonGachaDebugInfo {
  String MasterGachaId;
  std::uint32_t GachaType{};
  String GachaOptionId;
  std::uint32_t TryCount{};
  Array<Ref<CommonGachaDebugLotResult>> PrizeResultsArray;
  Array<Ref<CommonGachaDebugLotResult>> PrizeResultsTable1Array;
  Array<Ref<CommonGachaDebugLotResult>> PrizeResultsTable2Array;
  Array<Ref<CommonGachaDebugLotResult>> BonusResultsArray;
};

struct InputGachaDebugGacha {
  static constexpr auto Endpoint = "gacha/debug/gacha";
  std::uint32_t Count{};
};
struct OutputGachaDebugGacha {
  Array<Ref<CommonGachaDebugInfo>> ResultArray;
};

struct InputGachaDebugReset {
  static constexpr auto Endpoint = "gacha/debug/reset";
  std::uint32_t ClearTutorialGacha{};
};
struct OutputGachaDebugReset {};

struct InputGachaDebugSelect {
  static constexpr auto Endpoint = "gacha/debug/select";
  std::uint32_t Count{};
  String MasterGachaId;
};
struct OutputGachaDebugSelect {
  Array<Ref<CommonGachaDebugInfo>> ResultArray;
};

}  // namespace velden
