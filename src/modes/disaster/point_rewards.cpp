#include "modes/disaster/point_rewards.h"

#include "engine/objects/templates.h"
#include "modes/disaster/disaster_common.h"
#include "quest/quest_nodes.h"

namespace velden {

VELDEN_COMPONENT(DisasterGauge)

TaskOf<bool> ReceivePointRewards(Ptr<Component> /*owner*/, Ref<QuestNodeInfo> /*node*/) { co_return false; }  // TODO:
Task AnnounceReleasedQuest(Ptr<Component> /*owner*/, Ref<QuestNodeInfo> /*node*/) { co_return; }              // TODO:

void DisasterGauge::Set(const Ref<QuestNodeInfo>& node) const {  // TODO: its bar, goals and numbers.
  gameObject().SetActive(bool(DodevoDidivaDisasterCommon::GetDodevoDidivaDisasterInfo(node->NodeInfo->Id)));
}

}  // namespace velden
