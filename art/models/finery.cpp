// What a rider wears over the clothes.
#include "rider.h"

namespace figures::rider {

Mesh Finery(const Looks& looks) {
  vec3 trim = looks["trim"], scarf = looks["scarf"];
  Mesh mesh;
  if (looks.Has("apron")) {
    mesh += Sweep{{0, .82, .125},
                  {0, .6, .19},
                  {0, .26, .22},
                  {.085, .1, .11, .15, .165, .17, .15},
                  {CHEST, WAIST, HIPS, HIPS},
                  Ahead,
                  .12,
                  10}
                .Meshed(looks["apron"], Darker(looks["apron"]));
    mesh += Sweep{{-.07, .5, .2}, {0, .5, .225}, {.07, .5, .2}, {.05, .052, .05}, {HIPS}, Ahead, .25}.Meshed(trim);
    for (float s : Sides)
      mesh += Rod({s * .07, .8, .135}, {s * .1, .9, .03}, {.016, .016}, CHEST, 5).Meshed(looks["apron"]);
  }
  if (looks.Has("obi")) {
    mesh += Rod({0, .56, 0}, {0, .72, 0}, {.14, .158, .158, .148}, WAIST, 14)
                .Meshed(scarf)
                .Painted([](vec3 p) { return abs(p.y - .64f) - .014f; }, Gold);
    for (float s : Sides) {
      mesh +=
          Sweep{{0, .66, -.15}, {s * .12, .74, -.21}, {s * .2, .64, -.17}, {.03, .075, .085, .05}, {WAIST}, Ahead, .4}
              .Meshed(scarf);
      mesh += Sweep{{0, .64, -.16},
                    {s * .05, .5, -.24},
                    {s * .08, .36, -.24},
                    {.03, .05, .055, .055},
                    {WAIST, HIPS},
                    Ahead,
                    .25}
                  .Meshed(scarf, trim);
    }
  }
  if (looks.Has("ruffles"))
    for (int i = 0; i < 3; ++i)
      mesh += Sweep{{-.07f + i * .01f, .85f - i * .055f, .135f - i * .004f},
                    {0, .815f - i * .055f, .18f},
                    {.07f - i * .01f, .85f - i * .055f, .135f - i * .004f},
                    {.018, .042, .035, .045, .018},
                    {CHEST},
                    Ahead,
                    .5}
                  .Meshed(White);
  if (looks.Has("capelet"))
    mesh += Rod({0, .91, 0}, {0, .665, 0}, {.1, .19, .235, .262, .27}, CHEST, 20)
                .Meshed(looks["cloth"])
                .Painted([](vec3 p) { return p.y - .705f + .02f * cos(atan(p.x, p.z) * 12); }, trim);
  if (looks.Has("sash"))
    for (float s : {.8f, 1.25f})
      mesh += Sweep{{s * .13, .6, .06},
                    {s * .2, .48, .1},
                    {s * .2, .2f + s * .05f, .1},
                    {.035, .045, .055, .065, .05},
                    {HIPS, LEFT_LEG, LEFT_LEG},
                    Across,
                    .3}
                  .Meshed(scarf, trim);
  if (looks.Has("necklace"))
    for (int i = -4; i <= 4; ++i)
      mesh += Bead(Around(i * .24f, .152f - abs(i) * .002f) + Up * (.775f + i * i * .006f), i ? .022f : .036f,
                   i ? Gold : scarf, CHEST, vec3(1), 6);
  return mesh;
}

}  // namespace figures::rider
