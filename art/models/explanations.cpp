// The pictures of the pages that explain a part of the game: riders, tavrins and enemies on a stage, with items in the
// air between them.
#include <fstream>
#include <sstream>

#include "cast.h"

namespace figures {
namespace {

struct Actor {
  const char *id, *pose;  // a rider with "mounted" sits on his own tavrin, which takes the pose
  vec2 at;                // meters to the right of the middle, and toward the viewer
  float turn = 0;         // degrees to the viewer's right
  bool isMounted = false;
  float step = 0;        // the height of the stone that the actor stands on
  const char* dye = "";  // one of the cast's, for a beast
};

struct Item {
  const char* id;      // of a symbol or a part in one of `ItemSheets`
  vec3 at;             // its middle: to the right, up and toward the viewer
  float size = .62;    // in meters
  float roll = 0;      // degrees to the left
  vec3 color = White;  // of a part
};

struct Scene {
  const char *name, *stage;  // a name with folders is the picture's whole path
  float height;              // of what is seen, in meters
  std::vector<Actor> actors;
  std::vector<Item> items{};
  ivec2 size{900, 600};
};

constexpr const char* ItemSheets =
    "shared.svg UI/Item/items.svg UI/Item/shop_items.svg UI/Accessory/Atlas/accessories.svg "
    "UI/IconTrophy/Atlas/trophies.svg";

const std::vector<Scene> Scenes{
    {"party_1",
     "st_001_001_A",
     3,
     {{"0002", "portrait", {-1.75, -.9}, 25},
      {"0001", "portrait", {.55, -1}, -12},
      {"0003", "portrait", {2.35, -.9}, -25},
      {"002_001", "portrait_bow", {-1.15, .3}, 10},
      {"001_001", "portrait_one", {0, .5}, 0},
      {"003_001", "portrait_sou", {1.3, .3}, -10}}},
    {"skill_edit_1",
     "st_001_001_A",
     3,
     {{"001_001", "cut_one", {-.85, .2}, 40},
      {"0001", "leaping", {-1.7, -1}, 60},
      {"0101", "flinching", {1.2, .1}, -60}}},
    {"trust_1", "st_005_001_A", 2.6, {{"0005", "portrait", {.75, -.5}, -30}, {"005_001", "welcome", {-.45, .3}, 12}}},
    {"party_skill_1",
     "st_001_001_A",
     2.7,
     {{"001_001", "welcome", {-1.15, .1}, 14},
      {"007_001", "portrait_ham", {.05, .3}, 0},
      {"003_001", "welcome", {1.2, .1}, -14}}},
    {"transplant_1",
     "st_001_001_A",
     3,
     {{"0001", "portrait", {0, -.7}, -8},
      {"001_001", "welcome", {-1.35, .2}, 35},
      {"002_001", "portrait_bow", {1.35, .2}, -35}}},
    {"proficiency_1", "st_001_001_A", 3.4, {{"001_001", "alert", {0, 0}, 52, true}}},
    {"daily_1", "st_006_001_A", 2.9, {{"007_001", "raised_two", {-1, .1}, 60}, {"0103", "alert", {1.2, -.7}, -50}}},
    {"event_1",
     "st_001_001_A",
     3.2,
     {{"0010", "portrait", {.9, -1}, -20},
      {"001_001", "welcome", {-1.3, .3}, 16},
      {"008_001", "welcome", {0, .4}, 0},
      {"004_001", "portrait_lan", {1.6, .4}, -16}}},
    {"challenge_1",
     "st_006_001_A",
     4.4,
     {{"0110", "roaring", {.4, -1.8}, -12}, {"006_001", "stance_two", {-1.5, .9}, 140}}},
    {"observation_1",
     "st_002_001_A",
     3.8,
     {{"002_001", "stand", {-1.35, -.3}, 62, true}, {"007_001", "stand", {1.15, -.1}, 62, true}}},
    {"observation_2",
     "st_001_001_A",
     3.4,
     {{"002_001", "stand", {.9, -.3}, -58, true}, {"001_001", "welcome", {-1.3, .4}, 40}}},
    {"disaster_1",
     "st_008_001_A",
     5.2,
     {{"0104", "roaring", {.5, -2.6}, -14},
      {"006_001", "stance_two", {-1.7, 1}, 140},
      {"001_001", "stance_one", {-.7, 1.3}, 160}}},
    {"arena_1",
     "st_006_001_A",
     2.9,
     {{"004_001", "stance_lan", {-1.05, 0}, 68}, {"006_001", "stance_two", {1.05, 0}, -68}}},
    {"tower_1", "st_009_001_B", 3.6, {{"001_001", "alert", {0, 0}, 52, true}}},
    {"tower_party_1",
     "st_009_001_B",
     4,
     {{"002_001", "stand", {-1.7, -.5}, 58, true},
      {"001_001", "stand", {.1, .2}, 58, true},
      {"004_001", "stand", {1.9, -.5}, 58, true}}},
    {"solo_raid_1",
     "st_009_001_B",
     5.2,
     {{"0104", "roaring", {.6, -2.6}, -16, false, 0, "ICE"}, {"001_001", "stance_one", {-1.2, 1.2}, 150}}},
    {"raid_1",
     "st_009_001_B",
     5.4,
     {{"0104", "roaring", {.4, -2.8}, -10, false, 0, "FIRE"},
      {"002_001", "stance_bow", {-2.2, .8}, 140},
      {"001_001", "stance_one", {-1.1, 1.3}, 160},
      {"004_001", "stance_lan", {1.6, 1.1}, 200}}},
    {"raid_party_1",
     "st_009_001_B",
     3,
     {{"0004", "portrait", {-1.6, -1}, 22},
      {"0006", "portrait", {1.8, -1}, -22},
      {"004_001", "portrait_lan", {-1.15, .3}, 10},
      {"006_001", "portrait_two", {.1, .5}, 0},
      {"002_001", "portrait_bow", {1.3, .3}, -10}}},
    {"support_party_1",
     "st_009_001_B",
     3,
     {{"0005", "portrait", {1.7, -1}, -24},
      {"001_001", "welcome", {-1.2, .3}, 30},
      {"005_001", "portrait_hue", {.5, .2}, -14},
      {"007_001", "portrait_ham", {1.6, .4}, -24}}},
    {"bless_1",
     "hm_001_001_D",
     3,
     {{"001_001", "welcome", {-1.45, .2}, 40},
      {"009_001", "talk_2", {.5, -.3}, -14},
      {"011_001", "talk_glad", {1.55, .4}, -30}},
     {{"bless_heart", {-.35, 1.75, .2}, .6},
      {"bless_leaf", {.5, 2.1, -.2}, .52},
      {"bless_star", {1.45, 1.75, .2}, .52}}},
    {"bless_2",
     "st_001_001_A",
     3,
     {{"0002", "portrait", {-.85, -.4}, 16}, {"002_001", "portrait_bow", {.65, .3}, -10}},
     {{"bless_spring", {-1.75, 1.75, .2}, .55},
      {"bless_valor", {0, 2.2, 0}, .72},
      {"bless_shield", {1.75, 1.75, .2}, .55}}},
    {"accessory_1",
     "st_001_001_A",
     3,
     {{"0003", "portrait", {-1.05, -.5}, 18}, {"003_001", "welcome", {.35, .4}, -4}},
     {{"feather_pin", {-.35, 1.75, .4}, .6}, {"red_scarf", {1.3, 1.6, .4}, .66}, {"gale_boots", {1.5, .7, .4}, .7}}},
    {"accessory_2",
     "hm_001_001_D",
     2.7,
     {{"007_001", "portrait_ham", {-.8, .2}, 14}},
     {{"ember_ring", {.75, 1.25, .2}, 1},
      {"growth_bonus", {1.5, 1.35, .2}, .6},
      {"polish_large", {.4, .36, .5}, .5},
      {"polish_small", {1, .32, .6}, .44},
      {"golem_shard", {1.5, .36, .5}, .46}}},
    {"accessory_3",
     "st_007_001_D",
     2.7,
     {{"013_001", "portrait_moon", {-1, .2}, 14}},
     {{"elixir_4", {-.05, 1.6, .3}, .66, -28},
      {"star_compass", {.75, .9, .2}, .95},
      {"bless_breath", {1.42, 1.5, .2}, .42},
      {"bless_claw", {1.56, .95, .2}, .42},
      {"bless_bolt", {1.42, .4, .2}, .42}}},
    {"arena_2",
     "st_006_001_A",
     3.4,
     {{"002_001", "talk_glad", {-1.9, -.9}, 20},
      {"003_001", "talk_glad", {-1.05, -1.2}, 12},
      {"006_001", "portrait_two", {0, .2}, 0, false, .45},
      {"012_001", "talk_glad", {1.05, -1.2}, -12},
      {"014_001", "talk_glad", {1.9, -.9}, -20}},
     {{"icon_mission_trophy_04", {0, 2.45, .2}, .8}}},
    {"ranking_1",
     "st_001_001_A",
     3.4,
     {{"002_001", "talk_glad", {-1.35, 0}, 8, false, .35},
      {"001_001", "talk_glad", {0, 0}, 0, false, .65},
      {"004_001", "talk_glad", {1.35, 0}, -8, false, .15}},
     {{"icon_mission_trophy_02", {-1.35, 2.17, 0}, .58},
      {"icon_mission_trophy_03", {0, 2.4, 0}, .68},
      {"icon_mission_trophy_01", {1.4, 2.08, 0}, .58}}},
    {"zuve_point_1",
     "hm_002_001_D",
     2.9,
     {{"003_001", "welcome", {0, 0}, 0}, {"0001", "egg", {.95, -.1}}, {"0008", "egg", {1.6, -.4}}},
     {{"zuve_point", {-1.65, .5, .3}, .6},
      {"zuve_point", {-1.1, .4, .5}, .6},
      {"zuve_point", {-1.35, 1, .3}, .6},
      {"elixir_3", {1.35, 1.4, .2}, .6}}},
    {"gem_convert_1",
     "hm_001_001_D",
     2.7,
     {{"010_001", "talk_glad", {0, 0}, 0}},
     {{"gem", {-1.35, 1.2, .2}, .95, 0, Hex(0x4A90E0)},
      {"gem_medal", {1, 1.45, .2}, .56},
      {"gem_medal", {1.6, 1.1, .2}, .56},
      {"gem_medal", {1.1, .7, .3}, .56}}},
    {"order_1",
     "st_001_001_A",
     3,
     {{"001_001", "cut_one", {-.8, .3}, 40},
      {"0101", "flinching", {.55, -.4}, -50},
      {"0101", "flinching", {1.65, -.2}, -50}},
     {{"subjugation_dragon", {-1.65, 1.85, 0}, .8, 8}, {"daily_delivery", {1.1, 1.95, 0}, .72}}},
    {"true_limit_break_1",
     "st_009_001_B",
     2.7,
     {{"001_002", "portrait_one", {0, .1}, 0}},
     {{"gem", {-1.4, 1.3, 0}, .8, 8, Hex(0xF5A030)},
      {"gem", {1.4, 1.3, 0}, .8, -8, Hex(0xF5A030)},
      {"growth_bonus", {0, 2, -.6}, .7}}},
    {"potential_1",
     "st_005_001_A",
     2.7,
     {{"005_001", "talk_glad", {0, .2}, 0}},
     {{"scale", {0, 1.95, -.7}, .8, 0, Hex(0xF08AB4)},
      {"scale", {-.85, 1.35, -.7}, .8, 72, Hex(0xF08AB4)},
      {"scale", {.85, 1.35, -.7}, .8, -72, Hex(0xF08AB4)},
      {"scale", {-.53, .4, -.7}, .8, 144, Hex(0xF08AB4)},
      {"scale", {.53, .4, -.7}, .8, -144, Hex(0xF08AB4)}}},
    {"raid_stamina_1",
     "st_009_001_B",
     5.2,
     {{"0104", "roaring", {1, -2.6}, -14, false, 0, "FIRE"}, {"001_001", "stance_one", {-.5, 1.2}, 150}},
     {{"battle_honey", {-2.6, .75, .8}, .8},
      {"battle_honey", {-1.85, .75, .9}, .8},
      {"battle_honey", {-2.2, 1.6, .8}, .8}}},
    {"proficiency_2",
     "st_001_001_A",
     3.8,
     {{"0001", "stand", {-1.75, 0}, 60, false, .15}, {"001_001", "alert", {.35, 0}, 52, true, .55}},
     {{"bless_paw", {2, 2.4, 0}, .8}}},
    {"special_pass_1",
     "hm_002_001_D",
     2.7,
     {{"003_001", "welcome", {0, .1}, 0}},
     {{"training_pass", {-1.2, 1.45, .3}, .95},
      {"daily_delivery", {1.2, .42, .3}, .72},
      {"stamina_stew", {1.55, 1.15, .2}, .6},
      {"orb_free", {.95, 1.65, .2}, .6}}},
    {"UI/Tips/Atlas/tips_element",
     "st_001_001_A",
     3.9,
     {{"0001", "portrait", {-2.3, -.6}, 16},
      {"0002", "portrait", {-1.2, .5}, 8},
      {"0003", "portrait", {0, -.7}, 0},
      {"0004", "portrait", {1.2, .5}, -8},
      {"0006", "portrait", {2.35, -.6}, -16}},
     {{"bless_ember", {-2.3, 2.45, -.4}, .56},
      {"bless_spring", {-1.2, 2.25, .3}, .56},
      {"bless_bolt", {0, 2.85, -.4}, .56},
      {"bless_frost", {1.2, 2.05, .3}, .56},
      {"bless_claw", {2.35, 2.45, -.4}, .56}}},
    {"web/maintenance/info/nap",
     "hm_001_001_D",
     3,
     {{"0010", "asleep", {-1.6, -.6}, 40}, {"0014", "asleep", {1.7, -.7}, -40}, {"0001", "asleep", {0, -.2}, 24}},
     {},
     {800, 480}},
    {"UI/Tips/Atlas/tips_buildup",
     "hm_001_001_D",
     2.7,
     {{"001_001", "talk_glad", {0, .1}, 0}},
     {{"rider_book", {-1.5, .45, .3}, .66},
      {"rider_book", {-.95, .4, .5}, .66, -10},
      {"rider_book", {-1.25, 1.15, .3}, .66, 8},
      {"growth_bonus", {1.25, 1.3, .2}, .95}}},
    {"UI/Tips/Atlas/tips_training",
     "st_001_001_A",
     2.9,
     {{"001_001", "welcome", {-1.2, .2}, 30}, {"0001", "portrait", {1, -.3}, -24}},
     {{"tavrin_snack", {-.2, 1.3, .3}, .72, 10}, {"growth_bonus", {-.15, 2.05, 0}, .6}}},
    {"UI/Tips/Atlas/tips_initiation",
     "st_001_001_A",
     4,
     {{"002_001", "stand", {-1.7, -.5}, 58, true},
      {"001_001", "stand", {.1, .2}, 58, true},
      {"003_001", "stand", {1.9, -.5}, 58, true}}},
};

// A symbol or a part of the interface's pictures, as art/pictures draws it.
Picture Drawn(const Item& item) {
  std::ostringstream command;
  auto byte = [](float part) { return int(part * 255 + .5f); };
  command
      << "cd art/pictures && { echo \"<svg xmlns='http://www.w3.org/2000/svg' width='100' height='100'><defs>\"; cat "
      << ItemSheets << "; echo \"</defs><use href='#" << item.id << "' width='100' height='100' color='rgb("
      << byte(item.color.x) << ',' << byte(item.color.y) << ',' << byte(item.color.z)
      << ")'/></svg>\"; } | rsvg-convert --zoom 4";
  return Picture::PrintedBy(command.str());
}

// A picture that stands upright in the scene.
Model Board(Picture picture, vec3 at, float size, float roll) {
  Mesh mesh;
  for (vec2 corner : {vec2(0, 1), vec2(1, 1), vec2(0, 0), vec2(1, 0)})
    mesh.vertices.push_back({.at = at + Turned({0, 0, roll}) * vec3(corner.x - .5f, .5f - corner.y, 0) * size,
                             .normal = Ahead,
                             .uv = corner});
  mesh.indices = {0, 1, 3, 0, 3, 2};
  return {.parts = {{"board", "item", mesh, std::make_shared<Picture>(std::move(picture))}}};
}

Picture Shine() {
  Picture shine(128, 128);
  for (int y = 0; y < 128; ++y)
    for (int x = 0; x < 128; ++x) {
      float near = max(1 - length(vec2(x - 63.5f, y - 63.5f)) / 63, 0.f);
      shine.At(x, y) = vec4(1, .97f, .82f, 1) * near * near * .9f;
    }
  return shine;
}

}  // namespace

Album ExplanationPictures(const Cast& cast) {
  Album album;
  for (const Scene& scene : Scenes) {
    Studio studio(Studio::Detail::FINE);
    studio.Add(Stage(cast.stages.at(scene.stage)));
    for (const Actor& actor : scene.actors) {
      vec3 foot(actor.at.x, actor.step, actor.at.y);
      mat4 place = rotate(translate(mat4(1), foot), radians(actor.turn), Up);
      if (actor.step > 0) {
        float width = actor.isMounted ? 1.9f : 1.15f;
        studio.Add({.parts = {{"step", "body", Box({foot.x, 0, foot.z}, {width, actor.step, width}, Hex(0xC9B79C))}}});
      }
      bool isRider = cast.riders.contains(actor.id);
      if (actor.pose == std::string("egg")) {
        studio.Add(Egg(cast.beasts.at(actor.id)), place);
        continue;
      }
      std::string beastId = isRider ? cast.riders.at(actor.id).Text("mount") : actor.id;
      if (!isRider || actor.isMounted) {
        const Looks& looks = cast.beasts.at(beastId);
        Model beast = Beast(looks, beastId < "0100" ? Variant::TAVRIN : Variant::ENEMY);
        if (*actor.dye) Dye(beast, looks, cast.dyes.at(actor.dye));
        if (actor.pose == std::string("asleep"))  // pictures leave out the lids, so these swap names with the open eyes
          for (Part& part : beast.parts)
            part.object = part.object == "lidon" ? "shut" : part.object == "lidoff" ? "lidon" : part.object;
        BonePlacements placements = Posed(beast, cast.BeastMotions(looks).PoseOf(actor.pose));
        if (isRider)
          place = AddSaddledTavrin(studio, cast, beast, placements, place);
        else
          studio.Add(beast, placements, place);
      }
      if (!isRider) continue;
      const Looks& looks = cast.riders.at(actor.id);
      Model rider = Rider(looks);
      std::string pose = actor.isMounted ? "seated_cheer" : actor.pose;
      bool isArmed = !actor.isMounted && pose != "welcome" && !pose.starts_with("talk_");
      AddArmedRider(studio, rider, isArmed ? cast.WeaponsOf(looks) : std::vector<Model>(),
                    Posed(rider, cast.RiderMotions().PoseOf(pose)), place);
    }
    for (const Item& item : scene.items) {
      studio.Add(Board(Shine(), item.at - Ahead * .05f, item.size * 1.7f, 0));
      studio.Add(Board(Drawn(item), item.at, item.size, item.roll));
    }
    std::string name = scene.name;
    album.emplace(name.find('/') == name.npos ? "UI/Explanation/Image/" + name : name,
                  studio.Draw({Up * scene.height * .42f, scene.height, {0, 7}, 1.5f}, scene.size));
  }
  return album;
}

}  // namespace figures
