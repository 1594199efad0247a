// Shapes, colors and layers, from which the game's pictures are painted.
#pragma once
#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <functional>
#include <vector>

#include "engine/draw/picture.h"
#include "engine/ui/theme.h"

namespace velden::painting {

using namespace theme;

struct Point {
  float x, y;  // from the picture's middle, down
};
using Shape = std::function<float(Point)>;  // distance to its edge, negative inside
using Paint = std::function<Color(Point)>;

constexpr Color White = Hex(0xFFFFFF);
inline Color Mix(Color a, Color b, float part) {
  part = std::clamp(part, 0.0f, 1.0f);
  return {std::lerp(a.r, b.r, part), std::lerp(a.g, b.g, part), std::lerp(a.b, b.b, part), std::lerp(a.a, b.a, part)};
}
inline Color Faded(Color color, float alpha) { return color.a = alpha, color; }
inline Paint Plain(Color color) {
  return [=](Point) { return color; };
}
inline Paint Down(Color top, Color bottom, float half) {  // from the top to the bottom of something that high
  return [=](Point p) { return Mix(top, bottom, (p.y + half) / (2 * half)); };
}

inline Shape Box(float width, float height, float radius, Point at = {0, 0}) {
  return [=](Point p) {
    float x = std::abs(p.x - at.x) - width / 2 + radius, y = std::abs(p.y - at.y) - height / 2 + radius;
    return std::hypot(std::max(x, 0.0f), std::max(y, 0.0f)) + std::min(std::max(x, y), 0.0f) - radius;
  };
}
inline Shape Disc(float radius, Point at = {0, 0}) {
  return [=](Point p) { return std::hypot(p.x - at.x, p.y - at.y) - radius; };
}
inline Shape Diamond(float radius, Point at = {0, 0}) {
  return [=](Point p) { return (std::abs(p.x - at.x) + std::abs(p.y - at.y) - radius) * 0.7071f; };
}
inline Shape Stroke(std::vector<Point> line, float width) {  // with round ends
  return [=](Point p) {
    float nearest = 1e9f;
    for (std::size_t i = 1; i < line.size(); ++i) {
      Point a = line[i - 1], b = {line[i].x - a.x, line[i].y - a.y}, to = {p.x - a.x, p.y - a.y};
      float along = std::clamp((to.x * b.x + to.y * b.y) / (b.x * b.x + b.y * b.y), 0.0f, 1.0f);
      nearest = std::min(nearest, std::hypot(to.x - b.x * along, to.y - b.y * along));
    }
    return nearest - width / 2;
  };
}
inline Shape Star(float radius) {
  return [=](Point p) {
    float turn = 6.2831853f / 5, angle = std::atan2(p.x, -p.y);
    angle = std::abs(angle - turn * std::round(angle / turn));
    float length = std::hypot(p.x, p.y), x = length * std::sin(angle), y = length * std::cos(angle);
    float dx = std::sin(turn / 2) * radius * 0.48f, dy = std::cos(turn / 2) * radius * 0.48f - radius;  // tip to notch
    return (x * -dy + (y - radius) * dx) / std::hypot(dx, dy);
  };
}
inline Shape Inset(Shape shape, float by) {
  return [=](Point p) { return shape(p) + by; };
}
inline Shape Outline(Shape shape, float width) {
  return [=](Point p) { return std::abs(shape(p) + width / 2) - width / 2; };
}

inline Shape Both(Shape a, Shape b) {
  return [=](Point p) { return std::max(a(p), b(p)); };
}
inline Shape Placed(Shape shape, Point at, float angle = 0) {  // turned clockwise about its own middle
  return [=, s = std::sin(angle), c = std::cos(angle)](Point p) {
    float x = p.x - at.x, y = p.y - at.y;
    return shape({x * c + y * s, y * c - x * s});
  };
}

class Painting {
 public:
  Painting(int width, int height) : _picture(width, height), _colors(std::size_t(width) * height, Color{0, 0, 0, 0}) {}

  Painting& Fill(const Shape& shape, const Paint& paint) {
    return Each([&](Point p) { return std::pair(paint(p), std::clamp(0.5f - shape(p), 0.0f, 1.0f)); });
  }
  // Darker towards the edge, inside only; or a soft shadow around it.
  Painting& ShadeInside(const Shape& shape, Color color, float reach, float drop = 0) {
    return Each([&](Point p) {
      float inside = std::clamp(0.5f - shape(p), 0.0f, 1.0f);
      float depth = std::clamp(1 + shape({p.x, p.y - drop}) / reach, 0.0f, 1.0f);
      return std::pair(color, inside * depth * depth);
    });
  }
  Painting& Shadow(const Shape& shape, Color color, float reach, float drop) {
    return Each([&](Point p) {
      float near = std::clamp(1 - (shape({p.x, p.y - drop}) + reach / 3) / reach, 0.0f, 1.0f);
      return std::pair(color, near * near * (3 - 2 * near));
    });
  }
  Painting& Stroke(Point a, Point b, float width,
                   Color color) {  // a short one: only the pixels around it are looked at
    Shape line = painting::Stroke({a, b}, width);
    return Each([&](Point p) { return std::pair(color, std::clamp(0.5f - line(p), 0.0f, 1.0f)); },
                {std::min(a.x, b.x) - width, std::min(a.y, b.y) - width},
                {std::max(a.x, b.x) + width, std::max(a.y, b.y) + width});
  }
  void Save(const std::filesystem::path& file) {
    for (std::size_t i = 0; i < _colors.size(); ++i) {
      float channels[] = {_colors[i].r, _colors[i].g, _colors[i].b, _colors[i].a};
      for (int c = 0; c < 4; ++c)
        _picture.pixels[i * 4 + c] = static_cast<std::uint8_t>(std::lround(std::clamp(channels[c], 0.0f, 1.0f) * 255));
    }
    auto png = _picture.EncodePng();
    std::ofstream(file, std::ios::binary).write(reinterpret_cast<const char*>(png.data()), std::ssize(png));
  }

 private:
  template <class F>
  Painting& Each(F layer, Point from = {-1e6f, -1e6f}, Point to = {1e6f, 1e6f}) {
    auto place = [](float at, int size) { return static_cast<int>(std::clamp(at + size / 2.0f, 0.0f, float(size))); };
    int top = place(from.y, _picture.height), bottom = place(to.y + 1, _picture.height);
    int left = place(from.x, _picture.width), right = place(to.x + 1, _picture.width);
    for (int y = top; y < bottom; ++y)
      for (int x = left; x < right; ++x) {
        Color& under = _colors[std::size_t(y) * _picture.width + x];
        auto [color, cover] = layer(Point{x + 0.5f - _picture.width / 2.0f, y + 0.5f - _picture.height / 2.0f});
        float over = color.a * cover, alpha = over + under.a * (1 - over);
        if (alpha <= 0) continue;
        Color mixed = Mix(under, color, over / alpha);
        mixed.a = alpha;
        under = mixed;
      }
    return *this;
  }
  Picture _picture;
  std::vector<Color> _colors;
};

// A rim of gold between two dark lines, as all that is precious here.
inline Painting& GoldRim(Painting& on, const Shape& shape, float half, float width) {
  return on.Fill(shape, Plain(DarkLeather))
      .Fill(Inset(shape, 1.5f), Down(LightGold, DarkGold, half))
      .Fill(Inset(shape, 1.5f + width / 2), Down(Gold, Mix(Gold, LightGold, 0.6f), half))
      .Fill(Inset(shape, 1.5f + width), Plain(DarkLeather));
}

}  // namespace velden::painting
