// The disaster's screens that are still to come, by their names. Their templates begin as UI/Common/Prefab/ComingSoon.
// TODO: whoever builds one takes it from here into a header of its own.
//
// Each is opened as a SubScreen, from the quest list or from another of them.
#pragma once
#include "engine/objects/component.h"
#include "modes/disaster/city_bonus_modal.h"  // TODO: those who use the built ones include them themselves.
#include "modes/disaster/reward_modal.h"

namespace velden {

struct QuestNodeInfo;

class DodevoDidivaDisasterCertificationQuestModal : public Component {  // quests of other modes that give points
 public:
  static constexpr auto PREFAB = "UI/DodevoDidivaDisaster/Prefab/CertificationQuestModal";
  void SetNode(const Ref<QuestNodeInfo>& /*nodeInfo*/) {}
};

}  // namespace velden
