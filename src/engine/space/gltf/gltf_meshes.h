// The meshes and materials of a glTF file, each made once.
#pragma once
#include <map>

#include "engine/draw/texture.h"
#include "engine/space/gltf/gltf_file.h"
#include "engine/space/material.h"
#include "engine/space/mesh.h"

namespace velden {

Matrix MirroredMatrix(const float* columns);  // from glTF's sixteen numbers

class GltfMeshes {
 public:
  explicit GltfMeshes(GltfFile& file) : _file(file) {}
  Ref<const Mesh> MeshOf(const tinygltf::Node& node);
  std::vector<Ref<Material>> MaterialsOf(const tinygltf::Node& node);

 private:
  void AddPrimitive(const tinygltf::Primitive& primitive, Mesh& mesh);
  Ref<Material> ReadMaterial(const tinygltf::Material& from);
  std::shared_ptr<Texture> TextureOf(int index);

  GltfFile& _file;
  std::map<std::pair<int, int>, Ref<const Mesh>> _meshes;  // by mesh and skin
  std::map<int, Ref<Material>> _materials;
  std::map<std::pair<int, TextureWrap>, std::shared_ptr<Texture>> _textures;  // by image and wrapping
};

}  // namespace velden
