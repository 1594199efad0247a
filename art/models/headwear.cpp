// What a rider wears on the head.
#include "rider.h"

namespace figures::rider {
namespace {

// A strap round the head, higher at the brow by `tilt` degrees.
Mesh Strap(float y, float radius, float tilt, vec3 color) {
  return Rod(Up * -.035f, Up * .035f, {radius - .02f, radius + .006f, radius, radius - .04f}, HEAD, 18)
      .Meshed(color)
      .Placed(HeadCenter + Up * y, {-tilt, 0, 0});
}

// A thin ring that faces `out`.
Mesh Ring(vec3 at, vec3 out, float radius, float thickness, vec3 color) {
  constexpr int Pieces = 16;
  vec3 right = normalize(cross(Up, out)), up = cross(out, right);
  auto point = [&](int i) { return at + (right * cos(i * 2 * Pi / Pieces) + up * sin(i * 2 * Pi / Pieces)) * radius; };
  Mesh mesh;
  for (int i = 0; i < Pieces; ++i) mesh += Rod(point(i), point(i + 1), {thickness, thickness}, HEAD, 4).Meshed(color);
  return mesh;
}

// Hats, hoods and cloths that hide the crown. With any of them, the hair needs the word "covered".
Mesh Hats(const Looks& looks) {
  vec3 cloth = looks["cloth"], trim = looks["trim"], scarf = looks["scarf"];
  Mesh mesh;
  // A shell over the crown, open at the face.
  auto cap = [&](float size, vec3 at, vec3 color, vec3 stretch = vec3(1)) {
    return Bead(HeadCenter + at, size, color, HEAD, stretch, 16);
  };
  auto brim = [&](float width, float lift, vec3 color, vec3 edge) {
    return Bead({}, width, color, HEAD, {1, .07, 1}, 20)
        .Painted([&](vec3 p) { return width * .9f - length(vec2(p.x, p.z)); }, edge)
        .Changed([&](Vertex& v) { v.at.y += lift * v.at.x * v.at.x / width - .12f * v.at.z * v.at.z; });
  };
  if (looks.Has("kerchief")) {
    mesh += cap(.325, {0, .1, -.05}, scarf, {1.04, .82, 1.02})
                .Painted([](vec3 p) { return abs(p.y - HeadCenter.y - .15f) - .02f; }, Cream);
    for (float s : Sides)
      mesh += Sweep{OnHead(Pi, .32, .08),
                    OnHead(Pi - s * .4f, .46, .1),
                    OnHead(Pi - s * .5f, .52f, -.08f - s * .05f),
                    {.04, .06, .075, 0},
                    {HEAD},
                    Ahead,
                    .3}
                  .Meshed(scarf, Darker(scarf));
    mesh += Bead(OnHead(Pi, .34, .08), .05, scarf, HEAD);
  }
  if (looks.Has("veil")) {
    mesh += cap(.35, {0, .1, -.145}, cloth, {1.02, .84, 1});
    mesh += Sweep{OnHead(Pi, .12, .2),
                  OnHead(Pi, .5, .1),
                  OnHead(Pi, .36, -.5),
                  {.2, .3, .335, .33, .3, .25, .17, .04},
                  {HEAD, HEAD, HEAD, BACK_HAIR},
                  Ahead,
                  .42,
                  12}
                .Meshed(cloth, Darker(cloth))
                .Painted([](vec3 p) { return p.y - .8f; }, trim)
                .Painted([](vec3 p) { return abs(abs(p.y - .93f) - .035f) - .014f; }, scarf);
    mesh += Strap(.15, .33, 9, trim).Changed([](Vertex& v) { v.at.x *= 1.05f; });
    mesh += Bead(OnHead(0, .335, .19), .036, Gold, HEAD, {1, 1, .6});
  }
  if (looks.Has("toque")) {
    Mesh hat = Rod({0, -.06, 0}, {0, .13, 0}, {.22, .245, .245, .22}, HEAD, 16)
                   .Meshed(Cream)
                   .Painted([](vec3 p) { return abs(p.y) - .02f; }, scarf);
    for (int i = 0; i < 6; ++i) hat += Bead(Around(i * Pi / 3, .13) + Up * .2f, .15, White, HEAD, {1, .85, 1}, 10);
    hat += Bead({0, .26, 0}, .15, White, HEAD, vec3(1), 10);
    mesh += hat.Placed(HeadCenter + vec3(0, .29, -.03), {-8, 0, -8});
  }
  if (looks.Has("cavalier")) {
    Mesh hat = brim(.5, .34, cloth, trim);
    hat += Rod({0, -.04, 0}, {0, .2, 0}, {.27, .275, .255, .23, .12}, HEAD, 16)
               .Meshed(cloth)
               .Painted([](vec3 p) { return p.y - .04f; }, trim);
    for (int i = 0; i < 3; ++i)
      hat += Sweep{{.22, .06, .06},
                   {.42f - i * .04f, .42f - i * .1f, -.1},
                   {.46f + i * .02f, .3f - i * .16f, -.5f + i * .06f},
                   {.014, .06, .085, .07, 0},
                   {HEAD},
                   Across + Up * .4f,
                   .3}
                 .Meshed(White, scarf);
    hat += Bead({.25, .05, .08}, .04, Gold, HEAD);
    mesh += hat.Placed(HeadCenter + vec3(.01, .225, -.05), {-16, 0, -9});
  }
  if (looks.Has("witch")) {
    Mesh hat = brim(.56, -.1, cloth, trim);
    hat += Sweep{{0, -.03, 0}, {0, .46, -.02}, {.2, .56, -.34}, {.285, .25, .19, .13, .07, 0}, {HEAD}, Across, 1, 14}
               .Meshed(cloth, Paler(cloth, .12f))
               .Painted([](vec3 p) { return p.y - .07f; }, trim);
    hat += Plate{{0, .09, .27}, Across, Up, StarOutline(8, .085, .03), .016, HEAD}.Meshed(White, Gold);
    hat += Rod({.2, .55, -.34}, {.21, .45, -.37}, {.006, .006}, HEAD, 3).Meshed(Gold);
    hat += Plate{{.21, .4, -.37}, Across, Up, StarOutline(5, .07, .032), .016, HEAD}.Meshed(Cream, Gold);
    mesh += hat.Placed(HeadCenter + vec3(0, .215, -.05), {-13, 0, 7});
  }
  if (looks.Has("turban")) {
    mesh += cap(.335, {0, .2, -.075}, cloth, {1.05, .66, 1.03});
    for (int i = 0; i < 3; ++i)
      mesh += Rod(Up * -.045f, Up * .045f, {.25, .35, .35, .25}, HEAD, 18)
                  .Meshed(i == 1 ? scarf : cloth)
                  .Placed(HeadCenter + vec3(0, .185f + i * .055f, -.05), {i == 1 ? -16 : -10, 0, i * 14 - 14});
    mesh += Bead(OnHead(0, .365, .24), .055, looks["eyes"], HEAD, {.85, 1.15, .6});
    mesh += Plate{OnHead(0, .35, .24), Across, Up, StarOutline(8, .1, .065), .018, HEAD}.Meshed(Gold);
    for (float lean : {-.1f, .1f})
      mesh += Sweep{OnHead(0, .34, .29),
                    OnHead(0, .34, .48) + Across * lean,
                    OnHead(0, .2, .62) + Across * lean * 2.4f,
                    {.012, .045, .06, .04, 0},
                    {HEAD},
                    Ahead,
                    .3}
                  .Meshed(White, scarf);
  }
  if (looks.Has("glasses"))
    for (float s : Sides) {
      mesh += Ring(OnHead(s * .37f, .285, -.075), normalize(Around(s * .22f, 1)), .08, .0065, Gold);
      mesh += Rod(OnHead(s * .65f, .285, -.06), OnHead(s * 1.35f, .285, -.04), {.008, .008}, HEAD, 4).Meshed(Gold);
    }
  if (looks.Has("earrings"))
    for (float s : Sides) {
      mesh += Ring(HeadCenter + vec3(s * .3f, -.175f, .02f), Across, .04, .011, Gold);
      mesh += Bead(HeadCenter + vec3(s * .3f, -.235f, .02f), .022, looks["scarf"], HEAD);
    }
  return mesh;
}

}  // namespace

Mesh Headwear(const Looks& looks) {
  Mesh mesh;
  if (looks.Has("band"))
    mesh +=
        Strap(.11, .287, 5, looks["scarf"]).Changed([](Vertex& v) { v.at *= vec3(1.16f, 1, v.at.z < 0 ? 1.24f : 1); });
  if (looks.Has("goggles")) {
    mesh += Strap(.16, .305, 14, looks["leather"]);
    for (float s : Sides) {
      vec3 at = OnHead(s * .36f, .25, .235), out = normalize(at - HeadCenter);
      mesh += Rod(at - out * .03f, at + out * .045f, {.08, .085, .08, .06}, HEAD, 10).Meshed(Hex(0xC98A3A));
      mesh += Rod(at + out * .04f, at + out * .062f, {.064, .04, 0}, HEAD, 10).Meshed(Hex(0x58C8E8), White);
    }
  }
  if (looks.Has("beret")) {
    Mesh hat =
        Bead({}, .31, looks["trim"], HEAD, {1.08, .42, 1.05}, 16).Painted([](vec3 p) { return p.y + .07f; }, Gold);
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
  mesh += Hats(looks);
  return mesh;
}

}  // namespace figures::rider
