// The tower that the players climb, from the meadow at its foot and from its roof: four stretches of floors, each with
// a color of its own, stairs round them, and a dome with a golden star.
#include "art/models/scenery.h"
#include "places.h"

namespace figures {
namespace {

const vec3 Wall = Hex(0xF2E8D6), Stone = Hex(0xD6CCC6), PaleStone = Hex(0xECE4DC), Brass = Hex(0xF0BC50);
const vec3 LitWindow = Hex(0xFFE08A), Lamp = Hex(0xFFF2B8);
const vec3 Leaf = Hex(0x58AE62), Azure = Hex(0x3C7CD8), Ember = Hex(0xE2563E), Starlit = Hex(0x6A4CC0);

struct Stretch {
  float foot, top, below, above;  // heights, and the wall's radii there
  vec3 color;
  float RadiusAt(float height) const { return mix(below, above, (height - foot) / (top - foot)); }
};
constexpr float DomeFoot = 34.5f, RoofStar = 9.6f;  // from the meadow; from the roof's floor
const Stretch Stretches[] = {{0, 9.5, 6.3, 5.5, Leaf},
                             {9.5, 19.5, 4.9, 4.3, Azure},
                             {19.5, 28, 3.8, 3.3, Ember},
                             {28, DomeFoot, 2.8, 2.6, Starlit}};

// On a round wall, `turn` degrees to the right of its front.
Mesh OnWall(const Mesh& mesh, float turn, float radius, float height) {
  return mesh.Placed(Around(radians(turn), radius) + Up * height, {0, turn, 0});
}

class TowerBuilder {
 public:
  Model Build() {
    float turn = 32;
    for (const Stretch& stretch : Stretches) {
      AddWall(stretch);
      AddTerrace(stretch.top, stretch.above, stretch.color);
      AddStair(stretch, turn);
      AddOpenings(stretch);
    }
    AddArch(0, 6.25f, 0, 2.2f);
    for (float at : {-76.f, -36.f, 30.f, 72.f})
      _shaded += OnWall(scenery::Tree(at < 0 ? Leaf : Hex(0xFFB8CE), 220, _dice).Placed({}, {}, .55f), at, 6, 9.6f);
    for (float side : Sides) {
      AddTurret(side * 70, 5, 16, Azure);
      AddTurret(side * 64, 3.95f, 25, Ember);
    }
    _shaded += Dome(1.7f).Placed(Up * DomeFoot);
    _shaded += Star().Placed(Up * (DomeFoot + 6.7f));
    return Built();
  }

  // The terrace round the dome, with its floor at the origin, as the lamps light it at night.
  Model BuildRoof() {
    constexpr float Radius = 11;
    constexpr int Stones = 44;
    std::vector<vec3> lamps;
    _shaded += Rod(Up * -1.5f, {}, {Radius + .3f, Radius + .3f}, 0, 60).Meshed(Stone);
    for (int ring = 0; ring < int(Radius); ++ring)
      for (int stone = 0, count = 8 + ring * 7; stone < count; ++stone) AddSlab(ring, stone, count);
    for (int i = 0; i < Stones; ++i) {
      float turn = i * 360.f / Stones;
      if (abs(turn - 180) > 125) continue;  // open towards the viewer
      _shaded += OnWall(Box({}, {1.2, i % 2 ? 1.7f : 1, .6}, PaleStone), turn, Radius - .1f, 0);
      if (i % 4 == 1) lamps.push_back(Around(radians(turn), Radius - .1f) + Up * 3.5f);
    }
    for (float side : Sides) lamps.push_back({side * 4.7f, 3.4f, -3});
    const vec3 middle = Ahead * -6.f;
    _shaded += Dome(2.2f).Placed(middle, {}, 1.35f);
    Model roof = Built();
    for (Part& part : roof.parts)
      for (Vertex& v : part.mesh.vertices) {
        float warmth = 0;
        for (vec3 lamp : lamps) warmth += exp(-distance(v.at, lamp) / 2.4f);
        v.color *= mix(vec3(.42, .46, .84), vec3(1.3, 1, .8), min(warmth, 1.f));
      }
    Mesh lights;
    for (vec3 lamp : lamps) {
      lights += Box({lamp.x, 0, lamp.z}, {.14, lamp.y, .14}, Brass * .8f);
      lights += Bead(lamp, .3f, Lamp, 0, vec3(1), 14);
    }
    lights += Star().Placed(middle + Up * RoofStar, {}, 1.3f);
    roof.parts.push_back({"lights", "baked", lights});
    return roof;
  }

 private:
  Model Built() const { return {.parts = {{"tower", "body", _shaded}, {"floor", "baked", _unshaded}}}; }

  // Darker under the terrace, and a few bricks that stand out.
  void AddWall(const Stretch& stretch) {
    constexpr int Rings = 12;
    std::vector<float> radii;
    for (int i = 0; i < Rings; ++i) radii.push_back(mix(stretch.below, stretch.above, i / (Rings - 1.f)));
    _shaded += Rod(Up * stretch.foot, Up * stretch.top, radii, 0, 32).Meshed(Wall).Changed([&](Vertex& v) {
      v.color *= mix(vec3(.74, .72, .84), vec3(1), smoothstep(stretch.top - 1.2f, stretch.top - 3.4f, v.at.y));
    });
    for (float y = stretch.foot + .6f; y < stretch.top - 1.8f; y += .8f)
      for (int i = 0; i < 5; ++i)
        _shaded += OnWall(Box({}, {_dice.Random(.5, .95), .34, .12}, Wall * _dice.Random(.86, .95)),
                          _dice.Random(-100, 100), stretch.RadiusAt(y) - .02f, y);
  }

  void AddTerrace(float height, float radius, vec3 color) {
    auto ring = [&](float foot, float top, float below, float above, vec3 paint) {
      _shaded += Rod(Up * foot, Up * top, {below, above}, 0, 36).Meshed(paint);
    };
    ring(height - 1.4f, height - .25f, radius + .05f, radius + 1, color);
    ring(height - .42f, height - .25f, radius + 1.24f, radius + 1.24f, Brass);
    ring(height - .25f, height + .1f, radius + 1.15f, radius + 1.15f, PaleStone);
    int stones = int(radius * 4.4f);
    for (int i = 0; i < stones; ++i)
      _shaded += OnWall(Box({}, {.62, .62, .34}, PaleStone), i * 360.f / stones, radius + .95f, height + .1f);
  }

  // It leaves a terrace at `turn`, and ends at a door below the next one.
  void AddStair(const Stretch& stretch, float& turn) {
    constexpr float Rise = .21f, Turn = 4.4f, DoorHeight = 2.6f;
    float y = stretch.foot;
    for (int i = 0; y < stretch.top - 1.4f - DoorHeight; ++i, y += Rise, turn += Turn) {
      float radius = stretch.RadiusAt(y) + .5f;
      _shaded += OnWall(Box(Up * -.5f, {.55, .6, 1.2}, i % 2 ? PaleStone : Paler(Stone, .3f)), turn, radius, y);
      _steps.push_back({turn, y});
      if (i % 7 == 3) AddLamp(turn, radius + .5f, y, .9f);
    }
    AddArch(turn, stretch.RadiusAt(y), y, 1.15f);
    _steps.push_back({turn, y + 1.5f});
  }

  void AddOpenings(const Stretch& stretch) {
    float middle = (stretch.foot + stretch.top) / 2 - .4f;
    for (float turn : {-62.f, 0.f, 62.f})
      if (IsFree(turn, middle - .6f, middle + 2))
        AddArch(turn, stretch.RadiusAt(middle) - .05f, middle, 1, /*hasSill=*/true);
    for (float turn : {-31.f, 31.f}) {
      float length = 3.2f, top = stretch.top - 1.5f;
      if (!IsFree(turn, top - length, top)) continue;
      Mesh flag = Box({0, 0, .12}, {1.2, .12, .12}, Brass);
      flag += Plate{{0, -length / 2, .16},
                    Across,
                    Up,
                    {{-.5, -length / 2}, {0, -length * .36f}, {.5, -length / 2}, {.5, length / 2}, {-.5, length / 2}},
                    .04f}
                  .Meshed(stretch.color);
      flag += Plate{{0, -length * .4f, .24}, Across, Up, StarOutline(5, .32, .15), .03f}.Meshed(Brass);
      _shaded += OnWall(flag, turn, stretch.above + .12f, top);
    }
  }

  bool IsFree(float turn, float low, float high) const {
    return std::ranges::none_of(_steps, [&](vec2 step) {
      float apart = abs(mod(step.x - turn + 180, 360.f) - 180);
      return apart < 16 && step.y > low - 1 && step.y < high + .6f;
    });
  }

  // A lit doorway, or a window with its sill.
  void AddArch(float turn, float radius, float height, float size, bool hasSill = false) {
    _shaded += OnWall(Archway(vec3(1.1, 1.55, .36) * size, Stone), turn, radius, height);
    _unshaded += OnWall(Archway(vec3(.74, 1.5, .5) * size, LitWindow), turn, radius, height);
    if (hasSill) _shaded += OnWall(Box(Up * -.22f * size, vec3(1.4, .22, .7) * size, PaleStone), turn, radius, height);
  }

  void AddLamp(float turn, float radius, float height, float post) {
    _shaded += OnWall(Box({}, {.1, post, .1}, Brass), turn, radius, height);
    _unshaded += OnWall(Bead(Up * (post + .12f), .2f, Lamp), turn, radius, height);
  }

  void AddTurret(float turn, float radius, float height, vec3 roof) {
    Mesh mesh = Rod(Up * -1.7f, {}, {.1, .6, .95}, 0, 16).Meshed(Paler(roof, .2f));
    mesh += Rod({}, Up * 3.f, {.92, .88}, 0, 16).Meshed(Wall);
    mesh += Rod(Up * 3.f, Up * 3.25f, {1.08, 1.08}, 0, 16).Meshed(PaleStone);
    mesh += Rod(Up * 3.2f, Up * 6.2f, {1.3, .62, 0}, 0, 16).Meshed(roof, Paler(roof, .25f));
    mesh += Bead(Up * 6.25f, .17f, Brass);
    _shaded += OnWall(mesh, turn, radius, height);
    vec3 at = Around(radians(turn), radius) + Up * (height + 1);
    _unshaded += Box(at + Ahead * .8f, {.42, .8, .3}, LitWindow);
  }

  static Mesh Dome(float mast) {
    constexpr float Radii[] = {2.6f, 2.56f, 2.3f, 1.7f, .8f, .06f}, Step = .82f;
    Mesh dome =
        Rod({}, Up * Step * 5.f, {std::begin(Radii), std::end(Radii)}, 0, 32).Meshed(Starlit, Paler(Starlit, .4f));
    for (int rib = 0; rib < 12; ++rib)
      for (int part = 0; part < 5; ++part) {
        auto on = [&](int step) { return Around(rib * Pi / 6, Radii[step] + .03f) + Up * (step * Step); };
        dome += Rod(on(part), on(part + 1), {.09, .09}, 0, 5).Meshed(Brass);
      }
    dome += Rod(Up * -.1f, Up * .25f, {2.75, 2.75}, 0, 36).Meshed(Brass);
    dome += Rod(Up * 4.f, Up * (4 + mast), {.14, .1}, 0, 6).Meshed(Brass);
    return dome;
  }

  static Mesh Star() {
    return Plate{{}, Across, Up, StarOutline(5, 1.25, .55), .3f}.Meshed(Hex(0xFFF6BC), Hex(0xFFCE48));
  }

  void AddSlab(int ring, int stone, int count) {
    constexpr float Joint = .025f;
    vec3 color = (ring % 5 == 3 ? Paler(Starlit, .35f) : PaleStone) * _dice.Random(.9, 1.02);
    Mesh slab;
    for (float radius : {ring + Joint, ring + 1 - Joint})
      for (float part : {1.f, .5f, 0.f}) {
        float turn = (stone + part + ring * .37f) * 2 * Pi / count + (.5f - part) * 2 * Joint / max(radius, .3f);
        slab.vertices.push_back({.at = Around(turn, radius) + Up * .02f, .normal = Up, .color = color});
      }
    slab.JoinRows(3, 2);
    _unshaded += slab;
  }

  scenery::Dice _dice;
  Mesh _shaded, _unshaded;   // in toon shades, with outlines; as they are
  std::vector<vec2> _steps;  // of the stairs: where they turn, and their height
};

}  // namespace

Model StageAt(const Cast& cast, const std::string& id, const Hour& hour) {
  Looks looks = cast.stages.at(id);
  if (hour.haze) {
    looks.texts["haze"] = hour.haze;
    looks.texts["zenith"] = hour.zenith;
    looks.texts["light"] = hour.light;
    looks.numbers["saturation"] = hour.saturation;
  }
  if (hour.hasStars) {
    std::string& with = looks.texts["with"];
    if (size_t at = with.find("clouds"); at != with.npos) with.erase(at, 6);
    with += " stars";
  }
  return Stage(looks);
}

Mesh Archway(vec3 size, vec3 color) {
  Mesh mesh = Box({}, size, color);
  vec3 crown = Up * size.y;
  mesh += Rod(crown, crown + Ahead * (size.z / 2 - .01f), {size.x / 2, size.x / 2}, 0, 24).Meshed(color);
  return mesh;
}

Picture TowerAlone() {
  Studio studio(Studio::Detail::FINE);
  studio.Add(TowerBuilder().Build());
  return studio.Draw({Up * 20.6f, 46, {0, 3}, 1.6f}, {960, 2400});
}

Picture TowerInTheValley(const Cast& cast, const Studio::View& view, ivec2 size) {
  Studio studio(Studio::Detail::FINE);
  studio.Add(StageAt(cast, "st_001_001_A", Day), rotate(mat4(1), radians(-14.f), Up));
  studio.Add(TowerBuilder().Build());
  for (auto [id, turn] : {std::pair{"001_001", -34.f}, {"002_001", 30.f}}) {  // half-way up, above the screen's buttons
    const Looks &looks = cast.riders.at(id), &mount = cast.beasts.at(looks.Text("mount"));
    Model rider = Rider(looks), tavrin = Beast(mount, Variant::TAVRIN);
    vec3 at = Around(radians(turn), 5.2f) + Up * 19.6f;
    mat4 place = scale(rotate(translate(mat4(1), at), radians(turn / 2), Up), vec3(1.1f));
    mat4 seat = AddSaddledTavrin(studio, cast, tavrin, Posed(tavrin, cast.BeastMotions(mount).PoseOf("stand")), place);
    studio.Add(rider, Posed(rider, cast.RiderMotions().PoseOf("seated_cheer")), seat);
  }
  return studio.Draw(view, size);
}

// Round stars of the farthest kind, denser along a band across the sky.
void SowStars(Picture& sky, int count) {
  scenery::Dice dice;
  vec2 size(sky.width, sky.height);
  for (int i = 0; i < count; ++i) {
    vec2 at = vec2(dice.Random(-1, 1), dice.Random(-.3, 1));
    if (i % 2) at = vec2(at.x, at.x * .45f + .42f + (dice.Random(-1, 1) + dice.Random(-1, 1)) * .12f);
    float radius = dice.Random(.5f, i % 12 ? 1.2f : 2.4f), light = dice.Random(.35, 1);
    vec2 middle = (at * vec2(.5, -.5) + .5f) * size;
    vec3 color = mix(Hex(0xBFD0FF), Hex(0xFFF0C8), dice.Random(0, 1));
    for (int y = max(int(middle.y - 3), 0); y < min(int(middle.y + 4), sky.height); ++y)
      for (int x = max(int(middle.x - 3), 0); x < min(int(middle.x + 4), sky.width); ++x) {
        float part = light * clamp(radius + .5f - distance(vec2(x, y) + .5f, middle), 0.f, 1.f);
        sky.At(x, y) = mix(sky.At(x, y), vec4(color, 1), part);
      }
  }
}

// The player's own tag is drawn in front of it.
Picture RoofUnderStars() {
  constexpr ivec2 Size(1080, 2400);
  const vec3 zenith = Hex(0x0E1444), haze = Hex(0x6A66C0);
  Picture picture(Size.x, Size.y);
  picture.Cover([&](vec2 p) { return vec4(mix(haze, zenith, smoothstep(-.35f, .6f, p.y)), 1); });
  picture.Cover([](vec2 p) {
    float away = abs(p.y - p.x * .45f - .42f) + .05f * scenery::Waves(vec3(p.x * 7, 0, p.y * 9));
    return vec4(Hex(0x9C8CF0), .34f * smoothstep(.3f, 0.f, away));
  });
  SowStars(picture, 900);
  picture.Cover([&](vec2 p) {
    float away = distance(p * vec2(1, float(Size.y) / Size.x), {.48, 1.02});
    return vec4(mix(Hex(0xFFF6D4), Hex(0xA8B4FF), smoothstep(.2f, .3f, away)),
                max(1 - smoothstep(.2f, .205f, away), .5f * (1 - smoothstep(.1f, .7f, away))));
  });

  Looks looks;
  looks.texts["haze"] = "A8A0E8";
  looks.texts["zenith"] = "4C50A8";
  scenery::Dice dice;
  Studio clouds, roof;
  std::vector kinds{scenery::Cloud(looks, dice), scenery::Cloud(looks, dice), scenery::Cloud(looks, dice)};
  for (int i = 0; i < 70; ++i) {
    float far = i / 70.f;
    Mesh cloud = kinds[i % 3].Placed(
        {dice.Random(-1, 1) * mix(110.f, 40.f, far), -17 - far * 9, mix(-150.f, -30.f, far)}, {}, dice.Random(.7, 1.3));
    for (Vertex& v : cloud.vertices)
      v.color = mix(Hex(0x5C5CB4), Hex(0xC8C8FF), v.color.x * v.color.x) * mix(.8f, 1.f, far);
    clouds.Add({.parts = {{"cloud", "baked", cloud}}});
  }
  Studio::View view{Up * 6.2f, 24, {0, 7}, 1.3f};
  picture.Lay(clouds.Draw(view, Size));
  roof.Add(TowerBuilder().BuildRoof());
  picture.Lay(roof.Draw(view, Size));
  picture.Cover([](vec2 p) {
    float away = distance(p * vec2(1, float(Size.y) / Size.x), {0, .67});
    return vec4(Hex(0xFFE08A), .55f * pow(1 - smoothstep(0.f, .62f, away), 2.f));
  });
  return picture;
}

}  // namespace figures
