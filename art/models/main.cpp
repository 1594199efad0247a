// make_models OUT KEPT: writes every model, motion and portrait.
// make_models --sheet PICTURE.png riders|beasts|stages|explanations|ID [WORD...]: draws a contact sheet.
#include <atomic>
#include <fstream>
#include <sstream>
#include <thread>

#include "cast.h"

namespace figures {
namespace {

namespace fs = std::filesystem;

void WriteFile(const fs::path& path, const std::string& bytes) {
  fs::create_directories(fs::absolute(path).parent_path());
  if (!(std::ofstream(path, std::ios::binary) << bytes << std::flush))
    throw std::runtime_error("can't write " + path.string());
}

class Workshop {
 public:
  Workshop(const Cast& cast, fs::path out) : _cast(cast), _out(std::move(out)) {}

  bool MakeAll() {
    using Maker = void (Workshop::*)(const std::string&, const Looks&) const;
    std::vector<std::pair<std::string, std::function<void()>>> jobs{
        {"the riders' motions", [&] { MakeRiderMotions(); }},
        {"the explanations", [&] { Write(ExplanationPictures(_cast)); }}};
    auto add = [&](const std::map<std::string, Looks>& lines, Maker make) {
      for (auto& line : lines)
        jobs.emplace_back(line.first, [this, make, &line] { (this->*make)(line.first, line.second); });
    };
    add(_cast.riders, &Workshop::MakeRider);
    add(_cast.beasts, &Workshop::MakeBeast);
    add(_cast.stages, &Workshop::MakeStage);
    add(_cast.weapons, &Workshop::MakeWeapon);
    add(_cast.saddles, &Workshop::MakeSaddle);

    std::atomic<size_t> next = 0, failures = 0;
    auto work = [&] {
      for (size_t i = next++; i < jobs.size(); i = next++) try {
          jobs[i].second();
        } catch (const std::exception& error) {
          std::fprintf(stderr, "%s: %s\n", jobs[i].first.c_str(), error.what());
          ++failures;
        }
    };
    std::vector<std::thread> workers;
    for (int i = 0; i < 4; ++i) workers.emplace_back(work);
    for (std::thread& worker : workers) worker.join();
    return failures == 0;
  }

 private:
  // The model, and the plainest template for it. A template in content/ with the same path replaces it.
  void Write(const std::string& path, const Model& model) const {
    WriteFile(_out / (path + "_mesh.glb"), Glb(model));
    WriteTemplate(path, path);
  }
  void WriteTemplate(const std::string& path, const std::string& model) const {
    WriteFile(_out / (path + ".json"), "{\"model\": \"" + model + "_mesh\"}\n");
  }
  void Write(const Album& album) const {
    for (auto& [path, picture] : album) WriteFile(_out / (path + ".png"), picture.Png());
  }
  void WriteMotions(const std::string& path, Model skeleton, const MotionScript& script) const {
    skeleton.parts.clear();
    skeleton.clips = script.Bake(skeleton);
    WriteFile(_out / (path + ".glb"), Glb(skeleton));
  }

  void MakeRiderMotions() const {
    WriteMotions("Rider/Rider_Common/Motion/pl_motions", RiderSkeleton(), _cast.RiderMotions());
  }
  void MakeRider(const std::string& id, const Looks& looks) const {
    Model rider = Rider(looks);
    Write("Rider/pl_" + id + "/Model/pl_" + id, rider);
    Write(RiderPictures(_cast, id, rider));
  }
  void MakeBeast(const std::string& id, const Looks& looks) const {
    std::string name = "mo_" + id, folder = "Monster/" + name;
    Model tavrin = Beast(looks, Variant::TAVRIN), enemy = Beast(looks, Variant::ENEMY);
    Write(folder + "/Model/" + name + "_D", tavrin);
    Write(folder + "/Model/" + name + "_E", enemy);
    WriteMotions(folder + "/Motion/" + name + "_motions", enemy, _cast.BeastMotions(looks));
    Write(BeastPictures(_cast, id, "", tavrin, enemy));
    std::istringstream dyes(looks.Text("dyed"));
    for (std::string dye; dyes >> dye;) Write(BeastPictures(_cast, id, dye, tavrin, enemy));
  }
  void MakeStage(const std::string& id, const Looks& looks) const {
    auto path = [](const std::string& name) { return "Stage/" + name.substr(0, 10) + "/Res/" + name; };
    if (looks.texts.contains("like"))
      WriteTemplate(path(id), path(looks.Text("like")));
    else
      Write(path(id), Stage(looks));
  }
  // "one001/sld001" is the piece sld001 of the weapon one001.
  void MakeWeapon(const std::string& id, const Looks& looks) const {
    size_t slash = id.find('/');
    Write("Weapon/" + id.substr(0, 3) + "/" + id.substr(0, slash) + "/Model" + id.substr(slash), Weapon(looks));
  }
  void MakeSaddle(const std::string& id, const Looks& looks) const { Write("Saddle/" + id + "/" + id, Saddle(looks)); }

  const Cast& _cast;
  fs::path _out;
};

}  // namespace
}  // namespace figures

int main(int count, char** arguments) try {
  using namespace figures;
  std::vector<std::string> words(arguments + 1, arguments + count);
  bool isSheet = !words.empty() && words[0] == "--sheet";
  if (words.size() < (isSheet ? 3 : 1))
    throw std::runtime_error("make_models OUT, or make_models --sheet PICTURE SUBJECT [WORD...]");
  Cast cast("art/models");
  if (!isSheet) return Workshop(cast, words[0]).MakeAll() ? 0 : 1;
  WriteFile(words[1], Sheet(cast, words[2], {words.begin() + 3, words.end()}).Png());
} catch (const std::exception& error) {
  std::fprintf(stderr, "%s\n", error.what());
  return 1;
}
