#include "modes/disaster/city_bonus_modal.h"

#include "sound/se.h"
#include "state/quest/event_effects.h"

namespace velden {

VELDEN_COMPONENT(CityBonusModal, "DodevoDidivaDisasterAdvantageousCityModal")

void CityBonusModal::OpenFor(const Ref<QuestNodeInfo>& nodeInfo) {
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  for (auto& bonus : EventEffects::OfCities(nodeInfo->QuestCategory, nodeInfo->NodeInfo->Id))
    _bannerTemplate.Create(_bonusLines.get())->Set(*bonus);
  ModalOpen();
}

}  // namespace velden
