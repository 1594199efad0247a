// How assets are named: the pictures and models of riders and tavrins, and the icon, name and description of any item.
#pragma once
#include "engine/values/string.h"
#include "storage/assets/resource_loading.h"

namespace velden {

enum class EnumItemType : std::int32_t;
struct MasterRiderCategoryRecord;
struct MasterTavrinCategoryRecord;

struct ResourceCommon {
  using Person = Ref<MasterRiderCategoryRecord>;
  using Species = Ref<MasterTavrinCategoryRecord>;

  // Paths for ResourceLoading::FetchSprite. A `colorId` is an EnumMonsterColorAttribute.
  static String GetRiderIconPath(const Person& person);
  static String GetRunningRiderPath(const Person& person);  // strips of cells, as art/models draws them
  static String GetRiderFaceIconPath(const Person& person);
  static String GetRiderGemIconPath(const Person& person);
  static String GetRiderTrueGemIconPath(const Person& person);
  static String GetRiderScaleIconPath(const Person& person);
  static String GetRiderTrustGiftIconPath(const Person& person);
  static String GetRiderSecretGemIconPath(const Person& person);
  static String GetRiderPhantomGemIconPath(const Person& person);
  static String GetRiderFull2DPath(const String& resourceId, std::uint32_t colorId, bool asksFolder = false);
  static String GetTavrinIconPath(const Species& species);
  static String GetRunningTavrinPath(const Species& species);
  static String GetTavrinGemIconPath(const Species& species);
  static String GetTavrinTrueGemIconPath(const Species& species);
  static String GetTavrinEggIconPath(const Species& species);
  static String GetRideOnTavrinIconPath(const Species& species);
  static String GetTavrinFull2DPath(const String& resourceId, std::uint32_t colorId, bool asksFolder = false);
  static String GetTavrinFacePath(const Species& species);
  static String GetEnemyFacePath(const Species& species);
  static String GetCityIconPath(const String& cityResourceID);
  static String GetBackgroundBannerPath(const String& backgroundResourceID);
  static String GetBackgroundGroundPath(const String& backgroundResourceID);

  // Paths for ResourceLoading::LoadNow.
  static String GetRiderGachaPrefabPath(const Person& person, const String& assetName);
  static String GetRiderModelPath(const String& riderResourceID);
  static String GetTavrinModelPath(const Species& species);

  // Of any item. Empty: there is no such item, or its type has none.
  static String GetItemIconPath(EnumItemType itemType, const String& itemId);
  static String GetItemName(EnumItemType itemType, const String& itemId);
  static String GetItemDescription(EnumItemType itemType, const String& itemId);
  static String AmountText(EnumItemType itemType, const String& itemId, std::uint64_t amount);  // "12冊"
  static bool IsKnownItem(EnumItemType itemType, const String& itemId);          // false: the tables don't have it
  static std::uint64_t GetItemEnd(EnumItemType itemType, const String& itemId);  // Unix seconds; 0: never

  // Pieces of paths: "FIRE", "/FIRE", "_FIRE"; empty for those without an element.
  static String ElementNameOf(std::uint32_t colorId);
  static String ElementFolder(const String& element);
  static String ElementEnding(const String& element);
};

}  // namespace velden
