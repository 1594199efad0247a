#include "quest/result/egg_discovery.h"

#include <gtest/gtest.h>

#include "frame/screens/open_list.h"
#include "frame/testing/game_stage.h"
#include "master/testing/links.h"

namespace velden {
namespace {

Task ShowResult(Ref<bool> isWhole) {
  co_await DiscoverEggs({"★3_homura"}, /*isAutoLap=*/false);
  *isWhole = true;
}

TEST(EggDiscovery, TheResultGoesOnAlsoWhereItFails) {
  GameStage stage;
  FillAllFromContent();
  auto isWhole = New<bool>(false);
  stage.world.Create<Component>("Result")->StartTask(ShowResult(isWhole));
  stage.WaitUntil([] { return OpenList::IsAnyOpen(); });
  stage.Find("_btnSkip").Destroy();
  stage.Wait(1);
  EXPECT_TRUE(*isWhole);
  EXPECT_FALSE(OpenList::IsAnyOpen() || stage.IsShown("_timeline"));
}

TEST(EggDiscovery, AWhistleIsNotCalledAnEgg) {
  GameStage stage;
  FillAllFromContent();
  for (auto [tavrin, title] : {std::pair("★3_homura", "タマゴ発見！"), {"★4_kodama", "笛をもらった！"}}) {
    StartedTask show = stage.world.Create<Component>("Result")->StartTask(DiscoverEggs({tavrin}, false));
    stage.WaitUntil([&] { return stage.IsShown("_tapHint"); });
    stage.Look(tavrin == std::string("★4_kodama") ? "egg_discovery_whistle" : "egg_discovery");
    EXPECT_EQ(stage.TextOf("_titleText"), title);
    stage.Tap("_btnSkip");
    stage.WaitUntil([&] { return show.IsOver(); });
  }
}

}  // namespace
}  // namespace velden
