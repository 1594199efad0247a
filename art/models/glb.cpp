// Writes a model as binary glTF 2.0.
#include <meshoptimizer.h>

#include <algorithm>
#include <glm/gtc/color_space.hpp>
#include <nlohmann/json.hpp>

#include "model.h"

namespace figures {
namespace {

using Json = nlohmann::json;

Json Numbers(vec3 v) { return {v.x, v.y, v.z}; }

// The mesh without empty triangles, and with each vertex once.
Mesh Welded(const Part& part) {
  Mesh from = part.mesh, mesh;
  if (!part.IsToonShaded() && !part.picture) from = from.Changed([](Vertex& v) { v.normal = {}; });
  std::vector<unsigned> indices, remap(from.vertices.size());
  for (size_t i = 0; i < from.indices.size(); i += 3) {
    auto at = [&](int corner) { return from.vertices[from.indices[i + corner]].at; };
    if (length(cross(at(1) - at(0), at(2) - at(0))) > 1e-8f)
      indices.insert(indices.end(), &from.indices[i], &from.indices[i] + 3);
  }
  mesh.vertices.resize(meshopt_generateVertexRemap(remap.data(), indices.data(), indices.size(), from.vertices.data(),
                                                   remap.size(), sizeof(Vertex)));
  meshopt_remapVertexBuffer(mesh.vertices.data(), from.vertices.data(), remap.size(), sizeof(Vertex), remap.data());
  for (unsigned index : indices) mesh.indices.push_back(remap[index]);
  if (mesh.vertices.size() >= 0xFFFF) throw std::runtime_error(part.object + " has too many vertices");
  return mesh;
}

// The game's shader for a part, and its values.
Json Shading(const Part& part) {
  if (part.picture) return {{"shader", "velden/NewToonShaderDecal"}};
  if (part.material == "baked") return {{"shader", "velden/Unlit"}};
  if (part.material == "sky") return {{"shader", "velden/Unlit"}, {"values", {{"_Fog", 0}}}};
  return {{"shader", "velden/NewToonShader"},
          {"values", {{"_1st_ShadeColor_Step", part.material == "head" ? .2 : .5}}}};
}

class GlbWriter {
 public:
  explicit GlbWriter(const Model& model) : _model(model) {
    _json = {{"asset", {{"version", "2.0"}}}, {"scene", 0}};
    if (!model.bones.empty()) AddSkeleton();
    for (const Part& part : model.parts) AddPart(part);
    for (const Clip& clip : model.clips) AddClip(clip);
    Add("buffers", {{"byteLength", _bytes.size()}});
  }

  std::string Bytes() const {
    std::string text = _json.dump();
    text.resize((text.size() + 3) & ~3, ' ');
    auto word = [](std::uint32_t value) { return std::string(reinterpret_cast<char*>(&value), 4); };
    return "glTF" + word(2) + word(28 + text.size() + _bytes.size()) + word(text.size()) + "JSON" + text +
           word(_bytes.size()) + std::string("BIN", 4) + _bytes;
  }

 private:
  enum Component { BYTE = 5121, SHORT = 5123, FLOAT = 5126 };
  enum Target { NO_TARGET = 0, VERTICES = 34962, INDICES = 34963 };

  int Add(const char* list, Json value) {
    _json[list].push_back(std::move(value));
    return _json[list].size() - 1;
  }

  int AddBufferView(const std::string& bytes, Target target = NO_TARGET) {
    Json view{{"buffer", 0}, {"byteOffset", _bytes.size()}, {"byteLength", bytes.size()}};
    if (target) view["target"] = target;
    _bytes.append(bytes).resize((_bytes.size() + 3) & ~3);
    return Add("bufferViews", view);
  }

  // An accessor for what `get` takes from each row. Equal columns are written only once.
  int AddColumn(const auto& rows, auto get, const char* type, Component component, Target target = NO_TARGET,
                Json accessor = Json::object()) {
    std::string bytes;
    for (auto& row : rows) {
      auto value = std::invoke(get, row);
      bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
    }
    accessor.update({{"count", rows.size()}, {"type", type}, {"componentType", component}});
    auto [found, isNew] = _columns.try_emplace(accessor.dump() + bytes);
    if (isNew) {
      accessor["bufferView"] = AddBufferView(bytes, target);
      found->second = Add("accessors", accessor);
    }
    return found->second;
  }

  // The bones are the first nodes, so that a bone's index is its node's.
  void AddSkeleton() {
    BonePlacements rest = _model.Rest();
    for (size_t i = 0; i < rest.size(); ++i) {
      Json node{{"name", _model.bones[i].name}, {"translation", Numbers(rest[i].at)}};
      if (rest[i].scale != vec3(1)) node["scale"] = Numbers(rest[i].scale);
      Add("nodes", node);
    }
    int root = Add("nodes", {{"name", "null"}});
    _json["scenes"][0]["nodes"].push_back(root);
    Json joints;
    for (size_t i = 0; i < rest.size(); ++i) {
      _json["nodes"][_model.bones[i].parent < 0 ? root : _model.bones[i].parent]["children"].push_back(i);
      joints.push_back(i);
    }
    if (_model.parts.empty()) return;
    auto toBone = [](const Bone& bone) { return translate(mat4(1), -bone.at); };
    Add("skins", {{"joints", joints}, {"inverseBindMatrices", AddColumn(_model.bones, toBone, "MAT4", FLOAT)}});
  }

  int AddMaterial(const Part& part) {
    auto [found, isNew] = _materials.try_emplace(part.material);
    if (!isNew) return found->second;
    Json material{{"name", part.material}, {"pbrMetallicRoughness", {{"metallicFactor", 0}}}};
    material["extras"] = Shading(part);
    if (part.picture) {
      int image = Add("images", {{"mimeType", "image/png"}, {"bufferView", AddBufferView(part.picture->Png())}});
      material["pbrMetallicRoughness"]["baseColorTexture"]["index"] = Add("textures", {{"source", image}});
      material["alphaMode"] = "BLEND";
    }
    return found->second = Add("materials", material);
  }

  Json Attributes(const Part& part, const std::vector<Vertex>& vertices) {
    vec3 low(1e9), high(-1e9);
    for (const Vertex& vertex : vertices) {
      low = min(low, vertex.at);
      high = max(high, vertex.at);
    }
    Json bounds{{"min", Numbers(low)}, {"max", Numbers(high)}};
    auto linear = [](const Vertex& vertex) {
      return u16vec4(vec4(convertSRGBToLinear(clamp(vertex.color, 0.f, 1.f)), 1) * 65535.f + .5f);
    };
    Json normalized{{"normalized", true}};
    auto mask = [](const Vertex& vertex) { return u8vec4(vec4(vertex.mask, 0, 1) * 255.f + .5f); };
    Json columns{{"POSITION", AddColumn(vertices, &Vertex::at, "VEC3", FLOAT, VERTICES, bounds)},
                 {"COLOR_0", AddColumn(vertices, linear, "VEC4", SHORT, VERTICES, normalized)}};
    if (part.IsToonShaded() || part.picture)
      columns["NORMAL"] = AddColumn(vertices, &Vertex::normal, "VEC3", FLOAT, VERTICES);
    if (std::ranges::any_of(vertices, [](const Vertex& vertex) { return vertex.mask != vec2(0); }))
      columns["COLOR_1"] = AddColumn(vertices, mask, "VEC4", BYTE, VERTICES, normalized);
    if (part.picture) columns["TEXCOORD_0"] = AddColumn(vertices, &Vertex::uv, "VEC2", FLOAT, VERTICES);
    if (_model.bones.empty()) return columns;
    columns["JOINTS_0"] = AddColumn(vertices, &Vertex::bones, "VEC4", BYTE, VERTICES);
    columns["WEIGHTS_0"] = AddColumn(vertices, &Vertex::weights, "VEC4", FLOAT, VERTICES);
    return columns;
  }

  void AddPart(const Part& part) {
    auto [mesh, isNew] = _meshes.try_emplace(part.object);
    if (isNew) {
      mesh->second = Add("meshes", {{"name", part.object}});
      Json node{{"name", part.object}, {"mesh", mesh->second}};
      if (!_model.bones.empty()) node["skin"] = 0;
      int index = Add("nodes", node);
      _json["scenes"][0]["nodes"].push_back(index);
    }
    Mesh welded = Welded(part);
    auto narrow = [](unsigned index) { return std::uint16_t(index); };
    Json primitive{{"attributes", Attributes(part, welded.vertices)},
                   {"indices", AddColumn(welded.indices, narrow, "SCALAR", SHORT, INDICES)},
                   {"material", AddMaterial(part)}};
    _json["meshes"][mesh->second]["primitives"].push_back(primitive);
  }

  // Keys one property of a bone, leaving out the frames that equal both of their neighbors.
  void AddChannel(Json& animation, const Clip& clip, int bone, const char* path, const char* type, auto get) {
    size_t last = clip.frames.size() - 1;
    auto value = [&](size_t frame) { return std::invoke(get, clip.frames[frame][bone]); };
    auto time = [&](size_t frame) { return frame == last ? clip.seconds : clip.seconds * frame / last; };
    std::vector<size_t> keys;
    for (size_t i = 0; i <= last; ++i)
      if (i == 0 || i == last || value(i) != value(i - 1) || value(i) != value(i + 1)) keys.push_back(i);
    Json sampler{{"input", AddColumn(keys, time, "SCALAR", FLOAT, NO_TARGET, {{"min", {0}}, {"max", {clip.seconds}}})},
                 {"output", AddColumn(keys, value, type, FLOAT)}};
    if (_model.bones[bone].name == "_j200") sampler["interpolation"] = "STEP";
    animation["channels"].push_back(
        {{"sampler", animation["samplers"].size()}, {"target", {{"node", bone}, {"path", path}}}});
    animation["samplers"].push_back(sampler);
  }

  // Every clip keys the same properties, so that none inherits from the clip before.
  void AddClip(const Clip& clip) {
    Json animation{{"name", clip.name}};
    BonePlacements rest = _model.Rest();
    for (size_t bone = 0; bone < rest.size(); ++bone) {
      auto changes = [&](auto Placement::* property) {
        return std::ranges::any_of(_model.clips, [&](const Clip& any) {
          return std::ranges::any_of(any.frames, [&](auto& at) { return at[bone].*property != rest[bone].*property; });
        });
      };
      auto turn = [](const Placement& place) { return vec4(place.turn.x, place.turn.y, place.turn.z, place.turn.w); };
      if (changes(&Placement::at)) AddChannel(animation, clip, bone, "translation", "VEC3", &Placement::at);
      if (changes(&Placement::turn)) AddChannel(animation, clip, bone, "rotation", "VEC4", turn);
      if (changes(&Placement::scale)) AddChannel(animation, clip, bone, "scale", "VEC3", &Placement::scale);
    }
    Add("animations", animation);
  }

  const Model& _model;
  Json _json;
  std::string _bytes;
  std::map<std::string, int> _meshes, _materials, _columns;
};

}  // namespace

std::string Glb(const Model& model) { return GlbWriter(model).Bytes(); }

}  // namespace figures
