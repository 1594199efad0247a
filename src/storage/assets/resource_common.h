// How assets are named: the pictures and models of riders and tavrins, and the icon, name and description of any item.
#pragma once
#include "engine/values/string.h"
#include "storage/assets/resource_loading.h"

namespace velden {

enum class EnumItemType : std::int32_t;
struct MasterRiderCategoryRecord;
struct MasterTavrinCategoryRecord;

struct ResourceCommon {
  using Rider = Ref<MasterRiderCategoryRecord>;
  using Tavrin = Ref<MasterTavrinCategoryRecord>;

  // Paths for ResourceLoading::FetchSprite. A `colorId` is an EnumMonsterColorAttribute.
  static String GetRiderIconPath(const Rider& category);
  static String GetRunningRiderPath(const Rider& category);  // strips of cells, as art/models draws them
  static String GetRiderFaceIconPath(const Rider& category);
  static String GetRiderGemIconPath(const Rider& category);
  static String GetRiderTrueGemIconPath(const Rider& category);
  static String GetRiderScaleIconPath(const Rider& category);
  static String GetRiderTrustGiftIconPath(const Rider& category);
  static String GetRiderSecretGemIconPath(const Rider& category);
  static String GetRiderPhantomGemIconPath(const Rider& category);
  static String GetRiderFull2DPath(const String& resourceId, std::uint32_t colorId, bool isFolder = false);
  static String GetTavrinIconPath(const Tavrin& category);
  static String GetRunningTavrinPath(const Tavrin& category);
  static String GetTavrinGemIconPath(const Tavrin& category);
  static String GetTavrinTrueGemIconPath(const Tavrin& category);
  static String GetTavrinEggIconPath(const Tavrin& category);
  static String GetRideOnTavrinIconPath(const Tavrin& category);
  static String GetTavrinFull2DPath(const String& resourceId, std::uint32_t colorId, bool isFolder = false);
  static String GetTavrinFacePath(const Tavrin& category);
  static String GetRaidBossFacePath(const Tavrin& category);
  static String GetCityIconPath(const String& cityResourceID);
  static String GetBackgroundBannerPath(const String& backgroundResourceID);
  static String GetBackgroundGroundPath(const String& backgroundResourceID);

  // Paths for ResourceLoading::LoadNow.
  static String GetRiderGachaPrefabPath(const Rider& category, const String& assetName);
  static String GetRiderModelPath(const String& riderResourceID);
  static String GetTavrinModelPath(const Tavrin& category);

  // Of any item. Empty: there is no such item, or its type has none.
  static String GetItemIconPath(EnumItemType itemType, const String& itemId);
  static String GetItemName(EnumItemType itemType, const String& itemId);
  static String GetItemDescription(EnumItemType itemType, const String& itemId);
  static String AmountText(EnumItemType itemType, const String& itemId, std::uint64_t amount);  // "12冊"
  static bool IsKnownItem(EnumItemType itemType, const String& itemId);          // false: it has left the tables
  static std::uint64_t GetItemEnd(EnumItemType itemType, const String& itemId);  // Unix seconds; 0: never

  // Pieces of paths: "FIRE", "/FIRE", "_FIRE"; empty for those without an element.
  static String ElementNameOf(std::uint32_t colorId);
  static String ElementFolder(const String& element);
  static String ElementEnding(const String& element);
};

}  // namespace velden
