#include "roster/party_skills/learn_show.h"

#include "frame/screens/sub_screen.h"
#include "sound/se.h"
#include "state/roster/party_skill.h"

namespace velden {

VELDEN_COMPONENT(PartySkillLearnShow, "BuildupCharacteristicAcquiredAnimController")

Task PartySkillLearnShow::Perform(Ref<PartySkillInfo> info) {
  SubScreen<PartySkillLearnShow> show("UI/Buildup/Prefab/PartySkillLearnShow");
  co_await show->StartTask(show->Play(info)).AnyEnd();
}

Task PartySkillLearnShow::Play(Ref<PartySkillInfo> info) {
  constexpr float LeadIn = 0.5f, EachCondition = 0.35f, Finale = 1.4f;  // seconds
  _card->Set(*info, {.framesConditions = true, .hasPageButton = false});
  _necessary->SetActive(!info->AreConditionsMet);
  _necessaryText->text = Format("×{0}", info->ItemsForUnmetConditions);
  _staging->Begin();
  co_await _staging->Wait(LeadIn);

  for (int i = 0; i < info->ConditionList.Count() && !_staging->IsSkipped(); ++i) {
    bool isMet = info->ConditionList[i]->IsMet();
    (isMet ? _metEffect : _unmetEffect).Create(&_card->Conditions()[i]->gameObject());
    PlaySe(isMet ? Se::SND_SYSTEM_CHECKMARK : Se::SND_SYSTEM_UNDERCURSOR);
    co_await _staging->Wait(EachCondition);
  }
  if (_staging->IsSkipped()) co_return;

  _glory->SetActive(true);
  _ribbon->SetActive(true);
  PlaySe(Se::SND_SYSTEM_LB_STAMP);
  co_await _staging->Wait(Finale);
}

}  // namespace velden
