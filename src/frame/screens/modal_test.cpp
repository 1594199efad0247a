#include "frame/screens/modal.h"

#include <gmock/gmock.h>

#include "engine/app/finder.h"
#include "engine/assets/shipped.h"
#include "engine/objects/templates.h"
#include "frame/menu/footer_menu.h"
#include "frame/popups/picture_pages_modal.h"
#include "frame/screens/open_list.h"
#include "frame/screens/sub_screen.h"
#include "frame/testing/button_below.h"
#include "frame/testing/game_stage.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Modal : ModalWindow {
  std::vector<std::string> calls;
  void OnModalOpenAction() override { calls.push_back(IsModalOpen() ? "was open" : "open"); }
  void OnModalCloseAction() override { calls.push_back(IsModalClosed() ? "was closed" : "close"); }
};

Task OpenInNextFrame(String path) {
  co_await NextFrame();
  Templates::Create<Modal>(path)->ModalOpen();
}

class ModalTest : public testing::Test {
 protected:
  GameStage stage;
};

TEST_F(ModalTest, OpensAndClosesWithItsWindow) {
  auto& modal = *stage.canvas->NewChild("Modal")->Add<Modal>();
  modal.gameObject()
      .Find("_windowAnimator")
      ->Get<Animator>()
      ->SetAnimation(Shipped::Load<const Animation>("animations/modal"));
  stage.Step();
  modal.ModalClose();  // was never open
  stage.Step();
  EXPECT_THAT(std::exchange(modal.calls, {}), ElementsAre("was closed"));

  for (int round = 0; round < 2; ++round) {
    modal.ModalOpen();
    stage.Step(3);
    modal.ModalOpen();
    modal.ModalClose();  // while it still opens
    EXPECT_THAT(modal.calls, IsEmpty());
    stage.Wait(1);
    EXPECT_TRUE(modal.IsModalClosed());
    EXPECT_THAT(std::exchange(modal.calls, {}), ElementsAre("open", "close"));
  }
}

Task ReadModal(Ref<Ptr<PlainModal>> opened) {
  SubScreen<PlainModal> modal("UI/Kit/Modal");
  modal->Open(1);
  *opened = modal.operator->();
  co_await modal.Closed();
}

TEST_F(ModalTest, WhoWaitsForAModalGoesOnBeforeWhatLiesBelowIsClicked) {
  ButtonBelow below(stage);
  for (bool byItself : {false, true}) {
    SCOPED_TRACE(byItself);
    auto opened = New<Ptr<PlainModal>>();
    below.Await(ReadModal(opened));
    stage.Wait(0.5);
    byItself ? (*opened)->ModalClose() : OpenList::Leave((*opened)->gameObject());
    below.ExpectItsClickComesLater();
  }
}

TEST_F(ModalTest, TheBackKeyLeavesNothingWhileAModalCloses) {
  int left = 0;
  OpenList::EntryOf(*stage.canvas->NewChild("Screen")).back = [&] { ++left; };
  for (bool byItself : {false, true}) {
    SCOPED_TRACE(byItself);
    auto* modal = Templates::Create<PlainModal>("UI/Kit/Modal");
    Ptr<GameObject> window = &modal->gameObject();
    modal->Open(1);
    stage.Wait(0.5);
    byItself ? modal->ModalClose() : OpenList::Leave(*window);
    stage.Step();
    stage.PressBack();
    EXPECT_TRUE(window);
    EXPECT_EQ(left, 0);
    stage.Wait(0.5);
    EXPECT_FALSE(window);
  }
}

TEST_F(ModalTest, CoversWhatLiesBelowFromItsFirstFrame) {
  int clicks = 0;
  auto& below = *Templates::Create("UI/Kit/Button", stage.canvas)->Get<Button>();
  below.onClick.Add([&] { ++clicks; });
  stage.Tap(below);
  below.StartTask(OpenInNextFrame("UI/Kit/Modal"));
  stage.Step();
  EXPECT_FALSE(WhyNoTouch(below.gameObject()).IsNull());
  stage.PressAt(stage.MiddleOf(below));
  stage.Release();
  EXPECT_EQ(clicks, 1);
}

TEST_F(ModalTest, TakesNoClickWhileItClosesAndAgainOnceItOpens) {
  auto& modal = *Templates::Create<Modal>("UI/Kit/Modal");
  int clicks = 0;
  stage.Get<Button>("_buttonClose").onClick.Add([&] {
    ++clicks;
    modal.ModalClose();
  });
  for (int round : {1, 2}) {
    modal.ModalOpen();
    stage.WaitUntil([&] { return modal.IsModalOpen(); });
    stage.Tap("_buttonClose");
    stage.Tap("_buttonClose");
    EXPECT_EQ(clicks, round);
    stage.WaitUntil([&] { return modal.IsModalClosed(); });
  }
}

TEST_F(ModalTest, TheCloseButtonDoesWhatTheBackKeyDoes) {
  for (bool hasMenu : {false, true}) {
    if (hasMenu) FooterMenu::Instance();
    Ptr<PlainModal> modal = stage.canvas->NewChild("Modal")->Add<PlainModal>();
    modal->Open(6);
    stage.Wait(0.1);
    EXPECT_TRUE(modal->IsModalOpen());
    EXPECT_EQ(OpenList::Names(), "Modal");
    stage.Tap("_buttonClose");
    stage.WaitUntil([&] { return !modal; });
    EXPECT_THAT(stage.TakeSounds(), ElementsAre("SeSystemRequest 6", "SeSystemRequest 2"));
    EXPECT_FALSE(stage.canvas->Find("Modal"));
    EXPECT_EQ(stage.Scene(), "Home");
  }
}

TEST_F(ModalTest, PagesAreTurned) {
  auto open = [&](std::vector<PicturePage> pages) {
    auto* popup = Templates::Create<PicturePagesModal>("UI/Common/Prefab/PopupWithImage");
    if (!popup->ShowPages(List<PicturePage>(pages))) return false;
    stage.WaitUntil([popup] { return popup->IsModalOpen(); });
    return true;
  };
  EXPECT_FALSE(open({}));
  stage.world.FindOne<PicturePagesModal>()->gameObject().Destroy();
  stage.Step();

  ASSERT_TRUE(open({{"一", "a", "x/1"}, {"二", "b", "x/2"}, {"三", "c", "x/3"}}));
  auto state = [&] {
    return Format("{0} {1} {2}{3}", stage.TextOf("Title"), stage.TextOf("Pages"),
                  stage.IsShown("_btnPrevPage") ? "<" : "", stage.IsShown("_btnNextPage") ? ">" : "");
  };
  EXPECT_EQ(state(), "一 1/3 >");
  stage.Tap("_btnNextPage");
  EXPECT_EQ(state(), "二 2/3 <>");
  stage.Tap("_btnNextPage");
  EXPECT_EQ(state(), "三 3/3 <");
  stage.Tap("_btnPrevPage");
  EXPECT_EQ(state(), "二 2/3 <>");
  stage.Tap("_buttonClose");
  stage.WaitUntil([&] { return !stage.world.FindOne<PicturePagesModal>(); });

  ASSERT_TRUE(open({{"一", "a", "x/1"}}));
  EXPECT_FALSE(stage.IsShown("Pages") || stage.IsShown("_btnPrevPage") || stage.IsShown("_btnNextPage"));
}

}  // namespace
}  // namespace velden
