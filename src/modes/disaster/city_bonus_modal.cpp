#include "modes/disaster/city_bonus_modal.h"

#include "sound/se.h"
#include "state/quest/limited_time_passive_skill.h"

namespace velden {

VELDEN_COMPONENT(DodevoDidivaDisasterAdvantageousCityModal)

void DodevoDidivaDisasterAdvantageousCityModal::OpenFor(const Ref<QuestNodeInfo>& nodeInfo) {
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  for (auto& bonus : LimitedTimePassiveSkill::GetCitySkillList(nodeInfo->QuestCategory, nodeInfo->NodeInfo->Id))
    _bannerPrefab.Create(_bannerAddTrans.get())->SetPassiveSkill(*bonus);
  ModalOpen();
}

}  // namespace velden
