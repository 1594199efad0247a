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
#include "state/holdings.h"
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
  std::uint64_t ownScales = Holdings::GetItemAmount(EnumItemType::RIDER_SCALE, rider.Rider);
  return next && ownScales + commonScales >= next->ScaleAmount;
}

Ref<MasterRiderCategoryRecord> TrustPersonRow(const String& personId) {
  return RowOf<MasterRiderCategory>(GrowthRules::TrustPersonOf(personId));
}

Ref<MasterTavrinCategoryRecord> ProficiencySpeciesRow(const String& speciesId) {
  return RowOf<MasterTavrinCategory>(UnitStats::ProficiencySpeciesOf(speciesId));
}

std::vector<const MasterTavrinProficiencyExpRecord*> ProficiencyLevelsOf(const String& speciesId) {
  auto species = ProficiencySpeciesRow(speciesId);
  if (!species) return {};
  return GroupOrderedBy<MasterTavrinProficiencyExp>(species->MasterTavrinProficiencyExpId,
                                                    &MasterTavrinProficiencyExpRecord::Level);
}

}  // namespace

bool GrowthRules::CanRaisePotentialWithOwn(const Ref<RiderInfo>& info) { return ReachesNextPotential(*info, 0); }

bool GrowthRules::CanRaisePotential(const Ref<RiderInfo>& info) {
  auto scale = MasterRiderCommonScale::Instance().FirstWhere([&](auto& row) { return row.Rarity == info->Rarity; });
  return scale && ReachesNextPotential(*info, Holdings::GetItemAmount(EnumItemType::RIDER_COMMON_SCALE, scale->Id));
}

std::uint32_t GrowthRules::GetRiderPotentialLevel(const String& riderId) {
  auto rider = Owned::Rider(riderId);
  return rider ? rider->PotentialLevel : 0;
}

String GrowthRules::TrustPersonOf(const String& personId) {
  auto person = RowOf<MasterRiderCategory>(personId);
  bool isShared = person && IsId(person->TrustReferenceCategory);
  return isShared ? person->TrustReferenceCategory : personId;
}

std::uint32_t GrowthRules::TrustCap(const String& personId) {
  auto person = TrustPersonRow(personId);
  if (!person) return 0;
  if (Utility::GetServerTimeNow() < person->TrustLimitReleaseDate) return ConstantOf(EnumConfig::TRUST_LEVEL_1ST_LIMIT);
  return HighestOf<MasterRiderTrust>(person->TrustId, &MasterRiderTrustRecord::TrustLevel);
}

bool GrowthRules::IsTrustLimitReleased(const String& personId) {
  auto person = TrustPersonRow(personId);
  return person && Utility::GetServerTimeNow() >= person->TrustLimitReleaseDate;
}

std::uint32_t GrowthRules::GetTavrinProficiencyLevel(const String& speciesId) {
  auto proficiency = Owned::Proficiency(UnitStats::ProficiencySpeciesOf(speciesId));
  return proficiency ? proficiency->Level : 0;
}

std::uint32_t GrowthRules::ProficiencyLevelFor(const String& speciesId, std::uint32_t exp) {
  auto levels = ProficiencyLevelsOf(speciesId);
  std::uint32_t needed = 0;
  for (auto* row : levels) {
    needed += row->Exp;
    if (needed > exp) return row->Level - 1;
  }
  return levels.empty() ? 0 : levels.back()->Level;
}

std::uint32_t GrowthRules::ExpForProficiency(const String& speciesId, std::uint32_t level) {
  std::uint32_t needed = 0;
  for (auto* row : ProficiencyLevelsOf(speciesId))
    if (row->Level <= level) needed += row->Exp;
  return needed;
}

bool GrowthRules::IsTransferFreeAt(const String& speciesId, std::uint32_t proficiencyLevel) {
  auto species = ProficiencySpeciesRow(speciesId);
  return species && proficiencyLevel >= species->TransplantFreeLevel;
}

std::uint32_t GrowthRules::LastCommonProficiencyCap() {
  return Highest(MasterTavrinProficiencyLimitReleaseCondition::Instance().Records(),
                 &MasterTavrinProficiencyLimitReleaseConditionRecord::LimitLevel);
}

std::uint32_t GrowthRules::ProficiencyCapOf(const String& speciesId) {
  String species = UnitStats::ProficiencySpeciesOf(speciesId);
  if (IsId(species)) {
    auto proficiency = Owned::Proficiency(species);
    return proficiency ? proficiency->LimitLevel : 0;
  }
  auto& all = VeldenManager::state->roster->tavrinProficiencyList;
  return all.Count() ? std::min(all[0]->LimitLevel, LastCommonProficiencyCap()) : 0;
}

std::uint32_t GrowthRules::ProficiencyCapBeforeLastRise(const String& speciesId) {
  std::uint32_t before = VeldenManager::state->roster->lastProficiencyCapRise->BeforeLimitLevel;
  return before && before < LastCommonProficiencyCap() ? before : ProficiencyCapOf(speciesId);
}

std::uint32_t GrowthRules::HighestProficiencyCap(const String& speciesId) {
  auto species = ProficiencySpeciesRow(speciesId);
  std::uint32_t cap = 0;
  if (species && IsId(species->MasterTavrinProficiencyLimitBreakId))
    cap = HighestOf<MasterTavrinProficiencyLimitBreak>(species->MasterTavrinProficiencyLimitBreakId,
                                                       &MasterTavrinProficiencyLimitBreakRecord::MaxLv);
  return cap ? cap : LastCommonProficiencyCap();
}

}  // namespace velden
