// make_story OUT KEPT [PART]: draws the backgrounds, stills and silhouettes of story scenes, the grounds of quests, the
// title's pair, the tower, the arena and what opens, from the stages and figures. With PART, draws only what has PART
// in its path, to judge a change.
#include <fstream>
#include <future>

#include "places.h"

namespace figures {
namespace {

constexpr ivec2 Screen(810, 1440), Still(720, 760), Ground(1080, 720), Stone(900, 1200), Banner(830, 400);

struct Place {
  const char *path, *stage;
  Hour hour;
  float turn = 0;  // degrees from the stage's best view
};
const Place Places[] = {{"Talk/Background/village_day/image", "hm_001_001_D", Day},
                        {"Talk/Background/village_dawn/image", "hm_001_001_D", Dawn},
                        {"Talk/Background/village_night/image", "hm_001_001_D", Night},
                        {"Talk/Background/valley_day/image", "st_001_001_A", Day},
                        {"Talk/Background/valley_evening/image", "st_001_001_A", Evening},
                        {"Talk/Background/valley_night/image", "st_001_001_A", Night},
                        {"Talk/Background/pass/image", "st_004_001_A", Day},
                        {"Talk/Background/gray_forest/image", "st_010_001_A", Day},
                        {"Talk/Background/gray_forest_night/image", "st_010_001_B", Day, 180},
                        {"Talk/Background/green_forest/image", "st_002_001_A", Day},
                        {"Talk/Background/star_hill/image", "st_007_001_D", Day},
                        {"Talk/Background/cave/image", "st_003_001_A", Day},
                        {"Talk/Background/harbor/image", "hm_002_001_D", Day},
                        {"Talk/Background/harbor_dawn/image", "hm_002_001_D", Dawn},
                        {"Talk/Background/harbor_evening/image", "hm_002_001_D", Evening},
                        {"Talk/Background/harbor_night/image", "hm_002_001_D", Night},
                        {"UI/Talk/Bg/100/bg1_1", "st_001_001_A", Dawn, 180},
                        {"UI/Talk/Bg/100/st_010_001_01", "hm_001_001_D", Day, 180}};

// A little out of focus, so that the figures before it stand out.
Picture Softened(Picture picture) {
  for (ivec2 step : {ivec2(1, 0), ivec2(0, 1), ivec2(1, 0), ivec2(0, 1)}) {
    Picture sharp = picture;
    ivec2 last(picture.width - 1, picture.height - 1);
    for (int y = 0; y <= last.y; ++y)
      for (int x = 0; x <= last.x; ++x) {
        ivec2 before = max(ivec2(x, y) - step, 0), after = min(ivec2(x, y) + step, last);
        picture.At(x, y) = (sharp.At(before.x, before.y) + sharp.At(x, y) + sharp.At(after.x, after.y)) / 3.f;
      }
  }
  return picture;
}

Picture Background(const Cast& cast, const Place& place) {
  Studio studio;
  studio.Add(StageAt(cast, place.stage, place.hour), rotate(translate(mat4(1), Ahead * 6.f), radians(place.turn), Up));
  Picture picture = Softened(studio.Draw({Up * 1.9f, 6, {0, 1}, 1.15f}, Screen));
  picture.Cover([](vec2 p) { return vec4(Hex(0x111B30), smoothstep(.2f, 1.3f, -p.y) * .45f); });
  return picture;
}

// A battle's ground, behind the name of its quest: little land below much sky, which darkens towards the name.
Picture BattleGround(const Cast& cast, const std::string& stage) {
  Studio studio;
  studio.Add(Stage(cast.stages.at(stage)), translate(mat4(1), Ahead * 4.f));
  Picture picture = studio.Draw({Up * 3.8f, 8, {0, -8}, 1.5f}, Ground);
  picture.Cover([](vec2 p) {
    float shade = max(smoothstep(-.5f, .6f, p.y) * .55f, smoothstep(.4f, -1.f, p.x) * .45f);
    return vec4(Hex(0x111B30), max(shade, smoothstep(-.7f, -1.f, p.y) * .5f));
  });
  return picture;
}

// In a golden frame, above the text window of an otherwise clear screen.
Picture Framed(Picture still) {
  auto edge = [](vec2 p) { return min((1 - abs(p.x)) * Still.x, (1 - abs(p.y)) * Still.y) / 2; };
  still.Cover([&](vec2 p) { return vec4(Hex(0x111B30), 1 - smoothstep(10.f, 12.f, edge(p))); });
  still.Cover([&](vec2 p) { return vec4(mix(Gold, Cream, p.y * .4f + .4f), 1 - smoothstep(7.f, 8.f, edge(p))); });
  Picture screen(Screen.x, Screen.y);
  screen.Lay(still, {(Screen.x - Still.x) / 2, 200});
  return screen;
}

// A pale rim separates the shape from the background of a night.
Picture SilhouetteOf(const Picture& figure, vec3 color) {
  constexpr float RimWidth = .003f;
  Picture shadow(figure.width, figure.height);
  for (int y = 0; y < figure.height; ++y)
    for (int x = 0; x < figure.width; ++x) {
      vec2 uv = (vec2(x, y) + .5f) / vec2(figure.width, figure.height);
      float inside = 1;
      for (vec2 way : {vec2(1, 0), vec2(-1, 0), vec2(0, 1), vec2(0, -1)})
        inside = std::min(inside, figure.Sample(uv + way * RimWidth).a);
      vec3 tone = mix(Hex(0x9C94DC), color * (1.25f - .6f * uv.y), inside);
      shadow.At(x, y) = vec4(tone, 1) * figure.pixels[y * figure.width + x].a;
    }
  return shadow;
}

mat4 Standing(vec3 at, float turn) { return rotate(translate(mat4(1), at), radians(turn), Up); }

void AddBeast(Studio& studio, const Cast& cast, const char* id, const char* pose, const mat4& place = mat4(1)) {
  const Looks& looks = cast.beasts.at(id);
  Model beast = Beast(looks, Variant::ENEMY);
  if (pose == std::string("asleep"))
    for (Part& part : beast.parts)
      if (part.object.starts_with("lid")) part.object = part.object == "lidon" ? "lidoff" : "lidon";
  studio.Add(beast, Posed(beast, cast.BeastMotions(looks).PoseOf(pose)), place);
}

void AddRider(Studio& studio, const Cast& cast, const char* id, const char* pose, const mat4& place = mat4(1)) {
  const Looks& looks = cast.riders.at(id);
  Model rider = Rider(looks);
  bool isArmed = !std::string(pose).starts_with("talk");
  AddArmedRider(studio, rider, isArmed ? cast.WeaponsOf(looks) : std::vector<Model>{},
                Posed(rider, cast.RiderMotions().PoseOf(pose)), place);
}

Picture DragonBeforeTheMoon(const Cast& cast) {
  Studio land;
  land.Add(StageAt(cast, "st_001_001_A", Night));
  Picture still = land.Draw({Up * 2.9f, 5, {0, -16}, 1.2f}, Still);
  still.Cover([](vec2 p) {
    float away = distance(p * vec2(Still) / float(Still.y), {.05, .3});
    return vec4(Hex(0xFFF3C8), max(1 - smoothstep(.47f, .476f, away), .4f * (1 - smoothstep(.3f, .9f, away))));
  });
  Studio air(Studio::Detail::FINE);
  AddBeast(air, cast, "0104", "leaping");
  Studio::View view = air.Fitting({75, 15});  // head, wings and tail each by themselves
  view.height *= 1.3f;
  still.Lay(SilhouetteOf(air.Draw(view, ivec2(720)), Hex(0x181838)), {0, -84});
  return Framed(still);
}

// ---- scenes, for the story and for the memory stones

Picture DrawnForShape(const Studio& studio, Studio::View view, ivec2 size) {
  float more = std::max(1.f, .88f * static_cast<float>(size.y) / static_cast<float>(size.x));
  view.height *= more;
  view.aim.y += (more - 1) * view.height * .3f;
  return studio.Draw(view, size);
}

// What the stones of the lullaby and of the bell remember is older than the riders of the story's own pictures.
Picture Lullaby(const Cast& cast, ivec2 size, bool isLongAgo) {
  Studio studio(Studio::Detail::FINE);
  studio.Add(StageAt(cast, isLongAgo ? "st_002_001_A" : "st_003_001_A", Day));
  AddBeast(studio, cast, "0104", "asleep", Standing({0, 0, -2}, 8));
  if (!isLongAgo) {
    AddRider(studio, cast, "005_001", "playing", Standing({1.75, 0, 1.3}, -35));
    AddRider(studio, cast, "006_001", "talk_1", Standing({-1.75, 0, 1.3}, 40));
  }
  Picture still = DrawnForShape(studio, {Up * 1.6f, 6, {0, 9}, 1.7f}, size);
  still.Cover([](vec2 p) { return vec4(Hex(0xFFE9A8), .22f * (1 - smoothstep(0.f, 1.f, length(p)))); });
  return still;
}

Picture Departure(const Cast& cast, const Hour& hour, ivec2 size) {
  Studio studio(Studio::Detail::FINE);
  studio.Add(StageAt(cast, "st_001_001_A", hour));
  for (auto [id, at] : {std::pair{"005_001", vec3(-1.1, 0, -1.6)}, {"001_001", vec3(.9, 0, .6)}}) {
    const Looks &looks = cast.riders.at(id), &mount = cast.beasts.at(looks.Text("mount"));
    Model rider = Rider(looks), tavrin = Beast(mount, Variant::TAVRIN);
    mat4 seat = AddSaddledTavrin(studio, cast, tavrin, Posed(tavrin, cast.BeastMotions(mount).PoseOf("stand")),
                                 Standing(at, -58));
    studio.Add(rider, Posed(rider, cast.RiderMotions().PoseOf("seated")), seat);
  }
  return DrawnForShape(studio, {Up * 1.6f, 4.8f, {0, 3}, 1.5f}, size);
}

// From the sand out over the water.
Model Jetty(vec3 at, float height) {
  constexpr float Width = 2.1f, Plank = .5f, Start = 3, Length = 22;
  Model jetty;
  auto add = [&](vec3 foot, vec3 size, vec3 color) {
    jetty.parts.push_back({"jetty", "body", Box(at + foot, size, color)});
  };
  for (int i = 0; static_cast<float>(i) * Plank < Length; ++i) {
    float z = Start - static_cast<float>(i) * Plank;
    add({0, height - .1f, z}, {Width, .1f, Plank * .92f}, Hex(i % 2 ? 0xC09468 : 0xB0845A));
    for (float side : {-.5f, .5f})
      if (i % 5 == 2) add({side * Width, 0, z}, {.2f, height + .4f, .2f}, Hex(0x80603F));
  }
  return jetty;
}

Picture FirstArrow(const Cast& cast, ivec2 size, bool isLongAgo) {
  constexpr float Height = .3f;
  Studio studio(Studio::Detail::FINE);
  studio.Add(StageAt(cast, "st_005_001_A", Dawn));
  studio.Add(Jetty({-.7f, 0, 0}, Height));
  if (isLongAgo)
    AddBeast(studio, cast, "0101", "stand", Standing({-.7, Height, 0}, 30));
  else
    AddRider(studio, cast, "002_001", "drawn", Standing({-.7, Height, 1}, 118));
  return DrawnForShape(studio, {Up * 1.5f, 4, {0, 2}, 1.4f}, size);
}

Picture WindyMorning(const Cast& cast, ivec2 size) {
  Studio studio(Studio::Detail::FINE);
  studio.Add(StageAt(cast, "st_001_001_A", Day));
  AddRider(studio, cast, "001_001", "talk_glad", Standing({-.7, 0, .6}, 24));
  const Looks& looks = cast.beasts.at("0001");
  Model homura = Beast(looks, Variant::TAVRIN);
  studio.Add(homura, Posed(homura, cast.BeastMotions(looks).PoseOf("proud")), Standing({.75, 0, .2}, -20));
  return DrawnForShape(studio, {Up * 1.5f, 4, {0, 2}, 1.5f}, size);
}

Picture ColorlessNight(const Cast& cast, ivec2 size) {
  Studio studio(Studio::Detail::FINE);
  studio.Add(Stage(cast.stages.at("st_010_001_B")));
  AddBeast(studio, cast, "0102", "roaring", Standing({0, 0, .2}, 35));
  return DrawnForShape(studio, {Up * 1.5f, 4, {0, 2}, 1.5f}, size);
}

// ---- cities

struct City {
  const char *id, *stage, *with, *roof;
};
const City Cities[] = {
    {"st_101_001", "hm_001_001_D", "trees flowers fence houses bunting windmills mountains clouds", "E0604A"},
    {"st_102_001", "hm_002_001_D", "trees flowers paved houses bunting sea clouds", "3E86D0"},
    {"st_103_001", "st_008_001_A", "houses mountains lava stars", "8C3430"},
    {"st_104_001", "st_006_001_A", "paved houses bunting mountains clouds", "3CA88C"},
    {"st_105_001", "st_007_001_D", "trees flowers paved castle crystals mountains stars", "7C5CC4"}};

Picture CityView(const Cast& cast, const City& city, ivec2 size) {
  Looks looks = cast.stages.at(city.stage);
  looks.texts["with"] = city.with;
  looks.texts["roof"] = city.roof;
  Studio studio;
  studio.Add(Stage(looks), translate(mat4(1), Ahead * 3.f));
  return studio.Draw({Up * 2.4f, 6, {0, -4}, 1.3f}, size);
}

// Above the posts about the valley.
Picture ValleyPost(const Cast& cast) {
  Studio studio;
  studio.Add(StageAt(cast, "st_001_001_A", Dawn), translate(mat4(1), Ahead * 2.f));
  return studio.Draw({Up * 2.3f, 3.6f, {0, -2}, 1.6f}, {900, 382});
}

// `opacityAt` is called with coordinates from -1 to 1.
Picture Masked(Picture picture, const std::function<float(vec2)>& opacityAt) {
  for (int y = 0; y < picture.height; ++y)
    for (int x = 0; x < picture.width; ++x)
      picture.At(x, y) *= opacityAt((vec2(x, y) + .5f) / vec2(picture.width, picture.height) * 2.f - 1.f);
  return picture;
}

Picture Round(Picture picture) {
  return Masked(std::move(picture), [](vec2 p) { return 1 - smoothstep(.985f, .995f, length(p)); });
}

// ---- what has just opened

Picture ReleaseBanner(Picture view) {
  constexpr float Corner = 28, Trim = 7;
  vec2 half = vec2(view.width, view.height) / 2.f;
  auto inside = [=](vec2 p) {  // pixels from the edge
    vec2 past = abs(p) * half - half + Corner;
    return Corner - length(max(past, vec2(0))) - std::min(std::max(past.x, past.y), 0.f);
  };
  view.Cover([&](vec2 p) {
    return vec4(mix(Gold, Cream, p.y * .4f + .4f), 1 - smoothstep(Trim - .5f, Trim + .5f, inside(p)));
  });
  return Masked(std::move(view), [&](vec2 p) { return smoothstep(0.f, 1.f, inside(p)); });
}

Picture ArenasGate() {
  Picture gate(810, 390);
  gate.Lay(ArenaAtDusk(), {0, -190});
  return gate;
}

Picture Threat(const Cast& cast, const char* stage, const char* beast, float height) {
  Studio studio(Studio::Detail::FINE);
  studio.Add(Stage(cast.stages.at(stage)));
  AddBeast(studio, cast, beast, "roaring", Standing({0, 0, -1}, 24));
  return studio.Draw({Up * height * .46f, height, {0, 3}, 1.8f}, Banner);
}

// Aoi and Homura, as they look into the valley of the title.
Picture TitlePair(const Cast& cast) {
  Studio studio(Studio::Detail::FINE);
  AddRider(studio, cast, "001_001", "talk_4", Standing({-.46, 0, 0}, 6));
  const Looks& looks = cast.beasts.at("0001");
  Model homura = Beast(looks, Variant::TAVRIN);
  studio.Add(homura, Posed(homura, cast.BeastMotions(looks).PoseOf("stand")), Standing({.62, 0, .1}, -12));
  Studio::View view = studio.Fitting({186, 7});
  view.height *= .86f;
  return studio.Draw(view, {1100, 900});
}

// Two tags, seen from behind, who wait in front of the arena's gate.
Picture Challengers(const Cast& cast) {
  constexpr ivec2 Size(1080, 520);
  struct Challenger {
    const char *rider, *pose;
    float x;
  };
  Studio studio(Studio::Detail::FINE);
  for (auto [id, pose, x] : {Challenger{"001_001", "talk_4", -.95}, {"002_001", "talk_1", .95}}) {
    float side = x < 0 ? -1 : 1;
    AddRider(studio, cast, id, pose, Standing({x - side * .55f, 0, 0}, 8 * side));
    const Looks& mount = cast.beasts.at(cast.riders.at(id).Text("mount"));
    Model tavrin = Beast(mount, Variant::TAVRIN);
    studio.Add(tavrin, Posed(tavrin, cast.BeastMotions(mount).PoseOf("stand")),
               Standing({x + side * .6f, 0, -.2}, -14 * side));
  }
  Picture picture(Size.x, Size.y);
  picture.Cover([](vec2 p) {  // shadows
    float away = length((vec2(abs(p.x), p.y) - vec2(.48, -.74)) / vec2(.5, .17));
    return vec4(Hex(0x40242C), .5f * smoothstep(1.f, .3f, away));
  });
  picture.Lay(studio.Draw({{-.1, .96, 0}, 2.58f, {180, 9}}, Size));
  for (vec4& pixel : picture.pixels) pixel *= vec4(.86, .7, .74, 1);  // the evening's light
  return picture;
}

// Squares as high as the screen, framed as the cameras frame a figure.
Picture RiderSilhouette(const Cast& cast, const char* id) {
  Studio studio(Studio::Detail::FINE);
  AddRider(studio, cast, id, "talk_1");
  return SilhouetteOf(studio.Draw({Up * .85f, 3.2f, {0, 0}}, ivec2(960)), Hex(0x201C3C));
}

Picture BeastSilhouette(const Cast& cast, const char* id) {
  Studio studio(Studio::Detail::FINE);
  AddBeast(studio, cast, id, "threat");
  Studio::View view = studio.Fitting({-14, 4});
  view.aim.y -= view.height * .1f;
  view.height *= 1.5f;
  return SilhouetteOf(studio.Draw(view, ivec2(960)), Hex(0x201C3C));
}

void MakeAll(const Cast& cast, const std::filesystem::path& out, const std::string& part) {
  std::vector<std::pair<std::string, std::function<Picture()>>> jobs{
      {"Talk/Picture/dragon_shadow/image", [&] { return DragonBeforeTheMoon(cast); }},
      {"web/posts/valley", [&] { return ValleyPost(cast); }},
      {"UI/Title/Image/tavrin", [&] { return TitlePair(cast); }},
      {"UI/Tower/Image/tower",
       [&] { return TowerInTheValley(cast, {Up * 12.3f, 63.4f, {0, 5}, 1.18f}, {1040, 2080}); }},
      {"SpriteAnim/Tower/Image/tower", [] { return TowerAlone(); }},
      {"UI/Tower/Image/roof", [&] { return RoofUnderStars(); }},
      {"Tower/Atlas/bricks", [] { return TowerWall(); }},
      {"Tower/Atlas/step", [] { return TowerStep(); }},
      {"UI/BattleArena/Image/arena", [&] { return ArenaAtDusk(); }},
      {"UI/BattleArena/Image/challengers", [&] { return Challengers(cast); }},
      {"UI/ContentRelease/Image/new_tower",
       [&] { return ReleaseBanner(TowerInTheValley(cast, {Up * 31.f, 27, {12, 2}, 2.8f}, Banner)); }},
      {"UI/ContentRelease/Image/new_arena", [] { return ReleaseBanner(ArenasGate()); }},
      {"UI/ContentRelease/Image/new_disaster",
       [&] { return ReleaseBanner(Threat(cast, "st_008_001_A", "0104", 4.8f)); }},
      {"UI/ContentRelease/Image/new_challenge_quest",
       [&] { return ReleaseBanner(Threat(cast, "st_006_001_A", "0103", 3.6f)); }},
      {"UI/ContentRelease/Image/new_bless", [&] { return ReleaseBanner(CityView(cast, Cities[0], Banner)); }},
      {"Talk/Picture/departure/image", [&] { return Framed(Departure(cast, Dawn, Still)); }},
      {"Talk/Picture/lullaby/image", [&] { return Framed(Lullaby(cast, Still, /*isLongAgo=*/false)); }},
      {"Talk/Picture/first_arrow/image", [&] { return Framed(FirstArrow(cast, Still, /*isLongAgo=*/false)); }},
      {"UI/MemoryStone/Atlas/departure", [&] { return Departure(cast, Night, Stone); }},
      {"UI/MemoryStone/Atlas/forest", [&] { return ColorlessNight(cast, Stone); }},
      {"UI/MemoryStone/Atlas/harbor", [&] { return FirstArrow(cast, Stone, /*isLongAgo=*/true); }},
      {"UI/MemoryStone/Atlas/lullaby", [&] { return Lullaby(cast, Stone, /*isLongAgo=*/true); }},
      {"UI/MemoryStone/Atlas/valley", [&] { return WindyMorning(cast, Stone); }},
      {"UI/Talk/SilhouetteRider/si_005/si_005", [&] { return RiderSilhouette(cast, "005_001"); }},
      {"UI/Talk/SilhouetteRider/si_006/si_006", [&] { return RiderSilhouette(cast, "006_001"); }},
      {"UI/Talk/SilhouetteMonster/si_0101/si_0101", [&] { return BeastSilhouette(cast, "0101"); }},
      {"UI/Talk/SilhouetteMonster/si_0104/si_0104", [&] { return BeastSilhouette(cast, "0104"); }}};
  for (const City& city : Cities) {
    std::string path = std::string("Stage/") + city.id + "/Res/" + city.id + "_D_bg";
    jobs.emplace_back(path, [&] { return CityView(cast, city, {886, 736}); });
    jobs.emplace_back(path + "_low", [&] { return Round(CityView(cast, city, ivec2(512))); });
  }
  for (const Place& place : Places) jobs.emplace_back(place.path, [&] { return Background(cast, place); });
  for (auto& [stage, looks] : cast.stages)
    if (stage.starts_with("st_"))
      jobs.emplace_back("UI/QuestDetail/Ground/" + stage, [&] { return BattleGround(cast, stage); });

  std::erase_if(jobs, [&](auto& job) { return job.first.find(part) == job.first.npos; });

  constexpr size_t Workers = 4;
  auto work = [&](size_t first) {
    for (size_t i = first; i < jobs.size(); i += Workers) {
      std::filesystem::path path = out / (jobs[i].first + ".png");
      std::filesystem::create_directories(path.parent_path());
      if (!(std::ofstream(path, std::ios::binary) << jobs[i].second().Png() << std::flush))
        throw std::runtime_error("can't write " + path.string());
    }
  };
  std::vector<std::future<void>> workers;
  for (size_t i = 0; i < Workers; ++i) workers.push_back(std::async(std::launch::async, work, i));
  for (auto& worker : workers) worker.get();
}

}  // namespace
}  // namespace figures

int main(int count, char** arguments) try {
  if (count < 2) throw std::runtime_error("make_story OUT");
  figures::MakeAll(figures::Cast("art/models"), arguments[1], count > 3 ? arguments[3] : "");
} catch (const std::exception& error) {
  std::fprintf(stderr, "%s\n", error.what());
  return 1;
}
