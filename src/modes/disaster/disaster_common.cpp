#include "modes/disaster/disaster_common.h"

#include "frame/helpers/define.h"
#include "frame/helpers/utility.h"
#include "frame/state/velden_manager.h"
#include "home/tutorial_manager.h"
#include "quest/quest_nodes.h"

namespace velden {
namespace {

using NodeDate = std::uint64_t CommonQuestCommonNode::*;

Ref<QuestNodeInfo> FirstNodeBetween(NodeDate from, NodeDate to) {
  std::uint64_t now = Utility::GetServerTimeNow();
  for (auto& category : VeldenManager::state->dodevoDidivaDisasterQuestList)
    for (auto& node : category->NodeList)
      if ((*node->NodeInfo).*from <= now && now <= (*node->NodeInfo).*to) return node;
  return nullptr;
}

bool HasDisaster() {
  return Utility::CheckAppVersion("2.00.00", Common::Define::CHECK_APP_VERSION::EQUAL_AND_OVER) &&
         TutorialManager::Instance()->IsEndTutorial();
}

}  // namespace

Ref<QuestNodeInfo> DodevoDidivaDisasterCommon::GetOpenQuestNodeInfo() {
  return FirstNodeBetween(&CommonQuestCommonNode::StartDate, &CommonQuestCommonNode::EndDate);
}
Ref<QuestNodeInfo> DodevoDidivaDisasterCommon::GetDelayOpenQuestNodeInfo() {
  return FirstNodeBetween(&CommonQuestCommonNode::EndDate, &CommonQuestCommonNode::DelayDate);
}
Ref<QuestNodeInfo> DodevoDidivaDisasterCommon::GetPrepareQuestNodeInfo() {
  return FirstNodeBetween(&CommonQuestCommonNode::PrepareDate, &CommonQuestCommonNode::StartDate);
}

bool DodevoDidivaDisasterCommon::IsOpenDodevoDidivaDisaster() { return HasDisaster() && GetOpenQuestNodeInfo(); }
bool DodevoDidivaDisasterCommon::IsDelayOpenDodevoDidivaDisaster() {
  return HasDisaster() && GetDelayOpenQuestNodeInfo();
}
bool DodevoDidivaDisasterCommon::IsPrepareDodevoDidivaDisaster() { return HasDisaster() && GetPrepareQuestNodeInfo(); }

}  // namespace velden
