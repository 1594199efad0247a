#include "modes/disaster/city_bonus_modal.h"

#include "quest/limited_time_passive_skill.h"
#include "sound/se.h"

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
