#include "tools/talk_check/effect_viewer.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "engine/assets/bundle_format.h"
#include "engine/platform/files.h"
#include "engine/platform/worker.h"
#include "engine/testing/album.h"
#include "engine/ui/input/dropdown.h"
#include "frame/testing/game_stage.h"
#include "storage/assets/bundle_files.h"
#include "talk/effects/talk_effects.h"
#include "tools/editor/talk_effect_utility.h"

namespace velden {
namespace {

using namespace testing;

TEST(EffectViewerTest, AFigureIsFilmedAtEachPlace) {
  Album::Open();
  GameStage stage;
  Templates::ProvideScenes(stage.world);
  stage.world.LoadScene("EffectViewer");
  stage.Step();
  auto await = [&](const Func<bool>& condition) {
    stage.WaitUntil([&] {
      Worker::WaitForAll();
      return condition();
    });
  };
  auto choose = [&](const char* list, const char* entry) {
    auto& dropdown = stage.Get<Dropdown>(list);
    for (int i = 0; i < dropdown.Options().Length(); ++i)
      if (dropdown.Options()[i] == entry) return dropdown.SetValue(i);
    FAIL() << entry;
  };
  auto& camera = stage.Get<TalkEffectCamera>("TalkCharacterCamera");
  await([&] { return camera.State() == TalkEffectCamera::STATE::READY; });
  choose("_effect", "Effect/ef_talk/ef_heart");
  await([&] { return stage.world.FindOne<FigureEffect>(); });
  EXPECT_TRUE(stage.Get<RawImage>("TalkImage").texture);
  stage.Wait(1);
  stage.Look("effect_viewer");

  stage.Tap("左");
  stage.Step();
  EXPECT_FLOAT_EQ(stage.Find("TalkImage").transform.anchorMin.x, 0.2125f);
  choose("_figure", "homura(タヴリン)");
  await([&] { return stage.world.FindOne<FigureEffect>(); });
  choose("_effect", "Effect/ef_talk/ef_snow");
  await([&] { return stage.world.FindOne<ScreenEffect>(); });
  EXPECT_FALSE(stage.world.FindOne<FigureEffect>());
  stage.Wait(2);
  stage.Look("effect_viewer_weather");
}

TEST(TalkEffectUtilityTest, EffectsAreFoundInFoldersAndBundles) {
  EXPECT_THAT(TalkEffectUtility::EffectPathsOf({"EF_Fire_01.json", "sub/ef_a.json", "notes.txt"}),
              ElementsAre("Effect/ef_talk/ef_fire_01", "Effect/ef_talk/sub/ef_a"));
  GameStage stage;
  String folder = BundleFiles::DownloadFolder() + "effect";
  std::filesystem::create_directories(folder.str() + "/sub");
  std::string bundle = WriteBundle({{"ef_heart", "template", "", "{}"}, {"ef_snow", "template", "", "{}"}});
  for (const char* name : {"/ef_talk", "/sub/ef_more"}) ReplaceFile(folder + name, bundle);
  EXPECT_THAT(TalkEffectUtility::AssetsIn("effect/ef_talk"), UnorderedElementsAre("ef_heart", "ef_snow"));
  EXPECT_THAT(TalkEffectUtility::FilesBelow(folder), ElementsAre(folder + "/sub/ef_more", folder + "/ef_talk"));
  EXPECT_THAT(TalkEffectUtility::FilesBelow(folder + "/none"), IsEmpty());

  auto& tool = *stage.world.Create<TalkEditorTool>("Tool");
  tool.AskForFolder("nobody listens");
  String asked;
  tool.Setup([&](const String& path) { asked = path; });
  tool.AskForFolder("chapter");
  EXPECT_EQ(asked, "chapter");
}

}  // namespace
}  // namespace velden
