// The body plans of birds, jellies and golems.
#include "beast.h"

namespace figures::beast {

Mesh LightningBolt(vec3 from, vec3 way, vec3 aside, float width, const std::vector<int>& bones, vec3 root, vec3 tip) {
  vec3 facing = normalize(cross(way, aside)), kink = from + way * .55f;
  Mesh mesh = Sweep{from,
                    from + way * .3f,
                    kink + way * .08f + aside * width * .6f,
                    {width * .7f, width * .85f, width, 0},
                    {bones.front(), bones[bones.size() / 2]},
                    facing,
                    .3,
                    4}
                  .Meshed(root);
  mesh += Sweep{kink - way * .22f - aside * width * .7f,
                kink + way * .1f - aside * width * .6f,
                from + way,
                {0, width, width * .6f, 0},
                {bones[bones.size() / 2], bones.back()},
                facing,
                .3,
                4}
              .Meshed(root)
              .Painted([&](vec3 p) { return .72f - dot(p - from, way) / dot(way, way); }, tip);
  return mesh;
}

namespace {

// A feather of the crest, swept back.
Mesh Plume(vec3 from, vec3 way, int bone, const BeastBuilder& beast) {
  return Sweep{from, from + way * vec3(.6, .8, 0), from + way, {.07, .105, .11, .085, .05, 0}, {bone}, Ahead + Up * .8f,
               .45}
      .Meshed(beast.coat)
      .Painted([&](vec3 p) { return .72f - dot(p - from, way) / dot(way, way); }, beast.accent);
}

void AddFeatheredWing(BeastBuilder& beast, float s) {
  vec3 root(s * .3f, .74f, .1f), wrist(s * .62f, .92f, .12f), facing = normalize(vec3(0, .75f, .65f));
  int wing = beast.AddWingBones(s, root, wrist);
  beast.body += Sweep{root,
                      mix(root, wrist, .6f) + Up * .06f,
                      wrist + vec3(s * .3f, .06f, -.04f),
                      {.13, .16, .15, .11, 0},
                      {wing, wing, wing + 1},
                      facing,
                      .5,
                      8}
                    .Meshed(beast.coat);
  for (int i = 0; i < 6; ++i) {
    float fan = i * .27f - .12f, length = .62f - i * .035f;
    vec3 from = mix(wrist + Across * s * .05f, root, i * .15f);
    vec3 to = from + (Across * s * cos(fan) + vec3(0, -.5f, -.8f) * sin(fan) + Up * .15f) * length;
    beast.body +=
        Sweep{from, mix(from, to, .5f) + Up * .04f, to, {.05, .1, .125, .1, 0}, {i < 3 ? wing + 1 : wing}, facing, .2}
            .Meshed(beast.coat, Paler(beast.coat, .4f))
            .Painted([&](vec3 p) { return length * .68f - distance(p, from); }, beast.accent);
  }
}

// The veil around its face, its speckled breast and the fan of its tail.
void AddOwlFeathers(BeastBuilder& beast, int tail) {
  for (float s : Sides)
    beast.head = beast.head.Painted(Ball(beast.OnHead(s, {.15, .02, .27}), .2, 0, {1, 1.1, 1}), beast.belly);
  beast.eyeSpread = .46f;
  beast.eyeSize = .19f;
  for (int i = -2; i <= 2; ++i) {
    vec3 from(i * .04f, .6, -.55), way(i * .2f, .12f - abs(i) * .03f, -.72f + abs(i) * .06f);
    beast.body +=
        Sweep{from, from + way * .5f, from + way, {.06, .11, .14, .12, 0}, {tail, tail, tail + 1}, Up, .2}
            .Meshed(beast.coat)
            .Painted([&](vec3 p) { return abs(distance(p, from) - length(way) * .72f) - .06f; }, beast.accent);
  }
  for (int row = 0; row < 3; ++row)
    for (int i = 0; i < 3 + row % 2; ++i) {
      vec2 at((i - (2 + row % 2) * .5f) * .14f, .38f + row * .1f);
      vec3 facing = normalize(vec3(at.x * 1.6f, (at.y - .55f) * .8f, 1));
      Vertex spot = Blob{.14, {Ball({0, .53, -.18}, .34, HIPS, {1, .95, 1.15}), Ball({0, .6, .12}, .37, CHEST)}}
                        .Decal(vec3(at, .3), facing, vec2(.001f), {}, {})
                        .vertices[0];
      vec3 right = normalize(cross(Up, spot.normal));
      beast.body += Plate{spot.at, right, cross(spot.normal, right), {{0, .035}, {-.035, .02}, {0, -.035}, {.035, .02}},
                          .006f,   CHEST}
                        .Meshed(beast.accent);
    }
}

}  // namespace

void BuildBird(BeastBuilder& beast) {
  beast.AddSpineBones({0, .55, -.15}, {0, .62, .05}, {0, .88, .28});
  beast.model.clearance = .17f;
  beast.seat = {0, .92, -.33};
  vec3 center = beast.center = {0, 1.1, .38};
  beast.skull = {
      .1, {Ball(center, .34, HEAD, {1.08, .96, 1}), Ball(center + vec3(0, -.12, .02), .26, HEAD, {1.36, .8, 1.1})}};
  beast.head = beast.skull.Meshed(beast.coat, 700)
                   .Painted([&](vec3 p) { return p.y - center.y + .15f + max(center.z - p.z, 0.f); }, beast.belly);
  vec3 beak = Hex(0xF58A3C);
  beast.head += Sweep{center + vec3(0, -.06, .28),
                      center + vec3(0, -.02, .48),
                      center + vec3(0, -.17, .56),
                      {.11, .095, .055, 0},
                      {HEAD},
                      Up,
                      .7,
                      8}
                    .Meshed(beak, Gold);
  int jaw = beast.model.AddBone("_j008", HEAD, center + vec3(0, -.13, .26));
  beast.head += Sweep{center + vec3(0, -.13, .26),
                      center + vec3(0, -.17, .38),
                      center + vec3(0, -.16, .48),
                      {.085, .07, 0},
                      {jaw},
                      Up,
                      .5}
                    .Meshed(Darker(beak));
  Limb breast = Ball({0, .5, .3}, .34, 0, {.85, 1.2, 1});
  beast.body = Blob{.14,
                    {Ball({0, .53, -.18}, .34, HIPS, {1, .95, 1.15}),
                     Ball({0, .6, .12}, .37, CHEST),
                     {{0, .55, -.4}, {0, .62, -.62}, .18, .08, HIPS}}}
                   .Meshed(beast.coat, 640)
                   .Painted([&](vec3 p) { return breast(p) + abs(fract(p.x * 6) - .5f) * .08f - .02f; }, beast.belly);
  int tail = beast.AddTailBones({{0, .62, -.58}, {0, .74, -.95}, {0, .88, -1.35}});
  bool isOwl = beast.looks.Has("owl");
  if (isOwl) AddOwlFeathers(beast, tail);
  for (float s : {0.f, 1.f, -1.f})
    if (!isOwl)
      beast.body +=
          LightningBolt({0, .6, -.55}, vec3(s * .5f, .6f - abs(s) * .3f, -1.f + abs(s) * .15f),
                        normalize(vec3(1, s * -.3f, s * .4f)), .14f, {tail, tail, tail + 1}, beast.coat, beast.accent);
  if (!isOwl) beast.head += Plume(center + vec3(0, .24, .16), {0, .56, -.4}, HEAD, beast);
  for (float s : Sides) {
    AddFeatheredWing(beast, s);
    vec3 brow = beast.OnHead(s, {.2, .2, .08}), ankle(s * .16f, .05f, .02f);
    beast.head +=
        Plume(brow, isOwl ? vec3(s * .2f, .25f, -.14f) : vec3(s * .3f, .34f, -.38f), beast.AddEarBone(s, brow), beast);
    int leg = beast.model.AddChain(s > 0 ? 14 : 17, HIPS, {{s * .16f, .3f, 0}});
    beast.model.joints.push_back({"claw", leg, s, .08f, 8});
    beast.body += Bead({s * .16f, .27, 0}, .11, beast.coat, leg);
    beast.body += Rod(ankle + Up * .2f, ankle - Up * .02f, {.036, .034}, leg).Meshed(beak);
    for (float turn : {-.6f, 0.f, .6f, Pi})
      beast.body +=
          Rod(ankle, ankle + Around(turn, .17f) - Up * .03f, {.034, .036, .028, 0}, leg, 5).Meshed(beak, Gold);
  }
  beast.AddScarf({0, .86, .26}, .31f);
}

void BuildJelly(BeastBuilder& beast) {
  beast.AddSpineBones({0, .02, 0}, {0, .4, 0}, {0, .75, 0});
  beast.seat = {0, .82, -.2};
  beast.center = {0, .42, 0};
  beast.eyeSpread = .4f;
  beast.skull = {.2,
                 {Ball(beast.center, .44, CHEST, {1.1, .88, 1.05}),
                  Ball({0, .17, 0}, .5, HIPS, {1.12, .33, 1.08}),
                  {{0, .7, 0}, {.05, .93, -.06}, .13, .035, HEAD}}};
  beast.head = beast.skull.Meshed(beast.coat, 1100)
                   .Changed([&](Vertex& v) { v.color = mix(beast.belly, beast.coat, smoothstep(-.05f, .2f, v.at.y)); })
                   .Painted(Ball({-.24, .68, .25}, .1, 0, {1.2, .9, 1}), Paler(beast.coat, .85f))
                   .Painted(Ball({-.39, .54, .23}, .05), Paler(beast.coat, .85f));
  beast.mouth = {0, .33, .36};
  beast.mouthSize = .13f;
  vec3 stem(.05, .92, -.06);
  for (float s : Sides) {
    beast.body += Sweep{stem,
                        stem + vec3(s * .1f, .24f, 0),
                        stem + vec3(s * .38f, .2f, 0),
                        {.012, .05, .095, .095, .06, 0},
                        {beast.AddEarBone(s, stem)},
                        Up + Ahead,
                        .25}
                      .Meshed(beast.accent, Paler(beast.accent, .4f));
    beast.body += Bead({s * .62f, .05f, .2f + s * .1f}, .07f + s * .015f, beast.belly, HIPS, {1.1, .8, 1.1});
  }
}

void BuildGolem(BeastBuilder& beast) {
  beast.AddSpineBones({0, .5, -.08}, {0, .72, -.05}, {0, 1.25, .16});
  beast.model.clearance = .3f;
  beast.seat = {0, 1.45, -.3};
  vec3 moss = beast.looks["moss"];
  int count = 0;
  // A chipped stone, mossy on top.
  auto stone = [&](const Limb& shape, vec3 color, size_t triangles, bool isMossy = false) {
    float tone = 1 - count++ % 3 * .05f, top = shape.from.y + shape.fromRadius * shape.stretch.y * .62f;
    Mesh mesh = Blob{.01, {shape}}.Meshed(color * tone, triangles).Changed([&](Vertex& v) {
      v.at += v.normal * shape.fromRadius * .07f * sin(v.at.x * 23 + v.at.y * 17) * sin(v.at.z * 19 + count);
    });
    beast.body +=
        isMossy ? mesh.Painted([&](vec3 p) { return top - p.y + .04f * sin(p.x * 22) * cos(p.z * 17); }, moss) : mesh;
  };
  stone(Boulder({0, .52, -.06}, .24, HIPS, {1.2, .8, 1}), beast.belly, 120);
  stone(Boulder({0, .98, -.06}, .38, CHEST, {1.2, .95, .9}), beast.coat, 340, /*isMossy=*/true);
  beast.body += Plate{{0, .88, .285}, Across, Up, StarOutline(3, .17, .17), .03, CHEST}.Meshed(Darker(beast.belly));
  beast.body += Plate{{0, .88, .31}, Across, Up, StarOutline(2, .135, .095), .05, CHEST}.Meshed(White, beast.accent);
  for (float s : Sides) {
    vec3 shoulder(s * .58f, 1.14, -.02), elbow(s * .74f, .76, -.1), fist(s * .74f, .34, .12);
    int arm = beast.AddForelegBones(s, {shoulder, elbow, fist});
    stone(Boulder(shoulder + Up * .04f, .23, CHEST, {1.05, .95, 1}), beast.coat, 170, /*isMossy=*/true);
    stone({shoulder, elbow, .13, .14, arm}, beast.belly, 70);
    stone({mix(elbow, fist, .25f), fist, .15, .24, arm + 1, vec3(1), true}, beast.coat, 200);
    for (int i = -1; i <= 1; ++i) stone(Boulder(fist + vec3(i * .135f, -.12f, .19f), .075, arm + 1), beast.belly, 36);
    vec3 hip(s * .22f, .46, -.06), knee(s * .26f, .29, -.02), ankle(s * .28f, .12, -.06);
    int leg = beast.AddHindlegBones(s, {hip, knee, ankle});
    stone({hip, knee, .13, .13, leg}, beast.belly, 60);
    stone(Boulder(ankle + vec3(0, .02, .04), .17, leg + 2, {1, .85, 1.25}), beast.coat, 110);
    beast.body += Crystal(shoulder + Up * .15f, shoulder + vec3(s * .16f, .62f, -.08f), .095f, beast.accent, CHEST);
    beast.body += Crystal(shoulder + Up * .12f, shoulder + vec3(s * .4f, .38f, .02f), .07f, beast.accent, CHEST);
    beast.body += Crystal({s * .15f, 1.1, -.3}, {s * .3f, 1.6, -.62}, .12f, beast.accent, CHEST);
  }
  beast.center = {0, 1.42, .2};
  beast.eyeSpread = .36f;
  beast.eyeSize = .115f;
  beast.skull = {.02, {Boulder(beast.center, .23, HEAD, {1.15, .9, 1})}};
  beast.head =
      beast.skull.Meshed(beast.coat, 260).Painted([](vec3 p) { return 1.57f - p.y + .025f * sin(p.x * 24); }, moss);
  stone(Boulder(beast.center + vec3(0, -.16, .06), .2, HEAD, {1.4, .42, 1.05}), beast.belly, 90);
  beast.head += Rod({.1, 1.6, .2}, {.12, 1.74, .2}, {.012, .012}, HEAD, 4).Meshed(moss);
  beast.head +=
      Plate{{.12, 1.76, .21}, Across, normalize(Up - Ahead * .4f), StarOutline(5, .075, .045), .012, HEAD}.Meshed(
          Gold, White);
}

}  // namespace figures::beast
