#include "state/roster/growth_rules.h"

#include "api/box/tavrins.h"
#include "basics/id.h"
#include "master/enums/items.h"
#include "master/highest.h"
#include "master/riders/rider_items.h"
#include "master/riders/rider_trust.h"
#include "master/riders/riders.h"
#include "master/system/constants.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "master/tavrins/tavrins.h"
#include "state/belongings.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/table_lookups.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

bool ReachesNextPotential(const RiderInfo& rider, std::uint32_t commonScales) {
  auto& steps = MasterRiderPotentialTable::Instance();
  if (rider.PotentialLevel >= Highest(steps.Records(), &MasterRiderPotentialTableRecord::Level)) return false;
  auto next = steps.Get(rider.PotentialLevel + 1);
  std::uint64_t ownScales = Stock::GetItemAmount(EnumItemType::RIDER_SCALE, rider.Rider);
  return next && ownScales + commonScales >= next->ScaleAmount;
}

Ref<MasterRiderCategoryRecord> TrustCategoryOf(const String& riderCategoryId) {
  return RowOf<MasterRiderCategory>(GrowthRules::TrustCategoryIdOf(riderCategoryId));
}

Ref<MasterTavrinCategoryRecord> ProficiencyCategoryOf(const String& tavrinCategoryId) {
  return RowOf<MasterTavrinCategory>(UnitStats::GetTavrinProficiencyCategoryId(tavrinCategoryId));
}

std::vector<const MasterTavrinProficiencyExpRecord*> ProficiencyLevelsOf(const String& tavrinCategoryId) {
  auto category = ProficiencyCategoryOf(tavrinCategoryId);
  if (!category) return {};
  return GroupOrderedBy<MasterTavrinProficiencyExp>(category->MasterTavrinProficiencyExpId,
                                                    &MasterTavrinProficiencyExpRecord::Level);
}

}  // namespace

bool GrowthRules::CanRaisePotentialWithOwn(const Ref<RiderInfo>& info) { return ReachesNextPotential(*info, 0); }

bool GrowthRules::CanRaisePotential(const Ref<RiderInfo>& info) {
  auto scale = MasterRiderCommonScale::Instance().FirstWhere([&](auto& row) { return row.Rarity == info->Rarity; });
  return scale && ReachesNextPotential(*info, Stock::GetItemAmount(EnumItemType::RIDER_COMMON_SCALE, scale->Id));
}

std::uint32_t GrowthRules::GetRiderPotentialLevel(const String& riderId) {
  auto rider = Owned::Rider(riderId);
  return rider ? rider->PotentialLevel : 0;
}

String GrowthRules::TrustCategoryIdOf(const String& riderCategoryId) {
  auto category = RowOf<MasterRiderCategory>(riderCategoryId);
  bool isShared = category && IsId(category->TrustReferenceCategory);
  return isShared ? category->TrustReferenceCategory : riderCategoryId;
}

std::uint32_t GrowthRules::TrustCap(const String& riderCategoryId) {
  auto category = TrustCategoryOf(riderCategoryId);
  if (!category) return 0;
  if (Utility::GetServerTimeNow() < category->TrustLimitReleaseDate)
    return ConstantOf(EnumConfig::TRUST_LEVEL_1ST_LIMIT);
  return HighestOf<MasterRiderTrust>(category->TrustId, &MasterRiderTrustRecord::TrustLevel);
}

bool GrowthRules::IsTrustLimitReleased(const String& riderCategoryId) {
  auto category = TrustCategoryOf(riderCategoryId);
  return category && Utility::GetServerTimeNow() >= category->TrustLimitReleaseDate;
}

std::uint32_t GrowthRules::GetTavrinProficiencyLevel(const String& tavrinCategoryId) {
  auto proficiency = Owned::Proficiency(UnitStats::GetTavrinProficiencyCategoryId(tavrinCategoryId));
  return proficiency ? proficiency->Level : 0;
}

std::uint32_t GrowthRules::CalcTavrinProficiencyLevel(const String& tavrinCategoryId, std::uint32_t exp) {
  auto levels = ProficiencyLevelsOf(tavrinCategoryId);
  std::uint32_t needed = 0;
  for (auto* row : levels) {
    needed += row->Exp;
    if (needed > exp) return row->Level - 1;
  }
  return levels.empty() ? 0 : levels.back()->Level;
}

std::uint32_t GrowthRules::ExpForProficiency(const String& tavrinCategoryId, std::uint32_t level) {
  std::uint32_t needed = 0;
  for (auto* row : ProficiencyLevelsOf(tavrinCategoryId))
    if (row->Level <= level) needed += row->Exp;
  return needed;
}

bool GrowthRules::IsTransferFreeAt(const String& tavrinCategoryId, std::uint32_t proficiencyLevel) {
  auto category = ProficiencyCategoryOf(tavrinCategoryId);
  return category && proficiencyLevel >= category->TransplantFreeLevel;
}

std::uint32_t GrowthRules::LastCommonProficiencyCap() {
  return Highest(MasterTavrinProficiencyLimitReleaseCondition::Instance().Records(),
                 &MasterTavrinProficiencyLimitReleaseConditionRecord::LimitLevel);
}

std::uint32_t GrowthRules::ProficiencyCapOf(const String& tavrinCategoryId) {
  String category = UnitStats::GetTavrinProficiencyCategoryId(tavrinCategoryId);
  if (IsId(category)) {
    auto proficiency = Owned::Proficiency(category);
    return proficiency ? proficiency->LimitLevel : 0;
  }
  auto& all = VeldenManager::state->roster->tavrinProficiencyList;
  return all.Count() ? std::min(all[0]->LimitLevel, LastCommonProficiencyCap()) : 0;
}

std::uint32_t GrowthRules::ProficiencyCapBefore(const String& tavrinCategoryId) {
  std::uint32_t before = VeldenManager::state->roster->tavrinProficiencyReleaseLimitLevel->BeforeLimitLevel;
  return before && before < LastCommonProficiencyCap() ? before : ProficiencyCapOf(tavrinCategoryId);
}

std::uint32_t GrowthRules::HighestProficiencyCap(const String& tavrinCategoryId) {
  auto category = ProficiencyCategoryOf(tavrinCategoryId);
  std::uint32_t cap = 0;
  if (category && IsId(category->MasterTavrinProficiencyLimitBreakId))
    cap = HighestOf<MasterTavrinProficiencyLimitBreak>(category->MasterTavrinProficiencyLimitBreakId,
                                                       &MasterTavrinProficiencyLimitBreakRecord::MaxLv);
  return cap ? cap : LastCommonProficiencyCap();
}

}  // namespace velden
