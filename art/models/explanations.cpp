// The pictures of the pages that explain a part of the game: riders, tavrins and enemies on a stage.
#include "cast.h"

namespace figures {
namespace {

struct Actor {
  const char *id, *pose;  // a rider with "mounted" sits on his own tavrin, which takes the pose
  vec2 at;                // meters to the right of the middle, and toward the viewer
  float turn = 0;         // degrees to the viewer's right
  bool isMounted = false;
};

struct Scene {
  const char *name, *stage;
  float height;  // of what is seen, in meters
  std::vector<Actor> actors;
};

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
     4.6,
     {{"0107", "roaring", {.6, -1.9}, -16}, {"001_001", "stance_one", {-1.2, 1}, 150}}},
    {"raid_1",
     "st_009_001_B",
     5.4,
     {{"0106", "threat", {.4, -2.6}, -10},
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
};

}  // namespace

Album ExplanationPictures(const Cast& cast) {
  Album album;
  for (const Scene& scene : Scenes) {
    Studio studio(Studio::Detail::FINE);
    studio.Add(Stage(cast.stages.at(scene.stage)));
    for (const Actor& actor : scene.actors) {
      mat4 place = rotate(translate(mat4(1), {actor.at.x, 0, actor.at.y}), radians(actor.turn), Up);
      bool isRider = cast.riders.contains(actor.id);
      std::string beastId = isRider ? cast.riders.at(actor.id).Text("mount") : actor.id;
      if (!isRider || actor.isMounted) {
        const Looks& looks = cast.beasts.at(beastId);
        Model beast = Beast(looks, beastId < "0100" ? Variant::TAVRIN : Variant::ENEMY);
        Frame frame = Posed(beast, cast.BeastMotions(looks).PoseOf(actor.pose));
        if (isRider)
          place = AddSaddled(studio, cast, beast, frame, place);
        else
          studio.Add(beast, frame, place);
      }
      if (!isRider) continue;
      const Looks& looks = cast.riders.at(actor.id);
      Model rider = Rider(looks);
      std::string pose = actor.isMounted ? "seated_cheer" : actor.pose;
      AddArmed(studio, rider, actor.isMounted || pose == "welcome" ? std::vector<Model>() : cast.WeaponsOf(looks),
               Posed(rider, cast.RiderMotions().PoseOf(pose)), place);
    }
    album.emplace(std::string("UI/Explanation/Image/") + scene.name,
                  studio.Draw({Up * scene.height * .42f, scene.height, {0, 7}, 1.5f}, {900, 600}));
  }
  return album;
}

}  // namespace figures
