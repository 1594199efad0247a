// Older records of the gacha. No call carries them.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllSchedule;
struct OldCommonGachaBonusItem;
struct OldCommonGachaCostDetail;
struct OldCommonGachaDetail;
struct OldCommonGachaDiscountInfo;
struct OldCommonGachaGradeProbability;
struct OldCommonGachaInfo;
struct OldCommonGachaPaymentInfo;
struct OldCommonGachaPlayLimitDetail;
struct OldCommonGachaPrize;
struct OldCommonGachaPrizeProbability;
struct OldCommonGachaSavedata;
struct OldCommonGachaSpecialAdditionalItem;
struct OldCommonGachaStepBonusItem;
struct OldCommonGachaStepDetail;

struct OldCommonItemRecord {
  std::uint32_t ItemType{};
  std::uint32_t ItemId{};
  std::uint32_t Amount{};
};

struct OldCommonGachaGroup {
  std::uint32_t GroupId{};
  String BannerUrl;
  String Name;
  std::uint32_t SortNo{};
  Array<Ref<OldCommonGachaDetail>> DetailListArray;
  Array<Ref<OldCommonGachaInfo>> GachaListArray;
};

struct OldCommonGachaDetail {
  String Message;
  String ImageUrl;
  std::uint32_t ItemType{};
  std::uint32_t ItemId{};
};

struct OldCommonGachaInfo {
  std::uint32_t GachaId{};
  std::uint32_t GroupId{};
  std::uint32_t ScheduleId{};
  std::uint32_t GachaType{};
  std::uint32_t DrawCount{};
  Ref<OldCommonGachaPaymentInfo> BaseCost;
  String FixedGradeExplain;
  Array<Ref<OldCommonGachaStepBonusItem>> StepBonusItemListArray;
  Array<Ref<OldCommonGachaSpecialAdditionalItem>> SpecialAdditionalItemListArray;
  Ref<CommonAllSchedule> PublishDate;
  Array<Ref<OldCommonItemRecord>> GachaBonusListArray;
};

struct OldCommonGachaPaymentInfo {
  std::uint32_t PayType{};
  std::uint32_t Price{};
};

struct OldCommonGachaStepBonusItem {
  std::uint32_t StepNo{};
  Ref<OldCommonItemRecord> BonusItem;
};

struct OldCommonGachaSpecialAdditionalItem {
  Ref<OldCommonItemRecord> Target;
  Ref<OldCommonItemRecord> BonusItem;
};

struct OldCommonGachaUserInfo {
  std::uint32_t GachaId{};
  std::uint32_t ScheduleId{};
  Ref<OldCommonGachaCostDetail> CostDetail;
  Array<Ref<OldCommonGachaPlayLimitDetail>> PlayLimitArray;
  Array<Ref<OldCommonGachaStepDetail>> NextStepDetailArray;
  Array<Ref<OldCommonGachaSavedata>> SavedataArray;
};

struct OldCommonGachaCostDetail {
  Ref<OldCommonGachaPaymentInfo> BaseCost;
  Array<Ref<OldCommonGachaPaymentInfo>> StepCostArray;
  Array<Ref<OldCommonGachaDiscountInfo>> DiscountedCostArray;
  Ref<OldCommonGachaPaymentInfo> FinallyCost;
};

struct OldCommonGachaDiscountInfo {
  Ref<OldCommonGachaPaymentInfo> PaymentInfo;
  std::uint32_t DiscountChances{};
};

struct OldCommonGachaPlayLimitDetail {
  std::uint32_t Chances{};
  std::uint64_t RecoveryDatetime{};
  std::uint32_t IsHiddenWhenLimited{};
};

struct OldCommonGachaStepDetail {
  std::uint32_t StepNo{};
  String StepName;
  String OverwriteParamExplain;
  Array<Ref<OldCommonItemRecord>> StepBonusItemListArray;
};

struct OldCommonGachaSavedata {
  std::uint32_t ScheduleId{};
  Array<Ref<OldCommonGachaPrize>> ResultListArray;
  Array<Ref<OldCommonGachaBonusItem>> AdditionalListArray;
};

struct OldCommonGachaPrize {
  std::uint32_t PrizeId{};
  std::uint32_t GradeId{};
  Ref<OldCommonItemRecord> Prize;
  bool IsFirst{};
};

struct OldCommonGachaBonusItem {
  std::uint32_t BonusType{};
  std::uint32_t Param1{};
  std::uint32_t Param2{};
  Ref<OldCommonItemRecord> Item;
  bool IsFirst{};
};

struct OldCommonGachaTableDetail {
  std::uint32_t StepNo{};
  Array<std::uint32_t> LotNoListArray;
  Array<Ref<OldCommonGachaGradeProbability>> GradeListArray;
  Array<Ref<OldCommonGachaPrizeProbability>> PrizeListArray;
};

struct OldCommonGachaGradeProbability {
  std::uint32_t GradeId{};
  std::uint32_t ProbabilityPp10m{};
};

struct OldCommonGachaPrizeProbability {
  std::uint32_t GradeId{};
  Ref<OldCommonItemRecord> PrizeItem;
  std::uint32_t ProbabilityPp10m{};
};

}  // namespace velden
