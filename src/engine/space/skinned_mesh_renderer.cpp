#include "engine/space/skinned_mesh_renderer.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(SkinnedMeshRenderer)

// A bone's matrix is computed from its parent's if the parent comes earlier in the list, as it usually does.
void SkinnedMeshRenderer::ReadBones() const {
  std::size_t count = sharedMesh->bindPoses.size();
  _boneMatrices.resize(count);
  _skinMatrices.resize(count);
  _parentBones.resize(count);
  for (std::size_t i = 0; i < count; ++i) {
    const GameObject* bone = i < bones.size() ? bones[i].get() : nullptr;
    if (!bone) {
      _skinMatrices[i] = WorldMatrix(transform());
      continue;
    }
    std::size_t& parent = _parentBones[i];
    auto isParent = [&](std::size_t other) { return other < i && bone->parent() && bones[other] == bone->parent(); };
    if (!isParent(parent)) parent = 0;
    while (parent < i && !isParent(parent)) ++parent;
    _boneMatrices[i] = parent < i ? _boneMatrices[parent] * LocalMatrix(bone->transform) : WorldMatrix(bone->transform);
    _skinMatrices[i] = _boneMatrices[i] * sharedMesh->bindPoses[i];
  }
}

Bounds SkinnedMeshRenderer::WorldBounds() const {
  if (!sharedMesh) return {};
  if (sharedMesh->boneWeights.empty()) return sharedMesh->bounds.TransformedBy(WorldMatrix(transform()));
  ReadBones();
  Bounds bounds;
  for (std::size_t i = 0; i < _skinMatrices.size(); ++i)
    bounds.Add(sharedMesh->boneBounds[i].TransformedBy(_skinMatrices[i]));
  return bounds;
}

void SkinnedMeshRenderer::Skin() {
  if (_skinnedMesh == sharedMesh && _skinnedMatrices == _skinMatrices) return;
  _skinnedMesh = sharedMesh;
  _skinnedMatrices = _skinMatrices;
  ++_skinCount;

  const Mesh& mesh = *sharedMesh;
  _points.resize(mesh.boneWeights.size());
  for (std::size_t i = 0; i < _points.size(); ++i) {
    const MeshPoint& rest = mesh.points[i];
    const BoneWeights& pull = mesh.boneWeights[i];
    MeshPoint moved;
    for (std::size_t k = 0; k < 4 && pull.weights[k] > 0; ++k) {
      const Matrix& bone = _skinMatrices[pull.bones[k]];
      moved.position += bone.TransformPoint(rest.position) * pull.weights[k];
      moved.normal += bone.TransformDirection(rest.normal) * pull.weights[k];
    }
    _points[i] = moved;
  }
  _points.MarkChanged();
}

const GpuArray<MeshPoint>& SkinnedMeshRenderer::SkinnedPoints() {
  ReadBones();
  Skin();
  return _points;
}

Geometry SkinnedMeshRenderer::GeometryFor(const View&) {
  if (sharedMesh->boneWeights.empty()) return {sharedMesh.get(), &sharedMesh->points, WorldMatrix(transform())};
  Skin();
  return {sharedMesh.get(), &_points, {}};
}

void SkinnedMeshRenderer::CopyState(const Component& source) {
  SpaceRenderer::CopyState(source);
  sharedMesh = static_cast<const SkinnedMeshRenderer&>(source).sharedMesh;
}

void SkinnedMeshRenderer::Skeleton::CopyFrom(const FieldBase& source, const CopiedParts& parts) {
  const SkinnedMeshRenderer& renderer = static_cast<const Skeleton&>(source)._owner;
  _owner.rootBone = parts.CopyOf(renderer.rootBone);
  for (const Ptr<GameObject>& bone : renderer.bones) _owner.bones.push_back(parts.CopyOf(bone));
}

}  // namespace velden
