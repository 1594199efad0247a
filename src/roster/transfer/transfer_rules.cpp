#include "roster/transfer/transfer_rules.h"

#include "master/enums/items.h"
#include "master/system/constants.h"
#include "state/belongings.h"
#include "state/modes/observation_manager.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/unit_stats.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {
namespace {

bool IsFavoriteTag(const String& riderCategoryId, const String& tavrinId) {
  const VeldenManager::FavoriteTag& favorite = *VeldenManager::state->favoriteTag;
  return favorite.RiderCategoryId == riderCategoryId && favorite.TavrinId == tavrinId;
}

bool IsObservationTag(const String& riderCategoryId, const String& tavrinId) {
  bool isFound = false;
  ObservationManager::ForEachMember([&](int, int, const Ref<ObservationMember>& member) {
    isFound |= member->TavrinInfo && member->RiderInfo->MasterRiderCategoryId == riderCategoryId &&
               member->TavrinInfo->Tavrin == tavrinId;
  });
  return isFound;
}

String WhyNotParted(const String& riderCategoryId, const String& tavrinId) {
  if (IsFavoriteTag(riderCategoryId, tavrinId)) return "ホームタッグ設定中です";
  return IsObservationTag(riderCategoryId, tavrinId) ? "観測隊設定中です" : "";
}

}  // namespace

String TransferRules::TicketId() { return ConstantTextOf(EnumDefine::ITEM_TAVRIN_TRANSPLANT_ID); }

String TransferRules::TicketName() { return ResourceCommon::GetItemName(EnumItemType::CURRENCY, TicketId()); }

std::uint32_t TransferRules::Tickets() { return Stock::GetItemAmount(EnumItemType::CURRENCY, TicketId()); }

bool TransferRules::CostsTicket(const TavrinInfo& tavrin) {
  auto proficiency = Owned::Proficiency(UnitStats::GetTavrinProficiencyCategoryId(tavrin.MasterTavrinCategoryId));
  return !proficiency || !proficiency->IsTransferFree;
}

String TransferRules::WhyNotGiven(const String& riderCategoryId, const TavrinInfo& tavrin) {
  if (String reason = WhyNotParted(riderCategoryId, tavrin.Tavrin); !reason.IsNullOrEmpty()) return reason;
  return Tickets() == 0 && CostsTicket(tavrin) ? TicketName() + "がありません" : "";
}

// A rider who has the same tavrin would have to give that one in exchange.
String TransferRules::WhyNotReceived(const String& riderCategoryId, const TavrinInfo& tavrin) {
  if (riderCategoryId == tavrin.MasterRiderCategoryId) return "譲渡元のライダーは選べません";
  return WhyNotParted(riderCategoryId, tavrin.Tavrin);
}

}  // namespace velden
