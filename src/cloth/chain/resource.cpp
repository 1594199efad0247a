#include "cloth/chain/resource.h"

#include "cloth/chain/chain_resource.h"
#include "cloth/chain/constraint.h"

namespace cloth {

void ConstraintResource::CopyFrom(const Constraint& constraint) {
  priority = constraint.GetPriority();
  id = constraint.GetId();
}

ChainResource::ChainResource(const Settings& settings, std::vector<Chain> chains, std::vector<Node> nodes)
    : settings(settings), chains(std::move(chains)), nodes(std::move(nodes)) {}

}  // namespace cloth
