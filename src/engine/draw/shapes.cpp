#include "engine/draw/shapes.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace velden {
namespace {

// A section of one axis, and the part of the texture that it shows.
struct Strip {
  float from, to;
  float textureFrom, textureTo;
  bool isMiddle;
};

constexpr int MostTiles = 256;  // on one axis; beyond that, the picture is stretched instead

// Cuts an axis into border, middle and border. The middle is cut into tiles of size `tile`, or left whole if that is 0.
std::vector<Strip> CutAxis(float from, float length, float textureFrom, float textureLength, float lowBorder,
                           float highBorder, float lowTexture, float highTexture, float tile) {
  if (float borders = lowBorder + highBorder; borders > length && borders > 0) {
    lowBorder *= length / borders;
    highBorder *= length / borders;
  }
  float middleFrom = from + lowBorder, middleTo = from + length - highBorder;
  float textureMiddle = textureFrom + lowTexture, textureEnd = textureFrom + textureLength - highTexture;
  std::vector<Strip> strips;
  if (lowBorder > 0) strips.push_back({from, middleFrom, textureFrom, textureMiddle, false});
  if (!(tile > 0) || (middleTo - middleFrom) / tile > MostTiles) tile = middleTo - middleFrom;
  for (int i = 0; middleFrom + i * tile < middleTo - 1e-3f * tile; ++i) {
    float start = middleFrom + i * tile, end = std::min(start + tile, middleTo);
    float shown = (end - start) / tile;
    strips.push_back({start, end, textureMiddle, textureMiddle + (textureEnd - textureMiddle) * shown, true});
  }
  if (highBorder > 0) strips.push_back({middleTo, from + length, textureEnd, textureFrom + textureLength, false});
  return strips;
}

Shape CutShape(const Area& area, const Area& uv, const Border& border, const Border& uvBorder, bool hasMiddle,
               float tileWidth, float tileHeight) {
  Shape shape;
  if (!(area.width > 0 && area.height > 0)) return shape;
  auto columns =
      CutAxis(area.x, area.width, uv.x, uv.width, border.left, border.right, uvBorder.left, uvBorder.right, tileWidth);
  auto rows = CutAxis(area.y, area.height, uv.y, uv.height, border.bottom, border.top, uvBorder.bottom, uvBorder.top,
                      tileHeight);
  for (const Strip& row : rows) {
    for (const Strip& column : columns) {
      if (row.isMiddle && column.isMiddle && !hasMiddle) continue;
      shape.AddQuad({column.from, row.from, column.to - column.from, row.to - row.from},
                    {column.textureFrom, row.textureFrom, column.textureTo - column.textureFrom,
                     row.textureTo - row.textureFrom});
    }
  }
  return shape;
}

// Makes a fan around a pivot. Angles are measured as if the area were square, so that half a filling always ends in a
// corner, however long the area is.
Shape RadialShape(const Area& area, const Area& uv, const Fill& fill, float amount) {
  int origin = int(fill.origin) & 3;
  float pivotX = 0.5f, pivotY = 0.5f, reachX = 0.5f, reachY = 0.5f;
  float lowest = 90.f * origin, sweep = 90;
  if (fill.method == FillMethod::RADIAL_90) {
    pivotX = origin == 1 || origin == 2;
    pivotY = origin >= 2;
    reachX = reachY = 1;
  } else if (fill.method == FillMethod::RADIAL_180) {
    sweep = 180;
    if (origin % 2 == 0) {
      pivotY = origin == 2;
      reachY = 1;
    } else {
      pivotX = origin == 1;
      reachX = 1;
    }
  } else {
    sweep = 360;
    lowest -= 90;
  }
  float from = fill.isClockwise ? lowest + sweep * (1 - amount) : lowest;
  float to = from + sweep * amount;

  Shape shape;
  auto add = [&](float x, float y) {
    shape.vertices.push_back(
        {area.x + x * area.width, area.y + y * area.height, uv.x + x * uv.width, uv.y + y * uv.height, {}});
  };
  auto addAt = [&](float degrees) {
    float x = std::cos(degrees * std::numbers::pi_v<float> / 180),
          y = std::sin(degrees * std::numbers::pi_v<float> / 180);
    float longer = std::max(std::abs(x), std::abs(y));
    add(pivotX + reachX * x / longer, pivotY + reachY * y / longer);
  };
  add(pivotX, pivotY);
  addAt(from);
  for (float corner = std::floor((from - 45) / 90) * 90 + 135; corner < to; corner += 90) addAt(corner);
  addAt(to);
  for (std::uint32_t i = 2; i < shape.vertices.size(); ++i) shape.indices.insert(shape.indices.end(), {0, i - 1, i});
  return shape;
}

}  // namespace

Rgba Rgba::Of(float r, float g, float b, float a) {
  auto byte = [](float value) { return std::uint8_t(!(value > 0) ? 0 : value >= 1 ? 255 : value * 255 + 0.5f); };
  return {byte(r), byte(g), byte(b), byte(a)};
}

Rgba operator*(Rgba left, Rgba right) {
  if (left == Rgba{}) return right;
  if (right == Rgba{}) return left;
  auto multiply = [](int a, int b) { return std::uint8_t((a * b + 127) / 255); };
  return {multiply(left.r, right.r), multiply(left.g, right.g), multiply(left.b, right.b), multiply(left.a, right.a)};
}

Rgba Gray(Rgba color) {
  auto light = std::uint8_t((color.r * 299 + color.g * 587 + color.b * 114 + 500) / 1000);
  return {light, light, light, color.a};
}

Affine Affine::Turn(float degrees) {
  float c = std::cos(degrees * std::numbers::pi_v<float> / 180),
        s = std::sin(degrees * std::numbers::pi_v<float> / 180);
  return {c, s, -s, c, 0, 0};
}

Affine operator*(const Affine& outer, const Affine& inner) {
  return {outer.xx * inner.xx + outer.yx * inner.xy,
          outer.xy * inner.xx + outer.yy * inner.xy,
          outer.xx * inner.yx + outer.yx * inner.yy,
          outer.xy * inner.yx + outer.yy * inner.yy,
          outer.xx * inner.dx + outer.yx * inner.dy + outer.dx,
          outer.xy * inner.dx + outer.yy * inner.dy + outer.dy};
}

void Shape::Clear() {
  vertices.clear();
  indices.clear();
}

void Shape::AddQuad(const Area& area, const Area& uv, Rgba color) {
  auto first = std::uint32_t(vertices.size());
  vertices.insert(vertices.end(), {{area.x, area.y, uv.x, uv.y, color},
                                   {area.x, area.Top(), uv.x, uv.Top(), color},
                                   {area.Right(), area.Top(), uv.Right(), uv.Top(), color},
                                   {area.Right(), area.y, uv.Right(), uv.y, color}});
  indices.insert(indices.end(), {first, first + 1, first + 2, first + 2, first + 3, first});
}

Shape SlicedShape(const Area& area, const Area& uv, const Border& border, const Border& uvBorder, bool hasMiddle) {
  return CutShape(area, uv, border, uvBorder, hasMiddle, 0, 0);
}

Shape TiledShape(const Area& area, const Area& uv, float tileWidth, float tileHeight, const Border& border,
                 const Border& uvBorder, bool hasMiddle) {
  return CutShape(area, uv, border, uvBorder, hasMiddle, tileWidth, tileHeight);
}

Shape FilledShape(const Area& area, const Area& uv, const Fill& fill) {
  float amount = std::clamp(fill.amount, 0.f, 1.f);
  Shape shape;
  if (!(amount > 0)) return shape;
  if (fill.method >= FillMethod::RADIAL_90) return RadialShape(area, uv, fill, amount);
  bool isHorizontal = fill.method == FillMethod::HORIZONTAL;
  float width = isHorizontal ? amount : 1, height = isHorizontal ? 1 : amount;
  float x = isHorizontal && fill.origin == FillOrigin::RIGHT ? 1 - width : 0;
  float y = !isHorizontal && fill.origin == FillOrigin::TOP ? 1 - height : 0;
  shape.AddQuad({area.x + x * area.width, area.y + y * area.height, width * area.width, height * area.height},
                {uv.x + x * uv.width, uv.y + y * uv.height, width * uv.width, height * uv.height});
  return shape;
}

}  // namespace velden
