#include "engine/draw/shapes.h"

#include <gtest/gtest.h>

#include <cmath>

namespace velden {
namespace {

float Surface(const Shape& shape) {
  float sum = 0;
  for (std::size_t i = 0; i < shape.indices.size(); i += 3) {
    const ShapeVertex &a = shape.vertices[shape.indices[i]], &b = shape.vertices[shape.indices[i + 1]],
                      &c = shape.vertices[shape.indices[i + 2]];
    sum += std::abs((b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y)) / 2;
  }
  return sum;
}

const ShapeVertex* VertexAt(const Shape& shape, float x, float y) {
  for (const ShapeVertex& vertex : shape.vertices) {
    if (std::abs(vertex.x - x) < 0.01f && std::abs(vertex.y - y) < 0.01f) return &vertex;
  }
  return nullptr;
}

TEST(Shapes, SlicedKeepsItsBordersAndShrinksThemInASmallArea) {
  Border border{10, 20, 10, 20}, uvBorder{0.1f, 0.2f, 0.1f, 0.2f};
  Shape wide = SlicedShape({0, 0, 200, 100}, {0, 0, 1, 1}, border, uvBorder);
  EXPECT_FLOAT_EQ(Surface(wide), 200 * 100);
  ASSERT_TRUE(VertexAt(wide, 190, 20));
  EXPECT_FLOAT_EQ(VertexAt(wide, 190, 20)->u, 0.9f);
  EXPECT_FLOAT_EQ(VertexAt(wide, 190, 20)->v, 0.2f);
  EXPECT_FLOAT_EQ(Surface(SlicedShape({0, 0, 200, 100}, {0, 0, 1, 1}, border, uvBorder, false)), 200 * 100 - 180 * 60);

  Shape narrow = SlicedShape({0, 0, 10, 100}, {0, 0, 1, 1}, border, uvBorder);
  EXPECT_FLOAT_EQ(Surface(narrow), 10 * 100);
  EXPECT_TRUE(VertexAt(narrow, 5, 20));
}

TEST(Shapes, TiledCutsItsLastTile) {
  Shape shape = TiledShape({0, 0, 25, 10}, {0, 0, 0.5f, 0.5f}, 10, 10);
  EXPECT_EQ(shape.indices.size(), 3u * 6);
  EXPECT_FLOAT_EQ(Surface(shape), 250);
  EXPECT_FLOAT_EQ(VertexAt(shape, 25, 0)->u, 0.25f);
  EXPECT_LE(TiledShape({0, 0, 1e6f, 10}, {0, 0, 1, 1}, 0.01f, 0.01f).indices.size(), 6u);
}

TEST(Shapes, FillCoversItsPartFromItsOrigin) {
  struct {
    Fill fill;
    float surface;
    float insideX, insideY;  // a corner that the filling reaches
  } cases[] = {
      {{FillMethod::HORIZONTAL, FillOrigin::LEFT, 0.3f}, 600, 0, 0},
      {{FillMethod::HORIZONTAL, FillOrigin::RIGHT, 0.3f}, 600, 100, 0},
      {{FillMethod::VERTICAL, FillOrigin::TOP, 0.3f}, 600, 0, 20},
      {{FillMethod::RADIAL_90, FillOrigin::BOTTOM_LEFT, 0.5f, true}, 1000, 0, 20},
      {{FillMethod::RADIAL_90, FillOrigin::BOTTOM_LEFT, 0.5f, false}, 1000, 100, 0},
      {{FillMethod::RADIAL_180, FillOrigin::BOTTOM, 0.5f, true}, 1000, 0, 20},
      {{FillMethod::RADIAL_180, FillOrigin::LEFT, 0.25f, true}, 500, 0, 20},
      {{FillMethod::RADIAL_360, FillOrigin::TOP, 0.5f, true}, 1000, 100, 0},
      {{FillMethod::RADIAL_360, FillOrigin::TOP, 0.5f, false}, 1000, 0, 0},
      {{FillMethod::RADIAL_360, FillOrigin::BOTTOM, 1, true}, 2000, 0, 0},
  };
  for (const auto& [fill, surface, x, y] : cases) {
    SCOPED_TRACE(testing::Message() << int(fill.method) << " from " << int(fill.origin) << ", " << fill.amount);
    Shape shape = FilledShape({0, 0, 100, 20}, {0, 0, 1, 1}, fill);
    EXPECT_NEAR(Surface(shape), surface, 0.1f);
    EXPECT_TRUE(VertexAt(shape, x, y));
  }
  EXPECT_TRUE(FilledShape({0, 0, 100, 20}, {}, {FillMethod::RADIAL_360, FillOrigin::TOP, 0}).IsEmpty());
}

}  // namespace
}  // namespace velden
