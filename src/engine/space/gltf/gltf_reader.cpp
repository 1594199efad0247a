// Reads a glTF file's nodes into a ModelAsset, and its animations into MotionClips.
#include "engine/assets/asset.h"
#include "engine/motion/motion_clip.h"
#include "engine/space/gltf/gltf_meshes.h"
#include "engine/space/model_asset.h"

namespace velden {
namespace {

constexpr std::size_t MostNodes = 10'000;
constexpr int DeepestNode = 100;

// Empty if the node doesn't give them.
std::vector<float> NodeNumbers(const std::vector<double>& from, std::size_t count) {
  RequireOfModel(from.empty() || from.size() == count, "a node's place has the wrong length");
  RequireOfModel(std::ranges::all_of(from, [](double number) { return std::abs(number) < 1e7; }),
                 "a node lies too far");
  return {from.begin(), from.end()};
}

void ReadNodeTransform(const tinygltf::Node& from, ModelAsset::Node& to) {
  if (auto v = NodeNumbers(from.translation, 3); !v.empty()) to.position = MirrorX(Vector3{v[0], v[1], v[2]});
  if (auto v = NodeNumbers(from.rotation, 4); !v.empty()) to.rotation = MirrorX(Quaternion{v[0], v[1], v[2], v[3]});
  if (auto v = NodeNumbers(from.scale, 3); !v.empty()) to.scale = {v[0], v[1], v[2]};
  if (auto v = NodeNumbers(from.matrix, 16); !v.empty()) {
    Matrix matrix = MirroredMatrix(v.data());
    to.position = matrix.position;
    to.rotation = matrix.Rotation();
    to.scale = matrix.Scale();
  }
}

class NodeReader {
 public:
  NodeReader(GltfFile& file, ModelAsset& model) : _file(file), _meshes(file), _model(model) {}

  void Run() {
    RequireOfModel(_file.nodes.size() <= MostNodes, "there are too many nodes");
    for (int root : GltfFile::Item(_file.scenes, std::max(_file.defaultScene, 0)).nodes) Add(root, -1, 0);
    for (auto [index, modelIndex] : _modelIndices) {
      const tinygltf::Node& from = GltfFile::Item(_file.nodes, index);
      if (from.mesh >= 0) AddMesh(from, _model.nodes[static_cast<std::size_t>(modelIndex)]);
    }
  }

 private:
  void Add(int index, int parent, int depth) {
    const tinygltf::Node& from = GltfFile::Item(_file.nodes, index);
    int modelIndex = static_cast<int>(_model.nodes.size());
    RequireOfModel(depth <= DeepestNode && _modelIndices.emplace(index, modelIndex).second, "the nodes are no tree");
    ModelAsset::Node& node = _model.nodes.emplace_back();
    node.name = from.name;
    node.parent = parent;
    node.isActive = !from.extras.Has("active") || from.extras.Get("active").Get<bool>();
    ReadNodeTransform(from, node);
    for (int child : from.children) Add(child, modelIndex, depth + 1);
  }

  void AddMesh(const tinygltf::Node& from, ModelAsset::Node& node) {
    node.mesh = _meshes.MeshOf(from);
    // Counted for each node, because each skins and draws the mesh again.
    _file.CountTowardLimit(node.mesh->points.size() + node.mesh->indices.size());
    node.materials = _meshes.MaterialsOf(from);
    if (from.skin < 0) return;
    const tinygltf::Skin& skin = GltfFile::Item(_file.skins, from.skin);
    _file.CountTowardLimit(skin.joints.size() * 16);
    for (int joint : skin.joints) node.bones.push_back(ModelIndexOf(joint));
    node.rootBone = skin.skeleton >= 0 ? ModelIndexOf(skin.skeleton) : node.bones.front();
  }

  int ModelIndexOf(int index) const {
    RequireOfModel(_modelIndices.contains(index), "a bone is not in the scene");
    return _modelIndices.at(index);
  }

  GltfFile& _file;
  GltfMeshes _meshes;
  ModelAsset& _model;
  std::map<int, int> _modelIndices;  // maps a node's index in the file to its index in the model
};

BoneValue MirroredBoneValue(BoneProperty property, const float* v) {
  if (property != BoneProperty::ROTATION) return {property == BoneProperty::POSITION ? -v[0] : v[0], v[1], v[2], 0};
  Quaternion rotation = MirrorX(Quaternion{v[0], v[1], v[2], v[3]});
  return {rotation.x, rotation.y, rotation.z, rotation.w};
}

MotionChannel ReadChannel(GltfFile& file, const tinygltf::AnimationChannel& from,
                          const tinygltf::AnimationSampler& sampler) {
  MotionChannel channel;
  channel.bone = GltfFile::Item(file.nodes, from.target_node).name;
  file.CountTowardLimit(channel.bone.view().size());
  channel.property = from.target_path == "rotation" ? BoneProperty::ROTATION
                     : from.target_path == "scale"  ? BoneProperty::SCALE
                                                    : BoneProperty::POSITION;
  channel.isStep = sampler.interpolation == "STEP";
  channel.times = file.Read(sampler.input, 1).numbers;
  RequireOfModel(channel.times.front() >= 0 && std::ranges::is_sorted(channel.times), "a clip's times do not go up");

  // A spline has three values for each key. Its tangents are ignored.
  std::size_t perKey = sampler.interpolation == "CUBICSPLINE" ? 3 : 1;
  GltfFile::Rows values = file.Read(sampler.output, channel.property == BoneProperty::ROTATION ? 4 : 3);
  RequireOfModel(values.count == channel.times.size() * perKey, "a clip's times and values differ in number");
  for (std::size_t key = 0; key < channel.times.size(); ++key)
    channel.values.push_back(MirroredBoneValue(channel.property, values[key * perKey + perKey / 2]));
  return channel;
}

}  // namespace

void ReadAsset(const AssetSource& from, Ref<const ModelAsset>& to) {
  if (from.kind != "glb") return;
  GltfFile file(from.bytes);
  auto model = New<ModelAsset>(from.name);
  NodeReader(file, *model).Run();
  to = model;
}

void ReadAsset(const AssetSource& from, Ref<const MotionClips>& to) {
  if (from.kind != "glb") return;
  GltfFile file(from.bytes);
  auto clips = New<MotionClips>();
  for (const tinygltf::Animation& animation : file.animations) {
    MotionClip& clip = clips->clips.emplace_back();
    clip.name = animation.name;
    for (const tinygltf::AnimationChannel& channel : animation.channels) {
      if (channel.target_path == "weights") continue;  // meshes have no morph targets here
      clip.channels.push_back(ReadChannel(file, channel, GltfFile::Item(animation.samplers, channel.sampler)));
      clip.length = std::max(clip.length, clip.channels.back().times.back());
    }
  }
  to = clips;
}

}  // namespace velden
