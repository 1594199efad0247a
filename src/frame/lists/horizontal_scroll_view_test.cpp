#include "frame/lists/horizontal_scroll_view.h"

#include <gmock/gmock.h>

#include "engine/testing/stage.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text_element.h"
#include "frame/input/long_press.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;
using SLIDE_STATE = HorizontalScrollView::SLIDE_STATE;

class HorizontalScrollViewTest : public testing::Test {
 protected:
  void SetUp() override {
    GameObject* object = stage.canvas->NewChild("Scroll");
    object->transform.sizeDelta = {600, 300};
    object->Add<Image>();
    object->NewChild("Content")->transform.Stretch();
    object->NewChild("Indicator")->transform.Stretch();
    int x = -1;
    for (const char* arrow : {"LeftButton", "RightButton"}) {
      GameObject* button = object->NewChild(arrow);
      button->transform.sizeDelta = {40, 40};
      button->transform.anchoredPosition = {320.0f * static_cast<float>(x), 0};
      button->Add<Button>();
      x = 1;
    }
    scroll = object->Add<HorizontalScrollView>();
    scroll->WhenTurned([this](int now, int before) { changes.emplace_back(now, before); });
  }
  void Fill(int count, int current = 0) {
    scroll->ClearPages();
    for (int i = 0; i < count; ++i) {
      GameObject* node = scroll->gameObject().Find("Content")->NewChild(Format("Page {0}", i));
      node->transform.sizeDelta = {pageWidth, 300};
      node->Add<TextElement>()->text = Format("{0}", i);
      GameObject* corner = node->NewChild("Corner");
      corner->transform.sizeDelta = {60, 30};
      corner->transform.anchoredPosition = {160, 130};
      corner->Add<Button>();
    }
    scroll->ShowPages(current);
    stage.Step();
  }
  // What stands in the middle third, and where.
  float Offset() const { return scroll->GetCurrentNodeObject()->transform.anchoredPosition.x; }

  Stage stage;
  float pageWidth = 400;
  HorizontalScrollView* scroll = nullptr;
  std::vector<std::pair<int, int>> changes;
};

TEST_F(HorizontalScrollViewTest, ADragTurnsThePageAndItSettles) {
  Fill(5);
  stage.Press("Scroll");
  stage.Move({-130, 0}, 5);
  EXPECT_THAT(changes, ElementsAre(Pair(1, 0)));
  stage.Step(3);  // the finger rests: no swing
  stage.Release();
  EXPECT_EQ(scroll->State, SLIDE_STATE::SETTLING);
  stage.Wait(0.3);
  EXPECT_EQ(scroll->State, SLIDE_STATE::STOP);
  EXPECT_EQ(Offset(), 0);
  EXPECT_EQ(scroll->GetCurrentIndex(), 1);
  EXPECT_EQ(scroll->GetLeftNodeObject()->transform.anchoredPosition.x, -400);
  EXPECT_THAT(changes, ElementsAre(Pair(1, 0)));

  stage.Drag("Scroll", {60, 0}, 3);  // a flick goes on by itself
  EXPECT_EQ(scroll->State, SLIDE_STATE::COASTING);
  stage.Wait(1);
  EXPECT_EQ(scroll->State, SLIDE_STATE::STOP);
  EXPECT_EQ(scroll->GetCurrentIndex(), 0);
  EXPECT_EQ(Offset(), 0);

  pageWidth = 300;  // small ones go one further
  Fill(7, 4);
  stage.Drag("Scroll", {60, 0}, 3);
  stage.Wait(1);
  EXPECT_EQ(scroll->GetCurrentIndex(), 2);
}

TEST_F(HorizontalScrollViewTest, ASinglePageStaysAndNoneIsNoError) {
  Fill(2);
  Fill(0);
  EXPECT_EQ(scroll->GetCurrentIndex(), 0);
  Fill(1);
  stage.Drag("Scroll", {-200, 0});
  scroll->TurnRight();
  EXPECT_EQ(scroll->State, SLIDE_STATE::STOP);
  EXPECT_EQ(Offset(), 0);
  EXPECT_THAT(changes, IsEmpty());
}

TEST_F(HorizontalScrollViewTest, AFewPagesFillARing) {
  scroll->hasIndicator = true;
  std::vector<String> copied;
  scroll->WhenCopied([&](Ptr<GameObject> node, Ptr<GameObject> copy) {
    EXPECT_NE(node, copy);
    copied.push_back(node->name);
  });
  for (auto [contents, nodes] : {std::pair(2, 6), {3, 6}, {4, 8}, {5, 5}}) {
    Fill(contents);
    stage.Step();
    EXPECT_EQ(scroll->gameObject().Find("Content")->ChildCount(), nodes);
    EXPECT_EQ(scroll->gameObject().Find("Indicator")->ChildCount(), contents);
  }
  EXPECT_EQ(copied.size(), 4 + 3 + 4);
  EXPECT_THAT(stage.Logged(LogKind::ERROR), IsEmpty());
  Fill(2);
  changes.clear();
  for (int i = 1; i <= 7; ++i) {
    stage.Tap("RightButton");
    stage.Wait(0.6);
    EXPECT_EQ(scroll->GetCurrentNodeIndex(), i % 6);
    EXPECT_EQ(stage.TextOf(*scroll->GetCurrentNodeObject()), Format("{0}", i % 2));
    EXPECT_THAT(changes.back(), Pair(i % 2, (i + 1) % 2));
    EXPECT_EQ(scroll->GetRightNodeObject()->transform.anchoredPosition.x, 400);
    EXPECT_EQ(scroll->GetLeftNodeObject()->transform.anchoredPosition.x, -400);
    EXPECT_TRUE(scroll->GetRightNodeObject()->activeSelf() && scroll->GetLeftNodeObject()->activeSelf());
  }
}

TEST_F(HorizontalScrollViewTest, WithoutALoopItEnds) {
  scroll->isLoop = false;
  Fill(3);
  auto& left = stage.Get<Button>("LeftButton");
  auto& right = stage.Get<Button>("RightButton");
  EXPECT_FALSE(left.interactable);
  scroll->TurnLeft();
  scroll->TurnRight();  // it still waits for the first
  EXPECT_THAT(changes, IsEmpty());
  stage.Wait(0.6);
  scroll->SetCurrentNode(2);
  EXPECT_FALSE(right.interactable);
  EXPECT_TRUE(left.interactable);
  EXPECT_EQ(Offset(), 0);
  scroll->SetCurrentNode(3);
  stage.ExpectLog(LogKind::ERROR, "指定インデックスが範囲をオーバーしています");
  EXPECT_EQ(scroll->GetCurrentIndex(), 2);
  stage.Drag("Scroll", {-300, 0});
  stage.Wait(1);
  EXPECT_EQ(scroll->GetCurrentIndex(), 2);
  EXPECT_EQ(Offset(), 0);
  Fill(2, 7);
  stage.ExpectLog(LogKind::ERROR, "nodeList 配列オーバー");
  EXPECT_EQ(scroll->GetCurrentIndex(), 0);
}

TEST_F(HorizontalScrollViewTest, ADragThatBeginsOnAButtonGivesNoTap) {
  Fill(5);
  auto* button = scroll->GetCurrentNodeObject()->Add<LongPressButton>();
  std::vector<std::string> heard;
  button->onClickEvent.Add([&] { heard.push_back("click"); });
  button->onLongPressStart.Add([&] { heard.push_back("start"); });
  stage.Step();
  stage.Drag(*button, {-50, 0});
  stage.Wait(1);
  EXPECT_THAT(heard, IsEmpty());
  stage.Press(*button);
  stage.Wait(0.6);
  stage.Move({-30, 0}, 3);
  EXPECT_TRUE(button->IsLongPressing);
  EXPECT_TRUE(scroll->IsDragging);
  stage.Release();
  EXPECT_FALSE(button->IsLongPressing);
  EXPECT_FALSE(scroll->IsDragging);
  EXPECT_THAT(heard, ElementsAre("start"));
}

TEST_F(HorizontalScrollViewTest, ATouchThatIsCutOffLetsGo) {
  Fill(5);
  stage.Press("Scroll");
  EXPECT_EQ(scroll->State, SLIDE_STATE::TOUCHING);
  stage.Pause();
  stage.Resume();
  stage.Wait(1);
  EXPECT_EQ(scroll->State, SLIDE_STATE::STOP);
  stage.Press("Scroll");
  scroll->gameObject().SetActive(false);
  stage.Release();
  scroll->gameObject().SetActive(true);
  stage.Wait(1);
  EXPECT_EQ(scroll->State, SLIDE_STATE::STOP);
}

TEST_F(HorizontalScrollViewTest, ItWaitsForThePicturesOfItsPages) {
  Fill(3);
  scroll->ClearPages();
  GameObject* content = scroll->gameObject().Find("Content");
  CanvasGroup* group = nullptr;
  for (int i = 0; i < 3; ++i) group = content->NewChild("Page")->Add<CanvasGroup>();
  group->alpha = 0;
  scroll->ShowPages(0);
  stage.Step(10);
  EXPECT_FALSE(stage.IsShown("Scroll"));
  scroll->gameObject().SetActive(false);
  scroll->gameObject().SetActive(true);
  group->alpha = 1;
  stage.Step();
  EXPECT_TRUE(stage.IsShown("Scroll"));
  EXPECT_EQ(content->ChildCount(), 6);
}

}  // namespace
}  // namespace velden
