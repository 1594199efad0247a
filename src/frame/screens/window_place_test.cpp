#include "frame/screens/window_place.h"

#include <gtest/gtest.h>

#include "engine/ui/canvas.h"
#include "frame/screens/modal.h"
#include "frame/screens/open_list.h"
#include "frame/testing/game_stage.h"

namespace velden {
namespace {

class WindowPlaceTest : public testing::Test {
 protected:
  Canvas& Open(const char* name, std::int32_t from, std::int32_t inner = 0, OpenLayer layer = {}) {
    auto* window = stage.world.New(name);
    auto* canvas = window->Add<Canvas>();
    canvas->sortingOrder = from;
    if (inner) window->NewChild("Interface")->Add<Canvas>()->sortingOrder = inner;
    OpenList::EntryOf(*window, layer);
    return *canvas;
  }
  static std::int32_t InnerOf(const Canvas& canvas) {
    return canvas.gameObject().Find("Interface")->Get<Canvas>()->sortingOrder;
  }
  static constexpr std::int32_t Screen = 100, Header = 200, Modal = 300;
  GameStage stage;
};

TEST_F(WindowPlaceTest, EachStandsAboveWhatIsOpen) {
  Canvas &list = Open("List", Screen), &profile = Open("Profile", Screen, Screen + 1), &item = Open("Item", Screen);
  EXPECT_LT(list.sortingOrder, profile.sortingOrder);
  EXPECT_EQ(InnerOf(profile), profile.sortingOrder + 1);
  EXPECT_LT(InnerOf(profile), item.sortingOrder);
  EXPECT_LT(item.sortingOrder, Header);

  Canvas &question = Open("Question", Modal), &page = Open("Page", Screen, Screen + 1), &next = Open("Next", Modal);
  EXPECT_EQ(question.sortingOrder, Modal);
  EXPECT_LT(question.sortingOrder, page.sortingOrder);
  EXPECT_LT(InnerOf(page), next.sortingOrder);

  OpenList::Remove(question.gameObject());  // in the middle: nothing above it moves down
  Canvas& last = Open("Last", Modal);
  EXPECT_LT(next.sortingOrder, last.sortingOrder);
}

TEST_F(WindowPlaceTest, OnlyWhatIsStillOpenLiftsAWindow) {
  Canvas& modal = Open("Modal", Modal);
  OpenList::Remove(modal.gameObject());  // it still fades out
  EXPECT_LT(Open("Screen", Screen).sortingOrder, Header);

  Canvas& resting = Open("Resting", Modal);
  resting.gameObject().SetActive(false);
  EXPECT_LT(Open("Second", Screen).sortingOrder, Header);

  Canvas& error = Open("Error", 1001, 0, OpenLayer::ERRORS);
  EXPECT_LT(Open("BelowTheError", Modal).sortingOrder, error.sortingOrder);

  Canvas &page = Open("Page", 501, 0, OpenLayer::PAGES), &below = Open("BelowThePage", Modal);
  EXPECT_LT(below.sortingOrder, page.sortingOrder);
  OpenList::PutOver(page.gameObject(), below.gameObject());  // it shows details of something on the page
  EXPECT_LT(page.sortingOrder, below.sortingOrder);
}

TEST_F(WindowPlaceTest, AModalThatOpensAgainStandsAboveWhatOpenedMeanwhile) {
  auto* kept = Templates::Create<PlainModal>("UI/Kit/Modal");
  Canvas& other = Open("Other", Modal);
  EXPECT_LT(kept->Get<Canvas>()->sortingOrder, other.sortingOrder);
  OpenList::Remove(kept->gameObject());
  kept->ModalOpen();
  EXPECT_GT(kept->Get<Canvas>()->sortingOrder, other.sortingOrder);
}

TEST_F(WindowPlaceTest, WhatOpensDuringAHoldCanBeLeftAlsoWhereItWasMadeBefore) {
  auto* modal = Templates::Create<PlainModal>("UI/Kit/Modal");
  BackKeyBlock hold;
  EXPECT_FALSE(OpenList::IsTop(modal->gameObject()));
  modal->Open(6);
  EXPECT_TRUE(OpenList::IsTop(modal->gameObject()));
}

TEST_F(WindowPlaceTest, AWindowInsideAnotherStandsAboveIt) {
  Canvas& screen = Open("Screen", Modal);
  auto* inner = screen.gameObject().NewChild("Inner")->Add<Canvas>();
  inner->sortingOrder = Screen;
  OpenList::EntryOf(inner->gameObject());
  EXPECT_EQ(inner->sortingOrder, Modal + 1);
  OpenList::Raise(screen.gameObject());
  EXPECT_EQ(inner->sortingOrder, Modal + 1);
}

}  // namespace
}  // namespace velden
