// The disaster's screens that are still to come, by their names. Their templates begin as UI/Common/Prefab/ComingSoon.
// TODO: whoever builds one takes it from here into a header of its own.
//
// Each is opened as a SubScreen, from the quest list or from another of them.
#pragma once
#include "engine/objects/component.h"

namespace velden {

struct QuestNodeInfo;

class DodevoDidivaDisasterCertificationRewardModal : public Component {  // all rewards for points
 public:
  static constexpr auto PREFAB = "UI/DodevoDidivaDisaster/Prefab/CertificationRewardModal";
  void SetNode(const Ref<QuestNodeInfo>& /*nodeInfo*/, bool /*isDispCertificationBtn*/) {}
};

class DodevoDidivaDisasterAdvantageousCityModal : public Component {  // cities whose riders are stronger there
 public:
  static constexpr auto PREFAB = "UI/DodevoDidivaDisaster/Prefab/AdvantageousCityModal";
  void SetNode(const Ref<QuestNodeInfo>& /*nodeInfo*/) {}
};

class DodevoDidivaDisasterCertificationQuestModal : public Component {  // quests of other modes that give points
 public:
  static constexpr auto PREFAB = "UI/DodevoDidivaDisaster/Prefab/CertificationQuestModal";
  void SetNode(const Ref<QuestNodeInfo>& /*nodeInfo*/) {}
};

}  // namespace velden
