#include "cloth/chain/chain_bundle.h"

namespace Quarn {

cChainBundle::cChainBundle(Group& group) : mChain(group.mpCnsChain), mNodeNum(group.getNodeNum()) {
  mGroups.fill(&group);
  mNodes.fill(group.mppNodes.data());
}

bool cChainBundle::add(Group& group) {
  if (mGroupNum == LaneNum || group.getNodeNum() != mNodeNum || group.getAttrForce() != mGroups[0]->getAttrForce()) {
    return false;
  }
  for (int lane = mGroupNum++; lane < LaneNum; ++lane) {
    mGroups[lane] = &group;
    mNodes[lane] = group.mppNodes.data();
  }
  return true;
}

}  // namespace Quarn
