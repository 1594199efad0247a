// pictures content: paints the interface's own pictures, in the theme's colors, and those of the game's characters and
// items. The numbers in the names say where a picture is sliced.
#include "sandbox/painting.h"
#include "sandbox/portraits.h"
#include "sandbox/title_pictures.h"

namespace velden {
namespace {

using namespace painting;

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
Painting TrackFill() {  // white, for a color of its own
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

// Behind a thumbnail's picture.
Painting Tile(Color top, Color bottom, const Shape& emblem = {}) {
  Painting on(150, 150);
  Shape edge = Box(144, 144, 18), body = Inset(edge, 6);
  on.Shadow(edge, Faded(Night, 0.45f), 4, 1.5f);
  GoldRim(on, edge, 72, 3)
      .Fill(body, Down(top, bottom, 66))
      .Fill(Both(body, [](Point p) { return (p.x + p.y * 0.6f + 8) * 0.8f; }), Plain(Faded(White, 0.1f)))
      .ShadeInside(body, Faded(Mix(bottom, Night, 0.6f), 0.65f), 16);
  if (emblem) on.Fill(emblem, Plain(Faded(Mix(top, White, 0.55f), 0.6f)));
  return on;
}
Painting HollowTile() {
  Painting on(150, 150);
  Shape edge = Box(144, 144, 18);
  return on.Fill(edge, Plain(Faded(DarkLeather, 0.35f)))
      .ShadeInside(edge, Faded(Night, 0.6f), 14, 3)
      .Fill(Outline(edge, 2), Plain(Faded(DarkGold, 0.6f)));
}
Shape QuestionMark() {
  std::vector<Point> hook{{-20, -22}};
  for (int i = 0; i <= 16; ++i) {
    float angle = 3.1415927f * (1 - static_cast<float>(i) / 16 * 1.4f);
    hook.push_back({20 * std::cos(angle), -22 - 20 * std::sin(angle)});
  }
  hook.push_back({0, 6});
  hook.push_back({0, 14});
  return [line = Stroke(hook, 11), dot = Disc(7, {0, 34})](Point p) { return std::min(line(p), dot(p)); };
}
Shape Paw() {
  return [](Point p) {
    float pad = (std::hypot(p.x / 26, (p.y - 16) / 20) - 1) * 20;
    for (Point toe : {Point{-30, -12}, {-11, -28}, {11, -28}, {30, -12}}) pad = std::min(pad, Disc(10, toe)(p));
    return pad;
  };
}

// White ones take whatever color an element has.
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

void PaintThumbnails(const std::filesystem::path& folder) {
  std::filesystem::create_directories(folder);
  auto save = [&](const std::string& name, Painting painting) { painting.Save(folder / (name + ".png")); };
  constexpr Color Bodies[] = {Hex(0xA58C6C), Hex(0x8FA0A8), Hex(0x6FA56B), Hex(0x4E86C4), Hex(0x9A62C0), Hex(0xE0912F)};
  for (std::size_t rarity = 0; rarity < std::size(Bodies); ++rarity) {
    std::string digits = "0" + std::to_string(rarity);
    save("bg_base_rarity" + digits, Tile(Mix(Bodies[rarity], White, 0.35f), Mix(Bodies[rarity], Night, 0.25f)));
    if (rarity > 0) save("bg_star_rarity" + digits, StarPicture());
  }
  save("bg_base_blank", HollowTile());
  save("bg_base_book", Tile(Mix(OldParchment, Leather, 0.3f), Leather, QuestionMark()));
  save("bg_thumb_tavrin00", Tile(Mix(Jade, White, 0.3f), Mix(Jade, Night, 0.35f), Paw()));
}

void PaintAll(const std::filesystem::path& home) {
  PaintThumbnails(home / "Thumbnail/Atlas");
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
  if (count != 2) return std::fprintf(stderr, "pictures content\n"), 2;
  std::filesystem::path content = arguments[1];
  velden::PaintAll(content / "UI");
  velden::PaintPortraits(content);
  velden::PaintTitle(content);
}
