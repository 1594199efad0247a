// The body plans of serpents and beetles.
#include "beast.h"

namespace figures::beast {

// It swims through the air: a raised neck, a long tail that swings in waves, and fins.
void BuildSerpent(BeastBuilder& beast) {
  beast.AddSpineBones({0, .42, -.3}, {0, .52, .1}, {0, 1.02, .32});
  beast.model.clearance = .12f;
  beast.seat = {0, .75, -.29};
  const std::vector<vec3> spine{{0, .4, -.55},     {.1, .34, -.92},   {.22, .3, -1.3},
                                {.16, .32, -1.68}, {-.06, .42, -2.0}, {-.2, .6, -2.26}};
  int tail = beast.AddTailBones(spine);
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
  beast.body = Blob{.12, limbs}.Meshed(beast.coat, 1900).Painted(underside, beast.belly);

  auto fin = [&](vec3 root, vec3 way, float width, int bone) {
    beast.body +=
        Sweep{root, root + way * .5f + Up * .06f, root + way, {width * .8f, width, width * .7f, 0}, {bone}, Across, .22}
            .Meshed(beast.accent, Paler(beast.accent, .6f));
  };
  fin({0, .92, .16}, {0, .2, -.26}, .1, CHEST);
  fin({0, .72, .08}, {0, .22, -.28}, .11, CHEST);
  for (int i = 0; i + 1 < int(spine.size()); ++i)
    fin(spine[i] + Up * (.2f - i * .035f), vec3(0, .26f - i * .02f, -.26f), .11f - i * .01f, tail + i);
  vec3 end = spine.back();
  for (float s : Sides) {
    beast.body += Sweep{end - vec3(-.03, .04, -.06),
                        end + vec3(s * .3f, .16, -.16),
                        end + vec3(s * .42f, .5, -.5),
                        {.05, .12, .15, .12, 0},
                        {tail + 4},
                        Up - Ahead,
                        .2}
                      .Meshed(beast.accent, Paler(beast.accent, .7f));
    vec3 root(s * .22f, .5, .16), wrist(s * .5f, .56, .1);
    int wing = beast.AddWingBones(s, root, wrist);
    for (int i = 0; i < 3; ++i)
      beast.body += Sweep{root,
                          mix(root, wrist, .7f) + vec3(0, .1f - i * .08f, 0),
                          wrist + vec3(s * (.42f - i * .12f), .16f - i * .16f, -.2f - i * .12f),
                          {.07, .11, .13, .1, 0},
                          {wing, wing + 1},
                          Up + Ahead * .5f,
                          .25}
                        .Meshed(beast.coat, Paler(beast.accent, .4f));
  }
  beast.AddScarf({0, .84, .31}, .235f);
  AddHead(beast, {0, 1.24, .42});
  for (float s : Sides)
    beast.head += Sweep{
        beast.OnHead(s, {.13, -.1, .42}),
        beast.OnHead(s, {.5, .02, .62}),
        beast.OnHead(s, {.62, -.3, .3}),
        {.028, .024, .02, .016, 0},
        {HEAD}}.Meshed(beast.accent, Cream);
}

// Six legs, a horn, and wing cases that open when it spreads its wings. Its rider sits between its shoulders.
void BuildBeetle(BeastBuilder& beast) {
  const Looks& looks = beast.looks;
  beast.AddSpineBones({0, .56, -.34}, {0, .58, .1}, {0, .72, .4});
  beast.model.clearance = .26f;
  beast.seat = {0, .98, -.06};
  vec3 dark = looks["sockColor"];
  Blob trunk{.06, {Ball({0, .52, -.42}, .34, HIPS, {1.05, .72, 1.35}), Ball({0, .56, .12}, .34, CHEST, {1.1, .8, .8})}};
  beast.body = trunk.Meshed(dark, 500);
  beast.body += Bead({0, .64, .1}, .4, beast.coat, CHEST, {1.05, .8, .82}, 20);
  auto leg = [&](int first, const std::vector<vec3>& places) {
    beast.body += Blob{.03,
                       {{places[0], places[1], .062, .075, first},
                        {places[1], places[2], .068, .045, first + 1},
                        Ball(places[2] + vec3(0, -.02, .03), .062, first + 2, {1, .75, 1.5})}}
                      .Meshed(dark, 190);
  };
  for (float s : Sides) {
    const std::vector<vec3> fore{{s * .24f, .46, .24}, {s * .56f, .46, .36}, {s * .54f, .07, .46}},
        middle{{s * .28f, .44, -.04}, {s * .66f, .46, -.06}, {s * .68f, .07, -.08}},
        hind{{s * .26f, .44, -.4}, {s * .6f, .46, -.56}, {s * .6f, .07, -.72}};
    leg(beast.AddForelegBones(s, fore), fore);
    beast.model.reachingLimbs.back().bendsTowards = {s, .8, .1};
    leg(beast.AddHindlegBones(s, hind), hind);
    beast.model.reachingLimbs.back().bendsTowards = {s, .8, -.1};
    int between = beast.model.AddChain(s > 0 ? 40 : 43, HIPS, middle);
    beast.model.reachingLimbs.push_back({"foot", "sole", between, s, {s, .8, 0}});
    leg(between, middle);

    vec3 hinge(s * .05f, .84, -.1);
    int wing = beast.AddWingBones(s, hinge, {s * .22f, .7, -.6});
    beast.body +=
        Bead({s * .2f, .6, -.5}, .4, beast.coat, wing, {.62, .78, 1.28}, 20)
            .Changed([&](Vertex& v) {
              v.at.x = s * max(v.at.x * s, .008f);
              v.at.y = max(v.at.y, .5f);
            })
            .Painted([&](vec3 p) { return abs(length(vec2(p.x * s - .24f, (p.z + .52f) * .6f)) - .1f) - .03f; },
                     beast.accent);
    vec3 veil(s * .16f, .78, -.3);
    beast.body += Sweep{veil,
                        veil + vec3(s * .04f, -.02, -.3),
                        veil + vec3(s * .05f, -.2, -.6),
                        {.05, .12, .13, .1, 0},
                        {wing, wing + 1},
                        Up,
                        .06}
                      .Meshed(Cream, Paler(beast.accent, .8f));
  }
  beast.AddScarf({0, .68, .36}, .3f);

  vec3 center = beast.center = {0, .86, .56};
  beast.skull = {.08,
                 {Ball(center, .32, HEAD, {1.1, .92, 1}), Ball(center + vec3(0, -.13, .04), .24, HEAD, {1.3, .75, 1})}};
  beast.head = beast.skull.Meshed(beast.coat, 700)
                   .Painted([&](vec3 p) { return p.y - center.y + .15f + max(center.z - p.z, 0.f); }, beast.belly);
  beast.mouth = center + vec3(0, -.17, .25);
  beast.mouthSize = .12f;
  vec3 brow = center + vec3(0, .2, .18), fork = center + vec3(0, .74, .5);
  beast.head += Sweep{brow, center + vec3(0, .42, .56), fork, {.13, .1, .085, .075, .07}, {HEAD}, Across, 1, 8}.Meshed(
      dark, beast.coat);
  for (float s : Sides) {
    beast.head += Sweep{
        fork - Up * .03f,
        fork + vec3(s * .12f, .1, .06),
        fork + vec3(s * .2f, .28, .02),
        {.07, .055, .04, 0},
        {HEAD}}.Meshed(beast.coat, Gold);
    vec3 root = beast.OnHead(s, {.2, .2, .12}), tip = beast.OnHead(s, {.46, .44, .2});
    int feeler = beast.AddEarBone(s, root);
    beast.head += Sweep{root, beast.OnHead(s, {.26, .44, .16}), tip, {.022, .02, .02, .02}, {feeler}}.Meshed(dark);
    beast.head += Bead(tip, .055, beast.accent, feeler);
  }
}

}  // namespace figures::beast
