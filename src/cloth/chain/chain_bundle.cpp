#include "cloth/chain/chain_bundle.h"

namespace cloth {

ChainBundle::ChainBundle(Chain& chain) : _solver(chain._solver), _nodeCount(chain.GetNodeCount()) {
  _chains.fill(&chain);
  _firstNodes.fill(chain._nodes.data());
}

bool ChainBundle::Add(Chain& chain) {
  if (_chainCount == LaneCount || chain.GetNodeCount() != _nodeCount ||
      chain.GetForceFlags() != _chains[0]->GetForceFlags()) {
    return false;
  }
  for (int lane = _chainCount++; lane < LaneCount; ++lane) {
    _chains[lane] = &chain;
    _firstNodes[lane] = chain._nodes.data();
  }
  return true;
}

}  // namespace cloth
