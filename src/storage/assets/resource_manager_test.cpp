#include "storage/assets/resource_manager.h"

#include <gmock/gmock.h>

#include <fstream>
#include <nlohmann/json.hpp>

#include "basics/define.h"
#include "engine/assets/bundle_format.h"
#include "engine/assets/shipped.h"
#include "engine/draw/sprite.h"
#include "engine/platform/files.h"
#include "engine/platform/worker.h"
#include "engine/testing/temporary_home.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/assets/bundle_files.h"
#include "storage/assets/bundle_scrambler.h"
#include "storage/assets/life_span.h"

namespace velden {
namespace {

using testing::ElementsAre;
using Life = LifeSpan;
using LoadType = ContentSource;
namespace fs = std::filesystem;

// Two sets of bundles; each holds one text, "text", that says where it lies.
class ResourceManagerTest : public testing::Test {
 protected:
  ResourceManagerTest() {
    AssetBundleManager::readsContent = false;
    fs::create_directories(LocalFolder());
    Publish(LoadType::DOWNLOADED);
    Publish(LoadType::SHIPPED);
    world.scenePath = [](const String& name) { return "scenes/" + name + ".json"; };
    GoTo("Home/Home");
    manager->Initialize(Life::FlagsByFolder(), LoadType::DOWNLOADED);
  }
  ~ResourceManagerTest() { AssetBundleManager::readsContent = true; }

  static fs::path LocalFolder() { return (Platform::Current().paths.persistent + "/UserLocalSave").str(); }
  static void Write(const String& bundle, LoadType root, std::string bytes) {
    fs::path file = BundleFiles::GetFilePath(bundle, root).str();
    fs::create_directories(file.parent_path());
    std::ofstream(file, std::ios::binary) << bytes;
  }
  static void Publish(LoadType root) {
    Json manifest = Json::object();
    for (auto& [name, needed] : std::map<std::string, std::vector<std::string>>{{"ui/a", {}},
                                                                                {"ui/b", {"ui/shared"}},
                                                                                {"ui/c", {"ui/shared", "ui/missing"}},
                                                                                {"ui/shared", {}},
                                                                                {"ui/broken", {}},
                                                                                {"rider/pl_001/res", {}},
                                                                                {"rider/pl_002/res", {"ui/shared"}}}) {
      manifest[name] = {{"hash", name}, {"dependencies", needed}};
      std::string bytes = WriteBundle({{"text", "txt", "", NameOf(root).str() + " " + name}});
      if (name == "ui/broken") bytes[BundleFormat::ReservedSize] ^= 1;
      if (BundleScrambler::IsScrambled(name)) BundleScrambler::ScrambleBeginning(bytes, name, true);
      Write(name, root, bytes);
    }
    Write("Android", root, WriteBundle({{"AssetBundleManifest", "manifest", "", manifest.dump()}}));
  }
  void GoTo(const String& scene) {
    world.LoadScene(scene);
    world.Frame(0.1);
  }
  String Load(const String& bundle, std::uint64_t mask) {
    auto text = manager->LoadAsset<TextAsset>(bundle, "text", mask);
    return text ? text->text : nullptr;
  }
  Ref<LoadHandle<TextAsset>> LoadLater(const String& bundle, std::uint64_t mask) {
    auto handle = manager->LoadAssetAsync<TextAsset>(bundle, "text", mask);
    handle->SetOnLoadFinish([this](const Ref<TextAsset>& text) { arrived.push_back(text ? text->text.str() : "-"); });
    return handle;
  }
  void Finish(int frames = 4) {
    while (frames--) {
      Worker::WaitForAll();
      world.Frame(0.1);
    }
  }
  std::vector<std::string> LoadedBundles() const {
    std::vector<std::string> names;
    for (auto& info : manager->loadedBundles) names.push_back(info.BundleName.str());
    return names;
  }

  World world;
  TemporaryHome home;
  Ptr<ResourceManager> manager = ResourceManager::Instance();
  std::vector<std::string> arrived;
};

TEST_F(ResourceManagerTest, ABundleStaysAsLongAsItsScenesNeedIt) {
  struct Case {
    std::uint64_t mask;
    const char* next;
    bool stays;
  };
  for (auto [mask, next, stays] : {
           Case{Life::UNTIL_FOLDER_CHANGES, "Home/Topics", true},
           {Life::UNTIL_FOLDER_CHANGES, "Gacha/Gacha", false},
           {Life::UNTIL_SCENE_CHANGES, "Home/Home", true},  // the same scene again
           {Life::UNTIL_SCENE_CHANGES, "Home/Topics", false},
           {Life::UNTIL_SCENE_CHANGES | Life::HOME, "Home/Topics", false},
           {Life::UNTIL_SCENE_CHANGES | Life::GACHA, "Gacha/Gacha", true},
           {Life::UNTIL_SCENE_CHANGES | Life::FOREVER, "Gacha/Gacha", true},
           {Life::HOME, "Gacha/Gacha", false},
           {Life::HOME | Life::UNTIL_FOLDER_CHANGES, "Gacha/Gacha", false},
           {Life::HOME | Life::GACHA, "Gacha/Gacha", true},
           {Life::HOME, "Workshop/Gallery", true},  // no group of the table
           {Life::UNTIL_FOLDER_CHANGES, "Workshop/Gallery", false},
           {Life::IN_BATTLES, "Battle/Battle", true},
           {Life::IN_BATTLES, "Quest/QuestStorySelect", false},
       }) {
    GoTo("Home/Home");
    Load("ui/a", mask);
    GoTo(next);
    EXPECT_EQ(manager->IsBundleLoaded("ui/a"), stays) << mask << " " << next;
    manager->UnloadAssetBundle("ui/a");
  }
}

TEST_F(ResourceManagerTest, ShippedPicturesStayForTheWayBackAndNoLonger) {
  auto show = [] { return std::weak_ptr(Shipped::GetSprite("UI/Party/Image/party_bg")->texture); };
  GoTo("Party/Party");
  std::weak_ptr<Texture> background = show();
  Finish();
  GoTo("Home/Home");
  GoTo("Party/Party");
  EXPECT_EQ(show().lock(), background.lock());
  GoTo("Home/Home");
  GoTo("Shop/Shop");
  EXPECT_FALSE(background.expired());
  GoTo("Gacha/Gacha");
  EXPECT_TRUE(background.expired());
}

// Of a folder that the table lacks, nothing is ever unloaded.
TEST(ResLifeSpanSettingTest, KnowsTheFoldersOfScenes) {
  std::vector<std::string> folders, known;
  for (auto& entry : fs::directory_iterator("content/scenes"))
    if (entry.path().filename() != "DesignCheck") folders.push_back(entry.path().filename());
  World world;
  for (auto& entry : Life::FlagsByFolder()) known.push_back(entry.Key.str());
  EXPECT_THAT(known, testing::UnorderedElementsAreArray(folders));
}

TEST_F(ResourceManagerTest, EveryRequestAddsToTheLifeSpanAlsoOfWhatTheBundleNeeds) {
  Load("ui/a", Life::HOME);
  Load("ui/a", Life::GACHA);
  Load("ui/shared", Life::UNTIL_SCENE_CHANGES);
  Load("ui/b", Life::FOREVER);
  EXPECT_THAT(LoadedBundles(), ElementsAre("ui/a", "ui/b", "ui/shared"));
  GoTo("Gacha/Gacha");
  GoTo("Shop/Shop");
  EXPECT_THAT(LoadedBundles(), ElementsAre("ui/b", "ui/shared"));
  manager->SetLifeSpan("ui/b", Life::SHOP);
  GoTo("Home/Home");
  EXPECT_THAT(LoadedBundles(), ElementsAre());
  EXPECT_FALSE(AssetBundleManager::state->loadedBundles.ContainsKey("ui/shared"));
}

TEST_F(ResourceManagerTest, UnloadingLeavesWhatOthersNeed) {
  Load("ui/b", Life::UNTIL_FOLDER_CHANGES);
  Load("ui/c", Life::UNTIL_FOLDER_CHANGES);
  manager->UnloadAssetBundle("ui/b");
  EXPECT_THAT(LoadedBundles(), ElementsAre("ui/c", "ui/shared"));
  manager->UnloadAssetBundle("ui/c");
  EXPECT_THAT(LoadedBundles(), ElementsAre());
}

TEST_F(ResourceManagerTest, RequestsSideBySideShareOneLoad) {
  int announced = 0;
  auto listener = AssetBundleManager::state->onBundleLoaded;
  AssetBundleManager::state->onBundleLoaded = [&](const String& name) {
    announced += name == String("ui/b");
    listener(name);
  };
  auto first = LoadLater("ui/b", Life::HOME), second = LoadLater("ui/b", Life::GACHA);
  EXPECT_FALSE(first->IsDone());
  Finish();
  EXPECT_THAT(arrived, ElementsAre("DOWNLOADED ui/b", "DOWNLOADED ui/b"));
  EXPECT_EQ(first->Asset(), second->Asset());
  EXPECT_EQ(announced, 1);
  EXPECT_EQ(AssetBundleManager::state->loadedBundles.At("ui/b").users, 2);
  EXPECT_EQ(manager->loadedBundles[0].LifeSpanFlags, Life::HOME | Life::GACHA);
  EXPECT_TRUE(AssetBundleManager::state->assetLoads.empty());
  EXPECT_TRUE(LoadLater("ui/b", Life::HOME)->IsDone());  // already loaded
}

// A header that lives across scenes asks for a picture just before the scene changes.
TEST_F(ResourceManagerTest, WhatIsOnItsWaySurvivesAChangeOfScene) {
  Load("ui/shared", Life::UNTIL_FOLDER_CHANGES);
  LoadLater("ui/b", Life::UNTIL_FOLDER_CHANGES);
  GoTo("Gacha/Gacha");
  Finish();
  EXPECT_THAT(arrived, ElementsAre("DOWNLOADED ui/b"));
}

TEST_F(ResourceManagerTest, MissingAndBrokenBundlesGiveNothingAndHoldNobodyUp) {
  using Flag = AssetBundleManager::Flag;
  for (const char* name : {"ui/nowhere", "ui/a.hd", ""}) LoadLater(name, Life::HOME);
  LoadLater("ui/c", Life::HOME);  // one of those that it needs is missing
  EXPECT_TRUE(Load("ui/nowhere", Life::HOME).IsNull());
  Finish();
  EXPECT_THAT(arrived, testing::UnorderedElementsAre("-", "DOWNLOADED ui/a", "-", "DOWNLOADED ui/c"));
  EXPECT_FALSE(AssetBundleManager::HasFlag(Flag::DAMAGE_FOUND));

  arrived.clear();
  LoadLater("ui/broken", Life::HOME);
  Finish();
  EXPECT_THAT(arrived, ElementsAre("-"));
  EXPECT_TRUE(AssetBundleManager::HasFlag(Flag::DAMAGE_FOUND));
  AssetBundleManager::SetFlag(Flag::DAMAGE_FOUND, false);
  manager->UnloadAllAssetBundles();
  manager->Initialize(Life::FlagsByFolder(), LoadType::DOWNLOADED);
  EXPECT_TRUE(Load("ui/broken", Life::HOME).IsNull());
  LoadLater("ui/broken", Life::HOME);
  Finish();
  EXPECT_THAT(arrived, ElementsAre("-", "-"));

  AssetBundleManager::state->flags = nullptr;  // the flag is kept on the device
  manager->Initialize(Life::FlagsByFolder(), LoadType::SHIPPED);
  EXPECT_TRUE(AssetBundleManager::HasFlag(Flag::DAMAGE_FOUND));
}

TEST_F(ResourceManagerTest, AnyDamagedFileRaisesTheLoadWarning) {
  using Flag = AssetBundleManager::Flag;
  using Damage = void (*)(std::string&);
  Damage empty = [](std::string& bytes) { bytes.clear(); };
  Damage halve = [](std::string& bytes) { bytes.resize(bytes.size() / 2); };
  Damage cutEnd = [](std::string& bytes) { bytes.pop_back(); };
  Damage flipEnd = [](std::string& bytes) { bytes.back() ^= 1; };
  struct Case {
    const char *file, *asked;
    std::vector<Damage> damages;
  };
  for (auto& [file, asked, damages] : {Case{"ui/a", "ui/a", {empty, halve, cutEnd}},
                                       {"rider/pl_001/res", "rider/pl_001/res", {empty, halve, cutEnd}},
                                       {"Android", "ui/a", {empty, halve, cutEnd, flipEnd}}})
    for (std::size_t i = 0; i < damages.size(); ++i)
      for (bool isAsync : {false, true}) {
        SCOPED_TRACE(Format("{0}, damage {1}, async {2}", file, i, isAsync).str());
        Publish(LoadType::DOWNLOADED);
        std::string bytes = *ReadFile(BundleFiles::GetFilePath(file, LoadType::DOWNLOADED));
        damages[i](bytes);
        Write(file, LoadType::DOWNLOADED, bytes);
        AssetBundleManager::SetFlag(Flag::DAMAGE_FOUND, false);
        AssetBundleManager::state->flags = nullptr;  // as in a new run
        manager->UnloadAllAssetBundles();
        manager->Initialize(Life::FlagsByFolder(), LoadType::DOWNLOADED);
        if (isAsync)
          LoadLater(asked, Life::HOME);
        else
          EXPECT_TRUE(Load(asked, Life::HOME).IsNull());
        Finish();
        EXPECT_TRUE(AssetBundleManager::HasFlag(Flag::DAMAGE_FOUND));
      }
}

TEST_F(ResourceManagerTest, OnlyTheShippedSetMayHoldAScrambledBundlePlain) {
  for (LoadType root : {LoadType::SHIPPED, LoadType::DOWNLOADED}) {
    Write("rider/pl_001/res", root, WriteBundle({{"text", "txt", "", "plain"}}));
    manager->Initialize(Life::FlagsByFolder(), root);
    EXPECT_EQ(Load("rider/pl_001/res", Life::HOME) == "plain", root == LoadType::SHIPPED);
    EXPECT_EQ(AssetBundleManager::HasFlag(AssetBundleManager::Flag::DAMAGE_FOUND), root == LoadType::DOWNLOADED);
  }
}

TEST_F(ResourceManagerTest, ChangingTheRootBeginsAnew) {
  EXPECT_EQ(Load("rider/pl_001/res", Life::FOREVER), String("DOWNLOADED rider/pl_001/res"));
  EXPECT_FALSE(manager->Initialize(Life::FlagsByFolder(), LoadType::DOWNLOADED));
  EXPECT_TRUE(manager->IsBundleLoaded("rider/pl_001/res"));
  EXPECT_TRUE(manager->Initialize(Life::FlagsByFolder(), LoadType::SHIPPED));
  EXPECT_THAT(LoadedBundles(), ElementsAre());
  EXPECT_EQ(Load("rider/pl_001/res", Life::FOREVER), String("SHIPPED rider/pl_001/res"));
  fs::remove(BundleFiles::GetFilePath("ui/a", LoadType::SHIPPED).str());
  EXPECT_TRUE(Load("ui/a", Life::HOME).IsNull());  // the other root has it
  manager->UnloadAllAssetBundles();
  EXPECT_TRUE(Load("ui/b", Life::HOME).IsNull());
  EXPECT_TRUE(manager->Initialize(Life::FlagsByFolder(), LoadType::SHIPPED));
  EXPECT_EQ(Load("ui/b", Life::HOME), String("SHIPPED ui/b"));
}

TEST_F(ResourceManagerTest, WhatIsOnItsWayWhenTheRootChangesComesFromTheNewOne) {
  Load("ui/a", Life::HOME);
  LoadLater("ui/b", Life::HOME);
  LoadLater("rider/pl_002/res", Life::HOME);  // it is loaded at once, but what it needs isn't
  manager->Initialize(Life::FlagsByFolder(), LoadType::SHIPPED);
  Finish();
  EXPECT_THAT(arrived, ElementsAre("SHIPPED ui/b", "SHIPPED rider/pl_002/res"));
  EXPECT_EQ(Load("ui/shared", Life::HOME), String("SHIPPED ui/shared"));
}

TEST_F(ResourceManagerTest, NobodyWaitsForABundleThatCannotCome) {
  for (const char* bundle : {"UI/B", "ui/broken", "ui/missing"}) {
    ResourceLoading::LoadBundle(bundle);
    StartedTask wait = manager->StartTask(ResourceLoading::WaitForBundle(bundle));
    Finish();
    EXPECT_TRUE(wait.IsOver()) << bundle;
    EXPECT_EQ(ResourceLoading::IsBundleLoaded(bundle), bundle == std::string_view("UI/B"));
  }
}

TEST_F(ResourceManagerTest, WhatIsAtHandIsLetGoByNameFolderOrType) {
  for (const char* bundle : {"ui/a", "ui/b", "rider/pl_001/res"}) Load(bundle, Life::FOREVER);
  manager->ReleaseAssetCache("ui/a", "text");
  EXPECT_FALSE(manager->GetCachedObject<TextAsset>("ui/a", "text"));
  EXPECT_TRUE(manager->GetCachedObject<TextAsset>("ui/b", "text"));
  EXPECT_FALSE(manager->GetCachedObject<const Json>("ui/b", "text"));
  manager->ReleaseAssetCache("ui");
  EXPECT_EQ(manager->ObjectCache().Count(), 1);
  manager->ReleaseAssetCache<const Json>();
  EXPECT_EQ(manager->ObjectCache().Count(), 1);
  manager->ReleaseAssetCache<TextAsset>();
  EXPECT_EQ(manager->ObjectCache().Count(), 0);

  Load("ui/a", Life::FOREVER);
  std::vector<std::string> lines;
  Log::OnMessage().Add([&](LogKind, const String& text) { lines.push_back(text.str()); });
  manager->LogCache();
  manager->LogBundles();
  EXPECT_THAT(lines, testing::Contains("[ResourceManager] Cache Asset Name : 1 : ui/a@text"));
  EXPECT_EQ(lines.size(), 1 + LoadedBundles().size());
  manager->UnloadAndReleaseAll();
  EXPECT_EQ(manager->ObjectCache().Count() + std::ssize(LoadedBundles()), 0);
}

TEST(AssetBundleCrypterTest, KnowsScrambledBundlesByName) {
  for (auto [name, isScrambled] : {std::pair{"ui/cpbanner/atlas", true},
                                   {"ui/questscenariobanner/100/atlas", false},
                                   {"ui/common/atlas", false},
                                   {"rider/pl_001/res", true},
                                   {"monster/mo_001/atlas", true},
                                   {"rider/pl_001/sound", false},
                                   {"stage/hm_010/res", true},
                                   {"stage/st_010/res", false}})
    EXPECT_EQ(BundleScrambler::IsScrambled(name), isScrambled) << name;
}

TEST_F(ResourceManagerTest, ScramblesAFileOnceAndOnlyItsBeginning) {
  for (std::size_t size : {100u, 2000u}) {
    std::string plain = std::string(BundleFormat::Signature) + std::string(size - BundleFormat::Signature.size(), 'x');
    Write("file", LoadType::DOWNLOADED, plain);
    String path = BundleFiles::GetFilePath("file", LoadType::DOWNLOADED);
    EXPECT_TRUE(BundleScrambler::ScrambleFile(path, "name") && BundleScrambler::ScrambleFile(path, "name"));
    std::ifstream in(path.str(), std::ios::binary);
    std::string stored(std::istreambuf_iterator<char>(in), {});
    for (std::size_t i = 0; i < size; ++i) ASSERT_EQ(stored[i] == plain[i], i >= 512) << i;
    EXPECT_EQ(BundleScrambler::ReadBundleFile(path, "name", false), plain);
  }
  EXPECT_FALSE(BundleScrambler::ScrambleFile("/nowhere/file", "name"));
}

}  // namespace
}  // namespace velden
