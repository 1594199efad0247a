// A mesh that bends with its bones, wherever its own object stands. It is bent only when a camera draws it.
#pragma once
#include "engine/space/space_renderer.h"

namespace velden {

class SkinnedMeshRenderer : public SpaceRenderer {
 public:
  Ref<const Mesh> sharedMesh;
  std::vector<Ptr<GameObject>> bones;  // one for each bind pose; without its bone, a part of the mesh stays at rest
  Ptr<GameObject> rootBone;

  Bounds WorldBounds() const override;
  const GpuArray<MeshPoint>& SkinnedPoints();   // in the world, with the bones as they are now
  int SkinCount() const { return _skinCount; }  // how often the mesh was bent

  Geometry GeometryFor(const View& view) override;
  void CopyState(const Component& original) override;

 private:
  // A copy takes the bones that were copied with it, and shares all others with the original.
  class Skeleton : public FieldBase {
   public:
    explicit Skeleton(SkinnedMeshRenderer& owner) : FieldBase(&owner, "bones"), _owner(owner) {}
    bool Read(const Json&, GameObject&) override { return false; }
    void CopyFrom(const FieldBase& original, const CopiedParts& parts) override;

   private:
    SkinnedMeshRenderer& _owner;
  };
  void ReadBones() const;
  void Skin();

  Skeleton _skeleton{*this};
  mutable std::vector<Matrix> _boneMatrices, _skinMatrices;  // from each bone, and from the mesh, to the world
  mutable std::vector<std::size_t> _parentBones;             // where each bone's parent was last found
  Ref<const Mesh> _skinnedMesh;                              // the mesh that the points were made from
  std::vector<Matrix> _skinnedMatrices;
  GpuArray<MeshPoint> _points;
  int _skinCount = 0;
};

}  // namespace velden
