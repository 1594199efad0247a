// A rider's hair, lock by lock, and what is worn on it.
#include "rider.h"

namespace figures::rider {
namespace {

// Hair in its own shade. Unlike Dark, this keeps blond hair warm.
vec3 Deep(vec3 color) { return color * mix(color, vec3(.9f, .72f, .8f), .6f); }

// A place on or near the head: `turn` radians from the nose, `y` above its center.
vec3 OnHead(float turn, float radius, float y) { return HeadCenter + Around(turn, radius) * vec3(1, 1, .97f) + Up * y; }

// A lock that falls from the crown.
struct Lock {
  float turn, drift;  // where it lies, and how far its tip is combed aside
  float end, out;     // its tip's height, and its distance from the head's axis
  float width;

  Mesh Meshed(vec3 color) const {
    bool isLong = end < -.1f;
    std::vector<int> bones{HEAD};
    if (end < -.4f && cos(turn) < -.3f) bones = {HEAD, HEAD, HEAD, BACK_HAIR};
    std::vector<float> radii{.2, .55, .78, .93, 1, 1, .88, .58, 0};
    for (float& radius : radii) radius *= width;
    return Sweep{OnHead(turn, .02, .325),
                 OnHead(turn + drift * .3f, isLong ? .39f - end * .08f : .33f, .3),
                 OnHead(turn + drift, out, end),
                 radii,
                 bones,
                 OnHead(turn, 1, .5) - HeadCenter,
                 .42}
        .Meshed(Light(color, .1), isLong ? Deep(color) : color);
  }
};

std::vector<Lock> Fringe(const Looks& looks) {
  std::vector<Lock> locks;
  for (int i = -2; i <= 2; ++i) {
    Lock lock{i * .36f + .05f, i * .07f - .1f, i == 0 ? 0 : .06f - .014f * i * i, .275, .075};
    if (looks.Has("swept")) lock = {i * .36f - .2f, i == -2 ? -.1f : .32f, .05f - i * .028f, .28, .08};
    if (looks.Has("parted"))
      lock = {i * .3f, i * .2f, i == 0 ? .06f : .11f - .07f * abs(i), .28, i == 0 ? .045f : .085f};
    if (looks.Has("band")) lock = {i * .38f, i * .05f, .15f, .28, .08};
    locks.push_back(lock);
  }
  return locks;
}

Mesh Locks(const Looks& looks) {
  vec3 color = looks["hair"];
  bool isShort = looks.Has("spiky") || looks.Has("short"), isLong = looks.Has("long");
  std::vector<Lock> locks = Fringe(looks);
  for (float s : Sides) locks.push_back({s * 1.14f, -s * .06f, isShort ? -.14f : isLong ? -.42f : -.27f, .27, .072});
  for (int i = 0; i < 8; ++i)
    locks.push_back({1.62f + i * .435f, .1f * (3.5f - i) / 3, (isLong ? -.6f : -.21f) + i % 2 * .05f,
                     isShort  ? .34f
                     : isLong ? .33f
                              : .29f,
                     isLong ? .12f : .105f});
  Mesh mesh = Bead(HeadCenter + vec3(0, .05, -.045), .283, Deep(color), HEAD, {1.03, .97, 1}, 14);
  mesh += Bead(HeadCenter + vec3(0, -.1, -.07), .2, Deep(color), HEAD, {1.17, .92, 1.02}, 10);
  for (const Lock& lock : locks) mesh += lock.Meshed(color);
  // The shine: a jagged band round the crown.
  return mesh.Paint([](vec3 p) { return 1.365f - p.y + .012f * sin(atan(p.x, p.z) * 17); }, mix(color, White, .42f))
      .Paint([](vec3 p) { return 1.392f - p.y; }, Light(color, .08));
}

Mesh Tails(const Looks& looks) {
  vec3 color = looks["hair"];
  Mesh mesh;
  auto tail = [&](float turn, int chain, float size) {
    vec3 root = OnHead(turn, .27, .18), aside = Around(turn + Pi / 2, 1);
    for (float strand : {0.f, 1.f, -1.f}) {
      std::vector<float> radii{.04, .085, .115, .115, .095, .055, 0};
      for (float& radius : radii) radius *= size * (strand ? .62f : 1);
      vec3 tip = root + (Around(turn, .17f + abs(strand) * .08f) - Up * (.66f - abs(strand) * .17f)) * size;
      mesh += Sweep{root,
                    root + (Around(turn, .36) + Up * .22f + aside * strand * .07f) * size,
                    tip + aside * strand * .15f * size,
                    radii,
                    {HEAD, chain, chain + 1, chain + 2},
                    aside,
                    .85,
                    6}
                  .Meshed(Light(color, .15), Deep(color));
    }
    for (float s : Sides)
      mesh += Sweep{OnHead(turn, .3, .22),
                    OnHead(turn, .3, .3) + aside * s * .08f,
                    OnHead(turn, .3, .22f + .2f * size) + aside * s * .2f * size,
                    {.02, .055, .08f * size, 0},
                    {HEAD},
                    Around(turn, 1),
                    .5}
                  .Meshed(looks["scarf"]);
  };
  if (looks.Has("ponytail")) tail(Pi, BACK_HAIR, 1.1f);
  if (looks.Has("twintails"))
    for (float s : Sides) tail(s * 1.85f, s > 0 ? LEFT_HAIR : RIGHT_HAIR, .72f);
  if (looks.Has("queue"))
    mesh += Sweep{OnHead(Pi, .26, -.08),
                  OnHead(Pi, .44, -.1),
                  OnHead(Pi, .4, -.55),
                  {.035, .03, .06, .06, .04, 0},
                  {HEAD, BACK_HAIR, BACK_HAIR + 1},
                  Across}
                .Meshed(color, Deep(color));
  return mesh;
}

Mesh Tufts(const Looks& looks) {
  vec3 color = looks["hair"];
  Mesh mesh;
  if (looks.Has("spiky"))
    for (int i = 0; i < 13; ++i) {
      float turn = i < 8 ? 1.05f + i * .6f : i * 1.257f, rise = i < 8 ? .1f + i % 2 * .07f : .27f;
      float reach = i < 8 ? .43f : .24f;
      mesh += Sweep{OnHead(turn, reach * .4f, rise - .02f),
                    OnHead(turn, reach * .8f, rise + .04f),
                    OnHead(turn, reach, rise * 1.55f + .05f) - Ahead * .09f,
                    {.115, .08, .04, 0},
                    {HEAD},
                    Around(turn + Pi / 2, 1),
                    .8}
                  .Meshed(color, mix(color, White, .25f));
    }
  if (looks.Has("cowlick"))
    mesh += Sweep{OnHead(0, .03, .3),
                  OnHead(0, 0, .52),
                  OnHead(.9, .18, .43),
                  {.012, .024, .028, .024, .014, 0},
                  {HEAD},
                  Across - Ahead * .8f,
                  .5,
                  4}
                .Meshed(color);
  return mesh;
}

// A strap round the head, higher at the brow by `tilt` degrees.
Mesh Strap(float y, float radius, float tilt, vec3 color) {
  return Rod(Up * -.035f, Up * .035f, {radius - .02f, radius + .006f, radius, radius - .04f}, HEAD, 18)
      .Meshed(color)
      .Placed(HeadCenter + Up * y, {-tilt, 0, 0});
}

Mesh Headwear(const Looks& looks) {
  Mesh mesh;
  if (looks.Has("band"))
    mesh += Strap(.11, .287, 5, looks["scarf"]).Each([](Vertex& v) { v.at *= vec3(1.16f, 1, v.at.z < 0 ? 1.24f : 1); });
  if (looks.Has("goggles")) {
    mesh += Strap(.16, .305, 14, looks["leather"]);
    for (float s : Sides) {
      vec3 at = OnHead(s * .36f, .25, .235), out = normalize(at - HeadCenter);
      mesh += Rod(at - out * .03f, at + out * .045f, {.08, .085, .08, .06}, HEAD, 10).Meshed(Hex(0xC98A3A));
      mesh += Rod(at + out * .04f, at + out * .062f, {.064, .04, 0}, HEAD, 10).Meshed(Hex(0x58C8E8), White);
    }
  }
  if (looks.Has("beret")) {
    Mesh hat = Bead({}, .31, looks["trim"], HEAD, {1.08, .42, 1.05}, 16).Paint([](vec3 p) { return p.y + .07f; }, Gold);
    hat += Bead({0, .135, 0}, .035, Gold, HEAD);
    hat += Sweep{{.24, 0, .16}, {.4, .16, .1}, {.42, .36, -.12}, {.012, .05, .07, .055, 0}, {HEAD}, Ahead + Across, .25}
               .Meshed(White, looks["scarf"]);
    hat += Plate{{.22, .02, .23}, Around(2.2f, 1), Up, StarOutline(5, .07, .045), .02, HEAD}.Meshed(Gold, White);
    mesh += hat.Placed(HeadCenter + vec3(-.03, .28, -.04), {-14, 0, 12});
  }
  if (looks.Has("clip"))
    mesh += Plate{OnHead(.72, .315, .13), Around(.72 + Pi / 2, 1), Up, StarOutline(4, .065, .028), .016, HEAD}.Meshed(
        Cream, Gold);
  if (looks.Has("feather"))
    for (int i = 0; i < 2; ++i)
      mesh += Sweep{OnHead(-1.3, .3, .04),
                    OnHead(-1.5, .38, .14),
                    OnHead(-1.9, .46, .34 - i * .16),
                    {.01, .04, .05, .035, 0},
                    {HEAD},
                    Across - Ahead,
                    .3}
                  .Meshed(White, looks["scarf"]);
  return mesh;
}

}  // namespace

Mesh Hair(const Looks& looks) {
  Mesh mesh = Locks(looks);
  mesh += Tails(looks);
  mesh += Tufts(looks);
  mesh += Headwear(looks);
  return mesh;
}

}  // namespace figures::rider
