// The arena on the evening of a tournament: full stands round the sand, and the gate through which one enters it.
#include "art/models/scenery.h"
#include "places.h"

namespace figures {
namespace {

constexpr float Inner = 17, RowDepth = 1.5f, RowRise = 1.15f, WallTop = 2.6f;
constexpr int Rows = 8;
const vec3 Stone = Hex(0xE8C79C), DarkStone = Hex(0xB98A70), Brass = Hex(0xF0BC50);
const vec3 Cloths[] = {Hex(0xE2574C), Hex(0x3F86D8), Hex(0xF0B43C), Hex(0x4FAE6E), Hex(0x9A62D8), Hex(0xF6E6D0)};
const vec3 Skins[] = {Hex(0xFFDDBC), Hex(0xF2C49C), Hex(0xC88E68)};
const vec3 Hairs[] = {Hex(0x5A3A2C), Hex(0xE8B04C), Hex(0x33304C), Hex(0xD8604C), Hex(0xF0E8E0)};

// `turn` degrees from the gate, which stands opposite the viewer.
vec3 At(float turn, float radius, float height) {
  return vec3(sin(radians(turn)) * radius, height, -cos(radians(turn)) * radius);
}
Mesh FacingSand(const Mesh& mesh, float turn, float radius, float height) {  // towards the sand
  return mesh.Placed(At(turn, radius, height), {0, -turn, 0});
}

Mesh Ring(float radius, float foot, float top, float depth, vec3 color) {
  constexpr int Corners = 60;
  constexpr float Half = 125;
  Mesh mesh;
  for (vec2 edge : {vec2(0, foot), vec2(0, top), vec2(0, top), vec2(depth, top)})
    for (int i = 0; i < Corners; ++i) {
      float turn = mix(-Half, Half, i / (Corners - 1.f));
      bool isTread = mesh.vertices.size() >= 2 * Corners;
      mesh.vertices.push_back({.at = At(turn, radius + edge.x, edge.y),
                               .normal = isTread ? Up : -normalize(At(turn, 1, 0)),
                               .color = color * (isTread ? 1.f : .82f)});
    }
  mesh.JoinRows(Corners, 4);
  return mesh;
}

class ArenaBuilder {
 public:
  Model Build() {
    _mesh += Ring(Inner, 0, WallTop, RowDepth, Stone);
    for (int row = 1; row <= Rows; ++row)
      _mesh += Ring(Inner + row * RowDepth, WallTop + (row - 1) * RowRise, WallTop + row * RowRise, RowDepth,
                    row % 2 ? DarkStone : Stone * .9f);
    for (int row = 0; row < Rows; ++row) AddSpectators(row);
    AddRim();
    AddGate();
    for (float turn = -105; turn <= 105; turn += 15)
      if (abs(turn) > 12) AddBanner(turn);
    return {.parts = {{"stands", "baked", _mesh}, {"gate", "body", _shaded}}};
  }

 private:
  void AddSpectators(int row) {
    float radius = Inner + (row + .55f) * RowDepth, height = WallTop + row * RowRise;
    float apart = degrees(1.05f / radius);
    for (float turn = -118; turn < 118; turn += apart) {
      if (abs(turn) < degrees(4.6f / radius) || _dice.Random(0, 1) < .06f) continue;
      int pick = int(_dice.Random(0, 29.9f));
      float jump = pick % 5 == 0 ? .28f : 0, at = turn + _dice.Random(-.5, .5);
      vec3 foot = At(at, radius, height + jump);
      vec3 cloth = Cloths[pick % 6];
      _mesh += Rod(foot, foot + Up * .75f, {.34, .3, .16}, 0, 7).Meshed(cloth * .8f, cloth);
      _mesh += Bead(foot + Up * .98f, .29f, Skins[pick % 3], 0, vec3(1), 7);
      _mesh += Bead(foot + Up * 1.1f + At(at, .1f, 0), .31f, Hairs[pick % 5], 0, vec3(1, .85, 1), 7);
      if (pick % 4 == 0)
        for (float side : Sides) {  // cheers
          vec3 aside = At(at + 90, side * .3f, 0);
          _mesh +=
              Rod(foot + Up * .6f + aside, foot + Up * 1.45f + aside * 1.5f, {.09, .08}, 0, 5).Meshed(Skins[pick % 3]);
        }
    }
  }

  void AddRim() {
    float radius = Inner + (Rows + 1) * RowDepth, foot = WallTop + Rows * RowRise;
    _mesh += Ring(radius, foot, foot + 4.6f, 1.5f, Stone * .86f);
    for (float turn = -120; turn <= 120; turn += 6) {
      _mesh += FacingSand(Archway({1.3, 2.7, .3}, Hex(0x4C3450)), turn, radius - .05f, foot + .6f);
      if (int(turn) % 24) continue;
      vec3 top = At(turn, radius, foot + 4.6f);
      _mesh += Rod(top, top + Up * 4.6f, {.09, .07}, 0, 5).Meshed(Brass);
      vec3 color = Cloths[int(turn + 240) / 24 % 5];
      _mesh += Plate{top + Up * 3.7f + Across * 1.2f, Across, Up, {{-1.1, -.75}, {1.5, -.1}, {-1.1, .75}}, .03f}.Meshed(
          color);
    }
  }

  void AddGate() {
    float radius = Inner + 1;
    _shaded += FacingSand(Archway({9, 7.4, 3}, Stone), 0, radius, 0);
    _shaded += FacingSand(Archway({6.2, 6.6, 3.4}, DarkStone), 0, radius, 0);
    _mesh += FacingSand(Archway({5.2, 6.2, 3.7}, Hex(0xFFE3A0)), 0, radius, 0);
    _shaded += FacingSand(Plate{{0, 11.9, 1.8}, Across, Up, StarOutline(5, 1.3, .58), .3f}.Meshed(Hex(0xFFF0B0), Brass),
                          0, radius, 0);
    for (float side : Sides) {
      vec3 at(side * 5.8f, 0, -Inner + 2.4f);
      _shaded += Rod(at, at + Up * 3.2f, {.5, .3, .28}, 0, 10).Meshed(DarkStone);
      _shaded += Rod(at + Up * 3.2f, at + Up * 3.9f, {.5, .95}, 0, 12).Meshed(Brass);
      _mesh += Rod(at + Up * 3.9f, at + Up * 6.f, {.8, .75, .4, 0}, 0, 8).Meshed(Hex(0xFF8A30), Hex(0xFFE070));
      _mesh +=
          Rod(at + Up * 3.95f + Ahead * .4f, at + Up * 5.1f + Ahead * .4f, {.4, .35, 0}, 0, 8).Meshed(Hex(0xFFF6C8));
    }
  }

  void AddBanner(float turn) {
    vec3 color = Cloths[int(turn + 360) / 15 % 5];
    Mesh flag =
        Plate{{0, 1.25, .08}, Across, Up, {{-.8, -1.1}, {0, -1.5}, {.8, -1.1}, {.8, 1.1}, {-.8, 1.1}}, .04f}.Meshed(
            color);
    flag += Plate{{0, 1.35, .16}, Across, Up, StarOutline(5, .45, .2), .03f}.Meshed(Brass);
    _shaded += FacingSand(flag, turn, Inner - .05f, .1f);
  }

  scenery::Dice _dice;
  Mesh _mesh, _shaded;
};

}  // namespace

Picture ArenaAtDusk() {
  constexpr ivec2 Size(810, 1800);
  Picture picture(Size.x, Size.y);
  picture.Cover([](vec2 p) {
    return vec4(
        mix(Hex(0xFFB070), mix(Hex(0x8C58A0), Hex(0x1C2458), smoothstep(.72f, 1.f, p.y)), smoothstep(.4f, .74f, p.y)),
        1);
  });
  scenery::Dice dice;
  Model arena = ArenaBuilder().Build();
  for (Part& part : arena.parts)
    for (Vertex& v : part.mesh.vertices) {
      float fire = exp(-distance(v.at, {0, 3, -Inner + 3}) / 6);
      v.color *= mix(vec3(.7, .56, .78), vec3(1.12, .96, .82), min(fire * 1.6f, 1.f));
    }
  Mesh sand;
  for (int ring = 0; ring < 30; ++ring)
    for (int side = 0; side <= 48; ++side) {
      vec3 at = Around(-side * Pi / 24, pow(ring / 29.f, 1.5f) * 75);
      float fire = exp(-distance(at, {0, 0, -Inner + 2}) / 11), wave = scenery::Waves(at * 1.3f) * .05f;
      sand.vertices.push_back({.at = at, .normal = Up, .color = mix(Hex(0x8C5A5C), Hex(0xF4BC7C), fire) * (1 + wave)});
    }
  sand.JoinRows(49, 30);
  sand = sand.Painted([](vec3 p) { return abs(length(p) - 9) - .22f; }, Hex(0xD89A68))
             .Painted([](vec3 p) { return abs(length(p) - 3) - .18f; }, Hex(0xD89A68));
  arena.parts.push_back({"sand", "baked", sand});
  Studio studio;
  studio.Add(arena);
  picture.Lay(studio.Draw({{0, -6, 0}, 46, {0, 14}, 1}, Size));
  return picture;
}

}  // namespace figures
