// Finishes a beast of any body plan: face, lids, color masks, variants. And its egg.
#include "beast.h"

#include <stdexcept>

#include "faces.h"

namespace figures {
namespace beast {

void BeastBuilder::AddSpineBones(vec3 hips, vec3 chest, vec3 neck) {
  model.AddChain(0, -1, {hips, chest});
  model.AddBone("_j004", CHEST, neck);
  model.joints.push_back({"chest", CHEST, 1, .02f});
}

int BeastBuilder::AddTailBones(const std::vector<vec3>& places) {
  int tail = model.AddChain(110, HIPS, places);
  for (int i = 0; i + 1 < int(places.size()); ++i) model.joints.push_back({"tail", tail + i, 1, .05f + i * .08f, 3});
  return tail;
}

int BeastBuilder::AddEarBone(float side, vec3 at) {
  int ear = model.AddChain(side > 0 ? 6 : 7, HEAD, {at});
  model.joints.push_back({"ear", ear, side, .07f, -6});
  return ear;
}

int BeastBuilder::AddWingBones(float side, vec3 root, vec3 wrist) {
  int wing = model.AddChain(side > 0 ? 30 : 32, CHEST, {root, wrist});
  model.joints.push_back({"wing", wing, side});
  model.joints.push_back({"wing", wing + 1, side, .07f});
  return wing;
}

int BeastBuilder::AddForelegBones(float side, const std::vector<vec3>& places) {
  int leg = model.AddChain(side > 0 ? 20 : 23, CHEST, places);
  model.reachingLimbs.push_back({"paw", "palm", leg, side, {side * .35f, 0, -1}});
  return leg;
}

int BeastBuilder::AddHindlegBones(float side, const std::vector<vec3>& places) {
  int leg = model.AddChain(side > 0 ? 14 : 17, HIPS, places);
  model.reachingLimbs.push_back({"foot", "sole", leg, side, {side * .45f, 0, 1}});
  return leg;
}

void BeastBuilder::AddScarf(vec3 neck, float radius) {
  vec3 color = looks["scarf"], knot = neck + vec3(0, -.09f, radius * .98f);
  scarf = Bead({}, radius, color, CHEST, {1, .3, 1}, 14).Placed(neck, {18, 0, 0});
  scarf +=
      Sweep{
          knot + Up * .03f, knot + vec3(0, -.06, .06), knot + vec3(0, -.2, .05), {.16, .12, .06, 0}, {CHEST}, Ahead, .3}
          .Meshed(color, Darker(color));
  scarf += Bead(knot + vec3(0, -.04, .07), .045, Gold, CHEST);
}

namespace {

void AddEyes(BeastBuilder& beast, bool isFierce) {
  auto picture = BeastEyes(beast.looks, isFierce);
  for (int isShut : {1, 0}) {
    Mesh eyes;
    for (float s : Sides) {
      vec3 facing = normalize(vec3(s * beast.eyeSpread, .08f, .8f));
      vec2 corner(s > 0 ? .5f : 0, isShut * .5f);
      eyes += beast.skull.Decal(beast.center + facing * .25f, facing, vec2(beast.eyeSize), corner, corner + .5f);
    }
    beast.model.parts.push_back({isShut ? "lidon" : "lidoff", "eye", eyes, picture});
  }
}

// The open mouth lies over the shut one, on a bone that is shrunk to nothing until a clip opens it.
void AddMouth(BeastBuilder& beast, bool isFierce) {
  vec2 half = vec2(1, .5f) * beast.mouthSize;
  vec3 facing = normalize(vec3(0, -.3f, 1));
  Mesh mouths = beast.skull.Decal(beast.mouth, facing, half, {0, 0}, {1, .5});
  Mesh open = beast.skull.Decal(beast.mouth - Up * half.y * .35f, facing, half * vec2(1.15f, 1.4f), {0, .5}, {1, 1});
  vec3 middle = (open.vertices[35].at + open.vertices[36].at) / 2.f + facing * .012f;
  int jaw = beast.model.AddBone("_j005", open.vertices[35].bones[0], middle);
  beast.model.bones[jaw].restScale = .001f;
  mouths += open.Changed([&](Vertex& v) {
    v.at += v.normal * .003f;
    v.bones = {jaw, 0, 0, 0};
    v.weights = {1, 0, 0, 0};
  });
  beast.model.parts.push_back({"body", "mouth", mouths, BeastMouths(beast.looks, isFierce)});
}

// The first mask covers what has the coat's color, the second what has the accent's.
Mesh Masked(const Mesh& mesh, const BeastBuilder& beast) {
  auto likeness = [](vec3 color, vec3 to) {
    return smoothstep(.3f, .08f, min(distance(color, to), distance(color, Darker(to))));
  };
  return mesh.Changed([&](Vertex& v) {
    v.mask.x = likeness(v.color, beast.coat);
    v.mask.y = min(likeness(v.color, beast.accent), 1 - v.mask.x);
  });
}

}  // namespace
}  // namespace beast

Model Beast(const Looks& looks, Variant variant) {
  using namespace beast;
  const std::map<std::string, void (*)(BeastBuilder&)> plans{
      {"four_legged", BuildFourLegged}, {"bird", BuildBird},    {"jelly", BuildJelly}, {"golem", BuildGolem},
      {"serpent", BuildSerpent},        {"beetle", BuildBeetle}};
  if (!plans.contains(looks.Text("plan"))) throw std::runtime_error("no body plan \"" + looks.Text("plan") + "\"");
  BeastBuilder beast{looks};
  plans.at(looks.Text("plan"))(beast);

  Model& model = beast.model;
  model.parts = {{"body", "body", Masked(beast.body, beast)}, {"body", "head", Masked(beast.head, beast)}};
  bool isFierce = looks.Has("fierce") || (variant == Variant::ENEMY && !looks.Has("meek"));
  if (beast.mouthSize > 0) AddMouth(beast, isFierce);
  AddEyes(beast, isFierce);
  if (variant == Variant::TAVRIN) {
    model.AddBone("_j250", HIPS, beast.seat);
    if (!beast.scarf.vertices.empty()) model.parts.push_back({"scarf_D", "body", beast.scarf});
  }
  model.Resize(looks.Number("size", 1));
  return model;
}

Model Egg(const Looks& looks) {
  auto zigzag = [](vec3 p) { return abs(fract(atan(p.x, p.z) * 4 / Pi) - .5f) * .2f; };
  Mesh shell = Bead({}, .4, Paler(looks["belly"], .5f), 0, {1, 1.27, 1}, 96)
                   .Changed([](Vertex& v) { v.at *= vec3(1 - v.at.y * .32f, 1, 1 - v.at.y * .32f); })
                   .Painted([&](vec3 p) { return abs(p.y + .14f - zigzag(p)) - .15f; }, looks["accent"])
                   .Painted([&](vec3 p) { return abs(p.y + .14f - zigzag(p)) - .1f; }, looks["coat"]);
  for (int i = 0; i < 28; ++i) {
    float y = i < 20 ? .17f + i * .016f : -.38f, radius = .4f * sqrt(1 - y * y / .258f) * (1 - y * .32f);
    vec3 spot = Around(i * 2.4f, radius) + Up * y;
    shell = shell.Painted(Ball(spot, .025f + i % 3 * .014f), looks["coat"]);
  }
  return {.parts = {{"shell", "body", shell.Painted(Ball({-.17, .27, .24}, .05, 0, {.8, 1.3, 1}), White)}}};
}

}  // namespace figures
