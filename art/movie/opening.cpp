#include "opening.h"

#include <future>

namespace movie {
namespace {

const vec2 Middle(Width / 2, Height / 2);
const vec3 Night = Hex(0x0E1440), Moonlit = Hex(0x4858A0), Warm = Hex(0xFFE9A8);
constexpr int GallopFrames = 15, TagsRidingOut = 3;

float Progress(float from, float to, float seconds) { return smoothstep(from, to, seconds); }
float ArrivalProgress(float length, float seconds) { return 1 - pow(1 - clamp(seconds / length, 0.f, 1.f), 3.f); }

// Two numbers from 0 to 1 that look random, and are always the same for one `number`.
vec2 Scattered(int number) { return fract(sin(vec2(12.9898f, 78.233f) * float(number + 1)) * 437.5453f); }

void PaintShadow(Picture& frame, vec2 middle, float radius) {
  PaintGlow(frame, middle, {radius, radius / 5}, vec4(Hex(0x123F44), .55f));
}

Picture Portrait(const Studio& studio, vec2 from, int size) { return studio.Draw(studio.Fitting(from), ivec2(size)); }

}  // namespace

BonePlacements Opening::Actor::Playing(const std::string& clip, float seconds) const {
  Motion motion = motions.MotionOf(clip);
  return PlaceBones(model, [&](float ago) {
    float time = seconds - ago;
    return motion.At(motion.loops ? mod(time, motion.seconds) : clamp(time, 0.f, motion.seconds));
  });
}

Opening::Opening() {
  std::vector<std::future<Tag>> tags;
  for (const auto& [id, looks] : _cast.riders)
    if (id.ends_with("_001"))  // everybody once
      tags.push_back(std::async(std::launch::async, &Opening::MakeTag, this, looks, tags.size() < TagsRidingOut));
  Studio egg, shrine;
  egg.Add(figures::Egg(_cast.beasts.at("0001")));
  _egg = Portrait(egg, {0, 8}, 240);
  shrine.Add(Stage(_cast.stages.at("st_007_001_D")));
  _shrine = shrine.Draw({Up * 3.2f, 11, {0, 3}, 1.1f}, {Width, Height});
  const Looks& dragon = _cast.beasts.at("0104");
  _dragon = {Beast(dragon, Variant::ENEMY), _cast.BeastMotions(dragon)};
  for (auto& tag : tags) _tags.push_back(tag.get());
}

Opening::Tag Opening::MakeTag(const Looks& rider, bool ridesOut) const {
  const Looks& mount = _cast.beasts.at(rider.Text("mount"));
  Tag tag{.rider = {Rider(rider), _cast.RiderMotions()},
          .tavrin = {Beast(mount, Variant::TAVRIN), _cast.BeastMotions(mount)},
          .aura = rider["aura"]};
  Studio person(Studio::Detail::FINE), beast(Studio::Detail::FINE);
  AddArmedRider(person, tag.rider.model, _cast.WeaponsOf(rider),
                Posed(tag.rider.model, tag.rider.motions.PoseOf(rider.Text("pose"))));
  beast.Add(tag.tavrin.model, Posed(tag.tavrin.model, tag.tavrin.motions.PoseOf("portrait")));
  tag.riderPortrait = Portrait(person, {2, 4}, 520);
  tag.tavrinPortrait = Portrait(beast, {-36, 8}, 460);
  for (int i = 0; ridesOut && i < GallopFrames; ++i) {
    Studio studio;
    mat4 seat =
        AddSaddledTavrin(studio, _cast, tag.tavrin.model, tag.tavrin.Playing("run", float(i) / FramesPerSecond));
    studio.Add(tag.rider.model, tag.rider.Playing("ride", 0), seat);
    tag.gallop.push_back(studio.Draw({Up * 1.5f, 3.8f, {-58, 6}}, ivec2(400)));
  }
  return tag;
}

Picture Opening::At(float seconds) const {
  struct Shot {
    float start;
    void (Opening::*paint)(Picture&, float) const;
    float flash;  // the seconds that it takes to fade in from white
  };
  constexpr Shot Shots[] = {{22, &Opening::PaintLogo, .7f},   {18, &Opening::PaintRide, .3f},
                            {16, &Opening::PaintDragon, 0},   {10, &Opening::PaintRiders, 0},
                            {6, &Opening::PaintFriends, .7f}, {0, &Opening::PaintEgg, 0}};
  const Shot& shot = *std::ranges::find_if(Shots, [&](const Shot& each) { return each.start <= seconds; });
  Picture frame(Width, Height, {0, 0, 0, 1});
  (this->*shot.paint)(frame, seconds - shot.start);
  if (shot.flash > 0) Wash(frame, White, 1 - Progress(0, shot.flash, seconds - shot.start));
  Wash(frame, vec3(0), 1 - Progress(.9f, 2, seconds) + Progress(Seconds - .9f, Seconds - .1f, seconds));
  return frame;
}

void Opening::PaintValley(Picture& frame, float seconds, float day, float lift, float pan) const {
  vec3 light = mix(Moonlit, White, day);
  for (int y = 0; y < Height; ++y) {
    float down = (y - lift * .4f) / Height;
    vec3 dark = mix(Night, Hex(0x7A4A8C), smoothstep(.05f, .62f, down));
    std::fill_n(&frame.At(0, y), Width, mix(vec4(dark, 1), _sky.Sample({0, down}), day));
  }
  for (int i = 0; i < 70; ++i) {
    vec2 at = Scattered(i) * vec2(Width, 640) + vec2(0, lift * .4f - 160);
    float twinkle = .75f + .25f * sin(seconds * 3 + i);
    Lay(frame, _sparkle, {.middle = at, .zoom = (.15f + .4f * Scattered(i + 99).x) * twinkle, .alpha = 1 - day});
  }
  for (int i = 0; i < 5; ++i) {
    vec2 at(mod(i * 317 - seconds * (5 + i), 800.f) - 130, 70 + i * 85 + lift * .5f);
    Lay(frame, _cloud, {.middle = at, .zoom = .55f + .14f * (i * 2 % 5), .tint = light, .alpha = .3f + .65f * day});
  }
  Lay(frame, _hills, {.middle = {Middle.x - pan, 620 + lift * .7f}, .tint = light});
  Lay(frame, _knoll, {.middle = {Middle.x, 800 + lift}, .tint = light});
}

// The egg rocks on the beats of the third bar.
void Opening::PaintEgg(Picture& frame, float seconds) const {
  float lift = 420 * (1 - Progress(.5f, 3.8f, seconds)), waking = Progress(3, 6, seconds);
  PaintValley(frame, seconds, waking * .25f, lift);
  vec2 foot(Middle.x, 770 + lift);
  float rock = seconds < 4 ? 0 : sin(seconds * 8 * Pi) * (seconds < 5 ? .16f * exp(-5 * mod(seconds, .5f)) : .13f);
  PaintGlow(frame, foot - vec2(0, 110), vec2(190 + 170 * waking), vec4(Warm, .45f + .5f * waking));
  PaintShadow(frame, foot - vec2(0, 8), 110);
  Lay(frame, _egg,
      {.middle = foot + 112.f * vec2(sin(rock), -cos(rock)), .turn = rock, .tint = vec3(.8f + waking / 5)});
  for (int i = 0; i < 16; ++i) {
    float age = fract(seconds * .35f + Scattered(i).y);
    vec2 at = foot + vec2((Scattered(i).x - .5f) * 380, -age * 430);
    Lay(frame, _sparkle, {.middle = at, .zoom = sin(age * Pi) * (.4f + waking * .6f), .tint = Warm});
  }
  Wash(frame, White, Progress(5.6f, 6, seconds));
}

void Opening::PaintFriends(Picture& frame, float seconds) const {
  const Tag& tag = _tags.front();
  PaintValley(frame, seconds + 6, 1, 0);
  auto standing = [](float x, float turn) { return rotate(translate(mat4(1), Across * x), turn, Up); };
  Studio studio;
  studio.Add(tag.tavrin.model, tag.tavrin.Playing("win", seconds - .7f), standing(.6f, -.55f));
  studio.Add(tag.rider.model,
             seconds < 1.8f
                 ? tag.rider.Playing("talk_shock", seconds - .3f)
                 : tag.rider.Playing(seconds < 3 ? "talk_glad" : "talk_glad_loop", mod(seconds - 1.8f, 1.2f)),
             standing(-.95f, .6f));
  PaintShadow(frame, {135, 792}, 75);
  PaintShadow(frame, {355, 792}, 140);
  frame.Lay(studio.Draw({Up * 1.3f, 2.97f, {0, 5}}, {Width, 420}), {0, 403});
}

// A second for each tag, from the left and the right in turn.
void Opening::PaintRiders(Picture& frame, float seconds) const {
  int index = static_cast<int>(seconds);
  const Tag& tag = _tags.at(index);
  float time = seconds - index, side = Sides[index % 2];
  float away = 420 * (1 - ArrivalProgress(.3f, time)) - 22 * time;
  static const Picture rays = [] {
    Picture picture(560, 560);
    picture.Cover([](vec2 p) { return vec4(White, smoothstep(-.06f, .06f, sin(atan(p.y, p.x) * 12))); });
    return picture;
  }();
  Wash(frame, tag.aura, 1);
  Lay(frame, rays, {.middle = Middle, .zoom = 2, .turn = side * time * .15f, .alpha = .22f});
  PaintGlow(frame, Middle, {340, 480}, vec4(White, .85f));
  Lay(frame, tag.tavrinPortrait, {.middle = {Middle.x + side * (60 + away), 310}});
  Lay(frame, tag.riderPortrait, {.middle = {Middle.x - side * (40 + away), 660}});
  Wash(frame, White, .8f * (1 - Progress(0, .15f, time)));
}

void Opening::PaintDragon(Picture& frame, float seconds) const {
  float roar = Progress(.95f, 1.05f, seconds);
  vec2 shake = roar * exp(2 - 2 * seconds) * 9.f * sin(vec2(71, 53) * seconds);
  Lay(frame, _shrine, {.middle = Middle + shake, .zoom = 1.04f + seconds * .03f, .tint = {.9f, .7f, .8f}});
  PaintGlow(frame, {Middle.x, 520}, vec2(380), vec4(Hex(0xF04828), .2f + .45f * roar));
  PaintShadow(frame, vec2(Middle.x, 765) + shake, 230);
  Studio studio;
  studio.Add(_dragon.model, _dragon.Playing("change_on", seconds));
  Picture dragon = studio.Draw({Up * 2.3f, 5.9f - seconds * .3f, {-24, 0}, 2.3f}, {Width + 20, 560});
  Lay(frame, dragon, {.middle = vec2(Middle.x, 530) + shake, .tint = vec3(.55f + .45f * Progress(.2f, 1, seconds))});
}

// The nearer the meadow, the faster it passes.
void Opening::PaintRide(Picture& frame, float seconds) const {
  constexpr int Horizon = 520;
  PaintValley(frame, seconds * 7, 1, -170, seconds * 25 - 25);
  for (int y = Horizon; y < Height; ++y) {
    vec4 grass(mix(Hex(0x9AD468), Hex(0x3F9E5C), float(y - Horizon) / (Height - Horizon)), 1);
    for (int x = 0; x < Width; ++x) frame.At(x, y) = mix(frame.At(x, y), grass, Progress(Horizon, Horizon + 50, y));
  }
  for (int i = 0; i < 60; ++i) {
    float near = .25f + i / 60.f;
    vec2 at(mod(Scattered(i).x * 700 - seconds * 520 * near, 700.f) - 80, Horizon + near * near * 270 + 30);
    Lay(frame, i % 3 ? _tuft : _flower, {.middle = at, .zoom = near * .8f});
  }
  constexpr vec3 Lanes[TagsRidingOut] = {{270, 900, 1.1f}, {120, 690, .78f}, {400, 630, .66f}};  // feet, and size
  for (int i = TagsRidingOut - 1; i >= 0; --i) {
    vec2 feet = vec2(Lanes[i]) + vec2(seconds * 14 - 28 - 560 * (1 - ArrivalProgress(1.1f + .35f * i, seconds)), 0);
    float zoom = Lanes[i].z;
    PaintShadow(frame, feet, 140 * zoom);
    const Picture& picture = _tags[i].gallop[(std::lround(seconds * FramesPerSecond) + i * 7) % GallopFrames];
    Lay(frame, picture, {.middle = feet - vec2(0, 155 * zoom), .zoom = zoom});
  }
  Wash(frame, White, Progress(3.75f, 4, seconds));
}

void Opening::PaintLogo(Picture& frame, float seconds) const {
  const vec2 middle(Middle.x, 330);
  PaintValley(frame, seconds, 1, 150 * ArrivalProgress(3, seconds));
  PaintGlow(frame, middle, {360, 280}, vec4(White, .7f));
  Lay(frame, _logo, {.middle = middle, .zoom = 1.35f - .35f * ArrivalProgress(.7f, seconds)});
  for (int i = 0; i < 12; ++i) {
    float age = clamp((seconds - .8f - i * .13f) / .7f, 0.f, 1.f);
    Lay(frame, _sparkle, {.middle = middle + (Scattered(i) - .5f) * vec2(480, 240), .zoom = sin(age * Pi) * 1.4f});
  }
}

}  // namespace movie
