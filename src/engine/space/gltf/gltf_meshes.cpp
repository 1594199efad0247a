#include "engine/space/gltf/gltf_meshes.h"

#include <numeric>

#include "engine/draw/picture.h"

namespace velden {
namespace {

constexpr std::size_t MostBones = 1024;

float ToSrgb(double linear) {
  auto value = static_cast<float>(std::clamp(linear, 0.0, 1.0));
  return value <= 0.0031308f ? value * 12.92f : 1.055f * std::pow(value, 1 / 2.4f) - 0.055f;
}

std::uint32_t CheckedBelow(float number, std::size_t count, const char* otherwise) {
  RequireOfModel(number >= 0 && static_cast<std::size_t>(number) < count, otherwise);
  return static_cast<std::uint32_t>(number);
}

BoneWeights WeightsOf(const float* joints, const float* weights, std::size_t boneCount) {
  std::array<std::size_t, 4> order{0, 1, 2, 3};
  std::ranges::sort(order, [&](std::size_t a, std::size_t b) { return weights[a] > weights[b]; });
  float sum = weights[0] + weights[1] + weights[2] + weights[3];
  RequireOfModel(sum > 0 && weights[order[3]] >= 0, "a vertex has no weights");
  BoneWeights made;
  for (std::size_t k = 0; k < 4 && weights[order[k]] > 0; ++k) {
    made.bones[k] = static_cast<std::uint16_t>(CheckedBelow(joints[order[k]], boneCount, "a vertex names no bone"));
    made.weights[k] = weights[order[k]] / sum;
  }
  return made;
}

void AddFaceNormals(Mesh& mesh, const Mesh::Part& part) {
  for (std::size_t i = part.firstIndex; i < part.firstIndex + part.indexCount; i += 3) {
    auto corner = [&](std::size_t k) -> MeshPoint& { return mesh.points[mesh.indices[i + k]]; };
    Vector3 normal = Cross(corner(1).position - corner(0).position, corner(2).position - corner(0).position);
    for (std::size_t k = 0; k < 3; ++k) corner(k).normal += Normalized(normal);
  }
}

Color ColorOfValue(const tinygltf::Value& value) {
  if (value.IsNumber()) return {static_cast<float>(value.GetNumberAsDouble()), 0, 0, 0};
  RequireOfModel(value.ArrayLen() == 3 || value.ArrayLen() == 4, "a material's value is neither number nor color");
  auto part = [&](int index) { return static_cast<float>(value.Get(index).GetNumberAsDouble()); };
  return {part(0), part(1), part(2), value.ArrayLen() == 4 ? part(3) : 1};
}

}  // namespace

Matrix MirroredMatrix(const float* columns) {
  auto column = [&](int i) { return MirrorX(Vector3{columns[i * 4], columns[i * 4 + 1], columns[i * 4 + 2]}); };
  return {column(0) * -1, column(1), column(2), column(3)};
}

Ref<const Mesh> GltfMeshes::MeshOf(const tinygltf::Node& node) {
  Ref<const Mesh>& known = _meshes[{node.mesh, node.skin}];
  if (known) return known;
  const tinygltf::Mesh& from = GltfFile::Item(_file.meshes, node.mesh);
  auto mesh = New<Mesh>();
  mesh->name = from.name.empty() ? node.name : from.name;
  if (node.skin >= 0) {
    const tinygltf::Skin& skin = GltfFile::Item(_file.skins, node.skin);
    RequireOfModel(!skin.joints.empty() && skin.joints.size() <= MostBones, "a skin has no bones, or too many");
    mesh->bindPoses.resize(skin.joints.size());
    if (skin.inverseBindMatrices >= 0) {
      GltfFile::Rows matrices = _file.Read(skin.inverseBindMatrices, 16);
      RequireOfModel(matrices.count >= skin.joints.size(), "a bone has no bind pose");
      for (std::size_t i = 0; i < skin.joints.size(); ++i) mesh->bindPoses[i] = MirroredMatrix(matrices[i]);
    }
  }
  for (const tinygltf::Primitive& primitive : from.primitives) AddPrimitive(primitive, *mesh);
  mesh->Measure();
  known = mesh;
  return known;
}

void GltfMeshes::AddPrimitive(const tinygltf::Primitive& primitive, Mesh& mesh) {
  RequireOfModel(primitive.mode == TINYGLTF_MODE_TRIANGLES, "only triangles are read");
  RequireOfModel(primitive.attributes.contains("POSITION"), "a mesh has no positions");
  GltfFile::Rows positions = _file.Read(primitive.attributes.at("POSITION"), 3);
  auto column = [&](const char* name, std::size_t width) {
    auto found = primitive.attributes.find(name);
    if (found == primitive.attributes.end()) return GltfFile::Rows{};
    GltfFile::Rows rows = _file.Read(found->second, width);
    RequireOfModel(rows.count == positions.count, "a mesh's attributes differ in length");
    return rows;
  };
  auto normals = column("NORMAL", 3), colors = column("COLOR_0", 3), masks = column("COLOR_1", 2);
  auto uvs = column("TEXCOORD_0", 2), joints = column("JOINTS_0", 4), weights = column("WEIGHTS_0", 4);
  bool isSkinned = !mesh.bindPoses.empty();
  RequireOfModel(!isSkinned || (joints.count && weights.count), "a skinned mesh has no weights");

  auto firstPoint = static_cast<std::uint32_t>(mesh.points.size());
  for (std::size_t i = 0; i < positions.count; ++i) {
    mesh.points.push_back({MirrorX(positions.Vector(i)), normals.count ? MirrorX(normals.Vector(i)) : Vector3{}});
    MeshPaint& paint = mesh.paints.emplace_back();
    if (colors.count) {
      const float* linear = colors[i];
      paint.color = Rgba::Of(ToSrgb(linear[0]), ToSrgb(linear[1]), ToSrgb(linear[2]), colors.width > 3 ? linear[3] : 1);
    }
    if (masks.count) paint.mask = Rgba::Of(masks[i][0], masks[i][1], 0, 0);
    if (uvs.count) paint.uv = {uvs[i][0], 1 - uvs[i][1]};
    if (isSkinned) mesh.boneWeights.push_back(WeightsOf(joints[i], weights[i], mesh.bindPoses.size()));
  }

  std::vector<float> corners(positions.count);
  if (primitive.indices < 0)
    std::iota(corners.begin(), corners.end(), 0.f);
  else
    corners = _file.Read(primitive.indices, 1).numbers;
  RequireOfModel(corners.size() % 3 == 0, "a triangle lacks a corner");
  mesh.parts.push_back({static_cast<std::uint32_t>(mesh.indices.size()), static_cast<std::uint32_t>(corners.size())});
  for (std::size_t i = 0; i < corners.size(); i += 3)
    for (std::size_t corner : {i, i + 2, i + 1})
      mesh.indices.push_back(firstPoint + CheckedBelow(corners[corner], positions.count, "a corner names no vertex"));
  if (!normals.count) AddFaceNormals(mesh, mesh.parts.back());
}

std::vector<Ref<Material>> GltfMeshes::MaterialsOf(const tinygltf::Node& node) {
  std::vector<Ref<Material>> materials;
  for (const tinygltf::Primitive& primitive : GltfFile::Item(_file.meshes, node.mesh).primitives) {
    _file.CountTowardLimit(16);
    Ref<Material>& known = _materials[primitive.material];
    if (!known)
      known =
          primitive.material < 0 ? New<Material>() : ReadMaterial(GltfFile::Item(_file.materials, primitive.material));
    materials.push_back(known);
  }
  return materials;
}

Ref<Material> GltfMeshes::ReadMaterial(const tinygltf::Material& from) {
  auto extra = [&](const char* name) { return from.extras.Has(name) ? from.extras.Get(name) : tinygltf::Value(); };
  bool isBlended = from.alphaMode == "BLEND";
  std::string shader = from.extensions.contains("KHR_materials_unlit") ? "velden/Unlit" : "velden/NewToonShader";
  if (extra("shader").IsString()) shader = extra("shader").Get<std::string>();
  auto material = New<Material>(shader);
  material->name = from.name;
  material->isDoubleSided = from.doubleSided;
  if (isBlended && material->renderQueue < RenderQueue::Blended) material->renderQueue = RenderQueue::Transparent;
  if (extra("queue").IsInt()) material->renderQueue = extra("queue").Get<int>();

  const std::vector<double>& factor = from.pbrMetallicRoughness.baseColorFactor;
  for (const char* property : {"_Color", "_BaseColor", "_FinalBaseColor"})
    if (factor.size() == 4 && material->HasProperty(property))
      material->SetColor(property,
                         {ToSrgb(factor[0]), ToSrgb(factor[1]), ToSrgb(factor[2]), static_cast<float>(factor[3])});
  if (int index = from.pbrMetallicRoughness.baseColorTexture.index; index >= 0)
    material->FindOrAddTexture().texture = TextureOf(index);
  if (int index = from.emissiveTexture.index; index >= 0)
    material->FindOrAddTexture("_ExtendTex").texture = TextureOf(index);
  if (tinygltf::Value values = extra("values"); values.IsObject())
    for (auto& [property, value] : values.Get<tinygltf::Value::Object>())
      material->SetColor(property, ColorOfValue(value));
  return material;
}

std::shared_ptr<Texture> GltfMeshes::TextureOf(int index) {
  const tinygltf::Texture& texture = GltfFile::Item(_file.textures, index);
  bool isClamped = texture.sampler >= 0 &&
                   GltfFile::Item(_file.samplers, texture.sampler).wrapS == TINYGLTF_TEXTURE_WRAP_CLAMP_TO_EDGE;
  TextureWrap wrap = isClamped ? TextureWrap::CLAMP : TextureWrap::REPEAT;
  std::shared_ptr<Texture>& known = _textures[{texture.source, wrap}];
  if (known) return known;
  std::string reason;
  auto picture = Picture::Decode(_file.Bytes(GltfFile::Item(_file.images, texture.source).bufferView), &reason);
  if (!picture) throw std::runtime_error("a picture is broken: " + reason);
  _file.CountTowardLimit(std::size_t(picture->width) * picture->height);
  known = std::make_shared<Texture>(*picture, TextureFilter::MIPMAP, wrap);
  return known;
}

}  // namespace velden
