#include "cast.h"

#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>

namespace figures {
namespace {

std::map<std::string, Looks> ReadLooks(const nlohmann::json& lines) {
  std::map<std::string, Looks> read;
  for (auto& [id, line] : lines.items()) {
    Looks looks = line.contains("like") ? read.at(line["like"]) : Looks{};
    for (auto& [name, value] : line.items()) {
      if (value.is_number())
        looks.numbers[name] = value;
      else
        looks.texts[name] = value;
    }
    read[id] = looks;
  }
  return read;
}

}  // namespace

Cast::Cast(const std::filesystem::path& folder) : folder(folder) {
  auto json = nlohmann::json::parse(std::ifstream(folder / "cast.json"));
  riders = ReadLooks(json["riders"]);
  beasts = ReadLooks(json["beasts"]);
  dyes = ReadLooks(json["dyes"]);
  weapons = ReadLooks(json["weapons"]);
  saddles = ReadLooks(json["saddles"]);
  stages = ReadLooks(json["stages"]);
}

MotionScript Cast::RiderMotions() const {
  MotionScript script;
  for (const char* file : {"rider.txt", "rider_weapons.txt", "rider_moods.txt"}) script.Read(folder / "motions" / file);
  return script;
}

MotionScript Cast::BeastMotions(const Looks& beast) const {
  MotionScript script;
  script.Read(folder / "motions/four_legged.txt");
  script.Read(folder / "motions" / (beast.Text("plan") + ".txt"));
  return script;
}

std::vector<Model> Cast::WeaponsOf(const Looks& rider) const {
  std::vector<Model> held;
  std::istringstream pieces(rider.Text("weapons"));
  std::string set;  // "sou_l002" and "sou_r002" are the pieces of "sou002"
  for (std::string piece; pieces >> piece;) {
    if (set.empty()) set = piece.substr(0, 3) + piece.substr(piece.size() - 3) + "/";
    held.push_back(Weapon(weapons.at(set + piece)));
  }
  return held;
}

std::vector<mat4> AddArmedRider(Studio& studio, const Model& rider, const std::vector<Model>& weapons,
                                const BonePlacements& placements, const mat4& place) {
  std::vector<mat4> bones = studio.Add(rider, placements, place);
  for (size_t i = 0; i < weapons.size(); ++i) studio.Add(weapons[i], bones[rider.Find(i ? "_j101" : "_j100")]);
  return bones;
}

mat4 AddSaddledTavrin(Studio& studio, const Cast& cast, const Model& tavrin, const BonePlacements& placements,
                      const mat4& place) {
  mat4 seat = studio.Add(tavrin, placements, place)[tavrin.Find("_j250")];
  studio.Add(Saddle(cast.saddles.begin()->second), scale(seat, vec3(SaddleScale)));
  return seat;
}

BonePlacements Posed(const Model& model, const Pose& pose) {
  return PlaceBones(model, [&](float) { return pose; });
}

}  // namespace figures
