// The hair or the clothes of a model, swinging.
#pragma once
#include <memory>

#include "cloth/chain/tiny_chain.h"
#include "engine/objects/component.h"
#include "engine/values/json.h"
#include "engine/values/string.h"

namespace velden {

class BoneMesh;
class SkinnedMeshRenderer;

struct TinyChainAsset {
  String name;                                         // "pl_001_hr" is hair, "pl_001_bd" belongs to the body
  std::shared_ptr<const Quarn::rCnsTinyChain> Chains;  // what swings, and how
  std::shared_ptr<const Quarn::rChainCol> ChainCol;    // shapes on the same model that it doesn't enter
};
bool ReadSetting(const Json& from, TinyChainAsset& to);             // tiny_chain_asset.cpp
void AddChain(GameObject& mesh, const Ref<TinyChainAsset>& asset);  // adds a chain, where there is an asset

// Lies on the mesh or above it. While it is enabled, the chain manager runs it after all animation.
class TinyChain : public Component {
 public:
  TinyChain();
  ~TinyChain() override;

  const Ref<TinyChainAsset>& ChainAsset() const { return _asset; }
  void SetChainAsset(const Ref<TinyChainAsset>& asset);
  void BindChainAsset(Ref<TinyChainAsset> asset);  // also when it is the same
  Ptr<SkinnedMeshRenderer> MeshRenderer() const;
  void SetMesh(const Ptr<SkinnedMeshRenderer>& mesh);

  Quarn::uModel& Model() { return _model; }
  Quarn::uCnsTinyChain& Chains() { return _chains; }
  bool IsManaged() const { return _isManaged; }

  // A frame in three parts: the main thread reads the bones, any one thread solves, the main thread moves the bones.
  void ReadBones() noexcept;
  uint32_t NodeCount() const;
  void Solve() noexcept { _model.runConstraints(); }
  void WriteBones();
  // All of them at once.
  void UpdateAlone();

  void Enabled() override;
  void FirstFrame() override;
  void LateUpdate() override;
  void Disabled() override;

 private:
  void ReadTime();

  Ref<TinyChainAsset> _asset;
  std::unique_ptr<BoneMesh> _mesh;  // outlives the model, and that the solver
  Quarn::uModel _model;
  Quarn::uCnsTinyChain _chains;
  bool _isManaged = false;
};

}  // namespace velden
