// A rider's skeleton, body and clothes. He is built at standard height, three heads tall, and then brought to his own.
#include "rider.h"

#include "faces.h"

namespace figures {
namespace rider {
namespace {

constexpr float NeckHeight = .9f;

vec3 Shoulder(float s) { return {s * .14f, .82f, 0}; }
vec3 Elbow(float s) { return {s * .245f, .685f, -.01f}; }
vec3 Hand(float s) { return {s * .34f, .54f, .01f}; }
vec3 Hip(float s) { return {s * .08f, .48f, 0}; }
vec3 Knee(float s) { return {s * .09f, .28f, .01f}; }
vec3 Ankle(float s) { return {s * .09f, .08f, 0}; }

Mesh Arm(const Looks& looks, float s) {
  int arm = s > 0 ? LEFT_ARM : RIGHT_ARM;
  vec3 shoulder = Shoulder(s), elbow = Elbow(s), hand = Hand(s), way = normalize(hand - elbow);
  bool isCovered = looks.Has("sleeves") || looks.Has("robe");
  vec3 glove = looks.Has("robe") ? looks["skin"] : looks["leather"];
  Mesh mesh = Blob{.03,
                   {{shoulder, elbow, .056, .044, arm},
                    {elbow, hand, .04, .042, arm + 1},
                    Ball(hand, .056, arm + 1),
                    Ball(hand + vec3(s * -.025f, .012f, .045f), .024, arm + 1)}}
                  .Meshed(isCovered ? looks["cloth"] : looks["skin"], 170)
                  .Painted([&](vec3 p) { return distance(p, shoulder) - .08f; }, looks["cloth"])
                  .Painted([&](vec3 p) { return dot(hand - p, way) - .08f; }, glove);
  if (looks.Has("robe"))
    mesh += Rod(elbow - way * .02f, hand - way * .04f, {.046, .06, .078, .095}, arm + 1, 10)
                .Meshed(looks["cloth"])
                .Painted([&](vec3 p) { return dot(hand - p, way) - .07f; }, looks["trim"]);
  else
    mesh += Rod(hand - way * .055f, hand - way * .115f, {.046, .06, .064, .04}, arm + 1, 8).Meshed(looks["trim"]);
  if (looks.Has("armor") || (looks.Has("pauldron") && s > 0)) {
    vec3 at = shoulder + vec3(s * .05f, .01f, 0);
    mesh += Bead(at, .092, looks["metal"], arm, {1.1, .75, 1}, 10)
                .Painted([&](vec3 p) { return p.y - at.y + s * (p.x - at.x) * .4f + .005f; }, Gold);
  } else {
    mesh += Bead(mix(shoulder, elbow, .25f), .074, looks["cloth"], arm, vec3(1), 10);
  }
  return mesh;
}

Mesh Leg(const Looks& looks, float s) {
  int leg = s > 0 ? LEFT_LEG : RIGHT_LEG;
  bool isBare = looks.Has("skirt") || looks.Has("shorts");
  float boot = looks.Has("shorts") ? .17f : .22f;
  Mesh mesh = Blob{.04,
                   {{Hip(s), Knee(s), .074, .054, leg},
                    {Knee(s) - Up * .03f, Ankle(s) + Up * .03f, .055, .052, leg + 1},
                    {{s * .09f, .052, -.005}, {s * .098f, .05, .085}, .058, .058, leg + 2, {1.05, .9, 1}}}}
                  .Meshed(isBare ? looks["skin"] : looks["hose"], 240)
                  .Painted([](vec3 p) { return p.y - .32f; }, looks["hose"])
                  .Painted([&](vec3 p) { return p.y - boot; }, looks["leather"])
                  .Painted([](vec3 p) { return p.y - .022f; }, Darker(Darker(looks["leather"])));
  vec3 cuff(s * .09f, boot, .005f);
  mesh += Rod(cuff - Up * .04f, cuff + Up * .03f, {.058, .074, .08, .05}, leg + 1, 8)
              .Meshed(looks.Has("fur") ? Cream : Paler(looks["leather"], .3f));
  if (looks.Has("puffed"))
    mesh += Sweep{Hip(s) + Up * .06f,
                  Knee(s) + Across * s * .05f,
                  Ankle(s) + Up * .07f,
                  {.09, .125, .14, .13, .1, .055},
                  {leg, leg + 1},
                  Ahead,
                  1,
                  10}
                .Meshed(looks["hose"])
                .Painted([](vec3 p) { return p.y - .175f; }, looks["trim"]);
  if (looks.Has("shorts"))
    mesh += Rod(Hip(s) + Up * .05f, mix(Hip(s), Knee(s), .62f) + Across * s * .01f, {.08, .096, .1, .092}, leg, 10)
                .Meshed(looks["hose"])
                .Painted([](vec3 p) { return p.y - .385f; }, looks["trim"]);
  return mesh;
}

// A skirt or the tails of a coat. The nearer its hem, the more it moves with the thighs.
Mesh Skirt(const Looks& looks, float hem, float flare, vec3 color) {
  float pleats = looks.Has("skirt") ? .05f : 0;
  Mesh mesh = Sweep{{0, .63, 0}, {0, .52, 0}, {0, hem, 0}, {.118, .168, flare - .025f, flare}, {HIPS}, Ahead, .88, 20}
                  .Meshed(color)
                  .Painted([&](vec3 p) { return p.y - hem - .038f; }, looks["trim"]);
  if (looks.Has("coat") || looks.Has("robe"))
    mesh = mesh.Painted([](vec3 p) { return max(abs(p.x) - (.68f - p.y) * .3f, -p.z); }, looks["trim"])
               .Painted([](vec3 p) { return max(abs(p.x) - (.6f - p.y) * .3f, -p.z); }, looks["hose"]);
  return mesh.Changed([&](Vertex& v) {
    float depth = smoothstep(.6f, .3f, v.at.y), left = smoothstep(-.12f, .12f, v.at.x), pull = depth * .7f + .01f;
    float fold = 1 + pleats * depth * cos(atan(v.at.x, v.at.z) * 10);
    v.at *= vec3(fold, 1, fold);
    left = clamp(left, .02f, .98f);
    v.bones = {HIPS, LEFT_LEG, RIGHT_LEG, 0};
    v.weights = {1 - pull, pull * left, pull * (1 - left), 0};
  });
}

Mesh Trunk(const Looks& looks) {
  vec3 cloth = looks["cloth"], trim = looks["trim"];
  Blob trunk{.06,
             {Ball({0, .77, 0}, .135, CHEST, {looks.Has("armor") ? 1.15 : 1.05, 1, .85}),
              Ball({0, .63, 0}, .108, WAIST, {1.05, 1, .9}), Ball({0, .52, 0}, .122, HIPS, {1.1, .8, .9})}};
  Mesh mesh = trunk.Meshed(cloth, 300)
                  .Painted([](vec3 p) { return max(abs(p.x) - .03f - (p.y - .6f) * .25f, -p.z); }, trim)
                  .Painted([](vec3 p) { return max(abs(p.x) - .012f - (p.y - .6f) * .25f, -p.z); }, looks["shirt"])
                  .Painted([](vec3 p) { return p.y - .58f; }, looks["hose"]);
  if (looks.Has("armor")) {
    mesh += Bead({0, .755, .03}, .13, looks["metal"], CHEST, {1.1, .8, .85}, 12)
                .Painted([](vec3 p) { return p.y - .7f - abs(p.x) * .2f; }, Gold);
    mesh += Plate{{0, .755, .138}, Across, Up, StarOutline(2, .04, .028), .016, CHEST}.Meshed(White, trim);
  }
  if (looks.Has("satchel") || looks.Has("quiver"))
    mesh +=
        Sweep{
            {-.12, .87, .04}, {-.02, .76, .2}, {.14, .6, .06}, {.02, .02, .02, .02, .02}, {CHEST, WAIST}, Ahead, .4, 4}
            .Meshed(looks["leather"]);
  if (looks.Has("robe"))
    mesh += Skirt(looks, .17, .27, cloth);
  else if (looks.Has("coat"))
    mesh += Skirt(looks, .26, .25, cloth);
  else if (looks.Has("skirt"))
    mesh += Skirt(looks, .39, .25, cloth);
  else if (!looks.Has("shorts"))
    mesh += Skirt(looks, .41, .205, cloth);
  mesh += Sweep{{0, .655, 0}, {0, .62, 0}, {0, .585, 0}, {.118, .142, .155, .13}, {WAIST}, Ahead, .9, 12}.Meshed(
      looks.Has("robe") ? trim : looks["leather"]);
  mesh += Plate{{0, .615, .138}, Across, Up, StarOutline(3, .036, .036), .012, WAIST}.Meshed(Cream, Gold);
  return mesh;
}

// What is worn round the neck and on the back.
Mesh Trappings(const Looks& looks) {
  vec3 scarf = looks["scarf"];
  std::vector<int> trailing{CHEST, CAPE, CAPE + 1, CAPE + 2};
  Blob collar{.02, {Ball({0, .875, 0}, .14, CHEST, {1.05, .42, 1})}};
  if (looks.Has("fur"))
    for (int i = 0; i < 9; ++i) collar.limbs.push_back(Ball(Around(.5f + i * .66f, .14f) + Up * .875f, .062, CHEST));
  Mesh mesh = collar.Meshed(looks.Has("fur") ? Cream : scarf, looks.Has("fur") ? 300 : 110);
  if (looks.Has("bow")) {
    for (float s : Sides)
      mesh += Sweep{{0, .83, .13}, {s * .05, .83, .15}, {s * .1, .81, .125}, {.012, .03, .042, 0}, {CHEST}, Ahead, .5}
                  .Meshed(scarf);
    mesh += Bead({0, .83, .14}, .024, Gold, CHEST);
  }
  if (looks.Has("cape"))
    mesh += Sweep{{0, .89, -.08}, {0, .72, -.2}, {0, .3, -.29}, {.1, .17, .21, .25, .28, .2}, trailing, Ahead, .16, 10}
                .Meshed(scarf, Darker(scarf))
                .Painted([](vec3 p) { return p.y - .37f; }, Gold);
  if (looks.Has("muffler"))
    for (float s : Sides)
      mesh += Sweep{{s * .03, .88, -.1},
                    {s * .1, .8, -.26},
                    {s * .17 + .03, .4 + s * .05, -.32},
                    {.04, .055, .065, .075, .08, 0},
                    trailing,
                    Ahead,
                    .25}
                  .Meshed(scarf, Darker(scarf));
  if (looks.Has("satchel")) {
    mesh += Blob{.01, {Boulder({.19, .53, -.02}, .085, HIPS, {.55, .9, 1.15})}}
                .Meshed(looks["leather"], 90)
                .Painted([](vec3 p) { return .525f - p.y; }, scarf);
    mesh += Bead({.238, .525, -.02}, .018, Gold, HIPS);
  }
  if (looks.Has("quiver")) {
    mesh += Rod({.1, .52, -.17}, {-.17, .85, -.2}, {0, .05, .052, .056, .06}, CHEST, 8).Meshed(looks["leather"]);
    for (float x : {-.03f, 0.f, .03f})
      mesh += Rod({-.16 + x, .83 + x, -.2}, {-.32 + x * 2, 1 + x, -.23}, {.008, .008, .026, .02, 0}, CHEST, 4)
                  .Meshed(Cream);
  }
  return mesh;
}

}  // namespace
}  // namespace rider

Model RiderSkeleton() {
  using namespace rider;
  Model model;
  model.AddChain(0, -1, {{0, .5, 0}, {0, .58, 0}, {0, .72, 0}});
  model.AddBone("_j004", CHEST, Up * NeckHeight);
  model.AddBone("_j200", HEAD, Up * NeckHeight);
  for (float s : Sides) {
    int arm = model.AddChain(s > 0 ? 6 : 10, CHEST, {Shoulder(s), Elbow(s)});
    model.AddBone(s > 0 ? "_j101" : "_j100", arm + 1, Hand(s));
    model.reachingLimbs.push_back({"hand", "hold", arm, s, {s * .8f, -.5f, -.7f}, true});
  }
  for (float s : Sides) {
    int leg = model.AddChain(s > 0 ? 14 : 17, HIPS, {Hip(s), Knee(s), Ankle(s)});
    model.reachingLimbs.push_back({"foot", "sole", leg, s, {s * .25f, 0, 1}});
  }
  std::swap(model.reachingLimbs[0], model.reachingLimbs[1]);  // the left hand may reach for what the right one holds
  model.AddChain(120, CHEST, {{0, .84, -.13}, {0, .64, -.2}, {0, .42, -.27}});
  model.AddChain(110, HEAD, {{0, 1.3, -.32}, {0, 1.1, -.42}, {0, .85, -.42}});
  for (float s : Sides)
    model.AddChain(s > 0 ? 130 : 140, HEAD, {{s * .31, 1.35, -.1}, {s * .45, 1.25, -.12}, {s * .44, 1, -.12}});
  model.joints = {{"chest", WAIST}, {"chest", CHEST, 1, .02f}};
  for (int i = 0; i < 2; ++i) {
    float lag = .06f + i * .07f;
    model.joints.push_back({"cape", CAPE + i, 1, lag, 9});
    for (int chain : {BACK_HAIR, LEFT_HAIR, RIGHT_HAIR}) model.joints.push_back({"hair", chain + i, 1, lag, 5});
  }
  return model;
}

Model Rider(const Looks& looks) {
  using namespace rider;
  Model model = RiderSkeleton();
  // A stout figure widens towards the hips.
  float girth = looks.Number("girth", 1) - 1;
  Mesh body = Trunk(looks);
  body += Finery(looks);
  body = body.Changed([&](Vertex& v) { v.at *= vec3(1, 0, 1) * (1 + girth * smoothstep(.86f, .64f, v.at.y)) + Up; });
  body += Trappings(looks);
  Blob skull{.08,
             {Ball(HeadCenter, .265, HEAD, {1.02, .97, .96}),
              Ball(HeadCenter + vec3(0, -.115, .05), .17, HEAD, {1.2, .85, 1})}};
  Mesh face = skull.Meshed(looks["skin"], 560);
  if (looks.Has("moustache"))
    for (float s : Sides)
      face += Sweep{{s * .006, 1.03, .264},
                    {s * .075, 1.045, .275},
                    {s * .145, .995, .225},
                    {.012, .03, .026, 0},
                    {HEAD},
                    Ahead,
                    .6}
                  .Meshed(looks["hair"], Darker(looks["hair"]));
  if (looks.Has("beard"))
    for (float x : {-.05f, 0.f, .05f})
      face += Sweep{{x * .7, .935, .14},
                    {x * .7, .915, .21},
                    {x * .5, .86 + abs(x) * .5, .225},
                    {.022, .03, .022, 0},
                    {HEAD},
                    Ahead,
                    .6}
                  .Meshed(Darker(looks["hair"]));
  for (float s : Sides) {
    body += Arm(looks, s);
    body += Leg(looks, s);
    face += Bead(HeadCenter + vec3(s * .265f, -.08f, 0), .045, looks["skin"], HEAD, {.7, 1.1, .7}, 6);
  }

  // The body grows by the factor by which the game scales the hips' height; the head only moves up with it.
  float height = looks.Number("height", 1);
  vec3 lift = Up * NeckHeight * (height - 1);
  for (int i = 0; i < int(model.bones.size()); ++i) {
    vec3& at = model.bones[i].at;
    at = i >= BACK_HAIR ? at + lift : at * height;
  }
  model.size = height;
  body = body.Placed({}, {}, height);
  body += Hair(looks).Placed(lift);
  vec2 cell(.25, .125);
  model.parts = {
      {"skin", "body", body},
      {"skin", "head", face.Placed(lift)},
      {"skin", "eye", skull.Decal({0, 1.105, .1}, Ahead, {.235, .1175}, {}, cell).Placed(lift), RiderEyes(looks)},
      {"skin", "mouth", skull.Decal({0, .992, .1}, Ahead, {.08, .04}, {}, cell).Placed(lift), RiderMouths()}};
  return model;
}

}  // namespace figures
