// A rider's hair, lock by lock.
#include "rider.h"

namespace figures::rider {
namespace {

// The color of hair in the shade. Unlike Darker, this keeps blond hair warm.
vec3 HairShade(vec3 color) { return color * mix(color, vec3(.9f, .72f, .8f), .6f); }

// A lock that falls from the crown.
struct Lock {
  float turn, drift;           // where it lies, and how far its tip is combed to the side
  float tipHeight, tipRadius;  // the tip's height, and its distance from the head's axis
  float width;

  Mesh Meshed(vec3 color) const {
    bool isLong = tipHeight < -.1f;
    std::vector<int> bones{HEAD};
    if (tipHeight < -.4f && cos(turn) < -.3f) bones = {HEAD, HEAD, HEAD, BACK_HAIR};
    std::vector<float> radii{.2, .55, .78, .93, 1, 1, .88, .58, 0};
    for (float& radius : radii) radius *= width;
    return Sweep{OnHead(turn, .02, .325),
                 OnHead(turn + drift * .3f, isLong ? .39f - tipHeight * .08f : .33f, .3),
                 OnHead(turn + drift, tipRadius, tipHeight),
                 radii,
                 bones,
                 OnHead(turn, 1, .5) - HeadCenter,
                 .42}
        .Meshed(Paler(color, .1), isLong ? HairShade(color) : color);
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
    if (looks.Has("blunt")) lock = {i * .33f, i * .02f, .035f, .285, .09};
    if (looks.Has("covered")) lock = {i * .34f, i * .12f, .08f - .02f * i * i, .28, .07};
    locks.push_back(lock);
  }
  return locks;
}

Mesh Locks(const Looks& looks) {
  vec3 color = looks["hair"];
  bool isShort = looks.Has("spiky") || looks.Has("short"), isLong = looks.Has("long"), isBob = looks.Has("bob");
  std::vector<Lock> locks = Fringe(looks);
  for (float s : Sides) locks.push_back({s * 1.14f, -s * .06f, isShort ? -.14f : isLong ? -.42f : -.27f, .27, .072});
  for (int i = 0; i < 8; ++i)
    locks.push_back({1.62f + i * .435f, .1f * (3.5f - i) / 3,
                     (isLong  ? -.6f
                      : isBob ? -.34f
                              : -.21f) +
                         i % 2 * .05f,
                     isShort  ? .34f
                     : isLong ? .33f
                     : isBob  ? .35f
                              : .29f,
                     isLong || isBob ? .12f : .105f});
  Mesh mesh = Bead(HeadCenter + vec3(0, .05, -.045), .283, HairShade(color), HEAD, {1.03, .97, 1}, 14);
  mesh += Bead(HeadCenter + vec3(0, -.1, -.07), .2, HairShade(color), HEAD, {1.17, .92, 1.02}, 10);
  for (const Lock& lock : locks) mesh += lock.Meshed(color);
  // The shine: a jagged band round the crown.
  return mesh.Painted([](vec3 p) { return 1.365f - p.y + .012f * sin(atan(p.x, p.z) * 17); }, mix(color, White, .42f))
      .Painted([](vec3 p) { return 1.392f - p.y; }, Paler(color, .08));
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
                  .Meshed(Paler(color, .15), HairShade(color));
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
                .Meshed(color, HairShade(color));
  if (looks.Has("braid")) {
    Sweep fall{OnHead(Pi, .27, -.1), OnHead(Pi, .46, -.2), OnHead(Pi, .4, -.72), {}};
    for (int i = 0; i < 7; ++i)
      mesh += Bead(fall.At(i / 6.f), .078f - i * .005f, i % 2 ? color : Paler(color, .14f),
                   i < 2 ? HEAD : BACK_HAIR + (i - 2) / 2, {1.1, .95, .85}, 8);
    mesh += Rod(fall.At(.98f), fall.At(1.12f), {.03, .045, .03}, BACK_HAIR + 2).Meshed(Gold);
    mesh += Rod(fall.At(1.05f), fall.to - Up * .2f, {.03, .06, .045, 0}, BACK_HAIR + 2).Meshed(color, HairShade(color));
  }
  return mesh;
}

// Balls of hair with a ribbon or a pin.
Mesh Buns(const Looks& looks) {
  vec3 color = looks["hair"];
  Mesh mesh;
  auto bun = [&](vec3 at, float size) {
    vec3 out = normalize(at - HeadCenter);
    mesh += Rod(at - out * size * 1.1f, at - out * size * .5f, {size * .7f, size, size * .8f}, HEAD, 10)
                .Meshed(looks["scarf"]);
    mesh += Bead(at, size, color, HEAD, vec3(1), 10);
    mesh += Sweep{at + out * size * .6f,
                  at + out * size * 1.3f,
                  at + out * size * 1.5f + Up * size * .5f,
                  {size * .3f, size * .34f, 0},
                  {HEAD},
                  Across}
                .Meshed(Paler(color, .2f));
  };
  if (looks.Has("buns"))
    for (float s : Sides) bun(OnHead(s * 1.25f, .27, .25), .125);
  if (looks.Has("topknot")) {
    vec3 at = OnHead(Pi, .16, .35);
    bun(at, .135);
    mesh += Rod(at + vec3(-.26, .05, .02), at + vec3(.24, -.04, .02), {.012, .014, .012}, HEAD, 5).Meshed(Gold);
    mesh += Bead(at + vec3(-.27, .05, .02), .04, looks["scarf"], HEAD);
    mesh += Bead(at + vec3(-.27, -.03, .02), .022, Gold, HEAD);
    mesh += Bead(at + vec3(-.27, -.08, .02), .026, looks["trim"], HEAD);
  }
  if (looks.Has("curls"))
    for (int i = 0; i < 9; ++i) {
      float turn = 1.25f + i * .48f;
      mesh += Sweep{OnHead(turn, .27, -.05),
                    OnHead(turn + .15f, .36, -.34),
                    OnHead(turn + .3f, .43f, -.16f + i % 2 * .05f),
                    {.08, .1, .09, .06, 0},
                    {HEAD},
                    Around(turn, 1),
                    .7}
                  .Meshed(color, Paler(color, .25f));
    }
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

}  // namespace

Mesh Hair(const Looks& looks) {
  Mesh mesh = Locks(looks);
  mesh += Tails(looks);
  mesh += Buns(looks);
  mesh += Tufts(looks);
  mesh += Headwear(looks);
  return mesh;
}

}  // namespace figures::rider
