#include "basics/id.h"
#include "master/enums/items.h"
#include "master/riders/rider_growth.h"
#include "master/riders/riders.h"
#include "master/rows_or_none.h"
#include "state/holdings.h"
#include "state/roster/growth_rules.h"
#include "state/roster/roster.h"
#include "state/roster/true_limit_break_stages.h"

namespace velden {
namespace {

bool HoldsItem(std::uint32_t type, const String& id, std::uint32_t amount) {
  if (type == 0 || !IsId(id)) return true;
  return Holdings::GetItemAmount(static_cast<EnumItemType>(type), id) >= amount;
}

template <class Step>
bool CanPayStep(const Step& step, const String& riderId, EnumItemType gem, std::uint32_t gemAmount) {
  return Holdings::GetItemAmount(gem, riderId) >= gemAmount && HoldsItem(step.ItemType1, step.ItemId1, step.Amount1) &&
         HoldsItem(step.ItemType2, step.ItemId2, step.Amount2);
}

bool CanPayNormalStep(const String& riderId, std::uint32_t cap) {
  auto rider = RowOf<MasterRider>(riderId);
  auto step = rider ? MasterRiderLimitBreak::Instance().Get(rider->MasterRiderLimitBreakId, cap) : nullptr;
  return step && CanPayStep(*step, riderId, EnumItemType::RIDER_GEM, step->GemAmount);
}

bool CanPayTrueStep(const String& riderId, std::uint32_t cap) {
  auto info = MasterRiderTrueLimitBreakInfo::Instance().Find(riderId);
  if (!info) return false;
  auto step = MasterRiderTrueLimitBreakAfterTable::Instance().Get(info->MasterRiderTrueLimitBreakAfterTableId, cap);
  if (!step) return false;
  if (step->PhantomGemAmount)
    return CanPayStep(*step, riderId, EnumItemType::RIDER_PHANTOM_GEM, step->PhantomGemAmount);
  if (step->SecretGemAmount) return CanPayStep(*step, riderId, EnumItemType::RIDER_SECRET_GEM, step->SecretGemAmount);
  return CanPayStep(*step, riderId, EnumItemType::RIDER_TRUE_GEM, step->GemAmount);
}

}  // namespace

std::uint32_t GrowthRules::NormalRiderCeiling(const String& riderId) {
  auto rider = RowOf<MasterRider>(riderId);
  if (!rider) return 0;
  return HighestOf<MasterRiderLimitBreak>(rider->MasterRiderLimitBreakId, &MasterRiderLimitBreakRecord::MaxLv);
}

std::uint32_t GrowthRules::RiderCeiling(const Ref<RiderInfo>& riderInfo) {
  auto stages = TrueLimitBreakStages::OfRider(riderInfo->Rider);
  if (stages.HasFirst() && riderInfo->TrueBreakCount > 0) {
    auto& conditions = MasterRiderTrueLimitBreakCondition::Instance();
    auto done = stages.HasUpper() ? conditions.Get(stages.upper, riderInfo->TrueBreakCount) : nullptr;
    if (!done) done = conditions.Get(stages.first, riderInfo->TrueBreakCount);
    if (done) return done->LimitLv;
  }
  return NormalRiderCeiling(riderInfo->Rider);
}

std::uint32_t GrowthRules::HighestRiderCeiling(const String& riderId) {
  return TrueLimitBreakStages::OfRider(riderId).HighestCap<MasterRiderTrueLimitBreakCondition>(
      NormalRiderCeiling(riderId));
}

bool GrowthRules::HasRiderTrueBreaks(const String& riderId) {
  return TrueLimitBreakStages::OfRider(riderId).HasFirst();
}
bool GrowthRules::HasRiderUpperBreaks(const String& riderId) {
  return TrueLimitBreakStages::OfRider(riderId).HasUpper();
}

bool GrowthRules::CanRiderLimitBreak(const Ref<RiderInfo>& info) {
  if (info->MaxLevel >= RiderCeiling(info)) return false;
  std::uint32_t nextCap = info->MaxLevel + 1;
  return nextCap > NormalRiderCeiling(info->Rider) ? CanPayTrueStep(info->Rider, nextCap)
                                                   : CanPayNormalStep(info->Rider, nextCap);
}

}  // namespace velden
