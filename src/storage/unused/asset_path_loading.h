// For developer tools: where the sources of characters, stages and timelines lie in the tree that bundles are made
// from. Without that tree every list is empty.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/enums.h"
#include "storage/assets/directory_information.h"
#include "storage/assets/model_names.h"

namespace velden {

struct MasterRiderResourceRecord;
struct MasterTavrinCategoryRecord;

struct AssetPathLoading {
  VELDEN_ENUM_IN(COMMON_RIDER_TIMELINE_TYPE, COMMON, FEMALE, MALE)
  VELDEN_ENUM_IN(RIDER_TYPE, UNIQUE, MERGE, COUNT)
  using Entry = DirectoryInformation;
  using RiderResource = Ref<MasterRiderResourceRecord>;
  using Tavrin = Ref<MasterTavrinCategoryRecord>;

  // Lists of the sources in the tree.
  static List<Entry> LoadStagePath();
  static List<String> LoadRiderTimelinePrefabPath();
  static List<String> LoadMonsterTimelinePrefabPath();
  static List<String> GetTimelinePathList(const String& path);
  static List<Entry> LoadRiderDirectoryPath();
  static List<Entry> LoadMonsterDirectoryPath();
  static List<Entry> LoadSaddleDirectoryPath();
  static Array<List<Entry>> LoadWeaponDirectoryPath();  // by kind of weapon
  static List<String> GetDirectoryPathList(const List<Entry>& entries);
  static List<String> GetDirectoryNameList(const List<Entry>& entries);

  // Timelines lie in folders by their use: "waza" for skills, "btl", "menu", "pub" and "dragon".
  static List<String> GetAllTimelineAssetPath();
  static List<String> GetRiderNewTimeline(const Entry& entry, RIDER_TYPE riderType);
  static List<String> GetRiderNewTimeline(COMMON_RIDER_TIMELINE_TYPE commonRiderTimelineType, const String& rootPath);
  static List<String> GetRiderNewTimeline(const String& resourceId);
  static List<String> GetMonsterNewTimeline(const Entry& entry);
  static List<String> GetMonsterNewTimeline(const String& resourceId, const String& rootPath);
  static List<String> GetTimelineAssetList(const String& folder);
  static List<String> GetTimelineAssetPath(const String& folder);
  static List<String> GetTimelineAssetFileList(const List<String>& folders);
  static String WeaponTypeOf(std::int32_t weaponType);

  // The path of one source, whether it exists or not.
  static String GetScrIconPath(const Entry& entry);
  static String GetCharaIconPath(const Entry& entry);
  static String GetRiderModelPrefabPath(const Entry& entry);
  static String GetRiderFbxPath(const RiderResource& rider);
  static String GetRiderModelSettingPath(const RiderResource& rider);
  static String GetRiderStateChangePath(const RiderResource& rider);
  static String GetRiderFacialPresetPath(const RiderResource& rider);
  static String GetMonsterModelPath(const Entry& entry, MONSTER_TYPE type);
  static String GetMonsterModelPrefabPath(const Entry& entry, MONSTER_TYPE type);
  static String GetMonsterFbxPath(const Tavrin& category, MONSTER_TYPE type);
  static String GetMonsterModelSettingAssetPath(const Tavrin& category, MONSTER_TYPE type);
  static String GetMonsterModelSettingAssetPath(const Entry& entry, MONSTER_TYPE type);
  static String GetMonsterCustomModelSettingAssetPath(const String& resourceId, MONSTER_TYPE type);
  static String GetMonsterStateChangeSettingAssetPath(const Tavrin& category);
  static String GetMonsterColorSettingAssetPath(const Tavrin& category);
  static String GetMonsterRideParameterAssetPath(const Tavrin& category);
  static String GetMonsterRideParameterAssetPath(const Entry& entry);
  static String GetMonsterHitEffectSettingAssetPath(const Entry& entry);
  static String GetMainWeaponPath(std::int32_t weaponType, const String& weaponName);
  static String GetMainWeaponModelSettingAssetPath(std::int32_t weaponType, const String& weaponName);
  static String GetMainWeaponStateChangeAssetPath(std::int32_t weaponType, const String& weaponName);
  static String GetSubWeaponPath(std::int32_t weaponType, const String& weaponName);
  static String GetSubWeaponModelSettingAssetPath(std::int32_t weaponType, const String& weaponName);
  static String GetSubWeaponStateChangeAssetPath(std::int32_t weaponType, const String& weaponName);
  static String GetMonsterModelSettingAssetTypeId(MONSTER_TYPE type);
  static String GetMonsterFbxTypeId(MONSTER_TYPE type);

  static String NameToPath(const String& name);  // of a stage, "st_010_001"
  static String pathToName(const String& path);
};

}  // namespace velden
