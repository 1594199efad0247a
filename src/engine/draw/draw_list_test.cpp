#include "engine/draw/draw_list.h"

#include <gtest/gtest.h>

#include "engine/draw/batches.h"
#include "engine/draw/picture.h"
#include "engine/draw/texture.h"

namespace velden {
namespace {

class DrawListTest : public testing::Test {
 protected:
  DrawListTest() { list.Begin(200, 400); }

  std::size_t BatchCount() {
    const DrawList* lists[] = {&list};
    return batcher.MakeBatches(lists).size();
  }

  DrawList list;
  Batcher batcher;
  std::shared_ptr<Texture> atlas = std::make_shared<Texture>(Picture(4, 4));
  std::shared_ptr<Texture> other = std::make_shared<Texture>(Picture(4, 4));
};

TEST_F(DrawListTest, PutsCanvasUnitsOnPixels) {
  list.SetCanvas(2);
  list.AddQuad({0, 0, 10, 20}, atlas, Affine::Move(5, 0));
  EXPECT_EQ(list.Vertices()[0].x, 110);
  EXPECT_EQ(list.Vertices()[0].y, 200);
  EXPECT_EQ(list.Vertices()[2].x, 130);
  EXPECT_EQ(list.Vertices()[2].y, 240);
}

TEST_F(DrawListTest, JoinsNeighborsThatLookAlike) {
  list.AddQuad({0, 0, 10, 10}, atlas);
  list.AddQuad({20, 0, 10, 10}, atlas, {}, {255, 0, 0, 255});
  list.AddQuad({20, 0, 10, 10}, atlas, {}, {}, {0, 0, 1, 1}, DrawMode::ADDITIVE);
  EXPECT_EQ(list.Commands().size(), 1u);
  list.AddQuad({0, 0, 10, 10}, atlas, {}, {}, {0, 0, 1, 1}, DrawMode::GRAY);
  list.AddQuad({0, 0, 10, 10}, other);
  list.AddQuad({0, 0, 10, 10}, nullptr);
  EXPECT_EQ(list.Commands().size(), 4u);
}

TEST_F(DrawListTest, HalvesPicturesThatAreDrawnSmallHoweverTheyAreTurned) {
  auto picture = std::make_shared<Texture>(Picture(100, 100));
  const struct {
    float width, height;
    int halvings;
  } Sizes[] = {{100, 100, 0}, {51, 51, 0}, {48, 48, 1}, {26, 26, 1}, {24, 24, 2}, {100, 30, 0}, {60, 30, 1}};
  for (auto [width, height, halvings] : Sizes)
    for (float angle : {0.f, 45.f, 90.f}) {
      list.Begin(200, 400);
      list.AddQuad({0, 0, width, height}, picture, Affine::Turn(angle));
      EXPECT_EQ(list.Commands().front().state.halvings, halvings) << width << " by " << height << " at " << angle;
      EXPECT_EQ(list.Commands().size(), 1u);  // with its edges
    }
  auto page = std::make_shared<Texture>(Picture(1236, 872));
  for (float i = 0; i < 100; ++i) {  // parts of a page at half their size, wherever they lie
    list.Begin(200, 400);
    list.AddQuad({i / 7, i / 3, 37, 21}, page, {}, {}, {i / 1236, i / 872, 74 / 1236.f, 42 / 872.f});
    EXPECT_EQ(list.Commands().front().state.halvings, 0) << i;
  }
}

TEST_F(DrawListTest, DropsWhatIsNotSeen) {
  list.AddQuad({100, 0, 10, 10}, atlas);
  list.AddQuad({0, 0, 10, 10}, atlas, {}, {255, 255, 255, 0});
  list.PushClip({0, 0, 50, 50});
  list.AddQuad({-20, 0, 20, 10}, atlas);
  list.PushClip({60, 0, 50, 50});  // shares nothing with the one around it
  list.AddQuad({60, 0, 20, 10}, atlas);
  EXPECT_TRUE(list.Commands().empty());
  EXPECT_TRUE(list.Vertices().empty());
}

TEST_F(DrawListTest, ClipsOnlyWhatAClipCuts) {
  list.AddQuad({0, 60, 10, 10}, atlas);
  list.PushClip({0, 0, 50, 50});
  list.AddQuad({10, 10, 10, 10}, atlas);
  EXPECT_EQ(list.Commands().size(), 1u);
  list.AddQuad({45, 10, 10, 10}, atlas);
  list.PopClip();
  ASSERT_EQ(list.Commands().size(), 2u);
  EXPECT_EQ(list.Commands()[1].state.clip, (DrawList::Bounds{100, 200, 150, 250}));
}

TEST_F(DrawListTest, MaskIsTakenBackWithTheSameShapes) {
  using Stencil = DrawList::Stencil;
  list.BeginMask();
  list.AddQuad({0, 0, 50, 50}, atlas);
  list.BeginMaskedContent();
  list.AddQuad({0, 0, 90, 90}, atlas);
  list.BeginMask();
  list.AddQuad({0, 0, 20, 20}, other);
  list.BeginMaskedContent();
  list.AddQuad({0, 0, 90, 90}, atlas);
  list.EndMask();
  list.EndMask();
  list.AddQuad({0, 0, 90, 90}, atlas);
  struct {
    Stencil stencil;
    int level;
    std::uint32_t firstIndex;
  } expected[] = {{Stencil::RAISE, 0, 0},  {Stencil::SHOW, 1, 6},  {Stencil::RAISE, 1, 12}, {Stencil::SHOW, 2, 18},
                  {Stencil::LOWER, 1, 12}, {Stencil::LOWER, 0, 0}, {Stencil::SHOW, 0, 24}};
  ASSERT_EQ(list.Commands().size(), std::size(expected));
  for (std::size_t i = 0; i < std::size(expected); ++i) {
    SCOPED_TRACE(i);
    EXPECT_EQ(list.Commands()[i].state.stencil, expected[i].stencil);
    EXPECT_EQ(list.Commands()[i].state.maskLevel, expected[i].level);
    EXPECT_EQ(list.Commands()[i].firstIndex, expected[i].firstIndex);
  }
  EXPECT_EQ(BatchCount(), 7u);
}

TEST_F(DrawListTest, BatchesGatherAListOfRows) {
  for (int row = 0; row < 30; ++row) {
    list.AddQuad({-100, row * 10.f - 200, 200, 10}, atlas);
    list.AddQuad({-90, row * 10.f - 198, 50, 6}, other);
    list.AddQuad({0, row * 10.f - 198, 50, 6}, nullptr);
  }
  EXPECT_EQ(list.Commands().size(), 90u);
  EXPECT_EQ(BatchCount(), 3u);
}

TEST_F(DrawListTest, BatchesKeepTheOrderOfWhatOverlaps) {
  list.AddQuad({0, 0, 50, 50}, atlas);
  list.AddQuad({10, 10, 50, 50}, other);
  list.AddQuad({20, 20, 50, 50}, atlas);    // covers the second
  list.AddQuad({-90, -90, 20, 20}, other);  // covers nothing
  const DrawList* lists[] = {&list};
  auto batches = batcher.MakeBatches(lists);
  ASSERT_EQ(batches.size(), 3u);
  EXPECT_EQ(batches[0].pieces.size(), 1u);
  EXPECT_EQ(batches[1].pieces.size(), 2u);
  EXPECT_EQ(batches[2].pieces[0].firstIndex, 12u);

  list.Begin(200, 400);
  for (float x : {0.f, 20.f, 40.f}) list.AddQuad({x, 20, 10, 10}, x == 20 ? other : atlas);
  batches = batcher.MakeBatches(lists);
  ASSERT_EQ(batches.size(), 2u) << "nothing of the frame before is left";
  EXPECT_EQ(batches[0].pieces.size(), 2u);
  EXPECT_EQ(batches[1].pieces.size(), 1u);
}

}  // namespace
}  // namespace velden
