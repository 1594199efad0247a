#include "roster/party_common.h"

#include "frame/utility.h"
#include "master/riders/rider_trust.h"
#include "master/riders/riders.h"
#include "master/system/constants.h"

namespace velden {

String PartyCommon::GetRiderTrustCategoryId(const String& riderCategoryId) {
  auto category = MasterRiderCategory::Instance().Get(riderCategoryId);
  if (!category) return riderCategoryId;
  return Utility::CheckExistIDValue(category->TrustReferenceCategory) ? category->TrustReferenceCategory : category->Id;
}

std::uint32_t PartyCommon::GetRiderTrustMaxLevel(const String& riderCategoryId) {
  auto category = MasterRiderCategory::Instance().Get(GetRiderTrustCategoryId(riderCategoryId));
  if (!category) return 0;
  if (Utility::GetServerTimeNow() < category->TrustLimitReleaseDate) {
    auto limit = MasterConfig::Instance().Get(static_cast<std::uint32_t>(EnumConfig::TRUST_LEVEL_1ST_LIMIT));
    return limit ? limit->Value : 0;
  }
  std::uint32_t highest = 0;
  if (MasterRiderTrust::Instance().ContainsKey(category->TrustId))
    for (auto& row : MasterRiderTrust::Instance().GetList(category->TrustId))
      highest = std::max(highest, row.TrustLevel);
  return highest;
}

}  // namespace velden
