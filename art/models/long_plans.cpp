// The body plans of serpents and beetles.
#include "beast.h"

namespace figures::beast {

// It swims through the air: a raised neck, a long tail that swings in waves, and fins.
void Serpent(Build& build) {
  build.AddSpine({0, .42, -.3}, {0, .52, .1}, {0, 1.02, .32});
  build.model.clearance = .12f;
  build.seat = {0, .75, -.29};
  const std::vector<vec3> spine{{0, .4, -.55},     {.1, .34, -.92},   {.22, .3, -1.3},
                                {.16, .32, -1.68}, {-.06, .42, -2.0}, {-.2, .6, -2.26}};
  int tail = build.AddTail(spine);
  std::vector<Limb> limbs{{{0, .42, -.5}, {0, .44, -.1}, .26, .27, HIPS},
                          {{0, .45, .02}, {0, .62, .26}, .27, .24, CHEST},
                          {{0, .66, .28}, {0, 1.04, .34}, .22, .17, CHEST}};
  for (int i = 0; i + 1 < int(spine.size()); ++i)
    limbs.push_back({spine[i], spine[i + 1], .25f - i * .037f, .213f - i * .037f, tail + i});
  auto underside = [&](vec3 p) {
    float nearest = 1;
    for (const Limb& limb : limbs)
      nearest = min(nearest, limb(p + (limb.from.z > .1f ? Up * .1f - Ahead * .15f : Up * .16f)));
    return nearest;
  };
  build.body = Blob{.12, limbs}.Meshed(build.coat, 1900).Painted(underside, build.belly);

  auto fin = [&](vec3 root, vec3 way, float width, int bone) {
    build.body +=
        Sweep{root, root + way * .5f + Up * .06f, root + way, {width * .8f, width, width * .7f, 0}, {bone}, Across, .22}
            .Meshed(build.accent, Light(build.accent, .6f));
  };
  fin({0, .92, .16}, {0, .2, -.26}, .1, CHEST);
  fin({0, .72, .08}, {0, .22, -.28}, .11, CHEST);
  for (int i = 0; i + 1 < int(spine.size()); ++i)
    fin(spine[i] + Up * (.2f - i * .035f), vec3(0, .26f - i * .02f, -.26f), .11f - i * .01f, tail + i);
  vec3 end = spine.back();
  for (float s : Sides) {
    build.body += Sweep{end - vec3(-.03, .04, -.06),
                        end + vec3(s * .3f, .16, -.16),
                        end + vec3(s * .42f, .5, -.5),
                        {.05, .12, .15, .12, 0},
                        {tail + 4},
                        Up - Ahead,
                        .2}
                      .Meshed(build.accent, Light(build.accent, .7f));
    vec3 root(s * .22f, .5, .16), wrist(s * .5f, .56, .1);
    int wing = build.AddWing(s, root, wrist);
    for (int i = 0; i < 3; ++i)
      build.body += Sweep{root,
                          mix(root, wrist, .7f) + vec3(0, .1f - i * .08f, 0),
                          wrist + vec3(s * (.42f - i * .12f), .16f - i * .16f, -.2f - i * .12f),
                          {.07, .11, .13, .1, 0},
                          {wing, wing + 1},
                          Up + Ahead * .5f,
                          .25}
                        .Meshed(build.coat, Light(build.accent, .4f));
  }
  build.AddScarf({0, .84, .31}, .235f);
  AddHead(build, {0, 1.24, .42});
  for (float s : Sides)
    build.head += Sweep{
        build.OnHead(s, {.13, -.1, .42}),
        build.OnHead(s, {.5, .02, .62}),
        build.OnHead(s, {.62, -.3, .3}),
        {.028, .024, .02, .016, 0},
        {HEAD}}.Meshed(build.accent, Cream);
}

// Six legs, a horn, and wing cases that open when it spreads its wings. Its rider sits between its shoulders.
void Beetle(Build& build) {
  const Looks& looks = build.looks;
  build.AddSpine({0, .56, -.34}, {0, .58, .1}, {0, .72, .4});
  build.model.clearance = .26f;
  build.seat = {0, .98, -.06};
  vec3 dark = looks["socks"];
  Blob trunk{.06, {Ball({0, .52, -.42}, .34, HIPS, {1.05, .72, 1.35}), Ball({0, .56, .12}, .34, CHEST, {1.1, .8, .8})}};
  build.body = trunk.Meshed(dark, 500);
  build.body += Bead({0, .64, .1}, .4, build.coat, CHEST, {1.05, .8, .82}, 20);
  auto leg = [&](int first, const std::vector<vec3>& places) {
    build.body += Blob{.03,
                       {{places[0], places[1], .062, .075, first},
                        {places[1], places[2], .068, .045, first + 1},
                        Ball(places[2] + vec3(0, -.02, .03), .062, first + 2, {1, .75, 1.5})}}
                      .Meshed(dark, 190);
  };
  for (float s : Sides) {
    const std::vector<vec3> fore{{s * .24f, .46, .24}, {s * .56f, .46, .36}, {s * .54f, .07, .46}},
        middle{{s * .28f, .44, -.04}, {s * .66f, .46, -.06}, {s * .68f, .07, -.08}},
        hind{{s * .26f, .44, -.4}, {s * .6f, .46, -.56}, {s * .6f, .07, -.72}};
    leg(build.AddForeleg(s, fore), fore);
    build.model.reaches.back().bendsTowards = {s, .8, .1};
    leg(build.AddHindleg(s, hind), hind);
    build.model.reaches.back().bendsTowards = {s, .8, -.1};
    int between = build.model.AddChain(s > 0 ? 40 : 43, HIPS, middle);
    build.model.reaches.push_back({"foot", "sole", between, s, {s, .8, 0}});
    leg(between, middle);

    vec3 hinge(s * .05f, .84, -.1);
    int wing = build.AddWing(s, hinge, {s * .22f, .7, -.6});
    build.body +=
        Bead({s * .2f, .6, -.5}, .4, build.coat, wing, {.62, .78, 1.28}, 20)
            .Changed([&](Vertex& v) {
              v.at.x = s * max(v.at.x * s, .008f);
              v.at.y = max(v.at.y, .5f);
            })
            .Painted([&](vec3 p) { return abs(length(vec2(p.x * s - .24f, (p.z + .52f) * .6f)) - .1f) - .03f; },
                     build.accent);
    vec3 veil(s * .16f, .78, -.3);
    build.body += Sweep{veil,
                        veil + vec3(s * .04f, -.02, -.3),
                        veil + vec3(s * .05f, -.2, -.6),
                        {.05, .12, .13, .1, 0},
                        {wing, wing + 1},
                        Up,
                        .06}
                      .Meshed(Cream, Light(build.accent, .8f));
  }
  build.AddScarf({0, .68, .36}, .3f);

  vec3 center = build.center = {0, .86, .56};
  build.skull = {.08,
                 {Ball(center, .32, HEAD, {1.1, .92, 1}), Ball(center + vec3(0, -.13, .04), .24, HEAD, {1.3, .75, 1})}};
  build.head = build.skull.Meshed(build.coat, 700)
                   .Painted([&](vec3 p) { return p.y - center.y + .15f + max(center.z - p.z, 0.f); }, build.belly);
  build.mouth = center + vec3(0, -.17, .25);
  build.mouthSize = .12f;
  vec3 brow = center + vec3(0, .2, .18), fork = center + vec3(0, .74, .5);
  build.head += Sweep{brow, center + vec3(0, .42, .56), fork, {.13, .1, .085, .075, .07}, {HEAD}, Across, 1, 8}.Meshed(
      dark, build.coat);
  for (float s : Sides) {
    build.head += Sweep{
        fork - Up * .03f,
        fork + vec3(s * .12f, .1, .06),
        fork + vec3(s * .2f, .28, .02),
        {.07, .055, .04, 0},
        {HEAD}}.Meshed(build.coat, Gold);
    vec3 root = build.OnHead(s, {.2, .2, .12}), tip = build.OnHead(s, {.46, .44, .2});
    int feeler = build.AddEar(s, root);
    build.head += Sweep{root, build.OnHead(s, {.26, .44, .16}), tip, {.022, .02, .02, .02}, {feeler}}.Meshed(dark);
    build.head += Bead(tip, .055, build.accent, feeler);
  }
}

}  // namespace figures::beast
