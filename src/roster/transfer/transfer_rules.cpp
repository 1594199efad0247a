#include "roster/transfer/transfer_rules.h"

#include "master/enums/items.h"
#include "master/system/constants.h"
#include "state/holdings.h"
#include "state/modes/observation_manager.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/unit_stats.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {
namespace {

bool IsFavoriteTag(const String& personId, const String& tavrinId) {
  const VeldenManager::FavoriteTag& favorite = *VeldenManager::state->favoriteTag;
  return favorite.RiderCategoryId == personId && favorite.TavrinId == tavrinId;
}

bool IsObservationTag(const String& personId, const String& tavrinId) {
  bool isFound = false;
  ObservationManager::ForEachMember([&](int, int, const Ref<ObservationMember>& member) {
    isFound |= member->TavrinInfo && member->RiderInfo->MasterRiderCategoryId == personId &&
               member->TavrinInfo->Tavrin == tavrinId;
  });
  return isFound;
}

String WhyNotParted(const String& personId, const String& tavrinId) {
  if (IsFavoriteTag(personId, tavrinId)) return "ホームタッグ設定中です";
  return IsObservationTag(personId, tavrinId) ? "観測隊設定中です" : "";
}

}  // namespace

String TransferRules::TicketId() { return ConstantTextOf(EnumDefine::ITEM_TAVRIN_TRANSPLANT_ID); }

String TransferRules::TicketName() { return ResourceCommon::GetItemName(EnumItemType::CURRENCY, TicketId()); }

std::uint32_t TransferRules::HeldTickets() { return Holdings::GetItemAmount(EnumItemType::CURRENCY, TicketId()); }

bool TransferRules::CostsTicket(const TavrinInfo& tavrin) {
  auto proficiency = Owned::Proficiency(UnitStats::ProficiencySpeciesOf(tavrin.MasterTavrinCategoryId));
  return !proficiency || !proficiency->IsTransferFree;
}

String TransferRules::WhyNotGiven(const String& personId, const TavrinInfo& tavrin) {
  if (String reason = WhyNotParted(personId, tavrin.Tavrin); !reason.IsNullOrEmpty()) return reason;
  return HeldTickets() == 0 && CostsTicket(tavrin) ? TicketName() + "がありません" : "";
}

// A rider who has the same tavrin would have to give that one in exchange.
String TransferRules::WhyNotReceived(const String& personId, const TavrinInfo& tavrin) {
  if (personId == tavrin.MasterRiderCategoryId) return "譲渡元のライダーは選べません";
  return WhyNotParted(personId, tavrin.Tavrin);
}

}  // namespace velden
