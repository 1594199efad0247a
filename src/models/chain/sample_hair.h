// Hair for tests and for the developers' view: strands all round a head, hanging down.
#pragma once
#include "engine/space/skinned_mesh_renderer.h"
#include "engine/values/vectors.h"
#include "models/chain/swinging_chain.h"

namespace velden {

struct SampleHair {
  static constexpr float HeadRadius = 0.1f;
  static constexpr float StrandRadius = 0.01f;

  // `object` gets the mesh, its chain and, below it, the bones.
  SampleHair(GameObject& object, int strands, int nodes);

  Vector3 HeadPosition() const;
  Vector3 PositionOf(int strand, int node) const;
  std::vector<Vector3> Positions() const;

  const int strands, nodes;
  GameObject& object;
  SkinnedMeshRenderer& mesh;
  Ref<SwingingChainAsset> asset;
  SwingingChain& chain;
};

}  // namespace velden
