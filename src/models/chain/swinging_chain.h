// The hair or the clothes of a model, swinging.
#pragma once
#include <memory>

#include "cloth/chain/chain_solver.h"
#include "engine/objects/component.h"
#include "engine/values/json.h"
#include "engine/values/string.h"

namespace velden {

class BoneMesh;
class SkinnedMeshRenderer;

struct SwingingChainAsset {
  String name;                                                // "pl_001_hr" is hair, "pl_001_bd" belongs to the body
  std::shared_ptr<const cloth::ChainResource> chainResource;  // what swings, and how
  std::shared_ptr<const cloth::ColliderResource> colliderResource;  // shapes on the same model that it doesn't enter
};
bool ReadSetting(const Json& from, SwingingChainAsset& to);             // swinging_chain_asset.cpp
void AddChain(GameObject& mesh, const Ref<SwingingChainAsset>& asset);  // adds a chain if there is an asset

// Lies on the mesh or above it. While it is enabled, the chain manager runs it after all animation.
class SwingingChain : public Component {
 public:
  SwingingChain();
  ~SwingingChain() override;

  const Ref<SwingingChainAsset>& ChainAsset() const { return _asset; }
  void SetChainAsset(const Ref<SwingingChainAsset>& asset);
  void RebindChainAsset(Ref<SwingingChainAsset> asset);  // even if it is the same
  Ptr<SkinnedMeshRenderer> MeshRenderer() const;
  void SetMesh(const Ptr<SkinnedMeshRenderer>& mesh);

  cloth::Skeleton& Skeleton() { return _skeleton; }
  cloth::ChainSolver& Solver() { return _solver; }
  bool IsManaged() const { return _isManaged; }

  // A frame in three parts: the main thread reads the bones, any one thread solves, the main thread moves the bones.
  void ReadBones() noexcept;
  uint32_t NodeCount() const;
  void Solve() noexcept { _skeleton.RunConstraints(); }
  void WriteBones();
  // All three at once.
  void UpdateAlone();

  void Enabled() override;
  void FirstFrame() override;
  void LateUpdate() override;
  void Disabled() override;

 private:
  void PassTimeToSolver();

  Ref<SwingingChainAsset> _asset;
  std::unique_ptr<BoneMesh> _mesh;  // must outlive the skeleton, as the skeleton must outlive the solver
  cloth::Skeleton _skeleton;
  cloth::ChainSolver _solver;
  bool _isManaged = false;
};

}  // namespace velden
