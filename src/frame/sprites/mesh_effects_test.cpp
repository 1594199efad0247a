#include "frame/sprites/mesh_effects.h"

#include <gmock/gmock.h>

#include "engine/objects/templates.h"
#include "engine/testing/stage.h"
#include "engine/ui/image.h"
#include "engine/values/type_name.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::SizeIs;

class MeshEffectsTest : public testing::Test {
 protected:
  template <class T>
  T* New(const char* settings) {
    std::string name = FindComponentType(T())->name;
    return Templates::Create(
               Templates::Parse("test", R"({"components": {"Image": {}, ")" + name + "\": " + settings + "}}"),
               stage.canvas)
        ->template Get<T>();
  }
  static Shape Quad(Area area, Area uv = {0, 0, 1, 1}) {
    Shape shape;
    shape.AddQuad(area, uv);
    return shape;
  }
  Stage stage;
};

// A column for each place along the strip, as "x u color".
std::vector<std::string> Columns(const Shape& shape) {
  std::vector<std::string> columns;
  for (const ShapeVertex& vertex : Quads::VerticesOf(shape)) {
    std::string column = Format("{0} {1} {2}-{3}", vertex.x, vertex.u, int{vertex.color.r}, int{vertex.color.a}).str();
    if (std::ranges::find(columns, column) == columns.end()) columns.push_back(column);
  }
  return columns;
}

TEST_F(MeshEffectsTest, ATextsGradientBeginsAtItsPivotUnlessItIsOffset) {
  auto* effect = New<TextGradient>(R"({"effectGradient": {"0": "#000000", "1": "#c80000"}})");
  Shape shape = Quad({50, 0, 50, 20});
  effect->ModifyMesh(shape);
  EXPECT_THAT(Columns(shape), ElementsAre("50 0 100-255", "100 1 200-255"));
  effect->offset = 0.5f;
  effect->ModifyMesh(shape);
  EXPECT_THAT(Columns(shape), ElementsAre("50 0 0-255", "100 1 100-255"));
}

TEST_F(MeshEffectsTest, AStripHasAnEdgeAtEachColor) {
  auto* effect = New<ImageGradient>(R"({"effectGradient": {"0": "#000000", "0.25": "#ff0000", "1": "#000000"}})");
  Shape shape = Quad({0, 0, 100, 20});
  effect->ModifyMesh(shape);
  EXPECT_THAT(shape.indices, SizeIs(12));
  EXPECT_THAT(Columns(shape), ElementsAre("0 0 0-255", "25 0.25 255-255", "100 1 0-255"));

  Shape inAtlas = Quad({0, 0, 100, 20}, {0.5f, 0.5f, 0.25f, 0.25f});
  effect->ModifyMesh(inAtlas);
  EXPECT_THAT(Columns(inAtlas), ElementsAre("0 0.5 0-255", "25 0.5625 255-255", "100 0.75 0-255"));

  effect->effectGradient = Ref<const Gradient>();
  Shape untouched = Quad({0, 0, 100, 20});
  effect->ModifyMesh(untouched);
  EXPECT_THAT(untouched.vertices, SizeIs(4));
}

TEST_F(MeshEffectsTest, AVerticalGradientFadesToo) {
  auto* effect = New<ImageGradient>(
      R"({"gradationType": "VERTICAL", "effectGradient": {"0": "#ffffff", "0.9999995": "#000000",
          "alphas": {"0": 1, "1": 0}}})");
  Shape shape = Quad({0, 0, 10, 100});
  effect->ModifyMesh(shape);
  ASSERT_THAT(shape.vertices, SizeIs(6));
  for (const ShapeVertex& vertex : shape.vertices) EXPECT_EQ(vertex.color.a, vertex.y == 0 ? 255 : 0);
}

TEST_F(MeshEffectsTest, FourCornersColorTheFirstQuadAlone) {
  auto* effect = New<FourColorGradient>(
      R"({"colorTopLeft": "#010000", "colorTopRight": "#020000", "colorBottomLeft": "#030000",
          "colorBottomRight": "#040000"})");
  Shape shape = Quad({0, 0, 10, 10});
  shape.AddQuad({10, 0, 10, 10});
  effect->ModifyMesh(shape);
  for (const ShapeVertex& vertex : shape.vertices) {
    bool isSecond = &vertex - shape.vertices.data() >= 6;
    int expected = isSecond ? 255 : vertex.y == 0 ? (vertex.x == 0 ? 3 : 4) : (vertex.x == 0 ? 1 : 2);
    EXPECT_EQ(vertex.color.r, expected);
  }
}

TEST_F(MeshEffectsTest, AMirroredSpriteStaysInItsPlaceInTheAtlas) {
  auto* effect = New<ImageReverse>(R"({"isHorizontalReverse": true, "isVerticalReverse": true})");
  Shape whole = Quad({0, 0, 10, 10});
  effect->ModifyMesh(whole);
  EXPECT_EQ(whole.vertices[0].u, 1);
  EXPECT_EQ(whole.vertices[0].v, 1);
  Area place{0.5f, 0, 0.25f, 0.5f};
  effect->Get<Image>()->sprite = velden::New<Sprite>(Sprite{.uv = place});
  Shape half = Quad({0, 0, 5, 10}, {0.5f, 0, 0.125f, 0.5f});  // filled by half
  effect->ModifyMesh(half);
  EXPECT_EQ(half.vertices[0].u, 0.75f);
  EXPECT_EQ(half.vertices[2].u, 0.625f);
  EXPECT_EQ(half.vertices[0].v, 0.5f);
}

TEST(UIDrawPrimitiveTest, ACornerMayHaveTwoPlaces) {
  using enum QuadCorner;
  ImageQuad primitive;
  for (auto type : {TOP_LEFT, TOP_RIGHT, BOTTOM_LEFT, BOTTOM_RIGHT, NONE, MAX})
    primitive.SetVertex(type, {.x = static_cast<float>(type)});
  for (int i = 0; i < Quads::VERTICES; ++i) EXPECT_EQ(primitive.vertices[i].x, static_cast<float>(Quads::CornerAt(i)));
  EXPECT_EQ(Quads::CornerAt(-1), NONE);
  EXPECT_EQ(Quads::CornerAt(6), NONE);
  EXPECT_EQ(Quads::IndexOfCorner(BOTTOM_LEFT), 4);
  EXPECT_EQ(Quads::IndexOfCorner(MAX), -1);
}

}  // namespace
}  // namespace velden
