// Riders and beasts on the run, seen from their right. All are drawn to the same scale around the saddle, so that any
// rider fits on any beast: its body is behind him, its head in front of him.
#include "cast.h"

namespace figures {
namespace {

constexpr int Size = 320, Strides = 4;

// `size` is the height of the saddle relative to a common beast's. So the ground is at the same place in all pictures.
Studio::View AroundSeat(vec3 seat, float size = 1) {
  return {seat + vec3(0, .16f, .06f) * size, 3.05f * size, {-62, 7}};
}

// Which bones move with `root`, itself included.
std::vector<bool> BonesMovedBy(const Model& model, const char* root) {
  std::vector<bool> belongs(model.bones.size());
  for (int i = 0; i < int(belongs.size()); ++i) {
    int parent = model.bones[i].parent;
    belongs[i] = i == model.Find(root) || (parent >= 0 && belongs[parent]);
  }
  return belongs;
}

// The triangles that move with those bones, or all others.
Mesh Cut(const Mesh& mesh, const std::vector<bool>& bones, bool keepsThem) {
  Mesh cut{mesh.vertices, {}};
  auto belongs = [&](unsigned index) {
    const Vertex& v = mesh.vertices[index];
    float weight = 0;
    for (int k = 0; k < 4; ++k) weight += bones[v.bones[k]] ? v.weights[k] : 0;
    return weight > .5f;
  };
  for (size_t i = 0; i < mesh.indices.size(); i += 3)
    if (belongs(mesh.indices[i]) == keepsThem)
      cut.indices.insert(cut.indices.end(), &mesh.indices[i], &mesh.indices[i] + 3);
  return cut;
}

// The beast's head; the rest of it only hides what is behind.
Model HeadOf(const Model& beast) {
  std::vector<bool> head = BonesMovedBy(beast, "_j004");
  Model shown = beast;
  shown.parts.clear();
  for (const Part& part : beast.parts) {
    shown.parts.push_back({part.object, part.material, Cut(part.mesh, head, /*keepsThem=*/true), part.picture});
    if (!part.picture) shown.parts.push_back({part.object, "unseen", Cut(part.mesh, head, /*keepsThem=*/false)});
  }
  return shown;
}

}  // namespace

// Seated, and cheering.
Picture RidingPicture(const Cast& cast, Model rider) {
  std::vector<bool> farLeg = BonesMovedBy(rider, "_j014");
  for (Part& part : rider.parts) part.mesh = Cut(part.mesh, farLeg, /*keepsThem=*/false);
  Picture sheet(Size * 2, Size);
  MotionScript motions = cast.RiderMotions();
  for (int i = 0; i < 2; ++i) {
    Studio studio(Studio::Detail::FINE);
    studio.Add(rider, Posed(rider, motions.PoseOf(i ? "seated_cheer" : "seated")));
    sheet.Lay(studio.Draw(AroundSeat(vec3(0)), ivec2(Size)), {Size * i, 0});
  }
  return sheet;
}

// The whole beast in the upper row, only its head in the lower one: first standing, then in steps of its run.
Picture RunningPicture(const Cast& cast, const Looks& looks, const Model& beast) {
  Picture sheet(Size * (1 + Strides), Size * 2);
  MotionScript motions = cast.BeastMotions(looks);
  Motion run = motions.MotionOf("run");
  BonePlacements standing = Posed(beast, motions.PoseOf("stand"));
  float size = beast.Matrices(standing)[beast.Find("_j250")][3].y / .9f;
  if (looks.Text("plan") == "serpent") size *= 1.3f;  // it swims above the ground, and is long
  Model head = HeadOf(beast);
  for (int i = 0; i <= Strides; ++i) {
    float now = run.seconds * (i - 1) / Strides;
    BonePlacements placements =
        i ? PlaceBones(beast, [&](float ago) { return run.At(mod(now - ago, run.seconds)); }) : standing;
    Studio whole(Studio::Detail::FINE), front(Studio::Detail::FINE);
    Studio::View view = AroundSeat(vec3(AddSaddledTavrin(whole, cast, beast, placements)[3]), size);
    front.Add(head, placements);
    sheet.Lay(whole.Draw(view, ivec2(Size)), {Size * i, 0});
    sheet.Lay(front.Draw(view, ivec2(Size)), {Size * i, Size});
  }
  return sheet;
}

}  // namespace figures
