// Contact sheets, on which the artist judges figures and motions.
#include <algorithm>

#include "cast.h"

namespace figures {
namespace {

Picture Tiled(const std::vector<Picture>& tiles, int columns) {
  if (tiles.empty()) throw std::runtime_error("nothing of that name to draw");
  ivec2 size(tiles[0].width, tiles[0].height);
  Picture sheet(size.x * columns, size.y * ((tiles.size() + columns - 1) / columns), {.8, .86, .9, 1});
  for (int i = 0; i < int(tiles.size()); ++i) sheet.Lay(tiles[i], size * ivec2(i % columns, i / columns));
  return sheet;
}

Picture Figures(const Cast& cast, bool areRiders) {
  std::vector<Picture> tiles;
  for (auto& [id, looks] : areRiders ? cast.riders : cast.beasts) {
    Model model = areRiders ? Rider(looks) : Beast(looks, id < "0100" ? Variant::TAVRIN : Variant::ENEMY);
    Studio studio(Studio::Detail::FINE);
    if (areRiders)
      AddArmedRider(studio, model, cast.WeaponsOf(looks), Posed(model, cast.RiderMotions().PoseOf(looks.Text("pose"))));
    else
      studio.Add(model, Posed(model, cast.BeastMotions(looks).PoseOf("portrait")));

    for (float from : {areRiders ? 2 : -30, 140})
      tiles.push_back(studio.Draw(studio.Fitting({from, 8}), ivec2(areRiders ? 480 : 380)));
  }
  return Tiled(tiles, 4);
}

Picture Stages(const Cast& cast) {
  std::vector<Picture> tiles;
  for (auto& [id, looks] : cast.stages) {
    Studio studio;
    studio.Add(Stage(looks));
    auto& [riderId, rider] = *std::next(cast.riders.begin(), tiles.size() % cast.riders.size());
    const Looks& mount = cast.beasts.at(rider.Text("mount"));
    Model tavrin = Beast(mount, Variant::TAVRIN), model = Rider(rider);
    mat4 seat = AddSaddledTavrin(studio, cast, tavrin, Posed(tavrin, cast.BeastMotions(mount).PoseOf("stand")),
                                 rotate(mat4(1), .9f, Up));
    AddArmedRider(studio, model, cast.WeaponsOf(rider), Posed(model, cast.RiderMotions().PoseOf("seated")), seat);
    tiles.push_back(studio.Draw({Up * 1.7f, 6, {0, 7}, 1.2f}, {480, 700}));
  }
  return Tiled(tiles, 4);
}

Picture Strips(const Cast& cast, const std::string& id, const std::vector<std::string>& words) {
  constexpr int Frames = 12;
  bool isRider = cast.riders.contains(id);
  const Looks& looks = isRider ? cast.riders.at(id) : cast.beasts.at(id);
  Model model = isRider ? Rider(looks) : Beast(looks, Variant::TAVRIN);
  Model floor{.parts = {{"floor", "baked", Box({0, -.02, .3}, vec3(1.5, .02, 2.4) * model.size, vec3(.66, .76, .7))}}};
  std::vector<Picture> tiles;
  for (const Clip& clip : (isRider ? cast.RiderMotions() : cast.BeastMotions(looks)).Bake(model)) {
    if (std::ranges::none_of(words, [&](auto& word) { return clip.name.find(word) != word.npos; })) continue;
    std::printf("%s\n", clip.name.c_str());
    // Clips for a kind of weapon are shown with that weapon; those for home and talks, without any.
    std::vector<Model> weapons;
    if (isRider && !clip.name.starts_with("home") && !clip.name.starts_with("talk")) weapons = cast.WeaponsOf(looks);
    for (auto& [otherId, other] : cast.riders)
      if (isRider && clip.name.ends_with("_" + other.Text("weapons").substr(0, 3))) weapons = cast.WeaponsOf(other);
    for (int i = 0; i < Frames; ++i) {
      Studio studio;
      studio.Add(floor);
      AddArmedRider(studio, model, weapons, clip.frames[(clip.frames.size() - 1) * (i + 1) / Frames]);
      Studio::View view{vec3(0, 1.1, .15) * model.size,
                        (isRider ? 2.6f : 3.4f) * model.size,
                        {weapons.empty() && isRider ? -15 : -40, 8}};
      tiles.push_back(studio.Draw(view, {166, 190}));
    }
  }
  return Tiled(tiles, Frames);
}

}  // namespace

Picture Runners(const Cast& cast) {
  std::vector<Picture> tiles;
  for (auto& [id, looks] : cast.beasts) {
    auto& [riderId, rider] = *std::next(cast.riders.begin(), tiles.size() % cast.riders.size());
    Picture beast = RunningPicture(cast, looks, Beast(looks, Variant::TAVRIN)),
            seated = RidingPicture(cast, Rider(rider));
    int size = beast.height / 2;
    Picture strip(beast.width, size);
    for (int i = 0; i < beast.width / size; ++i) {
      Picture tile(size, size);
      tile.Lay(beast, {-size * i, 0});
      tile.Lay(seated, {i == 2 ? -size : 0, 0});
      tile.Lay(beast, {-size * i, -size});
      strip.Lay(tile, {size * i, 0});
    }
    tiles.push_back(strip);
  }
  return Tiled(tiles, 2);
}

Picture Sheet(const Cast& cast, const std::string& subject, const std::vector<std::string>& words) {
  if (subject == "runners") return Runners(cast);
  if (subject == "explanations") {
    std::vector<Picture> pages;
    for (auto& [path, picture] : ExplanationPictures(cast)) pages.push_back(picture);
    return Tiled(pages, 2);
  }
  if (subject == "riders" || subject == "beasts") return Figures(cast, subject == "riders");
  return subject == "stages" ? Stages(cast) : Strips(cast, subject, words);
}

}  // namespace figures
