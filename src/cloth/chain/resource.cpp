#include "cloth/chain/resource.h"

#include "cloth/chain/chain_resource.h"
#include "cloth/chain/constraint.h"

namespace Quarn {

void rConstraint::copyUnitProperty(const uConstraint& pSrcUnit) {
  mPri = pSrcUnit.getPri();
  mID = pSrcUnit.getID();
}

rCnsTinyChain::rCnsTinyChain(const ChainData& data, std::vector<ChainGroup> group, std::vector<ChainNode> node)
    : mData(data), mpChainGroup(std::move(group)), mpChainNode(std::move(node)) {}

}  // namespace Quarn
