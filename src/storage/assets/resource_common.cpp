#include "storage/assets/resource_common.h"

#include "master/enums/characters.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"

namespace velden {

String ResourceCommon::ElementNameOf(std::uint32_t colorId) {
  auto color = static_cast<EnumMonsterColorAttribute>(colorId);
  using enum EnumMonsterColorAttribute;
  if (color == NONE || color == NORMAL || color == MAX) return "";
  String name = NameOf(color);
  return name.IsNull() ? ToText(colorId) : name;
}
String ResourceCommon::ElementFolder(const String& element) { return element.IsNullOrEmpty() ? "" : "/" + element; }
String ResourceCommon::ElementEnding(const String& element) { return element.IsNullOrEmpty() ? "" : "_" + element; }

namespace {
// "Rider/pl_001/FIRE/Atlas_FIRE/mini_n_pl_001_FIRE": a character's pictures lie in a folder for its color.
struct PictureFolder {
  const char* kind;  // "Rider/pl_"
  String resourceId, element;

  String Path(const String& folder) const {
    return Format("{0}{1}{2}/{3}{4}", kind, resourceId, ResourceCommon::ElementFolder(element), folder, Color());
  }
  String Color() const { return ResourceCommon::ElementEnding(element); }
  String Picture(const char* name, const char* folder = "Atlas") const {
    return Format("{0}/{1}{2}{3}", Path(folder), name, resourceId, Color());
  }
};

PictureFolder RiderFolder(const ResourceCommon::Person& person) {
  return {"Rider/pl_", person->ResourceId, ResourceCommon::ElementNameOf(person->MasterRiderColorId)};
}
PictureFolder TavrinFolder(const ResourceCommon::Species& species) {
  return {"Monster/mo_", species->ResourceId, ResourceCommon::ElementNameOf(species->MasterTavrinColorId)};
}
// The small pictures that belong to one rider alone carry that rider's name.
PictureFolder TavrinIconFolder(const ResourceCommon::Species& species) {
  PictureFolder folder = TavrinFolder(species);
  if (folder.element.IsNullOrEmpty()) folder.element = species->UniqueRiderName;
  return folder;
}
}  // namespace

String ResourceCommon::GetRiderIconPath(const Person& person) { return RiderFolder(person).Picture("mini_n_pl_"); }
String ResourceCommon::GetRunningRiderPath(const Person& person) {
  return RiderFolder(person).Picture("run_pl_", "Run/Atlas");
}
String ResourceCommon::GetRiderFaceIconPath(const Person& person) { return RiderFolder(person).Picture("icon_pl_"); }
String ResourceCommon::GetRiderGemIconPath(const Person& person) { return RiderFolder(person).Picture("item_gem_pl_"); }
String ResourceCommon::GetRiderTrueGemIconPath(const Person& person) {
  return RiderFolder(person).Picture("item_truegem_pl_");
}
String ResourceCommon::GetRiderScaleIconPath(const Person& person) {
  return RiderFolder(person).Picture("item_potential_pl_");
}
String ResourceCommon::GetRiderTrustGiftIconPath(const Person& person) {
  return RiderFolder(person).Picture("item_gift_pl_");
}
String ResourceCommon::GetRiderSecretGemIconPath(const Person& person) {
  return RiderFolder(person).Picture("item_hiddengem_pl_");
}
String ResourceCommon::GetRiderPhantomGemIconPath(const Person& person) {
  return RiderFolder(person).Picture("item_phantomgem_pl_");
}
String ResourceCommon::GetRiderFull2DPath(const String& resourceId, std::uint32_t colorId, bool asksFolder) {
  PictureFolder folder{"Rider/pl_", resourceId, ElementNameOf(colorId)};
  String path = folder.Path("Full2D/Atlas");
  return asksFolder ? path : Format("{0}/full_pl_{1}{2}", path, resourceId, folder.Color());
}
String ResourceCommon::GetRiderGachaPrefabPath(const Person& person, const String& assetName) {
  PictureFolder folder = RiderFolder(person);
  return Format("{0}/{1}{2}", folder.Path("gachaprefab"), assetName, folder.Color());
}
String ResourceCommon::GetRiderModelPath(const String& riderResourceID) {
  return Format("Rider/pl_{0}/Res/pl_{0}", riderResourceID);
}

String ResourceCommon::GetTavrinIconPath(const Species& species) {
  return TavrinIconFolder(species).Picture("mini_n_mo_");
}
String ResourceCommon::GetRunningTavrinPath(const Species& species) {
  return TavrinFolder(species).Picture("run_mo_", "Run/Atlas");
}
String ResourceCommon::GetTavrinGemIconPath(const Species& species) {
  return TavrinIconFolder(species).Picture("item_gem_mo_");
}
String ResourceCommon::GetTavrinTrueGemIconPath(const Species& species) {
  return TavrinIconFolder(species).Picture("item_truegem_mo_");
}
String ResourceCommon::GetTavrinEggIconPath(const Species& species) {
  return TavrinIconFolder(species).Picture("egg_mo_");
}
String ResourceCommon::GetRideOnTavrinIconPath(const Species& species) {
  return TavrinIconFolder(species).Picture("mini_r_mo_");
}
String ResourceCommon::GetTavrinFull2DPath(const String& resourceId, std::uint32_t colorId, bool asksFolder) {
  PictureFolder folder{"Monster/mo_", resourceId, ElementNameOf(colorId)};
  String path = folder.Path("Full2D/Atlas");
  return asksFolder ? path : Format("{0}/full_mo_{1}_D{2}", path, resourceId, folder.Color());
}
String ResourceCommon::GetTavrinFacePath(const Species& species) {
  PictureFolder folder = TavrinFolder(species);
  return Format("{0}/icon_mo_{1}_D{2}", folder.Path("Face/Atlas"), folder.resourceId, folder.Color());
}
String ResourceCommon::GetEnemyFacePath(const Species& species) {
  PictureFolder folder = TavrinFolder(species);
  return Format("{0}/icon_mo_{1}_E", folder.Path("FaceEnemy/Atlas"), folder.resourceId);
}
String ResourceCommon::GetTavrinModelPath(const Species& species) {
  return Format("Monster/mo_{0}/Res/mo_{0}_D", species->ResourceId);
}

String ResourceCommon::GetCityIconPath(const String& cityResourceID) {
  return "UI/Common/Atlas/icon_city_" + cityResourceID;
}
String ResourceCommon::GetBackgroundBannerPath(const String& backgroundResourceID) {
  return Format("UI/QuestScenarioBanner/100/Atlas/{0}_quest", backgroundResourceID);
}
String ResourceCommon::GetBackgroundGroundPath(const String& backgroundResourceID) {
  return Format("UI/QuestDetail/Ground/{0}", backgroundResourceID);
}

}  // namespace velden
