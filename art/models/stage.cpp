// A stage: level ground with scenery all round. Light is baked into the colors, so it needs no shading. The stage comes
// in slices, so a camera can skip most of it.
#include <optional>

#include "scenery.h"

namespace figures {
namespace {

using namespace scenery;

constexpr float FreeRadius = 14.5f;  // nothing taller than grass is nearer than this
constexpr float SeaLevel = -.5f, PavedRadius = 7.5f, RutAside = .62f;

class StageBuilder {
 public:
  explicit StageBuilder(const Looks& looks) : _looks(looks) {}

  Model Build() {
    AddGroundCover();
    AddWoods();
    AddBuildings();
    AddLandmarks();
    if (Has("fence")) AddFence();
    if (Has("bunting")) AddBunting();
    if (Has("cave")) AddCave();
    AddDistance();
    AddMarks();
    AddLitter();
    Model model;
    for (auto& [slice, mesh] : _props) model.parts.push_back({"props" + std::to_string(slice), "baked", mesh});
    model.parts.push_back({"ground", "baked", Ground()});
    for (auto& [slice, mesh] : _distance) model.parts.push_back({"distance" + std::to_string(slice), "sky", mesh});
    model.parts.push_back({"sky", "sky", Sky()});
    for (Part& part : model.parts) Illuminate(part.mesh);
    return model;
  }

 private:
  bool Has(const char* word) const { return _looks.Has(word); }
  float Random(float from, float to) { return _dice.Random(from, to); }

  // What the time of day, or a spell, does to all colors except the sky's.
  void Illuminate(Mesh& mesh) const {
    float saturation = _looks.Number("saturation", 1);
    vec3 light = _looks.texts.contains("light") ? _looks["light"] : White;
    for (Vertex& v : mesh.vertices)
      if (length(v.at) < 300) v.color = mix(vec3(dot(v.color, {.3, .55, .15})), v.color, saturation) * light;
  }

  // How far a point is from the sea, which lies behind a figure that faces ahead; below zero in the sea.
  float FromShore(vec3 p) const {
    return Has("sea") ? p.z + 17 + abs(p.x + 2) * max(abs(p.x + 2) - 5, 0.f) * .1f : 100;
  }
  vec3 OnGround(vec3 p) const {
    float hills = smoothstep(18.f, 60.f, length(p)) * (1 + 2 * Waves(p * .11f));
    return p + Up * mix(SeaLevel * 2, Has("sea") ? max(hills, 0.f) : hills, smoothstep(-2.f, 0.f, FromShore(p)));
  }
  vec3 Somewhere(float near, float far) {
    float turn = Random(0, 2 * Pi);
    return OnGround(Around(turn, Random(near, far)));
  }
  static float RoadAt(float z) { return 1.5f * sin(z * .24f + .6f) - .4f; }
  // How far a point is from the bare earth in the middle and the road through it; below zero on them.
  float FromClearing(vec3 p) const {
    float road = abs(p.x - RoadAt(p.z)) - 1 + smoothstep(24.f, 38.f, abs(p.z)) * 2;
    if (Has("paved")) return min(length(p) - PavedRadius - .3f, road);
    return min(length(p * vec3(1, 0, .62f)) - _looks.Number("clearing", 4.4f), road) + .25f * Waves(p * 1.5f);
  }
  bool IsFree(vec3 p) const { return FromClearing(p) > 1.4f && FromShore(p) > 1.5f; }
  // Where the parties stand, and where the winners do. There is room between their tags.
  static bool IsStoodOn(vec3 p) {
    float x = abs(p.x), z = abs(p.z);
    return x < 4 && (x < 1 || x > 1.9f) && (z < .8f || abs(z - 3.4f) < .8f || abs(z - 6.4f) < .5f);
  }
  bool IsInRut(vec3 p) const { return Has("ruts") && abs(abs(p.x - RoadAt(p.z)) - RutAside) < .35f; }

  vec3 GrassAt(vec3 p) const {
    float patch = .5f + .5f * Waves(p * 4.f / (4 + length(p) * .3f));
    return _looks["grass"] * (Has("snow") ? mix(vec3(.9, .93, .99), vec3(1.08), patch)
                                          : mix(vec3(.72, .87, .92), vec3(1.14, 1.06, .95), patch));
  }
  vec3 EarthAt(vec3 p) const {
    float worn = smoothstep(-.2f, 1.6f, .9f * Waves(p * 1.6f) - min(FromClearing(p), 0.f) * .4f);
    return _looks["earth"] * mix(vec3(.93, .89, .84), vec3(1.03), worn);
  }
  vec3 GroundAt(vec3 p) const { return FromClearing(p) < 0 ? EarthAt(p) : GrassAt(p); }

  static void Put(const Mesh& mesh, std::map<int, Mesh>& slices) {
    vec3 p = mesh.vertices[0].at;
    int ring = length(p) > FreeRadius ? 2 : length(p) > 7 ? 1 : 0, count = ring == 2 ? 24 : 8;
    slices[int((atan(p.x, p.z) / (2 * Pi) + 1) * count) % count + ring * 24] += mesh;
  }
  // The light comes from the left of a viewer who stands in the middle, so no view is against the light.
  void AddProp(const Mesh& mesh, vec3 at, float size = 1, float turn = 0) {
    float inward = degrees(atan(-at.x, -at.z));
    Mesh lit = mesh.Placed({}, {0, turn, 0}).Changed([](Vertex& v) {
      v.color *= mix(vec3(.6, .69, .84), vec3(1.1, 1.07, .97), smoothstep(-.4f, .75f, dot(v.normal, {-.5, .7, .5})));
    });
    Put(lit.Placed(at, {0, inward, 0}, size), _props);
  }
  // Places copies of a few meshes wherever there is room.
  void Scatter(const std::vector<Mesh>& kinds, int count, vec2 ring, vec2 sizes) {
    for (int i = 0; i < count; ++i) {
      vec3 p = Somewhere(ring.x, ring.y);
      float size = Random(sizes.x, sizes.y), turn = Random(0, 360);
      if (IsFree(p)) AddProp(kinds[i % kinds.size()], p, size, turn);
    }
  }

  Mesh Ground() {
    constexpr int Columns = 81, Rows = 44;
    vec3 grass = _looks["grass"], earth = _looks["earth"];
    Mesh ground;
    for (int i = 0; i < Columns * Rows; ++i) {
      float ring = i / Columns;
      vec3 p = Around(-i % Columns * 2 * Pi / (Columns - 1), ring * .45f + pow(ring / (Rows - 1), 8.f) * 70);
      ground.vertices.push_back({.at = OnGround(p), .normal = Up, .color = GrassAt(p)});
    }
    ground.JoinRows(Columns, Rows);
    ground = ground.Painted([&](vec3 p) { return FromClearing(p) - .3f; }, mix(grass, earth, .45f))
                 .Painted([&](vec3 p) { return min(FromClearing(p), FromShore(p) - 1.5f); }, earth)
                 .Changed([&](Vertex& v) {
                   if (v.color == earth) v.color = EarthAt(v.at);
                 });
    if (Has("paved")) ground = Paved(ground);
    ground += _marks;
    if (Has("sea")) ground += Sea();
    return ground;
  }

  // Flagstones in rings. The ground sinks below them and shows in their joints.
  Mesh Paved(const Mesh& ground) {
    constexpr int Rings = 10;
    constexpr float Width = PavedRadius / Rings, Joint = .018f;
    Mesh mesh = ground.Changed([](Vertex& v) {
      if (length(v.at) > PavedRadius + .01f) return;
      v.at.y = -.02f;
      v.color *= vec3(.84f, .82f, .86f);
    });
    for (int ring = 0; ring < Rings; ++ring)
      for (int stone = 0, count = 6 + ring * 6; stone < count; ++stone) {
        vec3 color = mix(_looks["earth"], _looks["zenith"], ring % 4 == 1 ? .2f : 0) * Random(.95, 1.04);
        Mesh slab;
        for (float radius : {ring * Width + Joint, (ring + 1) * Width - Joint})
          for (float part : {1.f, .5f, 0.f}) {
            float turn = (stone + part + ring * .37f) * 2 * Pi / count + (.5f - part) * 2 * Joint / max(radius, .1f);
            slab.vertices.push_back({.at = Around(turn, radius), .color = color});
          }
        slab.JoinRows(3, 2);
        mesh += slab;
      }
    return mesh;
  }

  Mesh Sea() {
    vec3 near = Hex(0x58D8E0), far = Hex(0x2888DC);
    Mesh sea;
    for (int i = 0; i < 21 * 12; ++i) {
      float row = i / 21 / 11.f;
      vec3 p((i % 21 - 10) * (5 + row * row * 30), SeaLevel, -16 - row * row * 280);
      sea.vertices.push_back({.at = p, .normal = Up, .color = mix(near, far, smoothstep(0.f, .5f, row))});
    }
    sea.JoinRows(21, 12);
    for (int i = 0; i < 90; ++i) {
      vec3 p{Random(-30, 30), SeaLevel, Random(-90, -19)};
      sea += Bead(p, Random(.3, .9), mix(near, White, .8f), 0, {1.6, .06, .3}, 4);
    }
    return sea;
  }

  void AddGroundCover() {
    vec3 grass = _looks["grass"];
    Mesh pebble = Bead({}, 1, _looks["earth"] * vec3(.86, .84, .88), 0, {1.3, .55, 1}, 5);
    for (int i = 0; i < 1000; ++i) {
      vec3 p = Somewhere(1, 17);
      float size = Random(.04, .1), turn = Random(0, 360);
      if (FromShore(p) < 1.5f || (Has("paved") && FromClearing(p) < .05f)) continue;
      if (FromClearing(p) < .05f || !Has("flowers")) {
        if (i % 4 || IsInRut(p)) continue;
        if (FromClearing(p) < -.3f) AddSpot(p, size * 1.8f, ShadeAt(p), 7);
        AddProp(pebble, p, size, turn);
        continue;
      }
      Put(Tuft(grass, _dice).Placed(p, {0, turn, 0}), _props);
      if (i % 5 == 0) Put(Flower(i % 2 ? White : _looks["blossom"]).Placed(p), _props);
    }
    Scatter({Rock(_looks["stone"], _dice), Rock(_looks["stone"], _dice)}, 40, {FreeRadius + .5f, 24}, {.6, 1.6});
  }

  // A soft stroke along the ground that fades out on both sides. `strengthAt` says how strong it is at a point.
  void AddStroke(const std::vector<vec3>& path, float width, const std::function<vec3(vec3)>& colorAt,
                 const std::function<float(vec3)>& strengthAt) {
    constexpr float AcrossStrengths[] = {0, .7f, 1, .7f, 0};
    Mesh stroke;
    for (size_t i = 0; i < path.size(); ++i) {
      vec3 ahead = normalize(path[min(i + 1, path.size() - 1)] - path[max(i, size_t(1)) - 1]), right = cross(ahead, Up);
      for (int k = 0; k < 5; ++k) {
        vec3 at = path[i] + right * (width * (k / 4.f - .5f));
        stroke.vertices.push_back({.at = at + Up * (width < .2f ? .006f : .004f),
                                   .normal = Up,
                                   .color = mix(GroundAt(at), colorAt(at), AcrossStrengths[k] * strengthAt(path[i]))});
      }
    }
    stroke.JoinRows(5, path.size());
    _marks += stroke;
  }
  // A spot that fades into the ground, or almost does so on flagstones: a shadow, a print, a light.
  void AddSpot(vec3 at, float radius, vec3 color, unsigned sides = 9) {
    Mesh spot{{{.at = at + Up * .01f, .normal = Up, .color = color}}, {}};
    for (unsigned i = 0; i < sides; ++i) {
      vec3 rim = at + Around(i * 2 * Pi / sides, radius);
      spot.vertices.push_back(
          {.at = rim + Up * .008f, .normal = Up, .color = mix(color, GroundAt(rim), Has("paved") ? .88f : 1)});
      spot.indices.insert(spot.indices.end(), {0, i + 1, (i + 1) % sides + 1});
    }
    _marks += spot;
  }
  vec3 ShadeAt(vec3 p) const {
    return GroundAt(p) * (Has("snow")           ? vec3(.76, .84, .94)
                          : FromClearing(p) > 0 ? vec3(.82, .88, .9)
                                                : vec3(.8, .73, .72));
  }

  // What has passed over the ground, and what breaks through it.
  void AddMarks() {
    if (Has("ruts")) AddRuts();
    for (int trail = 0; trail < 4 && Has("prints"); ++trail) AddTrail(trail * 1.6f + .5f);
    for (int crack = 0; crack < 12 && Has("lava"); ++crack) AddCrack(Around(crack * 2.4f, 1.5f + crack * .6f));
  }
  void AddRuts() {
    for (float side : Sides) {
      std::vector<vec3> rut, ridge;
      for (float z = -16; z < 16; z += .8f) {
        rut.push_back({RoadAt(z) + side * RutAside, 0, z});
        ridge.push_back(rut.back() + Across * .17f);
      }
      auto strengthAt = [&](vec3 p) { return .6f * smoothstep(-.5f, .4f, Waves({side * 2, 0, p.z * 1.3f})); };
      AddStroke(ridge, .2f, [&](vec3 p) { return Paler(GroundAt(p), .4f); }, strengthAt);
      AddStroke(rut, .26f, [&](vec3 p) { return ShadeAt(p); }, strengthAt);
    }
  }
  // Paw prints from the edge of the clearing past its middle.
  void AddTrail(float from) {
    vec3 at = Around(from, 8);
    float turn = from + Pi + Random(-.4, .4);
    for (int step = 0; step < 34; ++step) {
      turn += .12f * sin(step * .33f + from);
      at += Around(turn, .42f);
      vec3 paw = at + Around(turn + Pi / 2, step % 2 ? .13f : -.13f);
      if (FromClearing(paw) > -.2f || FromShore(paw) < 1) continue;
      AddSpot(paw, .1f, ShadeAt(paw), 7);
      for (float toe : {-.6f, 0.f, .6f}) AddSpot(paw + Around(turn + toe, .14f), .045f, ShadeAt(paw), 5);
    }
  }
  void AddCrack(vec3 from) {
    std::vector<vec3> path{from};
    float turn = Random(0, 6);
    for (int i = 0; i < 10; ++i) path.push_back(path.back() + Around(turn + Random(-.9, .9), Random(.15, .35)));
    auto strengthAt = [&](vec3 p) { return max(1 - distance(p, path[5]) / 1.5f, 0.f); };
    AddStroke(path, .6f, [&](vec3 p) { return mix(GroundAt(p), Hex(0xF07038), .6f); }, strengthAt);
    AddStroke(path, .1f, [&](vec3) { return Paler(_looks["blossom"], .3f); }, strengthAt);
  }

  // What lies near the viewer when a shot looks across the ground. None of it reaches a figure's knee.
  void AddLitter() {
    vec3 grass = _looks["grass"], blossom = _looks["blossom"], leaves = _looks["leaves"],
         stone = mix(_looks["stone"], _looks["earth"], .4f);
    struct Kind {
      Mesh mesh;
      std::optional<vec3> glow = {};
    };
    std::vector<Mesh> flat;
    std::vector<Kind> raised, grown;
    for (int i = 0; i < 3; ++i) {
      if (!Has("paved")) raised.push_back({Stones(stone, _dice)});
      if (Has("paved") && Has("ruins")) raised.push_back({Rubble(stone, _dice)});
      if (Has("tufts")) raised.push_back({Clump(grass, _dice)});
      if (Has("flowers")) grown.insert(grown.end(), {{Clump(grass, _dice)}, {Posy(i % 2 ? White : blossom, _dice)}});
    }
    if (Has("shards"))
      for (vec3 color : {blossom, leaves}) raised.push_back({Shards(color, _dice), color});
    if (Has("petals")) flat = {Leaf(blossom), Leaf(Paler(blossom, .5f))};
    if (Has("litter")) flat = {Leaf(Hex(0xDCA848)), Leaf(Hex(0xC07040)), Leaf(Paler(leaves, .2f))};
    if (Has("shells")) flat = {Starfish(Hex(0xF08868)), Shell(Hex(0xF8B8A8)), Shell(Cream)};

    constexpr float Cell = 1.25f, Reach = 9.5f;
    for (float x = -Reach; x < Reach; x += Cell)
      for (float z = -Reach; z < Reach; z += Cell) {
        vec3 p(x + Random(0, Cell), 0, z + Random(0, Cell));
        float turn = Random(0, 360), size = Random(.75, 1.25);
        size_t lot = Random(0, 100);
        if (length(p) > Reach || FromShore(p) < 1.5f || abs(FromClearing(p)) < .3f) continue;
        int count = flat.empty() || lot % 4 == 0 ? 0 : Has("shells") ? 1 : 4;
        for (int i = 0; i < count; ++i)
          AddProp(flat[(lot + i) % flat.size()], p + Around(turn + i * 2.1f, .2f + .16f * i), size, turn * (i + 1));

        bool isMeadow = FromClearing(p) > 0 && !grown.empty();
        const std::vector<Kind>& kinds = isMeadow ? grown : raised;
        if (kinds.empty() || IsInRut(p) || (!isMeadow && (IsStoodOn(p) || lot % 4 == 1))) continue;
        const auto& [mesh, glow] = kinds[lot % kinds.size()];
        AddSpot(p, (glow ? .45f : Has("paved") ? .22f : .3f) * size, glow ? mix(GroundAt(p), *glow, .4f) : ShadeAt(p));
        AddProp(mesh, p, size, turn);
      }
  }

  void AddWoods() {
    vec3 leaves = _looks["leaves"], pale = mix(leaves, _looks["grass"], .55f), blossom = _looks["blossom"];
    float woods = _looks.Number("woods", 1), edge = Has("houses") ? 25 : 18.5f;
    auto trees = [&](size_t triangles) {
      return std::vector{Tree(leaves, triangles, _dice), Tree(pale, triangles, _dice),
                         Tree(mix(leaves, pale, .5f), triangles, _dice), Tree(blossom, triangles, _dice)};
    };
    if (Has("trees")) {
      Scatter(trees(340), 64 * woods, {edge, edge + 12}, vec2(.7, 1) * max(woods, 1.f));
      Scatter(trees(110), 110 * woods, {34, 70}, vec2(.7, 1) * max(woods, 1.f));
      Scatter({Bush(leaves, _dice), Bush(pale, _dice)}, 80, {FreeRadius + .5f, 22}, {.7, 1.4});
    }
    if (Has("pines"))
      Scatter({Pine(leaves, Has("snow")), Pine(Darker(leaves) + .08f, Has("snow"))}, 170, {edge, 58},
              vec2(.7, 1.25) * woods);
    if (Has("snow")) Scatter({Bush(White, _dice)}, 60, {FreeRadius + 1, 24}, {.8, 1.8});
    if (Has("mushrooms")) Scatter({Mushroom(Hex(0xE8604C)), Mushroom(blossom)}, 56, {FreeRadius, 19}, {.5, 1.7});
    if (Has("crystals"))
      Scatter({Crystals(blossom, _dice), Crystals(Has("cave") ? leaves : blossom, _dice)}, Has("cave") ? 80 : 30,
              {FreeRadius + 1, 25}, {.5, 1.7});
  }

  void AddBuildings() {
    for (int i = 0; i < 22; ++i) {
      vec3 p = OnGround(Around(i * Pi / 11 + .07f, Random(19, 22)));
      float turn = Random(-28, 28), height = Random(1.5, 5);
      if (!IsFree(p)) continue;
      if (Has("houses") && FromClearing(p) > 2)
        AddProp(House(i % 3 ? _looks["roof"] : Hex(0xF0A048), _dice), p, .9f, turn);
      if (Has("ruins")) AddProp(Pillar(_looks["stone"], Has("paved") ? 4.5f : height), p * .8f, 1, turn);
    }
  }

  // Each stands at both ends of the road, since cameras look both ways.
  void AddLandmarks() {
    vec3 red = Hex(0xE8483C);
    for (float s : Sides) {
      if (Has("castle"))
        for (vec3 tower : {vec3(-9, 11, 74), vec3(-6.2, 7, 73), vec3(-11.6, 6, 73)})
          AddProp(Tower(tower.y, Cream, red), {tower.x * s, 0, -tower.z * s});
      if (Has("windmills"))
        for (vec3 p : {vec3(8, 0, -46), vec3(21, 0, -52), vec3(-44, 0, -14)})
          AddProp(Windmill(_dice), OnGround(p * s), 1, -15);
    }
    if (!Has("sea")) return;
    for (vec3 p : {vec3(-4, 0, -34), vec3(2.5, 0, -52), vec3(-12, 0, -75)})
      AddProp(Boat(p.x > 0 ? red : Gold), p + Up * SeaLevel, .8f, p.x * 4);
    AddProp(Rock(_looks["stone"], _dice), {11, SeaLevel, -70}, 7);
    AddProp(Tower(8, White, red).Painted([](vec3 p) { return abs(p.y - 3.5f) - 1.2f; }, red), {11, 2, -70});
  }

  void AddFence() {
    constexpr int Posts = 84;
    for (int i = 0; i < Posts; ++i) {
      vec3 p = Around(i * 2 * Pi / Posts, 16.5f), next = Around((i + 1) * 2 * Pi / Posts, 16.5f);
      if (FromClearing(p) < .1f) continue;
      Mesh piece = Rod({}, Up * .9f, {.08, .08, .08, 0}, 0, 5).Meshed(Paler(Leather, .35f));
      for (float y : {.25f, .5f})
        if (FromClearing(next) >= .1f)
          piece += Rod(Up * y, {-distance(p, next), y, .04}, {.04, .04}, 0, 4).Meshed(Paler(Leather, .45f));
      AddProp(piece, p);
    }
  }

  void AddBunting() {
    constexpr int Poles = 14;
    const vec3 colors[] = {Hex(0xF0645A), Gold, Hex(0x58B8F0), White, Hex(0x78CC68)};
    for (int i = 0; i < Poles; ++i) {
      vec3 p = Around((i + .5f) * 2 * Pi / Poles, 15.5f), next = Around((i + 1.5f) * 2 * Pi / Poles, 15.5f);
      AddProp(Rod({}, Up * 4.2f, {.08, .05}).Meshed(Paler(Leather, .3f)), p);
      Sweep line{p + Up * 4.1f, (p + next) / 2.f + Up * 2.9f, next + Up * 4.1f, std::vector(8, .015f), {0}, Up, 1, 3};
      Mesh flags = line.Meshed(Cream);
      for (int k = 0; k < 11; ++k)
        flags +=
            Plate{
                line.At((k + .5f) / 11) - Up * .16f, normalize(next - p), Up, {{-.2, .15}, {0, -.28}, {.2, .15}}, .01f}
                .Meshed(colors[(i + k) % 5]);
      Put(flags, _props);
    }
  }

  void AddCave() {
    vec3 stone = _looks["stone"];
    std::vector stones{Dripstone(stone, _dice), Dripstone(stone, _dice), Dripstone(Darker(stone) + .1f, _dice)};
    Scatter(stones, 70, {17, 30}, {.4, 1.3});
    for (int i = 0; i < 150; ++i) {
      vec3 p = Somewhere(i % 2 ? 34 : 14, 46);
      if (i % 2)
        AddProp(stones[i % 3], p, Random(2.5, 5));
      else
        AddProp(stones[i % 3].Placed({}, {180, 0, 0}), p + Up * 19.f, Random(1.2, 3));
    }
  }

  void AddDistance() {
    std::vector clouds{Cloud(_looks, _dice), Cloud(_looks, _dice), Cloud(_looks, _dice)};
    for (int i = 0; i < 48; ++i) {
      vec3 way = Around(i * Pi / 24, 1), inward(0, i * 7.5f + 180, 0);
      float height = i % 2 ? Random(18, 30) : Random(7, 13), size = Random(.8, 1.15);
      if (Has("mountains"))
        Put(Mountain(_looks, height, _dice).Placed(way * (i % 2 ? 190.f : 140.f), inward), _distance);
      if (Has("clouds")) Put(clouds[i % 3].Placed(way * 260.f + Up * (30 + i * 7 % 5 * 13.f), inward, size), _distance);
    }
    for (int i = 0; i < 420 && Has("stars"); ++i) {
      float turn = Random(0, 2 * Pi), rise = Random(.1, 1), size = Random(.8, i % 9 ? 1.8 : 4.5);
      vec3 way = Around(turn, cos(rise)) + Up * sin(rise), right = Around(turn - Pi / 2, 1);
      Put(Plate{way * 330.f, right, cross(right, way), StarOutline(4, size, size * .3f), .1f}.Meshed(i % 3 ? White
                                                                                                           : Gold),
          _distance);
    }
  }

  Mesh Sky() const {
    Mesh sky;
    for (int i = 0; i < 25 * 12; ++i) {
      float rise = pow(i / 25 / 11.f, 2.f) * 1.62f - .05f;
      vec3 way = Around(-i % 25 * Pi / 12, cos(rise)) + Up * sin(rise);
      sky.vertices.push_back({.at = way * 400.f,
                              .normal = -way,
                              .color = mix(_looks["haze"], _looks["zenith"], smoothstep(-.02f, .27f, rise))});
    }
    sky.JoinRows(25, 12);
    return sky;
  }

  const Looks& _looks;
  Dice _dice;
  std::map<int, Mesh> _props, _distance;
  Mesh _marks;  // lie flat on the ground
};

}  // namespace

Model Stage(const Looks& looks) { return StageBuilder(looks).Build(); }

}  // namespace figures
