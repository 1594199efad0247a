// The player's belongings and figures, all in one answer.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/enums.h"

namespace velden {

struct CommonBoxAccessory;
struct CommonBoxCityBless;
struct CommonBoxEggInfo;
struct CommonBoxEmblem;
struct CommonBoxRider;
struct CommonBoxTavrinsOfRider;
struct CommonSpeciesProficiencies;
struct CommonQuestOrderSummary;
struct CommonResourceGameMissionInfo;
struct CommonResourceHeader;
struct CommonResourceItems;
struct CommonBoxAccessoryLevelUpItem;
struct CommonBoxAccessoryPassiveChangeItem;
struct CommonBoxAccessoryPouchExpansionItem;
struct CommonBoxBuildupAddItem;
struct CommonBoxCityBlessItem;
struct CommonBoxCommonTrustGift;
struct CommonBoxCurrency;
struct CommonBoxEventPoint;
struct CommonBoxGachaTicket;
struct CommonBoxGemMedal;
struct CommonBoxMemoryStone;
struct CommonBoxMiscItem;
struct CommonBoxOrb;
struct CommonBoxPoint;
struct CommonBoxQuestTicket;
struct CommonBoxRaidStaminaItem;
struct CommonBoxRiderCommonGem;
struct CommonBoxRiderCommonScale;
struct CommonBoxRiderGem;
struct CommonBoxRiderPhantomCommonGem;
struct CommonBoxRiderPhantomGem;
struct CommonBoxRiderScale;
struct CommonBoxRiderSecretCommonGem;
struct CommonBoxRiderSecretGem;
struct CommonBoxRiderTrueCommonGem;
struct CommonBoxRiderTrueGem;
struct CommonBoxStaminaItem;
struct CommonBoxSubjugationRequest;
struct CommonBoxTavrinCommonGem;
struct CommonBoxTavrinGem;
struct CommonBoxTavrinTrueCommonGem;
struct CommonBoxTavrinTrueGem;
struct CommonBoxTowerBlessItem;
struct CommonBoxTowerRegularTagUpItem;
struct CommonBoxTowerStaminaItem;
struct CommonBoxTrustGift;
struct CommonBoxZuvePoint;
struct CommonGameMissionRecord;
struct CommonResourceReceivableGameMissionCount;

struct InputUserResource {  // which parts are asked for
  static constexpr auto Endpoint = "user/resource";
  bool Header = false;
  bool BoxRider = false;
  bool BoxItem = false;
  bool BoxEgg = false;
  bool BoxCityBless = false;
  bool BoxEmblem = false;
  bool GameMissionInfo = false;
  bool NewPresent = false;
  bool Accessory = false;
  bool TavrinProficiency = false;
  bool QuestOrder = false;
};
struct OutputUserResource {  // each part is the first element of its array; an empty array changes nothing
  Array<Ref<CommonResourceHeader>> HeaderArray;
  Array<Array<Ref<CommonBoxRider>>> BoxRiderArray;
  Array<Ref<CommonBoxTavrinsOfRider>> BoxRiderStockTavrinsArray;
  Array<Ref<CommonResourceItems>> BoxItemArray;
  Array<Array<Ref<CommonBoxEggInfo>>> BoxEggArray;
  Array<Array<Ref<CommonBoxCityBless>>> BoxCityBlessArray;
  Array<Array<Ref<CommonBoxEmblem>>> BoxEmblemArray;
  Ref<CommonResourceGameMissionInfo> GameMissionInfo;
  std::uint32_t NewPresentCount{};
  Array<Array<Ref<CommonBoxAccessory>>> BoxAccessoryArray;
  Ref<CommonSpeciesProficiencies> TavrinProficiencyInfo;
  Ref<CommonQuestOrderSummary> QuestOrderInfo;
};

struct CommonResourceItems {  // one array for each item type
  Array<Ref<CommonBoxCityBlessItem>> CityBlessItemsArray;
  Array<Ref<CommonBoxPoint>> PointsArray;
  Array<Ref<CommonBoxEventPoint>> EventPointsArray;
  Array<Ref<CommonBoxCurrency>> CurrencyArray;
  Array<Ref<CommonBoxOrb>> OrbArray;
  Array<Ref<CommonBoxZuvePoint>> ZuvePointArray;
  Array<Ref<CommonBoxRiderGem>> RiderGemsArray;
  Array<Ref<CommonBoxRiderCommonGem>> RiderCommonGemsArray;
  Array<Ref<CommonBoxTavrinGem>> TavrinGemsArray;
  Array<Ref<CommonBoxTavrinCommonGem>> TavrinCommonGemsArray;
  Array<Ref<CommonBoxRiderTrueGem>> RiderTrueGemsArray;
  Array<Ref<CommonBoxRiderTrueCommonGem>> RiderTrueCommonGemsArray;
  Array<Ref<CommonBoxTavrinTrueGem>> TavrinTrueGemsArray;
  Array<Ref<CommonBoxTavrinTrueCommonGem>> TavrinTrueCommonGemsArray;
  Array<Ref<CommonBoxRiderScale>> RiderScalesArray;
  Array<Ref<CommonBoxRiderCommonScale>> RiderCommonScalesArray;
  Array<Ref<CommonBoxTrustGift>> TrustGiftsArray;
  Array<Ref<CommonBoxCommonTrustGift>> CommonTrustGiftsArray;
  Array<Ref<CommonBoxRiderSecretGem>> RiderSecretGemsArray;
  Array<Ref<CommonBoxRiderSecretCommonGem>> RiderSecretCommonGemsArray;
  Array<Ref<CommonBoxRiderPhantomGem>> RiderPhantomGemsArray;
  Array<Ref<CommonBoxRiderPhantomCommonGem>> RiderPhantomCommonGemsArray;
  Array<Ref<CommonBoxGachaTicket>> GachaTicketsArray;
  Array<Ref<CommonBoxQuestTicket>> QuestTicketsArray;
  Array<Ref<CommonBoxStaminaItem>> StaminaItemsArray;
  Array<Ref<CommonBoxTowerStaminaItem>> TowerStaminaItemsArray;
  Array<Ref<CommonBoxRaidStaminaItem>> RaidStaminaItemsArray;
  Array<Ref<CommonBoxTowerBlessItem>> TowerBlessItemsArray;
  Array<Ref<CommonBoxTowerRegularTagUpItem>> TowerRegularTagUpItemsArray;
  Array<Ref<CommonBoxMiscItem>> MiscItemsArray;
  Array<Ref<CommonBoxAccessoryLevelUpItem>> AccessoryLevelUpItemsArray;
  Array<Ref<CommonBoxAccessoryPassiveChangeItem>> AccessoryPassiveChangeItemsArray;
  Array<Ref<CommonBoxBuildupAddItem>> BuildupAddItemsArray;
  Array<Ref<CommonBoxAccessoryPouchExpansionItem>> AccessoryPouchExpansionItemsArray;
  Array<Ref<CommonBoxSubjugationRequest>> SubjugationRequestItemsArray;
  Array<Ref<CommonBoxGemMedal>> GemMedalsArray;
  Array<Ref<CommonBoxMemoryStone>> MemoryStonesArray;
};

struct CommonResourceHeader {
  std::uint32_t Level{};
  std::uint32_t Experience{};
  std::uint32_t Stamina{};
  std::uint32_t StaminaMax{};
  std::uint64_t StaminaLastRecoverTime{};  // Unix seconds
  String WornEmblemId;
  std::uint32_t ZuvePointBonusRate{};
  std::int32_t MaxCombatPower{};
};

struct CommonResourceReceivableGameMissionCount {
  std::uint32_t GameMissionType{};  // EnumGameMissionType
  std::uint32_t Count{};            // missions whose reward waits
};
struct CommonResourceGameMissionInfo {
  Array<Ref<CommonResourceReceivableGameMissionCount>> ReceivableCountsArray;
  Array<Ref<CommonGameMissionRecord>> OpenBeginnerMissionsArray;  // the home screen shows the first
};

}  // namespace velden
