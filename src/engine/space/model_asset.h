// A model as a binary glTF file holds it: nodes with meshes, materials and skins. NAME.glb loads as a ModelAsset, as a
// template that shows it, and as MotionClips.
//
// A material says in its "extras" what a template's does (material.h); without them it is toon, or unlit where the file
// says so. A node with the extras {"active": false} begins switched off.
#pragma once
#include <vector>

#include "engine/values/callback.h"
#include "engine/values/json.h"
#include "engine/values/string.h"
#include "engine/values/vectors.h"

namespace velden {

class GameObject;
class Material;
struct AssetSource;
struct Mesh;
struct MotionClips;
struct TemplateFile;

struct ModelAsset {
  struct Node {
    String name;
    int parent = -1;  // comes before its children; -1: the model's root
    Vector3 position, scale{1, 1, 1};
    Quaternion rotation;
    bool isActive = true;
    Ref<const Mesh> mesh;
    std::vector<Ref<Material>> materials;
    std::vector<int> bones;  // nodes; none where the mesh is not skinned
    int rootBone = -1;
  };
  String name;
  std::vector<Node> nodes;

  void Instantiate(GameObject& root) const;  // its nodes become objects below the root, on the root's layer

  // Where templates get the models that were not read with them. Until it is set they are read from content/.
  static Func<Ref<const ModelAsset>, const String&>& Loader();
  static Func<Ref<const MotionClips>, const String&>& ClipsLoader();  // the same, for MotionClip::Load
};
// Throws where any index, length or number in the file is wrong. Opens no other file.
void ReadAsset(const AssetSource& from, Ref<const ModelAsset>& to);

// For templates.
void AddModel(const String& path, const TemplateFile& file, GameObject& object);  // a magenta box where it is missing
void AddPlaceholderBox(GameObject& object);
bool ReadLayer(const Json& from, GameObject& object);  // also of all below it
TemplateFile TemplateOfModel(const AssetSource& model);
void ReadModelsBeside(const AssetSource& source, TemplateFile& file);  // those that it names and that lie in its bundle

}  // namespace velden
