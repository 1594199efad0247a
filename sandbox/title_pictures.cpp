#include "sandbox/title_pictures.h"

#include "sandbox/painting.h"

namespace velden {
namespace {

using namespace painting;

constexpr Color Dawn = Hex(0xFFE9B8), Peach = Hex(0xF6B77C), Rose = Hex(0xC98A86), Teal = Hex(0x3F7F8C),
                Deep = Hex(0x17344A), Pine = Hex(0x12302F);

float Smooth(float t) { return t = std::clamp(t, 0.0f, 1.0f), t * t * (3 - 2 * t); }

// ---- clouds and ridges: noise of our own, the same in every run

float Speck(int x, int y) {
  auto n = static_cast<std::uint32_t>(x) * 374761393u + static_cast<std::uint32_t>(y) * 668265263u;
  n = (n ^ (n >> 13)) * 1274126177u;
  return static_cast<float>((n ^ (n >> 16)) & 0xFFFF) / 65535;
}
float Noise(float x, float y) {
  float left = std::floor(x), top = std::floor(y), u = Smooth(x - left), v = Smooth(y - top);
  int i = static_cast<int>(left), j = static_cast<int>(top);
  return std::lerp(std::lerp(Speck(i, j), Speck(i + 1, j), u), std::lerp(Speck(i, j + 1), Speck(i + 1, j + 1), u), v);
}
float Billows(float x, float y, int octaves = 5) {
  float sum = 0, part = 0.5f;
  for (int i = 0; i < octaves; ++i, part /= 2, x = x * 2 + 17, y = y * 2 + 31) sum += part * Noise(x, y);
  return sum;
}

// ---- soft bodies: limbs that flow into each other

struct Limb {
  Point from;
  float fromRadius;
  Point to;
  float toRadius;
};
float DistanceTo(const Limb& limb, Point p) {
  Point way{limb.to.x - limb.from.x, limb.to.y - limb.from.y}, at{p.x - limb.from.x, p.y - limb.from.y};
  float along = std::clamp((at.x * way.x + at.y * way.y) / (way.x * way.x + way.y * way.y + 1e-6f), 0.0f, 1.0f);
  return std::hypot(at.x - way.x * along, at.y - way.y * along) - std::lerp(limb.fromRadius, limb.toRadius, along);
}
Shape Body(std::vector<Limb> limbs, float softness) {
  return [=](Point p) {
    float nearest = 1e9f;
    for (const Limb& limb : limbs) {
      float distance = DistanceTo(limb, p), blend = std::max(softness - std::abs(nearest - distance), 0.0f) / softness;
      nearest = std::min(nearest, distance) - blend * blend * softness / 4;
    }
    return nearest;
  };
}
Shape Either(Shape a, Shape b) {
  return [=](Point p) { return std::min(a(p), b(p)); };
}
Shape Without(Shape a, Shape b) {
  return [=](Point p) { return std::max(a(p), -b(p)); };
}

// ---- the scenery, in layers: 1440 by 1600 units, the sun in its middle

constexpr float SunHeight = 66;  // below the middle

Painting Sky() {  // a quarter of the size: there is nothing sharp in it
  Painting on(360, 400);
  return on.Fill(Box(999, 999, 0), [](Point p) {
    p = {p.x * 4, p.y * 4 - SunHeight};
    float height = -p.y / 800;
    Color color = height < 0.12f   ? Mix(Dawn, Peach, height / 0.12f)
                  : height < 0.34f ? Mix(Peach, Rose, Smooth((height - 0.12f) / 0.22f))
                  : height < 0.66f ? Mix(Rose, Teal, Smooth((height - 0.34f) / 0.32f))
                                   : Mix(Teal, Deep, Smooth((height - 0.66f) / 0.5f));
    float glow = std::exp(-std::hypot(p.x * 0.85f, p.y) / 210);
    float disc = Smooth((62 - std::hypot(p.x, p.y)) / 16);
    return Mix(color, Hex(0xFFF9E6), std::max(glow * 0.95f, disc));
  });
}

Painting Clouds(float seed, float thickness, Color light, Color shade) {
  Painting on(720, 260);
  return on.Fill(Box(999, 999, 0), [=](Point p) {
    float across = std::min(1.0f, (360 - std::abs(p.x)) / 90);  // it drifts: no hard ends
    float height = std::pow(std::max(0.0f, 1 - std::abs(p.y) / 125), 0.8f);
    float cloud = Billows(p.x / 95 + seed, p.y / 30 + seed), above = Billows(p.x / 95 + seed, (p.y - 9) / 30 + seed);
    float cover = Smooth((cloud * (0.55f + 0.45f * height) - thickness) / 0.16f) * height * across;
    return Faded(Mix(light, shade, Smooth(0.5f + (above - cloud) * 5)), cover * 0.9f);
  });
}

struct Ridge {
  float top, swing, length, seed;  // the crest's mean height, how far and how often it rises
  Color crest, foot;
  float trees = 0;
  float At(float x) const { return Ground(x) - Tree(x); }
  float Ground(float x) const {
    float wave = std::sin(x / length + seed) * 0.6f + std::sin(x / length * 2.3f + seed * 2) * 0.25f;
    return top - swing * wave - Billows(x / 130 + seed * 9, seed) * swing * 0.6f;
  }
  float Tree(float x) const {
    return trees * std::pow(std::max(0.0f, Noise(x / 7 + seed * 50, seed)), 3.0f) *
           Smooth((Noise(x / 90, seed * 7) - 0.35f) * 4);
  }
};
void DrawRidge(Painting& on, const Ridge& ridge) {
  on.Fill([=](Point p) { return (ridge.At(p.x) - p.y) * 0.8f; },
          [=](Point p) {
            float depth = p.y - ridge.Ground(p.x), sun = std::exp(-std::abs(p.x) / 330);
            Color ground = Mix(ridge.crest, ridge.foot, Smooth(depth / 230));
            ground = Mix(ground, ridge.foot, Billows(p.x / 60, p.y / 16) * 0.35f);
            return Mix(ground, Dawn, std::exp(-std::abs(depth) / 7) * (0.18f + 0.5f * sun));  // its edge is lit
          });
}

void DrawMill(Painting& on, Point foot, float size, float turn, Color color) {
  Shape tower = [=](Point p) {
    float up = (foot.y - p.y) / size;
    return std::max(
        {(std::abs(p.x - foot.x) - size * (0.2f - up * 0.09f)) * 0.97f, p.y - foot.y - 20, -size - p.y + foot.y});
  };
  Point hub{foot.x, foot.y - size * 0.98f};
  on.Fill(Either(tower, Body({{hub, size * 0.12f, {hub.x, hub.y - size * 0.08f}, size * 0.06f}}, 1)), Plain(color));
  for (int i = 0; i < 4; ++i) {
    float angle = turn + static_cast<float>(i) * 1.5708f, c = std::cos(angle), s = std::sin(angle);
    Point tip{hub.x + c * size * 0.8f, hub.y + s * size * 0.8f};
    on.Fill(Stroke({hub, tip}, size * 0.03f), Plain(color));
    on.Fill(Placed(Box(size * 0.52f, size * 0.13f, 1),
                   {hub.x + c * size * 0.52f - s * size * 0.07f, hub.y + s * size * 0.52f + c * size * 0.07f}, angle),
            Plain(Faded(color, 0.85f)));
  }
}

void DrawTown(Painting& on, Point foot, Color color) {
  constexpr float Towers[][3] = {{-64, 16, 42}, {-44, 14, 74}, {-22, 26, 56}, {0, 18, 112},
                                 {22, 24, 62},  {44, 14, 84},  {66, 20, 40}};
  for (auto [x, width, height] : Towers) {
    Point top{foot.x + x, foot.y - height};
    on.Fill(Box(width, height + 60, 0, {top.x, top.y + (height + 60) / 2}), Plain(color));
    on.Fill(
        [=, half = width / 2 + 3](Point p) {
          return std::max((std::abs(p.x - top.x) - half * (1 + (p.y - top.y) / (half * 2.4f))) * 0.9f, p.y - top.y);
        },
        Plain(Mix(color, Rose, 0.25f)));
    on.Fill(Box(2.6f, 5, 1, {top.x, top.y + 12}), Plain(Faded(Dawn, 0.95f)));
  }
}

Painting FarHills() {
  Painting on(1440, 700);
  DrawRidge(on, {-190, 60, 210, 0.4f, Mix(Rose, Peach, 0.4f), Mix(Rose, Teal, 0.5f)});
  DrawRidge(on, {-130, 46, 160, 2.2f, Mix(Rose, Teal, 0.45f), Mix(Teal, Rose, 0.25f)});
  Ridge town{-80, 34, 230, 4.1f, Mix(Teal, Rose, 0.3f), Mix(Teal, Deep, 0.25f)};
  DrawTown(on, {-205, town.At(-205) + 8}, Mix(Teal, Rose, 0.32f));
  DrawRidge(on, town);
  Ridge near{5, 38, 190, 5.6f, Mix(Teal, Deep, 0.35f), Mix(Teal, Deep, 0.6f), 16};
  DrawMill(on, {215, near.At(215) + 4}, 84, 0.35f, Mix(Teal, Deep, 0.42f));
  DrawMill(on, {300, near.At(300) + 4}, 60, 0.9f, Mix(Teal, Deep, 0.38f));
  DrawRidge(on, near);
  return on;
}

const Ridge Foreground{-60, 44, 260, 1.05f, Mix(Pine, Teal, 0.22f), Mix(Pine, Night, 0.6f), 0};

Painting NearHills() {
  Painting on(1440, 760);
  DrawRidge(on, {-170, 50, 220, 3.3f, Mix(Deep, Teal, 0.3f), Mix(Deep, Pine, 0.6f), 34});
  DrawRidge(on, Foreground);
  for (int i = 0; i < 900; ++i) {  // grass on the crest, bent by the wind
    float x = -720 + 1.6f * static_cast<float>(i) + Speck(i, 1), length = 7 + 15 * Speck(i, 2) * Speck(i, 3);
    float y = Foreground.At(x) + 2;
    on.Stroke({x, y}, {x + length * 0.45f, y - length}, 1.6f, Mix(Pine, Teal, 0.15f + 0.25f * Speck(i, 4)));
  }
  return on;
}

// ---- the tavrin and its rider, looking at the morning

Painting TavrinAndRider() {
  Painting on(520, 500);
  Point o{-24, 78};  // its middle
  auto at = [o](float x, float y) { return Point{o.x + x, o.y + y}; };
  std::vector<Limb> body{{at(-44, 4), 38, at(14, 10), 31},      {at(14, 10), 31, at(70, 8), 33},
                         {at(-60, -6), 28, at(-92, -66), 19},   {at(-98, -84), 23, at(-110, -86), 23},
                         {at(-116, -80), 16, at(-146, -68), 9}, {at(-74, 14), 20, at(-60, 24), 22}};
  std::vector<Limb> legs{
      {at(-60, 28), 18, at(-72, 84), 9}, {at(-72, 84), 9, at(-64, 146), 6}, {at(-64, 146), 6, at(-78, 150), 6},
      {at(-34, 28), 17, at(-34, 88), 9}, {at(-34, 88), 9, at(-40, 146), 6}, {at(-40, 146), 6, at(-54, 150), 6},
      {at(78, 16), 30, at(98, 76), 12},  {at(98, 76), 12, at(84, 108), 7},  {at(84, 108), 7, at(94, 147), 6},
      {at(94, 147), 6, at(80, 150), 6},  {at(58, 20), 24, at(66, 78), 11},  {at(66, 78), 11, at(52, 108), 7},
      {at(52, 108), 7, at(60, 147), 6},  {at(60, 147), 6, at(46, 150), 6}};
  std::vector<Limb> tail{{at(92, -2), 12, at(130, -6), 11},
                         {at(130, -6), 11, at(168, -36), 15},
                         {at(168, -36), 15, at(192, -84), 15},
                         {at(192, -84), 15, at(186, -130), 2}};
  std::vector<Limb> ears{{at(-90, -100), 8, at(-58, -136), 9},
                         {at(-58, -136), 9, at(-26, -146), 1.5f},
                         {at(-102, -104), 8, at(-82, -150), 9},
                         {at(-82, -150), 9, at(-56, -174), 1.5f}};
  std::vector<Limb> wing;
  for (int i = 0; i < 9; ++i) {  // long feathers, fanned out from the shoulder and bent back by the wind
    float part = static_cast<float>(i) / 8, angle = std::lerp(-1.42f, -0.3f, part),
          length = std::lerp(262.0f, 122.0f, std::pow(part, 0.8f));
    Point root = at(-4 + 20 * part, 6 + 6 * part),
          middle{root.x + length * 0.56f * std::cos(angle - 0.16f), root.y + length * 0.56f * std::sin(angle - 0.16f)};
    Point tip{root.x + length * std::cos(angle + 0.1f), root.y + length * std::sin(angle + 0.1f)};
    wing.push_back({root, 14, middle, 15});
    wing.push_back({middle, 15, tip, 1.5f});
  }
  std::vector<Limb> rider{{at(-30, -34), 14, at(-36, -76), 12}, {at(-40, -102), 13, at(-40, -104), 13},
                          {at(-38, -80), 6, at(-62, -62), 5},   {at(-62, -62), 5, at(-84, -62), 4},
                          {at(-28, -30), 10, at(-48, 2), 7},    {at(-48, 2), 7, at(-42, 32), 5},
                          {at(-42, 32), 5, at(-54, 36), 4}};
  std::vector<Limb> scarf{
      {at(-34, -88), 6, at(-6, -98), 7}, {at(-6, -98), 7, at(26, -90), 6}, {at(26, -90), 6, at(64, -106), 1.5f}};
  std::vector<Limb> hair{{at(-36, -110), 11, at(-16, -114), 7}, {at(-16, -114), 7, at(6, -126), 1.5f}};

  Paint dark = Down(Mix(Pine, Deep, 0.45f), Mix(Pine, Night, 0.5f), 230);
  auto draw = [&](const Shape& shape, Color edge, float width) {
    on.Fill(shape, dark);
    Shape away = [=](Point p) { return shape({p.x - width, p.y - width * 0.9f}); };  // the sun stands left above
    on.Fill(Without(shape, Inset(away, 0.5f)), Plain(Faded(edge, 0.9f)));
  };
  draw(Body(tail, 14), Peach, 3.2f);
  draw(Body(wing, 5), Dawn, 3);
  for (std::size_t i = 1; i < wing.size(); i += 2)
    on.Fill(Stroke({wing[i - 1].from, wing[i].from, wing[i].to}, 1.4f), Plain(Faded(Peach, 0.3f)));
  draw(Body(ears, 5), Dawn, 2.6f);
  draw(Either(Body(body, 16), Body(legs, 7)), Dawn, 3.2f);
  draw(Body(scarf, 4), Mix(Crimson, Peach, 0.35f), 9);
  draw(Either(Body(rider, 5), Body(hair, 5)), Dawn, 2.6f);
  return on;
}

// ---- the name

Shape Flared(Point a, Point b, float width) {  // a stroke of the pen that widens at its ends
  return [=](Point p) {
    float length = std::hypot(b.x - a.x, b.y - a.y), x = (b.x - a.x) / length, y = (b.y - a.y) / length;
    float along = (p.x - a.x) * x + (p.y - a.y) * y, across = std::abs((p.x - a.x) * y - (p.y - a.y) * x);
    float end = std::min(std::abs(2 * along / length - 1), 1.0f),
          half = width / 2 * (0.86f + 0.62f * std::pow(end, 9.0f));
    return std::max(across - half, std::abs(along - length / 2) - length / 2);
  };
}
Shape Ellipse(float width, float height, Point at) {
  return
      [=](Point p) { return (std::hypot((p.x - at.x) / width, (p.y - at.y) / height) - 1) * std::min(width, height); };
}
Shape Letter(char letter) {  // 100 high, around its middle
  constexpr float Thick = 19, Thin = 9;
  auto join = [](std::vector<Shape> strokes) -> Shape {
    return [=](Point p) {
      float nearest = 1e9f;
      for (const Shape& stroke : strokes) nearest = std::min(nearest, stroke(p));
      return nearest;
    };
  };
  switch (letter) {
    case 'V':
      return join({Flared({-36, -50}, {2, 54}, Thick), Flared({38, -50}, {2, 54}, Thin)});
    case 'A':
      return join(
          {Flared({-36, 50}, {0, -54}, Thin), Flared({38, 50}, {0, -54}, Thick), Flared({-22, 20}, {24, 20}, Thin)});
    case 'N':
      return join({Flared({-32, -50}, {-32, 50}, Thin), Flared({-34, -50}, {34, 52}, Thick),
                   Flared({34, -50}, {34, 52}, Thin)});
    case 'H':
      return join({Flared({-29, -50}, {-29, 50}, Thick), Flared({29, -50}, {29, 50}, Thick),
                   Flared({-30, -2}, {30, -2}, Thin)});
    case 'O':
      return Without(Ellipse(47, 53, {0, 0}), Ellipse(29, 45, {0, 0}));
    case 'L':
      return join({Flared({-20, -50}, {-20, 50}, Thick), Flared({-26, 45}, {32, 45}, Thin + 1)});
    case 'T':
      return join({Flared({0, -50}, {0, 50}, Thick), Flared({-38, -45}, {38, -45}, Thin + 2)});
    case 'R':
    default:
      return join(
          {Flared({-22, -50}, {-22, 50}, Thick), Flared({-4, 0}, {36, 52}, Thick),
           Both(Without(Ellipse(38, 28, {-12, -22}), Ellipse(21, 20, {-12, -22})), [](Point p) { return -22 - p.x; })});
  }
}

Shape GameName() {  // 660 wide, standing on its middle
  struct Placing {
    char letter;
    float x, size;
  };
  constexpr Placing Name[] = {{'V', -284, 1.42f}, {'A', -206, 0.92f}, {'R', -126, 0.92f}, {'N', -40, 0.92f},
                              {'H', 46, 0.92f},   {'O', 134, 0.92f},  {'L', 216, 0.92f},  {'T', 278, 0.92f}};
  std::vector<std::pair<Placing, Shape>> letters;
  for (const Placing& placing : Name) letters.push_back({placing, Letter(placing.letter)});
  return [=](Point p) {
    float nearest = 1e9f;
    for (auto& [placing, shape] : letters) {
      float x = (p.x - placing.x) / placing.size, y = p.y / placing.size + 50;
      if (std::abs(x) < 80) nearest = std::min(nearest, shape({x, y}) * placing.size);
    }
    return nearest;
  };
}

Painting Logo() {
  Painting on(720, 300);
  Shape name = Placed(GameName(), {0, 68});
  for (float side : {-1.0f, 1.0f}) {  // wings behind it
    std::vector<Limb> wing;
    for (int i = 0; i < 7; ++i) {
      float part = static_cast<float>(i) / 6, length = std::lerp(250.0f, 120.0f, part),
            angle = std::lerp(-0.5f, 0.06f, part);
      Point root{side * (26 + part * 14), -6 + part * 34};
      Point tip{root.x + side * length * std::cos(angle), root.y + length * std::sin(angle)};
      wing.push_back({root, 9, {std::lerp(root.x, tip.x, 0.6f), std::lerp(root.y, tip.y, 0.6f) - 6}, 11});
      wing.push_back({{std::lerp(root.x, tip.x, 0.6f), std::lerp(root.y, tip.y, 0.6f) - 6}, 11, tip, 1.5f});
    }
    Shape shape = Body(wing, 3);
    on.Fill(Inset(shape, -2.5f), Plain(Faded(DarkLeather, 0.75f)))
        .Fill(shape, Down(Mix(Jade, White, 0.35f), Mix(Jade, Deep, 0.45f), 130));
    for (std::size_t i = 1; i < wing.size(); i += 2)
      on.Fill(Stroke({wing[i - 1].from, wing[i].from, wing[i].to}, 1.5f), Plain(Faded(LightGold, 0.55f)));
  }
  on.Shadow(name, Faded(Night, 0.75f), 20, 5);
  on.Fill(Inset(name, -7), Plain(DarkLeather))
      .Fill(Inset(name, -4.5f), Down(LightGold, DarkGold, 80))
      .Fill(Inset(name, -2.2f), Plain(DarkLeather))
      .Fill(name,
            [](Point p) {
              float height = (p.y + 32) / 100;  // metal: a bright half above a dark one
              return height < 0.52f ? Mix(Hex(0xFFFBEA), Hex(0xF6CE6C), Smooth(height / 0.52f))
                                    : Mix(Hex(0xC98627), Hex(0xFFE9A6), Smooth((height - 0.52f) / 0.5f));
            })
      .ShadeInside(name, Faded(DarkGold, 0.55f), 5, -2);

  Point gem{318, 98};
  on.Fill(Diamond(37, gem), Plain(DarkLeather))
      .Fill(Diamond(34, gem), Down(LightGold, DarkGold, 110))
      .Fill(Diamond(28, gem), Plain(DarkLeather));
  on.Fill(Diamond(26, gem), Down(Mix(Crimson, White, 0.3f), Mix(Crimson, Night, 0.35f), 110));
  Shape r = Letter('R');
  on.Fill([=](Point p) { return r({(p.x - gem.x) / 0.27f, (p.y - gem.y) / 0.27f}) * 0.27f; }, Plain(Hex(0xFFF6DC)));
  return on;
}

// ---- whose game it is

Painting Maker() {  // an egg that holds the morning
  Painting on(260, 260);
  Shape egg = [](Point p) {
    float y = p.y / 108;
    return (std::hypot(p.x / (84 * (1 + 0.16f * y)), y) - 1) * 80;
  };
  on.Shadow(egg, Faded(Leather, 0.45f), 18, 8);
  GoldRim(on, egg, 108, 6);
  Shape inside = Inset(egg, 10);
  on.Fill(inside, Down(Teal, Peach, 70)).Fill(Both(inside, Disc(34, {0, 18})), Plain(Hex(0xFFF6DC)));
  on.Fill(Both(inside, [](Point p) { return (22 + 10 * std::sin(p.x / 26 + 0.6f) - p.y) * 0.9f; }),
          Down(Mix(Jade, Teal, 0.4f), Jade, 90));
  on.Fill(Both(inside, [](Point p) { return (50 + 12 * std::sin(p.x / 34 + 2.6f) - p.y) * 0.9f; }),
          Down(Jade, Pine, 130));
  return on.ShadeInside(inside, Faded(Night, 0.35f), 22);
}

Painting TitleBanner(Color top, Color bottom, const Shape& emblem) {
  Painting on(460, 130);
  Shape edge = Box(456, 126, 16), body = Inset(edge, 6);
  GoldRim(on, edge, 63, 3).Fill(body, Down(top, bottom, 60));
  for (float x : {-190.0f, -120.0f, -40.0f})
    on.Fill(Both(body, [=](Point p) { return std::abs(p.x + p.y * 0.6f - x) - 11; }), Plain(Faded(White, 0.07f)));
  constexpr float Size = 0.44f;
  Shape name = [game = GameName()](Point p) { return game({(p.x + 52) / Size, (p.y - 24) / Size}) * Size; };
  on.Shadow(name, Faded(Night, 0.6f), 8, 3).Fill(name, Down(White, LightGold, 30));
  on.Shadow(Placed(emblem, {162, 2}), Faded(Night, 0.5f), 10, 3)
      .Fill(Placed(emblem, {162, 2}), Down(White, LightGold, 40));
  return on.ShadeInside(body, Faded(Night, 0.4f), 16);
}

}  // namespace

void PaintTitle(const std::filesystem::path& content) {
  std::filesystem::path images = content / "UI/Title/Image", banners = content / "web/banners";
  std::filesystem::create_directories(images);
  std::filesystem::create_directories(banners);
  Sky().Save(images / "sky.png");
  Clouds(3.1f, 0.36f, Hex(0xFFF3D6), Rose).Save(images / "clouds_far.png");
  Clouds(11.7f, 0.4f, Mix(Rose, Dawn, 0.55f), Mix(Teal, Rose, 0.35f)).Save(images / "clouds_near.png");
  FarHills().Save(images / "hills_far.png");
  NearHills().Save(images / "hills_near.png");
  TavrinAndRider().Save(images / "tavrin.png");
  Logo().Save(images / "logo.png");
  Maker().Save(images / "maker.png");
  TitleBanner(Mix(Teal, White, 0.15f), Deep, Star(40)).Save(banners / "news.png");
  TitleBanner(Mix(Crimson, Peach, 0.5f), Mix(Crimson, Night, 0.35f), Diamond(44)).Save(banners / "movie.png");
}

}  // namespace velden
