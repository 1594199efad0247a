// Gacha banners, draws and their odds. A `Chance` is a part of 1,000,000.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonGachaOption;
struct CommonGachaBonusFrame;
struct CommonGachaBonusRate;
struct CommonGachaOptionRates;
struct CommonGachaPrizeRate;
struct CommonGachaRarityRates;
struct CommonGachaRateTable;

struct CommonGachaInfo {
  String MasterGachaId;
  std::uint32_t GachaType{};
  std::uint32_t RoundsPlayed{};
  Array<Ref<CommonGachaOption>> OptionsArray;
  std::uint64_t StartDate{};
  std::uint64_t EndDate{};
  bool IsEnabled{};
};

struct CommonGachaOption {
  String GachaOptionId;
  std::uint32_t Price{};
  bool IsDiscount{};
  std::uint32_t PlayedCount{};
  std::uint32_t StepNo{};
  std::uint32_t MaxStepNo{};
  String CommentText;
  std::uint32_t ZuvePoint{};
};

struct CommonGachaDrawnItem {
  String ItemId;
  std::uint32_t ItemType{};
  String ConvertedItemId;
  std::uint32_t ConvertedItemType{};
  std::uint32_t Amount{};
  std::uint32_t ConvertedAmount{};
  std::uint32_t AddedScaleAmount{};
  bool IsNew{};
  std::uint32_t EffectScore{};  // the higher the sum of all results, the grander the draw's staging
};

struct CommonGachaRates {
  String MasterGachaId;
  std::uint32_t GachaType{};
  Array<Ref<CommonGachaOptionRates>> OptionsArray;
};

struct CommonGachaOptionRates {
  String GachaOptionId;
  Array<Ref<CommonGachaRateTable>> DetailsArray;
  Array<Ref<CommonGachaBonusFrame>> BonusArray;
};

struct CommonGachaRateTable {
  String TableId;
  String TableName;
  std::uint32_t DrawCount{};
  Array<Ref<CommonGachaRarityRates>> RarityDetailsArray;
};

struct CommonGachaRarityRates {
  std::uint32_t RarityId{};
  std::uint32_t Chance{};
  bool IsPickup{};
  Array<Ref<CommonGachaPrizeRate>> PrizeDetailsArray;
};

struct CommonGachaPrizeRate {
  String ItemId;
  std::uint32_t ItemType{};
  std::uint32_t Chance{};
  bool IsPickup{};
  bool IsOwned{};
};

struct CommonGachaBonusFrame {
  std::uint32_t FrameNumber{};  // from 1
  Array<Ref<CommonGachaBonusRate>> ItemsArray;
};

struct CommonGachaBonusRate {
  String ItemId;
  std::uint32_t ItemType{};
  std::uint32_t Amount{};
  std::uint32_t Chance{};
};

}  // namespace velden
