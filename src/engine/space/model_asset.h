// A model from a binary glTF file: nodes with meshes, materials and skins. NAME.glb can be loaded as a ModelAsset, as a
// template that shows it, and as MotionClips.
//
// A material's "extras" hold the same as a material in a template (material.h). Without them it is toon, or unlit if
// the file says so. A node with the extras {"active": false} starts switched off.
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
    int parent = -1;  // its index, lower than this node's; -1: the model's root
    Vector3 position, scale{1, 1, 1};
    Quaternion rotation;
    bool isActive = true;
    Ref<const Mesh> mesh;
    std::vector<Ref<Material>> materials;
    std::vector<int> bones;  // indices of nodes; empty if the mesh isn't skinned
    int rootBone = -1;
  };
  String name;
  std::vector<Node> nodes;

  void Instantiate(GameObject& root) const;  // its nodes become objects below `root`, on the same layer

  // Loads the models that weren't read together with their template. By default it reads them from content/.
  static Func<Ref<const ModelAsset>, const String&>& Loader();
  static Func<Ref<const MotionClips>, const String&>& ClipsLoader();  // the same, for MotionClip::Load
};
// Throws if any index, length or number in the file is wrong. Opens no other file.
void ReadAsset(const AssetSource& from, Ref<const ModelAsset>& to);

// For templates.
void AddModel(const String& path, const TemplateFile& file, GameObject& object);  // a magenta box if it is missing
void AddPlaceholderBox(GameObject& object);
bool ReadLayer(const Json& from, GameObject& object);  // sets the layer of the object and all below it
TemplateFile TemplateOfModel(const AssetSource& model);
void ReadModelsBeside(const AssetSource& source, TemplateFile& file);  // those it names that are in the same bundle

}  // namespace velden
