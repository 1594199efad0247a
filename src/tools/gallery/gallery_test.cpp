#include <gmock/gmock.h>

#include "engine/app/finder.h"
#include "engine/objects/templates.h"
#include "engine/testing/stage.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/toggle.h"

namespace velden {
namespace {

using testing::Contains;

class GalleryTest : public testing::Test {
 protected:
  GalleryTest() {
    Templates::Create("scenes/DesignCheck/Gallery", stage.canvas);
    stage.Step();
  }
  static bool IsReached(const GameObject& object) { return WhyNoTouch(object).IsNull(); }

  // Answers popups as a player would, and waits for covers and indicators.
  void ReturnTo(GameObject& tab) {
    if (!IsReached(tab)) ++covers;
    for (int i = 0; i < 100 && !IsReached(tab); ++i) {
      for (auto back : FindShown(stage.world, "BlessBack"))  // the other buttons of its screen only lead further in
        if (IsReached(*back)) stage.Tap(*back);
      for (Button* button : stage.world.FindAll<Button>())
        if (!IsReached(tab) && IsReached(button->gameObject())) stage.Tap(*button);
      stage.Wait(0.2);
    }
    ASSERT_TRUE(IsReached(tab)) << WhyNoTouch(tab).view();
  }
  void TouchAll(GameObject& page, GameObject& tab) {
    std::vector<Ptr<GameObject>> touched;
    for (Component* component : page.GetInChildren<Component>())
      if (dynamic_cast<PointerDownHandler*>(component) || dynamic_cast<PointerClickHandler*>(component))
        touched.push_back(&component->gameObject());
    for (const Ptr<GameObject>& object : touched) {
      if (!object || !IsReached(*object)) continue;
      stage.Tap(*object);
      stage.Wait(0.1);
      ++touches;
      if (object && IsReached(*object)) stage.Hold(*object, 1);
      ReturnTo(tab);
    }
  }
  Stage stage;
  int touches = 0, covers = 0;
};

TEST_F(GalleryTest, EverythingCanBeTouched) {
  GameObject& pages = stage.Find("_page");
  for (auto& tab : stage.Find("_tabs").children()) {
    SCOPED_TRACE(tab->name.str());
    stage.Tap(*tab);
    stage.Wait(1);
    GameObject* page = pages.children().back().get();
    EXPECT_TRUE(page->activeSelf());
    stage.Look("gallery_" + page->name.ToLower().str());
    TouchAll(*page, *tab);
  }
  EXPECT_GT(touches, 50);
  EXPECT_GT(covers, 10);
  EXPECT_THAT(stage.Logged(LogKind::ERROR), testing::IsEmpty());
}

TEST_F(GalleryTest, TheOldOptionScreenLeadsToItsPages) {
  auto touch = [&](const char* target) {
    stage.Tap(target);
    stage.Wait(0.5);
  };
  touch("足");
  touch("HelpButton");
  stage.Look("old_help");
  stage.Tap("Button2");
  stage.Tap("Bg");
  stage.Wait(0.5);
  EXPECT_TRUE(stage.IsShown("TipsImage")) << "a touch counts only once it has opened";
  stage.Look("old_help_tips");
  touch("Bg");
  EXPECT_FALSE(stage.IsShown("TipsImage"));
  touch("BackButton");

  touch("MyProfileButton");
  stage.Look("old_profile");
  touch("EditButton");
  stage.Look("old_profile_edit");
  touch("NameEditButton");
  touch("InputTextBox");
  stage.Type("さま");
  touch("DecideButton");
  touch("CloseButton");
  EXPECT_THAT(stage.TextOf("PlayerName").str(), testing::HasSubstr("さま"));
}

TEST_F(GalleryTest, ABlessingIsChosenWithoutTheServers) {
  auto touch = [&](const char* target) {
    stage.Tap(target);
    stage.Wait(1);
  };
  touch("加護");
  touch("加護を選ぶ");
  stage.Tap(*FindShown(stage.world, "CityButton")[0]);
  stage.Wait(1);
  stage.Look("gallery_blessing_chosen");
  String promised = stage.TextOf("_paramRow0/_afterText");
  EXPECT_NE(stage.TextOf("_paramRow0/_nowText"), promised);
  touch("_okButton");
  touch("加護を選ぶ");
  EXPECT_EQ(stage.TextOf("_paramRow0/_nowText"), promised);
  touch("BlessBack");
  EXPECT_FALSE(stage.IsShown("BlessSelect"));
}

TEST_F(GalleryTest, WidgetsSayWhatHappensToThem) {
  stage.Tap("一覧");
  stage.Step(2);
  stage.Drag("Column", {0, 300});
  EXPECT_THAT(stage.Texts(), Contains("No.5"));
  stage.Tap("5,000行目へ");
  stage.Wait(1.5);
  EXPECT_THAT(stage.Texts(), Contains("No.5000"));

  stage.Tap("押す");
  stage.Hold("_longPressButton", 0.75);
  EXPECT_EQ(stage.TextOf("_longPressText"), "くり返し 2回");
  stage.Hold("_endingButton", 1);
  EXPECT_EQ(stage.TextOf("_endingText"), "詳細が開く");
  stage.Tap("_exButton");
  stage.Wait(1.1);
  EXPECT_EQ(stage.TextOf("_exText"), "1回終わりました");

  stage.Tap("切替");
  stage.Tap("_bgmToggle");
  EXPECT_EQ(stage.TextOf("_bgmText"), "静かです");

  stage.Tap("頁");
  stage.Wait(0.2);
  stage.Drag("_banners", {-288, 0});
  stage.Wait(1);
  EXPECT_EQ(stage.TextOf("_bannerText"), "1枚目から2枚目へ");
}

TEST_F(GalleryTest, AHoleMovesToTheFirstButton) {
  stage.Tap("試");
  stage.Step(2);
  EXPECT_FALSE(IsReached(stage.Find("Button1")));
  EXPECT_TRUE(IsReached(stage.Find("Button2")));
  stage.Tap("動かす");
  EXPECT_TRUE(IsReached(stage.Find("Button1")));
  EXPECT_FALSE(IsReached(stage.Find("Button2")));
  stage.Drag("Numbers", {0, 300});
  EXPECT_THAT(stage.Texts(), Contains("4"));
}

}  // namespace
}  // namespace velden
