// The cities whose riders are stronger in a disaster's quests for a while, a line for each bonus.
#pragma once
#include "engine/objects/templates.h"
#include "frame/screens/modal.h"
#include "modes/disaster/parts/city_bonus_line.h"
#include "state/quest/quest_nodes.h"

namespace velden {

class CityBonusModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/DodevoDidivaDisaster/Prefab/AdvantageousCityModal";
  void OpenFor(const Ref<QuestNodeInfo>& nodeInfo);
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Template<CityBonusLine> _bannerTemplate{this, "_bannerPrefab", "UI/Parts/Prefab/CityBonusLine"};
  Part<GameObject> _bonusLines{this, "_bannerAddTrans"};
};

}  // namespace velden
