// Finishes a beast of any body plan: face, lids, color masks, variants. And its egg.
#include "beast.h"

#include <stdexcept>

#include "faces.h"

namespace figures {
namespace beast {

void Build::AddSpine(vec3 hips, vec3 chest, vec3 neck) {
  model.AddChain(0, -1, {hips, chest});
  model.AddBone("_j004", CHEST, neck);
  model.joints.push_back({"chest", CHEST, 1, .02f});
}

int Build::AddTail(const std::vector<vec3>& places) {
  int tail = model.AddChain(110, HIPS, places);
  for (int i = 0; i + 1 < int(places.size()); ++i) model.joints.push_back({"tail", tail + i, 1, .05f + i * .08f, 3});
  return tail;
}

int Build::AddEar(float side, vec3 at) {
  int ear = model.AddChain(side > 0 ? 6 : 7, HEAD, {at});
  model.joints.push_back({"ear", ear, side, .07f, -6});
  return ear;
}

int Build::AddWing(float side, vec3 root, vec3 wrist) {
  int wing = model.AddChain(side > 0 ? 30 : 32, CHEST, {root, wrist});
  model.joints.push_back({"wing", wing, side});
  model.joints.push_back({"wing", wing + 1, side, .07f});
  return wing;
}

int Build::AddForeleg(float side, const std::vector<vec3>& places) {
  int leg = model.AddChain(side > 0 ? 20 : 23, CHEST, places);
  model.reaches.push_back({"paw", "palm", leg, side, {side * .35f, 0, -1}});
  return leg;
}

int Build::AddHindleg(float side, const std::vector<vec3>& places) {
  int leg = model.AddChain(side > 0 ? 14 : 17, HIPS, places);
  model.reaches.push_back({"foot", "sole", leg, side, {side * .45f, 0, 1}});
  return leg;
}

void Build::AddScarf(vec3 neck, float radius) {
  vec3 color = looks["scarf"], knot = neck + vec3(0, -.09f, radius * .98f);
  scarf = Bead({}, radius, color, CHEST, {1, .3, 1}, 14).Placed(neck, {18, 0, 0});
  scarf +=
      Sweep{
          knot + Up * .03f, knot + vec3(0, -.06, .06), knot + vec3(0, -.2, .05), {.16, .12, .06, 0}, {CHEST}, Ahead, .3}
          .Meshed(color, Dark(color));
  scarf += Bead(knot + vec3(0, -.04, .07), .045, Gold, CHEST);
}

namespace {

void AddEyes(Build& build, bool isFierce) {
  auto picture = BeastEyes(build.looks, isFierce);
  for (int isShut : {1, 0}) {
    Mesh eyes;
    for (float s : Sides) {
      vec3 facing = normalize(vec3(s * build.eyeSpread, .08f, .8f));
      vec2 corner(s > 0 ? .5f : 0, isShut * .5f);
      eyes += build.skull.Decal(build.center + facing * .25f, facing, vec2(build.eyeSize), corner, corner + .5f);
    }
    build.model.parts.push_back({isShut ? "lidon" : "lidoff", "eye", eyes, picture});
  }
}

// The open mouth lies over the shut one, on a bone that is shrunk to nothing until a clip opens it.
void AddMouth(Build& build, bool isFierce) {
  vec2 half = vec2(1, .5f) * build.mouthSize;
  vec3 facing = normalize(vec3(0, -.3f, 1));
  Mesh mouths = build.skull.Decal(build.mouth, facing, half, {0, 0}, {1, .5});
  Mesh open = build.skull.Decal(build.mouth - Up * half.y * .35f, facing, half * vec2(1.15f, 1.4f), {0, .5}, {1, 1});
  vec3 middle = (open.vertices[35].at + open.vertices[36].at) / 2.f + facing * .012f;
  int jaw = build.model.AddBone("_j005", open.vertices[35].bones[0], middle);
  build.model.bones[jaw].restScale = .001f;
  mouths += open.Changed([&](Vertex& v) {
    v.at += v.normal * .003f;
    v.bones = {jaw, 0, 0, 0};
    v.weights = {1, 0, 0, 0};
  });
  build.model.parts.push_back({"body", "mouth", mouths, BeastMouths(build.looks, isFierce)});
}

// The first mask covers what has the coat's color, the second what has the accent's.
Mesh Masked(const Mesh& mesh, const Build& build) {
  auto likeness = [](vec3 color, vec3 to) {
    return smoothstep(.3f, .08f, min(distance(color, to), distance(color, Dark(to))));
  };
  return mesh.Changed([&](Vertex& v) {
    v.mask.x = likeness(v.color, build.coat);
    v.mask.y = min(likeness(v.color, build.accent), 1 - v.mask.x);
  });
}

}  // namespace
}  // namespace beast

Model Beast(const Looks& looks, Variant variant) {
  using namespace beast;
  const std::map<std::string, void (*)(Build&)> plans{
      {"four_legged", FourLegged}, {"bird", Bird},    {"jelly", Jelly}, {"golem", Golem},
      {"serpent", Serpent},        {"beetle", Beetle}};
  if (!plans.contains(looks.Text("plan"))) throw std::runtime_error("no body plan \"" + looks.Text("plan") + "\"");
  Build build{looks};
  plans.at(looks.Text("plan"))(build);

  Model& model = build.model;
  model.parts = {{"body", "body", Masked(build.body, build)}, {"body", "head", Masked(build.head, build)}};
  bool isFierce = looks.Has("fierce") || (variant == Variant::ENEMY && !looks.Has("meek"));
  if (build.mouthSize > 0) AddMouth(build, isFierce);
  AddEyes(build, isFierce);
  if (variant == Variant::TAVRIN) {
    model.AddBone("_j250", HIPS, build.seat);
    if (!build.scarf.vertices.empty()) model.parts.push_back({"scarf_D", "body", build.scarf});
  }
  model.Resize(looks.Number("size", 1));
  return model;
}

Model Egg(const Looks& looks) {
  auto zigzag = [](vec3 p) { return abs(fract(atan(p.x, p.z) * 4 / Pi) - .5f) * .2f; };
  Mesh shell = Bead({}, .4, Light(looks["belly"], .5f), 0, {1, 1.27, 1}, 96)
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
