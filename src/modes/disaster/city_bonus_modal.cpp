#include "modes/disaster/city_bonus_modal.h"

#include "sound/se.h"
#include "state/quest/limited_time_passive_skill.h"

namespace velden {

VELDEN_COMPONENT(DodevoDidivaDisasterAdvantageousCityModal)

void DodevoDidivaDisasterAdvantageousCityModal::Setup() {
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  SetUsualCloseAction();
  for (auto& bonus :
       LimitedTimePassiveSkill::GetCitySkillList(_questNodeInfo->QuestCategory, _questNodeInfo->NodeInfo->Id))
    _bannerPrefab.Create(_bannerAddTrans.get())->SetPassiveSkill(*bonus);
  ModalOpen();
}

}  // namespace velden
