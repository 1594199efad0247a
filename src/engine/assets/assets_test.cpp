#include <gmock/gmock.h>

#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/assets/asset_bundle.h"
#include "engine/assets/bundle_format.h"
#include "engine/assets/content.h"
#include "engine/assets/pack/packer.h"
#include "engine/assets/shipped.h"
#include "engine/assets/shipped_preload.h"
#include "engine/assets/sprite_atlas.h"
#include "engine/draw/draw_list.h"
#include "engine/draw/picture_size.h"
#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/platform/files.h"
#include "engine/platform/worker.h"
#include "engine/testing/offscreen_window.h"
#include "engine/testing/temporary_folder.h"
#include "engine/values/md5.h"

namespace velden {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::UnorderedElementsAre;
namespace fs = std::filesystem;

std::string BytesOf(const fs::path& file) {
  std::ifstream in(file, std::ios::binary);
  return {std::istreambuf_iterator<char>(in), {}};
}

class AssetsTest : public testing::Test {
 protected:
  AssetsTest() {
    fs::create_directories(content);
    Content::SetRoot(content);
    Log::OnMessage().Add([this](LogKind, const String& text) { heard.push_back(text.str()); });
  }
  ~AssetsTest() {
    Content::SetRoot(root);
    fs::remove_all(folder);
  }
  void Write(const fs::path& name, std::string_view bytes) {
    fs::create_directories((content / name).parent_path());
    std::ofstream(content / name, std::ios::binary) << bytes;
  }
  void WritePicture(const fs::path& name, int width, int height, std::uint8_t red) {
    Picture picture(width, height);
    for (int i = 0; i < width * height; ++i) {
      picture.pixels[i * 4] = red;
      picture.pixels[i * 4 + 3] = 255;
    }
    auto png = picture.EncodePng();
    Write(name, {reinterpret_cast<const char*>(png.data()), png.size()});
  }
  const fs::path root = Content::Root();
  const TemporaryFolder home;
  const fs::path folder = home.path / "assets";
  const fs::path content = folder / "content", out = folder / "out";
  World world;
  std::vector<std::string> heard;
};

std::string SmallBundle() {
  return WriteBundle({{"Zeta", "bytes", "", std::string(5000, 'z')}, {"alpha", "json", "", R"({"a": 1})"}});
}

TEST(ContentDeathTest, AnotherFolderOfItsNameWhereTheGameIsStartedIsLeftAlone) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");  // the test needs a process that hasn't looked for content/ yet
  TemporaryFolder elsewhere;
  fs::create_directory(elsewhere.path / "content");
  auto look = [&] {
    fs::current_path(elsewhere.path);
    std::_Exit(Content::Locate("scenes").empty());
  };
  EXPECT_EXIT(look(), testing::ExitedWithCode(0), "");
}

TEST_F(AssetsTest, BundlesFindTheirAssetsInWhateverLetters) {
  auto bundle = AssetBundle::FromBytes(SmallBundle(), "small");
  EXPECT_LT(SmallBundle().size(), 1000u);
  EXPECT_EQ(bundle->LoadAsset<TextAsset>("zETA")->text, std::string(5000, 'z'));
  EXPECT_EQ(bundle->LoadAsset<TextAsset>("Zeta"), bundle->LoadAsset<TextAsset>("zeta"));
  EXPECT_EQ(bundle->LoadAsset<const Json>("Alpha")->at("a"), 1);
  EXPECT_FALSE(bundle->LoadAsset<Sprite>("alpha"));
  EXPECT_FALSE(bundle->LoadAsset<TextAsset>("beta"));
  EXPECT_TRUE(bundle->GetAllAssetNames().Contains("Zeta"));
  EXPECT_THAT(heard, IsEmpty());
}

TEST_F(AssetsTest, LoadingBesideTheFramesEndsOnTheMainThread) {
  fs::create_directories(out);
  std::ofstream(out / "bundle", std::ios::binary) << SmallBundle();
  auto opening = AssetBundle::FromFileAsync((out / "bundle").string());
  EXPECT_FALSE(opening->isDone);
  Worker::WaitForAll();
  EXPECT_FALSE(opening->isDone);
  world.Frame(0.1);
  ASSERT_TRUE(opening->isDone);
  auto first = opening->result->LoadAssetAsync("Zeta", Asset::TypeOf<TextAsset>());
  auto second = opening->result->LoadAssetAsync("Zeta", Asset::TypeOf<TextAsset>());
  EXPECT_EQ(first, second);  // it is read once
  opening = nullptr;         // drops the bundle while its asset is loading
  Worker::WaitForAll();
  world.Frame(0.1);
  EXPECT_TRUE(first->isDone && second->isDone);
  EXPECT_EQ(first->result.As<TextAsset>()->text.view().size(), 5000u);
  EXPECT_EQ(first->result.As<TextAsset>(), second->result.As<TextAsset>());
}

TEST_F(AssetsTest, APreloadedPictureIsNotReadAgain) {
  WritePicture("UI/Shop/Atlas/icon.png", 5, 30, 100);
  Write("UI/Shop/Broken.png", "no picture");
  auto* owner = world.Create<Component>("Owner");
  StartedTask atlas = owner->StartTask(PreloadShipped("UI/Shop/Atlas/SpriteAtlas", Asset::TypeOf<SpriteAtlas>()));
  StartedTask broken = owner->StartTask(PreloadShipped("UI/Shop/Broken", Asset::TypeOf<Sprite>()));
  Worker::WaitForAll();
  world.Frame(0.1);
  ASSERT_TRUE(atlas.IsOver() && broken.IsOver());
  fs::remove_all(content / "UI/Shop/Atlas");
  EXPECT_EQ(Shipped::GetSprite("UI/Shop/Atlas/icon")->height, 30);
  EXPECT_THAT(heard, IsEmpty());
  Shipped::GetSprite("UI/Shop/Broken");
  Worker::WaitForAll();
  world.Frame(0.1);
  EXPECT_THAT(heard, Contains(HasSubstr("Broken.png")));
}

TEST_F(AssetsTest, OnlyPicturesThatNobodyShowsAreReleased) {
  for (const char* file : {"UI/Shop/Atlas/icon.png", "UI/Home/Atlas/icon.png", "UI/Shop/Back.png", "UI/Home/Sky.png"})
    WritePicture(file, 5, 30, 100);
  Ref<Sprite> icon = Shipped::GetSprite("UI/Shop/Atlas/icon"), back = Shipped::GetSprite("UI/Shop/Back");
  std::weak_ptr<Texture> homeIcon = Shipped::GetSprite("UI/Home/Atlas/icon")->texture,
                         sky = Shipped::GetSprite("UI/Home/Sky")->texture;
  Shipped::ReleaseUnusedPictures();
  EXPECT_TRUE(homeIcon.expired() && sky.expired());
  EXPECT_EQ(Shipped::GetSprite("UI/Shop/Atlas/icon")->texture, icon->texture);
  EXPECT_EQ(Shipped::GetSprite("UI/Shop/Back"), back);
}

TEST_F(AssetsTest, NoFrameWaitsForAPictureThatItNames) {
  OffscreenWindow();
  Renderer renderer;
  WritePicture("UI/Shop/Late.png", 150, 300, 200);
  std::string whole = BytesOf(content / "UI/Shop/Late.png");
  Write("UI/Shop/Torn.png", whole.substr(0, whole.size() / 2));
  world.Frame(0.1);
  Ref<Sprite> late = Shipped::GetSprite("UI/Shop/Late"), torn = Shipped::GetSprite("UI/Shop/Torn");
  auto colorOf = [&](const Ref<Sprite>& sprite) {
    DrawList list;
    list.Begin(20, 20);
    list.AddQuad({-10, -10, 20, 20}, sprite->texture);
    renderer.Draw(list, Rgba{0, 0, 0, 255});
    Picture seen = renderer.ReadPicture(20, 20);
    return std::vector(seen.At(10, 10), seen.At(10, 10) + 3);
  };
  EXPECT_EQ(late->height, 300);
  EXPECT_EQ(torn->width, 150);
  EXPECT_THAT(colorOf(late), ElementsAre(0, 0, 0));
  auto* owner = world.Create<Component>("Owner");
  StartedTask preload = owner->StartTask(PreloadShipped("UI/Shop/Late", Asset::TypeOf<Sprite>()));
  EXPECT_FALSE(preload.IsOver());
  Worker::WaitForAll();
  world.Frame(0.1);
  EXPECT_TRUE(preload.IsOver());
  EXPECT_THAT(colorOf(late), ElementsAre(200, 0, 0));
  EXPECT_NE(colorOf(torn), colorOf(late)) << "it is a checkerboard";
  EXPECT_EQ(Shipped::GetSprite("UI/Shop/Late"), late);
  EXPECT_THAT(heard, ElementsAre(HasSubstr("Torn.png")));

  auto png = Picture(150, 300).EncodePng();
  warnsOfDecodingInFrames = true;
  Picture::Decode(png);
  warnsOfDecodingInFrames = false;
  EXPECT_THAT(heard.back(), testing::StartsWith(std::string(DecodingInFrameWarning)));
}

// A screen must keep working while a newer set is downloaded.
TEST_F(AssetsTest, AnOpenBundleOutlivesItsFile) {
  fs::create_directories(out);
  std::ofstream(out / "bundle", std::ios::binary) << SmallBundle();
  auto bundle = AssetBundle::FromFile((out / "bundle").string());
  ASSERT_TRUE(ReplaceFile((out / "bundle").string(), WriteBundle({{"Zeta", "txt", "", "newer"}})));
  EXPECT_EQ(bundle->LoadAsset<TextAsset>("Zeta")->text.view().size(), 5000u);
  EXPECT_EQ(AssetBundle::FromFile((out / "bundle").string())->LoadAsset<TextAsset>("Zeta")->text, String("newer"));
}

// The code that stores bundles rewrites their beginning before they are opened.
TEST_F(AssetsTest, RewritingTheBeginningLeavesTheAssetsAlone) {
  std::string payload = "2018.4.10f1 2018.4.26f1";
  std::string bytes = WriteBundle({{"text", "txt", "", payload}});
  ASSERT_EQ(bytes.substr(0, 18), BundleFormat::Prefix);
  for (auto [from, to] :
       {std::pair{BundleFormat::OldBuild, BundleFormat::Build}, std::pair{BundleFormat::Build, BundleFormat::OldBuild},
        std::pair{BundleFormat::OldBuild, BundleFormat::Build}}) {
    bytes.replace(0, 29, std::string(BundleFormat::Prefix) + std::string(to));
    std::size_t found = bytes.find(from, 29);
    ASSERT_LE(found + from.size(), BundleFormat::ReservedSize);
    bytes.replace(found, from.size(), to);
    EXPECT_EQ(AssetBundle::FromBytes(bytes, "rewritten")->LoadAsset<TextAsset>("text")->text, payload);
  }
}

TEST_F(AssetsTest, BrokenBundlesNameTheirFileAndGiveNothing) {
  const std::string whole = SmallBundle();
  auto attempt = [](std::string bytes) {
    auto bundle = AssetBundle::FromBytes(std::move(bytes), "here");
    return bundle && bundle->LoadAsset<TextAsset>("zeta") && bundle->LoadAsset<TextAsset>("alpha");
  };
  ASSERT_TRUE(attempt(whole));
  for (std::size_t size = 0; size < whole.size(); ++size) ASSERT_FALSE(attempt(whole.substr(0, size))) << size;
  for (std::size_t at = BundleFormat::ReservedSize; at < whole.size(); ++at) {
    std::string damaged = whole;
    damaged[at] ^= 0x40;
    ASSERT_FALSE(attempt(damaged)) << at;
  }
  EXPECT_THAT(heard, testing::Each(HasSubstr("here")));
  EXPECT_FALSE(AssetBundle::FromFile("/nowhere/bundle"));
  EXPECT_THAT(heard.back(), HasSubstr("/nowhere/bundle"));

  // An intact bundle around a broken asset: empty, with an impossible length, cut short, or without any sprites.
  std::string sprite = PackAtlas({{"a", Picture(3, 2), {}}});
  for (std::string bytes : {std::string(), std::string("\xFF\xFF\xFF\xFF{}", 6), sprite.substr(0, sprite.size() - 1),
                            std::string("\x02\0\0\0{}", 6), std::string("\x02\0\0\0[]", 6)}) {
    heard.clear();
    auto bundle = AssetBundle::FromBytes(WriteBundle({{"a", "sprite", "", bytes}}), "here");
    EXPECT_FALSE(bundle->LoadAsset<Sprite>("a"));
    EXPECT_THAT(heard, ElementsAre(HasSubstr("here: a:")));
  }
}

TEST_F(AssetsTest, NoAssetFillsTheMemoryOnItsOwnWord) {
  std::string noise(2200000, '\0');
  for (char& byte : noise) byte = static_cast<char>(world.random.Next());
  std::string bundle = WriteBundle({{"a", "bytes", "", noise}});
  bundle.replace(bundle.find("\"size\":2200000"), 14, "\"size\":5.5e8  ");
  std::uint32_t size;
  std::memcpy(&size, &bundle[BundleFormat::ReservedSize], 4);
  std::uint64_t sum = BundleFormat::Checksum(std::string_view(bundle).substr(BundleFormat::IndexStart, size));
  std::memcpy(&bundle[BundleFormat::ReservedSize + 4], &sum, 8);
  EXPECT_FALSE(AssetBundle::FromBytes(bundle, "here")->LoadAsset<TextAsset>("a"));
  EXPECT_THAT(heard, ElementsAre(HasSubstr("can't be that large")));
}

TEST_F(AssetsTest, APictureThatNobodySeesHasItsSize) {
  std::string atlas = PackAtlas({{"high", Picture(30, 500), {}}, {"wide", Picture(300, 10), {}}});
  auto bundle = AssetBundle::FromBytes(WriteBundle({{"Atlas", "atlas", "", atlas}}), "here");
  Picture::keepsPixels = false;
  auto loaded = bundle->LoadAsset<SpriteAtlas>("Atlas");
  Picture::keepsPixels = true;
  ASSERT_TRUE(loaded);
  auto wide = loaded->GetSprite("wide");
  EXPECT_EQ(wide->width, 300);
  EXPECT_EQ(wide->texture->Height(), 508);
}

TEST_F(AssetsTest, AnAtlasHoldsWhatWasPutIntoIt) {
  std::vector<AtlasPicture> pictures;
  for (int i = 0; i < 15; ++i) {
    Picture picture(1 + i * 97 % 100, 1 + i * 61 % 70);
    for (std::size_t at = 0; at < picture.pixels.size(); ++at) picture.pixels[at] = at % 4 == 3 ? 255 : i + 1;
    pictures.push_back({"p" + std::to_string(i), std::move(picture), {1, 2, 3, 4}});
  }
  pictures.push_back({"wide", Picture(3000, 10), {}});
  std::string bytes = PackAtlas(pictures);
  std::ranges::reverse(pictures);
  EXPECT_EQ(PackAtlas(pictures), bytes);

  std::uint32_t size;
  std::memcpy(&size, bytes.data(), 4);
  Json description = Json::parse(bytes.substr(4, size));
  std::vector<const char*> pages;
  const char* next = bytes.data() + 4 + size;
  for (auto& page : description["pages"])
    pages.push_back(std::exchange(next, next + page[0].get<int>() * page[1].get<int>() * 4));
  for (auto& each : pictures) {
    auto place = description["sprites"][each.name].get<std::vector<int>>();
    int stride = description["pages"][place[0]][0].get<int>(), height = description["pages"][place[0]][1].get<int>();
    ASSERT_EQ(place[3], each.picture.width);
    for (int y = 0; y < place[4]; ++y)
      ASSERT_EQ(0, std::memcmp(pages[place[0]] + ((height - 1 - place[2] - y) * stride + place[1]) * 4,
                               each.picture.At(0, y), std::size_t(place[3]) * 4))
          << each.name;
  }
}

TEST_F(AssetsTest, ShippedPicturesAreSprites) {
  WritePicture("UI/Shop/Atlas/panel.8-4-6-2.png", 20, 10, 200);
  WritePicture("UI/Shop/Atlas/icon.png", 5, 30, 100);
  WritePicture("UI/Shop/Back.12.png", 40, 40, 50);
  Write("UI/Shop/Broken.png", "no picture");
  Write("UI/Shop/Texts.message.json", R"({"A": "b"})");
  auto panel = Shipped::GetSprite("UI/Shop/Atlas/panel"), again = Shipped::GetSprite("ui/shop/Atlas/panel");
  EXPECT_EQ(panel->name, String("panel(Clone)"));
  EXPECT_NE(panel, again);
  EXPECT_EQ(panel->texture, again->texture);
  EXPECT_EQ(panel->texture, Shipped::GetSprite("UI/Shop/Atlas/icon")->texture);
  EXPECT_EQ(std::tuple(panel->width, panel->height, panel->border.left, panel->border.top), std::tuple(20, 10, 8, 2));
  EXPECT_EQ(Shipped::GetSprite("UI/Shop/Back")->border.right, 12);
  EXPECT_EQ(Shipped::Load<const Json>("UI/Shop/Texts")->at("A"), "b");
  EXPECT_FALSE(Shipped::Load<TemplateFile>("UI/Shop/Texts"));
  heard.clear();
  for (auto [path, reason] : {std::pair{"UI/Shop/Broken", "Broken.png: neither"},
                              {"UI/Shop/Atlas/none", "none"},
                              {"UI/Nowhere/Atlas/none", "Nowhere"},
                              {"none", "none"},
                              {"../x/y", "x/y"}}) {
    EXPECT_TRUE(Shipped::GetSprite(path)->texture);
    EXPECT_THAT(std::exchange(heard, {}), Contains(HasSubstr(reason)));
  }
}

class PackerTest : public AssetsTest {
 protected:
  PackerTest() {
    WritePicture("UI/Shop/Atlas/panel.8.png", 20, 10, 200);
    Write("UI/Shop/Prefab/Shop.json", R"({"components": {"Image": {"sprite": "UI/Shop/Atlas/panel"}}})");
    Write("UI/Home/Prefab/Home.json", R"({"children": {"a": {"template": "UI/Shop/Prefab/Shop"}}})");
    Write("master/master_thing.txt", "Id\n5");
    Write("scenes/Home/HomeTop.json", "{}");
  }
  std::unique_ptr<Packer> Run() {
    auto packer = std::make_unique<Packer>(out);
    packer->writeTable = [](std::string_view table, std::string_view text) {
      if (text.empty()) throw std::runtime_error("no columns");
      return std::string(table) + ":" + std::string(text);
    };
    packer->Run();
    return packer;
  }
  std::map<std::string, std::string> Published() {
    std::map<std::string, std::string> files;
    for (std::string kind : {"Asset", "Master"})
      for (auto& entry : fs::recursive_directory_iterator(out / kind))
        if (entry.is_regular_file()) files[fs::relative(entry.path(), out)] = BytesOf(entry.path());
    return files;
  }
  fs::path Version(const std::string& kind) {
    return out / kind / Json::parse(BytesOf(out / kind / "DlListInfo.json"))["listver"].get<std::string>();
  }
};

TEST_F(PackerTest, BundlesTablesAndListsArePublished) {
  EXPECT_THAT(Run()->problems, IsEmpty());
  fs::path assets = Version("Asset/Android");
  auto manifest =
      AssetBundle::FromFile((assets / "Android").string())->LoadAsset<AssetBundleManifest>("AssetBundleManifest");
  auto needed = manifest->GetAllDependencies("ui/home/prefab");
  EXPECT_THAT(std::vector(needed.data(), needed.dataEnd()), ElementsAre("ui/shop/atlas", "ui/shop/prefab"));
  EXPECT_EQ(manifest->GetAllDependencies("ui/nowhere").Length(), 0);
  EXPECT_EQ(manifest->GetAssetBundleHash("ui/shop/atlas"), String(DigestText(BytesOf(assets / "ui/shop/atlas"))));
  auto atlas = AssetBundle::FromFile((assets / "ui/shop/atlas").string())->LoadAsset<SpriteAtlas>("SpriteAtlas");
  EXPECT_EQ(atlas->GetSprite("panel")->border.left, 8);
  EXPECT_EQ(BytesOf(Version("Master") / "master_thing.pack"), "master_thing:Id\n5");
  EXPECT_TRUE(fs::exists(assets / "Android.manifest"));
  EXPECT_FALSE(fs::exists(assets / "scenes"));
}

TEST_F(PackerTest, OnlyWhatChangedIsPackedAgain) {
  Run();
  auto before = Published();
  auto written = fs::last_write_time(out / "Asset/Android/DlListInfo.json");
  auto again = Run();
  EXPECT_EQ(again->packedCount, 2);  // the manifest
  EXPECT_EQ(again->keptCount, 4);
  EXPECT_EQ(Published(), before);
  EXPECT_EQ(fs::last_write_time(out / "Asset/Android/DlListInfo.json"), written) << "a game may be reading there";

  fs::path begun = out / "packed/Asset/ui/shop/prefab";  // left by a packer that was killed
  fs::remove(begun);
  std::ofstream(begun) << "half";
  Run();
  EXPECT_EQ(Published(), before);
  fs::remove_all(out);
  Run();
  EXPECT_EQ(Published(), before);

  fs::remove_all(content / "UI/Shop");  // what was a bundle becomes a folder of bundles
  Write("UI/Home/Prefab/Inner/New.txt", "x");
  fs::remove(content / "UI/Home/Prefab/Home.json");
  EXPECT_THAT(Run()->problems, IsEmpty());
  EXPECT_TRUE(fs::exists(Version("Asset/Android") / "ui/home/prefab/inner"));
  EXPECT_FALSE(fs::exists(Version("Asset/Android") / "ui/shop"));
}

TEST_F(PackerTest, MistakesAreNamedAndKeepWhatWasPublished) {
  Run();
  auto before = Published();
  Write("UI/Shop/Prefab/shop.txt", "a second one of this name");
  Write("UI/Home/Prefab/Home.json", "{");
  Write("UI/Other/Atlas/bad.png", "no picture");
  Write("master/master_broken.txt", "");
  auto packer = Run();
  EXPECT_THAT(packer->problems,
              UnorderedElementsAre(HasSubstr("UI/Shop/Prefab/shop.txt"), HasSubstr("UI/Home/Prefab"),
                                   HasSubstr("UI/Other/Atlas/bad.png"), HasSubstr("master/master_broken.txt")));
  EXPECT_EQ(Published(), before);
  EXPECT_THAT(Run()->problems, testing::SizeIs(4));
}

TEST(DownloadListTest, HasItsForm) {
  std::vector<PublishedFile> files{
      {"b", std::string(32, 'A'), 1}, {"a/b.bin", std::string(32, 'B'), 100}, {"movie", "", 2}};
  std::string list = FileListBytes({files[1]});
  EXPECT_EQ(list, std::string("\0\0\0\x01\0\0\0\x01\0\x07"
                              "a/b.bin\0\x20",
                              19) +
                      std::string(32, 'B') + std::string("\0\0\0\x64", 4));
  std::string check = HashCheckBytes(files);
  EXPECT_LT(check.find("movie"), check.find("a/b.bin"));
  std::ranges::reverse(files);
  EXPECT_EQ(HashCheckBytes(files), check);
  EXPECT_EQ(DigestText("abc"), "900150983CD24FB0D6963F7D28E17F72");
}

}  // namespace
}  // namespace velden
