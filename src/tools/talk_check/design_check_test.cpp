#include <gtest/gtest.h>

#include "engine/platform/worker.h"
#include "engine/testing/album.h"
#include "engine/ui/input/dropdown.h"
#include "engine/ui/input/input_field.h"
#include "frame/popups/popup.h"
#include "frame/testing/game_stage.h"
#include "models/character/motion_managers.h"
#include "models/character/rider_face.h"
#include "talk/player/talk_script_manager.h"
#include "talk/view/talk_script_view.h"

namespace velden {
namespace {

class DesignCheckTest : public testing::Test {
 protected:
  DesignCheckTest() {
    Album::Open();
    Templates::ProvideScenes(stage.world);
    stage.world.LoadScene("DesignCheck");
    Await([] { return TalkScriptManager::Exists() && TalkScriptManager::Instance()->View; });
    stage.Tap("_detailButton");
    stage.Wait(0.5);
  }
  void Await(const Func<bool>& condition) {
    stage.WaitUntil([&] {
      Worker::WaitForAll();
      return condition();
    });
  }
  const TalkScriptView& View() const { return *TalkScriptManager::Instance()->View; }
  GameObject* ModelAt(TalkPosition position) const {  // null: none
    GameObject* anchor = View().StandAt(position)->anchor;
    return anchor->ChildCount() > 0 ? anchor->Child(0) : nullptr;
  }
  void Load(const char* name, const char* place, TalkPosition position) {
    Ptr<GameObject> before = ModelAt(position);
    stage.Get<InputField>("modelInput").SetText(name);
    stage.Tap(Format("_place/{0}", place));
    stage.Tap("_loadButton");
    Await([&] { return ModelAt(position) && !before; });
    stage.Step();
  }
  void ScrollTo(float part) {
    stage.Get<ScrollRect>("Settings").SetVerticalNormalizedPosition(1 - part);
    stage.Step();
  }

  GameStage stage;
};

TEST_F(DesignCheckTest, ThreeFiguresAreStagedAtNight) {
  Load("aoi", "左", TalkPosition::LEFT);
  Load("homura(敵)", "中", TalkPosition::CENTER);
  Load("ren", "右", TalkPosition::RIGHT);
  stage.Look("design_check_settings");
  ScrollTo(1);
  stage.Tap("3人");
  stage.Tap("夜");
  stage.Look("design_check_more_settings");
  stage.Tap("_referenceButton");
  stage.Wait(0.5);
  stage.Look("design_check_backgrounds");
  stage.Tap("村_夜");
  stage.Tap("_openButton");
  Await([&] { return bool(View().backgroundImage->sprite); });
  EXPECT_EQ(stage.TextOf("bgPathText"), "Talk/Background/village_night/image");
  stage.Tap("_detailButton");
  stage.Wait(1);
  stage.Look("design_check");
}

TEST_F(DesignCheckTest, AFigureIsReplacedPosedAndSentBack) {
  using enum TalkPosition;
  Load("aoi", "左", LEFT);
  Ptr<GameObject> aoi = ModelAt(LEFT);
  Load("ren", "左", LEFT);
  EXPECT_FALSE(aoi);
  EXPECT_EQ(View().StandAt(LEFT)->anchor->ChildCount(), 1);

  auto choose = [this](const char* list, int value) { stage.Get<Dropdown>(list).SetValue(value); };
  auto& motion = *ModelAt(LEFT)->Get<RiderTalkMotionManager>();
  choose("Pose", 2);
  choose("Expression", 4);
  stage.Tap("_poseButton");
  EXPECT_TRUE(motion.IsInMotion(RiderTalkMotionManager::MOTION_INDEX::ANGRY));
  for (const char* list : {"Pose", "Expression", "Eye", "EyeDirection", "Mouth"}) choose(list, 100);  // the last
  stage.Tap("_poseButton");
  EXPECT_TRUE(motion.IsInMotion(RiderTalkMotionManager::MOTION_INDEX::TALK_WAIT)) << "nobody has such a motion";

  const TalkStand& stand = *View().StandAt(LEFT);
  stage.Tap("_priority");
  EXPECT_EQ(stand.canvas->sortingOrder, 30);
  stage.Tap("_place/右");
  stage.Tap("_priority");
  EXPECT_EQ(View().StandAt(RIGHT)->canvas->sortingOrder, 31);
  stage.Tap("_place/左");
  stage.Tap("_priority");
  EXPECT_EQ(stand.canvas->sortingOrder, 40);
  EXPECT_EQ(stand.panel->rawImage->color.value, Color{});

  stage.Get<InputField>("modelInput").SetText("aoi");
  stage.Tap("_loadButton");
  Load("ren", "左", LEFT);
  stage.Wait(1);
  EXPECT_EQ(View().StandAt(LEFT)->anchor->ChildCount(), 1) << "the first of two quick choices goes again";

  for (const char* nobody : {"", "だれか(敵)", "UI/Item/nobody"}) {
    stage.Get<InputField>("modelInput").SetText(nobody);
    stage.Tap("_loadButton");
    Await([] { return Popup::IsAnyOpen(); });  // a popup says that there is nothing to show
    stage.Wait(0.5);
    stage.Tap("_button1");
    stage.Wait(0.5);
    EXPECT_EQ(View().StandAt(LEFT)->anchor->ChildCount(), 1) << nobody;
  }
  stage.Get<InputField>("modelInput").SetText("UI/Icon/Atlas/mail");
  stage.Tap("_loadButton");
  Await([&] { return View().FigureKindAt(LEFT) == TalkScriptUtility::FigureKind::SILHOUETTE; });
  EXPECT_FALSE(ModelAt(LEFT));
  for (int again = 0; again < 2; ++again) stage.Tap("_deleteButton");
  EXPECT_EQ(View().FigureKindAt(LEFT), TalkScriptUtility::FigureKind::NONE);
}

TEST_F(DesignCheckTest, TheBackgroundIsMovedByNumbersOnly) {
  ScrollTo(1);
  stage.Get<InputField>("bgSizeX").SetText("1.5");
  stage.Get<InputField>("bgOffsetY").SetText("-120");
  stage.Get<InputField>("bgOffsetX").SetText("");
  stage.Tap("_changeButton");
  const Transform& place = View().backgroundImage->gameObject().parent()->transform;
  EXPECT_EQ(place.scale, (Vector3{1.5f, 1, 1}));
  EXPECT_EQ(place.anchoredPosition, (Vector2{0, -120}));
  for (bool isShown : {false, true}) {
    stage.Tap("_message");
    stage.Wait(0.5);
    EXPECT_EQ(stage.IsShown(*View().talkText), isShown);
  }
}

}  // namespace
}  // namespace velden
