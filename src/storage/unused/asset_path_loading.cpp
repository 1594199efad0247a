#include "storage/unused/asset_path_loading.h"

#include <algorithm>
#include <filesystem>

#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "storage/assets/model_names.h"

namespace velden {
namespace fs = std::filesystem;

namespace {
String SourceTree() { return "Assets/BundlizeTarget/"; }

// By name; none if there is no such folder. Without an ending: the folders in it.
std::vector<String> PathsIn(const String& folder, std::string_view ending = "") {
  std::vector<String> paths;
  std::error_code error;
  for (auto& entry : fs::directory_iterator(folder.str(), error))
    if (ending.empty() ? entry.is_directory() : entry.is_regular_file() && entry.path().extension() == ending)
      paths.push_back(entry.path().string());
  std::ranges::sort(paths);
  return paths;
}
bool HasFolder(const String& folder) {
  std::error_code error;
  return fs::is_directory(folder.str(), error);
}

String LastName(const String& path) { return path.view().substr(path.view().rfind('/') + 1); }

List<DirectoryInformation> FoldersIn(const String& folder) {
  auto entries = List<DirectoryInformation>::Empty();
  for (const String& path : PathsIn(folder)) entries.Add({path, LastName(path)});
  return entries;
}

List<String> TimelinePrefabsOf(const char* kind) {
  auto paths = List<String>::Empty();
  for (const String& folder : PathsIn(SourceTree() + kind))
    paths.AddRange(AssetPathLoading::GetTimelinePathList(folder + "/Res/"));
  return paths;
}

List<String> TimelinesOf(const String& folder) {
  return HasFolder(folder) ? AssetPathLoading::GetTimelineAssetList(folder) : List<String>::Empty();
}

// Its folders, or its files if it has none.
List<String> ContentsOf(const String& folder) {
  std::vector<String> found = PathsIn(folder);
  std::error_code error;
  if (found.empty())
    for (auto& entry : fs::directory_iterator(folder.str(), error)) found.push_back(entry.path().string());
  std::ranges::sort(found);
  return List<String>(std::move(found));
}

String RiderModelFile(const String& id, const char* ending) {
  return Format("{0}Rider/pl_{1}/Model/pl_{1}{2}", SourceTree(), id, ending);
}
String TavrinModelFile(const String& id, const String& ending) {
  return Format("{0}Monster/mo_{1}/Model/mo_{1}{2}", SourceTree(), id, ending);
}
String WeaponModelFile(std::int32_t weaponType, const String& weaponName, String (*idOf)(const String&),
                       const char* ending) {
  String code = ModelNames::WeaponCodes.at(static_cast<std::size_t>(weaponType));
  String name = code.IsNullOrEmpty() ? weaponName : weaponName.Replace(code.view(), idOf(code).view());
  return Format("{0}Weapon/{1}/{2}/Model/{3}{4}", SourceTree(), code, weaponName, name, ending);
}
}  // namespace

List<DirectoryInformation> AssetPathLoading::LoadStagePath() {
  auto entries = List<Entry>::Empty();
  for (const String& folder : PathsIn(SourceTree() + "Stage"))
    for (const String& prefab : PathsIn(folder + "/Res/", ".prefab")) entries.Add({prefab, ""});
  return entries;
}

List<String> AssetPathLoading::LoadRiderTimelinePrefabPath() { return TimelinePrefabsOf("Rider"); }
List<String> AssetPathLoading::LoadMonsterTimelinePrefabPath() { return TimelinePrefabsOf("Monster"); }
List<String> AssetPathLoading::GetTimelinePathList(const String& path) {
  auto paths = List<String>::Empty();
  for (const String& prefab : PathsIn(path, ".prefab"))
    if (path.Contains("Common") || pathToName(prefab).Split("_").Length() == 2) paths.Add(prefab);
  return paths;
}

List<DirectoryInformation> AssetPathLoading::LoadRiderDirectoryPath() {
  auto entries = FoldersIn(SourceTree() + "Rider/");
  entries.RemoveAll(
      [](const Entry& entry) { return entry.path.Contains("Common") || entry.name.Split("_").Length() == 2; });
  return entries;
}
List<DirectoryInformation> AssetPathLoading::LoadMonsterDirectoryPath() { return FoldersIn(SourceTree() + "Monster/"); }
List<DirectoryInformation> AssetPathLoading::LoadSaddleDirectoryPath() { return FoldersIn(SourceTree() + "Saddle/"); }
Array<List<DirectoryInformation>> AssetPathLoading::LoadWeaponDirectoryPath() {
  std::vector<List<Entry>> kinds;
  for (String code : ModelNames::WeaponCodes)
    kinds.push_back(code.IsNullOrEmpty() ? List<Entry>::Empty()
                                         : FoldersIn(Format("{0}Weapon/{1}/", SourceTree(), code)));
  return Array<List<Entry>>(std::move(kinds));
}

List<String> AssetPathLoading::GetDirectoryPathList(const List<Entry>& entries) {
  auto paths = List<String>::Empty();
  for (const Entry& entry : entries) paths.Add(entry.path);
  return paths;
}
List<String> AssetPathLoading::GetDirectoryNameList(const List<Entry>& entries) {
  auto names = List<String>::Empty();
  for (const Entry& entry : entries) names.Add(entry.name);
  return names;
}

List<String> AssetPathLoading::GetAllTimelineAssetPath() {
  auto paths = List<String>::Empty();
  for (const Entry& rider : LoadRiderDirectoryPath()) paths.AddRange(GetRiderNewTimeline(rider, RIDER_TYPE::UNIQUE));
  for (const Entry& tavrin : LoadMonsterDirectoryPath()) paths.AddRange(GetMonsterNewTimeline(tavrin));
  for (auto type :
       {COMMON_RIDER_TIMELINE_TYPE::COMMON, COMMON_RIDER_TIMELINE_TYPE::FEMALE, COMMON_RIDER_TIMELINE_TYPE::MALE})
    paths.AddRange(GetRiderNewTimeline(type, SourceTree()));
  return paths;
}

List<String> AssetPathLoading::GetRiderNewTimeline(const Entry& entry, RIDER_TYPE riderType) {
  if (riderType == RIDER_TYPE::MERGE) return TimelinesOf(entry.path + "/data/timeline/");
  if (riderType != RIDER_TYPE::UNIQUE) return List<String>::Empty();
  return TimelinesOf(entry.path.Replace(entry.name.view(), entry.name.view().substr(0, 6)) + "/data/timeline/");
}
List<String> AssetPathLoading::GetRiderNewTimeline(COMMON_RIDER_TIMELINE_TYPE type, const String& rootPath) {
  constexpr const char* Folders[] = {"com", "f", "m"};
  auto index = static_cast<std::size_t>(type);
  if (index >= std::size(Folders)) return List<String>::Empty();
  return TimelinesOf(Format("{0}Rider/Rider_Common/{1}/data/timeline/", rootPath, Folders[index]));
}
List<String> AssetPathLoading::GetRiderNewTimeline(const String& resourceId) {
  return TimelinesOf(Format("{0}Rider/pl_{1}/data/timeline/", SourceTree(), resourceId.Split("_")[0]));
}
List<String> AssetPathLoading::GetMonsterNewTimeline(const Entry& entry) {
  return TimelinesOf(entry.path + "/data/timeline/");
}
List<String> AssetPathLoading::GetMonsterNewTimeline(const String& resourceId, const String& rootPath) {
  return TimelinesOf(Format("{0}Monster/mo_{1}/data/timeline/", rootPath, resourceId));
}
List<String> AssetPathLoading::GetTimelineAssetList(const String& folder) {
  return GetTimelineAssetFileList(GetTimelineAssetPath(folder));
}

List<String> AssetPathLoading::GetTimelineAssetPath(const String& folder) {
  auto paths = List<String>::Empty();
  if (folder.Contains("Monster") || folder.Contains("monster")) {
    paths.AddRange(ContentsOf(folder + "waza"));
  } else if (folder.Contains("Rider") || folder.Contains("rider")) {
    for (const String& skill : PathsIn(folder + "waza")) paths.AddRange(ContentsOf(skill));
  }
  for (const char* use : {"btl", "menu", "pub", "dragon"}) paths.AddRange(ContentsOf(folder + use));
  return paths;
}

List<String> AssetPathLoading::GetTimelineAssetFileList(const List<String>& folders) {
  auto files = List<String>::Empty();
  for (const String& folder : folders)
    for (const String& file : PathsIn(folder, ".asset"))
      if (pathToName(file).Split("_")[0] == "tl") files.Add(file);
  return files;
}

String AssetPathLoading::WeaponTypeOf(std::int32_t weaponType) {
  constexpr std::int32_t Last = 11;  // there are no timelines with a flute
  return weaponType >= 0 && weaponType <= Last ? ModelNames::WeaponCodes[static_cast<std::size_t>(weaponType)] : "";
}

String AssetPathLoading::GetScrIconPath(const Entry& entry) { return entry.path.Replace(".prefab", "_bg.png"); }
String AssetPathLoading::GetCharaIconPath(const Entry& entry) {
  return Format("{0}/Res/icon_{1}.png", entry.path, entry.name);
}
String AssetPathLoading::GetRiderModelPrefabPath(const Entry& entry) {
  return Format("{0}/Res/{1}.prefab", entry.path, entry.name);
}
String AssetPathLoading::GetRiderFbxPath(const RiderResource& rider) {
  return RiderModelFile(rider->ResourceId, ModelNames::IsAssembledRider(rider->ResourceId) ? "_Model.prefab" : ".fbx");
}
String AssetPathLoading::GetRiderModelSettingPath(const RiderResource& rider) {
  return RiderModelFile(rider->ResourceId, "_ms.asset");
}
String AssetPathLoading::GetRiderStateChangePath(const RiderResource& rider) {
  return RiderModelFile(rider->ResourceId, "_sc.asset");
}
String AssetPathLoading::GetRiderFacialPresetPath(const RiderResource& rider) {
  return RiderModelFile(rider->ResourceId, "_fa.asset");
}

String AssetPathLoading::GetMonsterModelSettingAssetTypeId(MONSTER_TYPE type) {
  return type == MONSTER_TYPE::TAVRIN  ? "_D"
         : type == MONSTER_TYPE::ENEMY ? "_E"
         : type == MONSTER_TYPE::RAID  ? "_R"
                                       : "";
}
String AssetPathLoading::GetMonsterFbxTypeId(MONSTER_TYPE type) {  // a raid's boss has the enemy's body
  return GetMonsterModelSettingAssetTypeId(type == MONSTER_TYPE::RAID ? MONSTER_TYPE::ENEMY : type);
}
// The folders' own models are a buddy's or an enemy's; a raid's has no ending.
static String ModelEnding(MONSTER_TYPE type) {
  return type == MONSTER_TYPE::RAID ? "" : AssetPathLoading::GetMonsterFbxTypeId(type);
}
String AssetPathLoading::GetMonsterModelPath(const Entry& entry, MONSTER_TYPE type) {
  return Format("{0}/Model/{1}{2}.fbx", entry.path, entry.name, ModelEnding(type));
}
String AssetPathLoading::GetMonsterModelPrefabPath(const Entry& entry, MONSTER_TYPE type) {
  return Format("{0}/Res/{1}{2}.prefab", entry.path, entry.name, ModelEnding(type));
}
String AssetPathLoading::GetMonsterFbxPath(const Tavrin& category, MONSTER_TYPE type) {
  return TavrinModelFile(category->ResourceId, GetMonsterFbxTypeId(type) + ".fbx");
}
String AssetPathLoading::GetMonsterModelSettingAssetPath(const Tavrin& category, MONSTER_TYPE type) {
  return TavrinModelFile(category->ResourceId, GetMonsterModelSettingAssetTypeId(type) + "_ms.asset");
}
String AssetPathLoading::GetMonsterModelSettingAssetPath(const Entry& entry, MONSTER_TYPE type) {
  return Format("{0}/Model/{1}{2}_ms.asset", entry.path, entry.name, GetMonsterModelSettingAssetTypeId(type));
}
String AssetPathLoading::GetMonsterCustomModelSettingAssetPath(const String& resourceId, MONSTER_TYPE type) {
  return TavrinModelFile(resourceId, GetMonsterModelSettingAssetTypeId(type) + "_cms.asset");
}
String AssetPathLoading::GetMonsterStateChangeSettingAssetPath(const Tavrin& category) {
  return TavrinModelFile(category->ResourceId, "_sc.asset");
}
String AssetPathLoading::GetMonsterColorSettingAssetPath(const Tavrin& category) {
  return TavrinModelFile(category->ResourceId, "_cs.asset");
}
String AssetPathLoading::GetMonsterRideParameterAssetPath(const Tavrin& category) {
  return TavrinModelFile(category->ResourceId, "_rdp.asset");
}
String AssetPathLoading::GetMonsterRideParameterAssetPath(const Entry& entry) {
  return Format("{0}/Model/{1}_rdp.asset", entry.path, entry.name);
}
String AssetPathLoading::GetMonsterHitEffectSettingAssetPath(const Entry& entry) {
  return Format("{0}/Model/{1}_EffSetting.asset", entry.path, entry.name);
}

String AssetPathLoading::GetMainWeaponPath(std::int32_t weaponType, const String& weaponName) {
  return WeaponModelFile(weaponType, weaponName, ModelNames::GetMainWeaponId, ".fbx");
}
String AssetPathLoading::GetMainWeaponModelSettingAssetPath(std::int32_t weaponType, const String& weaponName) {
  return WeaponModelFile(weaponType, weaponName, ModelNames::GetMainWeaponId, "_ms.asset");
}
String AssetPathLoading::GetMainWeaponStateChangeAssetPath(std::int32_t weaponType, const String& weaponName) {
  return WeaponModelFile(weaponType, weaponName, ModelNames::GetMainWeaponId, "_sc.asset");
}
String AssetPathLoading::GetSubWeaponPath(std::int32_t weaponType, const String& weaponName) {
  return WeaponModelFile(weaponType, weaponName, ModelNames::GetSubWeaponId, ".fbx");
}
String AssetPathLoading::GetSubWeaponModelSettingAssetPath(std::int32_t weaponType, const String& weaponName) {
  return WeaponModelFile(weaponType, weaponName, ModelNames::GetSubWeaponId, "_ms.asset");
}
String AssetPathLoading::GetSubWeaponStateChangeAssetPath(std::int32_t weaponType, const String& weaponName) {
  return WeaponModelFile(weaponType, weaponName, ModelNames::GetSubWeaponId, "_sc.asset");
}

String AssetPathLoading::NameToPath(const String& name) {
  constexpr int FolderLength = 10;
  if (name.Contains("/") || name.Contains("\\")) return name;
  if ((!name.Contains("st_") && !name.Contains("hm_")) || name.Length() < FolderLength) return "";
  return Format("Stage/{0}/Res/{1}", name.Substring(0, FolderLength), name);
}
String AssetPathLoading::pathToName(const String& path) { return fs::path(path.str()).stem().string(); }

}  // namespace velden
