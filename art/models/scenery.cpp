#include "scenery.h"

namespace figures::scenery {
namespace {

const vec3 Snow(.96f, .98f, 1), Pane = Hex(0x4A6A9A);

Blob Puffs(vec3 at, vec3 spread, float radius, int count, Dice& dice) {
  Blob blob{radius * .12f, {Ball(at, radius * 1.35f)}};
  for (float i = 0; i < count; ++i) {
    vec3 way = Around(i * 2.4f, sqrt((i + 1) / count)) + Up * (1 - 1.5f * i / count);
    blob.limbs.push_back(Ball(at + spread * way, radius * dice.Random(.7, 1)));
  }
  return blob;
}

}  // namespace

float Waves(vec3 p) { return (sin(p.x + 1.7f * sin(p.z * .8f)) + sin(p.z * 1.1f + 1.9f * sin(p.x * .6f + 1))) / 2; }

Mesh Tree(vec3 crown, size_t triangles, Dice& dice) {
  Mesh mesh = Sweep{Up * -.3f, {.2, 1, 0}, Up * 2.4f, {.48, .24, .2, .22}}.Meshed(Leather);
  mesh += Puffs(Up * 3.1f, {1.35, 1.1, 1.35}, .85f, 11, dice).Meshed(crown, triangles).Changed([&](Vertex& v) {
    v.color = mix(Darker(crown), crown, smoothstep(1.2f, 3.4f, v.at.y));
  });
  return mesh;
}

Mesh Pine(vec3 needles, bool hasSnow) {
  Mesh mesh = Rod(Up * -.3f, Up * 1.4f, {.28, .2}, 0, 5).Meshed(Leather);
  for (float tier = 0; tier < 4; ++tier) {
    float foot = .9f + tier * 1.05f, radius = 1.55f - tier * .3f;
    Mesh cone = Rod(Up * foot, Up * (foot + 2), {radius, radius * .42f, 0}, 0, 9).Meshed(needles, Paler(needles, .25f));
    mesh +=
        hasSnow ? cone.Painted([&](vec3 p) { return foot + .35f + .14f * sin(p.x * 9 + p.z * 5) - p.y; }, Snow) : cone;
  }
  return mesh;
}

Mesh Bush(vec3 color, Dice& dice) { return Puffs({}, {.6, .2, .5}, .4f, 6, dice).Meshed(color, 120); }

Mesh Rock(vec3 color, Dice& dice) { return Puffs({}, {.4, .12, .3}, .36f, 2, dice).Meshed(color, 40).Faceted(); }

Mesh Cloud(const Looks& looks, Dice& dice) {
  vec3 shade = mix(looks["haze"], looks["zenith"], .25f);
  return Puffs({}, {14, 3, 6}, 4.4f, 10, dice).Meshed(White, 420).Changed([&](Vertex& v) {
    v.color = mix(shade, White, smoothstep(-.9f, .1f, v.normal.y));
  });
}

Mesh Mountain(const Looks& looks, float height, Dice& dice) {
  vec3 haze = looks["haze"], zenith = looks["zenith"], peak(dice.Random(-.2, .2) * height, height, 0);
  vec3 color = height > 15 ? mix(zenith, haze, .3f) : mix(mix(looks["leaves"], zenith, .5f), haze, .35f);
  float seed = dice.Random(0, 50);
  return Sweep{Up * -4.f, Up * (height * .5f - 2), peak, {34, 26, 19, 13, 8, 4, 0}, {0}, Ahead, 1, 10}
      .Meshed(haze, color)
      .Changed([&](Vertex& v) { v.at += vec3(2, 1.2, 0) * Waves(v.at * .4f + seed); })
      .Painted([&](vec3 p) { return (looks.Has("snow") ? 12 : 18) - p.y + 3 * Waves(p * .7f); },
               mix(looks.Has("lava") ? looks["blossom"] : Snow, haze, .25f))
      .Changed([](Vertex& v) { v.color *= 1.f - vec3(.16, .12, .05) * smoothstep(-.2f, .3f, v.normal.x); });
}

Mesh Tuft(vec3 grass, Dice& dice) {
  Mesh mesh;
  for (float lean : {-.11f, .02f, .12f})
    mesh += Sweep{{}, Up * .1f, {lean, dice.Random(.12, .24), 0}, {.035, 0}, {0}, Ahead, .5, 3}.Meshed(
        grass * vec3(.6, .8, .8), Paler(grass, .3));
  return mesh;
}

Mesh Flower(vec3 color) {
  Mesh mesh;
  auto add = [&](float turn, float reach, float height, vec3 tone) {
    mesh.vertices.push_back({.at = Around(turn, reach) + Up * height, .normal = Up, .color = tone});
  };
  for (unsigned petal = 0; petal < 5; ++petal) {
    float turn = petal * 1.257f;
    add(turn, .012f, .175f, color * .9f);
    add(turn - .45f, .062f, .195f, color);
    add(turn, .094f, .185f, color);
    add(turn + .45f, .062f, .195f, color);
    mesh.AddQuad(petal * 4, petal * 4 + 1, petal * 4 + 2, petal * 4 + 3);
  }
  for (int side = 0; side < 5; ++side) add(side * 1.257f, .032f, .2f, Gold);
  mesh.indices.insert(mesh.indices.end(), {20, 21, 22, 20, 22, 23, 20, 23, 24});
  return mesh;
}

Mesh Clump(vec3 grass, Dice& dice) {
  Mesh mesh;
  for (int i = 0; i < 6; ++i) {
    vec3 root = Around(i * 2.4f, .036f * sqrt(i));
    mesh += Sweep{root, root + Up * .12f, root * 3.2f + Up * dice.Random(.13, .24), {.024, .018, 0}, {0}, Ahead, .5, 3}
                .Meshed(grass * vec3(.6, .8, .8), Paler(grass, .3));
  }
  return mesh;
}

Mesh Stones(vec3 color, Dice& dice) {
  Mesh mesh = Rock(color, dice).Placed(Up * -.03f, {}, .3f);
  mesh += Rock(color * .94f, dice).Placed({.24, -.02, dice.Random(-.1, .1)}, {0, 70, 0}, .15f);
  return mesh;
}

// Pieces that broke off a wall.
Mesh Rubble(vec3 color, Dice& dice) {
  Mesh mesh = Box({}, {.3, .1, .2}, color, {.85, .8}).Placed(Up * -.02f, {8, 0, 5});
  mesh += Box({}, {.14, .09, .12}, color * .95f, {.7, .9}).Placed({.24, 0, dice.Random(-.1, .1)}, {0, 50, -12});
  mesh += Box({}, {.08, .06, .07}, color, {.8, .7}).Placed({-.05, 0, .2}, {0, 20, 0});
  return mesh;
}

// Folded along its middle.
Mesh Leaf(vec3 color) {
  Mesh mesh;
  for (float s : Sides) {
    unsigned first = mesh.vertices.size();
    for (vec3 at : {vec3(0, .012, -.1), vec3(s * .05f, .035, -.02), vec3(s * .035f, .03, .05), vec3(0, .012, .1)})
      mesh.vertices.push_back({.at = at, .normal = Up, .color = color * (s > 0 ? 1.f : .86f)});
    if (s > 0)
      mesh.AddQuad(first, first + 3, first + 2, first + 1);
    else
      mesh.AddQuad(first, first + 1, first + 2, first + 3);
  }
  return mesh;
}

// A fan with ribs.
Mesh Shell(vec3 color) {
  Mesh mesh{{{.at = {0, .02, -.07}, .normal = Up, .color = color * .8f}}, {}};
  for (unsigned i = 0; i <= 8; ++i) {
    mesh.vertices.push_back({.at = Around((i / 4.f - 1) * 1.1f, .15f) + vec3(0, i % 2 ? .03 : .05, -.07),
                             .normal = Up,
                             .color = i % 2 ? color * .84f : Paler(color, .5f)});
    if (i) mesh.indices.insert(mesh.indices.end(), {0, i, i + 1});
  }
  return mesh;
}

Mesh Starfish(vec3 color) {
  return Plate{Up * .02f, Across, -Ahead, StarOutline(5, .13f, .055f), .02f}.Meshed(Paler(color, .3f), color);
}

Mesh Shards(vec3 color, Dice& dice) {
  Mesh mesh = Crystal(Up * -.03f, {.02, dice.Random(.24, .32), 0}, .05f, color);
  mesh += Crystal({.04, -.02, .02}, {.13, dice.Random(.12, .18), .05}, .032f, color);
  return mesh.Faceted();
}

Mesh Posy(vec3 color, Dice& dice) {
  Mesh mesh = Tuft(Hex(0x70B858), dice);
  for (int i = 0; i < 3; ++i) mesh += Flower(color).Placed(Around(i * 2.2f, .13f), {}, dice.Random(.9, 1.3));
  return mesh;
}

Mesh Mushroom(vec3 cap) {
  Mesh mesh = Rod({}, Up * .55f, {.17, .12, .11}).Meshed(Cream);
  mesh += Rod(Up * .45f, Up * .8f, {.44, .42, .3, 0}, 0, 10).Meshed(cap, Paler(cap, .3f));
  for (int i = 0; i < 5; ++i) mesh += Bead(Around(i * 1.257f, .32f) + Up * .64f, .07f, Cream, 0, {1, .7, 1}, 4);
  return mesh;
}

Mesh Crystals(vec3 color, Dice& dice) {
  Mesh mesh = Crystal(Up * -.2f, {.1, 1.7, 0}, .3f, color);
  for (int i = 0; i < 4; ++i) {
    vec3 out = Around(i * 1.6f, 1);
    mesh += Crystal(out * .2f - Up * .1f, out * dice.Random(.5, .8) + Up * dice.Random(.5, 1.1), .18f, color);
  }
  return mesh.Faceted();
}

Mesh Dripstone(vec3 color, Dice& dice) {
  float seed = dice.Random(0, 50);
  return Rod(Up * -.5f, Up * 4.f, {1.3, .85, .7, .42, .3, 0}, 0, 7)
      .Meshed(Darker(color), Paler(color, .2f))
      .Changed([&](Vertex& v) { v.at += vec3(.14, .2, .1) * Waves(v.at * 3.f + v.at.y + seed); })
      .Faceted();
}

Mesh Pillar(vec3 stone, float height) {
  Mesh mesh = Box({}, {1.3, .4, 1.3}, stone, vec2(.9f));
  mesh += Rod(Up * .4f, Up * height, {.46, .43, .4}, 0, 10).Meshed(stone, Paler(stone, .4f)).Faceted();
  mesh += Box(Up * height, {.85, .35, .85}, stone, vec2(1.35f));
  return mesh;
}

Mesh House(vec3 roof, Dice& dice) {
  float width = dice.Random(3, 4), height = dice.Random(2.2, 3.2);
  vec3 beam = Paler(Leather, .15f);
  Mesh mesh = Box(Up * -.5f, {width, height + .5f, 3}, Cream);
  mesh += Box(Up * -.5f, {width + .1f, .95, 3.1}, Hex(0xC4BCB4));
  mesh += Box(Up * height, {width, 1.7, 3}, Cream, {0, 1});
  mesh += Box({width * .25f, height, -.5}, {.5, 2, .5}, Hex(0xC4A898));
  mesh += Box({0, height - .08f, 1.5}, {width, .16, .12}, beam);
  mesh += Box({0, 0, 1.55}, {.85, 1.5, .12}, Leather, {.85, 1});
  mesh += Bead({0, height + .6f, 1.5}, .3f, Pane, 0, {1, 1, .25});
  float slope = atan(1.7f, width / 2), run = length(vec2(1.7f, width / 2)) + .55f;
  for (float s : Sides) {
    for (float row = 0; row < 3; ++row)
      mesh += Box({s * run * (row + .5f) / 3, .1f - row * .05f, 0}, {run / 3 + .05f, .18, 3.7}, roof * (1 - row * .05f))
                  .Placed(Up * (height + 1.7f), {0, 0, -s * degrees(slope)});
    mesh += Box({s * width / 2, 0, 1.48}, {.18, height, .18}, beam);
    mesh += Box({s * width * .3f, 1.05, 1.5}, {.72, .86, .08}, beam);
    mesh += Box({s * width * .3f, 1.12, 1.52}, {.56, .72, .1}, Pane);
    mesh += Bead({s * width * .3f, 1.02, 1.62}, .16f, Hex(0xF888A0), 0, {2.6, .9, 1}, 6);
    mesh += Box({s * width / 2, 1.1, 0}, {.1, .75, .7}, Pane);
  }
  return mesh;
}

Mesh Tower(float height, vec3 wall, vec3 roof) {
  float radius = .7f + height * .09f;
  Mesh mesh = Rod(-Up, Up * height, {radius * 1.15f, radius, radius}, 0, 12).Meshed(wall);
  mesh += Rod(Up * height, Up * (height + radius * 3), {radius * 1.45f, radius * .62f, 0}, 0, 12).Meshed(roof);
  mesh += Bead({0, height - 1.5f, radius}, .3f, Pane, 0, {1, 2, .5}, 6);
  return mesh;
}

Mesh Windmill(Dice& dice) {
  Mesh mesh = Rod(-Up, Up * 6.f, {1.9, 1.45, 1.15}, 0, 10).Meshed(Cream);
  mesh += Rod(Up * 5.9f, Up * 7.8f, {1.55, 1.1, 0}, 0, 10).Meshed(Hex(0xE0604A));
  mesh += Bead({0, 2.5, 1.45}, .3f, Pane, 0, {1, 1.6, .5}, 6);
  Mesh sail = Box({}, {.16, 4.2, .16}, Leather);
  sail += Box({.5, 1, 0}, {.9, 3.1, .06}, White, {1.2, 1});
  float turn = dice.Random(0, 90);
  for (int i = 0; i < 4; ++i) mesh += sail.Placed({0, 5.8, 1.8}, {0, 0, turn + i * 90});
  return mesh;
}

Mesh Boat(vec3 sail) {
  Mesh mesh = Box(Up * -.3f, {3.2, 1, 1}, Leather, {1.45, 1.5});
  mesh += Rod({}, Up * 5.2f, {.08, .05}, 0, 4).Meshed(Leather);
  mesh += Plate{{.7, 2, 0}, Across, Up, {{-.6, -1}, {1.6, -.9}, {-.6, 3}}, .08f}.Meshed(White);
  mesh += Plate{{-.6, 1.8, 0}, Across, Up, {{-1.4, -.8}, {.5, -.8}, {.5, 2.6}}, .08f}.Meshed(sail);
  return mesh;
}

}  // namespace figures::scenery
