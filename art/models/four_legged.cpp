// The body plan of foxes, cats, deer, wolves, turtles and dragons.
#include "beast.h"

namespace figures::beast {

void AddHead(BeastBuilder& beast, vec3 center) {
  const Looks& looks = beast.looks;
  float muzzle = looks.Number("muzzle", .35f), snout = looks.Number("snout", .09f);
  beast.center = center;
  beast.skull = {.1,
                 {Ball(center, .35, HEAD, {1.08, .96, 1}),
                  Ball(center + vec3(0, -.13, .05), .25, HEAD, {looks.Number("cheeks", 1.42f), .8, 1}),
                  {center + vec3(0, -.13, .2), center + vec3(0, -.14, muzzle), .16, snout, HEAD, {1.25, .85, 1}}}};
  Limb chin = Ball(center + vec3(0, -.24, muzzle + .05f), .19, 0, {1.35, 1, 1.3});
  beast.head =
      beast.skull.Meshed(beast.coat, 860)
          .Painted([&](vec3 p) { return min(p.y - center.y + .16f + max(center.z - .05f - p.z, 0.f) * 1.2f, chin(p)); },
                   beast.belly);
  bool hasNose = looks.Has("nose");
  if (hasNose)
    beast.head += Bead(center + vec3(0, -.095, muzzle + snout - .012f), .034, looks["nose"], HEAD, {1.35, .85, 1});
  beast.mouth = center + vec3(0, hasNose ? -.155f : -.12f, muzzle);
  beast.mouthSize = .05f + snout * .8f;
  AddHeadFeatures(beast);
}

namespace {

Mesh Marked(Mesh trunk, const BeastBuilder& beast, float height) {
  if (beast.looks.Has("band")) return trunk.Painted([](vec3 p) { return abs(p.z + .3f) - .2f; }, beast.accent);
  if (beast.looks.Has("stripes"))
    return trunk.Painted(
        [&](vec3 p) { return max(height + .03f - p.y + abs(fract(p.z * 4.5f) - .5f) * .5f, p.z - .1f); }, beast.accent);
  return trunk;
}

}  // namespace

void BuildFourLegged(BeastBuilder& beast) {
  const Looks& looks = beast.looks;
  float y = looks.Number("legHeight", .55f), thick = looks.Number("legThickness", 1), girth = looks.Number("girth", 1);
  float lift = y - .55f + looks.Number("neck", 0);
  beast.AddSpineBones({0, y, -.3}, {0, y + .05f, .1}, {0, .92f + lift, .38});
  beast.model.clearance = y - .3f * girth - .01f;
  beast.seat = {0, y + .3f * girth + .07f, -.29};
  Blob trunk{.11,
             {Ball({0, y - .02f, -.3}, .29f * girth, HIPS),
              Ball({0, y + .02f, .12}, .31f * girth, CHEST),
              {{0, y + .13f, .23}, {0, 1 + lift, .4}, .21f * girth, .16, CHEST}}};
  for (float s : Sides) {
    float wide = s * .2f * girth;
    vec3 shoulder(wide * .92f, y - .06f, .22), elbow(wide * 1.05f, y * .5f, .2), wrist(wide * 1.08f, .09, .27);
    vec3 hip(wide, y - .08f, -.33), knee(wide * 1.25f, y * .48f, -.3), heel(wide * 1.3f, .09, -.42);
    int fore = beast.AddForelegBones(s, {shoulder, elbow, wrist}), hind = beast.AddHindlegBones(s, {hip, knee, heel});
    float paw = .035f + .07f * thick;
    trunk.limbs.insert(trunk.limbs.end(),
                       {{shoulder, elbow, .04f + .08f * thick, .088f * thick, fore},
                        {elbow - Up * .03f, wrist + Up * .04f, .08f * thick, .072f * thick, fore + 1},
                        Ball(wrist + vec3(0, paw * .68f - .09f, .04), paw, fore + 2, {1, .68, 1.25}),
                        {hip, knee, .1f + .08f * thick, .11f * thick, hind},
                        {knee - Up * .03f, heel + Up * .04f, .085f * thick, .072f * thick, hind + 1},
                        Ball(heel + vec3(0, paw * .68f - .09f, .05), paw, hind + 2, {1, .68, 1.3})});
  }
  vec3 socks = looks.texts.contains("sockColor") ? looks["sockColor"] : beast.belly;
  Mesh mesh = trunk.Meshed(beast.coat, 1700).Changed([&](Vertex& v) {
    v.color = mix(beast.coat, Darker(beast.coat), .7f * smoothstep(.3f, 1.4f, v.normal.y - v.normal.z * .6f));
  });
  beast.body =
      Marked(mesh, beast, y)
          .Painted(Limb{{0, y - .2f, .16}, {0, .85f + lift, .52}, .24f * girth, .22, 0, {.66, 1, 1.15}}, beast.belly)
          .Painted([&](vec3 p) { return p.y - looks.Number("sockHeight", .13f); }, socks);

  // Markings too small to paint lie on the flanks as thin plates.
  auto onFlank = [&](float s, vec2 at, const std::vector<vec2>& outline, vec3 color) {
    Vertex spot = trunk.Decal({s * .2f, y + at.y, at.x}, Across * s + Up * at.y * 2.f, vec2(.001f), {}, {}).vertices[0];
    vec3 right = normalize(cross(Up, spot.normal));
    beast.body +=
        Plate{spot.at, right, cross(spot.normal, right), outline, .004f}.Meshed(color).Changed([&](Vertex& v) {
          v.normal = spot.normal;
          v.bones = spot.bones;
          v.weights = spot.weights;
        });
  };
  const std::vector<vec2> fish{{.11, 0},    {.07, .036},   {0, .04},  {-.05, .016}, {-.1, .03},
                               {-.1, -.03}, {-.05, -.016}, {0, -.04}, {.07, -.036}};
  for (float s : Sides)
    for (vec2 at : {vec2(.14, .06), vec2(-.42, .04), vec2(-.14, -.08)}) {
      if (looks.Has("fish")) onFlank(s, at, fish, at.x > 0 ? Hex(0xFF9A60) : White);
      if (looks.Has("stars")) onFlank(s, at, StarOutline(4, .07, .025), beast.accent);
    }

  if (looks.Has("ruff"))
    for (int i = -3; i <= 3; ++i) {
      vec3 neck(0, .88f + lift, .33f), way = Around(i * .62f, 1);
      beast.body += Sweep{neck + way * .1f,
                          neck + way * .32f,
                          neck + way * .36f - Up * (.36f - abs(i) * .07f),
                          {.1, .13, .09, 0},
                          {CHEST},
                          way,
                          .6}
                        .Meshed(abs(i) < 2 ? beast.belly : beast.coat, abs(i) < 3 ? beast.belly : beast.accent);
    }
  else
    beast.AddScarf({0, .87f + lift, .34}, .255f);
  AddHead(beast, {0, 1.17f + lift, .47f});
  AddBackFeatures(beast, {0, y, -.1});
  AddCoatFeatures(beast, {0, y, -.1});
}

}  // namespace figures::beast
