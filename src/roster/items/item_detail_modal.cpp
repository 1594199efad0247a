#include "roster/items/item_detail_modal.h"

#include "api/box/eggs.h"
#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "master/enums/items.h"
#include "master/tavrins/tavrins.h"
#include "sound/se.h"
#include "state/economy/item_totals.h"
#include "state/economy/zuve_points.h"
#include "state/holdings.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(ItemDetailModal, "ItemDetailModalController")

namespace {

std::uint32_t EggsOwned(const String& tavrinId) {
  auto tavrin = MasterTavrin::Instance().Find(tavrinId);
  if (!tavrin) return 0;
  std::uint32_t amount = 0;
  for (auto& nest : VeldenManager::state->roster->eggList)
    if (nest->MasterTavrinCategoryId == tavrin->MasterTavrinCategoryId)
      for (auto& stack : nest->EggsArray)
        if (stack->Rarity == tavrin->MasterTavrinRarityId) amount = stack->Amount;
  return amount;
}

String OwnedAmountText(EnumItemType type, const String& itemId) {
  switch (type) {
    case EnumItemType::ORB:
      return ToText(HeldInTotal(type));
    case EnumItemType::ZUVE_POINT:
      return ZuvePointCommon::CappedAmountText(HeldInTotal(type));
    case EnumItemType::TAVRIN_EGG:
      return ToText(EggsOwned(itemId));
    default:
      return ToText(Holdings::GetItemAmount(type, itemId));
  }
}

}  // namespace

void ItemDetailModal::Open(EnumItemType itemType, const String& itemId, const String& displayName, const String& detail,
                           bool showsHoldings) {
  _itemThumbnail->Set(itemType, itemId, 0);
  _itemNameText->text = displayName;
  _itemDetailText->text = detail;
  _itemAmountText->text = OwnedAmountText(itemType, itemId);
  _amountBlock->SetActive(showsHoldings && itemType != EnumItemType::FAKE);
  ShowExpiry(ResourceCommon::GetItemEnd(itemType, itemId));
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void ItemDetailModal::ShowExpiry(std::uint64_t expiry) const {
  _timeLimitBlock->SetActive(expiry != 0);
  DateTime end = Utility::ToDateTime(expiry);
  _timeDayText->text = end.ToString(Utility::DateFormat);
  _timeTimeText->text = end.ToString(Utility::TimeFormat) + "まで";
}

}  // namespace velden
