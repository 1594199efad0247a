// pictures content/UI: paints the interface's own pictures, in the theme's colours. The numbers in the names say where
// a picture is sliced.
#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <functional>

#include "engine/draw/picture.h"
#include "engine/ui/theme.h"

namespace velden {
namespace {

using namespace theme;

struct Point {
  float x, y;  // from the picture's middle, down
};
using Shape = std::function<float(Point)>;  // distance to its edge, negative inside
using Paint = std::function<Color(Point)>;

constexpr Color White = Hex(0xFFFFFF);
Color Mix(Color a, Color b, float part) {
  part = std::clamp(part, 0.0f, 1.0f);
  return {std::lerp(a.r, b.r, part), std::lerp(a.g, b.g, part), std::lerp(a.b, b.b, part), std::lerp(a.a, b.a, part)};
}
Color Faded(Color color, float alpha) { return color.a = alpha, color; }
Paint Plain(Color color) {
  return [=](Point) { return color; };
}
Paint Down(Color top, Color bottom, float half) {  // from the top to the bottom of something that high
  return [=](Point p) { return Mix(top, bottom, (p.y + half) / (2 * half)); };
}

Shape Box(float width, float height, float radius, Point at = {0, 0}) {
  return [=](Point p) {
    float x = std::abs(p.x - at.x) - width / 2 + radius, y = std::abs(p.y - at.y) - height / 2 + radius;
    return std::hypot(std::max(x, 0.0f), std::max(y, 0.0f)) + std::min(std::max(x, y), 0.0f) - radius;
  };
}
Shape Disc(float radius, Point at = {0, 0}) {
  return [=](Point p) { return std::hypot(p.x - at.x, p.y - at.y) - radius; };
}
Shape Diamond(float radius, Point at = {0, 0}) {
  return [=](Point p) { return (std::abs(p.x - at.x) + std::abs(p.y - at.y) - radius) * 0.7071f; };
}
Shape Stroke(std::vector<Point> line, float width) {  // with round ends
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
Shape Star(float radius) {
  return [=](Point p) {
    float turn = 6.2831853f / 5, angle = std::atan2(p.x, -p.y);
    angle = std::abs(angle - turn * std::round(angle / turn));
    float length = std::hypot(p.x, p.y), x = length * std::sin(angle), y = length * std::cos(angle);
    float dx = std::sin(turn / 2) * radius * 0.48f, dy = std::cos(turn / 2) * radius * 0.48f - radius;  // tip to notch
    return (x * -dy + (y - radius) * dx) / std::hypot(dx, dy);
  };
}
Shape Inset(Shape shape, float by) {
  return [=](Point p) { return shape(p) + by; };
}
Shape Outline(Shape shape, float width) {
  return [=](Point p) { return std::abs(shape(p) + width / 2) - width / 2; };
}

Shape Both(Shape a, Shape b) {
  return [=](Point p) { return std::max(a(p), b(p)); };
}
Shape Placed(Shape shape, Point at, float angle = 0) {  // turned clockwise about its own middle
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
  Painting& Each(F layer) {
    for (int y = 0; y < _picture.height; ++y)
      for (int x = 0; x < _picture.width; ++x) {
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
Painting& GoldRim(Painting& on, const Shape& shape, float half, float width) {
  return on.Fill(shape, Plain(DarkLeather))
      .Fill(Inset(shape, 1.5f), Down(LightGold, DarkGold, half))
      .Fill(Inset(shape, 1.5f + width / 2), Down(Gold, Mix(Gold, LightGold, 0.6f), half))
      .Fill(Inset(shape, 1.5f + width), Plain(DarkLeather));
}

Painting Window() {
  Painting on(96, 96);
  Shape edge = Box(84, 84, 16), body = Inset(edge, 6.5f);
  on.Shadow(edge, Faded(Night, 0.55f), 8, 3);
  GoldRim(on, edge, 42, 3.5f)
      .Fill(body, Down(Parchment, Mix(Parchment, OldParchment, 0.55f), 36))
      .ShadeInside(body, Faded(Leather, 0.4f), 11)
      .Fill(Outline(Inset(edge, 12), 1), Plain(Faded(DarkGold, 0.55f)));
  for (float x : {-27.0f, 27.0f})
    for (float y : {-27.0f, 27.0f})
      on.Fill(Diamond(6, {x, y}), Plain(Faded(DarkGold, 0.8f))).Fill(Diamond(3.5f, {x, y}), Plain(LightGold));
  return on;
}

Painting DarkPanel() {
  Painting on(64, 64);
  Shape edge = Box(62, 62, 13);
  return on.Fill(edge, Down(Faded(Mix(DarkLeather, Leather, 0.25f), 0.93f), Faded(Night, 0.93f), 31))
      .ShadeInside(edge, Faded(Night, 0.5f), 9)
      .Fill(Outline(Inset(edge, 1), 1.6f), Down(Gold, DarkGold, 31));
}

Painting Card() {  // a row of a list
  Painting on(56, 56);
  Shape edge = Box(52, 52, 10);
  return on.Shadow(edge, Faded(DarkLeather, 0.35f), 4, 1.5f)
      .Fill(edge, Plain(Mix(Leather, DarkGold, 0.4f)))
      .Fill(Inset(edge, 1.5f), Down(Mix(Parchment, White, 0.45f), Parchment, 24))
      .ShadeInside(Inset(edge, 1.5f), Faded(Gold, 0.35f), 6);
}

Painting Button(Color top, Color bottom) {
  Painting on(72, 64);
  Shape edge = Box(66, 54, 19, {0, -1}), body = Inset(edge, 5);
  on.Shadow(edge, Faded(Night, 0.6f), 6, 3);
  return GoldRim(on, edge, 27, 2.5f)
      .Fill(body, Down(top, bottom, 22))
      .ShadeInside(body, Faded(Mix(bottom, DarkLeather, 0.55f), 0.6f), 8, -3)
      .Fill(Box(50, 14, 7, {0, -13.5f}), Down(Faded(Mix(top, White, 0.8f), 0.5f), Faded(Mix(top, White, 0.6f), 0), 19));
}

Painting Frame() {  // around a portrait, hollow
  Painting on(64, 64);
  Shape edge = Box(62, 62, 10);
  return on.Fill(Outline(edge, 7), Plain(DarkLeather))
      .Fill(Outline(Inset(edge, 1.5f), 4), Down(LightGold, DarkGold, 31))
      .Fill(Outline(Inset(edge, 2.5f), 1.5f), Plain(Faded(White, 0.45f)));
}

Painting Field() {
  Painting on(48, 48);
  Shape edge = Box(46, 46, 9);
  return on.Fill(edge, Plain(Leather))
      .Fill(Inset(edge, 1.5f), Down(Mix(OldParchment, Parchment, 0.3f), Parchment, 23))
      .ShadeInside(Inset(edge, 1.5f), Faded(Leather, 0.5f), 7, 2);
}

Painting Title() {  // a plaque whose ends run out into points
  Painting on(112, 56);
  Shape edge = [](Point p) {
    float tip = std::abs(p.x) - 52 + std::abs(p.y) * 0.55f;
    return std::max(std::abs(p.y) - 23, tip * 0.876f);
  };
  on.Shadow(edge, Faded(Night, 0.5f), 5, 2);
  GoldRim(on, edge, 23, 2.5f)
      .Fill(Inset(edge, 5), Down(Mix(Crimson, DarkLeather, 0.25f), Mix(Crimson, DarkLeather, 0.62f), 18))
      .ShadeInside(Inset(edge, 5), Faded(Night, 0.45f), 7);
  for (float x : {-37.0f, 37.0f})
    on.Fill(Diamond(5, {x, 0}), Plain(DarkGold)).Fill(Diamond(3.5f, {x, 0}), Plain(LightGold));
  return on;
}

Painting Track() {
  Painting on(32, 20);
  Shape edge = Box(30, 16, 8);
  return on.Fill(edge, Plain(DarkGold))
      .Fill(Inset(edge, 1.5f), Plain(DarkLeather))
      .ShadeInside(Inset(edge, 1.5f), Faded(Night, 0.8f), 5, 2);
}
Painting TrackFill() {  // white, for a colour of its own
  Painting on(32, 20);
  Shape edge = Box(26, 12, 6);
  return on.Fill(edge, Down(White, Hex(0xC8C8C8), 6)).Fill(Box(20, 3, 1.5f, {0, -2.5f}), Plain(Faded(White, 0.9f)));
}
Painting Knob() {
  Painting on(44, 44);
  Shape edge = Disc(18, {0, -1});
  on.Shadow(edge, Faded(Night, 0.6f), 5, 2.5f);
  return GoldRim(on, edge, 18, 4)
      .Fill(Disc(11, {0, -1}), Down(Amber, DarkAmber, 11))
      .Fill(Disc(4, {-2.5f, -5}), Plain(Faded(White, 0.5f)));
}
Painting CheckBox(float radius) {
  Painting on(48, 48);
  Shape edge = Box(42, 42, radius);
  return GoldRim(on, edge, 21, 2.5f)
      .Fill(Inset(edge, 5), Down(OldParchment, Parchment, 16))
      .ShadeInside(Inset(edge, 5), Faded(Leather, 0.55f), 7, 2);
}
Painting CheckMark() {
  Painting on(48, 48);
  std::vector<Point> line{{-10, 0}, {-3, 8}, {12, -11}};
  return on.Shadow(Stroke(line, 5), Faded(DarkLeather, 0.4f), 4, 1.5f)
      .Fill(Stroke(line, 7.5f), Plain(Mix(Jade, Night, 0.5f)))
      .Fill(Stroke(line, 5), Down(Mix(Jade, White, 0.25f), Jade, 11));
}
Painting Badge() {
  Painting on(40, 40);
  on.Shadow(Disc(16), Faded(Night, 0.5f), 4, 2);
  return GoldRim(on, Disc(17), 17, 2).Fill(Disc(12.5f), Down(Mix(Crimson, White, 0.2f), Crimson, 12));
}
Painting StarPicture() {
  Painting on(48, 48);
  Shape star = Star(21);
  return on.Fill(Inset(star, -1.5f), Plain(DarkLeather))
      .Fill(Inset(star, 0.5f), Down(LightGold, DarkAmber, 20))
      .Fill(Inset(star, 4), Down(Mix(LightGold, White, 0.4f), Gold, 16));
}
Painting Spinner() {
  Painting on(64, 64);
  return on.Fill(Outline(Disc(28), 7), [](Point p) {
    return Faded(LightGold, std::pow((std::atan2(p.y, p.x) + 3.1415927f) / 6.2831853f, 1.5f));
  });
}
Painting Line() {
  Painting on(96, 12);
  return on.Fill(Box(96, 2, 0), [](Point p) { return Faded(DarkGold, 1 - std::abs(p.x) / 48); })
      .Fill(Diamond(5), Plain(DarkGold))
      .Fill(Diamond(3), Plain(LightGold));
}

// White ones take whatever colour an element has.
Painting Symbol(const Shape& shape, int size = 48) {
  Painting on(size, size);
  return on.Fill(shape, Plain(White));
}
Painting Fade() {
  Painting on(8, 64);
  return on.Fill(Box(100, 100, 0), Down(White, Faded(White, 0), 31.5f));
}
Painting Glow() {
  Painting on(64, 64);
  return on.Fill(Box(100, 100, 0), [](Point p) {
    float near = std::clamp(1 - std::hypot(p.x, p.y) / 31.5f, 0.0f, 1.0f);
    return Faded(White, near * near * (3 - 2 * near));
  });
}

// The egg of the loading indicator: it rocks, cracks, and somebody looks out.
Painting LoaderEgg() {
  struct Pose {
    float tilt = 0, hop = 0;
    float crack = 0, lid = 0;  // how far the shell has cracked and opened
    float look = 0;
    bool blinks = false;
  };
  const Pose poses[] = {{},
                        {.tilt = 0.17f},
                        {.tilt = -0.17f},
                        {.tilt = 0.1f},
                        {.crack = 0.5f},
                        {.hop = 9, .crack = 1},
                        {.crack = 1, .lid = 22},
                        {.crack = 1, .lid = 32, .look = -4},
                        {.crack = 1, .lid = 32, .look = 4},
                        {.crack = 1, .lid = 32, .blinks = true},
                        {.crack = 1, .lid = 10},
                        {.tilt = -0.08f, .crack = 1}};
  constexpr float Size = 150, Height = 50, Width = 40;  // of a frame, and from the egg's middle to its edge
  Shape egg = [](Point p) {
    float y = p.y / Height;
    return (std::hypot(p.x / (Width * (1 + 0.15f * y)), y) - 1) * Width * 0.95f;
  };
  Shape above = [](Point p) { return (p.y + 4 - 5 * std::abs(std::remainder(p.x + 6, 20.0f)) / 5) * 0.7f; };
  Shape below = [=](Point p) { return -above(p); };
  Paint shell = Down(Mix(Parchment, White, 0.7f), Mix(OldParchment, Amber, 0.35f), 70);

  Painting on(static_cast<int>(Size * std::size(poses)), static_cast<int>(Size));
  for (std::size_t i = 0; i < std::size(poses); ++i) {
    const Pose& pose = poses[i];
    float x = (static_cast<float>(i) - (std::size(poses) - 1) / 2.0f) * Size;
    Point middle{x + pose.tilt * Height, 14 - pose.hop};  // it rolls on the ground
    auto place = [&](Shape shape, float up = 0) { return Placed(shape, {middle.x, middle.y - up}, pose.tilt); };
    auto drawShell = [&](const Shape& part, float up) {
      on.Fill(place(Inset(part, -3), up), Plain(DarkLeather)).Fill(place(part, up), shell);
      for (auto [spot, radius] :
           {std::pair(Point{-16, -22}, 9.0f), {{17, -8}, 7.0f}, {{-22, 14}, 8.0f}, {{10, 26}, 11.0f}})
        on.Fill(place(Both(part, Disc(radius, spot)), up), Plain(Mix(Jade, Parchment, 0.25f)));
      on.ShadeInside(place(part, up), Faded(DarkGold, 0.45f), 12, -5);
    };

    Shape ground = [=](Point p) { return (std::hypot((p.x - x) / 40, (p.y - 66) / 7) - 1) * 7; };
    on.Fill(ground, Plain(Faded(Night, 0.35f)));
    if (pose.lid > 0) {
      Shape head = Disc(32, {0, 4 - pose.lid / 2});
      on.Fill(place(Inset(head, -3)), Plain(DarkLeather)).Fill(place(head), Down(Mix(Jade, White, 0.35f), Jade, 40));
      for (float side : {-12.0f, 12.0f}) {
        Point eye{side, -2 - pose.lid / 2};
        if (pose.blinks) {
          on.Fill(place(Box(13, 3.5f, 1.7f, eye)), Plain(Night));
          continue;
        }
        on.Fill(place(Disc(8, eye)), Plain(White))
            .Fill(place(Disc(5, {eye.x + pose.look, eye.y + 1})), Plain(Night))
            .Fill(place(Disc(1.8f, {eye.x + pose.look - 1.5f, eye.y - 1})), Plain(White));
      }
    }
    if (pose.lid > 0) {
      drawShell(Both(egg, below), 0);
      drawShell(Both(egg, above), pose.lid);
      continue;
    }
    drawShell(egg, 0);
    if (pose.crack <= 0) continue;
    Shape line = Both(Inset(egg, 1), Outline(above, 2.5f));
    float reach = Width * (2 * pose.crack - 1);
    on.Fill(place([=](Point p) { return std::max(line(p), p.x - reach); }), Plain(DarkLeather));
  }
  return on;
}

void PaintAll(const std::filesystem::path& home) {
  std::filesystem::path folder = home / "Common/Atlas", loading = home / "Loading/Image";
  std::filesystem::create_directories(loading);
  LoaderEgg().Save(loading / "loader_egg.png");
  std::filesystem::create_directories(folder);
  auto save = [&](const char* name, Painting painting) { painting.Save(folder / (std::string(name) + ".png")); };
  save("window.40", Window());
  save("panel.20", DarkPanel());
  save("card.16", Card());
  save("frame.14", Frame());
  save("field.14", Field());
  save("title.50-24-50-24", Title());
  save("button.32-30-32-30", Button(Amber, DarkAmber));
  save("button_quiet.32-30-32-30", Button(Mix(Parchment, White, 0.3f), OldParchment));
  save("button_danger.32-30-32-30", Button(Mix(Crimson, Amber, 0.35f), Mix(Crimson, Night, 0.15f)));
  save("track.12-9-12-9", Track());
  save("track_fill.12-9-12-9", TrackFill());
  save("knob", Knob());
  save("checkbox", CheckBox(10));
  save("radio", CheckBox(21));
  save("check", CheckMark());
  save("badge.18", Badge());
  save("star", StarPicture());
  save("spinner", Spinner());
  save("line", Line());
  save("arrow", Symbol(Stroke({{-6, -13}, {7, 0}, {-6, 13}}, 7)));
  save("close", Symbol([](Point p) {
         return std::min(Stroke({{-11, -11}, {11, 11}}, 7)(p), Stroke({{-11, 11}, {11, -11}}, 7)(p));
       }));
  save("plus", Symbol([](Point p) { return std::min(Box(30, 7, 3)(p), Box(7, 30, 3)(p)); }));
  save("minus", Symbol(Box(30, 7, 3)));
  save("circle", Symbol(Disc(31), 64));
  save("ring", Symbol(Outline(Disc(31), 5), 64));
  save("round.14", Symbol(Box(32, 32, 12), 32));
  save("fade", Fade());
  save("glow", Glow());
}

}  // namespace
}  // namespace velden

int main(int count, char** arguments) {
  if (count != 2) return std::fprintf(stderr, "pictures content/UI\n"), 2;
  velden::PaintAll(arguments[1]);
}
