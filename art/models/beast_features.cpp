// Ears, horns, tails, wings and shells of the four-legged beasts.
#include "beast.h"

namespace figures::beast {
namespace {

void AddEars(BeastBuilder& beast, float s) {
  const Looks& looks = beast.looks;
  vec3 root = beast.OnHead(s, {.2, .18, -.04});
  int bone = beast.AddEarBone(s, root);
  if (looks.Has("gills"))
    for (int i = 0; i < 3; ++i)
      beast.body += Sweep{beast.OnHead(s, {.27, -.04 + i * .09, -.04}),
                          beast.OnHead(s, {.52 - i * .05, -.06 + i * .19, -.06}),
                          beast.OnHead(s, {.72 - i * i * .04, .02 + i * .26, -.14}),
                          {.05, .075, .105, .085, 0},
                          {HEAD, bone, bone},
                          Ahead,
                          .35}
                        .Meshed(beast.coat, beast.accent);
  if (!looks.Has("ears")) return;
  float length = looks.Number("ear", .55f), droop = radians(looks.Number("droop", 22));
  vec3 way(s * sin(droop), cos(droop), -.05f);
  bool isLeaf = droop > .8f;
  Sweep ear{root,
            root + way * length * .5f,
            root + way * length,
            isLeaf ? std::vector<float>{.06, .07, .125, .11, 0} : std::vector<float>{.13, .17, .145, .085, 0},
            {bone},
            Ahead,
            .42,
            8};
  Mesh mesh = ear.Meshed(beast.coat);
  if (looks.texts.contains("sockColor") && !isLeaf)
    mesh = mesh.Painted([&](vec3 p) { return length * .7f - dot(p - root, way); }, looks["sockColor"]);
  beast.body += mesh;
  beast.body += Sweep{ear.At(.15f) + Ahead * .04f,
                      ear.At(.45f) + Ahead * .06f,
                      ear.At(.8f) + Ahead * .03f,
                      {isLeaf ? .02f : .07f, .09, .065, 0},
                      {bone},
                      Ahead,
                      .3}
                    .Meshed(looks["inner"]);
}

void AddAntler(BeastBuilder& beast, float s) {
  Sweep beam{beast.OnHead(s, {.12, .27, 0}),
             beast.OnHead(s, {.44, .5, -.1}),
             beast.OnHead(s, {.33, .92, -.12}),
             {.05, .045, .042, .036, .028, 0},
             {HEAD}};
  beast.body += beam.Meshed(beast.accent, Cream);
  for (auto [part, way] :
       {std::pair{.25f, vec3(-.1, .24, .08)}, {.45f, vec3(.24, .18, 0)}, {.62f, vec3(-.17, .16, 0)}}) {
    vec3 from = beam.At(part), reach = way * vec3(s, 1, 1);
    beast.body +=
        Sweep{from, from + reach * vec3(.8, .3, .8), from + reach, {.034, .032, .024, 0}, {HEAD}, Ahead, 1, 5}.Meshed(
            Paler(beast.accent, part), Cream);
  }
}

void AddBrowMark(BeastBuilder& beast) {
  const Looks& looks = beast.looks;
  vec3 brow = beast.center + vec3(0, .205, .29), up = normalize(vec3(0, .8f, -.58f));
  if (looks.Has("jewel"))
    beast.head += Plate{brow, Across, up, StarOutline(2, .085, .05), .03, HEAD}.Meshed(White, looks["scarf"]);
  if (looks.Has("star"))
    beast.head += Plate{brow, Across, up, StarOutline(4, .095, .03), .02, HEAD}.Meshed(White, beast.accent);
  if (looks.Has("moon"))
    beast.head += Sweep{brow + up * .12f,
                        brow + Across * .13f,
                        brow - up * .09f,
                        {0, .03, .045, .03, 0},
                        {HEAD},
                        cross(Across, up),
                        .5}
                      .Meshed(beast.accent);
  if (looks.Has("drop"))
    beast.head += Sweep{beast.center + vec3(0, .3, .08),
                        beast.center + vec3(0, .5, .12),
                        beast.center + vec3(0, .62, -.04),
                        {.03, .095, .105, .07, .03, 0},
                        {HEAD},
                        Across,
                        1,
                        8}
                      .Meshed(beast.coat, White);
  if (looks.Has("crest"))
    for (int i = 0; i < 3; ++i)
      beast.head += Sweep{beast.center + vec3(0, .25 - i * i * .04, .17 - i * .18),
                          beast.center + vec3(0, .46 - i * i * .04, .17 - i * .22),
                          beast.center + vec3(0, .54 - i * i * .05, -.02 - i * .24),
                          {.1, .085, .045, 0},
                          {HEAD},
                          Across,
                          .7}
                        .Meshed(beast.coat, beast.accent);
}

void AddBatWing(BeastBuilder& beast, float s, vec3 back) {
  vec3 root = back + vec3(s * .2f, .27f, .12f), wrist = root + vec3(s * .42f, .62f, -.2f);
  int wing = beast.AddWingBones(s, root, wrist);
  vec3 out = normalize(vec3(s, 0, -.45f));
  const std::vector<vec2> tips{{.95, .12}, {.78, -.4}, {.36, -.68}};
  std::vector<vec2> outline{{-.44, -.62}, {-.06, -.5}, tips[2],    {.46, -.34}, tips[1],
                            {.68, -.08},  tips[0],     {.45, .17}, {-.03, .03}};
  Mesh mesh = Plate{wrist, out, Up, outline, .018f}.Meshed(Darker(beast.accent), beast.accent);
  mesh += Sweep{root, root + vec3(s * .08f, .4f, 0), wrist, {.08, .06, .05, .06}}.Meshed(beast.coat);
  mesh += Rod(wrist, wrist + vec3(-s * .03f, .2f, .05f), {.055, .04, 0}).Meshed(Gold, Cream);
  for (vec2 tip : tips) {
    vec3 to = wrist + (out * tip.x + Up * tip.y) * 1.07f;
    mesh += Sweep{wrist, mix(wrist, to, .5f) + Up * .12f, to, {.05, .036, .028, .02, 0}, {0}, Ahead, 1, 5}.Meshed(
        beast.coat);
  }
  beast.body += mesh.Changed([&](Vertex& v) {
    float outer = clamp(dot(v.at - wrist, out) * 1.5f, .01f, .99f);
    v.bones = {wing, wing + 1, 0, 0};
    v.weights = {1 - outer, outer, 0, 0};
  });
}

void AddShell(BeastBuilder& beast, vec3 back) {
  vec3 color = beast.looks["shell"], middle = back + vec3(0, .04, -.1), radii(.58, .46, .62);
  beast.body += Bead(middle, 1, Darker(color), HIPS, radii, 18).Changed([&](Vertex& v) {
    v.at.y = max(v.at.y, middle.y - .12f);
  });
  beast.body += Bead(middle - Up * .08f, 1, beast.belly, HIPS, {.65, .09, .69}, 18);
  auto onShell = [&](float turn, float rise) { return Around(turn, cos(rise)) + Up * sin(rise); };
  for (int i = 0; i < 15; ++i) {
    vec3 way = i < 10 ? onShell(i * Pi / 5, .3f) : onShell(i * 1.257f, .95f), at = middle + way * radii;
    beast.body += Rod(at - way * .05f, at + way * .035f, {.2, .18, .13, 0}, HIPS).Meshed(color, Paler(color, .25f));
  }
  for (float s : Sides)
    for (vec3 crystal : {vec3(2.75, .75, .62), vec3(2.2, .6, .48), vec3(2.7, .35, .36), vec3(1.6, .4, .3)}) {
      vec3 way = onShell(s * crystal.x, crystal.y), at = middle + way * radii * .9f;
      beast.body += Crystal(at, at + normalize(way + Up * .7f) * crystal.z, crystal.z * .22f, beast.accent, HIPS);
    }
  beast.seat = middle + vec3(0, .54, .02);
}

void AddTail(BeastBuilder& beast, vec3 back) {
  const Looks& looks = beast.looks;
  vec3 root = back + vec3(0, .04, -.42);
  auto grow = [&](vec3 bend, vec3 tip, std::vector<float> radii, float thickness = 1) {
    Sweep tail{root, root + bend, root + tip, std::move(radii), {}, Across, thickness, 10};
    int first = beast.AddTailBones({root, tail.At(.35f), tail.At(.68f), tail.to});
    tail.bones = {first, first + 1, first + 2, first + 2};
    return tail;
  };
  if (looks.Has("flames")) {
    Sweep tail = grow({0, 0, -.75}, {0, .98, -.62}, {.06, .12, .19, .235, .225, .16, .07, 0});
    for (float s : {0.f, 1.f, -1.f}) {
      Sweep one = tail;
      one.bend += vec3(s * .42f, 0, abs(s) * .22f);
      one.to += vec3(s * .62f, abs(s) * -.3f, abs(s) * .12f);
      for (float& radius : one.radii) radius *= s ? .68f : 1;
      auto beyond = [&](float part) {
        return [&, part](vec3 p) {
          return one.At(part).y - p.y + .045f * sin(atan(p.x - one.At(part).x, p.z - one.At(part).z) * 5);
        };
      };
      beast.body += one.Meshed(beast.coat).Painted(beyond(.58f), beast.accent).Painted(beyond(.76f), Cream);
    }
  } else if (looks.Has("brush")) {
    Sweep tail = grow({0, -.1, -.55}, {0, .45, -.85}, {.06, .12, .18, .2, .17, .1, 0});
    beast.body += tail.Meshed(beast.coat, beast.accent)
                      .Painted([&](vec3 p) { return tail.At(.72f).y - p.y + .04f * sin(p.x * 30); }, beast.belly);
  } else if (looks.Has("whip")) {
    Sweep tail = grow({0, 0, -.75}, {0, .85, -.42}, {.06, .055, .055, .055, .058, .06, .06, .05});
    beast.body += tail.Meshed(beast.coat).Painted([&](vec3 p) { return abs(p.y - tail.to.y + .16f) - .04f; }, Gold);
    beast.body += Sweep{tail.to - Up * .06f,
                        tail.to + vec3(0, .22, .1),
                        tail.to + vec3(0, .42, -.1),
                        {.04, .125, .125, .06, 0},
                        {tail.bones.back()},
                        Across,
                        1,
                        8}
                      .Meshed(beast.accent, White);
  } else if (looks.Has("paddle")) {
    Sweep tail = grow({0, -.1, -.55}, {0, .42, -.85}, {.2, .17, .135, .1, .06, 0}, .8f);
    beast.body += tail.Meshed(beast.coat);
    tail.to += vec3(0, .16, -.1);
    tail.radii = {.15, .25, .3, .3, .22, 0};
    tail.thickness = .12f;
    beast.body += tail.Meshed(beast.accent, Paler(beast.accent, .6f));
  } else if (looks.Has("spade")) {
    Sweep tail = grow({0, -.3, -.65}, {0, .35, -1}, {.22, .18, .14, .11, .08, .055, .04});
    beast.body += tail.Meshed(beast.coat);
    beast.body +=
        Plate{tail.to, Across,           normalize(tail.to - tail.bend), {{0, .34}, {-.2, -.06}, {0, -.02}, {.2, -.06}},
              .05,     tail.bones.back()}
            .Meshed(Paler(beast.accent, .3f), beast.accent);
    for (int i = 0; i < 4; ++i) {
      vec3 at = tail.At(i * .2f + .08f) + Up * (.16f - i * .035f);
      beast.body +=
          Rod(at, at + vec3(0, .22f - i * .02f, -.05f), {.08, .05, 0}, tail.bones[i * 2 / 3], 5).Meshed(Gold, Cream);
    }
  } else if (looks.Has("fleece")) {
    Sweep tail = grow({0, .02, -.2}, {0, .16, -.36}, {.05, .05, .045, .04});
    beast.body += tail.Meshed(beast.coat);
    beast.body += LightningBolt(tail.to, {0, .62, -.2}, normalize(vec3(0, .2, 1)), .14f,
                                {tail.bones[1], tail.bones.back()}, beast.accent, Cream);
  } else if (looks.Has("shell")) {
    beast.body += grow({0, -.3, -.3}, {0, -.18, -.6}, {.12, .11, .09, .055, 0}).Meshed(beast.coat);
  } else {
    beast.body += grow({0, 0, -.28}, {0, .24, -.32}, {.06, .11, .115, .07, 0}).Meshed(beast.coat, White);
  }
}

}  // namespace

void AddHeadFeatures(BeastBuilder& beast) {
  const Looks& looks = beast.looks;
  for (float s : Sides) {
    AddEars(beast, s);
    if (looks.Has("antlers")) AddAntler(beast, s);
    if (looks.Has("horns"))
      beast.body += Sweep{beast.OnHead(s, {.18, .2, 0}),
                          beast.OnHead(s, {.5, .34, -.16}),
                          beast.OnHead(s, {.36, .76, -.14}),
                          {.11, .1, .085, .065, .04, 0},
                          {HEAD},
                          Ahead,
                          1,
                          8}
                        .Meshed(Gold, Cream);
    for (int i = 0; i < 3 && (looks.Has("tufts") || looks.Has("frills")); ++i)
      beast.head +=
          Sweep{beast.OnHead(s, {.26, -.12, 0}),
                beast.OnHead(s, {.42, -.15 + .05 * i, -.02}),
                beast.OnHead(s, {.55 - abs(i - 1) * .05, -.25 + .11 * i, -.1}),
                {.07, .09, .06, 0},
                {HEAD},
                Ahead,
                .5}
              .Meshed(looks.Has("tufts") && i < 2 ? beast.belly : beast.coat, looks.Has("frills") ? beast.accent
                                                                              : i < 2             ? beast.belly
                                                                                                  : beast.coat);
    for (int i = 0; i < 2 && looks.Has("whiskers"); ++i)
      beast.head += Rod(beast.OnHead(s, {.27, -.14 - i * .04, .22}), beast.OnHead(s, {.56, -.08 - i * .13, .26}),
                        {.009, .008, 0}, HEAD, 3)
                        .Meshed(White);
    if (looks.Has("brows"))
      beast.head += Sweep{
          beast.OnHead(s, {.1, .2, .28}),
          beast.OnHead(s, {.27, .27, .26}),
          beast.OnHead(s, {.42, .1, .16}),
          {.02, .055, .05, .035, 0},
          {HEAD}}.Meshed(White);
  }
  AddBrowMark(beast);
}

void AddBackFeatures(BeastBuilder& beast, vec3 back) {
  AddTail(beast, back);
  if (beast.looks.Has("shell")) AddShell(beast, back);
  if (beast.looks.Has("wings"))
    for (float s : Sides) AddBatWing(beast, s, back);
}

}  // namespace figures::beast
