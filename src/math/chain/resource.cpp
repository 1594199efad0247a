#include "math/chain/resource.h"

#include "math/chain/chain_resource.h"
#include "math/chain/constraint.h"

namespace Quarn {

void rConstraint::copyUnitProperty(const uConstraint& pSrcUnit) {
  mPri = pSrcUnit.getPri();
  mID = pSrcUnit.getID();
}

rCnsTinyChain::rCnsTinyChain(const ChainData& data, std::vector<ChainGroup> group, std::vector<ChainNode> node)
    : mData(data), mpChainGroup(std::move(group)), mpChainNode(std::move(node)) {}

}  // namespace Quarn
