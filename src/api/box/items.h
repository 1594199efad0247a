// What the player owns: items with their amounts, the blessings of cities, and emblems.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

// An item's master id and how many of it the player owns.
#define VELDEN_BOX_ITEM(Name, Id) \
  struct Name {                   \
    String Id;                    \
    std::uint32_t Amount{};       \
  };
VELDEN_BOX_ITEM(CommonBoxOrb, MasterOrbId)
VELDEN_BOX_ITEM(CommonBoxRiderGem, MasterRiderId)
VELDEN_BOX_ITEM(CommonBoxTavrinGem, MasterTavrinId)
VELDEN_BOX_ITEM(CommonBoxRiderCommonGem, MasterRiderCommonGemId)
VELDEN_BOX_ITEM(CommonBoxTavrinCommonGem, MasterTavrinCommonGemId)
VELDEN_BOX_ITEM(CommonBoxMemoryStone, MasterMemoryStoneId)
VELDEN_BOX_ITEM(CommonBoxCityBlessItem, MasterCityBlessItemId)
VELDEN_BOX_ITEM(CommonBoxCurrency, MasterCurrencyId)
VELDEN_BOX_ITEM(CommonBoxMiscItem, MasterMiscItemId)
VELDEN_BOX_ITEM(CommonBoxPoint, MasterShopPointId)
VELDEN_BOX_ITEM(CommonBoxEventPoint, MasterEventPointId)
VELDEN_BOX_ITEM(CommonBoxGachaTicket, MasterGachaTicketId)
VELDEN_BOX_ITEM(CommonBoxQuestTicket, MasterQuestTicketId)
VELDEN_BOX_ITEM(CommonBoxStaminaItem, MasterStaminaId)
VELDEN_BOX_ITEM(CommonBoxZuvePoint, MasterZuvePointId)
VELDEN_BOX_ITEM(CommonBoxAccessoryLevelUpItem, MasterAccessoryLevelUpId)
VELDEN_BOX_ITEM(CommonBoxAccessoryPassiveChangeItem, MasterAccessoryPassiveChangeId)
VELDEN_BOX_ITEM(CommonBoxBuildupAddItem, MasterBuildupAddId)
VELDEN_BOX_ITEM(CommonBoxGemMedal, MasterGemMedalId)
VELDEN_BOX_ITEM(CommonBoxAccessoryPouchExpansionItem, MasterAccessoryPouchExpansionId)
VELDEN_BOX_ITEM(CommonBoxSubjugationRequest, MasterSubjugationRequestId)
VELDEN_BOX_ITEM(CommonBoxRiderTrueGem, MasterRiderId)
VELDEN_BOX_ITEM(CommonBoxRiderTrueCommonGem, MasterRiderTrueCommonGemId)
VELDEN_BOX_ITEM(CommonBoxRiderScale, MasterRiderId)
VELDEN_BOX_ITEM(CommonBoxRiderCommonScale, MasterRiderCommonScaleId)
VELDEN_BOX_ITEM(CommonBoxTowerStaminaItem, MasterStaminaId)
VELDEN_BOX_ITEM(CommonBoxRaidStaminaItem, MasterStaminaId)
VELDEN_BOX_ITEM(CommonBoxTowerBlessItem, MasterTowerBlessId)
VELDEN_BOX_ITEM(CommonBoxTavrinTrueGem, MasterTavrinId)
VELDEN_BOX_ITEM(CommonBoxTavrinTrueCommonGem, MasterTavrinTrueCommonGemId)
VELDEN_BOX_ITEM(CommonBoxTowerRegularTagUpItem, MasterTowerRegularTagUpId)
VELDEN_BOX_ITEM(CommonBoxTrustGift, MasterRiderCategoryId)
VELDEN_BOX_ITEM(CommonBoxCommonTrustGift, MasterCommonTrustGiftId)
VELDEN_BOX_ITEM(CommonBoxRiderSecretGem, MasterRiderId)
VELDEN_BOX_ITEM(CommonBoxRiderSecretCommonGem, MasterRiderSecretCommonGemId)
VELDEN_BOX_ITEM(CommonBoxRiderPhantomGem, MasterRiderId)
VELDEN_BOX_ITEM(CommonBoxRiderPhantomCommonGem, MasterRiderPhantomCommonGemId)
#undef VELDEN_BOX_ITEM

struct CommonBoxCityBless {
  String MasterCityId;
  bool IsActive{};
  std::uint32_t TotalLevel{};  // of the riders of the city
  std::uint32_t ItemAmount{};
};

struct CommonBoxEmblem {
  String MasterEmblemId;
  bool IsChecked{};  // the player has been shown it
};

struct CommonBoxConvertedItem {
  String ItemId;
  std::uint32_t ItemType{};  // 0: none
  std::uint32_t Amount{};
};
struct CommonBoxReceivedItem {
  String ItemId;
  std::uint32_t ItemType{};
  std::uint32_t Amount{};
  bool IsNew{};
  Array<Ref<CommonBoxConvertedItem>> ConvertedToArray;  // what it was turned into at once
};

}  // namespace velden
