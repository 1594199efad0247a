#include "sandbox/portraits.h"

#include "sandbox/painting.h"

namespace velden {
namespace {

using namespace painting;

constexpr float Outer = 3;  // the dark line around everything

void Inked(Painting& on, const Shape& shape, const Paint& paint) {
  on.Fill(Inset(shape, -Outer), Plain(DarkLeather)).Fill(shape, paint);
}
Shape Oval(float width, float height, Point at = {0, 0}) {
  return
      [=](Point p) { return (std::hypot((p.x - at.x) / width, (p.y - at.y) / height) - 1) * std::min(width, height); };
}
Shape Any(std::vector<Shape> parts) {
  return [=](Point p) {
    float nearest = 1e9f;
    for (const Shape& part : parts) nearest = std::min(nearest, part(p));
    return nearest;
  };
}
Shape Spike(float width, float length) {  // upward from its middle
  return [=](Point p) { return std::max((std::abs(p.x) - width * (1 + p.y / length)) * 0.95f, p.y); };
}
void Eyes(Painting& on, float apart, float height, Color iris, float size = 1) {
  for (float side : {-apart, apart})
    on.Fill(Oval(6.5f * size, 9 * size, {side, height}), Plain(Night))
        .Fill(Oval(4.5f * size, 6 * size, {side, height + 1.5f}), Plain(iris))
        .Fill(Disc(2.4f * size, {side - 1.8f, height - 3.5f}), Plain(White));
}

struct Person {
  const char* id;
  Color hair, eyes, cloth;
  enum { LONG, SHORT, SPIKY } cut;
};
constexpr Person Riders[] = {
    {"001_001", Hex(0xD9573A), Hex(0xB5462C), Hex(0xF2C14E), Person::LONG},
    {"002_001", Hex(0x3F7FB5), Hex(0x2C6FA8), Hex(0xE8EEF2), Person::SHORT},
    {"003_001", Hex(0xF0C94B), Hex(0x7A9A3A), Hex(0x3FA08C), Person::SPIKY},
    {"004_001", Hex(0x7A5A44), Hex(0x5E7F9C), Hex(0x8FA0A8), Person::SHORT},
    {"005_001", Hex(0xF3D9E4), Hex(0x9A62C0), Hex(0xF8ECD2), Person::LONG},
    {"006_001", Hex(0x3B3648), Hex(0xC0452F), Hex(0x5B3A6E), Person::SPIKY},
};

Painting Portrait(const Person& person) {
  Painting on(150, 150);
  Paint hair = Down(Mix(person.hair, White, 0.25f), Mix(person.hair, Night, 0.2f), 60);
  Color skin = Hex(0xF9DCC0);
  if (person.cut == Person::LONG) Inked(on, Any({Oval(46, 52, {0, 8}), Box(88, 60, 22, {0, 40})}), hair);
  if (person.cut == Person::SPIKY)
    for (float angle : {-1.9f, 1.9f, -1.35f, 1.35f, -0.8f, 0.8f, -0.27f, 0.27f})
      Inked(on, Placed(Spike(15, 62), {0, 6}, angle), hair);
  Inked(on, Oval(48, 30, {0, 72}), Down(Mix(person.cloth, White, 0.3f), person.cloth, 70));
  Inked(on, Box(18, 26, 6, {0, 44}), Plain(Mix(skin, Leather, 0.2f)));
  Inked(on, Oval(37, 36, {0, 10}), Down(skin, Mix(skin, Amber, 0.2f), 40));
  Shape fringe = Both(Oval(44, 42, {0, 4}), [cut = person.cut](Point p) {
    float edge = cut == Person::SHORT ? -8 + p.x * 0.25f : -8 + 7 * std::abs(std::remainder(p.x + 4, 22.0f)) / 11;
    return (p.y - edge) * 0.8f;
  });
  Inked(on, fringe, hair);
  Eyes(on, 15, 14, person.eyes);
  for (float side : {-25.0f, 25.0f}) on.Fill(Oval(6, 3.5f, {side, 27}), Plain(Faded(Crimson, 0.3f)));
  return on.Fill(Stroke({{-5, 32}, {0, 34.5f}, {5, 32}}, 2.5f), Plain(Mix(Crimson, DarkLeather, 0.4f)));
}

struct Beast {
  const char* id;
  Color fur, belly;
  enum { EARS, HORNS, FINS, NONE } crown;
};
constexpr Beast Beasts[] = {
    {"0001", Hex(0xE8703A), Hex(0xFBE0A8), Beast::HORNS}, {"0002", Hex(0x4E9CD0), Hex(0xDFF2F8), Beast::FINS},
    {"0003", Hex(0xE3C23F), Hex(0xFFF6D0), Beast::EARS},  {"0004", Hex(0x8C7B6B), Hex(0xD8CBB8), Beast::HORNS},
    {"0005", Hex(0xF2E6F0), Hex(0xFFFFFF), Beast::EARS},  {"0006", Hex(0x57487A), Hex(0xB9A6D8), Beast::HORNS},
    {"0101", Hex(0x6CC2B0), Hex(0xC8F0E4), Beast::NONE},  {"0102", Hex(0x8E939C), Hex(0xDADDE2), Beast::EARS},
    {"0103", Hex(0x9C8A70), Hex(0xBFAF92), Beast::NONE},  {"0104", Hex(0xA5382E), Hex(0xE8B27A), Beast::HORNS},
};

Painting BeastFace(const Beast& beast) {
  Painting on(150, 150);
  Paint fur = Down(Mix(beast.fur, White, 0.3f), Mix(beast.fur, Night, 0.12f), 55);
  for (float side : {-1.0f, 1.0f}) {
    if (beast.crown == Beast::EARS) {
      Inked(on, Placed(Oval(13, 28, {0, -14}), {side * 29, -20}, side * 0.5f), fur);
      on.Fill(Placed(Oval(6, 18, {0, -13}), {side * 29, -20}, side * 0.5f), Plain(Mix(beast.belly, Crimson, 0.25f)));
    }
    if (beast.crown == Beast::HORNS)
      Inked(on, Both(Disc(24, {side * 37, -32}), [=](Point p) { return 22 - std::hypot(p.x - side * 25, p.y + 41); }),
            Down(Parchment, DarkGold, 60));
    if (beast.crown == Beast::FINS)
      Inked(on, Placed(Oval(24, 13, {side * 20, 0}), {side * 26, 4}, side * -0.45f),
            Plain(Mix(beast.fur, White, 0.4f)));
  }
  Inked(on, Oval(50, 45, {0, 18}), fur);
  on.Fill(Oval(30, 21, {0, 38}), Plain(beast.belly));
  Eyes(on, 21, 13, Mix(beast.fur, Night, 0.45f), 1.15f);
  return on.Fill(Oval(6, 4, {0, 29}), Plain(Night))
      .Fill(Stroke({{-10, 37}, {-4, 41}, {0, 37}, {4, 41}, {10, 37}}, 2.6f), Plain(DarkLeather));
}

Painting Egg(const Beast& beast) {
  Painting on(150, 150);
  Shape egg = [](Point p) {
    float y = (p.y - 4) / 58;
    return (std::hypot(p.x / (45 * (1 + 0.15f * y)), y) - 1) * 44;
  };
  Inked(on, egg, Down(White, Mix(beast.belly, Amber, 0.2f), 60));
  for (auto [spot, radius] :
       {std::pair(Point{-20, -20}, 12.0f), {{22, -4}, 9.0f}, {{-24, 24}, 9.0f}, {{12, 34}, 14.0f}})
    on.Fill(Both(egg, Disc(radius, spot)), Plain(beast.fur));
  return on.ShadeInside(egg, Faded(DarkGold, 0.4f), 15, -6).Fill(Oval(7, 13, {-18, -30}), Plain(Faded(White, 0.75f)));
}

// Six sides, cut so that the light falls on the upper left.
Painting Gem(Color color, int edges) {
  Painting on(150, 150);
  auto cut = [edges](float radius) -> Shape {
    return [=](Point p) {
      float turn = 6.2831853f / static_cast<float>(edges), angle = std::atan2(p.x, -p.y);
      angle -= turn * std::round(angle / turn - 0.5f) + turn / 2;
      return std::hypot(p.x, p.y) * std::cos(angle) - radius;
    };
  };
  on.Shadow(cut(48), Faded(Night, 0.5f), 8, 5);
  Inked(on, cut(50), [=](Point p) {
    float side = std::floor(std::atan2(p.y, p.x) / (6.2831853f / static_cast<float>(edges)));
    float light = std::cos((side + 0.5f) * 6.2831853f / static_cast<float>(edges) + 2.3f);
    return light > 0 ? Mix(color, White, light * 0.55f) : Mix(color, Night, -light * 0.45f);
  });
  return on.Fill(cut(28), Down(Mix(color, White, 0.5f), color, 28))
      .Fill(Disc(6, {-13, -14}), Plain(Faded(White, 0.8f)));
}

Painting Bell() {
  Painting on(150, 150);
  Shape body = Any({Both(Oval(40, 62, {0, 22}), [](Point p) { return p.y - 26; }), Box(100, 14, 7, {0, 28})});
  Inked(on, Disc(9, {0, 42}), Plain(DarkGold));
  Inked(on, Outline(Disc(12, {0, -48}), 6), Plain(Gold));
  Inked(on, body, Down(LightGold, DarkGold, 45));
  return on.Fill(Oval(6, 24, {-18, -6}), Plain(Faded(White, 0.6f)));
}

}  // namespace

void PaintPortraits(const std::filesystem::path& content) {
  auto save = [&](const std::string& path, Painting painting) {
    std::filesystem::path file = content / (path + ".png");
    std::filesystem::create_directories(file.parent_path());
    painting.Save(file);
  };
  for (const Person& person : Riders) {
    std::string id = person.id;
    save("Rider/pl_" + id + "/Atlas/mini_n_pl_" + id, Portrait(person));
  }
  for (const Beast& beast : Beasts) {
    std::string folder = std::string("Monster/mo_") + beast.id + "/Atlas/";
    save(folder + "mini_n_mo_" + beast.id, BeastFace(beast));
    save(folder + "egg_mo_" + beast.id, Egg(beast));
  }
  constexpr std::pair<const char*, Color> Gems[] = {
      {"rider_gem", Hex(0x4E86C4)},      {"rider_true_gem", Hex(0xE0912F)},    {"rider_secret_gem", Hex(0x9A62C0)},
      {"rider_scale", Hex(0x3FA08C)},    {"rider_phantom_gem", Hex(0x6B6F8A)}, {"tavrin_gem", Hex(0xC0452F)},
      {"tavrin_true_gem", Hex(0xD94F8A)}};
  for (auto& [name, color] : Gems)
    for (int rarity : {3, 4, 5})
      save("UI/Item/" + std::string(name) + "_" + std::to_string(rarity), Gem(color, rarity + 2));
  save("UI/Item/common_trust_gift", Gem(Hex(0xE58BA6), 4));
  save("UI/Bless/Atlas/item_bless_01", Bell());
  save("UI/Bless/Atlas/item_bless_02", Gem(Hex(0x8CC8DC), 9));
}

}  // namespace velden
