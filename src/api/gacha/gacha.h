// Gacha banners, draws and their odds. A `Prob` is a part of 1,000,000.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonGachaParam;
struct CommonGachaProbBonusFrameDetail;
struct CommonGachaProbBonusItemDetail;
struct CommonGachaProbParam;
struct CommonGachaProbPrizeDetail;
struct CommonGachaProbRarityDetail;
struct CommonGachaProbTableDetail;

struct CommonGachaInfo {
  String MasterGachaId;
  std::uint32_t GachaType{};
  std::uint32_t LoopCount{};
  Array<Ref<CommonGachaParam>> ParamsArray;
  std::uint64_t StartDate{};
  std::uint64_t EndDate{};
  bool IsEnable{};
};

struct CommonGachaParam {
  String GachaParamId;
  std::uint32_t Price{};
  bool IsDiscount{};
  std::uint32_t PlayedCount{};
  std::uint32_t StepNo{};
  std::uint32_t MaxStepNo{};
  String CommentText;
  std::uint32_t ZuvePoint{};
};

struct CommonGachaConvertParams {
  String ItemId;
  std::uint32_t ItemType{};
  String ConvertItemId;
  std::uint32_t ConvertItemType{};
  std::uint32_t Amount{};
  std::uint32_t ConvertAmount{};
  std::uint32_t ConvertScaleAmount{};
  bool IsNew{};
  std::uint32_t EffectScore{};
};

struct CommonGachaProb {
  String MasterGachaId;
  std::uint32_t GachaType{};
  Array<Ref<CommonGachaProbParam>> ParamArray;
};

struct CommonGachaProbParam {
  String GachaParamId;
  Array<Ref<CommonGachaProbTableDetail>> DetailsArray;
  Array<Ref<CommonGachaProbBonusFrameDetail>> BonusArray;
};

struct CommonGachaProbTableDetail {
  String TableId;
  String TableName;
  std::uint32_t LotNum{};
  Array<Ref<CommonGachaProbRarityDetail>> RarityDetailsArray;
};

struct CommonGachaProbRarityDetail {
  std::uint32_t RarityId{};
  std::uint32_t Prob{};
  bool IsPickup{};
  Array<Ref<CommonGachaProbPrizeDetail>> PrizeDetailsArray;
};

struct CommonGachaProbPrizeDetail {
  String ItemId;
  std::uint32_t ItemType{};
  std::uint32_t Prob{};
  bool IsPickup{};
  bool IsOwned{};
};

struct CommonGachaProbBonusFrameDetail {
  std::uint32_t FrameIndex{};
  Array<Ref<CommonGachaProbBonusItemDetail>> ItemsArray;
};

struct CommonGachaProbBonusItemDetail {
  String ItemId;
  std::uint32_t ItemType{};
  std::uint32_t Amount{};
  std::uint32_t Prob{};
};

}  // namespace velden
