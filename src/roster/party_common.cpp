#include "roster/party_common.h"

#include "frame/helpers/utility.h"
#include "master/highest.h"
#include "master/riders/rider_trust.h"
#include "master/riders/riders.h"
#include "master/system/constants.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "master/tavrins/tavrins.h"

namespace velden {

String PartyCommon::GetRiderTrustCategoryId(const String& riderCategoryId) {
  auto category = MasterRiderCategory::Instance().Get(riderCategoryId);
  bool isShared = category && Utility::CheckExistIDValue(category->TrustReferenceCategory);
  return isShared ? category->TrustReferenceCategory : riderCategoryId;
}

std::uint32_t PartyCommon::GetRiderTrustMaxLevel(const String& riderCategoryId) {
  auto category = MasterRiderCategory::Instance().Get(GetRiderTrustCategoryId(riderCategoryId));
  if (!category) return 0;
  if (Utility::GetServerTimeNow() < category->TrustLimitReleaseDate) {
    auto limit = MasterConfig::Instance().Get(static_cast<std::uint32_t>(EnumConfig::TRUST_LEVEL_1ST_LIMIT));
    return limit ? limit->Value : 0;
  }
  return HighestOf<MasterRiderTrust>(category->TrustId, &MasterRiderTrustRecord::TrustLevel);
}

String PartyCommon::GetTavrinProficiencyCategoryId(const String& tavrinCategoryId) {
  if (!Utility::CheckExistIDValue(tavrinCategoryId)) return tavrinCategoryId;
  auto category = MasterTavrinCategory::Instance().Get(tavrinCategoryId);
  bool isShared = category && Utility::CheckExistIDValue(category->ProficiencyReferenceCategory);
  return isShared ? category->ProficiencyReferenceCategory : tavrinCategoryId;
}

std::uint32_t PartyCommon::CalcTavrinProficiencyLevel(const String& tavrinCategoryId, std::uint32_t exp) {
  auto category = MasterTavrinCategory::Instance().Get(GetTavrinProficiencyCategoryId(tavrinCategoryId));
  auto& table = MasterTavrinProficiencyExp::Instance();
  if (!category || !table.ContainsKey(category->MasterTavrinProficiencyExpId)) return 0;
  auto levels = table.FindAll(category->MasterTavrinProficiencyExpId, [](auto&) { return true; });
  levels.Sort([](auto& a, auto& b) { return a->Level < b->Level; });
  std::uint64_t needed = 0;
  for (auto& row : levels)
    if (needed += row->Exp; needed > exp) return row->Level - 1;
  return levels[levels.Count() - 1]->Level;
}

bool PartyCommon::CheckTavrinTransferFree(const String& tavrinCategoryId, std::uint32_t proficiencyLevel) {
  auto category = MasterTavrinCategory::Instance().Get(GetTavrinProficiencyCategoryId(tavrinCategoryId));
  return category && proficiencyLevel >= category->TransplantFreeLevel;
}

}  // namespace velden
