// Weapons, their side pieces, and the saddle.
#include <stdexcept>

#include "makers.h"

namespace figures {
namespace {

Mesh Shaft(float from, float to, std::vector<float> radii, vec3 color, int sides = 8) {
  return Rod(Ahead * from, Ahead * to, std::move(radii), 0, sides).Meshed(color);
}

// A blade with a colored middle, whose edges point up and down.
Mesh Blade(float from, float to, float width, float curve, const Looks& looks) {
  Sweep blade{Ahead * from,
              Ahead * (from + to) / 2.f,
              Ahead * to + Up * curve,
              {.8, .85, .9, .97, 1.05, 1, 0},
              {0},
              Across,
              .26,
              4};
  for (float& radius : blade.radii) radius *= width;
  Mesh mesh = blade.Meshed(looks["metal"], White);
  blade.to = blade.At(.72f);
  blade.bend = mix(blade.from, blade.bend, .72f);
  blade.radii = {width * .36f, width * .33f, width * .3f, 0};
  blade.thickness = 1;
  mesh += blade.Meshed(looks["jewel"], Paler(looks["jewel"], .4f));
  return mesh;
}

Mesh Hilt(float pommel, float guard, float span, const Looks& looks) {
  Mesh mesh = Shaft(pommel, guard, {.023, .023}, Darker(Leather));
  mesh += Bead(Ahead * pommel, .036, Gold);
  for (float s : Sides)
    mesh += Sweep{Ahead * guard,
                  Ahead * (guard - .03f) + Up * s * span * .7f,
                  Ahead * (guard + .06f) + Up * s * span,
                  {.04, .036, .03, 0},
                  {0},
                  Across}
                .Meshed(Gold);
  mesh += Bead(Ahead * guard, .04, looks["jewel"], 0, {1.35, 1, 1});
  return mesh;
}

Mesh Sword(const Looks& looks) {
  float length = looks.Number("length", .8f), width = looks.Number("width", .07f);
  Mesh mesh = Hilt(-looks.Number("grip", .09f), .09f, width * 1.4f + .04f, looks);
  mesh += Blade(.1f, length, width, looks.Number("curve", 0), looks);
  return mesh;
}

Mesh Lance(const Looks& looks) {
  Mesh mesh = Shaft(-.45f, .85f, {.023, .023}, Darker(looks["jewel"]));
  mesh += Shaft(-.55f, -.42f, {0, .036, .026}, Gold);
  mesh += Hilt(.72f, .85f, .15f, looks);
  mesh += Sweep{Ahead * .86f, Ahead * 1.1f, Ahead * 1.42f, {.03, .115, .09, .05, 0}, {0}, Across, .35, 4}.Meshed(
      looks["metal"], White);
  mesh += Sweep{Ahead * .76f, {0, -.14, .72}, {0, -.24, .5}, {.02, .05, .05, 0}, {0}, Across, .4}.Meshed(
      White, looks["metal"]);
  return mesh;
}

// It faces ahead, just in front of the fist.
Mesh Shield(const Looks& looks) {
  std::vector<vec2> outline = StarOutline(7, .17, .17);
  if (looks.Has("lid")) {
    Mesh lid = Rod(Ahead * .05f, Ahead * .15f, {0, .2, .21, .2, .12, 0}, 0, 16)
                   .Meshed(looks["metal"])
                   .Painted([](vec3 p) { return p.z - .085f; }, looks["jewel"]);
    lid += Bead(Ahead * .17f, .04, Gold);
    return lid;
  }
  if (looks.Has("tall"))
    outline = {{0, .27}, {-.19, .21}, {-.19, -.03}, {-.12, -.2}, {0, -.32}, {.12, -.2}, {.19, -.03}, {.19, .21}};
  Mesh mesh = Plate{Ahead * .07f, Across, Up, outline, .022f}.Meshed(looks["metal"]);
  for (vec2& corner : outline) corner *= .8f;
  mesh += Plate{Ahead * .088f, Across, Up, outline, .02f}.Meshed(Paler(looks["jewel"], .2f), looks["jewel"]);
  mesh += Plate{Ahead * .108f, Across, Up, StarOutline(looks.Has("tall") ? 6 : 4, .105, .04), .018f}.Meshed(
      White, looks["metal"]);
  return mesh;
}

Mesh Bow(const Looks& looks) {
  Mesh mesh = Rod(Up * -.08f, Up * .08f, {.03, .033, .03}).Meshed(Leather);
  for (float s : Sides) {
    vec3 tip(0, s * .48f, -.17f);
    mesh += Sweep{Up * s * .05f, {0, s * .32f, .09f}, tip, {.026, .046, .042, .03, .018}, {0}, Across, .6}.Meshed(
        looks["jewel"], looks["metal"]);
    mesh +=
        Sweep{tip, tip + vec3(0, s * .06f, -.03f), tip + vec3(0, s * .12f, .05f), {.02, .024, 0}, {0}, Across}.Meshed(
            Gold);
    mesh += Bead({0, s * .09f, .015f}, .04, Gold);
    mesh += Rod(tip, {0, 0, tip.z}, {.005, .005}, 0, 3).Meshed(White);
  }
  return mesh;
}

Mesh Arrow(const Looks& looks) {
  Mesh mesh = Shaft(0, .55f, {.01, .01}, Paler(Leather, .4f), 4);
  mesh += Shaft(.53f, .67f, {.01, .036, .02, 0}, looks["metal"], 4);
  mesh += Plate{Ahead * .08f, Ahead, Up, {{.08, 0}, {-.07, .05}, {-.04, 0}, {-.07, -.05}}, .006f}.Meshed(
      White, looks["jewel"]);
  return mesh;
}

Mesh Flute(const Looks& looks) {
  Mesh mesh = Shaft(-.3f, .42f, {.026, .026}, looks["metal"]);
  mesh += Shaft(.4f, .54f, {.026, .034, .052, .085}, Gold, 10);
  mesh += Bead(Ahead * .52f, .06, looks["jewel"]);
  for (float z : {-.3f, -.16f, .3f}) mesh += Bead(Ahead * z, .036, Gold, 0, {1, 1, .6});
  for (float z : {.08f, .14f, .2f}) mesh += Bead({0, .022, z}, .012, Ink, 0, vec3(1), 4);
  for (float s : Sides)
    mesh +=
        Sweep{Ahead * .3f, {0, -.1, .3 + s * .02}, {0, -.24, .3 + s * .07}, {.01, .024, .034, 0}, {0}, Across, .3, 4}
            .Meshed(looks["jewel"]);
  if (looks.Has("crescent")) {
    mesh +=
        Sweep{{0, .22, .84}, {0, 0, .4}, {0, -.22, .84}, {0, .035, .06, .072, .06, .035, 0}, {0}, Across, .4}.Meshed(
            Cream, Gold);
    mesh += Plate{{0, 0, .79}, Ahead, Up, StarOutline(4, .085, .03), .02f}.Meshed(White, looks["jewel"]);
  }
  return mesh;
}

Mesh Hammer(const Looks& looks) {
  Mesh mesh = Shaft(-.42f, .8f, {.026, .026}, Leather);
  for (float z : {-.42f, .1f, .62f}) mesh += Bead(Ahead * z, .038, Gold, 0, {1, 1, .7});
  float size = looks.Number("width", .15f);
  mesh += Rod({0, -.23, .8}, {0, .23, .8},
              {.0, size * .86f, size, size, size * .8f, size * .8f, size, size, size * .86f, 0}, 0, 8)
              .Meshed(looks["metal"])
              .Painted([](vec3 p) { return abs(p.y) - .05f; }, looks["jewel"]);
  for (float s : Sides)
    mesh += Plate{{s * size * .86f, 0, .8}, Ahead * -s, Up, StarOutline(6, .08, .035), .02f}.Meshed(White, Gold);
  return mesh;
}

Mesh Ladle(const Looks& looks) {
  Mesh mesh = Shaft(-.12f, .5f, {.02, .024, .018}, Leather);
  mesh += Bead(Ahead * -.12f, .034, Gold);
  mesh += Shaft(.3f, .62f, {.014, .014}, looks["metal"]);
  mesh += Bead({0, -.02, .7}, .125, looks["metal"], 0, {1, .72, 1}, 12)
              .Painted([](vec3 p) { return .035f - p.y; }, looks["jewel"]);
  return mesh;
}

// A light gun with the limbs of a crossbow.
Mesh Gun(const Looks& looks) {
  Mesh mesh =
      Sweep{{0, -.05, -.32}, {0, .02, -.08}, {0, .05, .2}, {.075, .07, .045, .05, .05}, {0}, Across, .55}.Meshed(
          Leather);
  mesh += Rod({0, .06, -.02}, {0, .06, .78}, {.034, .036, .03, .03, .028, .04, .04}).Meshed(looks["metal"]);
  mesh += Rod({0, .11, .06}, {0, .11, .22}, {.02, .016, .016, .022}).Meshed(Gold);
  mesh += Bead({0, .05, .3}, .05, looks["jewel"], 0, {1.2, 1, 1.3});
  for (float s : Sides) {
    mesh += Sweep{{0, .05, .58}, {s * .2, .05, .66}, {s * .3, .05, .44}, {.03, .036, .026, 0}, {0}, Up, .5}.Meshed(
        looks["jewel"], looks["metal"]);
    mesh += Rod({s * .28, .05, .46}, {0, .07, .2}, {.005, .005}, 0, 3).Meshed(White);
  }
  mesh +=
      Sweep{{0, 0, .02}, {0, -.06, -.01}, {0, -.12, -.04}, {.028, .026, .03}, {0}, Across, .7}.Meshed(Darker(Leather));
  return mesh;
}

// A wide barrel that fires rockets of colored light.
Mesh Mortar(const Looks& looks) {
  Mesh mesh = Rod({0, .07, -.26}, {0, .07, .62}, {0, .09, .1, .095, .095, .095, .1, .12, .14, .1}, 0, 14)
                  .Meshed(looks["metal"])
                  .Painted([](vec3 p) { return abs(fract(p.z * 4 + .3f) - .5f) - .11f; }, looks["jewel"])
                  .Painted([](vec3 p) { return .53f - p.z; }, Gold);
  mesh += Bead({0, .07, .605}, .097, Ink, 0, {1, 1, .25}, 12);
  mesh += Plate{{.096, .07, .24}, Ahead * -1.f, Up, StarOutline(8, .07, .036), .02f}.Meshed(White, Gold);
  mesh += Plate{{-.096, .07, .24}, Ahead, Up, StarOutline(8, .07, .036), .02f}.Meshed(White, Gold);
  mesh += Sweep{{0, .1, -.28}, {0, .3, -.38}, {.06, .22, -.5}, {.012, .012, .012, .012}, {0}, Across}.Meshed(Cream);
  mesh += Plate{{.06, .22, -.5}, Across, Up, StarOutline(6, .07, .03), .02f}.Meshed(White, Hex(0xF08830));
  mesh += Rod({0, -.06, .02}, {0, .02, .0}, {.03, .03}).Meshed(Leather);
  return mesh;
}

// A lance with a barrel below its blade.
Mesh GunLance(const Looks& looks) {
  Mesh mesh = Shaft(-.4f, .5f, {.025, .025}, Darker(looks["jewel"]));
  mesh += Shaft(-.48f, -.36f, {0, .04, .03}, Gold);
  mesh += Shaft(.4f, 1.12f, {.03, .085, .09, .07, .06, .06, .06, .075, .05}, looks["metal"], 10);
  mesh += Bead({0, .07, .56}, .07, looks["jewel"], 0, {1, 1, 1.4}, 10);
  for (float z : {.47f, .68f, 1.08f}) mesh += Shaft(z - .02f, z + .02f, {.08, .09, .08}, Gold, 10);
  mesh += Sweep{{0, .06, .74}, {0, .14, 1.1}, {0, .04, 1.5}, {.03, .09, .085, .06, 0}, {0}, Across, .3, 4}.Meshed(
      White, looks["metal"]);
  mesh += Sweep{{0, -.05, .7}, {0, -.16, .84}, {0, -.15, 1.02}, {.03, .045, 0}, {0}, Across, .4}.Meshed(looks["jewel"]);
  return mesh;
}

Mesh Sheath(const Looks& looks) {
  float length = looks.Number("length", .8f), curve = looks.Number("curve", 0);
  Mesh mesh = Sweep{Ahead * -.04f,
                    Ahead * length * .5f,
                    Ahead * length + Up * curve,
                    {.03, .042, .042, .04, .036, .02},
                    {0},
                    Across,
                    .5}
                  .Meshed(looks["metal"])
                  .Painted([&](vec3 p) { return length * .9f - p.z; }, Gold);
  mesh += Shaft(.0f, .03f, {.03, .04, .03}, Gold);
  for (float s : Sides)
    mesh += Sweep{{0, .03, .14}, {s * .03, -.09, .15}, {s * .05, -.2, .1}, {.01, .022, .03, 0}, {0}, Across, .4}.Meshed(
        looks["jewel"]);
  return mesh;
}

}  // namespace

Model Weapon(const Looks& looks) {
  const std::map<std::string, Mesh (*)(const Looks&)> kinds{
      {"sword", Sword}, {"sheath", Sheath}, {"lance", Lance},   {"shield", Shield},
      {"bow", Bow},     {"arrow", Arrow},   {"flute", Flute},   {"hammer", Hammer},
      {"ladle", Ladle}, {"gun", Gun},       {"mortar", Mortar}, {"gunlance", GunLance}};
  for (auto& [word, make] : kinds)
    if (looks.Has(word)) return {.parts = {{word, "body", make(looks)}}};
  throw std::runtime_error("no kind of weapon in \"" + looks.Text("with") + "\"");
}

Model Saddle(const Looks& looks) {
  Mesh mesh = Blob{.01, {Boulder({0, -.2, 0}, .2, 0, {1.62, .8, .95})}}
                  .Meshed(looks["cloth"], 260)
                  .Changed([](Vertex& v) { v.at.y -= v.at.x * v.at.x * .55f; })
                  .Painted([](vec3 p) { return min(p.y + .3f, .165f - abs(p.z)); }, Gold);
  mesh += Blob{.05,
               {Ball({0, -.06, 0}, .17, 0, {1.1, .36, 1.1}),
                Ball({0, .01, -.16}, .065, 0, {2, 1.1, .7}),
                {{0, -.03, .15}, {0, .06, .19}, .04, .03}}}
              .Meshed(looks["leather"], 200);
  mesh += Bead({0, .08, .195}, .036, Gold);
  return {.parts = {{"seat", "body", mesh.Placed({}, {}, 1 / SaddleScale)}}};
}

}  // namespace figures
