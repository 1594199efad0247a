// Manes, fleeces, trunks and leaves of the four-legged beasts.
#include "beast.h"

namespace figures::beast {
namespace {

// Two rows of flames around the face, longest above the brow.
void AddMane(BeastBuilder& beast) {
  constexpr int Count = 13;
  for (int row : {1, 0})
    for (int i = 0; i < Count; ++i) {
      float turn = (i + row * .5f) * 2 * Pi / Count, length = (row ? .38f : .29f) * (1 + .3f * cos(turn));
      vec3 way(sin(turn), cos(turn), 0), root = beast.center + way * .25f - Ahead * (row * .09f - .05f);
      beast.head += Sweep{root,
                          root + way * length * .7f,
                          root + way * length + vec3(0, .1f, -.03f - row * .03f),
                          {.1, .14, .12, .07, 0},
                          {HEAD},
                          Ahead,
                          .55}
                        .Meshed(row ? beast.looks["flame"] : beast.accent, row ? beast.accent : Cream);
    }
}

// A thundercloud, with the horns of a ram and a flash of lightning for a tail.
void AddFleece(BeastBuilder& beast, vec3 back) {
  vec3 middle = back + vec3(0, .07, -.04), color = beast.looks["fleece"];
  Blob wool{.035, {Ball(middle, .27, HIPS, {1, .95, 1.5})}};
  constexpr int Puffs = 34;
  for (int i = 0; i < Puffs; ++i) {
    float rise = 1 - (i + .5f) * 1.7f / Puffs, around = sqrt(1 - rise * rise);
    vec3 at = middle + vec3(sin(i * 2.4f) * around, rise, cos(i * 2.4f) * around) * vec3(.29, .25, .44);
    wool.limbs.push_back(Ball(at, .125f + i % 3 * .012f, at.z > middle.z + .1f ? CHEST : HIPS));
  }
  beast.body += wool.Meshed(color, 1500).Changed([&](Vertex& v) {
    v.color = mix(color, Darker(color), smoothstep(.1f, -.25f, v.at.y - middle.y));
  });
  for (float s : Sides) {
    vec3 root = beast.OnHead(s, {.2, .2, -.04}), low = beast.OnHead(s, {.52, -.08, -.12});
    beast.body += Sweep{root, beast.OnHead(s, {.62, .4, -.2}), low, {.1, .1, .09, .075}, {HEAD}, Ahead, 1, 8}.Meshed(
        beast.accent);
    beast.body += Sweep{low,
                        beast.OnHead(s, {.48, -.32, -.02}),
                        beast.OnHead(s, {.56, -.16, .08}),
                        {.075, .06, .045, 0},
                        {HEAD},
                        Ahead,
                        1,
                        8}
                      .Meshed(beast.accent, Cream);
    for (int i = 0; i < 3; ++i)
      beast.head +=
          Bead(beast.OnHead(s, vec3(.02f + i * .1f, .31f - i * i * .03f, .02f)), .12f - i * .015f, color, HEAD);
  }
  beast.seat = middle + vec3(0, .4, -.12);
}

// The trunk of a dream eater swings along with its tail.
void AddTrunk(BeastBuilder& beast) {
  vec3 root = beast.center + vec3(0, -.07, beast.looks.Number("muzzle", .35f) - .04f);
  int bone = beast.model.AddChain(40, HEAD, {root, root + vec3(0, -.1, .2)});
  beast.model.joints.push_back({"tail", bone, 1, .06f, 3});
  beast.model.joints.push_back({"tail", bone + 1, 1, .14f, 3});
  Sweep trunk{root,
              root + vec3(0, -.34, .26),
              root + vec3(0, .1, .46),
              {.13, .115, .1, .088, .08, .075, .05, 0},
              {HEAD, bone, bone + 1},
              Across,
              1,
              10};
  beast.head += trunk.Meshed(beast.coat)
                    .Painted([&](vec3 p) { return abs(distance(p, trunk.At(.62f)) - .02f) - .035f; }, beast.accent);
  beast.mouth += vec3(0, -.055, 0);
}

// A crown of leaves, moss on the shoulders and flowers in it.
void AddLeaves(BeastBuilder& beast, vec3 back) {
  for (float s : Sides) {
    vec3 stem = beast.center + vec3(s * .02f, .3, .06);
    beast.head += Sweep{stem,
                        stem + vec3(s * .08f, .26f, 0),
                        stem + vec3(s * .34f, .24f, .04),
                        {.014, .05, .1, .1, .06, 0},
                        {HEAD},
                        Up + Ahead,
                        .25}
                      .Meshed(beast.accent, Paler(beast.accent, .4f));
  }
  for (int i = 0; i < 9; ++i) {
    vec3 way = Around((i - 4) * .52f + Pi, 1), neck = back + vec3(0, .36, .36);
    beast.body += Sweep{neck + way * .12f,
                        neck + way * .34f + Up * .04f,
                        neck + way * .42f - Up * .2f,
                        {.06, .13, .12, 0},
                        {CHEST},
                        way + Up * .5f,
                        .35}
                      .Meshed(i % 2 ? beast.accent : Darker(beast.accent), Paler(beast.accent, .3f));
  }
  for (vec3 at : {vec3(.2, .22, -.42), vec3(-.24, .17, -.38), vec3(.02, .2, -.52)}) {
    vec3 up = normalize(at + vec3(0, .1, .2)), right = normalize(cross(up, Ahead));
    beast.body += Plate{back + at, right, cross(up, right), StarOutline(5, .075, .045), .02, HIPS}.Meshed(Gold, White);
  }
}

}  // namespace

void AddCoatFeatures(BeastBuilder& beast, vec3 back) {
  const Looks& looks = beast.looks;
  if (looks.Has("mane")) AddMane(beast);
  if (looks.Has("fleece")) AddFleece(beast, back);
  if (looks.Has("trunk")) AddTrunk(beast);
  if (looks.Has("leaves")) AddLeaves(beast, back);
}

}  // namespace figures::beast
