// The tower from inside: its wall and the steps that the tags run up. The stone is gray, because the light of each
// stretch of floors colors it. A pixel of these pictures is a centimeter.
#include "art/models/scenery.h"
#include "places.h"

namespace figures {
namespace {

constexpr float Course = .6f, Joint = .035f;
const vec3 Gray = Hex(0xB9B5CB), Mortar = Hex(0x77728F);

// A block whose face looks ahead, with beveled edges that catch the light from the upper left.
Mesh Block(vec2 low, vec2 size, float depth, vec3 color) {
  vec3 face(size.x - Joint, depth, size.y - Joint);
  float bevel = .05f;
  Mesh mesh = Box({}, face, color, {1 - bevel * 2 / face.x, 1 - bevel * 2 / face.z});
  return mesh.Placed({low.x + size.x / 2, low.y + size.y / 2, 0}, {90, 0, 0}).Changed([](Vertex& v) {
    float light = dot(v.normal, normalize(vec3(-.35f, .8f, .5f)));
    v.color *= mix(vec3(.66f, .64f, .76f), vec3(1.16f), smoothstep(-.6f, .95f, light));
  });
}

Picture Front(const Mesh& mesh, ivec2 size) {
  Studio studio;
  studio.Add({.parts = {{"stone", "baked", mesh}}});
  float height = size.y / 100.f;
  return studio.Draw({{size.x / 200.f, height / 2, 0}, height, {0, 0}, 90}, size);
}

void AddGround(Mesh& mesh, vec2 size) {
  for (vec2 corner : {vec2(-1, -1), vec2(2, -1), vec2(-1, 2), vec2(2, 2)})
    mesh.vertices.push_back({.at = vec3(corner * size, -.05f), .normal = Ahead, .color = Mortar});
  mesh.indices = {0, 1, 3, 0, 3, 2};
}

}  // namespace

// It repeats itself on all sides.
Picture TowerWall() {
  constexpr ivec2 Size(720, 480);
  constexpr int Rows = 8, Columns = 6;
  constexpr float Width = 1.2f;
  Mesh wall;
  AddGround(wall, vec2(Size) / 100.f);
  for (int row = 0; row < Rows; ++row)
    for (int column = -1; column <= Columns; ++column) {
      scenery::Dice dice;
      for (int i = 0; i < row * 7 + (column + Columns) % Columns * 3; ++i) dice.Random(0, 1);
      float shade = dice.Random(.86f, 1.02f), depth = dice.Random(.06f, .2f);
      wall += Block({(column + row % 2 * .5f) * Width, row * Course}, {Width, Course}, depth, Gray * .92f * shade);
    }
  return Front(wall, Size);
}

// One step above its share of the wall, which sinks into the dark.
Picture TowerStep() {
  constexpr ivec2 Size(184, 700);
  constexpr float Width = 1.84f, Top = 7, Slab = .46f;
  scenery::Dice dice;
  Mesh step;
  AddGround(step, vec2(Size) / 100.f);
  for (int row = 0; row < 11; ++row) {
    float y = Top - Slab - (row + 1) * Course, half = Width / 2;
    if (row % 2 || row == 0) {
      step += Block({0, y}, {half, Course}, .1f, Gray * dice.Random(.9, 1.04));
      step += Block({half, y}, {half, Course}, .1f, Gray * dice.Random(.9, 1.04));
    } else {
      for (float x : {-half / 2, half / 2, half * 1.5f}) step += Block({x, y}, {half, Course}, .1f, Gray * 1.f);
    }
  }
  step += Block({0, Top - Slab}, {Width, Slab}, .4f, Paler(Gray, .55f));
  step += Block({Width / 2 - .3f, Top - Slab - 1.5f * Course - .3f}, {.6f, .6f}, .2f, Paler(Gray, .4f));
  Picture picture = Front(step, Size);
  for (int y = 0; y < Size.y; ++y)
    for (int x = 0; x < Size.x; ++x) {
      float depth = y / float(Size.y), shadow = smoothstep(.17f, .065f, depth) * (depth > .0657f ? 1 : 0);
      vec4& pixel = picture.At(x, y);
      pixel = vec4(vec3(pixel) * (1 - shadow * .45f), pixel.a) * smoothstep(1.f, .1f, depth);
    }
  return picture;
}

}  // namespace figures
