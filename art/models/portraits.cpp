// Thumbnails, portraits, eggs and gems, drawn from the models.
#include "cast.h"

namespace figures {
namespace {

constexpr int IconSize = 192, FaceSize = 384, FullSize = 1024;

// A figure in front of rays in its color.
Picture OnBackdrop(const Picture& figure, vec3 aura) {
  Picture picture(figure.width, figure.height);
  picture.Cover([&](vec2 p) {
    float ray = smoothstep(-.1f, .1f, sin(atan(p.y + .3f, p.x) * 11));
    return vec4(mix(aura, White, clamp(1.f - length(p + vec2(0, .2f)) * .55f + ray * .1f, 0.f, 1.f)), 1);
  });
  picture.Lay(figure);
  return picture;
}

Picture IconOf(const Model& model, vec2 from) {
  Studio studio;
  studio.Add(model);
  return studio.Draw(studio.Fitting(from), ivec2(IconSize));
}

// A head from `view`, or from farther away if its hat or horns would be cut off. The chin stays where it is.
Picture Portrait(const Studio& studio, Studio::View view) {
  constexpr float Step = .07f;
  while (true) {
    Picture picture = studio.Draw(view, ivec2(FaceSize));
    auto top = picture.pixels.begin();
    if (std::all_of(top, top + picture.width, [](vec4 pixel) { return pixel.a < .1f; })) return picture;
    view.aim += Up * view.height * Step / 2.f;
    view.height *= 1 + Step;
  }
}

// An item that belongs to one figure: a cut stone of some shape, with the figure's face in a medallion.
Picture StoneWithFace(const std::vector<vec2>& outline, vec3 color, const Picture& face, vec3 aura) {
  Mesh stone = Plate{{}, Across, Up, outline, .05f}.Meshed(Gold);
  Mesh facets;
  for (float reach : {.88f, .5f, 0.f})
    for (size_t i = 0; i <= outline.size(); ++i)
      facets.vertices.push_back({.at = vec3(outline[i % outline.size()] * reach, .36f - reach * reach * .39f)});
  facets.JoinRows(outline.size() + 1, 3);
  facets = facets.Faceted().Changed([&](Vertex& v) {
    float light = dot(v.normal, {-.7f, .8f, .15f}) + v.at.y * .2f;
    v.color = light > 0 ? mix(color, White, min(light, .8f)) : mix(color, Darker(color), min(-light * 2, 1.f));
  });
  Picture picture = IconOf({.parts = {{"rim", "body", stone}, {"facets", "baked", facets}}}, {0, 0});
  Picture medallion = OnBackdrop(face.Halved(), aura);
  medallion.Cover([](vec2 p) { return vec4(mix(Gold, Cream, p.y * .5f + .4f), smoothstep(.83f, .86f, length(p))); });
  medallion.Cover([](vec2 p) { return vec4(Darker(Leather), smoothstep(.93f, .96f, length(p))); });
  for (int y = 0; y < medallion.height; ++y)
    for (int x = 0; x < medallion.width; ++x)
      medallion.At(x, y) *=
          clamp(medallion.width / 2.f - distance(vec2(x, y) + .5f, vec2(medallion.width / 2.f)), 0.f, 1.f);
  picture.Lay(medallion, ivec2(IconSize - medallion.width, 0));  // a thumbnail shows its amount below
  return picture;
}

const std::vector<vec2> Petal{{0, .62}, {-.16, .85}, {-.46, .55}, {-.55, .05}, {-.35, -.5},
                              {0, -.9}, {.35, -.5},  {.55, .05},  {.46, .55},  {.16, .85}};
const std::vector<vec2> Heart{{0, .42}, {-.22, .7}, {-.55, .74}, {-.82, .48}, {-.8, .05},
                              {0, -.8}, {.8, .05},  {.82, .48},  {.55, .74},  {.22, .7}};

void AddGems(Album& album, const std::string& folder, const std::string& name, const Picture& face, vec3 aura) {
  album.emplace(folder + "item_gem_" + name, StoneWithFace(StarOutline(3, .85, .85), aura, face, aura));
  album.emplace(folder + "item_truegem_" + name, StoneWithFace(StarOutline(8, .9, .7), Hex(0xF0902C), face, aura));
}

// The head of a beast, whatever its size, with `room` times its own height around it.
Studio::View HeadView(const Model& beast, const std::vector<mat4>& bones, float room) {
  const Mesh& eyes = std::ranges::find(beast.parts, "lidoff", &Part::object)->mesh;
  vec3 middle{};
  for (const Vertex& v : eyes.vertices)
    middle += vec3(bones[v.bones[0]] * vec4(v.at - beast.bones[v.bones[0]].at, 1)) / float(eyes.vertices.size());
  return {middle + vec3(0, .06f, -.12f) * beast.size, room * beast.size, {-22, 6}};
}

}  // namespace

void Dye(Model& beast, const Looks& own, const Looks& dye) {
  vec3 coat = dye["coat"] / own["coat"], accent = dye["accent"] / own["accent"];
  for (Part& part : beast.parts)
    for (Vertex& v : part.mesh.vertices)
      v.color = min(v.color * mix(vec3(1), coat, v.mask.x) * mix(vec3(1), accent, v.mask.y), vec3(1));
}

Album RiderPictures(const Cast& cast, const std::string& id, const Model& rider) {
  const Looks& looks = cast.riders.at(id);
  MotionScript motions = cast.RiderMotions();
  std::string name = "pl_" + id, folder = "Rider/" + name + "/Atlas/";
  vec3 aura = looks["aura"];
  Studio bust(Studio::Detail::FINE), full(Studio::Detail::FINE);
  vec3 neck = bust.Add(
      rider,
      Posed(rider, motions.PoseOf(looks.Number("stern", 0) > 0 ? "bust_stern" : "bust")))[rider.Find("_j004")][3];
  AddArmedRider(full, rider, cast.WeaponsOf(looks), Posed(rider, motions.PoseOf(looks.Text("pose"))));

  Picture face = bust.Draw({neck + Up * .25f, .86f, {-14, 2}}, ivec2(IconSize));

  Album album;
  album.emplace(folder + "mini_n_" + name, OnBackdrop(face, aura));
  album.emplace(folder + "icon_" + name, Portrait(bust, {neck + Up * .27f, 1.05f, {-14, 2}}));
  album.emplace("Rider/" + name + "/Full2D/Atlas/full_" + name, full.Draw(full.Fitting({2, 4}), ivec2(FullSize)));
  album.emplace("Rider/" + name + "/Run/Atlas/run_" + name, RidingPicture(cast, rider));
  // The rider welcomes somebody, such as customers, and so has no weapons.
  if (std::string greeting = looks.Text("welcomes"); !greeting.empty()) {
    Studio unarmed(Studio::Detail::FINE);
    unarmed.Add(rider, Posed(rider, motions.PoseOf("welcome")));
    album.emplace(greeting, unarmed.Draw(unarmed.Fitting({2, 4}), ivec2(FullSize)));
  }
  AddGems(album, folder, name, face, aura);
  album.emplace(folder + "item_hiddengem_" + name, StoneWithFace(StarOutline(4, .95, .62), Hex(0x9A62D8), face, aura));
  album.emplace(folder + "item_phantomgem_" + name, StoneWithFace(StarOutline(5, .95, .55), Hex(0x6CD8E0), face, aura));
  album.emplace(folder + "item_potential_" + name, StoneWithFace(Petal, Hex(0x58C8A0), face, aura));
  album.emplace(folder + "item_gift_" + name, StoneWithFace(Heart, Hex(0xF06C98), face, aura));
  return album;
}

Album BeastPictures(const Cast& cast, const std::string& id, const std::string& dye, Model tavrin, Model enemy) {
  Looks looks = cast.beasts.at(id);
  if (!dye.empty()) {
    const Looks& colors = cast.dyes.at(dye);
    Dye(tavrin, looks, colors);
    Dye(enemy, looks, colors);
    looks.texts["coat"] = looks.texts["aura"] = colors.Text("coat");
    looks.texts["accent"] = colors.Text("accent");
  }
  MotionScript motions = cast.BeastMotions(looks);
  std::string kind = "mo_" + id, ending = dye.empty() ? "" : "_" + dye, name = kind + ending;
  std::string base = "Monster/" + kind + "/" + (dye.empty() ? "" : dye + "/"), atlas = "Atlas" + ending + "/";
  std::string folder = base + atlas;
  vec3 aura = looks["aura"];
  Studio tame(Studio::Detail::FINE), wild(Studio::Detail::FINE), saddled;
  BonePlacements pose = Posed(tavrin, motions.PoseOf("portrait"));
  auto bones = tame.Add(tavrin, pose), wildBones = wild.Add(enemy, Posed(enemy, motions.PoseOf("threat")));
  AddSaddledTavrin(saddled, cast, tavrin, pose);

  Picture face = tame.Draw(HeadView(tavrin, bones, 1.2f), ivec2(IconSize));
  Studio::View ridden = saddled.Fitting({-50, 14});

  Album album;
  album.emplace(folder + "mini_n_" + name, OnBackdrop(face, aura));
  album.emplace(folder + "mini_r_" + name, OnBackdrop(saddled.Draw(ridden, ivec2(IconSize)), aura));
  album.emplace(folder + "egg_" + name, IconOf(Egg(looks), {0, 8}));
  album.emplace(base + "Face/" + atlas + "icon_" + kind + "_D" + ending, Portrait(tame, HeadView(tavrin, bones, 1.6f)));
  album.emplace(base + "FaceEnemy/" + atlas + "icon_" + kind + "_E", Portrait(wild, HeadView(enemy, wildBones, 1.5f)));
  album.emplace(base + "Full2D/" + atlas + "full_" + kind + "_D" + ending,
                tame.Draw(tame.Fitting({-36, 8}), ivec2(FullSize)));
  album.emplace(base + "Run/" + atlas + "run_" + name, RunningPicture(cast, looks, tavrin));
  AddGems(album, folder, name, face, aura);
  return album;
}

}  // namespace figures
